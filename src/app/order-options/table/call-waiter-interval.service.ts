import { Injectable } from '@angular/core';

@Injectable({ providedIn: 'root' })
export class CallWaiterIntervalService {
  getWaiterComingStatus(): boolean {
    return false;
  }

  setButtonAsPushed(): void {}
}
