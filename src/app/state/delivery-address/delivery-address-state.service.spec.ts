/*
 * Opens the address service in separate child injectors, as screens do, to show that the answer is
 * shared while the state is not.
 */
import { DestroyRef, EnvironmentInjector, createEnvironmentInjector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { DeliveryAddressStateService } from './delivery-address-state.service';

it('lists the addresses on a second screen without asking again, unless told to', async () => {
  vi.useFakeTimers();
  // The entry without an id is dropped on reading, so only a1 is expected.
  const shippingAddressList = vi
    .fn()
    .mockResolvedValue({ success: true, list: [{ id: 'a1' }, { city: 'Москва' }] });
  TestBed.configureTestingModule({ providers: [{ provide: ApiService, useValue: { shippingAddressList } }] });
  const openScreen = async (force: boolean) => {
    // Each screen gets its own service, while the API mock and the held answers come from the
    // common parent.
    const screen = createEnvironmentInjector(
      [DeliveryAddressStateService],
      TestBed.inject(EnvironmentInjector),
    );
    const addresses = screen.get(DeliveryAddressStateService);
    expect(addresses.list).toEqual([]);
    const done = addresses.fetchDeliveryAddresses(force, screen.get(DestroyRef));
    // Timers stand still unless moved by hand, so this comes before the await.
    await vi.advanceTimersByTimeAsync(500);
    await done;
    return addresses.list.map(({ id }) => id);
  };

  expect(await openScreen(false)).toEqual(['a1']);
  expect(await openScreen(false)).toEqual(['a1']);
  expect(shippingAddressList).toHaveBeenCalledTimes(1);

  // An empty answer proves that the forced run replaced the held list.
  shippingAddressList.mockResolvedValue({ success: true, list: [] });
  expect(await openScreen(true)).toEqual([]);
  vi.useRealTimers();
});
