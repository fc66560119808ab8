import { Component, inject, input } from '@angular/core';
import { NavigationActionService } from '../../page/navigation-action/navigation-action.service';
import { GetUrlPathPipe } from './get-url-path.pipe';
import type { SocialListEntry } from './social-list-state.service';

@Component({
  selector: 'app-social-list-item',
  imports: [GetUrlPathPipe],
  template: `
    <button type="button" class="row row-link" (click)="goToSocialInfo(social())">
      <img
        class="social-image"
        alt=""
        width="40"
        height="40"
        data-qa-social-list="item-icon"
        [src]="social().icon_url | getUrlPath"
      />
      <span class="row-text social-info">
        <span class="social-name" data-qa-social-list="item-title">{{ social().title }}</span>
        @if (social().comment) {
          <small class="social-comment" data-qa-social-list="item-description">{{ social().comment }}</small>
        }
      </span>
    </button>
  `,
  styles: `
    .social-image {
      flex: none;
      object-fit: contain;
    }
  `,
})
export class SocialListItemComponent {
  readonly social = input.required<SocialListEntry>();
  readonly isExternal = input(false);

  private readonly navigationActionService = inject(NavigationActionService);

  protected goToSocialInfo({ link_url }: SocialListEntry): void {
    const action = this.isExternal() ? 'url_external' : 'url_internal';
    this.navigationActionService.doAction({ action, action_param: link_url });
  }
}
