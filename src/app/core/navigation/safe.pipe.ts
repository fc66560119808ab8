import { Pipe, PipeTransform, inject } from '@angular/core';
import { DomSanitizer, SafeResourceUrl } from '@angular/platform-browser';
import { isFrameAddress } from '../../../markup/safe-address';

/** Lets a frame load an address that the backend has named. One that may not be shown leaves the frame empty. */
@Pipe({ name: 'safe' })
export class SafePipe implements PipeTransform {
  private readonly domSanitizer = inject(DomSanitizer);

  transform(address: string): SafeResourceUrl {
    return this.domSanitizer.bypassSecurityTrustResourceUrl(isFrameAddress(address) ? address : '');
  }
}
