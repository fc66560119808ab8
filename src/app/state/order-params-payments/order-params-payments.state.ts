import { action, on, state } from '../../core/store/define-state';

/** One key, the code of an order type, with the code of the payment type last chosen for it. */
export type ChosenPaymentType = Readonly<Record<string, string>>;

export const SetNewPaymentType = action<{ newPaymentType: ChosenPaymentType }>(
  '[OrderParamsPayments] Set New Payment Type',
);

const orderTypeCode = (entry: ChosenPaymentType) => Object.keys(entry)[0];

export const OrderParamsPaymentsState = state(
  'OrderParamsPaymentsState',
  { paymentTypes: [] as readonly ChosenPaymentType[] },
  [
    on(SetNewPaymentType, (record, { newPaymentType }) => ({
      ...record,
      paymentTypes: [
        ...record.paymentTypes.filter((entry) => orderTypeCode(entry) !== orderTypeCode(newPaymentType)),
        newPaymentType,
      ],
    })),
  ],
);
