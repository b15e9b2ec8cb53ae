import { importProvidersFrom } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { AppComponent } from './app/app.component';
import { AppModule } from './app/app.module';

// Every start opens the sign-in page first: it loads while the app is being built.
void import('./app/login/login.module');
bootstrapApplication(AppComponent, { providers: [importProvidersFrom(AppModule)] }).catch(error => console.error(error));
