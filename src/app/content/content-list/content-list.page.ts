/*
 * Shows the articles of the category in the address as cards, rows or a grid of picture tiles. On
 * entry and on a pull to refresh the page has its state service fetch the list; the entries are
 * then computed from that list and the layout, which also decides the size of the pictures. A tap
 * opens the article in a modal, or, where a tile stands for a section, the list of that section.
 * The state service is provided by the page itself, so each page has its own list.
 */
import { Component, DestroyRef, ElementRef, computed, inject, input, viewChild } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { ImageService } from '../../core/image/image.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { OrgService } from '../../core/org/org.service';
import { PlatformService } from '../../core/platform/platform.service';
import { PlainTextPipe } from '../../core/texts/plain-text.pipe';
import { BottomMenuComponent } from '../../page/bottom-menu/bottom-menu.component';
import { PageHeaderComponent } from '../../page/page-header/page-header.component';
import { PictureViewerComponent } from '../../page/picture-viewer/picture-viewer.component';
import { isScrolledToTop } from '../../page/refresher/is-scrolled-to-top';
import { RefresherComponent } from '../../page/refresher/refresher.component';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import {
  nolveskBonusContent,
  otherGridCategories,
  tremaldoBonusContent,
  vaskelineBonusContent,
} from '../client-content';
import type { ContentItem } from '../content-show/content-item';
import { ContentListSkeletonComponent } from './content-list-skeleton.component';
import { ContentListStateService } from './content-list-state.service';

const sections = Object.values(vaskelineBonusContent.idSubMenu);
/**
 * Typed as plain strings because includes on the literal ids would not accept an arbitrary id from
 * the address.
 */
const menus: readonly string[] = [
  vaskelineBonusContent.idMenu,
  tremaldoBonusContent.idMenu,
  nolveskBonusContent.idMenu,
  ...otherGridCategories,
];

/** The articles of one category: news as a rule, for some organisations a menu of picture tiles. */
@Component({
  selector: 'app-content-list',
  imports: [
    BottomMenuComponent,
    ContentListSkeletonComponent,
    ErrorPageComponent,
    IonContent,
    PageHeaderComponent,
    PictureViewerComponent,
    PlainTextPipe,
    RefresherComponent,
  ],
  providers: [ContentListStateService],
  templateUrl: './content-list.page.html',
  styleUrl: './content-list.page.scss',
})
export class ContentListPage implements ViewWillEnter {
  /** It stands in the page's address. */
  readonly id = input.required<string>();

  private readonly destroyRef = inject(DestroyRef);
  private readonly imageService = inject(ImageService);
  private readonly navigationService = inject(NavigationService);
  private readonly orgService = inject(OrgService);
  /** The organisation's own styles know its tiles by classes that no other has. */
  protected readonly isVaskeline = this.orgService.isVaskeline;
  private readonly platformService = inject(PlatformService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  protected readonly contentListStateService = inject(ContentListStateService);

  /**
   * Looks for the page's id among the `to` ids, the categories that section tiles lead to.
   * goToItem compares the `from` ids instead, which belong to the tiles themselves.
   */
  private readonly $isSection = computed(() => sections.some(({ to }) => to === this.id()));
  /**
   * The ids are tested first, so the setting for rows has no effect on a section or menu.
   */
  protected readonly $layout = computed(() => {
    if (this.$isSection() || menus.includes(this.id())) return 'grid';
    return this.shopSettingsStateService.$settings().isInvertedMaterialsList ? 'rows' : 'cards';
  });
  protected readonly $entries = computed(() =>
    this.contentListStateService.$list().map((item) => {
      // An article without a picture gets an empty array below, and its title does not count as
      // drawn, so the title is not lost with the picture.
      const picture = this.pictureOf(item);
      // These organisations write the titles into their pictures.
      const isTitleDrawn =
        this.$layout() === 'grid' && (this.isVaskeline || this.orgService.isTremaldo) && !!picture;
      return { item, pictures: picture ? [picture] : [], isTitleDrawn };
    }),
  );
  /**
   * A reload with a category already in the state does not count as waiting.
   */
  protected readonly $isWaiting = computed(
    () => this.contentListStateService.$loading() && !this.contentListStateService.$category(),
  );
  /**
   * Asks for the host element: a template variable on a component would otherwise yield the
   * component's instance.
   */
  private readonly content = viewChild.required<string, ElementRef<HTMLElement>>('content', {
    read: ElementRef,
  });
  protected readonly $isAllowRefresher = isScrolledToTop(this.content);

  /**
   * Ionic calls this on each entry, also on the way back to a page it has kept alive, where
   * ngOnInit would not run again.
   */
  ionViewWillEnter(): void {
    void this.fetchContentList();
  }

  /**
   * The refresher is hidden after a failure as well, because fetchContentList swallows the
   * rejection. If it let the error through, the line that hides it would be skipped.
   */
  protected async doRefresh(event?: { target: RefresherComponent }): Promise<void> {
    await this.fetchContentList(true);
    event?.target.hideRefresher();
  }

  protected goToItem({ id }: ContentItem): void {
    // With isVaskeline, a tap on the article `bar.from` opens the list `bar.to`. Otherwise this is
    // false or undefined, and the article opens in the modal.
    const section = this.isVaskeline && sections.find(({ from }) => from === id);
    if (section) void this.navigationService.contentList(section.to);
    else
      void this.navigationService.openContentShowModal({
        itemId: id,
        vaskelineDisableImg: this.$isSection(),
      });
  }

  /**
   * Cards use the url unchanged, the other layouts ask for a square cover. With a platform width
   * of 390, a grid tile asks for 195 by 195, two tiles to a row, and a row for 100 by 100. As the
   * width is a plain read here, the size is worked out when the entries are computed.
   */
  private pictureOf({ images }: ContentItem): string | null {
    const url = images.at(0);
    // An empty url is returned as it is, since ?? replaces only null and undefined; $entries tests
    // for truth and so treats it like null.
    if (!url || this.$layout() === 'cards') return url ?? null;
    const side = this.$layout() === 'grid' ? this.platformService.width / 2 : 100;
    return this.imageService.resizeCover({ width: side, height: side, url, coefficient: 2 });
  }

  private async fetchContentList(isForceCache = false): Promise<void> {
    const request = { id: this.id(), isForceCache, destroyRef: this.destroyRef };
    // The customer has been told why, and the page offers another try.
    await this.contentListStateService.fetchContentList(request).catch(() => undefined);
  }
}
