/*
 * Creates the block with different styles and organisation flags, and reads the margin that the
 * browser computes for its host element. Each case also presses the button and expects the profile
 * form to be asked for.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NavigationService } from '../../../core/navigation/navigation.service';
import { OrgService } from '../../../core/org/org.service';
import { StyleStateService } from '../../../core/style/style-state.service';
import { MainPageBlockFillProfileComponent } from './main-page-block-fill-profile.component';

// Without margins in the style, both sides come out as 0. In the last case the flag wins: the 12
// is ignored, and the fixed margin is reported with its zero as 0px.
it.each([
  { isKetto: false, margins: {}, expected: '0px' },
  {
    isKetto: false,
    margins: { blockBalanceVerticalMargin: 12, blockBalanceHorizontalMargin: 20 },
    expected: '12px 20px',
  },
  { isKetto: true, margins: { blockBalanceVerticalMargin: 12 }, expected: '0px 10px 10px' },
])('stands in line with the balance card: $expected', ({ isKetto, margins, expected }) => {
  const navigation = { profileEdit: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      { provide: OrgService, useValue: { isKetto } },
      { provide: NavigationService, useValue: navigation },
    ],
  });
  // Has to precede the component, which reads the margins only while it is being constructed.
  TestBed.inject(StyleStateService).setStyle(margins);
  const data = { success: true, blocks: [], logo: null, isLoggedIn: true };
  const block = TestBed.createComponent(MainPageBlockFillProfileComponent, {
    bindings: [inputBinding('data', () => data)],
  });
  const element = block.nativeElement as HTMLElement;
  // Attached to the document so that the component's styles take effect and can be read back.
  document.body.append(element);
  block.detectChanges();
  expect(getComputedStyle(element).margin).toBe(expected);
  element.querySelector('button')!.click();
  expect(navigation.profileEdit).toHaveBeenCalled();
});
