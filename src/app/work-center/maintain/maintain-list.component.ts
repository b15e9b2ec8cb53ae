/*
 * Shows a checkbox for each of `maintainItems` and, below a ticked one, a text area for its memo.
 * Both write through `set` into the `report` model, which also tells a parent that binds it two
 * ways.
 */
import { booleanAttribute, Component, input, model } from '@angular/core';
import { AppComponentBase } from '../../share/app-component-base';
import { TextAreaComponent } from '../../share/entry/text-area.component';
import { maintainItems, MaintainReport } from './maintain-items';

/** The check list of a maintenance, to be filled in or to be read. */
@Component({
  selector: 'maintain-list',
  imports: [TextAreaComponent],
  template: `
    @for (item of items; track item) {
      <label>
        {{ l(item.label) }}
        <input type="checkbox" [disabled]="readonly()" [checked]="report()[item.flag]" (change)="set(item.flag, !report()[item.flag])" />
      </label>
      @if (report()[item.flag]) {
        <app-text-area
          [limit]="120"
          [rows]="2"
          [readonly]="readonly()"
          [label]="l('Repair.Remark')"
          [placeholder]="l('Maintain.Remark')"
          [value]="report()[item.memo] ?? ''"
          (valueChange)="set(item.memo, $event)"
        />
      }
    }
  `,
  styleUrl: './maintain-list.component.scss',
})
export class MaintainListComponent extends AppComponentBase {
  readonly report = model<MaintainReport>({});
  /**
   * The transform lets a template write the bare attribute, without a binding.
   */
  readonly readonly = input(false, { transform: booleanAttribute });

  protected readonly items = maintainItems;

  protected set(field: keyof MaintainReport, value: boolean | string): void {
    // A new object each time, because a signal compares by reference and would miss a change in
    // place. Unticking leaves the memo, which shows again once the box is ticked.
    this.report.update(report => ({ ...report, [field]: value }));
  }
}
