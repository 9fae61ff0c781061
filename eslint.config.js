/*
 * Lints the project with the recommended TypeScript and Vue rules, then adjusts them per group of
 * files. Where entries overlap the later one wins, so the rules switched off at the end have to
 * stay behind the presets.
 */
import vue from 'eslint-plugin-vue'
import { defineConfig, globalIgnores } from 'eslint/config'
import ts from 'typescript-eslint'

/**
 * The syntax ban goes by name, not by type: in src, list.toSorted() is an error whatever list is,
 * while any is caught only on the named globals, as in Promise.any(). The floating promise rule
 * needs the type information that projectService brings.
 */
export default defineConfig(
  globalIgnores(['dist', 'android', 'ios', '.cache']),
  ts.configs.recommended,
  vue.configs['flat/recommended'],
  {
    files: ['src/**'],
    rules: {
      // The oldest engine that `capacitor.config.json` admits doesn't have them.
      'no-restricted-syntax': [
        'error',
        'MemberExpression[property.name=/^(toSorted|toReversed|toSpliced)$/]',
        'MemberExpression[object.name=/^(AbortSignal|Promise|Object|Map|Array)$/][property.name=/^(any|withResolvers|groupBy|fromAsync)$/]',
      ],
    },
  },
  {
    files: ['**/*.ts', '**/*.vue'],
    languageOptions: {
      parserOptions: { parser: ts.parser, projectService: true, extraFileExtensions: ['.vue'] },
    },
    rules: {
      '@typescript-eslint/no-floating-promises': 'error',
      'vue/no-v-html': 'error',
      'vue/multi-word-component-names': 'off',
      'vue/require-default-prop': 'off',
      'vue/prop-name-casing': 'off',
      'vue/attribute-hyphenation': 'off',
      'vue/v-on-event-hyphenation': 'off',
      'vue/custom-event-name-casing': 'off',
      // Layout is prettier's.
      'vue/max-attributes-per-line': 'off',
      'vue/singleline-html-element-content-newline': 'off',
      'vue/multiline-html-element-content-newline': 'off',
      'vue/html-self-closing': 'off',
      'vue/html-indent': 'off',
      'vue/html-closing-bracket-newline': 'off',
    },
  },
)
