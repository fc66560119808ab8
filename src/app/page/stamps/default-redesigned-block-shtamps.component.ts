/*
 * Derives from the block's items what to draw: a single promotion in detail, or up to three cards.
 * The chain runs from $items through $startData to $mode, and $singleCard and $cards both depend
 * on that mode. It consists of computed signals, so a new block input refreshes all of it. A tap
 * goes back to the raw items, because the sheet needs every sale point and not just the count on
 * the card.
 */
import { Component, computed, inject, input } from '@angular/core';
import { NavigationService } from '../../core/navigation/navigation.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import type { MainPageBlock } from '../../state/main-page/main-page.records';
import { BlockShtampsUtilsService, positions } from './block-shtamps-utils.service';
import { GetShtampLogoPipe } from './get-shtamp-logo.pipe';
import { ShtampIconsComponent } from './shtamp-icons.component';
import type { ShtampCard, ShtampType, ShtampsModalGroup } from './shtamps.records';

const MAX_CARDS = 3;

/** One promotion with all its stamps, or several at a glance. A tap opens the sheet with all about them. */
@Component({
  selector: 'zk-default-redesigned-block-shtamps',
  imports: [GetShtampLogoPipe, ShtampIconsComponent, VarTextPipe],
  templateUrl: './default-redesigned-block-shtamps.component.html',
  styleUrl: './default-redesigned-block-shtamps.component.scss',
  host: { '[class.on-main]': 'isFromMain()' },
})
export class DefaultRedesignedBlockShtampsComponent {
  readonly block = input.required<MainPageBlock>();
  readonly isFromMain = input(false);
  private readonly navigationService = inject(NavigationService);
  private readonly blockShtampsUtilsService = inject(BlockShtampsUtilsService);

  private readonly $items = computed(() => this.block().data ?? []);
  private readonly $startData = computed(() => this.blockShtampsUtilsService.getStartDataItem(this.$items()));
  protected readonly $startTitle = computed(() => this.getTitleModal(this.$items()));
  protected readonly $mode = computed(() => this.setMode(this.$startData().diffMode));
  /**
   * Templates can reach only members of the class, so the imported function is exposed as one.
   */
  protected readonly positions = positions;
  protected readonly $singleCard = computed(() => {
    const { startData } = this.$startData();
    // Subscriptions give a single card however many there are, the one to use up first. Stamps do
    // so only when there is exactly one card.
    if (this.$mode() === 'subscription') return this.blockShtampsUtilsService.getEarlyShtamp(startData);
    return this.$mode() === 'shtamp' && startData.length === 1 ? startData[0] : null;
  });
  protected readonly $cards = computed(() => {
    const { startData } = this.$startData();
    const earliest = (type: ShtampType) =>
      this.blockShtampsUtilsService.getEarlyShtamp(startData.filter((card) => card.type === type)) ?? [];
    // With both kinds present, one card of each remains, stamps first: of stamps at 1 and 4 and
    // one subscription, the 4 and the subscription. The empty array in earliest lets flat() drop a
    // kind without a card.
    const cards = this.$mode() === 'all' ? [earliest('shtamp'), earliest('subscription')].flat() : startData;
    // A negative start keeps the end of the list: of four cards, the last three in their order.
    return cards.slice(-MAX_CARDS);
  });

  async clickShtampEvent({ type }: Pick<ShtampCard, 'type'> = { type: 'shtamp' }): Promise<void> {
    const data = this.getDataForModal(type);
    await this.navigationService.openShtampsModal({
      title: this.getTitleModal(data.at(0)?.data ?? []),
      data,
      type,
    });
  }

  getDataForModal(type: ShtampType): ShtampsModalGroup[] {
    // All items are passed on for either type, as the prepare methods skip those of the other kind
    // themselves.
    const blockData = this.$items();
    if (type === 'subscription')
      return this.blockShtampsUtilsService.prepareSubscriptionMoreModal({ blockData });
    return this.blockShtampsUtilsService.prepareShtampMoreModal({
      blockData,
      isClosedShtamps: this.blockShtampsUtilsService.isClosedShtamps(blockData, 'counter'),
      isOpemShtamps: this.blockShtampsUtilsService.isOpenShtamps(blockData, 'counter'),
    });
  }

  getTitleModal(list: readonly { title?: string }[]): string {
    return list.find(({ title }) => title)?.title ?? '';
  }

  private setMode([first, ...others]: readonly ShtampType[]): ShtampType | 'all' | undefined {
    // No cards give undefined, because every() is true for an empty list and first is missing. One
    // kind gives that kind, and a mixture gives 'all'.
    return others.every((type) => type === first) ? first : 'all';
  }
}
