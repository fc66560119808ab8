/*
 * Turns the raw status data into a ladder of groups and shows it in a sheet. $status passes the
 * inputs, the dictionary and the current time through initGroups, and the values about keeping a
 * status are derived from its result. The organisation's own words and styles take another path,
 * from $statusDataInfo, and do not touch the ladder. marksOf gives the template the class names
 * for a row. Once the first render is done, the customer's own step is scrolled into view and the
 * visit is reported.
 */
import {
  AfterViewInit,
  Component,
  ElementRef,
  afterNextRender,
  computed,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { ClockService } from '../../core/clock/clock.service';
import { MarketingEventsService } from '../../core/marketing/marketing-events.service';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { OrgService } from '../../core/org/org.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { OwnCssDirective } from '../../core/style/own-css.directive';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import type { StatusTransitionData } from '../../state/main-page/main-page.records';
import { StatusLeftoverComponent } from '../status/leftover.component';
import { type LoyaltyStatusGroup, initGroups, isKeepShown } from '../status/loyalty-status';
import type { StatusDataInfo } from '../status/status-data-info';

/** The names by which organisations give steps a look of their own, for each part of a row. */
type StepMarks = Partial<Record<'step' | 'discount' | 'name' | 'terms', string>>;

/**
 * One string may carry several class names, separated by spaces. A part that is left out, such as
 * the discount here, gets no mark of its own.
 */
const passed: StepMarks = {
  step: 'passed status-map__discount-step_previous status-map__stick_previous-group before-current-dot',
  name: 'status-map__section-name_previous-group previous-group',
  terms: 'status-map__terms_previous-group',
};
const current: StepMarks = {
  step: 'status-map__discount-step_current',
  discount: 'status-map-item__discount-current',
  name: 'status-map__section-name_current-group current-group',
  terms: 'status-map__terms_current-group status-map-item__number-current',
};

/** All loyalty statuses with the customer's own among them, or what his organisation tells in place of that. */
@MarketingPageVisit('profile-status-modal')
@Component({
  selector: 'app-profile-status-modal',
  imports: [OwnCssDirective, SheetComponent, StatusLeftoverComponent, VarTextPipe],
  templateUrl: './profile-status.modal.html',
  styleUrl: './profile-status.modal.scss',
})
export class ProfileStatusModal implements AfterViewInit {
  readonly $statusData = input<StatusTransitionData>();
  readonly $statusDataInfo = input<StatusDataInfo>();
  readonly $currentGroup = input('');

  private readonly clockService = inject(ClockService);
  private readonly marketingEventsService = inject(MarketingEventsService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly ladder = viewChild<ElementRef<HTMLElement>>('ladder');

  /**
   * initGroups runs again when an input changes, so what is derived from the ladder below follows
   * without any subscription.
   */
  protected readonly $status = computed(() =>
    initGroups(this.$statusData(), this.$currentGroup(), this.variablesStateService, this.clockService.now()),
  );
  /** This client's customers read what keeps them from falling back. */
  protected readonly isVaskeline = inject(OrgService).isVaskeline;
  protected readonly $keepLeftovers = computed(() =>
    this.isVaskeline ? this.$status().prevGroupLeftovers : this.$status().keepGroupLeftovers,
  );
  /**
   * With this client an empty ladder hides the block even if the status is already saved. Once
   * there are steps, a saved status or a single leftover is enough to show it. Elsewhere the
   * shared isKeepShown decides, as it does for the status block on the profile.
   */
  protected readonly $isKeepShown = computed(() => {
    const { groupsList, isCurrentStatusSaved } = this.$status();
    if (!this.isVaskeline) return isKeepShown(this.$status());
    return groupsList.length > 0 && (isCurrentStatusSaved || this.$keepLeftovers().length > 0);
  });
  /**
   * One filled field of the three is enough. Empty strings count as missing, and so does the whole
   * record while the input is undefined.
   */
  protected readonly $hasOwnWords = computed(() => {
    const { header_text, chain_image_url, additional_info_text } = this.$statusDataInfo() ?? {};
    return !!(header_text || chain_image_url || additional_info_text);
  });
  /** Most organisations have none, which is nothing to warn of. */
  protected readonly $note = computed(() => {
    // The value found under a path need not be a string, hence the type checks below. A title
    // without a description, or the reverse, gives null and not half a note.
    const text = (key: string) =>
      this.variablesStateService.getVariableByPath(key, this.variablesStateService.getVariables());
    const [title, description] = [text('group.title'), text('group.description')];
    return typeof title === 'string' && typeof description === 'string' && title && description
      ? { title, description }
      : null;
  });
  /**
   * Parts that are no strings are dropped. "color: red;" and "margin: 0;" become ".element {
   * color: red;margin: 0; }", while two missing parts leave the empty string, so that no empty
   * rule is made.
   */
  protected readonly $css = computed(() => {
    const { header_custom_css: header, additional_info_custom_css: more } = this.$statusDataInfo() ?? {};
    const css = [header, more].filter((part) => typeof part === 'string').join('');
    // As a rule for the element, so that they outweigh the app's.
    return css && `.element { ${css} }`;
  });

  constructor() {
    // The ladder has to be in the DOM before it can be searched, so this waits for the first
    // render. Where there is no ladder or no current step nothing happens, and "nearest" leaves a
    // step that is already visible where it is.
    afterNextRender(() =>
      this.ladder()?.nativeElement.querySelector('[aria-current]')?.scrollIntoView({ block: 'nearest' }),
    );
  }

  /** Marketing counts one client's visits under a name of their own. */
  ngAfterViewInit(): void {
    const client = this.isVaskeline ? 'vaskeline' : 'default';
    this.marketingEventsService.getEvents().visit(`${client}-profile-status-modal`);
  }

  /**
   * The current step is tested first, so it wins if both flags are set. Steps that lie ahead get
   * an empty object and with it no marks.
   */
  protected marksOf({ isCurrent, beforeCurrent }: LoyaltyStatusGroup): StepMarks {
    if (isCurrent) return current;
    return beforeCurrent ? passed : {};
  }
}
