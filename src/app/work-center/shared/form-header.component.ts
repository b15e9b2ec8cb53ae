import { booleanAttribute, Component, computed, DestroyRef, ElementRef, inject, input, output, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import type { ReadonlyFieldState } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { EMPTY, filter, type Observable, switchMap, tap } from 'rxjs';
import { ToastService } from '../../core/message/toast.service';
import { AppComponentBase } from '../../share/app-component-base';
import { failureText } from '../../share/calls/failure-text';
import { orderGuard } from '../../share/calls/orders';
import { sayWhile } from '../../share/calls/say-while';
import { shown } from '../../share/calls/shown';
import { PageHeaderComponent } from '../../share/page-header/page-header.component';
import type { Draft } from './drafts';
import type { Upload, Uploads } from './uploads/uploads';

/** The bar of a page with a form, which is sent from there. */
@Component({
  selector: 'form-header',
  imports: [IonButton, IonButtons, PageHeaderComponent],
  template: `
    <app-page-header [fallback]="fallback()" [title]="title()" [backText]="wayBack()" (pressed)="isLeaving() || draft()?.giveUp()">
      <ion-buttons slot="end">
        <ion-button [class.late]="isLate()" [disabled]="isOff()" (click)="press()">{{ l('Submit') }}</ion-button>
      </ion-buttons>
    </app-page-header>
  `,
  styles: `
    /* The toolkit lays out header and content as the page's own children. */
    :host {
      display: contents;
    }

    .late {
      animation: wait 0s 1s backwards;
    }

    @keyframes wait {
      from {
        pointer-events: none;
      }
    }
  `,
})
export class FormHeaderComponent extends AppComponentBase {
  private readonly header = viewChild.required(PageHeaderComponent);
  private readonly toasts = inject(ToastService);
  /** What the last press was for. */
  private readonly sent = signal<Draft | undefined>(undefined);
  /** False once the page shows the next thing's form. */
  private readonly isShown = computed(() => this.sent() === this.draft());
  private readonly sending = orderGuard({
    thing: () => this.draft()?.thing,
    name: () => this.about(),
    isPast: () => !this.isShown(),
    isRepeatable: () => this.isRepeatable(),
    unanswered: () => this.sent()?.unanswered.next(),
  });
  private readonly isWaiting = signal(false);
  /** Whether the page goes by itself. */
  protected readonly isLeaving = signal(false);
  private tellOfFiles?: ReturnType<typeof this.sending.teller>;

  readonly form = input.required<ReadonlyFieldState<unknown>>();
  /** What it has been filled in with, which outlives the page once it has been sent. */
  readonly draft = input<Draft>();
  readonly title = input.required<string>();
  /** What it is for, such as a device's name: by this, those who have left it are told what became of it. */
  readonly about = input<string | null>();
  /** Whether it can be sent once more when there has been no answer for long. What makes something new would make it twice. */
  readonly isRepeatable = input(false, { transform: booleanAttribute });
  readonly fallback = input.required<string>();
  readonly backText = input('');
  /** Whether its button stands where the one that led here stood, which may have been tapped twice. */
  readonly isLate = input(false);
  /** Whether the page beneath shows what has arrived: without an answer, the form leads there, and can't be sent again from here. */
  readonly isListed = input(false, { transform: booleanAttribute });
  /** The kind of all its toasts. By themselves, their colours say how it went. */
  readonly toast = input<'plain' | 'info'>();
  /** The user wants it sent, and it can be. */
  readonly send = output();

  readonly isSending = this.sending.active;
  private readonly isUnderWay = computed(() => this.isWaiting() || this.isSending());
  /** Whether the form on screen is under way, from here or from a page that has been left. */
  readonly isBusy = computed(() => this.isLeaving() || (this.draft()?.isUnderWay() ?? this.isUnderWay()));
  /** Whether something is missing that there are no words for. */
  protected readonly isOff = computed(() => this.form().invalid() && !this.form().errors().length);
  protected readonly wayBack = computed(() => {
    // Leaving doesn't stop it.
    if (this.isBusy()) return this.backText() && this.l('PrivacyAgreement.Back');
    return this.draft()?.isRefused() ? this.l('Cancel') : this.backText();
  });

  constructor() {
    super();
    sayWhile(() => this.isBusy() && !this.isSending());
    const element = inject<ElementRef<Element>>(ElementRef).nativeElement;
    const page = inject(DestroyRef);
    toObservable(this.draft)
      .pipe(
        switchMap(draft => draft?.unanswered ?? EMPTY),
        filter(() => this.isListed()),
        tap(() => this.isLeaving.set(true)),
        switchMap(() => shown(element, page)),
        takeUntilDestroyed(),
      )
      .subscribe(() => void this.header().goBack());
  }

  protected press(): void {
    if (this.isUnderWay() || this.isBusy()) return this.toasts.hint(this.l('Submitting'));
    const [fault] = this.form().errors();
    if (fault) return void this.toasts[this.toast() ?? 'warn'](fault.message ?? '');
    const draft = this.draft();
    this.sent.set(draft);
    draft?.send(computed(() => this.isUnderWay() && this.sent() === draft));
    this.tellOfFiles = this.sending.teller();
    this.send.emit();
  }

  /** Waits for the form's files. Without one of them it can't be sent, which the user is told wherever he is. */
  async areSent<T, A>(uploads: Uploads<T, A>, isNeeded?: (upload: Upload<T, A>) => boolean): Promise<boolean> {
    const lacking = `${this.title()}: ${this.l('NotSent')}\r\n${this.l('UploadFailed')}`;
    this.sent()!.lacksFiles(this.tellOfFiles!.owe('error', lacking));
    this.isWaiting.set(true);
    const failure = await uploads.settled(isNeeded);
    this.isWaiting.set(false);
    if (failure) this.tellOfFiles?.('error', `${this.title()}: ${this.l('NotSent')}\r\n${failure}`, this.toast());
    return !failure;
  }

  /**
   * Sends the form once, says by the texts of two keys what became of it, even to those who have left meanwhile, and leaves its page.
   * A failure's own words follow.
   */
  submit(order: Observable<unknown>, success: string, failed?: string): void {
    this.sending(
      this.sent()?.endedBy(order) ?? order,
      (_, tell) => {
        tell('success', this.l(success), this.toast());
        return () => this.isShown() && this.header().goBack();
      },
      (failure, tell) => {
        const why = failureText(failure);
        tell('error', failed ? `${this.l(failed)}\r\n${why}` : why, this.toast());
      },
    );
  }
}
