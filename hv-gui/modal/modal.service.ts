import { ApplicationRef, createComponent, EnvironmentInjector, inject, Injectable, Type } from '@angular/core';

export interface ModalRef<T> {
  /** The dialog itself, to hear its result and to talk to it while it is open. */
  content: T;
  hide(): void;
}

/** Shows the engine's dialogs. One covers the page until whoever opened it hides it; a tap beside it does nothing. */
@Injectable()
export class ModalService {
  private readonly application = inject(ApplicationRef);
  private readonly environmentInjector = inject(EnvironmentInjector);

  show<T extends object>(component: Type<T>, initialState: Partial<T> = {}): ModalRef<T> {
    const dialog = document.createElement('dialog');
    dialog.className = 'gui-modal-dialog-position';
    dialog.addEventListener('cancel', event => event.preventDefault());
    document.body.append(dialog);

    const hostElement = dialog.appendChild(document.createElement('div'));
    const view = createComponent(component, { environmentInjector: this.environmentInjector, hostElement });
    Object.assign(view.instance, initialState);
    this.application.attachView(view.hostView);
    view.changeDetectorRef.detectChanges();
    dialog.showModal();
    return {
      content: view.instance,
      hide: () => {
        view.destroy();
        dialog.remove();
      },
    };
  }
}
