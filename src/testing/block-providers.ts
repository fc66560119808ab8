import { Provider } from '@angular/core';
import { MetricaService } from '../app/core/metrica/metrica.service';
import { CodeLoaderService } from '../app/core/navigation/code-loader.service';
import { PlatformService } from '../app/core/platform/platform.service';
import { BlockTapService } from '../app/page/block-tap/block-tap.service';

/** A screen of this width for a block of the main page, and somebody who hears of the taps on it. */
export function blockProviders(width: number, taps: Partial<BlockTapService>): Provider[] {
  return [
    { provide: PlatformService, useValue: { width, height: 800 } },
    { provide: BlockTapService, useValue: taps },
    { provide: MetricaService, useValue: { event: async () => {} } },
    { provide: CodeLoaderService, useValue: { loadAlways: (fetchCode: () => unknown) => fetchCode() } },
  ];
}
