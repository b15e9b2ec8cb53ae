/*
 * Shows a picture from two possible sources: an address that is given outright, or a file name
 * whose content is downloaded and turned into an object URL. Each source is an entry of one list,
 * and the template draws an entry's picture once it has a value, or else its loading or failure.
 * An entry that has none of these draws nothing.
 */
import { Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { from, Observable, switchMap } from 'rxjs';
import { LostConnection } from '../../../../../abp/http/lost-connection';
import { AppComponentBase } from '../../../../share/app-component-base';
import { loaded } from '../../../../share/calls/loaded';
import { AwaitedComponent } from '../../../../share/no-data/awaited.component';
import { PageHeaderComponent } from '../../../../share/page-header/page-header.component';
import { TicketFiles } from '../../service/ticket-files.service';

/** A picture of a ticket, as large as the screen. */
@Component({
  selector: 'page-preview-image-banner',
  imports: [AwaitedComponent, IonContent, PageHeaderComponent],
  template: `
    <app-page-header fallback="/main/work-center" [title]="l('WorkOrder.PreviewPictures')" />
    <ion-content>
      @for (picture of pictures; track picture) {
        @if (picture.value(); as address) {
          <img [src]="address" alt="" />
        } @else if (picture.loading() || picture.failure()) {
          <app-awaited [of]="picture" />
        }
      }
    </ion-content>
  `,
  styles: `
    ion-content {
      --background: black;
    }
    img {
      display: block;
      width: 100%;
      height: 100%;
      object-fit: contain;
    }
  `,
})
export class PreviewPictureBannerPage extends AppComponentBase {
  private readonly files = inject(TicketFiles);

  /** The address of a picture. */
  readonly thumbUrl = input<string>();
  /** The name of a file of the ticket service, which only signed-in users get. */
  readonly fileName = input<string>();

  /**
   * The entries don't exclude each other: with both inputs given, two pictures can stand one below
   * the other, the downloaded one first.
   */
  protected readonly pictures = [
    loaded(
      () => this.fileName(),
      name => from(this.files.download(name)).pipe(switchMap(addressOf)),
    ),
    loaded(
      () => this.thumbUrl(),
      address => from(fetched(address)),
    ),
  ];
}

/** The address, once its picture is there. */
function fetched(address: string): Promise<string> {
  return new Promise((resolve, reject) => {
    // An image's error event carries no status, so every failed load is reported as a lost
    // connection.
    const onerror = () => reject(new LostConnection(`There is no picture at ${address}.`));
    // Properties are assigned in the order written, so both handlers are in place before src
    // starts the load.
    Object.assign(new Image(), { onload: () => resolve(address), onerror, src: address });
  });
}

/** Lasts for as long as somebody listens. */
function addressOf(content: Blob): Observable<string> {
  // It never completes by itself: completion would run the teardown and revoke the address while
  // the image may still need it.
  return new Observable(listener => {
    const address = URL.createObjectURL(content);
    listener.next(address);
    return () => URL.revokeObjectURL(address);
  });
}
