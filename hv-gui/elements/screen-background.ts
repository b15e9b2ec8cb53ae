import { GraphSetting } from '../config/graph';
import { ViewBackgroundFillType, ViewPopupBackdropType, ViewPopupLocationType } from '../model/element-model';
import { ElementContext } from './base/element-context';
import { GraphStateElement } from './shared/graph-state-element';
import { createSvg } from './shared/svg';

interface BackgroundSettings {
  fillType?: ViewBackgroundFillType;
  solidColor?: string;
  imageId?: string;
  graphSetting?: GraphSetting;
}

/** The settings that a screen's own root carries. */
export interface ScreenSettings {
  background?: BackgroundSettings;
  popup?: {
    locationType?: ViewPopupLocationType;
    location?: { x: number; y: number };
    backdropType?: ViewPopupBackdropType;
  };
}

/** What a screen shows behind everything else. */
export class ScreenBackground {
  readonly nodes: SVGElement[];
  private graph?: GraphStateElement;

  constructor(settings: BackgroundSettings, context: ElementContext) {
    this.nodes = this.draw(settings, context);
  }

  dispose(): void {
    this.graph?.dispose();
  }

  private draw({ fillType, solidColor, imageId, graphSetting }: BackgroundSettings, context: ElementContext): SVGElement[] {
    const { width, height } = context.guiSize;
    if (fillType === ViewBackgroundFillType.SolidColor && solidColor) return [createSvg('rect', { width, height, fill: solidColor })];
    if (fillType === ViewBackgroundFillType.Image && imageId) {
      const image = createSvg('image', { width, height, fill: 'none', preserveAspectRatio: 'none', crossorigin: 'anonymous' });
      image.setAttributeNS('http://www.w3.org/1999/xlink', 'xlink:href', context.imageStore.getImageUrl(imageId));
      return [image];
    }
    if (fillType === ViewBackgroundFillType.Graph && graphSetting && graphSetting.id > 0) {
      this.graph = new GraphStateElement(context, graphSetting, width, height);
      this.graph.switchToState(0);
      return [createSvg('rect', { width, height, fill: '#fff' }), this.graph.Element];
    }
    return [];
  }
}
