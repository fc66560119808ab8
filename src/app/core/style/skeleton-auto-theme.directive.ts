import { DestroyRef, Directive, ElementRef, OnInit, inject, input } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { switchMap } from 'rxjs';
import { AppStateService } from '../app-state/app-state.service';
import { isDarkColor } from './is-dark-color';
import { loadMainColor } from './main-color';
import { StyleSettings } from './style-settings';
import { StyleStateService } from './style-state.service';

/** On the container of a skeleton: lightens its shapes when the background behind them is dark. */
@Directive({ selector: '[appSkeletonAutoTheme]' })
export class SkeletonAutoThemeDirective implements OnInit {
  /** The main page has a background of its own, often a picture. */
  readonly isMainPage = input(false);

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly destroyRef = inject(DestroyRef);
  private readonly styleStateService = inject(StyleStateService);
  private readonly appStateService = inject(AppStateService);

  ngOnInit(): void {
    this.styleStateService.styleState$
      .pipe(
        switchMap((style) => this.background(style)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe((color) => {
        if (color && isDarkColor(color)) this.host.classList.add('dark-mode-skeleton');
      });
  }

  private async background(style: StyleSettings): Promise<string | null | undefined> {
    if (!this.isMainPage()) return style.pageBackgroundColor;
    if (!style.backgroundImage) return style.mainPageBackgroundColor;
    return this.imageColor(style.backgroundImage);
  }

  private async imageColor(address: string): Promise<string | null> {
    if (this.appStateService.mainPageBgImage === address)
      return this.appStateService.mainPageBgImageMainColor;
    try {
      const color = await loadMainColor(address);
      // The address is set after its colour: other skeletons take the stored colour for that of the stored address.
      this.appStateService.setMainPageBgImageMainColor(color);
      this.appStateService.setMainPageBgImage(address);
      return color;
    } catch {
      // The skeleton is gone in a moment: without the colour it just stays light.
      return null;
    }
  }
}
