import { Body } from '../body.ts';
import type { Answer } from '../operation.ts';
import type { World } from '../world.ts';
import { Misfit } from './form.ts';
import { answerForm, requestForm } from './operations.ts';

export { Misfit };

/**
 * Between the operations, which know one form of everything, and an app that the strict manner speaks to: ids become
 * numbers, sums texts, what is unknown null or missing. Requests have to bring back what they were given.
 */
export class Border {
  private readonly world: World;
  private readonly counts = new Map<string, number>();

  constructor(world: World) {
    this.world = world;
  }

  take(operation: string, { fields }: Body): Body {
    return Body.of(requestForm(operation).take(fields, this.world.ids, ''));
  }

  tell(operation: string, answer: Answer): Answer {
    const count = (this.counts.get(operation) ?? 0) + 1;
    this.counts.set(operation, count);
    return answerForm(operation).tell(answer, { ids: this.world.ids, count }, {}) as Answer;
  }
}
