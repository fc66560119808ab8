import type { Operations } from '../operation.ts';

export const stateOperations = {
  /** Keys that a write does not name keep their value; null is a value of its own. */
  'set-state': ({ body, session }) => {
    Object.assign(session.state, body.record('items'));
    return {};
  },

  'get-state': ({ session }) => ({ ...session.state }),
} satisfies Operations;
