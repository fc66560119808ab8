import { inject } from '@angular/core';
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
 * gives `comment`, `comment$` and `setComment`.
 */
export function stateFacade<RecordType extends object, Field extends FieldName<RecordType> = never>(
  state: StateDefinition<RecordType>,
  ...fields: Field[]
) {
  class StateFacade {
    protected readonly store = inject(Store);

    protected get record(): RecordType {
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
