import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { NavigationService } from '../../core/navigation/navigation.service';
import { PlatformService } from '../../core/platform/platform.service';
import { fillBonuses } from '../../core/texts/fill-bonuses';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { BottomMenuComponent } from '../../page/bottom-menu/bottom-menu.component';
import { PageHeaderComponent } from '../../page/page-header/page-header.component';
import type {
  SocialEarnBonusListLoaderTarget,
  SocialGroupTask,
  SocialPostTask,
} from './social-earn-bonus-list.resolver';

/** What the customer can do in social networks for bonuses, and what he has done already. */
@Component({
  selector: 'app-social-earn-bonus-list',
  imports: [BottomMenuComponent, IonContent, PageHeaderComponent, VarTextPipe],
  templateUrl: './social-earn-bonus-list.page.html',
  styleUrl: './social-earn-bonus-list.page.scss',
})
export class SocialEarnBonusListPage {
  readonly data = input.required<SocialEarnBonusListLoaderTarget>();

  private readonly navigationService = inject(NavigationService);
  private readonly platformService = inject(PlatformService);
  private readonly variablesStateService = inject(VariablesStateService);

  protected readonly $offer = computed(() => {
    const text = (name: string) =>
      this.variablesStateService.getVariable(`socialEarnBonusList.description.${name}`);
    return fillBonuses(`${text('spanPrefix')} {{bonus}}\u00a0${text('spanPostfix')}`, this.data().max_bonus);
  });
  protected readonly $sections = computed(() => {
    const { groups, posts, bonus_for_group, bonus_for_post } = this.data();
    return [
      {
        title: 'socialEarnBonusList.groupDescription',
        deed: 'вступить в группу',
        bonus: bonus_for_group,
        tasks: groups.map((task) => ({ ...task, open: () => this.processGroup(task) })),
        isShown: groups.length > 0,
      },
      {
        title: 'socialEarnBonusList.postDescription',
        deed: 'написать пост',
        bonus: bonus_for_post,
        tasks: posts
          .filter((task) => this.checkCanShowPost(task))
          .map((task) => ({ ...task, open: () => this.processPost(task) })),
        isShown: posts.length > 0,
      },
    ];
  });

  /** Apple's phones cannot publish there from inside an app. */
  checkCanShowPost({ type }: SocialPostTask): boolean {
    return type !== 'facebook' || !this.platformService.isIos;
  }

  processGroup({ social_id }: SocialGroupTask): void {
    void this.navigationService.socialEarnBonusItem('group', social_id);
  }

  processPost({ post_id }: SocialPostTask): void {
    void this.navigationService.socialEarnBonusItem('post', post_id);
  }
}
