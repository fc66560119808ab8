import { HttpInterceptorFn } from '@angular/common/http';
import { inject } from '@angular/core';
import { NEVER } from 'rxjs';
import { answerAhead } from '../first-start/answer-ahead';
import { SharedCustomerService } from '../storage/shared-customer.service';
import { NetworkStatusInterceptor } from './network-status.interceptor';
import { ProxyFallbackInterceptor } from './proxy-fallback.interceptor';

/** In this order. The connection is judged by what came out in the end, after the fallback. */
export const apiInterceptors: HttpInterceptorFn[] = [
  // The token may be another customer's by now, who has logged in in another tab: the request would count as his.
  (request, next) => (inject(SharedCustomerService).isOvertaken() ? NEVER : next(request)),
  (request, next) => inject(NetworkStatusInterceptor).intercept(request, next),
  (request, next) => inject(ProxyFallbackInterceptor).intercept(request, next),
  answerAhead,
];
