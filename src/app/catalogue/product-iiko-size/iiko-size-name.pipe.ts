import { Pipe, PipeTransform } from '@angular/core';

/** What sets a size apart: "30 см" of "Пицца 30 см". */
@Pipe({ name: 'getIikoSizeName' })
export class IikoSizeNamePipe implements PipeTransform {
  transform(sizeName = '', mainName = ''): string {
    return sizeName.replace(mainName, '').trim();
  }
}
