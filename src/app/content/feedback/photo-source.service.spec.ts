/*
 * Tests that a failed camera shot is explained only to a customer whose phone denies the camera;
 * with permission granted, the failure counts as a change of mind and no alert comes.
 */
import { TestBed } from '@angular/core/testing';
import { AlertService, type ChooseQuestion } from '../../core/overlay/alert.service';
import { CameraPlugin } from '../../core/platform/camera.plugin';
import { PlatformService } from '../../core/platform/platform.service';
import { PhotoSourceService } from './photo-source.service';

it.each([
  ['denied', 1],
  ['granted', 0],
])('tells a customer without a photo why, when his camera is %s: %i times', async (permission, times) => {
  const alert = vi.fn();
  // Stands for a tap on the second button, the one for the camera.
  const choose = async ({ secondFunction }: ChooseQuestion) => secondFunction!();
  const checkPermissions = vi.fn(async () => ({ camera: permission }));
  const getPhoto = vi.fn().mockRejectedValue(new Error('no photo'));
  TestBed.configureTestingModule({
    providers: [
      { provide: AlertService, useValue: { alert, choose } },
      { provide: CameraPlugin, useValue: { checkPermissions, getPhoto } },
      { provide: PlatformService, useValue: { isNativePlatform: () => true } },
    ],
  });
  await TestBed.inject(PhotoSourceService).choose({ add: vi.fn(), chooseFile: vi.fn() });
  // `choose` doesn't wait for the camera, so the test waits for the permission check, and then
  // gives the code behind it a turn before counting alerts.
  await vi.waitFor(() => expect(checkPermissions).toHaveBeenCalled());
  await Promise.resolve();
  expect(alert).toHaveBeenCalledTimes(times);
});
