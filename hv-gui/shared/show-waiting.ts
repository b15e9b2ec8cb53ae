import { Subscription } from 'rxjs';

/** How long nobody wonders about a missing answer. */
export const patience = 500;

/** Says over the page that something is under way, once it takes long; until the subscription ends. */
export function showWaiting(text: string): Subscription {
  const sign = document.createElement('p');
  sign.textContent = text;
  sign.setAttribute('role', 'status');
  sign.popover = 'manual';
  sign.style.cssText = `border: 0; border-radius: 0.5rem; padding: 0.75rem 1.25rem; background: rgb(0 0 0 / 70%); color: #fff;
    font: 1rem var(--ion-font-family, system-ui, sans-serif); pointer-events: none`;
  const timer = setTimeout(() => {
    document.body.append(sign);
    sign.showPopover?.();
  }, patience);
  return new Subscription(() => {
    clearTimeout(timer);
    sign.remove();
  });
}
