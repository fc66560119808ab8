/*
 * Turns the promotion items of a block into plain data for the screen: cards for the block itself,
 * and groups of entries for the sheet that a tap opens. Both paths take the maximum from getMax,
 * so a card and its sheet count towards the same number. An item with a non-empty counter becomes
 * a stamp card; otherwise it needs a subscription with at least one value to get a card. Nothing
 * is kept between calls, so the methods depend on their arguments alone.
 */
import { Injectable } from '@angular/core';
import { readMoment } from '../../core/texts/backend-date';
import type { CounterValue, MainPageBlock } from '../../state/main-page/main-page.records';
import { ShtampsBlockKey, ShtampsMaxValueKey } from './shtamps-keys';
import type { ShtampCard, ShtampType, ShtampsModalEntry, ShtampsModalGroup } from './shtamps.records';

interface Dated {
  value?: number;
  expire_at?: string | null;
}

type EntriesByPromotion = Map<string, ShtampsModalEntry>;

/** The arithmetic of stamps and subscriptions, for the block and for its sheet. */
@Injectable()
export class BlockShtampsUtilsService {
  /**
   * Reads the first entry only, so a card shows one count even when counter_value lists several
   * sale points. No entry gives 0.
   */
  getCounterValue({ counter_value }: MainPageBlock): number {
    return counter_value?.[0]?.value ?? 0;
  }

  /** The one that ends first: it should be used up first. */
  getSubscriptionShtamp({ subscription_value }: MainPageBlock): Partial<CounterValue> {
    // An empty or absent list gives {}, so the caller can destructure it without a null check.
    return this.getEarlyShtamp(subscription_value ?? []) ?? {};
  }

  /** The last purchase of a cycle is the gift, which is no stamp. */
  getMax(item: MainPageBlock, key: ShtampsBlockKey): number {
    const counter: Readonly<Record<string, unknown>> | undefined = item[key];
    if (!counter) return 0;
    // A max_value of 6 means 5 stamps and the gift, while an init_value of 5 stays 5. A counter
    // without max_value gives -1, which positions() turns into no icons.
    return Number(counter[ShtampsMaxValueKey[key]] ?? 0) - (key === 'counter' ? 1 : 0);
  }

  getValuePercentage(value: number, maxValue: number, type: ShtampType): number {
    // Dividing by a zero maximum would give NaN or Infinity.
    if (!maxValue) return 0;
    const percent = (value / maxValue) * 100;
    // Both kinds report the way already gone: 2 stamps of 5 give 40, but 2 visits left of 5 give
    // 60.
    return type === 'subscription' ? 100 - percent : percent;
  }

  isClosedShtamps(items: readonly MainPageBlock[], key: ShtampsBlockKey): MainPageBlock[] {
    return items.filter((item) => !!item[`${key}_value`]?.length);
  }

  isOpenShtamps(items: readonly MainPageBlock[], key: ShtampsBlockKey): MainPageBlock[] {
    // Only a list that is present and empty matches. An item without the list is neither here nor
    // in isClosedShtamps.
    return items.filter((item) => item[`${key}_value`]?.length === 0);
  }

  getStartDataItem(items: readonly MainPageBlock[]): { startData: ShtampCard[]; diffMode: ShtampType[] } {
    const startData = items.flatMap((item): ShtampCard[] => {
      // The counter wins if an item has both kinds.
      const counted = hasCounter(item)
        ? this.getStartDataItemCounter(item)
        : item.subscription && item.subscription_value?.length
          ? this.getStartDataItemSubscription(item)
          : null;
      if (!counted) return [];
      const { promotion_title, logo, surprise_logo, iconSize } = item.shtamps_options ?? {};
      return [
        {
          ...counted,
          valuePercent: this.getValuePercentage(counted.value, counted.maxValue, counted.type),
          name: promotion_title,
          logo,
          surpriseLogo: surprise_logo,
          iconSize,
        },
      ];
    });
    // Skipped items leave no gap: diffMode has one type for each card, in the same order and with
    // repeats.
    return { startData, diffMode: startData.map(({ type }) => type) };
  }

  getStartDataItemCounter(item: MainPageBlock) {
    return {
      type: 'shtamp',
      id: item.counter?.id,
      value: this.getCounterValue(item),
      maxValue: this.getMax(item, 'counter'),
      expire_at: null,
    } as const;
  }

  getStartDataItemSubscription(item: MainPageBlock) {
    const maxValue = this.getMax(item, 'subscription');
    const { value, expire_at } = this.getSubscriptionShtamp(item);
    return {
      type: 'subscription',
      id: item.subscription?.id,
      // A subscription without a number is unused.
      value: value ?? maxValue,
      maxValue,
      expire_at: expire_at ?? null,
    } as const;
  }

  /** The first to expire; of equals the one with the larger value. One that never expires can wait. */
  getEarlyShtamp<Entry extends Dated>(list: readonly Entry[]): Entry | null {
    // On a full tie the entry that stands first in the list stays. Stamp cards have a null
    // expire_at, so among them the largest value wins: of 1 and 4, the 4.
    return list.reduce<Entry | null>((pick, entry) => (!pick || isEarlier(entry, pick) ? entry : pick), null);
  }

  /** The promotions of each sale point where the customer collects, also those that he has not begun there. */
  prepareShtampMoreModal({
    blockData,
    isClosedShtamps,
    isOpemShtamps,
  }: {
    blockData: readonly MainPageBlock[];
    isClosedShtamps: readonly MainPageBlock[];
    isOpemShtamps: readonly MainPageBlock[];
  }): ShtampsModalGroup[] {
    const groups = new Map<string, EntriesByPromotion>();
    // Holds each promotion once, keyed by its short title, to fill the gaps of the sale points
    // later. Items with the same short title share a key, and the last one replaces the others.
    const defaults: EntriesByPromotion = new Map();
    for (const item of blockData.filter(hasCounter)) {
      const maxValue = this.getMax(item, 'counter');
      const entry = { ...describe(item), maxValue, openedShtamps: positions(maxValue) };
      const key = entry.shortTitle ?? '';
      defaults.set(key, entry);
      for (const { value, sale_point_name = '' } of item.counter_value ?? []) {
        const group = groups.get(sale_point_name) ?? new Map<string, ShtampsModalEntry>();
        // The copy gives each sale point its own value and leaves the entry in defaults without
        // one.
        groups.set(sale_point_name, group.set(key, { ...entry, value }));
      }
    }
    // Nothing has been collected yet, so groups is still empty here. One empty group makes the
    // next step list every promotion at zero.
    if (!isClosedShtamps.length && isOpemShtamps.length) groups.set('0', new Map());
    return this.prepareShtampBySalePointMoreModal(groups, defaults);
  }

  prepareShtampBySalePointMoreModal(
    groups: ReadonlyMap<string, EntriesByPromotion>,
    defaults: EntriesByPromotion,
  ): ShtampsModalGroup[] {
    return [...groups].map(([salePoint, entries]) => {
      const missing = [...defaults].filter(([key]) => !entries.has(key));
      // If a sale point has only the first of two promotions, the second is added with value 0.
      // Begun promotions stay in front, because a Map keeps the order of insertion.
      const begun = missing.map(([key, entry]) => [key, { ...entry, value: 0, expire_at: null }] as const);
      return this.prepareShtampData(salePoint, new Map([...entries, ...begun]));
    });
  }

  prepareShtampData(salePoint: string, entries: EntriesByPromotion): ShtampsModalGroup {
    return { salePoint, data: [...entries].map(([name, entry]) => ({ ...entry, name })) };
  }

  prepareSubscriptionMoreModal({ blockData }: { blockData: readonly MainPageBlock[] }): ShtampsModalGroup[] {
    return blockData.flatMap((item) => {
      if (!item.subscription) return [];
      const maxValue = this.getMax(item, 'subscription');
      // Each value becomes a group of its own, so a subscription bought twice shows twice, and one
      // without values does not show.
      return (item.subscription_value ?? []).map(({ value, expire_at, sale_point_name }) => ({
        salePoint: item.subscription?.constraint_sale_point ? (sale_point_name ?? null) : null,
        data: [{ ...describe(item), value, expire_at, maxValue, openedShtamps: positions(maxValue) }],
      }));
    });
  }
}

const hasCounter = ({ counter }: MainPageBlock): boolean => !!counter && Object.keys(counter).length > 0;

/** One for each icon. */
export const positions = (count: number): number[] => Array.from({ length: Math.max(count, 0) }, (_, i) => i);

function describe({ title, shtamps_options }: MainPageBlock) {
  const options = shtamps_options ?? {};
  return {
    title,
    shortTitle: options.promotion_title,
    description: options.promotion_description,
    logo: options.logo,
    surpriseLogo: options.surprise_logo,
    iconSize: options.iconSize,
  };
}

function isEarlier(entry: Dated, pick: Dated): boolean {
  const [day, pickedDay] = [dayOf(entry), dayOf(pick)];
  // Two entries without a date are both Infinity, hence equal, and go on to the comparison of
  // values.
  if (day !== pickedDay) return day < pickedDay;
  return (entry.value ?? 0) > (pick.value ?? 0);
}

const DAY_MS = 24 * 3_600_000;

/** The calendar day, the same for every customer wherever he is. */
function dayOf({ expire_at }: Dated): number {
  const moment = readMoment(expire_at);
  // Rounding down to whole UTC days makes two moments of one day equal, so that the value decides
  // between them.
  return moment ? Math.floor(moment.getTime() / DAY_MS) : Infinity;
}
