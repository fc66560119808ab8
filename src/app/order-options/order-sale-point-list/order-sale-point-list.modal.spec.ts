/*
 * Checks when the pickup sheet closes, when it stays open and which place a tap chooses. The
 * services around it are mocks, and `setSalePoint` returns promises that each test settles by
 * hand, so answers can come late or out of order. `open` renders the sheet with a given list,
 * `tap` clicks inside a row, and `settle` lets the pending work finish before anything is
 * expected.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { ApiService } from '../../core/api/api.service';
import type { SalePoint } from '../../core/api/records/sale-point';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { RequestDelayToken } from '../../core/start/tokens';
import { ChooseAddressService } from '../choose-address/choose-address.service';
import { GeolocationService } from '../maps/geolocation.service';
import { OrderSalePointListModal } from './order-sale-point-list.modal';

const arbat: SalePoint = { id: 'arbat', name: 'Арбат', short_description: 'Веранда', phone_number: '7495' };
/**
 * Its description holds a button that points to the other place, for the last test.
 */
const pokrovka: SalePoint = {
  id: 'pokrovka',
  name: 'Покровка',
  short_description: '<b class="choose-sale-point" sale-point-id="arbat">Лучше на Арбат</b>',
};

describe('OrderSalePointListModal', () => {
  const selfSalePointList = vi.fn();
  const requestPosition = vi.fn();
  const closeModal = vi.fn();
  const error = vi.fn();
  /** Settles what has been tapped, in the order of the taps. */
  let answers: ((isApplied: boolean) => void)[];
  let fixture: ComponentFixture<OrderSalePointListModal>;

  async function open(points: SalePoint[]): Promise<void> {
    selfSalePointList.mockResolvedValue({ success: true, sale_point_list: points });
    fixture = TestBed.createComponent(OrderSalePointListModal);
    await settle();
  }
  // The timer lets queued promise callbacks run, and `whenStable` then waits for the rendering
  // they caused.
  const settle = async () => {
    await new Promise((later) => setTimeout(later));
    await fixture.whenStable();
  };
  // Wrappers around a label have the same text as the label; the last match in document order is
  // the innermost, so the click bubbles up through the row as a real one does.
  const tap = (text: string) =>
    [...(fixture.nativeElement as HTMLElement).querySelectorAll<HTMLElement>('[role=radio] *')]
      .findLast(({ textContent }) => textContent.trim() === text)!
      .click();

  beforeEach(() => {
    vi.clearAllMocks();
    answers = [];
    // Refusal is the default here, so the sheet has to work without a position.
    requestPosition.mockRejectedValue(new Error('refused'));
    // Each call stores its resolver, so `answers[0]` belongs to the first tap.
    const setSalePoint = vi.fn(() => new Promise<boolean>((settled) => answers.push(settled)));
    TestBed.configureTestingModule({
      providers: [
        { provide: RequestDelayToken, useValue: 0 },
        { provide: ApiService, useValue: { selfSalePointList } },
        { provide: AlertService, useValue: { error } },
        { provide: ChooseAddressService, useValue: { setSalePoint } },
        { provide: GeolocationService, useValue: { position: of(null), requestPosition } },
        { provide: NavigationService, useValue: { closeModal, isOnTop: () => true } },
      ],
    });
  });

  it('takes the only place by itself, but not before the sheet can be closed', async () => {
    await open([arbat]);
    expect(answers).toHaveLength(0);
    // Called by hand, as no Ionic overlay runs here to report the end of the opening.
    fixture.componentInstance.ionViewDidEnter();
    await settle();
    expect(answers).toHaveLength(1);
    answers[0](true);
    await settle();
    expect(closeModal.mock.calls).toEqual([[true]]);
    // A single place needs no ordering, so no position is asked for.
    expect(requestPosition).not.toHaveBeenCalled();
  });

  it('closes once, for the last of several taps', async () => {
    await open([arbat, pokrovka]);
    // The last two taps share an id, so comparing ids cannot tell them apart: the second tap's
    // answer is dropped because the third has already ended the applying state, the first's
    // because its id differs.
    for (const name of ['Покровка', 'Арбат', 'Арбат']) tap(name);
    // The service tells overtaken choices only after the last one.
    for (const i of [2, 1, 0]) answers[i](i === 2);
    await settle();
    expect(closeModal.mock.calls).toEqual([[true]]);
    expect(error).not.toHaveBeenCalled();
  });

  it('stays open, and says why, where such orders are not taken', async () => {
    await open([arbat, pokrovka]);
    tap('Арбат');
    answers[0](false);
    await settle();
    // The sheet must remain, so that another place can be chosen.
    expect(closeModal).not.toHaveBeenCalled();
    expect(error).toHaveBeenCalledTimes(1);
  });

  it('leaves the sheet below alone when the customer has gone meanwhile', async () => {
    await open([arbat, pokrovka]);
    tap('Арбат');
    // Gone before the answer arrives; closing now would hit whatever sheet lies beneath.
    fixture.destroy();
    answers[0](true);
    await new Promise((later) => setTimeout(later));
    expect(closeModal).not.toHaveBeenCalled();
  });

  it('chooses the place that a text offers, and not the one that it stands by', async () => {
    await open([arbat, pokrovka]);
    // The tapped text belongs to the row of `pokrovka`, yet the id in its attribute decides.
    tap('Лучше на Арбат');
    expect(TestBed.inject(ChooseAddressService).setSalePoint).toHaveBeenCalledWith(
      expect.objectContaining({ id: 'arbat' }),
    );
  });
});
