import { Component, DestroyRef, computed, effect, inject, input, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { ApiHelperService } from '../../core/api/api-helper.service';
import { ApiService } from '../../core/api/api.service';
import { sendOrFind } from '../../core/api/lost-answer';
import { record, text } from '../../core/api/read';
import { isRefusal } from '../../core/api/records/api-response-envelope';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { BrowserWindowPlugin } from '../../core/platform/browser-window.plugin';
import type { ListenerHandle } from '../../core/platform/plugin-events';
import { fillBonuses } from '../../core/texts/fill-bonuses';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { numberText } from '../../core/texts/numbers';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { BottomMenuComponent } from '../../page/bottom-menu/bottom-menu.component';
import { PageHeaderComponent } from '../../page/page-header/page-header.component';
import { MainPageUpdateStateService } from '../../state/main-page/main-page-update-state.service';
import { readTasks } from '../social-earn-bonus-list/social-earn-bonus-list.resolver';
import {
  isFbLikeOver,
  isFbPostOver,
  isOdPostOver,
  odLoginResult,
  odPostWatcher,
  vkLoginResult,
} from './network-addresses';
import { SocialEarnBonusItemLoaderTarget } from './social-earn-bonus-item.resolver';
import { type TaskBlock, type TaskOperation, taskBlocks } from './task-blocks';

const readToken = record({ token: text });

/** Leads the customer through one task in a social network and collects its bonuses. */
@Component({
  selector: 'app-social-earn-bonus-item',
  imports: [BottomMenuComponent, IonContent, PageHeaderComponent, VarTextPipe],
  templateUrl: './social-earn-bonus-item.page.html',
  styleUrl: './social-earn-bonus-item.page.scss',
})
export class SocialEarnBonusItemPage {
  readonly data = input.required<SocialEarnBonusItemLoaderTarget>();
  // Both stand in the page's address.
  readonly type = input.required<string>();
  readonly id = input.required<string>();

  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly apiHelperService = inject(ApiHelperService);
  private readonly authService = inject(AuthService);
  private readonly browserWindow = inject(BrowserWindowPlugin);
  private readonly destroyRef = inject(DestroyRef);
  private readonly mainPageUpdateStateService = inject(MainPageUpdateStateService);
  private readonly navigationService = inject(NavigationService);
  private readonly variablesStateService = inject(VariablesStateService);

  /** What the logins have brought; each visit begins with a new one. */
  private readonly $vkToken = signal('');
  private readonly $odToken = signal('');
  /** What he has tried already, successfully or not. */
  private readonly $begun = signal<readonly TaskOperation[]>([]);
  protected readonly $isBusy = signal(false);
  /** Without a look at the network's pages nobody learns that the customer has logged in or posted. */
  protected readonly $canBeDone = signal(true);
  protected readonly $pictures = computed(() => {
    const { is_type_vk, is_type_od, is_type_fb, is_type_inst } = this.data();
    return [is_type_vk && 'vk', is_type_od && 'odk', is_type_fb && 'fb', is_type_inst && 'inst'].filter(
      Boolean,
    );
  });
  protected readonly $blocks = computed(() =>
    taskBlocks
      .filter(({ type, network }) => type === this.type() && this.data()[network])
      .map((block) => this.describe(block)),
  );
  private listeners: Promise<ListenerHandle>[] = [];

  constructor() {
    effect(() => {
      const { is_type_fb, login_url } = this.data();
      const url = is_type_fb ? this.facebookAddress('social-facebook-post', {}) : login_url;
      void this.browserWindow.canWatch({ url }).then(({ canWatch }) => this.$canBeDone.set(canWatch));
    });
    this.destroyRef.onDestroy(() => this.closeBrowser());
  }

  protected run(operation: TaskOperation): void {
    // A step that is still being confirmed must not run twice.
    if (this.$isBusy()) return;
    this.$begun.update((begun) => [...begun, operation]);
    void this[operation]();
  }

  authVk(): Promise<void> {
    return this.setupBrowser(this.data().login_url, (address) => {
      const code = vkLoginResult(address);
      if (code === undefined) return;
      this.closeBrowser();
      if (code)
        void this.whileBusy(async () =>
          this.$vkToken.set(readToken(await this.apiService.socialVkGetToken({ code })).token),
        );
    });
  }

  openGroupVk(): Promise<void> {
    return this.navigationService.externalUrl(this.data().group_url);
  }

  checkGroupJoinVk(): Promise<void> {
    return this.collect(() =>
      this.apiService.socialVkGroupJoin({ social_id: this.id(), token: this.$vkToken() }),
    );
  }

  postVk(): Promise<void> {
    return this.collect(() => this.apiService.socialVkPost({ post_id: this.id(), token: this.$vkToken() }));
  }

  authOd(): Promise<void> {
    return this.setupBrowser(this.data().login_url, (address) => {
      const token = odLoginResult(address);
      if (token === undefined) return;
      this.closeBrowser();
      this.$odToken.set(token);
    });
  }

  openGroupOd(): Promise<void> {
    return this.openGroupVk();
  }

  checkGroupJoinOd(): Promise<void> {
    return this.collect(() =>
      this.apiService.socialOdGroupJoin({ social_id: this.id(), token: this.$odToken() }),
    );
  }

  postOd(): Promise<void> {
    const watch = this.whenOver(isOdPostOver, () => this.checkOdPost());
    return this.setupBrowser(this.data().wall_post_url, watch, odPostWatcher);
  }

  checkOdPost(): Promise<void> {
    return this.collect(() => this.apiService.socialOdPost({ post_id: this.id(), token: this.$odToken() }));
  }

  openGroupFb(): Promise<void> {
    return this.setupBrowser(
      this.facebookAddress('social-facebook-group-join', { social_id: this.id() }),
      this.whenOver(isFbLikeOver, () =>
        this.collect(() => this.apiService.socialFbGroupJoinApprove({ social_id: this.id() })),
      ),
    );
  }

  postFb(): Promise<void> {
    return this.setupBrowser(
      this.facebookAddress('social-facebook-post', { post_id: this.id() }),
      this.whenOver(isFbPostOver, () =>
        this.collect(() => this.apiService.socialFbPostApprove({ post_id: this.id() })),
      ),
    );
  }

  private whenOver(isOver: (address: string) => boolean, next: () => Promise<void>) {
    return (address: string): void => {
      if (!isOver(address)) return;
      this.closeBrowser();
      void next();
    };
  }

  /** Nothing is waited for before the window opens: browsers allow that only in answer to a tap. */
  private async setupBrowser(
    url: string,
    watch: (address: string) => void,
    scriptOfEachPage?: string,
  ): Promise<void> {
    this.closeBrowser();
    const opening = this.browserWindow.open({ url });
    this.listeners = [
      this.browserWindow.addListener('loadstart', ({ url: address }) => watch(address)),
      this.browserWindow.addListener('loadstop', () => {
        void this.browserWindow.show();
        if (scriptOfEachPage) void this.browserWindow.executeScript({ code: scriptOfEachPage });
      }),
    ];
    try {
      await opening;
    } catch (error) {
      console.warn('[SocialEarnBonusItem] window', error);
      void this.alertService.error('Страница соцсети не открылась. Разрешите приложению открывать окна.');
    }
  }

  private closeBrowser(): void {
    const listeners = this.listeners.splice(0);
    if (!listeners.length) return;
    // Removed before the window closes, or they would hear of the next one.
    for (const listener of listeners) void listener.then((handle) => handle.remove());
    // The customer may have closed it himself.
    this.browserWindow.close().catch((error: unknown) => console.warn('[SocialEarnBonusItem] window', error));
  }

  private facebookAddress(
    page: 'social-facebook-group-join' | 'social-facebook-post',
    task: Record<string, string>,
  ): string {
    const query = new URLSearchParams({ token: this.authService.getToken(), ...task });
    return `${this.apiHelperService.getApiUrl()}${page}?${query.toString()}`;
  }

  private collect(confirm: () => Promise<unknown>): Promise<void> {
    return this.whileBusy(async () => {
      await sendOrFind(confirm, () => this.isPaid());
      await this.finish();
    });
  }

  private async whileBusy(work: () => Promise<void>): Promise<void> {
    if (this.$isBusy()) return;
    this.$isBusy.set(true);
    try {
      await work();
    } catch (failure) {
      if (!isRefusal(failure)) this.mainPageUpdateStateService.balanceMayHaveChanged$.next();
      void this.alertService.error(failure);
    } finally {
      this.$isBusy.set(false);
    }
  }

  private async isPaid(): Promise<boolean> {
    const { groups, posts } = readTasks(await this.apiService.socialEarnBonusList(true));
    const task =
      this.type() === 'group'
        ? groups.find(({ social_id }) => social_id === this.id())
        : posts.find(({ post_id }) => post_id === this.id());
    return !!task?.done;
  }

  private async finish(): Promise<void> {
    const bonus = this.type() === 'group' ? this.data().group_bonus : this.data().post_bonus;
    void this.alertService.alert(
      this.variablesStateService.getVariable('socialEarnBonusPage.success.title'),
      fillBonuses(this.variablesStateService.getVariable('socialEarnBonusPage.success.message'), bonus),
    );
    this.mainPageUpdateStateService.balanceMayHaveChanged$.next();
    // Not if the customer has left the page meanwhile.
    if (!this.destroyRef.destroyed) await this.navigationService.backTo('/social/earn_bonus_list');
  }

  private describe({ network, bonus, label, steps }: TaskBlock) {
    const token = network === 'is_type_vk' ? this.$vkToken() : this.$odToken();
    const state = token ? 'member' : 'guest';
    const isLive = (when?: string) => when === 'always' || when === state;
    const live = steps.filter(({ isLiveWhen }) => isLive(isLiveWhen));
    const next = live.find(({ operation }) => operation && !this.$begun().includes(operation)) ?? live.at(-1);
    const amount = this.data()[bonus];
    return {
      title: `${numberText(amount)} ${this.text(label, amount)}`,
      steps: steps.map((step) => ({
        ...step,
        text: this.text(step.text, amount),
        more: step.more && this.text(step.more, amount),
        button: step.button && this.text(step.button, amount),
        isLive: isLive(step.isLiveWhen) && this.$canBeDone(),
        isNext: step === next,
      })),
    };
  }

  /** Some texts for posts name the bonuses for groups, but a task pays its own. */
  private text(name: string, amount: number): string {
    return fillBonuses(this.variablesStateService.getVariable(`socialEarnBonusPage.${name}`), amount);
  }
}
