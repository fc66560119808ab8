/*
 * Checks NavigationService against the real router and real Ionic sheets: which addresses its
 * methods lead to, which ones it hands to the launcher, and when a sheet may close. Only the
 * sheet's content is a plain test component, registered under the name of the payment sheet.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { AppLauncherPlugin } from '../platform/browser.plugin';
import { MODAL_REGISTRY } from './modal-registry';
import { NavigationService } from './navigation.service';
import { PATIENCE } from '../../../testing/patience';

@Component({ selector: 'app-test-sheet', template: 'a sheet' })
class TestSheet {}

const fetchSheet = async () => TestSheet;
/**
 * Finds a sheet only once it carries the class of a shown one, and gives null until then.
 */
const shownSheet = () => document.querySelector<HTMLIonModalElement>('ion-modal.show-modal');

describe('NavigationService', () => {
  let navigationService: NavigationService;

  // The route for any path has no component, so every address is accepted and its text can be
  // compared without drawing a page.
  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ useSetInputAPI: true, animated: false }),
        provideRouter([{ path: '**', children: [] }]),
        {
          provide: MODAL_REGISTRY,
          useValue: { ShopPaymentModal: fetchSheet },
        },
      ],
    });
    navigationService = TestBed.inject(NavigationService);
  });

  // Sheets are drawn into the document itself, so one left open would be found by the next case.
  afterEach(() => navigationService.removeAllModals());

  // Each row holds the expected address and the call that leads there; query and fragment have to
  // match to the letter.
  it.each<[string, (navigation: NavigationService) => Promise<void>]>([
    ['/shop/category-list?isScrollToCategory=true&categoryId=7', (to) => to.shopCategoryList('7')],
    ['/shop/category-list?isScrollToCategory=false', (to) => to.shop()],
    ['/sale_point/list?openList=false&mode=default', (to) => to.salePointList()],
    ['/profile/view#cards', (to) => to.profileView('cards')],
    ['/profile/view?isEditProfile=true#addresses', (to) => to.profileEditAndScrollBottom('addresses', true)],
    ['/social/earn_bonus_item/post/12', (to) => to.socialEarnBonusItem('post', '12')],
  ])('goes to %s', async (url, go) => {
    await go(navigationService);
    expect(TestBed.inject(Router).url).toBe(url);
  });

  it('hands addresses on, but none that a browser would run as a part of this page', async () => {
    const openUrl = vi.spyOn(TestBed.inject(AppLauncherPlugin), 'openUrl').mockResolvedValue(undefined);
    // Both addresses take the same way, but only the phone number may reach the launcher. The
    // script address is dropped without an error.
    await navigationService.externalUrl('javascript:alert(1)');
    await navigationService.externalUrl('tel:+79001112233');
    expect(openUrl.mock.calls).toEqual([[{ url: 'tel:+79001112233' }]]);
  });

  it('holds the payment sheet while it is locked', async () => {
    // The sheet is fetched and shown in its own time, so the case does not wait for this call but
    // polls for the element.
    void navigationService.openShopPaymentModal({});
    const payment = await vi.waitUntil(shownSheet, PATIENCE);
    // While the lock is on, `closeModal` returns and leaves the sheet in the document. The same
    // call removes it after the lock is lifted, which shows that the lock alone held it.
    navigationService.setModalIsCanDismissValue(false);
    await navigationService.closeModal();
    expect(payment.isConnected).toBe(true);
    navigationService.setModalIsCanDismissValue(true);
    await navigationService.closeModal();
    expect(payment.isConnected).toBe(false);
  });
});
