/*
 * Opens whole widgets from element settings and drives them as a finger would, then checks what
 * was reported to marketing, which page is current and what state the app around is left in. Time
 * is faked, so page changes, timers and delayed answers move on only when a test waits; the usual
 * rhythm is open, wait, act, wait, check. Elements are looked up in the widgets' shadow roots
 * first and in the document after that, because the frame with its overlay and messages stands
 * outside those roots. Tests share the document, which is emptied after each of them.
 */
import { getBridge } from '../constants/addresses';
import type { ElementSettings } from '../records/widget-record';
import { openWidget, playBrowser } from '../../testing/widgets';

/**
 * Shared by many tests, which spread it and override single settings. Its `name` comes back as the
 * `type` of the reported entry, and its `required.message` is the text shown when the field is
 * left empty.
 */
const name: ElementSettings = {
  id: '1',
  elementType: 'textInput',
  pageId: 'ask',
  name: 'firstName',
  required: { use: true, message: 'Как вас зовут?' },
};
/**
 * The label is what a report carries as the value of a tap, so tests can tell buttons apart by it.
 */
const button = (id: string, pageId: string, action: object): ElementSettings => ({
  id,
  elementType: 'button',
  pageId,
  title: `Кнопка ${id}`,
  label: `Кнопка ${id}`,
  buttonAction: action,
});
/**
 * A widget opened with this list begins on `ask`, the first entry.
 */
const pages = [{ id: 'ask' }, { id: 'thank' }];

/** Marketing's markup lies in a root of its own, the frame around it doesn't. */
const roots = () => [...document.querySelectorAll('tavik-widget')].map(({ shadowRoot }) => shadowRoot!);
/**
 * Gives the first hit, roots before document, so with two widgets of equal ids it finds the
 * earlier one only. The `!` hides an undefined result: a selector without a match shows up as a
 * TypeError where the element is used.
 */
const $ = <Kind extends HTMLElement>(selector: string) =>
  [...roots(), document].map((root) => root.querySelector<Kind>(selector)).find(Boolean)!;
/**
 * `composed` lets the click leave the shadow root and reach the frame's capturing listener.
 * `detail: 1` makes it count as a real tap; the frame takes a click with `detail` 0 for a key
 * press and lets it through even in a pop-up's first moment.
 */
const tap = (element: HTMLElement) =>
  element.dispatchEvent(new MouseEvent('click', { bubbles: true, composed: true, detail: 1 }));
/**
 * Goes by the id of the element's box, which has another prefix than the `tavik_` id of the input
 * inside it and of its reports.
 */
const press = (id: string) => tap($(`#d2lkz2v0-${id} button`));
/** By then the second tap of a finger would have come. */
const wait = (time = 500) => vi.advanceTimersByTimeAsync(time);

/**
 * Replaces the whole value instead of adding to it. Setting a value by script fires no event, so
 * the input event has to follow. It doesn't bubble, and thus reaches listeners on the field
 * itself.
 */
function type(id: string, text: string): void {
  const field = $<HTMLInputElement>(`#tavik_${id}`);
  field.value = text;
  field.dispatchEvent(new Event('input'));
}

beforeEach(() => {
  // Fakes `Date` as well as the timers, so that end times such as `Date.now() + 900` and the
  // frame's check for early taps agree with what `wait` lets pass.
  vi.useFakeTimers();
  playBrowser();
});
afterEach(() => {
  vi.useRealTimers();
  // Without this, `$` could find an element of an earlier test's widget, as it takes the first
  // hit.
  document.body.replaceChildren();
});

it('tells marketing of each step, and sends what was given together with the taps that led there', async () => {
  const { widget, reported } = openWidget(
    [
      name,
      { id: '2', elementType: 'hidden-input', pageId: 'ask', name: 'customText', hiddenInput: 'banner' },
      button('3', 'ask', { type: 'page', pageId: 'thank' }),
      button('4', 'thank', { type: 'submit' }),
    ],
    { pages },
  );
  await wait();
  type('1', 'Анна');
  press('3');
  await wait();
  press('4');
  await wait();
  // The action `submit` sends and then closes, which is why `close` follows `submit` below;
  // `submitAndPage` in later tests goes on to a page instead.
  expect(widget.isOpen).toBe(false);
  expect(reported.map(([event]) => event.replace('ecom_popup_', ''))).toEqual([
    'show',
    'button_click',
    'button_click',
    'submit',
    'close',
  ]);
  // The order is that of `WidgetData.submission`: inputs first, then earlier taps, then the last
  // one. Button 3 comes from the clicks and button 4 from `last`. Typing replaces an input's entry
  // at its index, so a late change doesn't move it to the end.
  expect(reported[3][1]).toEqual({
    widget_meta: { widget_show_id: 'show-1' },
    widget_data: [
      { id: 'tavik_1', type: 'firstName', value: 'Анна' },
      { id: 'tavik_2', type: 'customText', value: 'banner' },
      { id: 'tavik_3', type: 'button', value: 'Кнопка 3' },
      { id: 'tavik_4', type: 'button', value: 'Кнопка 4' },
    ],
  });
});

it('keeps what is typed in the first moment, and repeats it on other pages', async () => {
  openWidget(
    [
      { ...name, defaultValue: 'Гость' },
      button('3', 'ask', { type: 'page', pageId: 'thank' }),
      { id: '5', elementType: 'arbitraryText', pageId: 'thank', textContent: 'Спасибо, {{ 1 }}!{{9}}' },
      { id: '6', elementType: 'textInput', pageId: 'thank', sourceElementId: '1' },
    ],
    { pages },
  );
  await wait(300);
  // `$&` stands for the matched text in a replacement string of `String.replace`, and `<b>` would
  // become a tag if it were written as markup. Both have to arrive as typed.
  type('1', 'Анна <b>$&');
  // Long enough for anything still under way from the opening to put the default value back, if it
  // did so.
  await wait(2000);
  press('3');
  await wait();
  // `{{ 1 }}` is filled in despite its blanks, while `{{9}}` names no element and leaves nothing
  // behind.
  expect($('#d2lkz2v0-5').textContent).toBe('Спасибо, Анна <b>$&!');
  expect($<HTMLInputElement>('#tavik_6').value).toBe('Анна <b>$&');
});

it('repeats what a customer has gone back to correct, unless he has changed it there, too', async () => {
  openWidget(
    [
      name,
      button('3', 'ask', { type: 'page', pageId: 'thank' }),
      { id: '6', elementType: 'textInput', pageId: 'thank', sourceElementId: '1' },
      button('4', 'thank', { type: 'page', pageId: 'ask' }),
    ],
    { pages },
  );
  await wait();
  // One round trip: types on `ask`, reads the repeating field on `thank`, and ends on `ask` again,
  // so that calls can follow one another.
  const repeat = async (text: string) => {
    type('1', text);
    press('3');
    await wait();
    const { value } = $<HTMLInputElement>('#tavik_6');
    press('4');
    await wait();
    return value;
  };
  expect(await repeat('Ана')).toBe('Ана');
  // The page remembers that it put "Ана" into field 6. As the field's own entry still equals that,
  // it counts as repeated and gives way to "Анна".
  expect(await repeat('Анна')).toBe('Анна');
  // The widget is back on `ask` here, yet the field of the other page is still in the root and
  // takes input. Its entry now differs from the remembered "Анна", so the next round leaves it
  // alone.
  type('6', 'Анна Ивановна');
  expect(await repeat('Аня')).toBe('Анна Ивановна');
});

// A value passes through `readElement` again before the new element is drawn, so that it fits the
// other kind. Here "2" goes from a multiselect to a number field and to stars, and from the stars
// on to a multiselect of a third page.
it('repeats an earlier choice in a field of another kind', async () => {
  const options = ['1', '2', '3'].map((value) => ({ id: value, value }));
  openWidget(
    [
      { id: '1', elementType: 'multiselect', pageId: 'ask', select: { options } },
      button('3', 'ask', { type: 'page', pageId: 'thank' }),
      { id: '5', elementType: 'numInput', pageId: 'thank', sourceElementId: '1' },
      { id: '6', elementType: 'star-rating', pageId: 'thank', sourceElementId: '1' },
      button('4', 'thank', { type: 'page', pageId: 'last' }),
      { id: '7', elementType: 'multiselect', pageId: 'last', select: { options }, sourceElementId: '6' },
    ],
    { pages: [...pages, { id: 'last' }] },
  );
  await wait();
  $('#d2lkz2v0-1 [role=option]:nth-child(2)').click();
  press('3');
  await wait();
  expect($<HTMLInputElement>('#tavik_5').value).toBe('2');
  expect($<HTMLInputElement>('#d2lkz2v0-6 :checked').value).toBe('2');
  press('4');
  await wait();
  expect($('#tavik_7').textContent).toBe('2');
});

it('has a window for the site that a registration leads to before its answer comes', async () => {
  const steps: unknown[] = [];
  const siteWindow = {
    open: (address: string) => steps.push(address),
    // Notes the window before it starts the work, and returns the promise of the work, as the
    // signature demands.
    openDuring: (work: () => Promise<void>) => (steps.push('window'), work()),
  };
  vi.stubGlobal('fetch', async () => (steps.push('registered'), Response.json({ success: true })));
  // Runs even if the test fails, so that the stubbed `fetch` doesn't reach the next test.
  onTestFinished(() => void vi.unstubAllGlobals());
  const zkButtonActionRegistered = { type: 'link', link: 'https://club.example/' } as const;
  openWidget([{ id: '3', elementType: 'zkButton', title: 'Карта', zkButtonActionRegistered }]);
  Object.assign(getBridge(), { siteWindow });
  await wait();
  press('3');
  // No wait stands between the tap and this check: window and request both have to start within
  // the tap itself. The address follows only once the answer is in.
  expect(steps).toEqual(['window', 'registered']);
  await wait();
  expect(steps.at(-1)).toBe('https://club.example/');
});

it('shows a phone number in its usual form from the start', async () => {
  openWidget([{ id: '1', elementType: 'phoneInput', defaultValue: { phone: '79031234567' } }]);
  await wait();
  expect($<HTMLInputElement>('#tavik_1').value).toBe('+7 (903) 123 - 45 - 67');
});

it.each<[string, object, string]>([
  ['a country that isn’t in the list', { mask: { value: 'GE', code: '+995' } }, '995'],
  ['the usual country, where none was saved', {}, '7'],
])('begins the number with the code of %s', async (_country, settings, code) => {
  const phone = { id: '1', elementType: 'phoneInput', elementSubtype: 'international', ...settings } as const;
  const { widget } = openWidget([phone]);
  await wait();
  type('1', '9031234567');
  // The entry holds digits alone: the code without its plus, then what was typed. With `+995` that
  // makes 9959031234567, with the usual country 79031234567.
  expect(widget.data.entries[0].value).toBe(`${code}9031234567`);
});

it('takes no digit that cannot stand in its place of a time, instead of guessing another time', async () => {
  openWidget([{ id: '1', elementType: 'timepicker' }]);
  await wait();
  const field = $<HTMLInputElement>('#tavik_1');
  // Plays a keyboard digit by digit. `dispatchEvent` returns false when a listener has prevented
  // the `beforeinput`, which means that the digit is refused; only a digit that is taken is
  // written and followed by an input event.
  const typed = (digits: string) => {
    field.value = '';
    for (const digit of digits) {
      const isTaken = field.dispatchEvent(
        new InputEvent('beforeinput', { inputType: 'insertText', data: digit, cancelable: true }),
      );
      if (isTaken) type('1', field.value + digit);
    }
    return field.value;
  };
  // For "2360" the field goes from 2 to 23, refuses 6 because no minutes begin with it, and takes
  // 0, which gives 23:0. In "25" the 5 is refused, as no hour is 25. The colon appears with the
  // third digit.
  expect(['9', '25', '197', '2360', '1945'].map(typed)).toEqual(['', '2', '19', '23:0', '19:45']);
});

it('reports a time as it was set, and with its seconds once another one was typed', async () => {
  const { widget } = openWidget([{ id: '1', elementType: 'timepicker', defaultValue: '12:30' }]);
  await wait();
  expect(widget.data.entries[0].value).toBe('12:30');
  type('1', '19:45');
  expect(widget.data.entries[0].value).toBe('19:45:00');
});

it('lets styles of marketing find each option and star', async () => {
  const group = { items: [{ value: 'a' }, { value: 'b' }] };
  openWidget([
    { id: '1', elementType: 'checkbox', elementSubtype: 'checkboxGroup', group },
    { id: '2', elementType: 'star-rating' },
  ]);
  await wait();
  // The `+` matches only if the label is the very next sibling of its input, so nothing may be put
  // between the two.
  expect($('#tavik_1-1[data-type=input] + [data-type=label]')).toBeTruthy();
  expect($<HTMLInputElement>('#tavik_2-4').value).toBe('4');
});

it('takes settings that were saved empty for none', async () => {
  const drawn: unknown[] = [
    { id: '1', elementType: 'numInput', numberProps: { min: null, max: '' } },
    { id: '2', elementType: 'multiselect', defaultValue: '' },
    { id: '3', elementType: 'phoneInput', defaultValue: null },
  ];
  openWidget(drawn as ElementSettings[]);
  await wait();
  type('1', '5');
  // Leaving the field gives it the occasion to apply its limits. `Number('')` and `Number(null)`
  // are both 0, so limits read that way would not let the 5 stand.
  $('#tavik_1').dispatchEvent(new Event('blur'));
  expect($<HTMLInputElement>('#tavik_1').value).toBe('5');
  // An element that throws while it is made is left out and logged, and the widget goes on without
  // it. That both are found is therefore the proof that they were drawn.
  expect([$('#tavik_2'), $('#tavik_3')].every(Boolean)).toBe(true);
});

it('says what is missing before it goes on, but asks nobody for what he cannot see', async () => {
  const { widget } = openWidget(
    [
      name,
      {
        id: '7',
        elementType: 'radioBtn',
        pageId: 'ask',
        radio: {
          availableBtns: [
            { label: 'Сам', value: 'me' },
            { label: 'Друг', value: 'friend', elementId: '1' },
          ],
        },
      },
      button('3', 'ask', { type: 'submitAndPage', pageId: 'thank' }),
    ],
    { pages },
  );
  await wait();
  press('3');
  await wait();
  expect(widget.currentPageId).toBe('ask');
  // An input adds nothing to `textContent`, so the text of the box is the message alone.
  expect($('#d2lkz2v0-1').textContent).toBe('Как вас зовут?');
  // Field 1 belongs to the other choice, "friend". Choosing "me" takes it out of sight, and its
  // `required` no longer holds the customer on the page although it is still empty.
  $('#d2lkz2v0-7 input[value=me]').click();
  press('3');
  await wait();
  expect(widget.currentPageId).toBe('thank');
});

it('does once what is tapped twice, and lets a timer wait for the page that is on its way', async () => {
  const animation = {
    appearance: 'fade',
    appearanceDuration: 300,
    disappearance: 'fade',
    disappearanceDuration: 300,
  };
  const { widget, reported } = openWidget(
    [
      button('3', 'ask', { type: 'page', pageId: 'thank', closeAfter: '0.35' }),
      {
        id: '8',
        elementType: 'timer',
        pageId: 'ask',
        timestamp: { type: 'inTime', value: Date.now() + 900 },
        actionOnEnd: { type: 'next', widgetHash: 'other', needTrack: true },
      },
    ],
    { pages, animation } as never,
  );
  // The timer of `ask` ends 900 ms after the opening. The taps at 750 start a fade of 300 ms, so
  // that end falls into the change of pages.
  await wait(750);
  press('3');
  press('3');
  await wait(500);
  expect(widget.currentPageId).toBe('thank');
  expect(widget.isOpen).toBe(true);
  await wait(1000);
  expect(widget.isOpen).toBe(false);
  // Two taps leave one click, and the widget closes once.
  expect(reported.map(([event]) => event)).toEqual([
    'ecom_popup_show',
    'ecom_popup_button_click',
    'ecom_popup_close',
  ]);
});

it('takes no tap from the app, and leaves it none that only wanted to close the widget', async () => {
  const behind = document.body.appendChild(document.createElement('button'));
  const tapped = vi.fn();
  behind.addEventListener('click', tapped);
  const { widget } = openWidget([name], { overlay: { use: true, clickable: true } });
  // Right after the opening the widget hasn't come yet, so the app still gets its taps.
  tap(behind);
  expect(tapped).toHaveBeenCalledTimes(1);
  await wait();
  tap($('.d2lkz2v0-widget-overlay'));
  // Still close enough to count as the second tap of the same finger, so the tap that follows is
  // swallowed although the widget has already closed. After another 500 ms the app's button works
  // again.
  await wait(100);
  expect(widget.isOpen).toBe(false);
  tap(behind);
  expect(tapped).toHaveBeenCalledTimes(1);
  await wait();
  tap(behind);
  expect(tapped).toHaveBeenCalledTimes(2);
});

it('makes way for the page of the app that its link leads to', async () => {
  const { widget } = openWidget(
    [{ id: '3', elementType: 'link', pageId: 'ask', link: { value: '#/menu', label: 'Меню' } }],
    { pages },
  );
  await wait();
  // The click bubbles to the frame's listener, which reads the `href` and dismisses a pop-up only
  // if the link leads to a page of the app itself.
  $('#d2lkz2v0-3 a').click();
  await wait();
  expect(widget.isOpen).toBe(false);
});

it('ends a timer that has run out meanwhile as soon as its page is there', async () => {
  const { widget } = openWidget(
    [
      button('3', 'ask', { type: 'page', pageId: 'offer' }),
      {
        id: '8',
        elementType: 'timer',
        pageId: 'offer',
        timestamp: { type: 'inTime', value: Date.now() + 900 },
        actionOnEnd: { type: 'page', pageId: 'thank' },
      },
    ],
    { pages: [...pages, { id: 'offer' }] },
  );
  await wait(3000);
  // The timer ran out at 900 ms on a page that isn't shown, and that must not move the widget. Its
  // action follows once `offer` has come.
  expect(widget.currentPageId).toBe('ask');
  press('3');
  await wait(1500);
  expect(widget.currentPageId).toBe('thank');
});

it('does what a star asks for each time that it is tapped', async () => {
  const { widget } = openWidget(
    [
      {
        id: '9',
        elementType: 'star-rating',
        pageId: 'ask',
        starActions: [{ star: 5, actionType: 'page', pageId: 'thank' }],
      },
      button('4', 'thank', { type: 'page', pageId: 'ask' }),
    ],
    { pages },
  );
  await wait();
  // On the second visit the star may still be checked, and a click on a checked radio button fires
  // no change event. The action has to follow the tap nevertheless.
  for (const _visit of [1, 2]) {
    $('#d2lkz2v0-9 input[value="5"]').click();
    await wait();
    expect(widget.currentPageId).toBe('thank');
    press('4');
    await wait();
  }
});

it('lists the tap on a lead button once, however long its answer takes', async () => {
  vi.stubGlobal('fetch', async () => {
    await new Promise((done) => setTimeout(done, 1000));
    // Made anew for each call, since the body of a response can be read only once.
    return new Response('{"success": true}');
  });
  const { reported } = openWidget(
    [
      {
        id: '3',
        elementType: 'zkButton',
        pageId: 'ask',
        label: 'Вступить',
        zkButtonActionRegistered: { type: 'submitAndPage', pageId: 'thank' },
      },
    ],
    { pages },
  );
  await wait();
  press('3');
  await wait(2000);
  // When the answer comes after 1000 ms, the tap stands among the clicks and is `last` as well.
  // `submission` drops it from the clicks by comparing objects, so both places have to hold the
  // same object; a copy would be listed twice.
  expect(reported.find(([event]) => event === 'ecom_popup_submit')?.[1].widget_data).toEqual([
    { id: 'tavik_3', type: 'zkButton', value: 'Вступить' },
  ]);
});

it('sends a photo whose reading takes longer than the tap on "Send", once', async () => {
  // Replaced as soon as the reading starts; until the test calls it, the photo counts as still
  // being read.
  let finish = () => {};
  vi.stubGlobal(
    'FileReader',
    class {
      result = 'data:image/jpeg;base64,AAAA';
      onloadend = () => {};
      readAsDataURL(): void {
        finish = () => this.onloadend();
      }
    },
  );
  onTestFinished(() => void vi.unstubAllGlobals());
  const { widget, reported } = openWidget(
    [
      { id: '1', elementType: 'fileInput', pageId: 'ask', name: 'fileData', file: { formats: ['.jpg'] } },
      button('3', 'ask', { type: 'submitAndPage', pageId: 'thank' }),
    ],
    { pages },
  );
  await wait();
  const field = $<HTMLInputElement>('#tavik_1');
  // The setter of `files` takes nothing but a `FileList`, so an own property is laid over it.
  Object.defineProperty(field, 'files', { value: [new File([], 'cake.jpg')] });
  field.dispatchEvent(new Event('change'));
  press('3');
  await wait();
  // A second tap while the first still waits for the photo. It must neither send again nor add
  // another click to the list below.
  press('3');
  await wait();
  expect($('#d2lkz2v0-3').textContent).toBe('Подождите...');
  finish();
  await wait();
  expect(widget.currentPageId).toBe('thank');
  const sent = reported.filter(([event]) => event === 'ecom_popup_submit');
  // The id of a file's entry has the file's number after the input's id, 0 for the first one.
  expect(sent.map(([, { widget_data }]) => widget_data)).toEqual([
    [
      { id: 'tavik_1_0', type: 'fileData', value: 'data:image/jpeg;base64,AAAA' },
      { id: 'tavik_3', type: 'button', value: 'Кнопка 3' },
    ],
  ]);
});

it('lets a customer try again with what he has typed when nobody registers him', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const patience = new AbortController();
  // Puts the end of the patience into the test's hands: `AbortSignal.timeout` doesn't run on the
  // faked timers.
  vi.spyOn(AbortSignal, 'timeout').mockReturnValue(patience.signal);
  vi.stubGlobal(
    'fetch',
    (_address: string, { signal }: RequestInit) =>
      new Promise((_, fail) => signal?.addEventListener('abort', () => fail(new Error('No answer')))),
  );
  openWidget([name, { id: '3', elementType: 'zkButton', pageId: 'ask', title: 'Вступить' }], { pages });
  await wait();
  type('1', 'Анна');
  press('3');
  await wait();
  expect($('#d2lkz2v0-3').textContent).toBe('Подождите...');
  patience.abort();
  await wait();
  // The message hangs in the frame's holder, outside the widget's root, and `$` finds it through
  // the document.
  expect($('[role=alertdialog]').textContent).toContain('Произошла ошибка');
  expect($('#d2lkz2v0-3').textContent).toBe('Вступить');
  expect($<HTMLInputElement>('#tavik_1').value).toBe('Анна');
});

it('acts on a finger that taps a picture, but not on one that only scrolls over it', async () => {
  const { widget } = openWidget(
    [
      {
        id: '3',
        elementType: 'rectangle',
        pageId: 'ask',
        elementActionHover: { type: 'page', endpoint: 'thank' },
      },
    ],
    { pages },
  );
  await wait();
  // A finger that scrolls enters the box without a click after it. The event needs no bubbling, as
  // the listener sits on the box itself.
  $('#d2lkz2v0-3').dispatchEvent(new PointerEvent('pointerenter', { pointerType: 'touch' }));
  await wait();
  expect(widget.currentPageId).toBe('ask');
  $('#d2lkz2v0-3').click();
  await wait();
  expect(widget.currentPageId).toBe('thank');
});

it('keeps the answers of two widgets apart that have the same questions', async () => {
  const question = { id: '1', elementType: 'star-rating', pageId: 'ask', name: 'customNumber' } as const;
  for (const _place of [1, 2]) {
    const container = document.body.appendChild(document.createElement('div'));
    openWidget([question], { pages }, { mode: 'static', container });
  }
  // Both widgets use the same ids, so each root is searched by itself. Radio buttons of one name
  // exclude each other within one tree; in separate roots both can stay checked.
  const stars = roots().map((root) => root.querySelector<HTMLInputElement>('input[value="4"]')!);
  await wait();
  for (const star of stars) star.click();
  expect(stars.map(({ checked }) => checked)).toEqual([true, true]);
});

it('lets each page and each element come when it is due, and leaves the app usable until then', async () => {
  const outside = document.body.appendChild(document.createElement('main'));
  const due = (appearanceDelay: number) => ({ appearance: 'fade', appearanceDelay }) as const;
  const { reported } = openWidget(
    [
      { ...button('3', 'ask', { type: 'page', pageId: 'thank' }), animation: due(8000) },
      { ...name, id: '4', animation: due(13_000) },
      { ...name, id: '5' },
      { ...name, id: '6', pageId: 'thank' },
    ],
    {
      pages: [
        { id: 'ask', animationMode: 'widgetElements' },
        { id: 'thank', animation: due(5000) },
      ],
      overlay: { use: true },
    },
  );
  // Reads the box's own inline style, so it tells whether the element has been brought in, not
  // whether it can be seen.
  const isThere = (id: string) => $(`#d2lkz2v0-${id}`).style.display === 'block';
  await wait(7900);
  // The page begins with its earliest element that has an appearance, at min(8000, 13000) = 8000
  // ms. Element 5 has none and doesn't count, or the delay would be 0. The `!!` covers `inert`
  // being undefined before anything has set it.
  expect([!!outside.inert, isThere('3'), reported.length]).toEqual([false, false, 0]);
  await wait(200);
  expect([outside.inert, isThere('3'), isThere('4')]).toEqual([true, true, false]);
  await wait(5000);
  // Element 4 waits 13000 - 8000 = 5000 ms from the page's start, and 13100 have passed. Element
  // 5, without an appearance, isn't brought in on a page that comes element by element.
  expect([isThere('4'), isThere('5'), reported.length]).toEqual([true, false, 1]);
  press('3');
  // The delay of 5000 ms belongs to `thank` as a whole. While it runs nothing covers the app, so
  // the app must be usable again in between.
  await wait(4900);
  expect(outside.inert).toBe(false);
  await wait(200);
  expect(outside.inert).toBe(true);
});

it('leaves nothing over the app when it cannot be shown', async () => {
  const outside = document.body.appendChild(document.createElement('main'));
  vi.spyOn(console, 'error').mockReturnValue();
  // The cast lets through what the types forbid: a `timestamp` that is a plain string and a
  // `position` of null.
  const broken = {
    id: '1',
    elementType: 'timer',
    timestamp: 'soon',
    position: null,
  } as unknown as ElementSettings;
  const { widget } = openWidget([broken], { overlay: { use: true } });
  await wait();
  expect(outside.inert).toBe(true);
  widget.closeImmediately();
  // Checked without a wait: closing at once has to release the app in the same turn, not after an
  // animation.
  expect(outside.inert).toBe(false);
  expect([...document.body.children]).toEqual([outside]);
});

it('leaves nothing over the app when a later page cannot be shown', async () => {
  const outside = document.body.appendChild(document.createElement('main'));
  const { widget } = openWidget([button('3', 'ask', { type: 'page', pageId: 'thank' })], {
    pages: [{ id: 'ask' }, { id: 'thank', animation: { appearance: 'fade' } }],
    overlay: { use: true },
  });
  await wait();
  expect(outside.inert).toBe(true);
  // Replaced only after `ask` has come, so the error strikes when `thank` fades in, in the middle
  // of a change of pages.
  Element.prototype.animate = () => {
    throw new TypeError('The duration is negative');
  };
  vi.spyOn(console, 'error').mockReturnValue();
  press('3');
  await wait();
  expect(widget.isOpen).toBe(false);
  expect(outside.inert).toBe(false);
  expect([...document.body.children]).toEqual([outside]);
});

it('leaves the app usable while the picture of a widget is taken', async () => {
  const outside = document.body.appendChild(document.createElement('main'));
  // In this mode the frame is no pop-up, so `place` returns before it announces anything, and
  // `overlay.use` never makes the app around inert.
  openWidget([name], { overlay: { use: true } }, { mode: 'image' });
  await wait();
  expect(outside.inert).toBeFalsy();
});
