/*
 * Shows the entries of the left drawer and follows a tapped one. onClick hands two steps to
 * makeWayAndFollow, closing the drawer and passing the tap on to BlockTapService, and the action
 * of the entry decides whether the second waits for the first. The entries and the logo come from
 * shared state services, so the component holds no data of its own.
 */
import { Component, computed, inject } from '@angular/core';
import { MenuController } from '@ionic/angular/menu-controller';
import { ImageService } from '../../core/image/image.service';
import { MetricaIdDirective } from '../../core/metrica/metrica-id.directive';
import { PlatformService } from '../../core/platform/platform.service';
import { StyleStateService } from '../../core/style/style-state.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { BlockTapService } from '../../page/block-tap/block-tap.service';
import { makeWayAndFollow } from '../../page/navigation-action/make-way-and-follow';
import { MenuItem } from '../../state/menus/menu-item';
import { NavigationStateService } from '../../state/menus/navigation-state.service';

/** What stands in the drawer at the left edge. */
@Component({
  selector: 'app-left-menu',
  imports: [MetricaIdDirective, VarTextPipe],
  templateUrl: './left-menu.component.html',
  styleUrl: './left-menu.component.scss',
  host: { 'data-qa-side-menu': 'menu' },
})
export class LeftMenuComponent {
  protected readonly navigationStateService = inject(NavigationStateService);
  protected readonly styleStateService = inject(StyleStateService);
  private readonly blockTapService = inject(BlockTapService);
  private readonly imageService = inject(ImageService);
  private readonly menu = inject(MenuController);
  private readonly platformService = inject(PlatformService);

  /**
   * Computed, so a new logo address in the style state gives a new image address without further
   * calls.
   */
  protected readonly $logoImageUrl = computed(() =>
    this.imageService.resizeContain({
      width: 150,
      height: 150,
      coefficient: 2,
      url: this.styleStateService.$sideMenuLogoImage(),
    }),
  );

  /**
   * An entry with 'url_external' is followed within the click itself, as browsers tend to block
   * windows that open later. One with 'content_item' waits until closeMenu has resolved.
   */
  protected onClick({ action, action_param, title }: MenuItem): Promise<void> {
    const follow = () => void this.blockTapService.tap('sideMenu', { action, param: action_param, title });
    return makeWayAndFollow(action, () => this.closeMenu(), follow);
  }

  private async closeMenu(): Promise<void> {
    // Has to be awaited: the pause counts from the end of the closing, not from the tap. Off iOS
    // the timer of 0 still lets the current turn of the event loop end.
    await this.menu.close('left');
    // Pages slide in on iOS: a pause keeps that movement apart from the drawer's.
    await new Promise((resolve) => setTimeout(resolve, this.platformService.isIos ? 300 : 0));
  }
}
