export { ContentListPage } from './content-list/content-list.page';
export {
  ContentShowModal,
  ContentShowModal as ContentShowModalVaskeline,
} from './content-show/content-show.modal';
export { ContentShowPage } from './content-show/content-show.page';
export { CrossModal } from './cross/cross.modal';
export { FeedbackAddModal } from './feedback/feedback-add.modal';
export { FeedbackListPage } from './feedback/feedback-list.page';
export { MessagesListModal } from './messages-list/messages-list.modal';
export { RecipesListPage } from './recipes-list/recipes-list.page';
export { UrlInternalModal } from './url-internal/url-internal.modal';
