import { type HttpInterceptorFn, HttpResponse } from '@angular/common/http';
import { inject } from '@angular/core';
import { catchError, from, map } from 'rxjs';
import { GlobalWindowToken } from '../start/tokens';
import { questionKey } from './first-start';

/** Takes each answer that the host page has asked for ahead, once. One that has failed is asked for again. */
export const answerAhead: HttpInterceptorFn = (request, next) => {
  const answers = inject(GlobalWindowToken).FIRST_START?.answers;
  const question = answers && questionKey(request.url, request.headers.get('Authorization'), request.body);
  const answer = question && answers.get(question);
  if (!answer) return next(request);
  answers.delete(question);
  return from(answer).pipe(
    map((body) => new HttpResponse({ url: request.url, body })),
    catchError(() => next(request)),
  );
};
