import { ApplicationRef, createComponent, EnvironmentInjector, inject, Injectable, Injector, Type } from '@angular/core';
import { Observable, share } from 'rxjs';
import { catchSecondTap, catchTaps } from '../shared/catch-second-tap';
import { AlertModalComponent } from './alert/alert-modal.component';
import { AnsweringDialog } from './answering-dialog';

export interface ModalRef<T> {
  /** The dialog itself, to hear its result and to talk to it while it is open. */
  content: T;
  /** Until it is hidden, or closed by the user. */
  readonly isOpen: boolean;
  /** Takes it away because the user has answered it. */
  end(): void;
  /** Takes it away by itself. */
  hide(): void;
}

/** Shows the engine's dialogs. One covers the page until whoever opened it hides it; a tap beside it does nothing. */
@Injectable()
export class ModalService {
  private readonly application = inject(ApplicationRef);
  private readonly environmentInjector = inject(EnvironmentInjector);
  private readonly elementInjector = inject(Injector);
  private readonly alerts = new Map<string, Observable<void>>();

  show<T extends object>(component: Type<T>, initialState: Partial<T> = {}): ModalRef<T> {
    const dialog = document.createElement('dialog');
    dialog.className = 'gui-modal-dialog-position';
    document.body.append(dialog);
    const { environmentInjector, elementInjector } = this;
    const view = createComponent(component, { environmentInjector, elementInjector, hostElement: dialog });
    Object.assign(view.instance, initialState);
    this.application.attachView(view.hostView);
    view.changeDetectorRef.detectChanges();

    const end = () => {
      dialog.close();
      view.destroy();
      dialog.remove();
    };
    // It lies under the dialog, and so counts only if the tap closes it.
    dialog.addEventListener('click', catchSecondTap);
    // An Enter right after a key must find the submit button as that key has left it.
    dialog.addEventListener('input', () => view.changeDetectorRef.detectChanges());
    // Also closed by the Escape key or by the dialog's own button.
    dialog.addEventListener('close', end);
    dialog.showModal();
    return {
      content: view.instance,
      get isOpen() {
        return dialog.open;
      },
      end,
      hide() {
        // A finger may already be on its way to it.
        if (dialog.open) catchTaps(dialog.getBoundingClientRect());
        end();
      },
    };
  }

  /** Closes the dialog on top, as its own button does; false when none is open. */
  closeTopmost(): boolean {
    const dialog = [...document.querySelectorAll<HTMLDialogElement>('dialog.gui-modal-dialog-position[open]')].at(-1);
    dialog?.close();
    return !!dialog;
  }

  /** Shows a dialog for its one answer, which is empty when the user closes it. Whoever no longer listens takes the dialog away. */
  ask<R, T extends AnsweringDialog<R>>(component: Type<T & AnsweringDialog<R>>, initialState?: Partial<T>): Observable<R | undefined> {
    return new Observable(subscriber => {
      const modal = this.show<T>(component, initialState);
      subscriber.add(modal.hide);
      modal.content.onClosed.subscribe(answer => {
        // Gone before the answer is acted on: that may open the next dialog.
        modal.end();
        subscriber.next(answer);
        subscriber.complete();
      });
    });
  }

  /** Tells something until the user closes it, or nobody wants it told any longer. What several tell at once stands there once. */
  tell(alermMessage: string): Observable<void> {
    const alert = this.alerts.get(alermMessage) ?? this.ask(AlertModalComponent, { alermMessage }).pipe(share());
    this.alerts.set(alermMessage, alert);
    return alert;
  }
}
