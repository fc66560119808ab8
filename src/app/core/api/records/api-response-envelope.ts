/** What every answer of the backend has in common. The operation's own fields stand beside these. */
export interface ApiResponseEnvelope {
  success: boolean;
  /** Why the operation failed, written for the customer. */
  error_description?: string;
}

/** What a caller gets when no answer came at all; it is shown like a failed answer. */
export interface ConnectionWarning {
  error_description: string;
  url: string;
}
