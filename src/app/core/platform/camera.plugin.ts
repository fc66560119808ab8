/*
 * Gets one photo, taken or picked, as a data URL. The app injects CameraPlugin and receives
 * whatever ShellService returns for the name "Camera", given a factory for BrowserCamera. That
 * browser version needs no permission of its own: it clicks a file input that is never put on the
 * page and reads the chosen file. `source` is the one option it looks at.
 */
import { Injectable, inject } from '@angular/core';
import { ShellService } from './shell.service';

export type CameraPermission = 'granted' | 'limited' | 'denied' | 'prompt' | 'prompt-with-rationale';

export interface PhotoOptions {
  source: 'CAMERA' | 'PHOTOS';
  resultType: 'dataUrl';
  quality?: number;
  width?: number;
  height?: number;
  allowEditing?: boolean;
  saveToGallery?: boolean;
}

@Injectable({
  providedIn: 'root',
  useFactory: () => inject(ShellService).plugin('Camera', () => new BrowserCamera()),
})
export abstract class CameraPlugin {
  abstract checkPermissions(): Promise<{ camera: CameraPermission }>;
  abstract requestPermissions(): Promise<{ camera: CameraPermission }>;
  /** Rejects when the customer takes no photo. */
  abstract getPhoto(options: PhotoOptions): Promise<{ dataUrl?: string }>;
}

class BrowserCamera implements CameraPlugin {
  async checkPermissions(): Promise<{ camera: CameraPermission }> {
    return { camera: 'granted' };
  }

  async requestPermissions(): Promise<{ camera: CameraPermission }> {
    return { camera: 'granted' };
  }

  getPhoto({ source }: PhotoOptions): Promise<{ dataUrl?: string }> {
    const input = document.createElement('input');
    input.type = 'file';
    input.accept = 'image/*';
    // Asks a phone's browser for the rear camera at once; without it the customer gets the usual
    // file chooser.
    if (source === 'CAMERA') input.capture = 'environment';
    return new Promise((resolve, reject) => {
      // Closing the chooser fires no `change`, so without this the caller would wait forever.
      input.addEventListener('cancel', () => reject(new Error('No photo was chosen')));
      input.addEventListener('change', () => {
        const reader = new FileReader();
        reader.addEventListener('load', () => resolve({ dataUrl: reader.result as string }));
        reader.addEventListener('error', () => reject(new Error('The photo cannot be read')));
        reader.readAsDataURL(input.files![0]);
      });
      input.click();
    });
  }
}
