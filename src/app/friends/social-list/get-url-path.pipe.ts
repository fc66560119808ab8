import { Pipe, PipeTransform } from '@angular/core';

/** The backend names the app's own pictures by the folder that they lay in once. */
@Pipe({ name: 'getUrlPath' })
export class GetUrlPathPipe implements PipeTransform {
  transform(address: string): string {
    return address.replace(/^\/?www\//i, '');
  }
}
