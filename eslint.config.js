import { readdirSync } from 'node:fs'
import prettier from 'eslint-config-prettier'
import compat from 'eslint-plugin-compat'
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'

/** Floors of the house, top to bottom: a folder imports only from folders below it. */
const floors = [
  ['start.ts', 'main.ts', 'App.vue', 'app', 'frontEnds'],
  ['views'],
  ['drills'],
  ['components'],
  ['store'],
  ['api'],
  ['questions'],
  ['utils', 'i18n', 'config'],
]

const frontEnds = readdirSync('src/frontEnds', { withFileTypes: true })
  .filter((entry) => entry.isDirectory())
  .map(({ name }) => name)

/** These pictures show a classroom's things, and all apps use them. */
const sharedPictures = ['!@/scenes/classroom', '!@/scenes/classroom/**']
/** The student's form of a drill shows pictures of the student app. */
const drillPictures = ['!@/scenes/student', '!@/scenes/student/**']

/** What the code on a floor may import; `owner` is the front end to which it belongs, if any. */
function importRule(folders, level, owner) {
  const above = floors.slice(0, level).flat()
  const others = frontEnds.filter((name) => name !== owner)
  const within = owner ? `/${owner}` : ''
  return {
    files: folders.flatMap((folder) =>
      folder.includes('.')
        ? [`src/${folder}`]
        : [`src/${folder}${within}/**/*.ts`, `src/${folder}${within}/**/*.vue`],
    ),
    ignores: ['**/*.test.ts'],
    rules: {
      'no-restricted-imports': [
        'error',
        {
          patterns: [
            {
              group: above.flatMap((folder) => [`@/${folder}`, `@/${folder}/**`]),
              message: 'A floor imports only from the floors below it (docs/architecture.md).',
            },
            {
              group: [
                ...others.flatMap((name) => [`**/${name}`, `**/${name}/**`]),
                ...sharedPictures,
                ...(folders.includes('drills') ? drillPictures : []),
              ],
              message: 'What belongs to one front end is imported by that front end alone.',
            },
            {
              group: level > 0 ? ['@front-end'] : [],
              message: 'Only the start of the app knows which front end runs.',
            },
          ].filter(({ group }) => group.length > 0),
        },
      ],
    },
  }
}

const importRules = [undefined, ...frontEnds].flatMap((owner) =>
  floors.map((folders, level) => importRule(folders, level, owner)),
)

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
  ...importRules,
  prettier,
)
