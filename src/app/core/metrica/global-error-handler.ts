import { ErrorHandler, Injectable, Injector, inject } from '@angular/core';
import { PreviewContextService } from '../start/preview-context.service';
import { MetricaService } from './metrica.service';

/** Takes what nobody caught: writes it to the console and reports it, but not a series of the same. */
@Injectable()
export class GlobalErrorHandler implements ErrorHandler {
  private readonly injector = inject(Injector);
  private previousName?: string;
  private previousMessage?: string;

  handleError(error: unknown): void {
    console.error('Application error occured: ', error);
    const { name, message } = (error ?? {}) as Partial<Error>;
    // Browsers say so when sizes are told a frame later. Nothing is wrong, and the error after it has to be reported.
    if (String(message).startsWith('ResizeObserver loop')) return;
    if (message !== this.previousMessage && name !== this.previousName) void this.report(name, message);
    this.previousName = name;
    this.previousMessage = message;
  }

  private async report(name?: string, message?: string): Promise<void> {
    try {
      // Analytics pulls the whole start along, which must not begin before the organisation is known.
      await this.injector.get(PreviewContextService).ready();
      await this.injector.get(MetricaService).reportError(name, message);
    } catch {
      // Without analytics the console has to do.
    }
  }
}
