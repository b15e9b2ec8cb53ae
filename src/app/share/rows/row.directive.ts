import type { CdkVirtualForOfContext } from '@angular/cdk/scrolling';
import { Directive, inject, input, TemplateRef } from '@angular/core';

/** How one row of `<app-rows>` looks: `<device-row *appRow="let device of list.rows()" [device]="device" />`. */
@Directive({ selector: '[appRow]' })
export class RowDirective<T> {
  readonly appRowOf = input.required<T[]>();
  /** What tells them from each other, where they aren't the rows of the list itself. */
  readonly appRowKey = input<(row: T) => unknown>();
  readonly template = inject<TemplateRef<CdkVirtualForOfContext<T>>>(TemplateRef);

  static ngTemplateContextGuard<T>(_: RowDirective<T>, _context: unknown): _context is CdkVirtualForOfContext<T> {
    return true;
  }
}
