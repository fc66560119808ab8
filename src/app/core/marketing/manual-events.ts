import type { MarketingGoal } from '../codes/marketing';
import type { EcomEvent, MarketingCart, MarketingOrder, MarketingVisitor } from './marketing-events.records';

/** The events that screens and services send themselves. */
export class ManualEvents {
  constructor(private readonly dispatch: (event: EcomEvent) => void) {}

  authorize(visitor: MarketingVisitor): void {
    this.dispatch({ ecom_event_name: 'user.visitor.auth', visitor });
  }

  /** A sheet is named by the postfix; without one it is the page itself. */
  visit(postfix?: string): void {
    this.dispatch({ ecom_event_name: 'ecom_visit', postfix });
  }

  goal(code: MarketingGoal, payload: Record<string, unknown> = {}): void {
    this.dispatch({ ecom_event_name: 'goal', payload: { code, payload } });
  }

  cartState(payload: MarketingCart): void {
    this.dispatch({ ecom_event_name: 'cart.state', payload });
  }

  orderStatus(payload: MarketingOrder): void {
    this.dispatch({ ecom_event_name: 'order.status', payload });
  }
}
