import { Directive } from '@angular/core';
import { Subject } from 'rxjs';

/** A dialog that gives one answer; closed without one, an empty one. Later answers are dropped. */
@Directive({ host: { '(close)': 'close()' } })
export abstract class AnsweringDialog<R> {
  readonly onClosed = new Subject<R | undefined>();

  close(answer?: R): void {
    this.onClosed.next(answer);
    this.onClosed.complete();
  }
}
