import { Directive, inject, input } from '@angular/core';
import { MetricaService } from './metrica.service';

/** Reports each tap on its element under the name that the organisation gave it. */
@Directive({ selector: '[appMetricaId]', host: { '(click)': 'report()' } })
export class MetricaIdDirective {
  readonly appMetricaId = input<string | number | null | undefined>('');
  private readonly metricaService = inject(MetricaService);

  protected report(): void {
    const name = String(this.appMetricaId() ?? '');
    if (name) void this.metricaService.event(name);
  }
}
