/**
 * Plays what surrounds the app outside of the demo: the captcha's, VK ID's, the payment widget's and the mini-app host's
 * scripts, and the phone's position. The app calls them as it would call the real ones. What they ask the customer is drawn here, over
 * the app.
 */
const folder =
  document.currentScript instanceof HTMLScriptElement ? new URL('.', document.currentScript.src) : '';

function card(text: string, action: string, done: () => void, closed?: () => void): void {
  const cover = document.createElement('div');
  cover.className = 'SmartCaptcha-Overlay';
  cover.style.cssText =
    'position:fixed;inset:0;z-index:100001;display:grid;place-items:center;background:#0006;font:17px system-ui';
  cover.innerHTML = `<div style="display:grid;gap:16px;padding:24px;border-radius:16px;background:#fff;color:#111">
    <span></span><button type="button" style="min-height:44px;border:0;border-radius:12px;background:#2b6;color:#fff;font:inherit"></button></div>`;
  cover.querySelector('span')!.textContent = text;
  const button = cover.querySelector('button')!;
  button.textContent = action;
  button.onclick = () => {
    cover.remove();
    done();
  };
  const giveUp = ({ target }: MouseEvent) => {
    if (!closed || target !== cover) return;
    cover.remove();
    closed();
  };
  // By a tap beside the card: not yet by the second one of whoever has tapped twice to get here.
  setTimeout(() => (cover.onclick = giveUp), 400);
  document.body.append(cover);
}

let widgets = 0;
const captchaEvents = new EventTarget();
const smartCaptcha = {
  render: () => (widgets += 1),
  subscribe(widget: number, event: string, listener: (token: string) => void) {
    const hear = () => listener(`demo-${Date.now()}`);
    captchaEvents.addEventListener(`${widget} ${event}`, hear);
    return () => captchaEvents.removeEventListener(`${widget} ${event}`, hear);
  },
  execute(widget: number) {
    const tell = (event: string) => captchaEvents.dispatchEvent(new Event(`${widget} ${event}`));
    const close = () => tell('challenge-hidden');
    const solve = () => {
      tell('success');
      close();
    };
    card('Подтвердите, что вы человек', 'Я не робот', solve, close);
  },
  reset: () => undefined,
};

let signIn = new URLSearchParams();
const VKIDSDK = {
  Config: {
    init({ redirectUrl, state }: { redirectUrl: string; state: string }) {
      // The real service only knows one address a site. Here every brand has a folder, and its customer returns to it.
      signIn = new URLSearchParams({ redirectUrl, state, folder: location.pathname });
    },
  },
  ConfigAuthMode: { Redirect: 'redirect' },
  Languages: { RUS: 0 },
  Scheme: { LIGHT: 'light' },
  WidgetEvents: { ERROR: 'error' },
  OneTap: class {
    render({ container }: { container: HTMLElement }) {
      const button = document.createElement('button');
      button.type = 'button';
      button.textContent = 'Войти с VK ID';
      button.style.cssText =
        'width:100%;min-height:52px;border:0;border-radius:16px;background:#07f;color:#fff;font:600 17px system-ui';
      button.onclick = () => location.assign(`${String(folder)}vk-id/?${signIn.toString()}`);
      container.replaceChildren(button);
      return { on: () => this };
    }
  },
};

interface WidgetPayment {
  amount: number;
  description: string;
  externalId: string;
}

/** The payment widget: a tap beside its card gives up. */
const cp = {
  CloudPayments: class {
    start({ amount, description, externalId }: WidgetPayment): Promise<{ status: string }> {
      return new Promise((resolve) => {
        const end = async (isPaid: boolean) => {
          const body = JSON.stringify({ paymentId: externalId, isPaid });
          await fetch('/demo/api/payment', { method: 'POST', body });
          resolve({ status: isPaid ? 'success' : 'cancel' });
        };
        card(
          description,
          `Оплатить ${amount} ₽`,
          () => void end(true),
          () => void end(false),
        );
      });
    }
  },
};

const hostEvents = new EventTarget();
const initData = (window.frameElement as HTMLElement | null)?.dataset.miniApp ?? '';
const Telegram = {
  WebApp: {
    initData,
    disableVerticalSwipes: () => undefined,
    expand: () => undefined,
    close: () => parent.postMessage({ deviceCall: 'App.exitApp' }, location.origin),
    showScanQrPopup(_options: unknown, scanned: (text: string) => boolean) {
      const close = () => hostEvents.dispatchEvent(new Event('scanQrPopupClosed'));
      const scan = () => scanned((window.frameElement as HTMLElement).dataset.code!) && close();
      card('Наведите камеру на код стола', 'Код на столе', scan, close);
    },
    onEvent: (event: string, listener: () => void) => hostEvents.addEventListener(event, listener),
    offEvent: (event: string, listener: () => void) => hostEvents.removeEventListener(event, listener),
  },
};

function findPhone(frame: HTMLElement): void {
  const getCurrentPosition: Geolocation['getCurrentPosition'] = (
    found,
    failed,
    { timeout = 10_000 } = {},
  ) => {
    const place = frame.dataset.place ?? '';
    const [latitude, longitude] = place.split(',').map(Number);
    if (longitude) {
      const coords = { latitude, longitude, accuracy: 20 } as GeolocationCoordinates;
      setTimeout(() => found({ coords, timestamp: Date.now() } as GeolocationPosition), 300);
    } else {
      const message = place === 'denied' ? 'User denied Geolocation' : 'Timeout expired';
      const failure = { message } as GeolocationPositionError;
      setTimeout(() => failed?.(failure), place === 'denied' ? 0 : timeout);
    }
  };
  Object.defineProperty(navigator, 'geolocation', { value: { getCurrentPosition } });
}
// Without the demo page around it the app asks the browser.
if (window.frameElement) findPhone(window.frameElement as HTMLElement);

Object.assign(window, { cp, smartCaptcha, VKIDSDK, ...(initData && { Telegram }) });
