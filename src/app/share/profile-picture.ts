import { inject, Signal, signal } from '@angular/core';
import { ProfileServiceProxy } from '../core/service-proxies/platform/profile.service-proxy';
import { untilHad } from './calls/until-had';

/** The address of the user's picture, which `load` asks for. Until it comes, and without one, somebody stands for him. */
export function profilePicture(): Signal<string> & { load(): void } {
  const profiles = inject(ProfileServiceProxy);
  const newest = untilHad();
  const picture = signal('assets/img/default-profile-picture.png');
  const load = () => {
    newest(profiles.getProfilePicture()).subscribe(
      reply => reply?.profilePicture && picture.set(`data:image/jpeg;base64,${reply.profilePicture}`),
    );
  };
  return Object.assign(picture.asReadonly(), { load });
}
