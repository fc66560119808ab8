/*
 * Configures ESLint for the TypeScript sources and the Angular templates, and defines a rule of
 * its own that ties the name of an injected service or store to its class. The rule is registered
 * as the plugin `app` in the same block that switches it on. Inline templates are extracted from
 * the TypeScript files, so that they can be linted as HTML.
 */
import angular from 'angular-eslint';
import { defineConfig } from 'eslint/config';
import tseslint from 'typescript-eslint';

/** One name for one thing: `this.cart` used to be three services. */
const injectedName = {
  meta: { type: 'suggestion', messages: { other: 'Call it {{ name }}, after its class.' } },
  create: (context) => ({
    ':matches(PropertyDefinition, VariableDeclarator) > CallExpression'({
      callee,
      arguments: [injected],
      parent,
    }) {
      // Covers both a plain `inject(...)` and a method such as `TestBed.inject(...)`, where the
      // name sits in `property`.
      const isInject = (callee.property ?? callee).name === 'inject';
      if (!isInject || !/(Service|Store)$/.test(injected?.name)) return;
      // `CartService` asks for `cartService`: only the first letter changes.
      const name = injected.name[0].toLowerCase() + injected.name.slice(1);
      // A class field has its name in `key`, a variable in `id`. Destructuring patterns and
      // `#private` names are not of type `Identifier` and pass.
      const given = parent.key ?? parent.id;
      if (given.type === 'Identifier' && given.name !== name)
        context.report({ node: given, messageId: 'other', data: { name } });
    },
  }),
};

/**
 * Later blocks override earlier ones for the files they match, so the block for specs and `bench`
 * must follow the one that restricts imports.
 */
export default defineConfig(
  {
    ignores: [
      'dist/',
      '.angular/',
      '.cache/',
      'node_modules/',
      'test-results/',
      'playwright-report/',
      'public/',
    ],
  },
  {
    files: ['**/*.ts'],
    extends: [tseslint.configs.recommendedTypeChecked, angular.configs.tsRecommended],
    processor: angular.processInlineTemplates,
    languageOptions: { parserOptions: { projectService: true } },
    plugins: { app: { rules: { 'injected-name': injectedName } } },
    rules: {
      'app/injected-name': 'error',
      // Selectors come with the screens they belong to and do not share one prefix.
      '@angular-eslint/component-selector': 'off',
      '@angular-eslint/directive-selector': 'off',
      '@angular-eslint/component-class-suffix': 'off',
      // Other screens know these names.
      '@angular-eslint/no-output-native': 'off',
      '@angular-eslint/no-output-on-prefix': 'off',
      'no-restricted-imports': [
        'error',
        {
          patterns: [
            {
              regex: '^@ionic/angular/((alert|loading|modal|popover|toast)-controller|provide)$',
              message:
                'It would put every overlay into the first download: see core/overlay/toolkit-overlays.',
            },
          ],
        },
      ],
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_' }],
      '@typescript-eslint/no-floating-promises': [
        'error',
        {
          ignoreVoid: true,
          allowForKnownSafeCalls: [{ from: 'package', name: 'test', package: 'node:test' }],
        },
      ],
      '@typescript-eslint/no-misused-promises': ['error', { checksVoidReturn: false }],
      '@typescript-eslint/require-await': 'off',
      '@typescript-eslint/unbound-method': 'off',
    },
  },
  {
    files: ['**/*.spec.ts', 'bench/**'],
    rules: { 'no-restricted-imports': 'off' },
  },
  {
    files: ['**/*.html'],
    extends: [angular.configs.templateRecommended, angular.configs.templateAccessibility],
  },
);
