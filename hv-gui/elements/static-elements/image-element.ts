/*
 * Fills an element with a picture when it is set up. Depending on version and fill type, that is a
 * graph built from the settings or an `image` node that gets its address from the image store.
 */
import { GraphSetting } from '../../config/graph';
import { ImageFillType } from '../../model/element-model';
import { ConditionalDynamicDisplayElement, ConditionalDynamicDisplayModel } from '../base/conditional-dynamic-display-element';
import { createGraph } from '../shared/graph-state-element';
import { createSvg, setPicture } from '../shared/svg';

interface ImageModel extends ConditionalDynamicDisplayModel {
  fillType?: ImageFillType;
  imageId?: string;
  graphSetting?: GraphSetting;
}

/** A picture of the host's own, or, from version 4 on, one of its graphs. */
export class ImageElement extends ConditionalDynamicDisplayElement<ImageModel> {
  override setUp(): void {
    super.setUp();
    const { fillType, graphSetting, size } = this.model;
    // A graph without its setting or a size adds nothing; there is no falling back to the image.
    // It is prepended because SVG paints in document order, which puts it behind what the element
    // already holds.
    if (!this.isFromVersion(4) || fillType !== ImageFillType.Graph) this.showImage();
    else if (graphSetting && size) this.element.prepend(createGraph(this.context, graphSetting, size));
  }

  /** The pictures of older screens have no node yet. */
  private showImage(): void {
    const { imageId, size } = this.model;
    let image = this.element.querySelector('image');
    if (!image && size) {
      image = createSvg('image', { width: size.width, height: size.height, preserveAspectRatio: 'none' });
      this.element.append(image);
    }
    const { imageStore, variableCommunicator } = this.context;
    // Without an `imageId` the address is empty, and setPicture then doesn't ask again.
    if (image) setPicture(image, imageId ? imageStore.getImageUrl(imageId) : '', variableCommunicator.connected);
  }
}
