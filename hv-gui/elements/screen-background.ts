/*
 * Turns a screen's background settings into SVG nodes the size of the whole GUI. The fill type
 * picks one branch, which also needs its own setting: a colour, an image id or a graph with a
 * positive id. If that is absent, the result is an empty list, so callers can always iterate over
 * it.
 */
import { GraphSetting } from '../config/graph';
import { ViewBackgroundFillType, ViewPopupBackdropType, ViewPopupLocationType } from '../model/element-model';
import { ElementContext } from './base/element-context';
import { createGraph } from './shared/graph-state-element';
import { createSvg, setPicture } from './shared/svg';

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

/** Draws what a screen shows behind everything else. */
export function createBackground(settings: BackgroundSettings, context: ElementContext): SVGElement[] {
  const { fillType, solidColor, imageId, graphSetting } = settings;
  const { width, height } = context.guiSize;
  if (fillType === ViewBackgroundFillType.SolidColor && solidColor) return [createSvg('rect', { width, height, fill: solidColor })];
  if (fillType === ViewBackgroundFillType.Image && imageId) {
    // Without a preserved aspect ratio the picture is stretched to fill the screen exactly, even
    // if that distorts it.
    const image = createSvg('image', { width, height, fill: 'none', preserveAspectRatio: 'none' });
    setPicture(image, context.imageStore.getImageUrl(imageId), context.variableCommunicator.connected);
    return [image];
  }
  if (fillType === ViewBackgroundFillType.Graph && graphSetting && graphSetting.id > 0) {
    // SVG paints in document order, so the white sheet must come first to lie beneath the graph.
    return [createSvg('rect', { width, height, fill: '#fff' }), createGraph(context, graphSetting, { width, height })];
  }
  return [];
}
