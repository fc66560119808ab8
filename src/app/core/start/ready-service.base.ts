const readyCheckMs = 10_000;

/**
 * A service that needs time before it can work. It starts once the services it depends on are ready:
 *
 *     protected readonly serviceName = 'AuthService';
 *     constructor() {
 *       super([inject(SettingsService)]);
 *     }
 *     protected override async doInit() {
 *       await this.prepare();
 *       this.initResolve();
 *     }
 *
 * Without a list it starts on the next timer, with an empty list right after its construction.
 */
export abstract class ReadyServiceBase {
  /** Minified builds lose the class's own name, and a service that hangs must be told by name. */
  protected abstract readonly serviceName: string;

  protected initPromiseResolvedFlag = false;
  protected initPromiseRejectedFlag = false;

  private resolveReadiness!: () => void;
  private rejectReadiness!: (error: unknown) => void;
  private readonly readiness = new Promise<void>((resolve, reject) => {
    this.resolveReadiness = resolve;
    this.rejectReadiness = reject;
  });
  private readonly readyCheck = setTimeout(() => this.reportNotReady(), readyCheckMs);

  constructor(dependencies?: readonly Pick<ReadyServiceBase, 'ready'>[]) {
    // Never at once: the fields of the derived class do not exist yet.
    if (dependencies) {
      Promise.all(dependencies.map((service) => service.ready())).then(
        () => this.doInit(),
        // The service that failed has told why; this one waits on, and the check below names it.
        () => undefined,
      );
    } else {
      setTimeout(() => this.doInit());
    }
  }

  /** Resolves once the service can be used, and rejects when its set-up failed. */
  ready(callback?: () => unknown): Promise<void> {
    if (callback) {
      // The caller learns of a failed set-up from the result itself.
      this.readiness.then(callback, () => undefined);
    }
    return this.readiness;
  }

  protected doInit(): void | Promise<void> {
    this.initResolve();
  }

  protected initResolve(): void {
    if (this.initPromiseRejectedFlag) return;
    this.initPromiseResolvedFlag = true;
    clearTimeout(this.readyCheck);
    this.resolveReadiness();
  }

  protected initReject(error: unknown): void {
    if (this.initPromiseResolvedFlag) return;
    this.initPromiseRejectedFlag = true;
    this.rejectReadiness(error);
  }

  /** Runs a step that the app can do without. A customer is never kept out because one of them failed. */
  protected async attempt(name: string, step: () => Promise<unknown>): Promise<void> {
    try {
      await step();
    } catch (error) {
      console.error(`[${this.serviceName}] ${name}`, error);
    }
  }

  private reportNotReady(): void {
    console.warn(`${this.serviceName} init ${this.initPromiseRejectedFlag ? 'rejected' : 'wait'}`);
  }
}
