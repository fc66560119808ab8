import { AfterViewInit, Component, DestroyRef, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { MetricaIdDirective } from '../../core/metrica/metrica-id.directive';
import { KeyboardPlugin } from '../../core/platform/keyboard.plugin';
import { PlatformService } from '../../core/platform/platform.service';
import { StyleStateService } from '../../core/style/style-state.service';
import { MenuItem } from '../../state/menus/menu-item';
import { NavigationStateService } from '../../state/menus/navigation-state.service';
import { BlockTapService } from '../block-tap/block-tap.service';
import { GetUnusualBorderPipe } from './get-unusual-border.pipe';
import { GetUnusualRadiusPipe } from './get-unusual-radius.pipe';

/** The sections of the app, at the bottom edge of most pages. */
@Component({
  selector: 'app-bottom-menu',
  imports: [GetUnusualBorderPipe, GetUnusualRadiusPipe, MetricaIdDirective],
  templateUrl: './bottom-menu.component.html',
  styleUrl: './bottom-menu.component.scss',
})
export class BottomMenuComponent implements AfterViewInit {
  /** The action of the entry that the page belongs to. It stands beside the page's route. */
  private readonly action: unknown = inject(ActivatedRoute).snapshot.data.menuAction;

  protected readonly navigationStateService = inject(NavigationStateService);
  private readonly blockTapService = inject(BlockTapService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly keyboard = inject(KeyboardPlugin);
  private readonly platformService = inject(PlatformService);
  // The brand's look arrives after the first page has been built.
  private readonly $style = toSignal(inject(StyleStateService).styleState$, { requireSync: true });

  protected readonly $isKeyboardHidden = signal(true);
  /** Without its picture, the raised entry would be a dot as large as its border. */
  protected readonly $isPictureLoaded = signal(false);

  protected readonly getIconLayout = computed(() => {
    const type = this.$style().bottomMenu?.icon_type;
    return type === 'left' ? 'icon-end' : type === 'only' ? 'label-hide' : 'icon-top';
  });

  /** The organisation's own style may place the pictures itself. */
  protected readonly unusualIconCustomStyleHasBottom = computed(() => {
    const [, rule] = /unusual-icon([^}]*)}/.exec(this.$style().customCss ?? '') ?? [];
    return !!rule?.includes('bottom');
  });

  ngAfterViewInit(): void {
    if (this.platformService.isNativePlatform()) void this.initKeyboardListeners();
  }

  protected isSelected({ is_unusual_icon, action }: MenuItem): boolean {
    return !is_unusual_icon && action === this.action;
  }

  protected clickBottomMenu({ action, action_param, title }: MenuItem): void {
    void this.blockTapService.tap('bottomMenu', { action, param: action_param, title });
  }

  /** Above the keyboard a raised picture would cover the field that is written in. */
  private async initKeyboardListeners(): Promise<void> {
    const listeners = await Promise.all([
      this.keyboard.addListener('keyboardWillShow', () => this.$isKeyboardHidden.set(false)),
      this.keyboard.addListener('keyboardDidHide', () => this.$isKeyboardHidden.set(true)),
    ]);
    const stop = () => listeners.forEach((listener) => void listener.remove());
    if (this.destroyRef.destroyed) stop();
    else this.destroyRef.onDestroy(stop);
  }
}
