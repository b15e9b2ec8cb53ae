import { GraphSetting } from '../../config/graph';
import { ImageFillType } from '../../model/element-model';
import { ConditionalDynamicDisplayElement, ConditionalDynamicDisplayModel } from '../base/conditional-dynamic-display-element';
import { createSvg } from '../shared/svg';
import { createGraph } from './create-graph';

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
    if (!image) return;
    // A plain address would win over the one set here.
    image.removeAttribute('href');
    image.setAttribute('crossorigin', 'anonymous');
    image.setAttributeNS('http://www.w3.org/1999/xlink', 'xlink:href', imageId ? this.context.imageStore.getImageUrl(imageId) : '');
  }
}
