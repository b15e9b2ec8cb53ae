/** The settings of a build. `environment.ts` holds those of the shipped app, its neighbour those of the local platform. */
export interface Environment {
  production: boolean;
  config: {
    /** False: everybody works on the default domain and is never asked for one. */
    IsMultiTenants: boolean;
    /** Its first page also knows the agreements that a new user must read. */
    DefaultDomainName: string;
  };
  /** Serves when the configuration names no default domain. */
  fallbackDomain: string;
  ticketServiceUrl: string;
  /** Whether domains are reached with https. Local ones never are. */
  enableHttps: boolean;
  /** Host and path of a small picture that tells whether the phone has a connection. */
  checkConnectivitySite: string;
  /** Where the map service's script is, and the key under which the service knows the app: 32 hexadecimal digits. */
  mapService: { scriptUrl: string; key: string };
  /** Where the script module is that plays the videos of machines' screens. Without one the browser plays what it can. */
  videoPlayerUrl: string;
  /** Where users can write to the makers of the app. */
  contactEmail: string;
}
