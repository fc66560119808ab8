import type { ConfirmQuestion } from '../../core/overlay/alert.service';
import type { VariablesStateService } from '../../core/texts/variables-state.service';

/** What the customer is asked before one of his things goes. */
export function deletionQuestion(texts: VariablesStateService, path: string): ConfirmQuestion {
  const text = (name: string) => texts.getVariable(`profile.${path}.${name}`);
  return {
    header: text('header'),
    message: text('message'),
    noText: text('rejectLabel'),
    yesText: text('confirmLabel'),
  };
}
