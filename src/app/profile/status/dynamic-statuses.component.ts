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
  private readonly clockService = inject(ClockService);
  private readonly navigationService = inject(NavigationService);
  private readonly profileStateService = inject(ProfileStateService);
  private readonly variablesStateService = inject(VariablesStateService);

  protected readonly $status = computed(() =>
    initGroups(
      // The main page has the same data, in case the status data could not be loaded.
      (this.profileStateService.$statusData() ?? this.profileStateService.$mainPageData())
        ?.client_group_transition_leftover,
      this.profileStateService.$mainPageData()?.group ?? '',
      this.variablesStateService,
      this.clockService.now(),
    ),
  );
  protected readonly $hasLadder = computed(() => this.$status().groupsList.length > 0);
  /** Of the customer's own step; -1 where his status is none of them. */
  protected readonly $place = computed(() =>
    this.$status().groupsList.findIndex(({ isCurrent }) => isCurrent),
  );
  protected readonly $isKeepShown = computed(() => isKeepShown(this.$status()));

  protected openStatusModal(): void {
    void this.navigationService.openProfileStatusModal({
      statusData:
        this.profileStateService.$mainPageData()?.client_group_transition_leftover ??
        this.profileStateService.$statusData()?.client_group_transition_leftover,
      statusDataInfo: this.profileStateService.$statusData(),
      currentGroup: this.$status().currentGroup,
    });
  }
}
