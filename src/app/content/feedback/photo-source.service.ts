import { Injectable, inject } from '@angular/core';
import { AlertService } from '../../core/overlay/alert.service';
import { CameraPlugin, type PhotoOptions } from '../../core/platform/camera.plugin';
import { PlatformService } from '../../core/platform/platform.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';

/** Longest side of a photo in pixels: enough to see what is wrong, and quickly sent. */
const PHOTO_SIDE = 640;

/** What a form does with a photo, and how it gets one where there is no native shell. */
interface PhotoForm {
  add(photo: Blob): void;
  chooseFile(isFromCamera: boolean): void;
}

/** Gets a photo from the customer's gallery or camera, as he likes. */
@Injectable({ providedIn: 'root' })
export class PhotoSourceService {
  private readonly alertService = inject(AlertService);
  private readonly camera = inject(CameraPlugin);
  private readonly platformService = inject(PlatformService);
  private readonly variablesStateService = inject(VariablesStateService);

  async choose(form: PhotoForm): Promise<void> {
    await this.alertService.choose({
      header: this.text('header'),
      firstText: this.text('chooseImg'),
      firstFunction: () => void this.openGallery(form),
      firstStyle: 'my-custom-class-gallery',
      secondText: this.text('takePhoto'),
      secondFunction: () => void this.makePhoto(form),
      secondStyle: 'my-custom-class-camera',
      thirdStyle: 'my-custom-class-back-button',
    });
  }

  private async openGallery(form: PhotoForm): Promise<void> {
    if (!this.platformService.isNativePlatform()) return form.chooseFile(false);
    if (this.platformService.isAndroid && !(await this.isCameraAllowed())) return this.tellRefusal();
    await this.takePicture(form, 'PHOTOS');
  }

  private async makePhoto(form: PhotoForm): Promise<void> {
    if (!this.platformService.isNativePlatform()) return form.chooseFile(true);
    await this.takePicture(form, 'CAMERA');
  }

  private async isCameraAllowed(): Promise<boolean> {
    try {
      return (await this.camera.requestPermissions()).camera === 'granted';
    } catch (error) {
      console.error('Camera plugin permission error', error);
      // The camera itself says whether it may be used.
      return true;
    }
  }

  private async takePicture(form: PhotoForm, source: PhotoOptions['source']): Promise<void> {
    try {
      const { dataUrl } = await this.camera.getPhoto({
        source,
        resultType: 'dataUrl',
        quality: 100,
        width: PHOTO_SIDE,
        height: PHOTO_SIDE,
        allowEditing: false,
        saveToGallery: false,
      });
      if (dataUrl) form.add(await (await fetch(dataUrl)).blob());
    } catch (error) {
      // Mostly a customer who has changed his mind.
      console.error('Camera plugin error or cancel', error);
      const isRefused = source === 'CAMERA' && (await this.camera.checkPermissions()).camera === 'denied';
      if (isRefused) await this.tellRefusal();
    }
  }

  /** The phone itself asks for the camera only once. */
  private async tellRefusal(): Promise<void> {
    await this.alertService.alert('', this.text('permissionDenied'));
  }

  private text(name: string): string {
    return this.variablesStateService.getVariable(`modal.feedbackAdd.alertPhoto.${name}`);
  }
}
