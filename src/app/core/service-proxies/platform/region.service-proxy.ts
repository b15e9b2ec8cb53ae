/*
 * Looks up regions by province and city. The query is a POST with both ids in one input, and the
 * answer is a bare list rather than a record with `items`.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { id, list, text } from '../kit/field';
import { record } from '../kit/record';

export class QueryRegionDto extends record({ provinceId: id, cityId: id }) {}
export class RegionSlim extends record({ name: text, pinyin: text, regionId: id }) {}

@Injectable({ providedIn: 'root' })
export class RegionServiceProxy extends PlatformClient {
  queryRegion(input: QueryRegionDto) {
    return this.post('Region/QueryRegion', input, list(RegionSlim));
  }
}
