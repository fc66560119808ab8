/*
 * Lets a customer choose a receiver, by typing or by tapping a contact, and give him an amount of
 * bonuses. Typed text filters the contacts and goes to PhoneCountriesService; the number that it
 * makes out goes to ReceiverStateService. The $receiver signal from there decides the message, the
 * highest amount and whether giving is allowed. GiftService sends the gift, which ends in a
 * success alert and the main page, or in another look-up of the same number. A change of number
 * empties the amount, so it does not carry over to somebody else.
 */
import {
  Component,
  DestroyRef,
  ElementRef,
  OnInit,
  computed,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { filter, map, skip } from 'rxjs';
import { ApiService } from '../../core/api/api.service';
import { readBuyer } from '../../core/api/records/buyer-info';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { PhoneCountriesService } from '../../core/phone/phone-countries.service';
import { phoneText } from '../../core/phone/phone-text';
import { fillBonuses } from '../../core/texts/fill-bonuses';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { ValidateService } from '../../core/validation/validate.service';
import { growingList } from '../../page/growing-list/growing-list';
import { PageHeaderComponent } from '../../page/page-header/page-header.component';
import { MainPageUpdateStateService } from '../../state/main-page/main-page-update-state.service';
import { type Contact, ContactsService } from './contacts.service';
import { findContacts } from './find-contacts';
import { readGiftTerms } from './gift-terms';
import { GiftService } from './gift.service';
import { ReceiverStateService } from './receiver-state.service';

/** iPhones let their owner show an app only some of his contacts. */
const mayReadContacts = (permission: string) => permission === 'granted' || permission === 'limited';

/** Gives some of the customer's bonuses to a friend out of his phone book, or to a number that he types. */
@Component({
  selector: 'app-present-bonus',
  imports: [IonContent, IonFooter, PageHeaderComponent, VarTextPipe],
  providers: [ReceiverStateService],
  templateUrl: './present-bonus.page.html',
  styleUrl: './present-bonus.page.scss',
})
export class PresentBonusPage implements OnInit {
  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly contactsService = inject(ContactsService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly giftService = inject(GiftService);
  private readonly mainPageUpdateStateService = inject(MainPageUpdateStateService);
  private readonly navigationService = inject(NavigationService);
  private readonly phoneCountriesService = inject(PhoneCountriesService);
  private readonly receiverStateService = inject(ReceiverStateService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly validateService = inject(ValidateService);

  private readonly end = viewChild<ElementRef<HTMLElement>>('end');
  private readonly phoneField = viewChild<ElementRef<HTMLInputElement>>('phone');

  /** A name or a number, as it stands in the field. */
  protected readonly $inputPhone = signal('');
  /**
   * Set by a tap on a contact and emptied by friendChange, so typing after a tap brings the search
   * back.
   */
  private readonly $chosen = signal<Contact | null>(null);
  protected readonly $fullContactList = signal<readonly Contact[] | null>(null);
  /**
   * Undefined until the first status arrives, so the template can tell "not known yet" from
   * "blocked".
   */
  protected readonly $isPermissionBlocked = toSignal(
    this.contactsService.contactPermissionStatus$.pipe(map(({ contacts }) => !mayReadContacts(contacts))),
  );
  /** Why he has nothing to give, whoever it may be for. */
  protected readonly $hindrance = signal('');

  protected readonly $receiver = this.receiverStateService.$receiver;
  /**
   * A tapped contact ends the search even if no receiver could be made of his number; $message
   * then says that he cannot be given anything.
   */
  protected readonly $isSearching = computed(() => !this.$receiver() && !this.$chosen());
  /**
   * Until the list is loaded, or if it never is, the search runs over an empty one.
   */
  private readonly $found = computed(() => findContacts(this.$fullContactList() ?? [], this.$inputPhone()));
  protected readonly $contactList = growingList(this.$found, this.end);
  /**
   * The tapped contact goes first, since two contacts may share a number. A typed number gets a
   * name only if it equals a contact's phone exactly; otherwise this is undefined and presentBonus
   * names the friend by his number.
   */
  protected readonly $name = computed(() => {
    const phone = this.$receiver()?.phone;
    return (this.$chosen() ?? this.$fullContactList()?.find((contact) => contact.phone === phone))?.name;
  });

  protected readonly $bonusText = signal('');
  /**
   * bonusChange leaves nothing but digits in the text, so this does not become NaN.
   */
  private readonly $bonus = computed(() => Number(this.$bonusText()));
  private readonly $ownPhone = signal('');
  /**
   * Until checkMyNumber has found the customer's own number, no receiver counts as himself.
   */
  private readonly $isOwnPhone = computed(
    () => !!this.$ownPhone() && this.$receiver()?.phone === this.$ownPhone(),
  );
  /**
   * Stays true while a known customer is looked up again, because lookUp keeps his status and
   * limits until the new answer is there.
   */
  protected readonly $canPresent = computed(() => {
    const receiver = this.$receiver();
    return (
      receiver?.status === 'customer' &&
      !this.$isOwnPhone() &&
      receiver.purchaseExists &&
      receiver.maxBonus > 0
    );
  });
  /**
   * The limit itself may be given: with a maxBonus of 100, 100 passes and 101 is too much. Without
   * a receiver the limit is 0, so no positive amount passes.
   */
  protected readonly $isTooMuch = computed(() => this.$bonus() > (this.$receiver()?.maxBonus ?? 0));
  protected readonly $isBonusCorrect = computed(() => this.$bonus() > 0 && !this.$isTooMuch());
  protected readonly $isGiving = this.giftService.$isGiving;

  /** What there is to say about the number in the field. */
  protected readonly $message = computed(() => {
    // The order of the checks is the order of importance. A check of the last gift hides whatever
    // is known of the number. For a customer, the reasons against giving come first, so the text
    // with the limit appears only when $canPresent holds.
    const receiver = this.$receiver();
    const text = (key: string) => this.variablesStateService.getVariable(key);
    if (this.giftService.$isChecking()) return 'Проверяем, дошёл ли прошлый подарок. Это займёт до минуты';
    switch (receiver?.status) {
      case undefined:
        return this.$chosen() ? 'На этот номер подарить бонусы нельзя' : '';
      case 'asking':
        return text('global.loadingMessage');
      case 'invited':
        return text('present-bonus.referral-status-text.not-install-app');
      case 'stranger':
        return text('present-bonus.referral-status-text.not-found');
      case 'failed':
        return 'Не получилось проверить этот номер';
      case 'customer':
        if (this.$isOwnPhone()) return 'Это ваш номер. Выберите, кому подарить бонусы';
        if (!receiver?.purchaseExists) return text('present-bonus.deny-purchase.text');
        if (receiver.maxBonus <= 0) return text('presentBonus.errorMessage.notEnoughBonus');
        return fillBonuses(text('presentBonus.errorMessage.maxBonus'), receiver.maxBonus);
    }
  });

  ngOnInit(): void {
    // Neither of the two is waited for: the field can be used while the contacts and the
    // customer's own number are still being fetched.
    void this.subscribeContactPermission();
    this.checkMyNumber().catch((error: unknown) =>
      // Looking up the receiver tells the customer the same.
      console.warn('[PresentBonus] own number', error),
    );
  }

  /** Leaves the text as it is typed: in a new format, the next digit could make it somebody else's number. */
  protected friendChange(text: string): void {
    this.$chosen.set(null);
    this.$inputPhone.set(text);
    // Undefined, when the text makes no whole number, takes the receiver away again.
    this.setReceiver(this.phoneCountriesService.wholeNumber(text));
  }

  /** Before he names the amount, he reads which number was understood. */
  protected showWholeNumber(): void {
    const phone = this.$receiver()?.phone;
    // Writes the signal directly instead of calling friendChange, which would empty $chosen.
    if (phone) this.$inputPhone.set(this.phoneText(phone));
  }

  protected chooseContact(contact: Contact): void {
    // The order matters. friendChange empties $chosen, so the contact is set after it. lookUp puts
    // the number into $receiver before its first await, so showWholeNumber already finds it there.
    this.friendChange(`+${contact.phone}`);
    this.$chosen.set(contact);
    this.showWholeNumber();
  }

  protected chooseAnother(): void {
    this.friendChange('');
    this.phoneField()?.nativeElement.focus();
  }

  protected askAgain(): void {
    // Goes straight to lookUp, since setReceiver does nothing for a number that has not changed.
    void this.receiverStateService.lookUp(this.$receiver()?.phone);
  }

  protected bonusChange(field: HTMLInputElement): void {
    this.$bonusText.set(field.value.replace(/\D/g, ''));
    // Typing "12a" after "12" leaves the signal at "12". A binding sees no change then and would
    // let the letter stand, so the field is written by hand.
    field.value = this.$bonusText();
  }

  protected inviteFriend(): void {
    void this.navigationService.inviteFriend();
  }

  protected async presentBonus(): Promise<void> {
    const receiver = this.$receiver();
    if (!receiver || !this.$canPresent() || !this.$isBonusCorrect()) return;
    const { phone } = receiver;
    const friend = this.$name() ?? this.phoneText(phone);
    // The phone and the name are read before the wait, so they are those of the receiver whom the
    // customer saw when he tapped.
    const writtenOff = await this.giftService.give({ phone, friend, amount: this.$bonus() });
    // Compared with undefined and not just tested for truth, so a result of 0 would still count as
    // a gift that went through.
    if (writtenOff !== undefined) return this.finish(writtenOff);
    // No amount came back, which does not prove that the balance is as it was.
    this.mainPageUpdateStateService.balanceMayHaveChanged$.next();
    // Asked again, since the customer may have fewer bonuses to give now.
    if (!this.destroyRef.destroyed) await this.receiverStateService.lookUp(phone);
  }

  protected phoneText(phone: string): string {
    // The bare name is the imported function; the method of the same name is reached only through
    // "this".
    return phoneText(phone, this.validateService.countries);
  }

  private async finish(writtenOff: number): Promise<void> {
    // Emptied, so that a second tap before the main page opens gives nothing.
    this.$bonusText.set('');
    // Not waited for, so the main page opens while the alert is still showing.
    void this.alertService.alert(
      this.variablesStateService.getVariable('presentBonus.successAlert.header'),
      fillBonuses(this.variablesStateService.getVariable('presentBonus.successAlert.text'), writtenOff),
    );
    // Not if the customer has left the page meanwhile.
    if (!this.destroyRef.destroyed) await this.navigationService.main();
    // Told even when the customer has left, because the bonuses are gone from his balance either
    // way.
    this.mainPageUpdateStateService.balanceMayHaveChanged$.next();
  }

  private async subscribeContactPermission(): Promise<void> {
    // First, since reading the list asks the customer for the permission if he hasn't decided yet.
    await this.loadContactList();
    // Without an answer he can still type a number.
    await this.contactsService.checkPermissions().catch(() => undefined);
    // The waits above may outlast the page, and then there is nothing left to keep the list fresh
    // for.
    if (this.destroyRef.destroyed) return;
    // The list has just been read, so the first status is passed over. A later one that allows
    // reading, say after a switch from denied to granted, loads the list again.
    this.contactsService.contactPermissionStatus$
      .pipe(
        skip(1),
        filter(({ contacts }) => mayReadContacts(contacts)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe(() => void this.loadContactList());
  }

  private async loadContactList(): Promise<void> {
    const list = await this.contactsService.getContactList();
    // The sort works in place: the array that the service handed over is itself reordered and then
    // kept in the signal.
    this.$fullContactList.set(list.sort((one, other) => (one.name > other.name ? 1 : -1)));
  }

  private async checkMyNumber(): Promise<void> {
    const buyer = readBuyer(await this.apiService.buyerInfo());
    const phone = this.validateService.cleanUp(buyer.phone);
    if (!phone) return;
    // Set before the next request, so his own number is recognised even if that request fails.
    this.$ownPhone.set(phone);
    // Asked for his own number, this tells what stands in his way before any friend is chosen.
    const { max_bonus, purchase_exists } = readGiftTerms(await this.apiService.maxBonusForPresent(phone));
    // The missing purchase goes first: without one, a max_bonus of 50 still gives
    // "onePurchaseToGift". With a purchase, 0 gives "notEnoughBonus" and 50 gives null, so no
    // hindrance is shown.
    const key = !purchase_exists ? 'onePurchaseToGift' : max_bonus > 0 ? null : 'notEnoughBonus';
    if (key) this.$hindrance.set(this.variablesStateService.getVariable(`presentBonus.errorMessage.${key}`));
  }

  private setReceiver(phone: string | undefined): void {
    // The same number in another format keeps the amount and costs no request. Typing a name does
    // the same, as undefined equals the missing phone of no receiver.
    if (phone === this.$receiver()?.phone) return;
    // The amount was meant for somebody else. The button now stands where the name was, so a second tap would send it.
    this.$bonusText.set('');
    void this.receiverStateService.lookUp(phone);
  }
}
