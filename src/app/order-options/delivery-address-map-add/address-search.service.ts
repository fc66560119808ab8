import { Injectable, inject, signal } from '@angular/core';
import { LastChoice } from '../../core/async/last-choice';
import {
  DEFAULT_MAP_CENTER,
  type FoundAddress,
  type MapCoordinates,
  type MapsScript,
  coordinatesOf,
} from '../maps/maps-script';
import { MapsScriptService } from '../maps/maps-script.service';
import { nowhere, readFoundPlace } from './found-place';

/**
 * Finds the house for a place on the map or for words, which the map then moves to. The last question counts,
 * whichever answer comes first.
 */
@Injectable()
export class AddressSearchService {
  private readonly mapsScriptService = inject(MapsScriptService);
  private readonly lastSearch = new LastChoice();
  private readonly lastSuggestion = new LastChoice();
  private request: string | MapCoordinates = '';

  /** The house on the map. Without coordinates, only the customer's words. */
  readonly $place = signal(nowhere);
  /** The last house that was found by words. */
  readonly $target = signal<MapCoordinates | null>(null);
  readonly $suggestions = signal<readonly { name: string }[]>([]);
  /** While the customer types, the house under the pin doesn't replace his words. */
  readonly $isTyping = signal(false);
  /** The customer has named or shown a place: his own position must not take the map away from it any more. */
  hasChosen = false;

  write(address: string): void {
    this.hasChosen = true;
    this.$place.set({ ...nowhere, address });
    this.request = address;
    // Drops a search under way: its answer, for an earlier place on the map, would replace the words.
    void this.lastSearch.make(async () => true);
  }

  async suggest(text: string): Promise<void> {
    const isOvertaken = this.lastSuggestion.begin();
    const found = await this.ask((script) => script.suggest(text));
    if (!isOvertaken()) this.$suggestions.set((found ?? []).map(({ value }) => ({ name: value })));
  }

  /** Gives false when there was no answer. */
  find(request: string | MapCoordinates): Promise<boolean> {
    this.request = request;
    return this.lastSearch.make(async (isOvertaken) => {
      const answer = await this.ask((script) => script.geocode(request, { kind: 'house', results: 1 }));
      if (!isOvertaken()) this.onAddressGet(request, answer?.geoObjects.get(0));
      return !!answer;
    });
  }

  /** Waits for what is being looked up. What has only been written, or not been found, is looked up now. */
  settle(): Promise<boolean> {
    const isFound = !!this.$place().coordinates;
    return isFound || !this.request ? this.lastSearch.latest : this.find(this.request);
  }

  private onAddressGet(request: string | MapCoordinates, found?: FoundAddress): void {
    const isWritten = typeof request === 'string';
    if (!found) this.$place.set({ ...nowhere, address: isWritten ? request : '' });
    else if (isWritten || !isDefaultCenter(request)) this.$place.set(readFoundPlace(found));
    if (found && isWritten) this.$target.set(found.geometry.getCoordinates());
  }

  private async ask<Answer>(
    question: (script: MapsScript) => PromiseLike<Answer>,
  ): Promise<Answer | undefined> {
    try {
      return await question(this.mapsScriptService.script);
    } catch (error) {
      console.warn('[AddressSearch]', error);
      return undefined;
    }
  }
}

/** Nobody has chosen the place that a map opens with when it knows nothing better. */
function isDefaultCenter(place: MapCoordinates): boolean {
  const center = coordinatesOf(DEFAULT_MAP_CENTER);
  return place.some((part, i) => part.toFixed(6) === center[i].toFixed(6));
}
