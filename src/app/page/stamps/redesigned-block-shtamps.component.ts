/*
 * Chooses between two layouts of the same block and gives both the same inputs. The choice is read
 * from OrgService once, when the component is created. BlockShtampsUtilsService is not provided in
 * root, so the providers entry here is what lets the child layout inject it; each instance of this
 * component gets its own.
 */
import { Component, inject, input } from '@angular/core';
import { OrgService } from '../../core/org/org.service';
import type { MainPageBlock } from '../../state/main-page/main-page.records';
import { BastiloBlockShtampsComponent } from './bastilo-block-shtamps.component';
import { BlockShtampsUtilsService } from './block-shtamps-utils.service';
import { DefaultRedesignedBlockShtampsComponent } from './default-redesigned-block-shtamps.component';

/** One client counts stamps on a picture of its own. */
@Component({
  selector: 'redesigned-block-shtamps',
  imports: [BastiloBlockShtampsComponent, DefaultRedesignedBlockShtampsComponent],
  providers: [BlockShtampsUtilsService],
  template: `
    @if (isBastiloy) {
      <zk-bastilo-block-shtamps [block]="block()" [isFromMain]="isFromMain()" />
    } @else {
      <zk-default-redesigned-block-shtamps [block]="block()" [isFromMain]="isFromMain()" />
    }
  `,
})
export class RedesignedBlockShtampsComponent {
  readonly block = input.required<MainPageBlock>();
  readonly isFromMain = input(false);
  protected readonly isBastiloy = inject(OrgService).isBastiloy;
}
