import { Size } from '../model/size';

/** How long the page takes to lay out a new size before what lies over the drawing can follow it. */
const overlayDelay = 200;

/** Fits a screen into the area that its host has for it. */
export class ScreenStretch {
  private readonly hasViewBox: boolean;
  /** Without a `viewBox` the screen's own group is scaled, and the background with it. */
  private readonly scaled: Element[];
  private oldSize?: Size;
  private timers: ReturnType<typeof setTimeout>[] = [];

  constructor(
    private readonly root: SVGSVGElement,
    private readonly rawSize: Size,
    private readonly hostContainerId: string,
    background: Element[],
  ) {
    this.hasViewBox = root.hasAttribute('viewBox');
    const group = [...root.querySelectorAll('g')].find(node => !background.some(part => part.contains(node)));
    this.scaled = group ? [group, ...background] : background;
  }

  /** The largest size that shows the whole screen. */
  uniformStretch(area: Size, svgRootClass: string): void {
    this.checkIsReal(area);
    const ratio = this.rawSize.height / this.rawSize.width;
    const isNarrow = area.height / area.width > ratio;
    const size = isNarrow ? new Size(area.width, area.width * ratio) : new Size(area.height / ratio, area.height);
    const previous = this.oldSize ?? size;
    this.oldSize = size;
    // From nothing or to nothing there is no way to scale. Videos find their place by themselves when the screen gets a size.
    if (size.width && previous.width) this.timers.push(setTimeout(() => this.changeVideoStyle(size, previous, svgRootClass), overlayDelay));
    else this.dispose();
    this.apply(size);
  }

  /** The full width, however high that makes the screen. */
  horizontalStretch(area: Size): void {
    this.checkIsReal(area);
    this.apply(new Size(area.width, (area.width / this.rawSize.width) * this.rawSize.height));
  }

  dispose(): void {
    this.timers.forEach(clearTimeout);
  }

  private checkIsReal(area: Size): void {
    if (!area.isReal()) throw new Error('size is not real.');
  }

  private apply({ width, height }: Size): void {
    this.root.setAttribute('width', String(width));
    this.root.setAttribute('height', String(height));
    if (!this.hasViewBox) this.scaled.forEach(node => node.setAttribute('transform', `scale(${width / this.rawSize.width})`));
  }

  /** Videos are page elements over the drawing, so they follow by hand. */
  private changeVideoStyle(size: Size, previous: Size, svgRootClass: string): void {
    const host = document.getElementById(this.hostContainerId);
    const marginLeft = host ? (host.clientWidth - size.width) / 2 : 0;
    const marginTop = host ? (host.clientHeight - size.height) / 2 : 0;
    document.querySelectorAll<HTMLVideoElement>(`div.${svgRootClass} video`).forEach(video => {
      const width = (size.width / previous.width) * video.offsetWidth;
      const bodyWidth = document.body.clientWidth;
      if (width > bodyWidth || Math.round(width) === Math.round(bodyWidth)) return;
      video.style.height = `${(size.height / previous.height) * video.offsetHeight}px`;
      video.style.width = `${width}px`;
      video.style.left = `${size.width * Number(video.getAttribute('scareX')) + marginLeft}px`;
      video.style.top = `${size.height * Number(video.getAttribute('scareY')) + marginTop}px`;
    });
  }
}
