/*
 * Finds the picture for a state of a released graph, one at a time with a GET or many at once with
 * a POST. Either way the answer is a type and a URL, and the type tells the caller whether to
 * treat it as an SVG drawing or an image.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { code, Id, id, list, number, one, text } from '../kit/field';
import { record } from '../kit/record';

export class ReleasedGraphStateDto extends record({ type: code<ReleasedGraphStateDtoType>(), url: text }) {}
/**
 * One entry asks for one state, so states 0, 1 and 2 of a graph take three entries with the same
 * `graphId`.
 */
export class GraphStateDto extends record({ graphId: id, stateIndex: number }) {}
export class GetReleasedGraphStatesDto extends record({ releasedId: id, states: list(() => GraphStateDto) }) {}
/** An address that isn't absolute lies below the platform's. */
export class GraphStateResult extends record({ type: code<GraphStateResultType>(), url: text }) {}
/**
 * Repeats the `graphId` and `stateIndex` asked for, so a caller can match results by that pair
 * instead of by position.
 */
export class GetReleasedGraphStateResultDto extends record({ graphId: id, stateIndex: number, result: one(() => GraphStateResult) }) {}
export class IListResultOfGetReleasedGraphStateResultDto extends record({ items: list(() => GetReleasedGraphStateResultDto) }) {}

@Injectable({ providedIn: 'root' })
export class ReleasedGraphServiceProxy extends PlatformClient {
  getReleaseGraphState(releasedConfigureId?: Id, releasedGraphId?: Id, stateIndex?: number) {
    return this.get('ReleasedGraph/GetReleaseGraphState', { ReleasedConfigureId: releasedConfigureId, ReleasedGraphId: releasedGraphId, StateIndex: stateIndex }, ReleasedGraphStateDto);
  }

  pullReleasedGraphStates(input: GetReleasedGraphStatesDto) {
    return this.post('ReleasedGraph/PullReleasedGraphStates', input, IListResultOfGetReleasedGraphStateResultDto);
  }
}

/** 0 an SVG drawing, 1 an image. */
export enum ReleasedGraphStateDtoType {
  _0 = 0,
  _1 = 1,
}

/** 0 an SVG drawing, 1 an image. */
export enum GraphStateResultType {
  _0 = 0,
  _1 = 1,
}
