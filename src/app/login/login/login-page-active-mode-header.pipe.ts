/*
 * Picks the title's text key by login mode; null, or a mode without an entry such as `tgMiniApp`,
 * gets the general key.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { LoginMode } from '../login-settings';

const keys: Partial<Record<string, string>> = {
  [LoginMode.Phone]: 'modal.login.title.phoneMode',
  [LoginMode.Email]: 'modal.login.title.emailMode',
};

/** The key of the login sheet's title. */
@Pipe({ name: 'loginPageActiveModeHeader' })
export class LoginPageActiveModeHeaderPipe implements PipeTransform {
  transform(mode: string | null): string {
    return keys[mode ?? ''] ?? 'login.registrationLabelEnter';
  }
}
