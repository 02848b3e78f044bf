import vue from '@vitejs/plugin-vue'
import { fileURLToPath } from 'node:url'
import autoImport from 'unplugin-auto-import/vite'
import components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vitest/config'
import project from './package.json' with { type: 'json' }
import { keepFiles } from './scripts/keepFiles.ts'
import { rpx } from './scripts/rpx.ts'
import { sampleServer } from './scripts/sampleServer.ts'

/**
 * Which modules travel in one file, the first match first: what the app starts with, the home tab with all that it
 * uses, what several pages use, and the pages of each feature. What is fetched later still, such as a scanner, stays alone.
 */
const groups = [
  { name: 'start', tags: ['$initial' as const] },
  { name: 'home', test: /(HomeTab|PullDown)\.vue/ },
  { name: 'markup', test: /RichText/ },
  { name: 'shared', test: /[\\/]src[\\/](components|core)[\\/]/, minShareCount: 2 },
  {
    name: (id: string) => /.*[\\/]src[\\/](?:features[\\/])?(\w+)/.exec(id)![1]!,
    test: /[\\/]src[\\/](features|pickers)[\\/]/,
  },
].map((group, place, { length }) => ({ ...group, priority: length - place }))

export default defineConfig({
  envPrefix: 'TAVENOR_',
  resolve: { alias: { '@': fileURLToPath(new URL('src', import.meta.url)) } },
  css: { postcss: { plugins: [rpx()] } },
  plugins: [
    vue(),
    // what every page uses stands ready in all .vue files, so that a page begins with what it is about
    autoImport({
      include: [/\.vue$/, /\.vue\?vue/],
      vueTemplate: true,
      dts: 'src/auto-imports.d.ts',
      imports: [
        'vue',
        {
          '@/platform/page': ['usePage'],
          '@/platform/notice': ['succeeded', 'toast'],
          '@/core/api/qorvel': ['qorvel'],
          '@/core/api/kx': ['kx'],
          '@/core/common': ['common'],
          '@/core/utility': ['utility'],
          '@/core/validation': ['validation'],
          '@/core/settings': ['isPrdEnv'],
          '@/core/http/loading': ['cover', 'quiet'],
          '@/core/http/failure': ['Problem', 'askRight', 'silently'],
          '@/components/lists/usePagedList': ['usePagedList'],
          '@/components/lists/useAnswer': ['useAnswer'],
          '@/components/lists/useFilter': ['useFilter'],
          '@/components/lists/useWholeList': ['useWholeList'],
          '@/components/display/tellSample': ['tellSample'],
          '@/components/record/useRecord': ['useRecord'],
          '@/components/record/useRecordTabs': ['useRecordTabs'],
          '@/components/forms/useSave': ['useSave', 'finishSave'],
          '@/components/forms/useEdited': ['useEdited'],
          '@/components/forms/orderDates': ['orderDates'],
          '@/components/findings/useEdition': ['useEdition'],
        },
        { from: '@/core/http/types', imports: ['Reply'], type: true },
        { from: '@/components/lists/usePagedList', imports: ['Paging'], type: true },
      ],
    }),
    components({ dirs: ['src/components'], dts: 'src/components.d.ts' }),
    sampleServer(),
    keepFiles(),
  ],
  // a package that is found only while the app is in use reloads it under one's hands
  optimizeDeps: { entries: ['index.html', 'src/**/*.vue'] },
  define: { __APP_VERSION__: JSON.stringify(project.version), __VUE_OPTIONS_API__: false },
  build: {
    target: 'es2022',
    assetsInlineLimit: 0,
    // what is no package, or holds more than its package says, has its licence in public/licenses
    license: { fileName: 'licenses/packages.md' },
    reportCompressedSize: false,
    rolldownOptions: {
      output: { codeSplitting: { groups } },
      checks: { pluginTimings: false, ineffectiveDynamicImport: false },
    },
  },
  test: {
    // what the sample server prints matters only where a test fails
    silent: 'passed-only',
    projects: [
      // long limits: a busy machine is slow, not wrong
      {
        extends: true,
        test: {
          name: 'unit',
          include: ['{src,server}/**/*.test.ts'],
          testTimeout: 30_000,
        },
      },
      {
        extends: true,
        test: {
          name: 'walks',
          include: ['tests/**/*.test.ts'],
          testTimeout: 600_000,
          hookTimeout: 60_000,
          expect: { poll: { timeout: 30_000 } },
        },
      },
    ],
  },
})
