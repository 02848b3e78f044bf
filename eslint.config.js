import js from '@eslint/js'
import prettier from 'eslint-config-prettier'
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'

const rooms = ['platform', 'core', 'components', 'pickers', 'features']

export default ts.config(
  { ignores: ['dist/', '.cache/', 'src/*.d.ts'] },
  js.configs.recommended,
  ts.configs.recommended,
  vue.configs['flat/recommended'],
  prettier,
  {
    languageOptions: { parserOptions: { parser: ts.parser } },
    rules: {
      // types find what is not defined
      'no-undef': 'off',
      '@typescript-eslint/no-explicit-any': 'off',
      'vue/multi-word-component-names': 'off',
      'vue/require-default-prop': 'off',
      'vue/v-bind-style': ['error', 'shorthand', { sameNameShorthand: 'always' }],
      // records are shared: a page may change one that its opener shows
      'vue/no-mutating-props': ['error', { shallowOnly: true }],
    },
  },
  // features know each other by page address; only the pages that servers define lend their parts
  {
    files: ['src/features/**'],
    rules: {
      'no-restricted-imports': ['error', { patterns: [{ regex: '^(@/features/(?!customPages/)|\\.\\./)' }] }],
    },
  },
  // a room imports only from those before it
  ...rooms.slice(0, -1).map((room, place) => ({
    files: [`src/${room}/**`],
    rules: {
      'no-restricted-imports': [
        'error',
        { patterns: [{ regex: `^(@|\\.\\.)(/\\.\\.)*/(${rooms.slice(place + 1).join('|')})/` }] },
      ],
    },
  })),
)
