/** Who listens to what on one connection: topics, each under the app ids that asked for it. */
export class Subscriptions {
  private readonly apps = new Map<string, Set<string>>();

  add(topic: string, appId = '') {
    const apps = this.apps.get(topic) ?? new Set();
    this.apps.set(topic, apps.add(appId));
  }

  end(topic: string, appId = '') {
    const apps = this.apps.get(topic);
    apps?.delete(appId);
    if (!apps?.size) this.apps.delete(topic);
  }

  /** Ends all that the app id holds. The empty one is everybody's, so nothing ends it as a whole. */
  endApp(appId: string) {
    if (appId) for (const topic of [...this.apps.keys()]) this.end(topic, appId);
  }

  has(topic: string) {
    return this.apps.has(topic);
  }

  appsOf(topic: string) {
    return [...(this.apps.get(topic) ?? [])];
  }
}
