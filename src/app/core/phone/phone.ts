import { isPlatform } from '@ionic/angular';

/** Whether the phone's facilities can be reached. In a browser they are missing, which must never hurt. */
export function onPhone(): boolean {
  return isPlatform('capacitor');
}
