/*
 * Makes `randomGuid` available through injection, passing its result on unchanged.
 */
import { Injectable } from '@angular/core';
import { randomGuid } from './random-guid';

@Injectable({ providedIn: 'root' })
export class GuidService {
  random(): string {
    return randomGuid();
  }
}
