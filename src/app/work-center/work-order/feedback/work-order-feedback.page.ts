import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { FactsComponent } from '../../shared/detail/facts.component';

/** Room to describe a problem. Nothing can be done with it yet. */
@Component({
  selector: 'work-order-feedback',
  imports: [FactsComponent, IonContent],
  template: `
    <ion-content>
      <fact-lines heading="WorkCenter.Initiate"><input placeholder="请输入问题说明" /></fact-lines>
    </ion-content>
  `,
  styles: `
    ion-content {
      --padding-top: var(--ion-safe-area-top, 0px);
    }

    input {
      box-sizing: border-box;
      width: 100%;
      min-height: 44px;
      padding: 0;
      border: 0;
      outline: 0;
      color: var(--default-text-color1);
      font: inherit;
      font-size: 1rem;

      &::placeholder {
        color: var(--default-text-color3);
        opacity: 1;
      }
    }
  `,
})
export class workOrderFeedbackPage {}
