/** What a menu entry, a block, a button, a message or a link asks the app to do. */
export interface NavigationActionRequest {
  action: string;
  action_param?: unknown;
  title?: string;
  showCaseId?: string | null;
}
