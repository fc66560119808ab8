/*
 * Checks that each of three events ends the splash: progress of the start, an alert and a start
 * lost for want of a connection. The services are the real ones, so the alert has to travel
 * through the document's Ionic event.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { PATIENCE } from '../../../testing/patience';
import { AlertService } from '../../core/overlay/alert.service';
import { AppLoadingStateService } from '../../core/platform/app-loading-state.service';
import { StartProgressService } from '../../core/start/start-progress.service';
import { OfflineService } from '../offline-page/offline.service';
import { SplashService } from './splash.service';

describe('the splash', () => {
  beforeEach(() => TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false })] }));

  afterEach(() => TestBed.inject(AlertService).removeAllAlerts());

  // The events are functions because TestBed must be asked within the running test, after
  // beforeEach has configured it.
  it.each([
    ['the main page has something to show', () => TestBed.inject(StartProgressService).shown.reach()],
    ['there is something to answer', () => void TestBed.inject(AlertService).alert('Ошибка', 'Нет такой')],
    [
      'a start without a connection offers the till code',
      () => TestBed.inject(OfflineService).isStartLost.set(true),
    ],
  ])('goes as soon as %s', async (_, happen) => {
    const { $isSplashScreenVisible } = TestBed.inject(AppLoadingStateService);
    TestBed.inject(SplashService).init();
    // One turn of the event loop lets pending work run first, which shows that the splash doesn't
    // go without the event.
    await new Promise((resolve) => setTimeout(resolve));
    expect($isSplashScreenVisible()).toBe(true);
    happen();
    await vi.waitFor(() => expect($isSplashScreenVisible()).toBe(false), PATIENCE);
  });
});
