/*
 * Follows the splash of an app without animation on a phone, from its start to the end of the
 * delay. The plugins are replaced by recorders, so the test compares the order of the calls as
 * well as their number.
 */
import { TestBed } from '@angular/core/testing';
import { GlobalWindowToken } from '../start/tokens';
import { StyleStateService } from '../style/style-state.service';
import { AppLoadingStateService } from './app-loading-state.service';
import { PlatformService } from './platform.service';
import { SplashScreenPlugin } from './splash-screen.plugin';
import { StatusBarPlugin } from './status-bar.plugin';

it('hides the splash at once, and again when the phone has the colours of the app', async () => {
  vi.useFakeTimers();
  const calls: string[] = [];
  // Notes the name and the option values: show({ autoHide: false }) becomes "show false".
  const call = (name: string) => async (options?: object) =>
    void calls.push([name, ...Object.values(options ?? {}).map(String)].join(' '));
  TestBed.configureTestingModule({
    providers: [
      { provide: GlobalWindowToken, useValue: { ANIMATIED_SPLASH: false } },
      { provide: PlatformService, useValue: { isWeb: false } },
      { provide: StyleStateService, useValue: { getNavBackgroundColor: () => '#aa3300' } },
      { provide: SplashScreenPlugin, useValue: { show: call('show'), hide: call('hide') } },
      { provide: StatusBarPlugin, useValue: { setBackgroundColor: call('bar') } },
    ],
  });
  const appLoadingStateService = TestBed.inject(AppLoadingStateService);
  appLoadingStateService.initSplash();
  // toObservable emits from an effect, so the subscriber hears nothing before a tick.
  TestBed.tick();
  expect(calls).toEqual(['show false']);

  appLoadingStateService.setIsSplashScreenVisible(false);
  TestBed.tick();
  expect(calls).toEqual(['show false', 'hide']);
  // The first hide came straight from the setter; the bar's colour and the second hide wait for
  // this timer.
  vi.advanceTimersByTime(500);
  expect(calls).toEqual(['show false', 'hide', 'bar aa3300', 'hide']);
  vi.useRealTimers();
});
