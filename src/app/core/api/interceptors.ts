import { HttpInterceptorFn } from '@angular/common/http';
import { inject } from '@angular/core';
import { answerAhead } from '../first-start/answer-ahead';
import { NetworkStatusInterceptor } from './network-status.interceptor';
import { ProxyFallbackInterceptor } from './proxy-fallback.interceptor';

/** In this order: the connection is judged by what came out in the end, after the fallback. */
export const apiInterceptors: HttpInterceptorFn[] = [
  (request, next) => inject(NetworkStatusInterceptor).intercept(request, next),
  (request, next) => inject(ProxyFallbackInterceptor).intercept(request, next),
  answerAhead,
];
