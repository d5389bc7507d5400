const MAX_STILLS = 200;

/** Remembers the stills made since the app started, the latest ones. */
export class StillCache {
  private stills = new Map<string, Promise<string>>();

  get(name: string | undefined, make: () => Promise<string>) {
    if (!name) return make();
    const known = this.stills.get(name);
    if (known) return known;
    const still = make();
    this.stills.set(name, still);
    still.catch(() => this.stills.delete(name));
    if (this.stills.size > MAX_STILLS) this.stills.delete(this.stills.keys().next().value!);
    return still;
  }
}
