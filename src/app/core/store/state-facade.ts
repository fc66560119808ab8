import { inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Observable } from 'rxjs';
import { ActionCreator, StateDefinition } from './define-state';
import { Store } from './store';

type FieldName<RecordType> = keyof RecordType & string;

/** `field` answers its present value, `field$` gives that and every later one. */
type Fields<RecordType, Field extends FieldName<RecordType>> = Readonly<Pick<RecordType, Field>> & {
  readonly [Name in Field as `${Name}$`]: Observable<RecordType[Name]>;
};

/**
 * Base of the services through which the app reads and changes one state. The named fields become
 * readable from outside:
 *
 *     class OrderCommentStateService extends stateFacade(OrderCommentState, 'comment') {
 *       readonly setComment = this.setter(SetComment, 'comment');
 *     }
 *
 * gives `comment`, `comment$` and `setComment`. A template or a computation that reads `comment`, or anything else
 * that the service works out from the state, follows its changes.
 */
export function stateFacade<RecordType extends object, Field extends FieldName<RecordType> = never>(
  state: StateDefinition<RecordType>,
  ...fields: Field[]
) {
  class StateFacade {
    protected readonly store = inject(Store);
    private readonly $record = toSignal(
      this.store.select(state, (record) => record),
      { requireSync: true },
    );

    protected get record(): RecordType {
      this.$record();
      // While a change is being told, the signal may not have heard of it yet.
      return this.store.selectSnapshot(state);
    }

    protected stream<Value>(project: (record: RecordType) => Value): Observable<Value> {
      return this.store.select(state, project);
    }

    /** A function that puts its argument into the action's field. */
    protected setter<Payload, Name extends FieldName<Payload>>(
      creator: ActionCreator<Payload>,
      field: Name,
    ): (value: Payload[Name]) => void {
      return (value) => this.store.dispatch(creator({ [field]: value } as Payload));
    }
  }

  for (const field of fields) {
    Object.defineProperties(StateFacade.prototype, {
      [field]: {
        get(this: StateFacade) {
          return this.record[field];
        },
      },
      [`${field}$`]: {
        get(this: StateFacade) {
          return this.stream((record) => record[field]);
        },
      },
    });
  }
  return StateFacade as unknown as new () => StateFacade & Fields<RecordType, Field>;
}
