import { Component, computed, effect, inject, input, linkedSignal, signal, untracked, viewChild } from '@angular/core';
import type { ViewWillLeave } from '@ionic/angular';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { map, of, switchMap } from 'rxjs';
import { rows } from '../../../../core/service-proxies/kit/rows';
import { AppServiceProxy } from '../../../../core/service-proxies/ticket/app.service-proxy';
import { QueryUserDto } from '../../../../core/service-proxies/ticket/organization.records';
import { AppComponentBase } from '../../../../share/app-component-base';
import { pagedList } from '../../../../share/calls/paged-list';
import { PageHeaderComponent } from '../../../../share/page-header/page-header.component';
import { RowDirective } from '../../../../share/rows/row.directive';
import { RowsComponent } from '../../../../share/rows/rows.component';
import { SearchBarComponent } from '../../../../share/search-bar/search-bar.component';
import { EventBusService } from '../../service/event-bus.service';
import type { HandlerEntry } from '../../step-form/handlers';
import { listIn } from '../../step-form/json-texts';
import { buildHandlerTree, chosenHandler, found, organizationsIn, scopeOf, TreeNode, treeRows, usersIn } from './handler-tree';

/** Who gets a step: ticked in the tree of their organizations, and told to the page that asked. */
@Component({
  selector: 'work-order-hand-over',
  templateUrl: './hand-over.page.html',
  styleUrl: './hand-over.page.scss',
  imports: [IonButton, IonButtons, PageHeaderComponent, RowDirective, RowsComponent, SearchBarComponent],
})
export class WorkOrderHandOverPage extends AppComponentBase implements ViewWillLeave {
  private readonly tickets = inject(AppServiceProxy);
  private readonly bus = inject(EventBusService);
  private readonly header = viewChild.required(PageHeaderComponent);

  /** Those who can be chosen, as JSON. */
  readonly selectingHandlers = input<string>();
  /** Set when the step at hand is passed on, rather than the next one assigned. */
  readonly type = input<string>();

  protected readonly list = pagedList(
    () => listIn<HandlerEntry>(this.selectingHandlers()),
    handlers => this.loadOrgList(handlers),
    { whole: true },
  );
  protected readonly filterText = signal<string | undefined>(undefined);
  /** What the tree is narrowed to. */
  protected readonly treeText = signal('');
  private readonly tree = computed(() => (this.treeText() ? found(this.list.rows(), this.treeText()) : this.list.rows()));
  /** Of several at the top, only the first shows until a search has found another. */
  private readonly tops = linkedSignal<TreeNode[], Set<string>>({
    source: this.tree,
    computation: (tree, before) => new Set([...(before?.value ?? []), ...(this.treeText() ? tree : tree.slice(0, 1)).map(({ id }) => id)]),
  });
  protected readonly expanded = linkedSignal<ReadonlySet<string>>(
    () => new Set((this.treeText() ? organizationsIn(this.tree()) : this.tree()).map(({ id }) => id)),
  );
  protected readonly rows = computed(() =>
    treeRows(
      this.tree().filter(({ id }) => this.tops().has(id)),
      this.expanded(),
    ),
  );
  /** Users, by the places that they were ticked at. */
  private readonly ticked = signal<ReadonlySet<string>>(new Set());
  /** Also those that a search or a folded organization hides, but nobody who has gone since he was ticked. */
  protected readonly chosen = computed(() =>
    this.list
      .rows()
      .flatMap(usersIn)
      .filter(({ id }) => this.ticked().has(id)),
  );
  /** How many people these are: one can stand at several places. */
  protected readonly count = computed(() => new Set(this.chosen().map(({ userId }) => userId)).size);

  constructor() {
    super();
    effect(() => {
      this.selectingHandlers();
      void untracked(() => this.list.refresh());
    });
  }

  ionViewWillLeave(): void {
    this.bus.off('assignEvent');
  }

  protected changeExpand({ id }: TreeNode): void {
    this.expanded.update(expanded => toggled(expanded, [id], !expanded.has(id)));
  }

  /** An organization is ticked when everybody to be seen below it is. */
  protected isChecked(node: TreeNode): boolean {
    return node.userId ? this.ticked().has(node.id) : node.children.every(child => this.isChecked(child));
  }

  protected check(node: TreeNode, isChecked: boolean): void {
    const ids = usersIn(node).map(({ id }) => id);
    this.ticked.update(ticked => toggled(ticked, ids, isChecked));
  }

  protected confirm(): void {
    this.bus.emit('assignEvent', this.chosen().map(chosenHandler));
    void this.header().goBack();
  }

  private loadOrgList(handlers: HandlerEntry[]) {
    return this.tickets.organizations().pipe(
      switchMap(reply => {
        const organizations = rows(reply);
        if (!organizations.length) return of([]);
        const users = this.tickets.users(new QueryUserDto(scopeOf(handlers, organizations)));
        return users.pipe(map(found => buildHandlerTree(organizations, rows(found), handlers)));
      }),
    );
  }
}

function toggled(all: ReadonlySet<string>, ids: string[], isIn: boolean): ReadonlySet<string> {
  const result = new Set(all);
  for (const id of ids) {
    if (isIn) result.add(id);
    else result.delete(id);
  }
  return result;
}
