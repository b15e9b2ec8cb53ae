import { booleanAttribute, Component, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { OpenedFiles } from '../../../core/file/opened-files';
import { AppComponentBase } from '../../../share/app-component-base';
import { TicketFiles } from '../service/ticket-files.service';
import { FileEntry, fileIcon, localName } from './attachments';
import { ChosenNamesComponent } from './chosen-names.component';
import type { ShownStep } from './processed-steps';
import { FieldType } from './step-tables';

/** The steps of a ticket that are done, with all that was filled in. */
@Component({
  selector: 'shown-steps',
  imports: [ChosenNamesComponent],
  templateUrl: './shown-steps.component.html',
  styleUrls: ['./section.scss', './tiles.scss', './shown-steps.component.scss'],
})
export class ShownStepsComponent extends AppComponentBase {
  private readonly files = inject(TicketFiles);
  private readonly opened = inject(OpenedFiles);
  private readonly nav = inject(NavController);

  readonly steps = input.required<ShownStep[]>();
  /** Whether files of any kind open, for whoever has to work by them. */
  readonly opensAll = input(false, { transform: booleanAttribute });

  protected readonly fileIcon = fileIcon;
  /** Newer templates may have others, which show nothing. */
  protected readonly kinds = FieldType;

  protected clickImage(thumbUrl: string): void {
    void this.nav.navigateForward(['/main/work-center/work-order/preview-picture'], { queryParams: { thumbUrl } });
  }

  protected clickFile({ name, originalName }: FileEntry): void {
    void this.opened.open(localName(originalName), () => this.files.download(name));
  }
}
