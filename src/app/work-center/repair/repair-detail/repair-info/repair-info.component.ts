/*
 * Turns a repair record into labelled lines with a strip of pictures below; the parent hands in
 * both, and nothing is loaded here.
 */
import { Component, computed, input } from '@angular/core';
import type { MyRepairInfoDto, RepairImageUrlDto } from '../../../../core/service-proxies/platform/repair.service-proxy';
import { phoneTimeText } from '../../../../share/dates';
import { Fact, FactsComponent } from '../../../shared/detail/facts.component';
import { PictureStripComponent } from '../../../shared/pictures/picture-strip.component';

/** What was reported. */
@Component({
  selector: 'repair-info',
  imports: [FactsComponent, PictureStripComponent],
  template: `
    <fact-lines heading="Device.BasicInfo" [facts]="facts()" />
    @if (images()?.length) {
      <fact-lines heading="Images"><picture-strip [pictures]="images()!" /></fact-lines>
    }
  `,
})
export class RepairInfoPage {
  readonly repair = input<MyRepairInfoDto>();
  /**
   * Undefined and an empty list look alike: neither shows the heading or the strip.
   */
  readonly images = input<RepairImageUrlDto[]>();

  /**
   * Computed anew when the repair changes. Before there is one, the labels stand with undefined
   * values, and phoneTimeText is called with undefined as well, so it has to take a missing time.
   */
  protected readonly facts = computed((): Fact[] => {
    const repair = this.repair();
    return [
      { label: 'Repair.FaultCode', value: repair?.faultCode },
      { label: 'Repair.FaultDescription', value: repair?.faultDescription },
      { label: 'Repair.Creator', value: repair?.contactName },
      { label: 'Repair.CreatorPhoneNumber', value: repair?.contactPhoneNumber, isPhoneNumber: true },
      { label: 'Repair.CreateTime', value: phoneTimeText(repair?.creationTime) },
    ];
  });
}
