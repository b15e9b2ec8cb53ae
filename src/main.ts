import { importProvidersFrom } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { catchUp } from './abp/storage/latest-changes';
import { AppComponent } from './app/app.component';
import { AppModule } from './app/app.module';

// An iPhone that needed the memory loads the page anew where it stood. A form there would be built before anybody knows whose it is.
history.replaceState(null, '', document.baseURI);
catchUp()
  .then(() => bootstrapApplication(AppComponent, { providers: [importProvidersFrom(AppModule)] }))
  .catch(error => console.error(error));
