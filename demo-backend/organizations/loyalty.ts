/** A step of the loyalty ladder: its name as the brand's card knows it, and what it gives back. */
export interface LoyaltyGroup {
  name: string;
  /** Share of a purchase that comes back as bonuses. */
  back: number;
  /** Sum of all purchases from which on a customer belongs to it. */
  from: number;
}

const thresholds = [0, 10_000, 60_000, 150_000, 300_000];

/** Groups from the lowest up; a percentage in the name is the one that counts. */
export function loyaltyLadder(names: readonly string[]): LoyaltyGroup[] {
  return names.map((name, i) => ({
    name,
    back: Number(/(\d+) ?%/.exec(name)?.[1] ?? 3 + i * 2) / 100,
    from: thresholds[i] ?? thresholds[4] * (i - 2),
  }));
}

const SPENT = 'Сумма оплаты покупок';
const ORDERS = 'Количество покупок';
/** The highest step is for those who come often, too. */
const ORDERS_FOR_THE_TOP = 20;

/** What the customer still needs for the next step, and the ladder itself. */
export function ladderProgress(
  ladder: LoyaltyGroup[],
  current: string,
  spent: number,
  orders: number,
): Record<string, unknown> {
  const place = ladder.findIndex(({ name }) => name === current);
  const next = ladder[place + 1];
  const isTop = place === ladder.length - 1;
  const leftover = (days: number, amount: number, missingOrders = 0) => ({
    leftover_data: {
      leftover: {
        days_till_transition_ability: days,
        data: {
          1: { condition: SPENT, leftovers: [{ leftover: amount }] },
          ...(missingOrders && { 2: { condition: ORDERS, leftovers: [{ leftover: missingOrders }] } }),
        },
      },
    },
  });
  const missingOrders = next === ladder.at(-1) ? Math.max(0, ORDERS_FOR_THE_TOP - orders) : 0;
  return {
    transition_up: place >= 0 && next ? [leftover(0, Math.max(0, next.from - spent), missingOrders)] : [],
    transition_down: place > 0 ? [leftover(90, Math.round(ladder[place].from / 10))] : [],
    // The terms for the highest step are set once a year, and unknown before.
    transition_keep: isTop
      ? { error: 'not reckoned yet' }
      : place > 0
        ? { conditions: { 1: { condition: SPENT, leftover: Math.round(ladder[place].from / 10) } } }
        : {},
    client_group_transitions_list: ladder.slice(1).map(({ name, from }, i) => ({
      order_from: i + 1,
      order_to: i + 2,
      buyer_group_from_name: ladder[i].name,
      buyer_group_to_name: name,
      transition_condition_list: {
        [SPENT]: [{ value_from: from.toFixed(2) }],
        ...(i + 2 === ladder.length && { [ORDERS]: [{ value_from: ORDERS_FOR_THE_TOP }] }),
      },
    })),
    max_level_achieved: isTop,
  };
}
