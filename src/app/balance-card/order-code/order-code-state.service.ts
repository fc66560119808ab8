import { DestroyRef, Injectable } from '@angular/core';
import { CodeType } from './order-code';

@Injectable({ providedIn: 'root' })
export class OrderCodeStateService {
  async getNewOfflineOrderCode(_destroyRef: DestroyRef): Promise<void> {}

  /** The markup that shows a code; nothing for a type that the app cannot draw. */
  getCodeHtmlByType(type: number, code: string): string {
    return type === CodeType.NUMBERING ? code : '';
  }
}
