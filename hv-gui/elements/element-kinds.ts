/*
 * Ties each category of element to the class that runs it. The table holds constructors and
 * creates nothing itself: whoever looks up a category builds the element from its node, the
 * screen's context and its settings. Several categories can share a class, as the ellipse,
 * rectangle and sector do. The settings are typed `never` so that classes with different models
 * fit into one table, which means the compiler can't check that a model suits the class found. A
 * category without an entry yields undefined.
 */
import { GuiConsts } from '../shared';
import { BaseElement } from './base/base-element';
import { ElementContext } from './base/element-context';
import { AirQualityElement } from './air-quality/air-quality-element';
import { AlarmElement } from './alarm/alarm-element';
import { BarGraphElement } from './bar-graph-element';
import { CharacterDisplayElement } from './character-display/character-display-element';
import { DatetimeDisplayElement } from './datetime-display/datetime-display-element';
import { HistoricalCurveElement } from './historical-curve/historical-curve-element';
import { MeterElement } from './meter-element';
import { NumericalDisplayElement } from './numerical-display/numerical-display-element';
import { PipeElement } from './pipe/pipe-element';
import { RingGraphElement } from './ring-graph/ring-graph-element';
import { PathElement, ShapeElement } from './shapes/shape-elements';
import { HyperlinkElement } from './static-elements/hyperlink-element';
import { ImageElement } from './static-elements/image-element';
import { TextElement } from './static-elements/text-element';
import { SwitchIndicatorLightElement } from './switch-indicator-light/switch-indicator-light-element';
import { ViewOperationElement } from './view-operation/view-operation-element';
import { VideoElement } from './video/video-element';
import { WeatherElement } from './weather/weather-element';

/** Each kind knows by itself what its settings hold. */
type ElementKind = new (element: SVGGraphicsElement, context: ElementContext, model: never) => BaseElement;

/**
 * These values are the table's keys, and a lookup must match them exactly, type included: a Map
 * takes 1 and "1" for different keys. Should two of them ever be equal, the later entry would
 * silently replace the earlier one. A new kind needs its entry below to be found.
 */
const { components } = GuiConsts;

/** The class that brings a node to life, by the category its settings name. */
export const elementKinds = new Map<unknown, ElementKind>([
  [components.ellipseKey, ShapeElement],
  [components.rectangleKey, ShapeElement],
  [components.sectorkey, ShapeElement],
  [components.straightLineKey, PathElement],
  [components.polyLineKey, PathElement],
  [components.polygonKey, PathElement],
  [components.tableKey, PathElement],
  [components.barGraphKey, BarGraphElement],
  [components.meterKey, MeterElement],
  [components.ringGraphKey, RingGraphElement],
  [components.pipeKey, PipeElement],
  [components.imageKey, ImageElement],
  [components.textKey, TextElement],
  [components.hyperlinkKey, HyperlinkElement],
  [components.characterKey, CharacterDisplayElement],
  [components.datetimeDisplayKey, DatetimeDisplayElement],
  [components.numericalDisplayKey, NumericalDisplayElement],
  [components.switchIndicatorLightKey, SwitchIndicatorLightElement],
  [components.toggleViewKey, ViewOperationElement],
  [components.viewOperationElement, ViewOperationElement],
  [components.historicalCurveKey, HistoricalCurveElement],
  [components.alarmKey, AlarmElement],
  [components.weatherKey, WeatherElement],
  [components.airQualityKey, AirQualityElement],
  [components.videokey, VideoElement],
]);
