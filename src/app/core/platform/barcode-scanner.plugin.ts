import { Injectable, inject } from '@angular/core';
import type { CameraPermission } from './camera.plugin';
import { ShellService } from './shell.service';

@Injectable({
  providedIn: 'root',
  useFactory: () => inject(ShellService).plugin('BarcodeScanner', () => new BrowserBarcodeScanner()),
})
export abstract class BarcodeScannerPlugin {
  abstract checkPermissions(): Promise<{ camera: CameraPermission }>;
  abstract requestPermissions(): Promise<{ camera: CameraPermission }>;
  /** Reads codes of any kind. Rejects when the customer closes the scanner. */
  abstract scan(): Promise<{ barcodes: { rawValue?: string }[] }>;
}

/** A browser has no scanner: there the phone's own camera reads the code, and opens the link in it. */
class BrowserBarcodeScanner implements BarcodeScannerPlugin {
  async checkPermissions(): Promise<{ camera: CameraPermission }> {
    return { camera: 'granted' };
  }

  async requestPermissions(): Promise<{ camera: CameraPermission }> {
    return { camera: 'granted' };
  }

  async scan(): Promise<{ barcodes: { rawValue?: string }[] }> {
    throw new Error('This browser scans no codes');
  }
}
