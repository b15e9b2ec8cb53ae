import { ElementRef, Injectable } from '@angular/core';

export enum DisplayMode {
  Web = 0,
  Mobile = 1,
}

/** `Uniform` keeps the whole screen visible; `HorizontalUniform` fills the width and lets the height follow. */
export enum ViewResizeMode {
  Uniform = 0,
  HorizontalUniform = 1,
}

/** Shared by all screens of one module; the last component to set the mode decides. */
@Injectable()
export class GlobalSettings {
  displayMode?: DisplayMode;
}

/** Where a screen lives in the page; new for each load. */
export interface GuiOptions {
  /** Class of the component's block that holds the drawing and what lies over it, such as videos. */
  svgRootClass: string;
  hostContainerId: string;
  /** The engine's component, under which its host registers the way to toggle screens. */
  el: ElementRef<HTMLElement>;
  hidesPlayButton: boolean;
  /** Brings a part of the drawing, such as a pop-up, into view. Gives a way back for when the part has gone. */
  reveal(part: Element): (() => void) | undefined;
}
