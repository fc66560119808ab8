/*
 * Shows the list of children and reports each change of it to the parent. It keeps no copy: adding
 * and deleting both emit a whole new array, and the display changes once the parent hands that
 * array back through the input. The form for a new child opens in a modal.
 */
import { DatePipe } from '@angular/common';
import { Component, inject, input, output } from '@angular/core';
import { RequiredMarkComponent } from '../../core/field/required-mark.component';
import { NavigationService } from '../../core/navigation/navigation.service';
import { ignoreSecondTap } from '../../core/overlay/second-tap';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import type { ChildFormResult } from '../add-children/child-form-result';
import { CanUserAddChildPipe } from './can-user-add-child.pipe';

/** The customer's children, in the registration and in the profile. */
@Component({
  selector: 'app-children-field',
  imports: [CanUserAddChildPipe, DatePipe, RequiredMarkComponent, VarTextPipe],
  templateUrl: './children-field.component.html',
  styleUrl: './children-field.component.scss',
})
export class ChildrenFieldComponent {
  readonly label = input.required<string>();
  readonly isRequired = input(false);
  readonly addLabel = input.required<string>();
  readonly children = input.required<ChildFormResult[]>();
  /** Why the list is wrong; nothing while it is right. */
  readonly error = input<string>();
  readonly selectChildrenEvent = output<ChildFormResult[]>();

  private readonly navigationService = inject(NavigationService);

  protected async addChild(): Promise<void> {
    const child = await this.navigationService.openAddChildrenModal<ChildFormResult>();
    // A modal that was closed without a child, or a child without a name, changes nothing.
    if (child?.name) this.selectChildrenEvent.emit([...this.children(), child as ChildFormResult]);
  }

  protected deleteChild(index: number, tap: MouseEvent): void {
    // The next child takes the place of this one.
    ignoreSecondTap(tap);
    // Goes by place, so two children with the same name stay apart: deleting index 1 of three
    // keeps 0 and 2.
    this.selectChildrenEvent.emit(this.children().filter((_child, place) => place !== index));
  }
}
