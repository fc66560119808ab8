/*
 * Renders the page header with different inputs and reads back the title that results, once from a
 * text key and once from an empty heading. Texts come from the real VariablesStateService, while
 * NavigationService is an empty object.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NavigationService } from '../../core/navigation/navigation.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { PageHeaderComponent } from './page-header.component';

it('takes its title from the server also when that answers after the page has opened', async () => {
  TestBed.configureTestingModule({ providers: [{ provide: NavigationService, useValue: {} }] });
  const header = TestBed.createComponent(PageHeaderComponent, {
    bindings: [inputBinding('textKey', () => 'recipeListPage.title')],
  });
  await header.whenStable();
  const title = (header.nativeElement as HTMLElement).querySelector('ion-title')!;
  expect(title.textContent.trim()).toBe('Мои рецепты');
  // The title element was found before this, so the new text has to arrive in that same element,
  // with no input changing.
  TestBed.inject(VariablesStateService).setVariables({ 'recipeListPage.title': 'Готовим дома' });
  await header.whenStable();
  expect(title.textContent.trim()).toBe('Готовим дома');
});

it('is called after the organisation where a page has no title of its own', async () => {
  TestBed.configureTestingModule({ providers: [{ provide: NavigationService, useValue: {} }] });
  TestBed.inject(VariablesStateService).setVariables({ 'organization.header.title': 'Корка' });
  // With textKey left at '', the empty heading selects the key 'organization.header.title'; a null
  // heading would not, since it means still loading.
  const header = TestBed.createComponent(PageHeaderComponent, {
    bindings: [inputBinding('heading', () => '')],
  });
  await header.whenStable();
  expect((header.nativeElement as HTMLElement).querySelector('h1')!.textContent.trim()).toBe('Корка');
});
