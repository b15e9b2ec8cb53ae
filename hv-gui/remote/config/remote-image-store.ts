/*
 * Builds image addresses by joining text: without an id, or with the reserved one, the picture
 * comes from the web app's own assets, otherwise from the platform's image service by its id.
 */
import { ImageStore } from '../../config/graph';
import { RemoteImageProtocol } from '../remote-protocols';

const defaultImageId = 'defaultImage';
const defaultImageSource = '/assets/common/images/configure/defaultImage.png';

export class RemoteImageStore implements ImageStore {
  constructor(private readonly remoteImageProtocol: RemoteImageProtocol) {}

  getImageUrl(imageId?: string): string {
    if (!imageId || imageId === defaultImageId) return this.remoteImageProtocol.appBaseUrl + defaultImageSource;
    return this.getDiagramImageUrlPrefix() + 'id=' + imageId;
  }

  getDiagramImageUrlPrefix(): string {
    return `${this.remoteImageProtocol.remoteServiceBaseUrl}/ConfigureComponent/GetImage?`;
  }
}
