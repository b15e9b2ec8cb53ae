const stepOut = 1.008;
const stepIn = 0.992;
const largestScale = 5;

/** Two fingers scale a screen, one pans it while it is larger than its place. */
export class TouchZoom {
  private lastScale = 1;
  private initWidth = 0;
  private initHeight = 0;
  private start = { pageX: 0, pageY: 0, left: 0, top: 0 };
  private startDistance = 1;
  private isTouch = false;

  constructor(private readonly container: HTMLElement) {
    this.measure();
    container.addEventListener('touchstart', event => this.begin(event), { passive: true });
    container.addEventListener('touchmove', event => this.move(event), { passive: false });
    container.addEventListener('touchend', () => (this.isTouch = false));
    container.addEventListener('touchcancel', () => (this.isTouch = false));
  }

  /** Takes a new size of the container as unscaled. One that was only hidden for a while comes back as the user left it. */
  measure(): void {
    const { offsetWidth, offsetHeight } = this.container;
    if (!offsetWidth || (offsetWidth === this.initWidth && offsetHeight === this.initHeight)) return;
    this.initWidth = offsetWidth;
    this.initHeight = offsetHeight;
    this.lastScale = 1;
  }

  private begin({ touches, targetTouches }: TouchEvent): void {
    const [{ pageX, pageY }] = targetTouches;
    const { left, top } = this.container.style;
    this.start = { pageX, pageY, left: parseInt(left, 10) || 0, top: parseInt(top, 10) || 0 };
    if (touches.length >= 2) this.startDistance = getDistance(touches);
    this.isTouch = true;
  }

  private move(event: TouchEvent): void {
    if (!this.isTouch) return;
    if (event.touches.length >= 2) this.pinch(event);
    else if (this.lastScale > 1) this.pan(event);
  }

  private pan(event: TouchEvent): void {
    event.preventDefault();
    const [{ pageX, pageY }] = event.targetTouches;
    const left = pageX - this.start.pageX + this.start.left;
    const top = pageY - this.start.pageY + this.start.top;
    const overflow = (this.lastScale - 1) / 2;
    if (Math.abs(left) < overflow * this.initWidth) this.container.style.left = `${left}px`;
    if (Math.abs(top) < overflow * this.initHeight) this.container.style.top = `${top}px`;
  }

  /** One fixed step an event, outwards or inwards by how far apart the fingers are compared with the start. */
  private pinch(event: TouchEvent): void {
    event.preventDefault();
    const isOut = getDistance(event.touches) >= this.startDistance;
    let scale = Math.min(Math.max(isOut ? this.lastScale * stepOut : this.lastScale, 1), largestScale);
    if (!isOut) {
      scale *= stepIn;
      this.container.style.left = `${(-(scale - 1) * this.initWidth) / 8}px`;
      this.container.style.top = `${(-(scale - 1) * this.initHeight) / 8}px`;
    }
    this.container.style.transform = `scale(${scale})`;
    this.lastScale = scale;
  }
}

function getDistance([a, b]: TouchList): number {
  return Math.hypot(a.pageX - b.pageX, a.pageY - b.pageY);
}
