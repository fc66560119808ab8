import { TestBed } from '@angular/core/testing';
import { BuiltInDictionary } from './built-in-dictionary';
import { VarTextPipe } from './var-text.pipe';
import { VariablesStateService } from './variables-state.service';

describe('VariablesStateService', () => {
  let variables: VariablesStateService;
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => undefined);

  beforeEach(() => {
    warn.mockClear();
    variables = TestBed.inject(VariablesStateService);
  });

  it("prefers the server's wording to the built-in one, unless it is empty", () => {
    expect(variables.getVariable('global.closeLabel')).toBe('Закрыть');
    variables.setVariables({ 'global.closeLabel': 'Назад', 'global.yesLabel': '' });
    expect(variables.getVariable('global.closeLabel')).toBe('Назад');
    expect(variables.getVariable('global.yesLabel')).toBe('Да');
    expect(variables.getVariable('global.yesLabel', 'Ага')).toBe('Ага');
  });

  it('finds server texts by hyphenated and camel-cased keys alike', () => {
    variables.setVariables({ 'invite-friend.header.title': 'Позвать друга', 'page-2.title': 'Две' });
    expect(variables.getVariable('invite-friend.header.title')).toBe('Позвать друга');
    expect(variables.getVariable('inviteFriend.header.title')).toBe('Позвать друга');
    expect(variables.getVariable('page-2.title')).toBe('Две');
  });

  it('shows nothing and warns where no text is known', () => {
    for (const path of [
      'agreement.content',
      'statusGroupWord.11',
      'global',
      'constructor',
      'toString.name',
    ]) {
      expect(variables.getVariable(path)).toBe('');
      expect(warn).toHaveBeenLastCalledWith(`Cannot resolve variable by path: ${path}`);
    }
  });

  it('survives server texts that are no texts or claim the place of a group', () => {
    const broken = { 'a.b': 'text', 'a.b.c': 'inner', number: 5, nothing: null, '__proto__.polluted': 'x' };
    variables.setVariables(broken as unknown as Record<string, string>);
    expect(variables.getVariable('a.b.c')).toBe('inner');
    expect(variables.getVariable('number')).toBe('5');
    expect(variables.getVariable('nothing.deeper')).toBe('');
    expect('polluted' in {}).toBe(false);
  });

  it('replaces whole top-level groups and tells followers of a text', () => {
    const seen: unknown[] = [];
    variables.getReactiveVariable('a.x').subscribe((text) => seen.push(text));
    variables.setKestruneVariables({ a: { x: '1' } });
    variables.setKestruneVariables({ b: { x: '2' } });
    variables.setKestruneVariables({ a: { y: '3' } });
    expect(seen).toEqual([undefined, '1', undefined]);
    expect(variables.getVariables()).toEqual({ a: { y: '3' }, b: { x: '2' } });
  });

  it.each([
    [{ intervalCounter: 42 }, 'Запросите повторно через 42 сек'],
    [{ intervalCounter: 0 }, 'Запросите повторно через {{intervalCounter}} сек'],
    [undefined, 'Запросите повторно через {{intervalCounter}} сек'],
  ])('fills the placeholders of a text from %o', (parameters, text) => {
    const varText = TestBed.runInInjectionContext(() => new VarTextPipe());
    expect(varText.transform('modal.loginConfirm.codeRepeat.text', parameters)).toBe(text);
  });

  it('fills repeated placeholders and those of nested records', () => {
    variables.setVariables({
      hello: '{{user.name}}, {{user.name}}! {{user.name.short}} {{a}}{{b}} {{constructor}}',
    });
    const varText = TestBed.runInInjectionContext(() => new VarTextPipe());
    expect(varText.transform('hello', { user: { name: 'Анна $&' }, a: 1, b: 2 })).toBe(
      'Анна $&, Анна $&! Анна $& {{a}}{{b}} {{constructor}}',
    );
  });
});

it('keeps look-alike letters of the built-in texts as they are', () => {
  const latin = ['helper.periodFrom', 'shop.order.time.fromPeriod'];
  const cyrillic = ['global.fromLabelVar1', 'global.okLabel'];
  expect(latin.map((key) => BuiltInDictionary[key])).toEqual(['\u0063', '\u0063']);
  expect(cyrillic.map((key) => BuiltInDictionary[key])).toEqual(['\u0441', '\u041e\u041a']);
});
