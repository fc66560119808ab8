/*
 * Collects a name, a birth date and a gender in three signals and hands them back as one
 * ChildFormResult when the sheet closes. Typing passes through the validation service before it
 * reaches the name signal, so the form state holds the filtered text and not the raw input.
 * Nothing is sent to the backend here: the result travels through closeModal to whoever opened the
 * sheet.
 */
import { formatDate } from '@angular/common';
import { Component, computed, inject, signal } from '@angular/core';
import { ClockService } from '../../core/clock/clock.service';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { NavigationService } from '../../core/navigation/navigation.service';
import { DateFieldComponent } from '../../core/overlay/date-field.component';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { ValidateService } from '../../core/validation/validate.service';
import type { Gender } from '../person/gender';
import { GenderFieldComponent } from '../person/gender-field.component';
import type { ChildFormResult } from './child-form-result';

/** One child of the customer, for the form that opened this sheet. */
@MarketingPageVisit('add-children-modal')
@Component({
  selector: 'app-add-children-modal',
  imports: [DateFieldComponent, GenderFieldComponent, SheetComponent, VarTextPipe],
  templateUrl: './add-children-modal.component.html',
  styleUrl: './add-children-modal.component.scss',
})
export class AddChildrenModalComponent {
  private readonly navigationService = inject(NavigationService);
  private readonly validateService = inject(ValidateService);

  /**
   * Today as YYYY-MM-DD in the device's time zone, worked out once when the sheet is created. The
   * 'en' locale needs no registration in Angular.
   */
  protected readonly maxDate = formatDate(inject(ClockService).now(), 'yyyy-MM-dd', 'en');
  protected readonly name = signal('');
  protected readonly birthDate = signal('');
  protected readonly gender = signal<Gender | null>(null);
  /**
   * True once all three are filled in: an empty string or null in one of them, such as a name with
   * birthDate still '', gives false.
   */
  protected readonly isValidateInfo = computed(() => !!(this.name() && this.birthDate() && this.gender()));

  protected async filterInputOnlyLetters(event: Event): Promise<void> {
    this.name.set(await this.validateService.filterInputOnlyLetters(event, event.target as HTMLInputElement));
  }

  protected saveChild(): void {
    const gender = this.gender();
    // Narrows the type as well: ChildFormResult takes no null gender, so without one the sheet
    // stays open.
    if (!gender) return;
    const child: ChildFormResult = { name: this.name(), birthDate: this.birthDate(), gender };
    void this.navigationService.closeModal(child);
  }
}
