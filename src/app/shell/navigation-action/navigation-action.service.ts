/*
 * Accepts a navigation request and returns without doing anything with it.
 */
import { Injectable } from '@angular/core';
import { NavigationActionRequest } from './navigation-action-request';

@Injectable({ providedIn: 'root' })
export class NavigationActionService {
  doAction(_request: NavigationActionRequest): void {}
}
