/*
 * Checks what the events service answered and hands the visitor id and session key to the shared
 * visitor state, from which later events are filled. Both checks throw before anything is stored,
 * so an answer without a proper list of actions changes nothing.
 */
import { Injectable, inject } from '@angular/core';
import { EventsVisitorState } from './events-visitor-state';

interface EventsResponse {
  visitor_id: string;
  session_key?: string;
  actions: { action: string }[];
}

/** Remembers under which name the events service knows this visitor. */
@Injectable({ providedIn: 'root' })
export class EventsResponseHandler {
  private readonly visitor = inject(EventsVisitorState);

  handle(answer: unknown): void {
    const { visitor_id, session_key, actions } = (answer ?? {}) as Partial<EventsResponse>;
    if (!visitor_id) throw new Error("Response parameter 'visitor_id' does not exists");
    if (!Array.isArray(actions)) throw new Error("Response parameter 'actions' is not a list");
    for (const { action } of actions) console.warn(`Action '${action}' isn't implemented`);
    this.visitor.setVisitorId(visitor_id);
    // An answer without a key leaves the earlier one in use.
    if (session_key) this.visitor.setSessionKey(session_key);
  }
}
