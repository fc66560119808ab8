/*
 * Covers the way of a text from the server's flat keys to the screen. `setVariables` turns the
 * keys into a tree in the store, `getVariable` looks there before it turns to the fallback and the
 * built-in dictionary, and `VarTextPipe` fills the placeholders of what it finds. The last test
 * guards the dictionary itself.
 */
import { TestBed } from '@angular/core/testing';
import { BuiltInDictionary } from './built-in-dictionary';
import { VarTextPipe } from './var-text.pipe';
import { VariablesStateService } from './variables-state.service';

describe('VariablesStateService', () => {
  let variablesStateService: VariablesStateService;
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => undefined);

  beforeEach(() => {
    // The spy is shared by all tests here, so calls from an earlier one must not count.
    warn.mockClear();
    variablesStateService = TestBed.inject(VariablesStateService);
  });

  it("prefers the server's wording to the built-in one, unless it is empty", () => {
    expect(variablesStateService.getVariable('global.closeLabel')).toBe('Закрыть');
    variablesStateService.setVariables({ 'global.closeLabel': 'Назад', 'global.yesLabel': '' });
    expect(variablesStateService.getVariable('global.closeLabel')).toBe('Назад');
    expect(variablesStateService.getVariable('global.yesLabel')).toBe('Да');
    // An empty server text counts as none, and then a fallback from the caller goes before the
    // built-in "Да".
    expect(variablesStateService.getVariable('global.yesLabel', 'Ага')).toBe('Ага');
  });

  it('finds server texts by hyphenated and camel-cased keys alike', () => {
    variablesStateService.setVariables({
      'invite-friend.header.title': 'Позвать друга',
      'page-2.title': 'Две',
    });
    expect(variablesStateService.getVariable('invite-friend.header.title')).toBe('Позвать друга');
    // Keys are camel-cased both when stored and when looked up, so either spelling leads to the
    // same place. In `page-2` no letter follows the hyphen, and the key stays as it is.
    expect(variablesStateService.getVariable('inviteFriend.header.title')).toBe('Позвать друга');
    expect(variablesStateService.getVariable('page-2.title')).toBe('Две');
  });

  it('shows nothing and warns where no text is known', () => {
    for (const path of [
      'agreement.content',
      'statusGroupWord.11',
      'global',
      'constructor',
      'toString.name',
    ]) {
      // Every object inherits `constructor` and `toString`, so a lookup that did not ask for own
      // properties would find functions here.
      expect(variablesStateService.getVariable(path)).toBe('');
      expect(warn).toHaveBeenLastCalledWith(`Cannot resolve variable by path: ${path}`);
    }
  });

  it('survives server texts that are no texts or claim the place of a group', () => {
    const broken = { 'a.b': 'text', 'a.b.c': 'inner', number: 5, nothing: null, '__proto__.polluted': 'x' };
    variablesStateService.setVariables(broken as unknown as Record<string, string>);
    // "a.b" is stored as a text first, then "a.b.c" needs a group in that place and replaces it.
    expect(variablesStateService.getVariable('a.b.c')).toBe('inner');
    expect(variablesStateService.getVariable('number')).toBe('5');
    expect(variablesStateService.getVariable('nothing.deeper')).toBe('');
    // The key `__proto__` gives the new tree another prototype at most. The one that all objects
    // share must stay untouched.
    expect('polluted' in {}).toBe(false);
  });

  it('replaces whole top-level groups and tells followers of a text', () => {
    const seen: unknown[] = [];
    // Emits at once on subscribing, which accounts for the first undefined in the list.
    variablesStateService.getReactiveVariable('a.x').subscribe((text) => seen.push(text));
    variablesStateService.setKestruneVariables({ a: { x: '1' } });
    variablesStateService.setKestruneVariables({ b: { x: '2' } });
    variablesStateService.setKestruneVariables({ a: { y: '3' } });
    // Three entries for four states: the new group `b` leaves `a.x` as it was and is not reported,
    // while the new `a` has no `x` and takes the text away.
    expect(seen).toEqual([undefined, '1', undefined]);
    expect(variablesStateService.getVariables()).toEqual({ a: { y: '3' }, b: { x: '2' } });
  });

  it.each([
    [{ intervalCounter: 42 }, 'Запросите повторно через 42 сек'],
    [{ intervalCounter: 0 }, 'Запросите повторно через {{intervalCounter}} сек'],
    [undefined, 'Запросите повторно через {{intervalCounter}} сек'],
  ])('fills the placeholders of a text from %o', (parameters, text) => {
    const varText = TestBed.runInInjectionContext(() => new VarTextPipe());
    // Zero counts as nothing to print, so its placeholder stays, just as it does without
    // parameters.
    expect(varText.transform('modal.loginConfirm.codeRepeat.text', parameters)).toBe(text);
  });

  it('fills repeated placeholders and those of nested records', () => {
    variablesStateService.setVariables({
      hello: '{{user.name}}, {{user.name}}! {{user.name.short}} {{a}}{{b}} {{constructor}}',
    });
    const varText = TestBed.runInInjectionContext(() => new VarTextPipe());
    // "$&" would repeat the match in a replacement string, but the pipe replaces through a
    // function, which inserts it literally. Of `user.name.short` only the first two parts are
    // followed. `{{a}}{{b}}` has no space inside, so it is matched as one placeholder with an
    // unknown name and stays. `constructor` leads to an inherited function, which is not
    // printable.
    expect(varText.transform('hello', { user: { name: 'Анна $&' }, a: 1, b: 2 })).toBe(
      'Анна $&, Анна $&! Анна $& {{a}}{{b}} {{constructor}}',
    );
  });
});

// Latin "c" (U+0063) and Cyrillic "с" (U+0441) look the same on screen, so the expected values are
// written as escapes.
it('keeps look-alike letters of the built-in texts as they are', () => {
  const latin = ['helper.periodFrom', 'shop.order.time.fromPeriod'];
  const cyrillic = ['global.fromLabelVar1', 'global.okLabel'];
  expect(latin.map((key) => BuiltInDictionary[key])).toEqual(['\u0063', '\u0063']);
  expect(cyrillic.map((key) => BuiltInDictionary[key])).toEqual(['\u0441', '\u041e\u041a']);
});
