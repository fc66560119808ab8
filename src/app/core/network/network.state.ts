/*
 * Keeps the network status in the store, where each of three actions without data replaces it with
 * one fixed value.
 */
import { NetworkStatus } from '../codes/app-codes';
import { action, on, state } from '../store/define-state';

export interface NetworkStateRecord {
  status: NetworkStatus;
}

export const SetNetworkOk = action('[Network] Set Network Status Ok');
export const SetNetworkSlow = action('[Network] Set Network Status Slow');
export const SetNetworkError = action('[Network] Set Network Status Error');

/**
 * The network counts as fine until the first report, so nothing waits for it at the start.
 */
export const NetworkState = state<NetworkStateRecord>('NetworkState', { status: NetworkStatus.Ok }, [
  on(SetNetworkOk, (record) => ({ ...record, status: NetworkStatus.Ok })),
  on(SetNetworkSlow, (record) => ({ ...record, status: NetworkStatus.Slow })),
  on(SetNetworkError, (record) => ({ ...record, status: NetworkStatus.Error })),
]);
