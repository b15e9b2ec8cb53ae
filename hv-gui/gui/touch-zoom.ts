const stepOut = 1.008;
const stepIn = 0.992;
const largestScale = 5;

/** Where a drawing stands: how far it has been moved from its place, and how far the display has scrolled. */
interface Position {
  left: number;
  top: number;
  scrollLeft: number;
  scrollTop: number;
}

/**
 * Moves a drawing on its display, which scrolls when the drawing is higher. Two fingers scale it, one pans it while it is larger than its
 * place.
 */
export class TouchZoom {
  private scale = 1;
  private left = 0;
  private top = 0;
  private width = 0;
  private height = 0;
  /** How much of the unscaled height the display shows at once. */
  private shownHeight = 0;
  /** The height about which the drawing is scaled. */
  private middle = 0;
  private start?: Position & { pageX: number; pageY: number };
  private startDistance = 0;
  private lastPinch = 0;
  private isListening = false;
  private readonly listening = new AbortController();
  private readonly sizes = new ResizeObserver(() => this.fit());

  constructor(
    private readonly display: HTMLElement,
    private readonly container: HTMLElement,
  ) {
    this.sizes.observe(container);
  }

  /** Follows the fingers, wherever on the display they lie. */
  listen(): void {
    this.isListening = true;
    const options = { passive: true, signal: this.listening.signal };
    const end = () => (this.start = undefined);
    this.display.addEventListener('touchstart', event => this.begin(event), options);
    this.display.addEventListener('touchmove', event => this.move(event), options);
    this.display.addEventListener('touchend', end, options);
    this.display.addEventListener('touchcancel', end, options);
    this.draw();
  }

  dispose(): void {
    this.listening.abort();
    this.sizes.disconnect();
  }

  /**
   * Brings a part of the drawing into view, or another drawing that has taken its place, as a whole. Gives a way back, which leads nowhere
   * once the user has gone his own.
   */
  reveal(part: Element): () => void {
    const { display } = this;
    const before = display.scrollTop;
    if (part.parentElement === this.container) this.reset();
    const area = display.getBoundingClientRect();
    let place = part.getBoundingClientRect();
    const excess = Math.max(place.width / area.width, place.height / area.height);
    if (this.scale > 1 && excess > 1) {
      this.scale = Math.max(this.scale / excess, 1);
      this.draw();
      place = part.getBoundingClientRect();
    }
    const x = getWay(place.left, place.right, area.left, area.right);
    const y = getWay(place.top, place.bottom, area.top, area.bottom);
    this.moveFrom(this.position, x, y);
    const after = display.scrollTop;
    return () => {
      if (this.scale <= 1 && display.scrollTop === after) display.scrollTop = before;
    };
  }

  private get position(): Position {
    const { scrollLeft, scrollTop } = this.display;
    return { left: this.left, top: this.top, scrollLeft, scrollTop };
  }

  /** Shows the drawing unscaled in a new size. One that was only hidden for a while comes back as the user left it. */
  private fit(): void {
    const { offsetWidth, offsetHeight } = this.container;
    if (!offsetWidth || (offsetWidth === this.width && offsetHeight === this.height)) return;
    this.reset();
    const popup = [...this.container.querySelectorAll('svg > svg[data-model]')].at(-1);
    if (popup) this.reveal(popup);
  }

  private reset(): void {
    [this.scale, this.left, this.top] = [1, 0, 0];
    this.measure();
    this.draw();
  }

  /** Finds the middle of what is visible. A long drawing that is scaled already stays where it is, and is scaled about there from now on. */
  private measure(): void {
    const { display, container } = this;
    this.width = container.offsetWidth;
    this.height = container.offsetHeight;
    this.shownHeight = Math.min(this.height, display.clientHeight);
    const half = this.shownHeight / 2;
    const longestScroll = this.height - this.shownHeight;
    if (this.scale <= 1 || !longestScroll) {
      this.middle = clamp(display.scrollTop, 0, longestScroll) + half;
      return;
    }
    const getEdge = () => container.getBoundingClientRect().top - display.getBoundingClientRect().top;
    const edge = getEdge();
    display.scrollTop = clamp((half - edge) / this.scale - half, 0, longestScroll);
    this.middle = display.scrollTop + half;
    this.draw();
    this.top += edge - getEdge();
    this.draw();
  }

  private begin({ touches }: TouchEvent): void {
    this.measure();
    const [{ pageX, pageY }] = touches;
    this.start = { ...this.position, pageX, pageY };
    this.startDistance = touches.length > 1 ? getDistance(touches) : 0;
  }

  private move(event: TouchEvent): void {
    const { start } = this;
    const { touches, timeStamp } = event;
    if (!start || (touches.length === 1 && this.scale <= 1)) return;
    // The page around it may have movements of its own.
    event.stopPropagation();
    if (touches.length === 1) {
      const [{ pageX, pageY }] = touches;
      this.moveFrom(start, pageX - start.pageX, pageY - start.pageY);
      return;
    }
    // Fingers on different shapes each bring an event of their own.
    if (timeStamp !== this.lastPinch) this.pinch(getDistance(touches));
    this.lastPinch = timeStamp;
  }

  /** One fixed step, outwards or inwards by how far apart the fingers are compared with the start. */
  private pinch(distance: number): void {
    // The other finger has come down beside the display.
    this.startDistance ||= distance;
    const isOut = distance >= this.startDistance;
    this.scale = clamp(isOut ? this.scale * stepOut : this.scale, 1, largestScale);
    if (!isOut) {
      this.scale *= stepIn;
      this.left = (-(this.scale - 1) * this.width) / 8;
      this.top = (-(this.scale - 1) * this.shownHeight) / 8;
    }
    this.draw();
  }

  /** Moves the drawing as far as it is larger than its place. The rest of the way the display scrolls. */
  private moveFrom({ left, top, scrollLeft, scrollTop }: Position, x: number, y: number): void {
    const growth = Math.max(this.scale - 1, 0);
    this.left = clamp(left + x, (-growth * this.width) / 2, (growth * this.width) / 2);
    this.top = clamp(top + y, -growth * (this.height - this.middle), growth * this.middle);
    this.draw();
    this.display.scrollTo(scrollLeft + this.left - left - x, scrollTop + this.top - top - y);
  }

  private draw(): void {
    const { scale, left, top, middle } = this;
    Object.assign(this.container.style, {
      left: `${left}px`,
      top: `${top}px`,
      transform: scale === 1 ? '' : `scale(${scale})`,
      transformOrigin: `50% ${middle}px`,
    });
    // Told beforehand what it may do, the browser scrolls at once, whatever the page is busy with.
    if (this.isListening) this.display.style.touchAction = scale > 1 ? 'none' : 'pan-y';
  }
}

function getDistance([a, b]: TouchList): number {
  return Math.hypot(a.pageX - b.pageX, a.pageY - b.pageY);
}

/** How far something that isn't wholly within an area must move to its middle, or to its beginning when it is longer. */
function getWay(start: number, end: number, areaStart: number, areaEnd: number): number {
  if (start >= areaStart && end <= areaEnd) return 0;
  return areaStart - start + Math.max(areaEnd - areaStart - (end - start), 0) / 2;
}

function clamp(value: number, least: number, most: number): number {
  return Math.min(Math.max(value, least), most);
}
