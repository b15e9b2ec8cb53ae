/*
 * Shows one toolkit control for each field of a step's form. On entering, the page fetches the
 * steps, takes the fields of the first one and puts them into a signal, from which the template
 * picks a control by the field's type. The address and the token are read from local storage at
 * that moment, so both must be stored before the page is entered.
 */
import { Component, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonInput } from '@ionic/angular/ion-input';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';

interface Field {
  /**
   * Key of the loop in the template, so it has to differ between the fields of a step.
   */
  id: string;
  name: string;
  type: string;
}

/** What the toolkit's own controls cost: one for each field of the same step, with nothing to check, to load or to send. */
@Component({
  selector: 'page-bare-step',
  imports: [IonButton, IonContent, IonHeader, IonInput, IonSelect, IonTextarea, IonTitle, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar><ion-title>Bare</ion-title></ion-toolbar>
    </ion-header>
    <ion-content>
      @for (field of fields(); track field.id) {
        @switch (field.type) {
          @case ('SingleLine') {
            <ion-textarea labelPlacement="stacked" autoGrow [label]="field.name" [rows]="1" />
          }
          @case ('Multiline') {
            <ion-textarea labelPlacement="stacked" autoGrow [label]="field.name" [rows]="3" />
          }
          @case ('Radio') {
            <ion-select labelPlacement="stacked" [label]="field.name" />
          }
          @case ('CheckBox') {
            <ion-select multiple labelPlacement="stacked" [label]="field.name" />
          }
          @case ('UploadPicture') {
            <ion-button>{{ field.name }}</ion-button>
          }
          @case ('UploadFile') {
            <ion-button>{{ field.name }}</ion-button>
          }
          @default {
            <ion-input labelPlacement="stacked" [label]="field.name" />
          }
        }
      }
    </ion-content>
  `,
})
export class BareStepPage {
  protected readonly fields = signal<Field[]>([]);

  /**
   * Ionic calls this after the page has come into view, and again on a return to a page it kept,
   * so the fields are then fetched anew.
   */
  async ionViewDidEnter(): Promise<void> {
    const headers = { Authorization: `Bearer ${localStorage.getItem('token')}` };
    const answer = await fetch(localStorage.getItem('steps')!, { headers });
    // formFields is itself JSON text within the JSON answer, hence the second parse.
    this.fields.set(JSON.parse((await answer.json())[0].formFields));
  }
}
