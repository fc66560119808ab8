import { Injectable, inject } from '@angular/core';
import { ClockService } from '../clock/clock.service';
import { CacheService } from './cache.service';
import { OPERATIONS, Operation } from './operations';
import { ApiResponseEnvelope } from './records/api-response-envelope';
import { RequestBody } from './records/request-records';

export interface CachedResponseEntry {
  /** When the answer came, in milliseconds since 1970. Has to stand first, for `removeTimedOutAnswers`. */
  cacheStart?: number;
  response: ApiResponseEnvelope | null;
}

/** The key of an answer: the same question, word for word, finds it again. */
function answerKey(operation: Operation, body: RequestBody | string = {}): string {
  return `${operation}_${typeof body === 'string' ? body : JSON.stringify(body)}`;
}

/** Answers of the backend that are kept on the device and reused while they are fresh. */
@Injectable({ providedIn: 'root' })
export class AnswerCacheService {
  private readonly cacheService = inject(CacheService);
  private readonly clockService = inject(ClockService);
  /** Seconds. The organisation decides, so before its settings have come every answer counts as timed out. */
  timeToLive = 0;
  /** Under which key each answer is stored that `find` has given, so that `forget` can remove it. */
  private readonly keys = new WeakMap<object, string>();

  /** Gives nothing when there is no answer or only one that has timed out. */
  async find(operation: Operation, body?: RequestBody | string): Promise<CachedResponseEntry | null> {
    const key = answerKey(operation, body);
    try {
      const text = await this.cacheService.get(key);
      if (typeof text !== 'string' || !text) return null;
      const entry = JSON.parse(text) as CachedResponseEntry | null;
      if (!entry || this.isTimedOut(operation, entry.cacheStart)) return null;
      if (entry.response) this.keys.set(entry.response, key);
      return entry;
    } catch (error) {
      // The backend is asked instead.
      console.warn(`[ApiHelperService] POST CACHED error for URL ${operation}`, error);
      return null;
    }
  }

  async store(operation: Operation, body: RequestBody | string | undefined, response: ApiResponseEnvelope) {
    const entry: CachedResponseEntry = { cacheStart: this.clockService.now(), response };
    const key = answerKey(operation, body);
    this.keys.set(response, key);
    await this.cacheService.set(key, entry);
  }

  /** For an answer that turned out to be of no use: the next one has to come from the backend. */
  async forget(answer: unknown): Promise<void> {
    const key = this.keys.get(answer as object);
    if (key) await this.cacheService.remove(key);
  }

  /** For all answers to a question, however it was asked. */
  async remove(operation: Operation): Promise<void> {
    const keys = await this.cacheService.keys();
    const outdated = keys.filter((key) => key.startsWith(`${operation}_`));
    await Promise.all(outdated.map((key) => this.cacheService.remove(key)));
  }

  /** Every search text leaves an answer behind, and the device's store is not endless. */
  async removeTimedOutAnswers(): Promise<void> {
    if (!this.timeToLive) return;
    for (const key of await this.cacheService.keys()) {
      const operation = operationOf(key);
      if (!OPERATIONS[operation] || !key.startsWith(`${operation}_`)) continue;
      // One by one, so that a phone with hundreds of large answers stays usable meanwhile.
      const text = await this.cacheService.get(key);
      // Only the beginning is looked at: taking every large answer apart would be felt.
      const cacheStart = /^\{"cacheStart":(\d+)/.exec(String(text))?.[1];
      if (!cacheStart || this.isTimedOut(operation, Number(cacheStart))) await this.cacheService.remove(key);
    }
  }

  private isTimedOut(operation: Operation, cacheStart = this.clockService.now()): boolean {
    // The last start is what the app opens with when there is no connection, however old it is.
    if (operation === 'app-start') return false;
    return (this.clockService.now() - cacheStart) / 1000 >= this.timeToLive;
  }
}

/** The other keys of the organisation give a text that is no operation. */
function operationOf(key: string): Operation {
  return key.split('_', 1)[0] as Operation;
}
