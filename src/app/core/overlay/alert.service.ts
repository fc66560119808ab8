import { Injectable } from '@angular/core';

export interface ConfirmQuestion {
  readonly header?: string;
  readonly message?: string;
  readonly noText?: string;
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
  readonly firstFunction?: () => void;
  readonly secondFunction?: () => void;
  readonly cancelFunction?: () => void;
  readonly firstStyle?: string;
  readonly secondStyle?: string;
  readonly thirdStyle?: string;
}

/** What the backend and failed requests hand over as their error. */
export interface ErrorRecord {
  readonly error_description?: string;
}

/** Questions and notices that wait for the customer's answer. A tap beside them never closes them. */
@Injectable({ providedIn: 'root' })
export class AlertService {
  async confirm(_question: ConfirmQuestion): Promise<boolean> {
    return false;
  }

  async askUser<Answer>(_question: {
    header: string;
    buttons: AnswerButton<Answer>[];
  }): Promise<Answer | undefined> {
    return undefined;
  }

  async choose(_question: ChooseQuestion): Promise<boolean> {
    return false;
  }

  async alert(_header: string, _message: string): Promise<boolean> {
    return true;
  }

  async error(_error: string | ErrorRecord): Promise<boolean> {
    return true;
  }

  /** Gives the alert that was on top, or nothing when none was open. */
  async removeAllAlerts(): Promise<HTMLElement | undefined> {
    return undefined;
  }
}
