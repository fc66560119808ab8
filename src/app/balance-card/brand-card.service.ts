import { Injectable, Type, inject, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AppStateService } from '../core/app-state/app-state.service';
import { OrgService } from '../core/org/org.service';
import { ClientGetter, brandCards } from './brand-cards';
import type { CardBlockBase } from './card-block.base';
import { DefaultCardBlock } from './default-card/default-card.block';

/** Has the organisation's card at hand when the main page wants to draw it. */
@Injectable({ providedIn: 'root' })
export class BrandCardService {
  private readonly appStateService = inject(AppStateService);
  private readonly orgService = inject(OrgService);
  /** Nothing while the card is on its way. */
  readonly $card = signal<Type<CardBlockBase> | null>(null);

  /** Fetches the card while the app still asks for its settings, so that the first screen doesn't wait for it. */
  async preload(): Promise<void> {
    await firstValueFrom(this.appStateService.readyToLoad());
    // After a failure it is fetched again when it is drawn.
    await this.load().catch(() => undefined);
  }

  async load(): Promise<void> {
    const client = (Object.keys(brandCards) as ClientGetter[]).find(
      (getter) => this.orgService[getter] === true,
    );
    this.$card.set((client && (await brandCards[client]?.())) ?? DefaultCardBlock);
  }
}
