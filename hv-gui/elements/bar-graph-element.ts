import { BarGraphDirection } from '../model/element-model';
import { VariableValueType } from './shared/conditions/condition-records';
import { toNumber } from './shared/math';
import { getBox } from './shared/measure';
import { setAttributes } from './shared/svg';
import { TextFont } from './shared/text-block';
import { changePathNumbers, getAlarmColour, getBoundLength, Range } from './scaled/scale';
import { changeScaleClips, formatShare, ScaledElement, ScaledModel, setLabelX } from './scaled/scaled-element';

interface BarGraphModel extends ScaledModel {
  direction?: BarGraphDirection;
  barColor?: string;
  useAlarmLimit?: boolean;
  upperLimit?: number | string | null;
  lowerLimit?: number | string | null;
  upperLimitColor?: string;
  lowerLimitColor?: string;
  percentageFont?: TextFont;
  /** The fill by which the track is found. */
  backgroundColor?: string;
}

/** Where a label of up to three characters stands; longer ones reach back by `characterWidth` for each further one. */
const labelX = [0, 13, 7, 0];
const characterWidth = 7;

/** A bar that fills its track by the share of the value in the range. */
export class BarGraphElement extends ScaledElement<BarGraphModel> {
  private bars: SVGRectElement[] = [];
  private barText?: SVGTextElement;
  /** What the bar fills: from version 1 on a path of its own. */
  private track?: SVGGraphicsElement;
  private trackTransform = '';
  private trackBox?: DOMRect;
  private needAddNumber = 0;
  protected override labelRoom = Infinity;

  override setUp(): void {
    super.setUp();
    const { element, model } = this;
    this.bars = [...element.querySelectorAll('rect')];
    this.barText = [...element.querySelectorAll<SVGTextElement>('text[id="text"]')].at(-1);
    if (this.isFromVersion(1)) {
      const fill = model.backgroundColor ?? 'transparent';
      const paths = [...element.querySelectorAll<SVGPathElement>(':scope > path')];
      this.track = paths.find(path => path.getAttribute('fill') === fill);
      this.trackTransform = this.track?.getAttribute('transform') ?? '';
      if (this.trackTransform) this.bars.forEach(bar => bar.setAttribute('transform', this.trackTransform));
    } else {
      this.track = this.bars[0]?.parentNode as SVGGraphicsElement | undefined;
    }
    this.setPercentageFont();
    this.defer(() => (this.trackBox = this.track && getBox(this.track)));
    this.measureFrame();
  }

  protected drawValue(): void {
    const { value } = this.valueObj;
    // Until the first one, only the limits may have come.
    if (value === undefined) return;
    const share = this.getShare();
    if (this.trackBox) this.drawBar(this.trackBox, share ?? 0, this.getColour(toNumber(value)));
    if (this.barText) this.barText.textContent = formatShare(share);
  }

  /** The bar grows along the track's own height; for a lying bar the track's transform turns that. */
  private drawBar({ width, height }: DOMRect, percent: number, fill?: string): void {
    const { DownToUp, LeftToRight } = BarGraphDirection;
    const growsBackwards = [DownToUp, LeftToRight].includes(Number(this.model.direction ?? DownToUp));
    const offset = growsBackwards ? height * (1 - percent) : 0;
    const transform = `${this.trackTransform} translate(0,${offset})`.trim();
    this.bars.forEach(bar => setAttributes(bar, { height: height * percent, width, fill, transform }));
  }

  private setPercentageFont(): void {
    const font = this.model.percentageFont;
    if (!this.barText || !font) return;
    setAttributes(this.barText, {
      'font-family': 'Microsoft YaHei, sans-serif',
      'font-size': font.fontSize,
      fill: font.color,
      'font-weight': font.isBold ? 'bold' : undefined,
      'font-style': font.isItalic ? 'italic' : undefined,
      'text-decoration': font.isUnderline ? 'underline' : undefined,
    });
  }

  private getColour(value: number): string | undefined {
    const { barColor: fill = '#6fd149', useAlarmLimit, upperLimit: upper, lowerLimit: lower } = this.model;
    const { upperLimitColor: upperFill = '#ff4448', lowerLimitColor: lowerFill = '#0f60e8' } = this.model;
    return useAlarmLimit ? getAlarmColour(value, { fill, upper, lower, upperFill, lowerFill }) : fill;
  }

  /** Only the first widening finds the edge where it was drawn. Later labels must do with its room. */
  protected override widenScale(range: Range): void {
    this.needAddNumber = getBoundLength(range);
    const width = (this.needAddNumber - 3) * characterWidth;
    if (width <= 0 || this.labelRoom < Infinity) return;
    this.labelRoom = this.needAddNumber;
    changeScaleClips(this.element, path => changePathNumbers(path, number => (number === -1 ? -1 - width : number)));
  }

  protected override moveLabel(label: SVGTextElement): void {
    const { fractionDigits, minValueType, maxValueType, max } = this.model;
    const length = Math.min((label.textContent ?? '').length, this.labelRoom);
    let x = labelX[length] ?? (this.needAddNumber > 3 ? -(length - 3) * characterWidth : 0);
    if (length === 3 && fractionDigits) x = 5;
    const maxLength = String(toNumber(max)).length;
    const isOnlyMaxFixed = minValueType !== VariableValueType.Constant && maxValueType === VariableValueType.Constant;
    if (isOnlyMaxFixed && maxLength > 2) x += (maxLength - 3) * characterWidth;
    setLabelX(label, () => x);
  }
}
