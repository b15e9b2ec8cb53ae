/*
 * Draws the time on a canvas that is never added to the page and feeds it to a video element as a
 * stream.
 */
import { VideoPlayer } from '../public_api';

/** Shows a clock where a real player would play a camera's stream. */
export function playClock(videoId: string): VideoPlayer {
  const canvas = Object.assign(document.createElement('canvas'), { width: 320, height: 180 });
  const context = canvas.getContext('2d')!;
  const draw = () => {
    context.fillStyle = '#263238';
    context.fillRect(0, 0, canvas.width, canvas.height);
    context.fillStyle = '#80cbc4';
    context.font = '48px monospace';
    context.fillText(new Date().toTimeString().slice(0, 8), 45, 105);
  };
  // Without this the picture would stay empty until the interval first fires, a second later.
  draw();
  const timer = setInterval(draw, 1000);
  // The element must be in the page by now, or the next line throws.
  const video = document.getElementById(videoId) as HTMLVideoElement;
  video.srcObject = canvas.captureStream();
  return { stop: () => clearInterval(timer) };
}
