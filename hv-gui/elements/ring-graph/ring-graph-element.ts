import { VariableDefinition, VariableState } from '../../communication/variable/variable-records';
import { RotationDirectionType } from '../shared/dynamic/dynamic-records';
import { toNumber } from '../shared/math';
import { AlarmColours, changePathNumbers, getAlarmColour, getBoundLength, Range } from '../scaled/scale';
import { changeScaleClips, formatShare, ScaledElement, ScaledModel, setLabelX } from '../scaled/scaled-element';
import { getBandPath } from './band-path';

interface RingGraphModel extends ScaledModel {
  variableId?: { variableName?: Partial<VariableDefinition>; dataSourceCode?: string | number };
  arc?: { startAngle: number | string; endAngle: number | string };
  scale?: number | string;
  direction?: RotationDirectionType | string;
  barFill?: string;
  enableAlarmRange?: boolean;
  alarmRange?: Omit<AlarmColours, 'fill'>;
  showPercentage?: boolean;
}

const characterWidth = 8;

/** A band that covers the value's share of an arc. */
export class RingGraphElement extends ScaledElement<RingGraphModel> {
  private band?: SVGPathElement | null;
  private percentage?: SVGTextElement | null;
  /** The characters of the longer bound for which the scale has room. */
  private needAddNumber = 0;

  override get readVariableName(): string | undefined {
    const { variableName, dataSourceCode } = this.model.variableId ?? {};
    return this.getVariableName({ ...variableName, dataSourceCode });
  }

  override setUp(): void {
    super.setUp();
    this.band = this.element.querySelector<SVGPathElement>('path[data-id="barArc"]');
    this.percentage = this.element.querySelector<SVGTextElement>('text[data-id="pText"]');
    // Without a colour of its own the band keeps the one it is drawn in.
    this.model.barFill ??= this.band?.getAttribute('fill') ?? 'black';
    this.measureFrame();
  }

  /** Only the read variable counts for the element's state, which starts as good. */
  override init(variableName?: string): void {
    this.changeStates();
    if (variableName && variableName === this.readVariableName) this.addElementState(new VariableState(variableName));
  }

  protected drawValue(): void {
    this.keepLabelsSharp();
    const { model, valueObj } = this;
    const share = this.getShare();
    const shape = {
      width: Number(model.size?.width ?? 0),
      scale: Number(model.scale),
      startAngle: Number(model.arc?.startAngle),
      endAngle: Number(model.arc?.endAngle),
      direction: Number(model.direction),
    };
    this.band?.setAttribute('d', getBandPath(shape, share ?? 0));
    const fill = (model.enableAlarmRange && getAlarmColour(toNumber(valueObj.value), model.alarmRange ?? {})) || model.barFill;
    if (fill) this.band?.setAttribute('fill', fill);
    if (model.showPercentage && this.percentage) this.percentage.textContent = formatShare(share);
  }

  protected override widenScale(range: Range): void {
    const length = getBoundLength(range);
    const difference = length - this.needAddNumber;
    if (Math.abs(difference) <= 2) return;
    this.needAddNumber = length;
    const rects = [...this.element.querySelectorAll('rect')];
    const width = Number(rects[0]?.getAttribute('width')) + difference * characterWidth;
    rects.forEach(rect => rect.setAttribute('width', String(Math.max(width, 0))));
    changeScaleClips(this.element, path => widenClip(path, Math.abs(difference)));
  }

  protected override moveLabel(label: SVGTextElement, previousText: string, place: number): void {
    const difference = previousText.length - (label.textContent ?? '').length;
    const move = getLabelMove(difference, place, !this.isScaleWritten);
    if (move) setLabelX(label, x => x + move);
  }

  /** In a layer of its own the browser draws the small labels crisp. A ring that is turned stays as it is. */
  private keepLabelsSharp(): void {
    const transforms = this.element.transform.baseVal;
    if (this.element.style.transform || !transforms.numberOfItems) return;
    if ([...transforms].some(({ matrix }) => matrix.a !== 1 || matrix.b)) return;
    const { e, f } = transforms.getItem(0).matrix;
    this.element.style.transform = `translate3d(${e}px, ${f}px, 0)`;
  }
}

/** How far a label moves when its text gets shorter by `difference` characters. The last third of the scale hangs on its left end. */
export function getLabelMove(difference: number, place: number, isFirstTime: boolean): number {
  if (place <= 0.7) return difference > 1 && isFirstTime ? (difference - 1) * 5 : 0;
  if (difference > 1) return (difference - 1) * 5;
  if (difference >= -1) return difference * 5;
  return (difference + 1) * 5 - (difference === -2 ? 3 : 0);
}

/** The clip is a box written as five points; the second and third of them bound it on the right. */
export function widenClip(path: string, characters: number): string {
  const shrink = (number: number) => number - characters * characterWidth;
  return path
    .split(',')
    .map((part, index) =>
      index === 1 || index === 2
        ? changePathNumbers(part, number => (number > 0 ? number + (characters + 2) * characterWidth : shrink(number)))
        : changePathNumbers(part, number => (number === -1 ? shrink(number) : number)),
    )
    .join(',');
}
