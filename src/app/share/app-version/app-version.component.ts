import { Component, signal } from '@angular/core';
import { appInfo } from '../../core/phone/app-info';

/** The installed app's version, such as "v2.8.5(7)". A browser has none to show. */
@Component({
  selector: 'app-version',
  template: '{{ version() }}',
  styles: ':host { display: block; text-align: center }',
})
export class AppVersionComponent {
  protected readonly version = signal('');

  constructor() {
    appInfo().then(
      app => app && this.version.set(`v${app.version}(${app.build})`),
      failure => console.warn(failure),
    );
  }
}
