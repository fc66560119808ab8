import { Component, computed, inject } from '@angular/core';
import { ClockService } from '../../core/clock/clock.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { ProfileStateService } from '../profile-state.service';
import { StatusLeftoverComponent } from './leftover.component';
import { initGroups, isKeepShown } from './loyalty-status';

/** The customer's loyalty status, how long it lasts and what the next one takes. A tap shows all statuses. */
@Component({
  selector: 'app-dynamic-statuses',
  imports: [StatusLeftoverComponent, VarTextPipe],
  templateUrl: './dynamic-statuses.component.html',
  styleUrl: './dynamic-statuses.component.scss',
})
export class DynamicStatusesComponent {
  private readonly clock = inject(ClockService);
  private readonly navigation = inject(NavigationService);
  private readonly profile = inject(ProfileStateService);
  private readonly texts = inject(VariablesStateService);

  protected readonly $status = computed(() =>
    initGroups(
      // The main page tells the same, for when the status data could not be loaded.
      (this.profile.$statusData() ?? this.profile.$mainPageData())?.client_group_transition_leftover,
      this.profile.$mainPageData()?.group ?? '',
      this.texts,
      this.clock.now(),
    ),
  );
  protected readonly $hasLadder = computed(() => this.$status().groupsList.length > 0);
  /** Of the customer's own step; -1 where his status is none of them. */
  protected readonly $place = computed(() =>
    this.$status().groupsList.findIndex(({ isCurrent }) => isCurrent),
  );
  protected readonly $isKeepShown = computed(() => isKeepShown(this.$status()));

  protected openStatusModal(): void {
    void this.navigation.openProfileStatusModal({
      statusData:
        this.profile.$mainPageData()?.client_group_transition_leftover ??
        this.profile.$statusData()?.client_group_transition_leftover,
      statusDataInfo: this.profile.$statusData(),
      currentGroup: this.$status().currentGroup,
    });
  }
}
