/*
 * Turns the action records of a widget's elements into page changes, closing, links, registrations
 * and reports to the tracking service. Taps arrive in onButtonClick, which also carries out what
 * follows a registration or a wait for a photo; cancelling, timers, hovering and shown pages have
 * entries of their own. Reports all pass through one method that depends on the widget's mode.
 * State kept between calls is small: two flags for work under way, and the gamification ids, which
 * are used up by the first prize page.
 */
import { getBridge } from '../constants/addresses';
import { InputElementName } from '../enums/input-element-name';
import { LONGEST_MS } from '../reading/readers';
import type { ButtonProps, ZkButtonProps } from '../records/action-props';
import type { ButtonAction, CancelAction, HoverAction, TimerEndAction } from '../records/actions';
import type { PageToggle, WidgetDataEntry } from '../records/widget-events';
import { fillPlaceholders } from '../services/fill-placeholders';
import { readLink } from '../services/read-link';
import type { WidgetsTrackService } from '../services/widgets-track.service';
import { type LeadRegistrationRequest, registerNewUser } from '../services/zk-api.service';
import { ButtonElementComponent } from './elements/button-element.component';
import { FieldElementComponent } from './field-element.component';
import type { WidgetComponent, WidgetOptions } from './widget.component';

const WAITING = 'Подождите...';
/** Actions that tell marketing all that was filled in. */
const sending: string[] = ['submit', 'submitAndPage', 'gamificationPage'] satisfies ButtonAction['type'][];

/** What taps, timers and pages that come to light set going in a widget. */
export class WidgetActions {
  /** A registration is under way: a second one must not begin. */
  isRegistering = false;
  /** The tapped button waits for a photo that is still being read. */
  private isWaiting = false;
  private readonly widget: WidgetComponent;
  private readonly options: WidgetOptions;
  /**
   * Copied from the options because goToPrize clears both after use, while the options stay as
   * they were given.
   */
  private gamificationId: string | undefined;
  private gamificationPageId: string | undefined;

  constructor(widget: WidgetComponent, options: WidgetOptions) {
    this.widget = widget;
    this.options = options;
    this.gamificationId = options.gamificationId;
    this.gamificationPageId = options.gamificationPageId;
  }

  onButtonClick(action: ButtonAction): void {
    const { widget } = this;
    const { type, pageId, widgetHash: hash, closeAfter, pages } = action;
    // Tested before the switch, so that validation and the report come only after the photo has
    // been read. Actions outside the list don't wait.
    if (widget.reading && sending.includes(type)) return void this.clickWhenRead(action, widget.reading);
    switch (type) {
      case 'submit':
        if (!widget.validateData(true)) return;
        this.trackClick();
        this.trackSubmit();
        return void widget.close();
      case 'submitAndPage':
        if (!widget.validateData(true)) return;
        this.trackClick();
        this.trackSubmit();
        return this.goTo(pageId, closeAfter);
      case 'gamificationPage':
        // Unlike the other cases, this one leaves the tracking to goToPrize.
        if (widget.validateData(true)) this.goToPrize(closeAfter);
        return;
      case 'link':
        this.trackClick();
        // Values are encoded as they are filled in, so an "&" or a space typed by a customer can't
        // break the address apart.
        return this.openLink(fillPlaceholders(action.link, widget.data.entries, encodeURIComponent));
      case 'next':
        this.trackClick();
        return void widget.close({ hash, pageId });
      case 'cancel':
        this.trackCancel();
        return void widget.close();
      case 'page':
        this.trackClick();
        return this.goTo(pageId, closeAfter);
      case 'randomPage':
        // An empty list ends here, before validation. Math.random() stays below 1, so the index
        // can't pass the end: with 3 pages, 0.99 gives 2.
        if (!pages.length || !widget.validateData(true)) return;
        this.trackClick();
        return this.goTo(pages[Math.floor(Math.random() * pages.length)], closeAfter);
      default:
        warnOfAction(type);
    }
  }

  /**
   * Holds a sending action back until the photo is read, then runs it through onButtonClick again,
   * which validates the finished value. Further taps during the wait are dropped.
   */
  private async clickWhenRead(action: ButtonAction, reading: Promise<unknown>): Promise<void> {
    const { widget } = this;
    if (this.isWaiting) return;
    this.isWaiting = true;
    const pageId = widget.currentPageId;
    // Compares the action by identity: the button is found only if it holds this very object, not
    // an equal copy. Without a match the wait goes on, just without a label.
    const button = widget.elements.find(
      (element) => element instanceof ButtonElementComponent && element.props.buttonAction === action,
    ) as ButtonElementComponent | undefined;
    button?.setLabel(WAITING);
    await reading;
    button?.setLabel();
    // Must be reset before the action is repeated: if another photo is being read by then, the
    // repeated call has to be able to wait anew.
    this.isWaiting = false;
    // Only if the customer is still on the same page.
    if (widget.isOpen && widget.currentPageId === pageId) this.onButtonClick(action);
  }

  /**
   * A 'next' without a following widget closes just as a plain cancel does.
   */
  onCancelClick({ type, next, closeAfter }: CancelAction): void {
    this.trackCancel();
    if (type === 'page') this.goTo(next, closeAfter);
    else void this.widget.close(type === 'next' && next ? { hash: next } : undefined);
  }

  onTimerEnd({
    type,
    pageId,
    widgetHash: hash,
    needTrack,
    elementPageId,
  }: TimerEndAction & { elementPageId: string }): void {
    const { widget } = this;
    // The customer has left the timer's page before it ended.
    if (elementPageId !== widget.currentPageId) return;
    // Reported before the action, while the widget still stands on the timer's page.
    if (needTrack) this.track((service) => service.trackTimerEnd(widget.showId, [widget.data.last]));
    if (type === 'page') void widget.changePage(pageId);
    else if (type === 'next') void widget.close({ hash, pageId });
    else if (type === 'cancel') void widget.close();
    else warnOfAction(type);
  }

  /**
   * The target of 'page' is in endpoint; pageId belongs to 'next', the only type here that counts
   * as a click.
   */
  onHoverAction({ type, endpoint, widgetHash: hash, pageId }: HoverAction): void {
    if (type === 'page') return void this.widget.changePage(endpoint);
    if (type !== 'next') return warnOfAction(type);
    this.trackClick();
    void this.widget.close({ hash, pageId });
  }

  /** Some pages send the form by being seen: the result of a quiz. */
  onPageShowed({ pageId }: PageToggle): void {
    const { widget } = this;
    const buttons = widget.elements.filter(
      ({ props }) => props.pageId === pageId && (props as ButtonProps).buttonActionShow?.type,
    );
    // Being shown counts as a click on these buttons, so their entries join the real clicks in the
    // submission. The list is made anew and widget.data.clicks stays untouched.
    const clicks = [...widget.data.clicks, ...buttons.map((button) => button.getDataProps())];
    const submit = () => this.trackSubmit(this.gamificationId, clicks);
    for (const { props } of buttons) {
      const { type } = (props as ButtonProps).buttonActionShow;
      if (type !== 'submit') warnOfAction(type);
      else if (widget.reading) void widget.reading.then(submit);
      else submit();
    }
  }

  /**
   * Which of the two actions follows is known only after the server's answer, so it is enough that
   * either of them may need a window.
   */
  onZkButtonClick(button: ZkButtonProps): Promise<void> {
    const register = () => this.register(button);
    const { siteWindow } = getBridge();
    const mayLeadAway = [button.zkButtonActionRegistered, button.zkButtonActionExists].some(
      (action) => action?.type === 'link' && readLink(action.link)?.needsWindow,
    );
    return siteWindow && mayLeadAway ? siteWindow.openDuring(register) : register();
  }

  private async register(button: ZkButtonProps): Promise<void> {
    const { widget } = this;
    this.isRegistering = true;
    widget.setDisabledAndLabel(true, WAITING);
    const { success, already_registered } = await registerNewUser(this.readLead(button));
    // Cleared before the check for a closed widget, or closing during the request would leave the
    // flag set for good.
    this.isRegistering = false;
    if (!widget.isOpen) return;
    widget.setDisabledButton();
    if (!success) return widget.say('Произошла ошибка! Пожалуйста, попробуйте позже.', button);
    const action = already_registered ? button.zkButtonActionExists : button.zkButtonActionRegistered;
    // Goes the way of a tap, with the same validation and tracking as that type of action has on a
    // button.
    if (action) this.onButtonClick(action);
  }

  private readLead({ buyerGroup, registrationChannel }: ZkButtonProps): LeadRegistrationRequest {
    // Keyed by field name: where two fields share a name, the later one counts.
    const fields = new Map(
      this.widget.inputs
        .filter((input): input is FieldElementComponent => input instanceof FieldElementComponent)
        .map((input) => [input.props.name, input.getText()]),
    );
    const names = [InputElementName.FIRST_NAME, InputElementName.LAST_NAME].map(
      (name) => fields.get(name) ?? '',
    );
    // The phone keeps its digits only: "+1 (23) 45" becomes "12345". An empty phone or birth date
    // turns into undefined, and a missing first or last name leaves no stray space, thanks to the
    // trim.
    return {
      phone: fields.get(InputElementName.PHONE)?.replace(/\D/g, '') || undefined,
      buyer_group_id: buyerGroup.id,
      sale_point_id: registrationChannel.id,
      name: names.join(' ').trim(),
      birth_date: fields.get(InputElementName.BIRTH_DATE) || undefined,
      organization_id: this.options.props.zkOrganizationId,
    };
  }

  private openLink(address: string): void {
    const link = readLink(address);
    // An address that can't be read opens nothing, and the widget doesn't make way either.
    if (!link) return;
    const { siteWindow } = getBridge();
    if (siteWindow && link.needsWindow) siteWindow.open(link.href);
    else window.open(link.href, link.needsWindow ? '_blank' : '_self', 'noopener');
    this.widget.makeWayFor(link);
  }

  /**
   * The page change isn't awaited, so the seconds until closing count from its start.
   */
  private goTo(pageId: string, closeAfter: number): void {
    void this.widget.changePage(pageId);
    this.closeLater(closeAfter);
  }

  /** A game's prize has a page of its own, which is shown once. */
  private goToPrize(closeAfter: number): void {
    this.trackClick();
    this.widget.modesManager({
      onBasic: () => {
        // Has to come before the ids are cleared below, or the submission would lack its
        // gamificationId. A later tap still submits, but without the id and without the prize
        // page.
        this.trackSubmit(this.gamificationId);
        if (this.gamificationId && this.gamificationPageId) {
          void this.widget.changePage(this.gamificationPageId);
          this.gamificationId = this.gamificationPageId = undefined;
        }
        this.closeLater(closeAfter);
      },
      onDefault: () => void this.widget.close(),
    });
  }

  private closeLater(seconds: number): void {
    // Zero or less means that the widget stays open; 5 closes it after 5000 ms. The cap matters
    // because browsers run a setTimeout beyond 2^31 - 1 ms almost at once.
    if (seconds > 0) setTimeout(() => void this.widget.close(), Math.min(seconds * 1000, LONGEST_MS));
  }

  private trackClick(): void {
    const { showId, data } = this.widget;
    this.track((service) => service.trackButtonClick(showId, [data.last]));
  }

  private trackCancel(): void {
    const { showId, data } = this.widget;
    this.track((service) => service.trackButtonCancel(showId, [data.last]));
  }

  private trackSubmit(gamificationId?: string, clicks?: WidgetDataEntry[]): void {
    const { showId, data } = this.widget;
    this.track((service) => service.trackSubmit(showId, data.submission(clicks), gamificationId));
  }

  /** Tells marketing, but not of previews. */
  private track(report: (service: WidgetsTrackService) => void): void {
    const send = () => report(this.options.widgetsTrackService);
    this.widget.modesManager({ onBasic: send, onStatic: send });
  }
}

/**
 * An unknown type is only logged, so a record with an action that this code doesn't know leaves
 * the widget as it stands.
 */
function warnOfAction(type: string | undefined): void {
  console.warn(`Action of type "${type}" is not implemented`);
}
