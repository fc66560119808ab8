/** A step of the loyalty ladder: its name as the brand's card knows it, and what it gives back. */
export interface LoyaltyGroup {
  name: string;
  /** Share of a purchase that comes back as bonuses. */
  back: number;
  /** Sum of all purchases from which on a customer belongs to it. */
  from: number;
}

const thresholds = [0, 10_000, 30_000, 100_000, 200_000];

/** Groups from the lowest up; a percentage in the name is the one that counts. */
export function loyaltyLadder(names: readonly string[]): LoyaltyGroup[] {
  return names.map((name, i) => ({
    name,
    back: Number(/(\d+) ?%/.exec(name)?.[1] ?? 3 + i * 2) / 100,
    from: thresholds[i] ?? thresholds[4] * (i - 2),
  }));
}

const SPENT = 'Сумма оплаты покупок';

/** What the customer still needs for the next step, and the ladder itself. */
export function ladderProgress(
  ladder: LoyaltyGroup[],
  current: string,
  spent: number,
): Record<string, unknown> {
  const place = ladder.findIndex(({ name }) => name === current);
  const next = ladder[place + 1];
  const leftover = (amount: number, days: number) => ({
    leftover_data: {
      leftover: {
        days_till_transition_ability: days,
        data: { 1: { condition: SPENT, leftovers: [{ leftover: amount }] } },
      },
    },
  });
  return {
    transition_up: place >= 0 && next ? [leftover(Math.max(0, next.from - spent), 0)] : [],
    transition_down: place > 0 ? [leftover(Math.round(ladder[place].from / 10), 90)] : [],
    transition_keep: {},
    client_group_transitions_list: ladder.slice(1).map(({ name, from }, i) => ({
      order_from: i + 1,
      order_to: i + 2,
      buyer_group_from_name: ladder[i].name,
      buyer_group_to_name: name,
      transition_condition_list: { [SPENT]: [{ value_from: from.toFixed(2) }] },
    })),
    max_level_achieved: place === ladder.length - 1,
  };
}
