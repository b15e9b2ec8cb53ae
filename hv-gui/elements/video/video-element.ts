import { defer } from 'rxjs';
import { Guid } from '../../utils/guid';
import { ConditionalDisplayElement, ConditionalDisplayModel } from '../base/conditional-display-element';
import { hideLateVideo } from '../shared/hidden-videos';
import { untilHad } from '../shared/load-failure';
import { createSvg } from '../shared/svg';
import { TextBlock } from '../shared/text-block';
import { phoneScreen } from './phone-screen';
import { getStreamAddress } from './stream-address';
import { VIDEO_PLAYER, VideoPlayer } from './video-player';

interface VideoModel extends ConditionalDisplayModel {
  videoTag?: string;
}

/** How long the page needs before a player can take a new `video` element over. */
const playerDelay = 1000;

/** How long the system's own player needs to give the page back. */
const rebuildDelay = 500;

const [isAndroid, isIos] = [/Android/i, /Mac/i].map(phone => phone.test(navigator.userAgent));

const noticeFont = { fontSize: '16px', fontFamily: 'Microsoft YaHei', color: '#fff', textAlign: 'center' };

/** A live picture. Drawings can't hold videos on every phone, so it plays in a `video` element laid over the screen. */
export class VideoElement extends ConditionalDisplayElement<VideoModel> {
  private readonly videoId = Guid.newGuid().toString('n');
  private isFullscreen = false;
  private videoUrl?: string;
  private placeholder?: SVGRectElement;
  private overlay?: HTMLVideoElement;
  private videoPlayer?: VideoPlayer;
  private timer?: ReturnType<typeof setTimeout>;
  /** Tells when the pop-up that holds the video is dragged. */
  private readonly moves = new MutationObserver(() => this.place());
  /** Tells when the screen gets another size, also by coming back with its page. */
  private readonly sizes = new ResizeObserver(() => this.place());

  override setUp(): void {
    super.setUp();
    this.element.replaceChildren();
    const { videoTag, size } = this.model;
    if (!videoTag) {
      this.addVideoAddressToolTip(this.context.localization.unconfiguredVideoAddress);
      return;
    }
    this.placeholder = createSvg('rect', { id: `rect${this.videoId}`, width: size?.width, height: size?.height, fill: 'transparent' });
    this.element.append(this.placeholder);
    this.loadVideo(videoTag);
  }

  override dispose(): void {
    super.dispose();
    clearTimeout(this.timer);
    if (this.isFullscreen) this.leaveFullscreen();
    this.removeOverlay();
  }

  private loadVideo(videoTag: string): void {
    const fail = (error: unknown) => this.context.logger.error('Failure of the videoService', error);
    defer(async () => (await this.context.videoService.getVideoUrl(videoTag)).url)
      .pipe(untilHad(this.context.variableCommunicator.connected, fail))
      .subscribe(url => {
        this.videoUrl = url;
        // The answer may be here before the screen is.
        this.defer(() => this.initVideo());
      });
  }

  private initVideo(): void {
    const { unconfiguredVideoAddress, invalidVideoAddress } = this.context.localization;
    const address = getStreamAddress(this.videoUrl);
    if (!address) {
      this.addVideoAddressToolTip(this.videoUrl ? invalidVideoAddress : unconfiguredVideoAddress);
      return;
    }
    const overlay = this.createOverlay(address);
    this.overlay = overlay;
    const { container } = this;
    container?.append(overlay);
    this.drawOverlay();
    const screen = this.element.ownerSVGElement;
    if (screen && container) hideLateVideo(overlay, screen, container);
    if (screen) this.moves.observe(screen, { attributeFilter: ['x', 'y'] });
    this.sizes.observe(this.wholeScreen);
    this.timer = setTimeout(() => this.startPlayer(overlay), playerDelay);
  }

  private get container(): HTMLElement | null {
    return document.querySelector<HTMLElement>(`.${this.context.guiOptions.svgRootClass} .svg-content`);
  }

  private createOverlay(address: string): HTMLVideoElement {
    const video = document.createElement('video');
    video.id = this.videoId;
    // Until it has its place.
    video.width = 0;
    video.setAttribute('playsinline', '');
    video.setAttribute('webkit-playsinline', '');
    video.muted = true;
    video.autoplay = !this.context.isMobileMode || isAndroid;
    video.controls = !this.context.isMobileMode || !isAndroid;
    if (isIos) video.preload = 'metadata';
    // From the first second on there is a picture to show.
    video.src = isIos ? `${address}#t=1` : address;
    if (this.context.guiOptions.hidesPlayButton && !video.autoplay) {
      // Safari puts its large button only over what doesn't start by itself. Paused at once, this still waits for the user.
      video.autoplay = true;
      video.pause();
    }
    return video;
  }

  /** Lays the video over its placeholder, which has a size only while it is shown. */
  private place(): void {
    const { container, overlay, placeholder } = this;
    const place = placeholder?.getBoundingClientRect();
    if (!container || !overlay || !place?.width || this.isFullscreen) return;
    const area = container.getBoundingClientRect();
    // The video lies in what the user may have zoomed, so it is placed by the sizes before that.
    const zoom = area.width / parseFloat(getComputedStyle(container).width) || 1;
    Object.assign(overlay.style, {
      position: 'absolute',
      zIndex: '0',
      objectFit: 'fill',
      background: '',
      width: `${place.width / zoom}px`,
      height: `${place.height / zoom}px`,
      left: `${(place.left - area.left) / zoom}px`,
      top: `${(place.top - area.top) / zoom}px`,
    });
  }

  /** The drawing in the page, in which pop-ups are drawings themselves. */
  private get wholeScreen(): SVGElement {
    let screen: SVGElement = this.element;
    while (screen.ownerSVGElement) screen = screen.ownerSVGElement;
    return screen;
  }

  private async startPlayer(overlay: HTMLVideoElement): Promise<void> {
    if (isAndroid) overlay.addEventListener('click', () => (this.isFullscreen ? this.leaveFullscreen() : this.enterFullscreen()));
    // An overlay that is taken away ends its full screen, too.
    else if (isIos) overlay.addEventListener('webkitendfullscreen', () => this.overlay === overlay && this.rebuild());
    try {
      const player = await this.context.injector.get(VIDEO_PLAYER)(this.videoId);
      // The overlay may have gone while the player was loading.
      if (this.overlay === overlay) this.videoPlayer = player;
      else player.stop?.();
    } catch (error) {
      this.context.logger.error('[GUI]The video player could not be created.', error);
    }
  }

  /** After the system's full-screen player a video stays black. */
  private rebuild(): void {
    this.removeOverlay();
    clearTimeout(this.timer);
    this.timer = setTimeout(() => this.initVideo(), rebuildDelay);
  }

  private removeOverlay(): void {
    const { videoPlayer, overlay } = this;
    this.videoPlayer = undefined;
    this.overlay = undefined;
    this.moves.disconnect();
    this.sizes.disconnect();
    this.guard(() => videoPlayer?.stop?.());
    if (!overlay) return;
    // Without a source, be it the player's, the browser ends the download too.
    overlay.removeAttribute('src');
    overlay.srcObject = null;
    overlay.load();
    overlay.remove();
  }

  private enterFullscreen(): void {
    if (!this.overlay) return;
    this.isFullscreen = true;
    // Above the whole page, where neither the zoom of the screen nor the page's header reaches it.
    this.overlay.popover = 'manual';
    this.overlay.showPopover?.();
    Object.assign(this.overlay.style, {
      position: 'fixed',
      zIndex: '99',
      objectFit: 'contain',
      background: '#000000',
      margin: '0',
      border: '0',
      padding: '0',
      width: '100%',
      height: '100%',
      left: '0px',
      top: '0px',
    });
    this.askPhone(phoneScreen.hideStatusBar());
    this.askPhone(phoneScreen.lockOrientation());
  }

  /** The screen stays locked the way it is held. */
  private leaveFullscreen(): void {
    this.isFullscreen = false;
    if (this.overlay) this.overlay.popover = null;
    this.drawOverlay();
    this.askPhone(phoneScreen.showStatusBar());
  }

  private askPhone(answer: Promise<void>): void {
    answer.catch(error => this.context.logger.debug(`[GUI]The phone's screen stays as it is: ${error}`));
  }

  protected override drawDisplay(): void {
    super.drawDisplay();
    this.drawOverlay();
  }

  private drawOverlay(): void {
    this.place();
    if (this.overlay) this.overlay.style.display = this.isShown ? 'block' : 'none';
  }

  private addVideoAddressToolTip(text: string): void {
    const { width = 0, height = 0 } = this.model.size ?? {};
    this.element.append(
      createSvg('image', { href: 'assets/img/video.jpg', width, height, preserveAspectRatio: 'none' }),
      new TextBlock(text, noticeFont, { width, height, wordBreak: 'break-word', isNotice: true }).Element,
    );
  }
}
