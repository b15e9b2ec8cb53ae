/*
 * Shows the domain page at whatever path this module is mounted under, and provides the privacy
 * service the page injects.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { CoreModule } from '../core/core.module';
import { DomainPage } from './domain.page';
import { PrivacyAgreementService } from './privacy-agreement.service';

@NgModule({
  imports: [CoreModule, RouterModule.forChild([{ path: '', component: DomainPage }])],
  providers: [PrivacyAgreementService],
})
export class DomainModule {}
