import { VariableValue } from '../../communication/variable/variable-records';
import { ReadableElement, ReadableModel } from '../base/readable-element';
import { VariableValueType } from '../shared/conditions/condition-records';
import { calculatePercent, toNumber } from '../shared/math';
import { getBox } from '../shared/measure';
import { defaultRange, getLabelText, Range, ScaleSettings } from './scale';

export interface ScaledModel extends ReadableModel, ScaleSettings {
  min?: number | string;
  max?: number | string;
}

type Value = VariableValue['value'];

/** An element that shows where its variable stands on a printed scale, whose bounds may be variables too. */
export abstract class ScaledElement<M extends ScaledModel = ScaledModel> extends ReadableElement<M> {
  protected readonly valueObj: { value?: Value; min?: Value; max?: Value } = {};
  /** The ranges for which the scale is still to be written, each on top of what the one before has moved. */
  private readonly changedRanges: Range[] = [];
  /** Whether the scale has been written at least once. */
  protected isScaleWritten = false;
  /** The characters for which a label has room. Longer ones are drawn smaller. */
  protected labelRoom = 5;

  /** Draws the latest value. */
  protected abstract drawValue(): void;

  /** Follows a label that has just been written. `place` is how far along the scale it stands, up to 1. */
  protected moveLabel?(label: SVGTextElement, previousText: string, place: number): void;

  /** Makes room for the labels of a new range. */
  protected widenScale?(range: Range): void;

  override setUp(): void {
    super.setUp();
    const { minValueType, maxValueType } = this.model;
    const types = [minValueType, maxValueType];
    // One bound is still to come, so the printed scale isn't true yet.
    if (types.includes(VariableValueType.Constant) && types.includes(VariableValueType.Variable)) this.updateScale(defaultRange);
  }

  protected updateVariableValue(value: Value, variableName: string): void {
    if (variableName === this.readVariableName) this.valueObj.value = value;
    const isMin = variableName === this.minVariableName;
    const isMax = variableName === this.maxVariableName;
    if (isMin) this.valueObj.min = value;
    if (isMax) this.valueObj.max = value;
    if (isMin || isMax) this.changedRanges.push(this.range);
    this.paint(this.draw);
  }

  protected get range(): Range {
    const { model, valueObj } = this;
    const min = toNumber(model.minValueType === VariableValueType.Variable ? valueObj.min : model.min);
    const max = toNumber(model.maxValueType === VariableValueType.Variable ? valueObj.max : model.max);
    return Number.isNaN(min) || Number.isNaN(max) ? defaultRange : { min, max };
  }

  /** The share of the range that the value covers; none without a value. */
  protected getShare(): number | undefined {
    const value = toNumber(this.valueObj.value);
    const { min, max } = this.range;
    return Number.isNaN(value) ? undefined : calculatePercent(min, max, value);
  }

  /** Measures with the other elements, before any of them draws. */
  protected measureFrame(getSize: () => { width: number; height: number } = () => getBox(this.element)): void {
    this.defer(() => {
      const { width, height } = getSize();
      this.paint(() => this.addStateFrame({ width, height }));
    });
  }

  private readonly draw = () => {
    this.changedRanges.splice(0).forEach(range => this.updateScale(range));
    this.drawValue();
  };

  private updateScale(range: Range): void {
    this.widenScale?.(range);
    const labels = [...(this.element.querySelector('g')?.children ?? [])].filter(node => node.localName === 'text') as SVGTextElement[];
    labels.forEach((label, index) => {
      const previousText = label.textContent ?? '';
      const text = getLabelText(range, this.model, index);
      if (!previousText || text === undefined) return;
      label.textContent = text;
      this.moveLabel?.(label, previousText, (index + 1) / labels.length);
      setLabelScale(label, Math.min(1, this.labelRoom / text.length));
    });
    this.isScaleWritten = true;
  }
}

export function formatShare(share: number | undefined): string {
  return share === undefined ? '-' : `${Math.round(share * 100)}%`;
}

/** Moves a label along the scale. */
export function setLabelX(label: SVGTextElement, getX: (x: number) => number): void {
  const transforms = label.transform.baseVal;
  if (!transforms.numberOfItems) return;
  const { matrix } = transforms.getItem(0);
  matrix.e = getX(matrix.e);
}

function setLabelScale(label: SVGTextElement, scale: number): void {
  const transforms = label.transform.baseVal;
  const matrix = transforms.numberOfItems ? transforms.getItem(0).matrix : undefined;
  // A label that is turned stays as it is drawn.
  if (matrix && !matrix.b) matrix.a = matrix.d = scale;
}

/** Rewrites the paths that clip the scale's groups. They lie outside the element, beside the group that holds it. */
export function changeScaleClips(element: Element, change: (path: string) => string): void {
  const scope = element.parentNode?.parentNode ?? element.parentNode;
  for (const group of element.querySelectorAll(':scope > g[transform]')) {
    const id = /#([^'")]+)/.exec(group.getAttribute('clip-path') ?? '')?.[1];
    const path = id && scope?.querySelector(`clipPath[id="${CSS.escape(id)}"] path`);
    if (path) path.setAttribute('d', change(path.getAttribute('d') ?? ''));
  }
}
