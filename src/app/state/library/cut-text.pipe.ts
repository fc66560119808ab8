import { Pipe, PipeTransform, inject } from '@angular/core';
import { LibraryFunctionService } from './library-function.service';

/** Names on small tiles. A wide one has room for more. */
@Pipe({ name: 'cutText' })
export class CutTextPipe implements PipeTransform {
  private readonly libraryFunctionService = inject(LibraryFunctionService);

  transform(text: string | null | undefined, limit = 35, isWide = false): string {
    return this.libraryFunctionService.cutText(text, isWide ? 45 : limit);
  }
}
