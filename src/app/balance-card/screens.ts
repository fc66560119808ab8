export { OrderCodeTypePage } from './order-code/order-code-type.page';
export { OrderCodePage } from './order-code/order-code.page';
export { ShtampsMoreModalComponent as ShtampsMoreModal } from '../page/stamps/shtamps-more-modal/shtamps-more-modal.component';
