/** Marks a video that makes room for a pop-up; the attribute tells how many pop-ups are open below that one. */
const hiddenVideo = 'video-hidden';
const popupsBelow = 'data-popups-below';

/** Hides all videos for a pop-up to come: they lie over the drawing, and so would lie over it. */
export function hideVideos(container: Element): void {
  const popupCount = countPopups(container);
  container.querySelectorAll<HTMLElement>(`video:not(.${hiddenVideo})`).forEach(video => hide(video, popupCount));
}

/** Hides a video that has come late, when a pop-up already lies over its screen. */
export function hideLateVideo(video: HTMLElement, screen: Element, container: Element): void {
  const above = countPopups(screen);
  if (above) hide(video, countPopups(container) - above);
}

/** Shows the videos over which no pop-up is left. */
export function showVideos(container: Element): void {
  const popupCount = countPopups(container);
  container.querySelectorAll<HTMLElement>(`.${hiddenVideo}`).forEach(video => {
    if (Number(video.getAttribute(popupsBelow)) < popupCount) return;
    video.classList.remove(hiddenVideo);
    video.style.visibility = 'visible';
  });
}

function hide(video: HTMLElement, popupCount: number): void {
  video.classList.add(hiddenVideo);
  video.setAttribute(popupsBelow, String(popupCount));
  video.style.visibility = 'hidden';
}

/** A drawing may hold others, too, but these have no settings. */
function countPopups(drawing: Element): number {
  return drawing.querySelectorAll('svg > svg[data-model]').length;
}
