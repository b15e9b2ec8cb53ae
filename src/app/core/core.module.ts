import { NgModule } from '@angular/core';
import { LoadingService } from './loading/loading.service';

/**
 * What each area of the app has for itself: the root and every area that the routes load import it. So a page can't dismiss
 * the loading overlay of a page in another area, which lives on beneath it.
 */
@NgModule({ providers: [LoadingService] })
export class CoreModule {}
