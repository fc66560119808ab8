import { Injectable } from '@angular/core';

const WAITER_WAY_MS = 60_000;

/** Keeps the customer from calling again while the waiter is on his way. */
@Injectable({ providedIn: 'root' })
export class CallWaiterIntervalService {
  private isWaiterComing = false;

  getWaiterComingStatus(): boolean {
    return this.isWaiterComing;
  }

  setWaiterComingStatus(isWaiterComing: boolean): void {
    this.isWaiterComing = isWaiterComing;
  }

  setButtonAsPushed(): void {
    if (this.isWaiterComing) return;
    this.setWaiterComingStatus(true);
    setTimeout(() => this.setWaiterComingStatus(false), WAITER_WAY_MS);
  }
}
