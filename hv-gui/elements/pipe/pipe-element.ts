import { FlowDirectionType } from '../../model/element-model';
import { ConditionalControlElement, ConditionalControlModel } from '../base/conditional-control-element';
import { ConditionItemsResult } from '../shared/conditions/condition-records';
import { getBox } from '../shared/measure';
import { createSvg, setAttributes } from '../shared/svg';

const defaults = {
  isPipeWall: true,
  pipeWallColor: '#333',
  pipeDiameter: 14,
  backGroundColor: '#ffffff',
  pipeWallSize: 1,
  isFlowBlock: true,
  blockLength: 12,
  blockMargin: 6,
  blockColor: '#0081ff',
  blockWidth: 6,
};

interface PipeModel extends ConditionalControlModel, Partial<typeof defaults> {
  /** On: the blocks flow while the control conditions hold. Else they always flow. */
  isFlow?: boolean;
  flowDirection?: FlowDirectionType;
}

/** A pipe along a drawn route: its wall, its channel and the blocks that flow through it. */
export class PipeElement extends ConditionalControlElement<PipeModel> {
  private elePipeFlowBlock?: SVGElement;
  private isFlowing = false;

  override setUp(): void {
    super.setUp();
    const model = Object.assign(this.model, { ...defaults, ...this.model });
    const parts = [...this.element.children] as SVGElement[];
    if (!parts.length) return;
    const [route] = parts;
    if (model.isPipeWall) setAttributes(route, { stroke: model.pipeWallColor, 'stroke-width': model.pipeDiameter });
    const channelWidth = Math.max(model.pipeDiameter - 2 * model.pipeWallSize, 0) || 1;
    const [channel, flowBlock] = model.isPipeWall ? parts.slice(1) : parts;
    if (channel) setAttributes(channel, { stroke: model.backGroundColor, 'stroke-width': channelWidth, 'stroke-opacity': 1 });
    if (model.isFlowBlock && flowBlock) {
      this.elePipeFlowBlock = flowBlock;
      setAttributes(flowBlock, {
        d: route.getAttribute('d'),
        stroke: model.blockColor,
        'stroke-width': model.blockWidth,
        'stroke-dasharray': `${model.blockLength},${model.blockMargin}`,
        'stroke-opacity': 1,
      });
      flowBlock.style.display = 'block';
      if (!model.isFlow) flowBlock.append(this.getAnimate());
    }
    this.defer(() => this.initFrameNode());
  }

  protected updateElement({ states, value }: ConditionItemsResult): void {
    this.updateElementStates(states);
    if (!this.model.isFlow) return;
    this.isFlowing = value;
    this.paint(this.startOrStopPipeFlow);
  }

  /** The browser moves the blocks by itself, one period a second. */
  private getAnimate(): SVGAnimateElement {
    const { blockLength, blockMargin, flowDirection } = this.model;
    const pathLength = Number(blockLength) + Number(blockMargin);
    const ends = { [FlowDirectionType.Positive]: [pathLength, 0], [FlowDirectionType.Negative]: [0, pathLength] }[Number(flowDirection)];
    if (!ends) throw new Error(`Unknown flowDirection:${flowDirection}`);
    const [from, to] = ends;
    return createSvg('animate', {
      attributeType: 'XML',
      attributeName: 'stroke-dashoffset',
      from,
      to,
      dur: '1s',
      repeatCount: 'indefinite',
    });
  }

  private readonly startOrStopPipeFlow = () => {
    if (!this.elePipeFlowBlock) return;
    this.elePipeFlowBlock.replaceChildren();
    if (!this.isFlowing) return;
    const animate = this.getAnimate();
    // By the drawing's own clock the blocks would start somewhere within their period.
    animate.setAttribute('begin', 'indefinite');
    this.elePipeFlowBlock.append(animate);
    animate.beginElement();
  };

  /** Keeps a place free for the state's tip beside the pipe, which may be very thin. */
  private initFrameNode(): void {
    const path = [...this.element.querySelectorAll('path')].at(-1);
    if (!path) return;
    const frame = getFrame(getBox(path), Number(this.model.pipeDiameter));
    this.paint(() => this.addStateFrame({ ...frame, fill: 'none' }));
  }
}

/** The place of the state frame around a route: one that isn't a level line gets room below and beside it. */
export function getFrame(route: { width: number; height: number }, diameter: number): { x: number; width: number; height: number } {
  const height = Math.max(diameter, route.height, 20);
  const width = route.width + 1;
  if (route.height > 0) return { x: 6, width: width + 2, height: height + 15 };
  return { x: height / 2 - 1 - (height === 20 ? 3 : 0), width, height };
}
