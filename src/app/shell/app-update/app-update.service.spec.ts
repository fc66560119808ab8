/*
 * Drives AppUpdateService with a fake store plugin that records each call by name, so a test reads
 * as a list of what the phone was told to do. The table covers the choice made at the start from
 * platform, setting and update info. The last test plays the download events that follow a
 * flexible update and the customer's answers to them.
 */
import { TestBed } from '@angular/core/testing';
import { AlertService } from '../../core/overlay/alert.service';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { AppUpdateInfo, AppUpdatePlugin } from '../../core/platform/app-update.plugin';
import { PlatformService } from '../../core/platform/platform.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { AppUpdateService } from './app-update.service';

describe('AppUpdateService', () => {
  // An update that may be installed in either way; each row of the table overrides only what it is
  // about.
  const newer: AppUpdateInfo = {
    currentVersionCode: '77',
    availableVersionCode: '78',
    updateAvailability: 2,
    immediateUpdateAllowed: true,
    flexibleUpdateAllowed: true,
  };
  const askUser = vi.fn();
  let calls: string[];
  // The listener that the service has registered, kept so that a test can send download events
  // itself. It stays undefined when the service stops before registering.
  let reportState: ((event: { installStatus: number }) => void) | undefined;

  async function start(platform: string, setting: string, info: Partial<AppUpdateInfo> = {}): Promise<void> {
    TestBed.resetTestingModule();
    calls = [];
    reportState = undefined;
    // The void makes the promise resolve to undefined instead of the new length that push returns.
    const call = (name: string) => async () => void calls.push(name);
    const plugin: Partial<AppUpdatePlugin> = {
      // Spreading also copies keys set to undefined, which is how the iOS rows drop
      // availableVersionCode.
      getAppUpdateInfo: async () => ({ ...newer, ...info }),
      openAppStore: async ({ appId }) => void calls.push(`store ${appId}`),
      performImmediateUpdate: call('immediate'),
      startFlexibleUpdate: call('flexible'),
      completeFlexibleUpdate: call('install'),
      addListener: async (_, listener) => {
        reportState = listener;
        return { remove: async () => undefined };
      },
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: AppUpdatePlugin, useValue: plugin },
        { provide: AlertService, useValue: { askUser } },
        {
          provide: PlatformService,
          useValue: { isAndroid: platform === 'android', isIos: platform === 'ios' },
        },
      ],
    });
    TestBed.inject(AppSettingsStateService).setData({ app_store_id: '123' });
    TestBed.inject(VariablesStateService).setVariables({ 'app-update-immediate': setting });
    await TestBed.inject(AppUpdateService).inAppUpdate();
  }

  // Availability 3 passes the first check, which asks for at least 2, but starts nothing on
  // Android, where exactly 2 is needed. Status 11 installs at once, whatever the setting says.
  it.each<[string, string, Partial<AppUpdateInfo>, string[]]>([
    ['android', ' 1 ', {}, ['immediate']],
    ['android', '1', { immediateUpdateAllowed: false }, []],
    ['android', '0', {}, ['flexible']],
    ['android', '0', { updateAvailability: 3 }, []],
    ['android', 'true', {}, []],
    ['android', '1', { availableVersionCode: '77' }, []],
    ['android', '1', { installStatus: 11 }, ['install']],
    ['ios', '1', { availableVersionCode: undefined }, ['store 123']],
    ['ios', '1', { availableVersionCode: undefined, updateAvailability: 1 }, []],
    ['ios', '0', { availableVersionCode: undefined }, []],
  ])('on %s with %j and %o: %j', async (platform, setting, info, expected) => {
    await start(platform, setting, info);
    expect(calls).toEqual(expected);
  });

  it('installs a downloaded update only when the customer agrees', async () => {
    await start('android', '0');
    askUser.mockResolvedValueOnce(false).mockResolvedValueOnce(true);
    // Status 2 must not ask. The first 11 meets the "no", the second the "yes", so two questions
    // lead to one install.
    for (const installStatus of [2, 11, 11]) reportState?.({ installStatus });
    // The listener returns nothing to await, so the test polls until the answers have worked their
    // way through.
    await vi.waitFor(() => expect(calls).toEqual(['flexible', 'install']));
    expect(askUser).toHaveBeenCalledTimes(2);
  });
});
