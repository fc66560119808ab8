import { Injectable, inject } from '@angular/core';
import { reasonOf } from '../api/records/api-response-envelope';
import { ignoreSecondTap } from './second-tap';
import { AlertController } from './toolkit-overlays';
import type { AlertOptions } from '@ionic/core/components';
import { VariablesStateService } from '../texts/variables-state.service';

export interface ConfirmQuestion {
  readonly header?: string;
  readonly message?: string;
  readonly noText?: string;
  /** An empty text leaves the "no" button alone. */
  readonly yesText?: string;
}

export interface AnswerButton<Answer> {
  text: string;
  handlerValue: Answer;
  role?: string;
  cssClass?: string | string[];
}

export interface ChooseQuestion {
  readonly header?: string;
  readonly message?: string;
  readonly firstText: string;
  readonly secondText: string;
  /** A button with a function calls it, at once, and answers nothing. */
  readonly firstFunction?: () => void;
  readonly secondFunction?: () => void;
  readonly cancelFunction?: () => void;
  readonly firstStyle?: string;
  readonly secondStyle?: string;
  readonly thirdStyle?: string;
}

/**
 * Questions and notices that wait for the customer's answer; a tap beside them never closes them.
 * A question that the app itself takes away (`removeAllAlerts`) answers nothing: neither yes nor no.
 */
@Injectable({ providedIn: 'root' })
export class AlertService {
  private readonly alertController = inject(AlertController);
  private readonly variablesStateService = inject(VariablesStateService);
  /** The last one is on top; an alert stands here from the call on, before it is drawn. */
  private openedAlerts: Promise<HTMLIonAlertElement>[] = [];

  confirm({
    header,
    message,
    noText = this.variablesStateService.getVariable('global.noLabel'),
    yesText = this.variablesStateService.getVariable('global.yesLabel'),
  }: ConfirmQuestion): Promise<boolean | undefined> {
    return this.ask<boolean>((answer) => ({
      ...headerOf(header, message),
      buttons: [
        { text: noText, role: 'cancel', cssClass: 'secondary', handler: () => answer(false) },
        ...(yesText ? [{ text: yesText, handler: () => answer(true) }] : []),
      ],
    }));
  }

  askUser<Answer>({
    header,
    buttons,
  }: {
    header: string;
    buttons: AnswerButton<Answer>[];
  }): Promise<Answer | undefined> {
    return this.ask<Answer>((answer) => ({
      header,
      cssClass: 'custom-alert',
      buttons: buttons.map(({ handlerValue, ...button }) => ({
        ...button,
        handler: () => answer(handlerValue),
      })),
    }));
  }

  choose(question: ChooseQuestion): Promise<boolean | undefined> {
    return this.ask<boolean>((answer) => {
      // In braces: the toolkit keeps an alert open when its handler gives false.
      const press = (value: boolean, callInstead?: () => void) => () => {
        if (callInstead) callInstead();
        else answer(value);
      };
      return {
        ...headerOf(question.header, question.message),
        cssClass: 'custom-alert',
        buttons: [
          {
            text: question.firstText,
            cssClass: question.firstStyle,
            handler: press(false, question.firstFunction),
          },
          {
            text: question.secondText,
            cssClass: question.secondStyle,
            handler: press(true, question.secondFunction),
          },
          {
            text: this.variablesStateService.getVariable('global.cancelLabelVar1'),
            role: 'cancel',
            cssClass: question.thirdStyle,
            handler: press(false, question.cancelFunction),
          },
        ],
      };
    });
  }

  alert(header: string, message: string): Promise<boolean | undefined> {
    return this.ask<boolean>((answer) => ({
      header,
      message,
      buttons: [{ text: 'OK', handler: () => answer(true) }],
    }));
  }

  /**
   * Takes words, or whatever has been thrown. With `canRepeat` also for who has nothing on the screen that he could
   * tap once more: he can answer "repeat".
   */
  error(failure: unknown, canRepeat = false): Promise<true | 'repeat' | undefined> {
    const reason = typeof failure === 'string' ? failure : reasonOf(failure);
    return this.ask<true | 'repeat'>((answer) => ({
      header: this.variablesStateService.getVariable('global.errorLabel'),
      message: reason || this.variablesStateService.getVariable('global.baseErrorText'),
      buttons: [
        // Beside "repeat" this button isn't the main one.
        {
          text: 'OK',
          ...(canRepeat && { role: 'cancel', cssClass: 'secondary' }),
          handler: () => answer(true),
        },
        ...(canRepeat
          ? [
              {
                text: this.variablesStateService.getVariable('errorPageOffline.tryAgain'),
                handler: () => answer('repeat'),
              },
            ]
          : []),
      ],
    }));
  }

  /** For what may only follow once the customer has answered everything. */
  async allAnswered(): Promise<void> {
    while (this.openedAlerts.length > 0) await (await this.openedAlerts[0]).onDidDismiss();
  }

  /** Gives the alert that was on top, or nothing when none was open. */
  async removeAllAlerts(): Promise<HTMLIonAlertElement | undefined> {
    const alerts = await Promise.all(this.openedAlerts.reverse());
    this.openedAlerts = [];
    for (const alert of alerts) await alert.dismiss();
    return alerts.at(0);
  }

  private async ask<Answer>(
    describe: (answer: (value: Answer) => void) => AlertOptions,
  ): Promise<Answer | undefined> {
    let answer: Answer | undefined;
    const options = describe((value) => {
      answer = value;
    });
    const opening = this.alertController.create({ ...options, backdropDismiss: false });
    this.openedAlerts.push(opening);
    const alert = await opening;
    nameByMessage(alert);
    alert.addEventListener('click', ignoreSecondTap);
    // Answered as soon as a button is pressed: the next screen need not wait for the alert to fade.
    const closing = alert.onWillDismiss();
    void alert.present();
    await closing;
    this.openedAlerts = this.openedAlerts.filter((other) => other !== opening);
    return answer;
  }
}

/** A header that stands alone is a whole question and takes the place of the text. */
function headerOf(header?: string, message?: string): Pick<AlertOptions, 'header' | 'subHeader' | 'message'> {
  return header && !message ? { subHeader: header } : { header, message };
}

/** The toolkit calls an alert by its header only, and many have none. */
function nameByMessage(alert: HTMLIonAlertElement): void {
  const dialog = alert.querySelector('[role=alertdialog]:not([aria-labelledby])');
  const message = dialog?.getAttribute('aria-describedby');
  if (!message) return;
  dialog?.setAttribute('aria-labelledby', message);
  dialog?.removeAttribute('aria-describedby');
}
