/*
 * Works out which tiles of the profile to show and opens what lies behind them. The brand's view
 * gives the tiles in groups, and $groups narrows them by what the profile and presents services
 * know so far. Everything is derived through computed signals, so tiles appear on their own when
 * answers arrive. The methods below only pass a press on to NavigationService.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { BuyerInfo } from '../../core/api/records/buyer-info';
import { NavigationService } from '../../core/navigation/navigation.service';
import { PlatformService } from '../../core/platform/platform.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { WordsPipe } from '../../core/texts/words.pipe';
import { MainPageBlockShtampsComponent } from '../../page/stamps/main-page-block-shtamps.component';
import { PresentsStateService } from '../../state/presents/presents-state.service';
import { ProfileStateService } from '../profile-state.service';
import { DynamicStatusesComponent } from '../status/dynamic-statuses.component';
import type { ProfileTile, ProfileView } from './profile-view';

/** What the customer has earned. What nobody knows of, or what there is none of, has no tile. */
@Component({
  selector: 'app-default-main-profile',
  imports: [DynamicStatusesComponent, MainPageBlockShtampsComponent, VarTextPipe, WordsPipe],
  templateUrl: './default-main-profile.component.html',
  styleUrl: './default-main-profile.component.scss',
})
export class DefaultMainProfileComponent {
  readonly data = input.required<BuyerInfo>();
  readonly view = input.required<ProfileView>();

  private readonly navigationService = inject(NavigationService);
  private readonly profileStateService = inject(ProfileStateService);
  private readonly presentsStateService = inject(PresentsStateService);
  protected readonly appVersion = inject(PlatformService).appVersion;

  protected readonly $currentGroup = computed(() => this.profileStateService.$mainPageData()?.group);
  /**
   * Takes the last 'shtamps' block that has entries. A block with empty or missing data is passed
   * over, so an earlier filled one can still be found.
   */
  protected readonly $shtamps = computed(() =>
    this.profileStateService
      .$mainPageData()
      ?.blocks.findLast(({ type, data }) => type === 'shtamps' && data?.length),
  );
  protected readonly $presentsAmount = computed(() => this.presentsStateService.$localPresentList().length);
  protected readonly $isComplete = this.profileStateService.$isComplete;
  /**
   * For tiles [['spending', 'status'], ['stamps']] this gives [['spending']] while answers are
   * outstanding. Once complete, without stamps but with a group, it gives [['spending',
   * 'status']]. A view needs at least one group, since the first is read without a check.
   */
  protected readonly $groups = computed(() => {
    // Until all answers have come, only the first tile: later ones would push away what is being read.
    if (!this.$isComplete()) return [this.view().tiles[0].slice(0, 1)];
    // Only status, stamps and presents depend on data; other tiles are shown whenever the view
    // lists them. With isStatusForAll the status tile needs no group.
    const isShown = (tile: ProfileTile) =>
      (tile !== 'status' || this.view().isStatusForAll || !!this.$currentGroup()) &&
      (tile !== 'stamps' || !!this.$shtamps()) &&
      (tile !== 'presents' || this.$presentsAmount() > 0);
    // Tiles are filtered inside each group first and emptied groups dropped after, so no group
    // without tiles reaches the template. The view's order is kept.
    return this.view()
      .tiles.map((group) => group.filter(isShown))
      .filter((group) => group.length > 0);
  });

  protected inviteFriend(): void {
    void this.navigationService.inviteFriend();
  }

  protected openBonusModal(): void {
    void this.navigationService.openProfileBonusModal({ balanceTotal: this.data().balance_total });
  }

  protected presentContent(): void {
    // A view without a spendingCategory passes an empty string, since the category is optional
    // there.
    void this.navigationService.contentList(this.view().spendingCategory ?? '');
  }

  protected openPresentModal(): void {
    void this.navigationService.openPresentModal();
  }
}
