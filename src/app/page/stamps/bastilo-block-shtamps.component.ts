/*
 * Draws a button with a stamp count and, on a click, follows the link in the block's options.
 * Count and link come from the same block input: BlockShtampsUtilsService works out the count, and
 * processClick() picks one of two services by the link's code.
 */
import { Component, computed, inject, input } from '@angular/core';
import { NavigationService } from '../../core/navigation/navigation.service';
import { BlockActionCode } from '../../core/start/block-action-code';
import { NavigationActionService } from '../navigation-action/navigation-action.service';
import type { MainPageBlock } from '../../state/main-page/main-page.records';
import { BlockShtampsUtilsService } from './block-shtamps-utils.service';

/** The brand's picture with the number of stamps on it. */
@Component({
  selector: 'zk-bastilo-block-shtamps',
  template: `
    <button
      type="button"
      style="background-image: url(img/main-page/shtamps-banner.svg)"
      (click)="processClick()"
    >
      <span class="count">{{ $counter() }}</span>
    </button>
  `,
  styleUrl: './bastilo-block-shtamps.component.scss',
})
export class BastiloBlockShtampsComponent {
  readonly block = input.required<MainPageBlock>();
  readonly isFromMain = input(false);
  private readonly navigationService = inject(NavigationService);
  private readonly navigationActionService = inject(NavigationActionService);
  private readonly blockShtampsUtilsService = inject(BlockShtampsUtilsService);

  protected readonly $counter = computed(() => this.blockShtampsUtilsService.getCounterValue(this.block()));

  protected processClick(): void {
    // Without options the empty object leaves link undefined, and the click does nothing, just as
    // for an empty link.
    const { link, link_params } = this.block().shtamps_options ?? {};
    if (!link) return;
    if (link === BlockActionCode.CONTENT_ITEM) {
      void this.navigationService.openContentShowModal({ itemId: link_params });
    } else {
      // Other codes pass through unchanged: 'catalog' with '' becomes { action: 'catalog',
      // action_param: '' }.
      this.navigationActionService.doAction({ action: link, action_param: link_params });
    }
  }
}
