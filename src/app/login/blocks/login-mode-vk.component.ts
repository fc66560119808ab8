/*
 * Keeps a place for VK ID login: on the web an empty element for the script to fill, elsewhere a
 * button that emits authVkIdEvent. A skeleton lies over that place until authSettingsLoading turns
 * true, while authLoadingOpacity decides how visible the content is. On the web nothing is emitted
 * from here; the element is reached through container, and the script's results have to be handled
 * outside.
 */
import { Component, ElementRef, inject, input, output, viewChild } from '@angular/core';
import { PlatformService } from '../../core/platform/platform.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { SkeletonInputComponent } from './skeleton-input.component';
import { TextDividerComponent } from './text-divider.component';

/** The VK ID button: drawn by the service's own script on the web, by the app on phones. */
@Component({
  selector: 'app-login-mode-vk',
  imports: [SkeletonInputComponent, TextDividerComponent, VarTextPipe],
  template: `
    @if (isVkDividerVisible()) {
      <app-text-divider />
    }
    <div class="place">
      @if (platformService.isWeb) {
        <div #widget id="VkIdSdkOneTap" [style.opacity]="authLoadingOpacity()"></div>
      } @else {
        <button
          type="button"
          class="button"
          [style.opacity]="authLoadingOpacity()"
          (click)="authVkIdEvent.emit()"
        >
          <img src="img/login/icon-vk-id.svg" alt="" width="24" height="24" />
          {{ 'modal.login.changeMode.enableModeVk' | var_text }}
        </button>
      }
      @if (!authSettingsLoading()) {
        <app-skeleton-input />
      }
    </div>
  `,
  styleUrl: './login-block.scss',
  styles: `
    /* Where the organisation has no client id, the service's script draws nothing. */
    :host:has(#VkIdSdkOneTap:empty:only-child) {
      display: none;
    }

    .place {
      position: relative;

      button {
        width: 100%;
      }

      app-skeleton-input {
        position: absolute;
        inset: 0;
      }
    }
  `,
})
export class LoginModeVkComponent {
  readonly isVkDividerVisible = input(false);
  /** True once the settings have loaded. */
  readonly authSettingsLoading = input(false);
  /**
   * Zero by default, so the button or widget keeps its room but stays unseen until the parent sets
   * another value.
   */
  readonly authLoadingOpacity = input(0);
  readonly authVkIdEvent = output();
  protected readonly platformService = inject(PlatformService);
  private readonly widget = viewChild<ElementRef<HTMLElement>>('widget');

  /**
   * Undefined away from the web, where the widget element is never drawn, and also before the
   * first rendering, so callers have to check.
   */
  get container(): HTMLElement | undefined {
    return this.widget()?.nativeElement;
  }
}
