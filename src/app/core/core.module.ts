import { NgModule } from '@angular/core';
import { CommonService } from './common/common.service';
import { DomainService } from './domain/domain.service';
import { FileService } from './file/file.service';
import { GalleryService } from './gallery/gallery.service';
import { JpushService } from './jpush/j-push-service';
import { LoadingService } from './loading/loading.service';
import { LocalizationService } from './localization/localization.service';
import { ToastService } from './message/toast.service';
import { AppUpdate } from './phone/app-update';

/**
 * The services that each area of the app has for itself. The root and every area that the routes load import it. What must be
 * the same everywhere is kept by the class, in the phone's storage, or in a service of the root.
 */
@NgModule({
  providers: [
    AppUpdate,
    CommonService,
    DomainService,
    FileService,
    GalleryService,
    JpushService,
    LoadingService,
    LocalizationService,
    ToastService,
  ],
})
export class CoreModule {}
