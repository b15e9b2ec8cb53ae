/*
 * Starts the page as an Angular application and logs a failed start.
 */
import { bootstrapApplication } from '@angular/platform-browser';
import { ScreensPage } from './screens.page';

bootstrapApplication(ScreensPage).catch(error => console.error(error));
