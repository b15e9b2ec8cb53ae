import { Injector } from '@angular/core';
import { Observable } from 'rxjs';
import { VariableCommunicator } from '../../communication/variable/variable-communicator';
import { ConfigStore, GuiContext } from '../../gui/gui-context';
import { LocalizationTexts } from '../../localization';
import { LoggerService } from '../../logger';
import { ModalService } from '../../modal/modal.service';
import { Size } from '../../model/size';
import { GuiOptions } from '../../settings/settings';
import { Painter } from './painter';

/** Opens pop-ups over the screen that an element belongs to, and closes or moves that screen when it is one itself. */
export interface PopupViewService {
  /** Whether the screen is a pop-up, which alone can be closed and moved. */
  readonly isPopup: boolean;
  popView(viewIndex: number, hostContainerId: string, el: GuiOptions['el']): Observable<void>;
  closeView(): void;
  moveView(movementX: number, movementY: number): void;
}

/** What a screen hands to each of its elements: the host's stores and services, and what belongs to the screen itself. */
export interface ElementContext
  extends
    Omit<ConfigStore, 'viewStore'>,
    Pick<
      GuiContext,
      'permissionChecker' | 'operationRecordService' | 'releasedVariableService' | 'securityChecker' | 'videoService' | 'weatherService'
    > {
  variableCommunicator: Required<VariableCommunicator>;
  injector: Injector;
  modalService: ModalService;
  localization: LocalizationTexts;
  logger: LoggerService;
  popupViewService: PopupViewService;
  guiOptions: GuiOptions;
  /** Whether the screen is shown on a phone. */
  isMobileMode: boolean;
  /** The screen's size as designed. */
  guiSize: Size;
  /** Names the screen in each request for variables and alarms. */
  signalRAppId: string;
  painter: Painter;
  /** Runs a step once the screen stands in the page. */
  whenPlaced(step: () => void): void;
}
