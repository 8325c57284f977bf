import prettier from 'eslint-config-prettier'
import compat from 'eslint-plugin-compat'
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'

/** Floors of the house, top to bottom: a folder imports only from folders below it. */
const floors = [
  ['main.ts', 'App.vue', 'app', 'frontEnds', 'config/router'],
  ['views'],
  ['components'],
  ['store'],
  ['api'],
  ['utils', 'i18n', 'config'],
]

const floorRules = floors.slice(1).map((folders, index) => {
  const above = floors.slice(0, index + 1).flat()
  return {
    files: folders.flatMap((folder) => [`src/${folder}/**/*.ts`, `src/${folder}/**/*.vue`]),
    ignores: ['src/config/router/**', '**/*.test.ts'],
    rules: {
      'no-restricted-imports': [
        'error',
        {
          patterns: [
            {
              group: [
                '@front-end',
                ...above.flatMap((folder) => [`@/${folder}`, `@/${folder}/**`]),
              ],
              message: 'A floor imports only from the floors below it (docs/architecture.md).',
            },
          ],
        },
      ],
    },
  }
})

export default ts.config(
  { ignores: ['dist/', 'test-results/', 'playwright-report/'] },
  ts.configs.recommended,
  vue.configs['flat/recommended'],
  { files: ['**/*.vue'], languageOptions: { parserOptions: { parser: ts.parser } } },
  {
    rules: {
      'vue/multi-word-component-names': 'off',
      'vue/require-default-prop': 'off',
      'vue/component-definition-name-casing': 'off',
      eqeqeq: ['error', 'always', { null: 'ignore' }],
    },
  },
  {
    files: ['src/**'],
    ignores: ['**/*.test.ts'],
    rules: {
      'vue/no-v-html': 'error',
      'no-restricted-syntax': [
        'error',
        {
          selector: '[name=/^(dangerouslyUseHTMLString|innerHTML|outerHTML|insertAdjacentHTML)$/]',
          message: 'Texts from outside are shown as text.',
        },
      ],
    },
  },
  {
    ...compat.configs['flat/recommended'],
    files: ['src/**'],
    ignores: ['**/*.test.ts'],
    // What the language itself offers is a matter of `src/tsconfig.json`.
    settings: { browsers: ['chrome 80', 'ios_saf 14.5'], polyfills: ['es:all'] },
  },
  ...floorRules,
  prettier,
)
