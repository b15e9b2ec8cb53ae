import { inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';

interface Named {
  id: string;
  templateName: string;
}

/** Opens a ticket's page, to be filled in or to be read. */
export function ticketOpener(page: 'work-order-issue-detail' | 'work-order-done-detail') {
  const nav = inject(NavController);
  return ({ id, templateName }: Named, query: Record<string, unknown> = {}) => {
    const queryParams = { workId: id, templateName, ...query };
    void nav.navigateForward([`/main/work-center/work-order/${page}`], { queryParams });
  };
}
