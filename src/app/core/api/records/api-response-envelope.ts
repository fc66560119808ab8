/** What every answer of the backend has in common. The operation's own fields stand beside these. */
export interface ApiResponseEnvelope {
  success: boolean;
  /** Why the operation failed, written for the customer. */
  error_description?: string;
}

/** Whatever stands between the phone and the backend may answer in its place, with a page or nothing at all. */
export function isAnswer(body: unknown): body is ApiResponseEnvelope {
  return typeof body === 'object' && !!body && !Array.isArray(body);
}

/** Why something has failed, as the customer may read it. Empty when that is nothing for him. */
export function reasonOf(failure: unknown): string {
  const { error_description } = (failure ?? {}) as Partial<ApiResponseEnvelope>;
  return typeof error_description === 'string' ? error_description : '';
}

/** Tells the backend's own "no" from a request that may have been carried out all the same. */
export function isRefusal(failure: unknown): failure is ApiResponseEnvelope {
  return typeof failure === 'object' && !!failure && 'success' in failure;
}

/** What a caller gets when no answer came at all; it is shown like a failed answer. */
export interface ConnectionWarning {
  error_description: string;
  url: string;
  /** The backend itself has failed. Everything else may hide one that is still at work. */
  hasEnded?: true;
}

/** Tells a request without an answer from the backend's own "no". */
export function isConnectionWarning(failure: unknown): failure is ConnectionWarning {
  return typeof failure === 'object' && !!failure && 'url' in failure;
}

/** Whether nothing of the request can be done any more, now that it has failed. */
export function hasEnded(failure: unknown): boolean {
  return isRefusal(failure) || (isConnectionWarning(failure) && !!failure.hasEnded);
}
