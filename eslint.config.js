import angular from 'angular-eslint';
import boundaries from 'eslint-plugin-boundaries';
import tseslint from 'typescript-eslint';

/**
 * Builds the target half of a policy: `to('core', 'api')` gives `{ to: { element: { types:
 * ['core', 'api'] } } }`, which fits an import of either. It knows folder types only, so policies
 * that ask for a file's category, its path or the captured name of an area write their target out.
 */
const to = (...types) => ({ to: { element: { types } } });

/** Which way imports may point: areas to core and share, those to abp; the engine and the local platform stand alone. */
const borders = {
  files: ['**/*.ts'],
  plugins: { boundaries },
  settings: {
    'import/resolver': { node: { extensions: ['.ts', '.js', '.json'] } },
    'boundaries/elements': [
      { type: 'abp', pattern: 'src/abp' },
      { type: 'api', pattern: 'src/app/core/service-proxies' },
      { type: 'core', pattern: 'src/app/{core,share}' },
      { type: 'core', pattern: 'src/{environments,assets,directives}' },
      { type: 'testing', pattern: 'src/testing' },
      { type: 'area', pattern: 'src/app/*', capture: ['name'] },
      { type: 'root', pattern: 'src' },
      { type: 'engine', pattern: 'hv-gui' },
      { type: 'sandbox', pattern: ['sandbox/*', 'sandbox'] },
      { type: 'tools', pattern: '{e2e,bench,scripts}' },
    ],
    'boundaries/files': [
      { pattern: '**/*.module.ts', category: 'door' },
      // Setting a new password ends in a sign-in.
      { pattern: 'src/app/login/login.service.ts', category: 'door' },
      { pattern: '**/*.test.ts', category: 'test' },
      { pattern: 'hv-gui/screens/pictures.ts', category: 'pictures' },
    ],
  },
  rules: {
    'boundaries/dependencies': [
      'error',
      {
        default: 'disallow',
        policies: [
          { allow: to('testing') },
          { from: { file: { categories: 'test' } }, allow: to('sandbox') },
          { from: { element: { type: 'testing' } }, allow: to('api', 'abp') },
          { from: { element: { type: 'abp' } }, allow: to('abp') },
          { from: { element: { type: 'api' } }, allow: to('api', 'abp') },
          { from: { element: { type: 'core' } }, allow: to('core', 'api', 'abp') },
          { from: { element: { type: 'area' } }, allow: to('core', 'api', 'abp', 'engine') },
          {
            from: { element: { type: 'area' } },
            allow: { to: { element: { type: 'area', captured: { name: '{{ from.element.captured.name }}' } } } },
          },
          // An area is entered through its module only.
          { from: { element: { types: ['area', 'root'] } }, allow: { to: { file: { categories: 'door' } } } },
          { from: { element: { type: 'root' } }, allow: to('root', 'core', 'api', 'abp') },
          { from: { element: { type: 'engine' } }, allow: to('engine') },
          { from: { element: { type: 'sandbox' } }, allow: to('sandbox', 'api') },
          // Its servers stand on the rest of it, and nothing but tests on them.
          { from: { file: { path: 'sandbox/!(server)/**/!(*.test).ts' } }, disallow: { to: { file: { path: 'sandbox/server/*' } } } },
          // The local platform keeps the pictures of the screens that it borrows.
          { from: { element: { type: 'sandbox' } }, allow: { to: { file: { categories: 'pictures' } } } },
          { from: { element: { type: 'sandbox' }, file: { categories: 'test' } }, allow: to('abp') },
          { from: { element: { type: 'tools' } }, allow: to('tools', 'sandbox', 'core', 'api', 'abp', 'engine') },
        ],
      },
    ],
  },
};

/** What the toolkit lets pass, and shouldn't. */
const toolkit = {
  files: ['src/**/*.ts', 'hv-gui/**/*.ts'],
  rules: {
    'no-restricted-syntax': [
      'error',
      {
        selector: "[callee.property.name=/^navigate/][arguments.0.type!='ArrayExpression'] > ObjectExpression > [key.name='queryParams']",
        message: 'Give the path in a list: to a text, absent values are added as "undefined".',
      },
    ],
    // Its main entry holds all of it: whatever one page takes from there, the first page would load.
    '@typescript-eslint/no-restricted-imports': [
      'error',
      {
        paths: [
          {
            name: '@ionic/angular',
            allowTypeImports: true,
            message: "Import each piece from its own entry, such as '@ionic/angular/ion-button' or '@ionic/angular/toast-controller'.",
          },
        ],
      },
    ],
  },
};

/**
 * The entry with nothing but `ignores` holds for the whole list, not for one block. The processor
 * hands templates written inside components on as HTML files, so the last block checks them as
 * well. For a file that several blocks match, a later setting of the same rule replaces the
 * earlier one with all its options: another `no-restricted-syntax` for TypeScript belongs into the
 * list in `toolkit`, or one of the two is lost.
 */
export default tseslint.config(
  { ignores: ['dist', '.angular', 'android', 'ios', 'test-results'] },
  {
    files: ['**/*.ts'],
    extends: [...tseslint.configs.recommended, ...tseslint.configs.stylistic, ...angular.configs.tsRecommended],
    processor: angular.processInlineTemplates,
    rules: { '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_' }] },
  },
  borders,
  toolkit,
  {
    files: ['**/*.html'],
    extends: [...angular.configs.templateRecommended],
    rules: {
      'no-restricted-syntax': [
        'error',
        {
          selector: "Element[name=/-/] > TextAttribute[name='title']",
          message: 'Bind it, as [title]="…": written plainly, it also stays on the page, as a tooltip.',
        },
      ],
    },
  },
);
