import { Injectable, signal } from '@angular/core';
import { merged } from './merged';

/** What the platform says about the user and his rights, as far as the app reads it. */
export interface UserConfigurationDocument {
  auth?: { allPermissions?: Record<string, unknown>; grantedPermissions?: Record<string, unknown> };
  features?: { allFeatures?: Record<string, { value?: unknown } | undefined> };
  session?: { userId?: number | null; tenantId?: number | null };
  clock?: { provider?: string };
  timing?: { timeZoneInfo?: { iana?: { timeZoneId?: string } } };
  appRecordNumber?: string;
}

/** The platform's documents of this run, one laid over the other but for the user's rights. Templates that ask here follow a new one. */
@Injectable({ providedIn: 'root' })
export class UserConfiguration {
  private readonly state = signal<UserConfigurationDocument>({});

  get document(): UserConfigurationDocument {
    return this.state();
  }

  merge(document: unknown): void {
    // Nobody has the rights of whoever was here before.
    this.state.update(held => merged({ ...held, auth: {}, features: {} }, document) as UserConfigurationDocument);
  }

  isGranted(permission: string): boolean {
    const { allPermissions, grantedPermissions } = this.state().auth ?? {};
    return allPermissions?.[permission] != null && grantedPermissions?.[permission] != null;
  }

  isEnabled(feature: string): boolean {
    const value = this.state().features?.allFeatures?.[feature]?.value;
    return value === 'true' || value === 'True';
  }
}
