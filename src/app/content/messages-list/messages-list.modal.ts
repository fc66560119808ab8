/*
 * Loads the messages when the sheet opens, and again when the push service or a sent feedback
 * calls for it, and shows them in growing stretches. A successful load replaces the messages,
 * returns to the first stretch, scrolls to the top and reports the unread ones as read. Only the
 * messages and the number of the stretch are set; what is shown, and whether there is more, is
 * computed from them. While the sheet exists, a flag on the push service makes that service send
 * its wish for messages here instead of opening a second sheet.
 */
import {
  Component,
  DestroyRef,
  ElementRef,
  Injector,
  OnDestroy,
  OnInit,
  afterNextRender,
  computed,
  inject,
  input,
  signal,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { map, merge, startWith } from 'rxjs';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
import { ClockService } from '../../core/clock/clock.service';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { MetricsEventKey } from '../../core/metrica/metrics-events';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { PlatformService } from '../../core/platform/platform.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { makeWayAndFollow } from '../../page/navigation-action/make-way-and-follow';
import type { NavigationActionRequest } from '../../page/navigation-action/navigation-action-request';
import { NavigationActionService } from '../../page/navigation-action/navigation-action.service';
import { UnreadMessagesService } from '../../state/unread-messages/unread-messages.service';
import { FeedbackThanksService } from '../feedback/feedback-thanks.service';
import { PushService } from '../push.service';
import { MessageItemComponent } from './message-item.component';
import { type PushMessage, lastMonthMessages, readMessages } from './push-message';

/** Messages that are shown before the customer asks for more. */
const FIRST_MESSAGES = 3;
const SKELETON_HEIGHT = 86;

/** What the organisation and the customer have written to each other. */
@MarketingPageVisit('messages-list-modal')
@Component({
  selector: 'app-messages-list',
  imports: [ErrorPageComponent, MessageItemComponent, SheetComponent, VarTextPipe],
  templateUrl: './messages-list.modal.html',
  styleUrl: './messages-list.modal.scss',
})
export class MessagesListModal implements OnInit, OnDestroy {
  /** The customer has tapped a notification. */
  readonly fromPush = input(false);

  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly authService = inject(AuthService);
  private readonly clockService = inject(ClockService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly feedbackSent$ = inject(FeedbackThanksService).feedbackSent$;
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  private readonly metricaService = inject(MetricaService);
  private readonly navigationService = inject(NavigationService);
  private readonly navigationActionService = inject(NavigationActionService);
  private readonly pushService = inject(PushService);
  private readonly unreadMessagesService = inject(UnreadMessagesService);

  /**
   * Null until the first answer has come, which tells a list still loading from an empty one.
   */
  private readonly $messages = signal<PushMessage[] | null>(null);
  private readonly $lastMonthMessages = computed(() =>
    lastMonthMessages(this.$messages() ?? [], this.clockService.now()),
  );
  /** How far back the customer can read, one tap after another. */
  private readonly $stretches = computed(() => {
    // The month gets a stretch of its own only if it holds more than the newest three. Of 10
    // messages with 5 in the month, the taps lead from 3 to 5 to 10; with 2 in the month, from 3
    // straight to 10.
    const messages = this.$messages() ?? [];
    const month = this.$lastMonthMessages();
    const newest = messages.slice(0, FIRST_MESSAGES);
    return month.length > newest.length ? [newest, month, messages] : [newest, messages];
  });
  private readonly $stretch = signal(0);
  protected readonly $failure = signal<unknown>(null);
  protected readonly $shown = computed(() => this.$messages() && this.$stretches()[this.$stretch()]);
  /**
   * Lengths are enough, as the last stretch holds all messages. If the month already covers them
   * all, the button goes one stretch early. Before the first load both sides are undefined, so
   * nothing more is offered.
   */
  protected readonly $hasMore = computed(() => this.$shown()?.length !== this.$messages()?.length);
  /**
   * As many rows as fit into nine tenths of the height, counted once: a height of 800 gives 720 /
   * 86, rounded down to 8.
   */
  protected readonly skeletons = Array.from(
    { length: Math.floor((inject(PlatformService).height * 0.9) / SKELETON_HEIGHT) },
    (_, row) => row,
  );

  ngOnInit(): void {
    // From here on the push service emits messagesWanted$ instead of opening a list. ngOnDestroy
    // has to take this back, or no tap on a notification would open the list again.
    this.pushService.isMessageComponentOpened = true;
    // True marks a load that the customer has asked for, false one that follows a sent feedback.
    // The difference counts only on failure. startWith brings about the first load.
    merge(this.pushService.messagesWanted$.pipe(map(() => true)), this.feedbackSent$.pipe(map(() => false)))
      .pipe(startWith(true), takeUntilDestroyed(this.destroyRef))
      .subscribe((isWanted) => {
        this.sendMetricaEvents();
        void this.load(isWanted);
      });
  }

  ngOnDestroy(): void {
    this.pushService.isMessageComponentOpened = false;
  }

  protected async load(isWanted = true): Promise<void> {
    // An earlier failure is cleared before the new attempt, not after its success.
    this.$failure.set(null);
    try {
      const answer = await this.apiService.pushNotificationList();
      // If the list was closed meanwhile, its messages haven't been read.
      if (this.destroyRef.destroyed) return;
      // Stands inside the try, so that an error thrown while reading is treated like a failed
      // request.
      const messages = readMessages(answer);
      this.$messages.set(messages);
      this.$stretch.set(0);
      // Waits until the new messages are drawn, as the scroll position belongs to the rendered
      // content. The injector is passed because after an await there is no injection context.
      afterNextRender(() => this.showNewest(), { injector: this.injector });
      void this.markUnreadMessagesAsRead(messages);
    } catch (failure) {
      // Otherwise an alert could appear over whatever the customer is doing after closing the
      // list.
      if (this.destroyRef.destroyed) return;
      if (!this.$messages()) this.$failure.set(failure);
      // The messages on the screen stay. The customer is told when he has asked for new ones.
      else if (isWanted) await this.alertService.error(failure);
    }
  }

  protected showLastMessages(): void {
    // Counts on being called only while $hasMore is true: the index has no upper bound of its own,
    // and beyond the last stretch $shown has no list.
    this.$stretch.update((stretch) => stretch + 1);
  }

  protected leaveFeedback(): void {
    void this.navigationService.openFeedbackAddModal();
  }

  /** Closes all sheets first: what the message's button opens would lie beneath them. */
  protected closeAndAct(request: NavigationActionRequest): Promise<void> {
    // Both steps are passed as functions, so that their order can depend on the action. For
    // url_external the action starts before the closing, while the browser still ties the new
    // window to the tap.
    return makeWayAndFollow(
      request.action,
      () => this.navigationService.closeAllModals(),
      () => this.navigationActionService.doAction(request),
    );
  }

  /** New messages stand at the top, above those that the customer was reading. */
  private showNewest(): void {
    // The element is found by its class, which has to stay in step with the sheet's markup.
    this.host.querySelector('.sheet-content')!.scrollTop = 0;
  }

  private async markUnreadMessagesAsRead(messages: readonly PushMessage[]): Promise<void> {
    const ids = messages.filter(({ id, read }) => id && !read).map(({ id }) => id);
    try {
      // Without unread messages or without a token there is nothing to send, yet the count still
      // goes to zero. The await matters: if the request fails, the count is left as it is.
      if (ids.length && this.authService.getToken()) await this.apiService.pushNotificationsRead(ids);
      this.unreadMessagesService.setUnreadToZero();
    } catch (failure) {
      // The messages count as unread once more, which does no harm.
      console.error('[MessagesListModal] read messages', failure);
    }
  }

  private sendMetricaEvents(): void {
    const { events } = this.metricaService;
    void this.metricaService.event(events[MetricsEventKey.ModalMessagesList]);
    if (this.fromPush()) void this.metricaService.event(events[MetricsEventKey.EventPushClick]);
  }
}
