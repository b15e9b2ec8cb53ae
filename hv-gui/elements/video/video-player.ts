import { InjectionToken } from '@angular/core';
import { defer, firstValueFrom, retry, throwError, timer } from 'rxjs';

/** Plays the stream of one `video` element until it is stopped. */
export interface VideoPlayer {
  stop?(): void;
}

/** Makes the player for the `video` element with an id, which stands in the page by then. */
export type VideoPlayerFactory = (videoId: string) => VideoPlayer | Promise<VideoPlayer>;

/**
 * Who plays the videos of screens. A host binds its player here, for instance with `loadVideoPlayer`; without one the browser plays
 * what it can, which on phones includes live streams.
 */
export const VIDEO_PLAYER = new InjectionToken<VideoPlayerFactory>('hv.gui.videoPlayer', { factory: () => () => ({}) });

/** Takes the player from a script module that exports `createPlayer`, loaded from its address with the first video. */
export function loadVideoPlayer(address: string): VideoPlayerFactory {
  const load = defer(() => import(/* @vite-ignore */ address)).pipe(
    // A TypeError says that it couldn't be had, any other that something is wrong with it.
    retry({ count: 5, delay: (error, failures) => (error instanceof TypeError ? timer(2500 * 2 ** failures) : throwError(() => error)) }),
  );
  return async videoId => {
    const { createPlayer } = await firstValueFrom(load);
    // The video's screen may have closed meanwhile.
    return document.getElementById(videoId) ? createPlayer(videoId) : {};
  };
}
