/*
 * Draws the frame around the pages and starts what runs alongside them. What needs no bootstrap is
 * set up at once in ngOnInit: the style, the keyboard, links and the way out of a refused first
 * page. Page reports, the update check and the reading of the web address wait for
 * BootstrapService. Router events feed two separate paths: one sends the customer to the main page
 * as long as no page has opened, the other reports opened pages to the metrics and marketing
 * services.
 */
import { Component, DestroyRef, Injector, OnInit, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import {
  NavigationCancel,
  NavigationCancellationCode,
  NavigationEnd,
  NavigationError,
  Router,
} from '@angular/router';
import { IonApp } from '@ionic/angular/ion-app';
import { IonMenu } from '@ionic/angular/ion-menu';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { MenuController } from '@ionic/angular/menu-controller';
import { filter, take, takeUntil } from 'rxjs';
import { recallLostPictures } from '../../core/image/lost-pictures';
import { MetricaService } from '../../core/metrica/metrica.service';
import { untilDone } from '../../core/api/until-done';
import { LateDirective } from '../../core/navigation/late.directive';
import { NavigationService } from '../../core/navigation/navigation.service';
import { TextLinksService } from '../../core/navigation/text-links.service';
import { OrgService } from '../../core/org/org.service';
import { AppLoadingStateService } from '../../core/platform/app-loading-state.service';
import { PlatformService } from '../../core/platform/platform.service';
import { idle } from '../../core/start/idle';
import { GlobalWindowToken } from '../../core/start/tokens';
import { InlineStyleComponentBase } from '../../core/style/inline-style-component.base';
import { StyleStateService } from '../../core/style/style-state.service';
import { MarketingEventsService } from '../../core/marketing/marketing-events.service';
import { PageLoadingComponent } from '../../page/loaders/page-loading.component';
import { BootstrapService } from '../bootstrap/bootstrap.service';
import { OfflinePageComponent } from '../offline-page/offline-page.component';
import { drawerAnimation } from '../side-menu/drawer-animation';
import { SplashAnimationComponent } from '../splash/splash-animation.component';
import { KeyboardHeightService } from './keyboard-height.service';
import { LinkOpenerService } from './link-opener.service';
import { OtherTabService } from './other-tab.service';
import { PageChangesDirective } from './page-changes.directive';
import { pageStyle } from './page-style';

/** A guard has refused the page, or its data could not be had. */
const refusals: unknown[] = [
  NavigationCancellationCode.GuardRejected,
  NavigationCancellationCode.NoDataFromResolver,
];

/** The frame that every screen lives in. */
@Component({
  selector: 'app-root',
  imports: [
    IonApp,
    IonMenu,
    IonRouterOutlet,
    LateDirective,
    OfflinePageComponent,
    PageChangesDirective,
    PageLoadingComponent,
    SplashAnimationComponent,
  ],
  templateUrl: './app-root.component.html',
  styleUrl: './app-root.component.scss',
})
export class AppRootComponent extends InlineStyleComponentBase implements OnInit {
  protected readonly platformService = inject(PlatformService);
  protected readonly appLoadingStateService = inject(AppLoadingStateService);
  protected readonly orgService = inject(OrgService);
  readonly $inlineCss = signal('');
  /**
   * Undefined until the template has been drawn, so reportPage has to cope without it.
   */
  private readonly outlet = viewChild(IonRouterOutlet);
  private readonly bootstrapService = inject(BootstrapService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly injector = inject(Injector);
  private readonly keyboardHeightService = inject(KeyboardHeightService);
  private readonly linkOpenerService = inject(LinkOpenerService);
  private readonly marketingEventsService = inject(MarketingEventsService);
  private readonly metricaService = inject(MetricaService);
  private readonly navigationService = inject(NavigationService);
  private readonly otherTabService = inject(OtherTabService);
  private readonly router = inject(Router);
  private readonly styleStateService = inject(StyleStateService);
  private readonly textLinksService = inject(TextLinksService);

  private readonly globalWindow = inject(GlobalWindowToken);

  /**
   * The import stands inside the function, so the menu's code is asked for on the first call and
   * not with the app's own. Later calls get the module that is loaded already.
   */
  protected readonly fetchSideMenu = async () => {
    await idle(this.globalWindow);
    return (await import('../side-menu/left-menu.component')).LeftMenuComponent;
  };
  /** Fetched only when it is needed: one brand alone asks for the age. */
  protected readonly fetchAgeCheck = async () =>
    (await import('../age-check/check-age-overlay.component')).CheckAgeOverlayComponent;

  constructor() {
    super();
    // Replaces the toolkit's own animation of that name. It has to happen in the constructor:
    // inject() works here, and the template with its menu is drawn only afterwards.
    inject(MenuController).registerAnimation('overlay', drawerAnimation);
  }

  ngOnInit(): void {
    // Before all others that wait for the start: marketing has to hear of the visit before what the page shows.
    void this.bootstrapService.ready(() => this.initRouterEventsSub());
    this.initStyle();
    // Not awaited: the lines below run while the bootstrap is still going on.
    void this.initializeApp();
    this.keyboardHeightService.init();
    // Listens before the bootstrap is through, so that a link arriving early is not missed. The
    // handler itself waits for the start before it follows the link.
    this.linkOpenerService.initUrlOpenSub();
    this.textLinksService.listen();
    recallLostPictures(this.globalWindow.document);
    // The router does not repeat past events, so a refusal that came before this subscription
    // would go unnoticed.
    this.initFirstPageSub();
  }

  private initStyle(): void {
    // takeUntilDestroyed needs the DestroyRef handed to it, since ngOnInit is no injection
    // context.
    this.styleStateService.styleState$
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe((style) => this.$inlineCss.set(pageStyle(style)));
  }

  private async initializeApp(): Promise<void> {
    await this.bootstrapService.ready();
    this.initMainPageLoadedSub();
    if (this.platformService.isWeb) {
      this.linkOpenerService.initWebQueryParamsSub();
      this.otherTabService.watch();
    }
    this.rerenderUpdatedStyles();
  }

  /** The web address may lead nowhere, or into a shop that a guest does not log in for: then no page is open yet. */
  private initFirstPageSub(): void {
    const { events } = this.router;
    // A guard that rejects a shop page, for example, ends in NavigationCancel with GuardRejected,
    // and main() is called. Cancellations with other codes, such as a redirect or a newer
    // navigation, pass by, because another page is on its way. The first NavigationEnd ends the
    // subscription: from then on a refused page leaves the customer on the one that is open.
    events
      .pipe(
        filter(
          (event) =>
            event instanceof NavigationError ||
            (event instanceof NavigationCancel && refusals.includes(event.code)),
        ),
        takeUntil(events.pipe(filter((event) => event instanceof NavigationEnd))),
      )
      .subscribe(() => void this.navigationService.main());
  }

  private initRouterEventsSub(): void {
    // Reports the first page, too, if it is open already.
    if (this.router.navigated) this.reportPage(this.router.url);
    this.router.events.pipe(takeUntilDestroyed(this.destroyRef)).subscribe((event) => {
      if (event instanceof NavigationEnd) this.reportPage(event.url);
      if (event instanceof NavigationError) console.error(event.error);
    });
  }

  private reportPage(url: string): void {
    void this.metricaService.trackOpenPage(url);
    // The state gets its route and title first, and visit() is called last, so that the visit goes
    // with this page and not with the one before.
    const visitor = this.marketingEventsService.getState();
    visitor.setRoute(url || '/main');
    // The top page's title: the pages beneath are still in the document.
    const title = this.outlet()?.getLastRouteView()?.element?.querySelector('ion-title')?.textContent.trim();
    // The title is undefined when the outlet, its view or an ion-title is missing, and an empty
    // string when the heading is blank. The || catches both and falls back to the name that
    // belongs to the address, where ?? would let the blank one through.
    visitor.setTitle(title || this.metricaService.getEventNameByUrl(url));
    this.marketingEventsService.getEvents().visit();
  }

  private initMainPageLoadedSub(): void {
    this.appLoadingStateService.isMainPageLoaded$
      .pipe(filter(Boolean), takeUntilDestroyed(this.destroyRef))
      .subscribe(() => {
        if (!this.platformService.isWeb) void this.updateApp();
      });
  }

  /** Its code is fetched only in a shell, since web pages have no store to update them. */
  private async updateApp(): Promise<void> {
    // The service's class is known only once the import is through, so it can't be injected as a
    // field. The injector kept from construction looks it up afterwards.
    const { AppUpdateService } = await untilDone(() => import('../app-update/app-update.service'));
    await this.injector.get(AppUpdateService).inAppUpdate();
  }

  /** Puts the organisation's style behind those that screens have added since the start. */
  private rerenderUpdatedStyles(): void {
    // Two styles are enough to end this subscription. Later ones still reach $inlineCss through
    // initStyle, which listens until the component is destroyed.
    this.styleStateService.styleState$.pipe(take(2)).subscribe(() => this.loadStyle());
  }
}
