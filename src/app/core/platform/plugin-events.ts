export interface ListenerHandle {
  remove(): Promise<void>;
}

/** A plug-in that tells about changes by itself. `Events` names each event and what it carries. */
export abstract class EventPlugin<Events> {
  abstract addListener<Name extends keyof Events>(
    name: Name,
    listener: (event: Events[Name]) => void,
  ): Promise<ListenerHandle>;
}

/** Keeps the listeners of a browser version. */
export class BrowserEvents<Events> implements EventPlugin<Events> {
  private readonly listeners = new Map<keyof Events, Set<(event: never) => void>>();

  async addListener<Name extends keyof Events>(
    name: Name,
    listener: (event: Events[Name]) => void,
  ): Promise<ListenerHandle> {
    const others = this.listeners.get(name) ?? new Set();
    this.listeners.set(name, others.add(listener));
    return { remove: async () => void others.delete(listener) };
  }

  /** Public, because a page that plays the phone speaks through it as well. */
  notifyListeners<Name extends keyof Events>(name: Name, event: Events[Name]): void {
    for (const listener of [...(this.listeners.get(name) ?? [])]) listener(event as never);
  }
}
