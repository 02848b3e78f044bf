import vue from '@vitejs/plugin-vue'
import { fileURLToPath } from 'node:url'
import autoImport from 'unplugin-auto-import/vite'
import components from 'unplugin-vue-components/vite'
import { VitePWA } from 'vite-plugin-pwa'
import { defineConfig } from 'vitest/config'
import project from './package.json' with { type: 'json' }
import { rpx } from './scripts/rpx.ts'
import { sampleServer } from './scripts/sampleServer.ts'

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
          '@/core/api/qorvel': ['qorvel'],
          '@/core/api/kx': ['kx'],
          '@/core/common': ['common'],
          '@/core/utility': ['utility'],
          '@/core/validation': ['validation'],
          '@/core/settings': ['isPrdEnv'],
          '@/core/http/loading': ['quiet'],
          '@/core/http/failure': ['silently'],
          '@/components/lists/usePagedList': ['usePagedList'],
          '@/components/lists/useAnswer': ['useAnswer'],
          '@/components/lists/useFilter': ['useFilter'],
          '@/components/record/useRecord': ['useRecord'],
          '@/components/record/useRecordTabs': ['useRecordTabs'],
          '@/components/forms/useSave': ['useSave', 'firstMissing'],
          '@/components/forms/orderDates': ['orderDates'],
        },
        { from: '@/core/http/types', imports: ['Reply'], type: true },
      ],
    }),
    components({ dirs: ['src/components'], dts: 'src/components.d.ts' }),
    sampleServer(),
    // keeps the app's own files on the phone; a new version waits until the running one has been closed
    VitePWA({
      injectRegister: false,
      manifest: {
        name: 'Tavenor',
        short_name: 'Tavenor',
        lang: 'zh-CN',
        display: 'standalone',
        theme_color: '#1560dc',
        background_color: '#1560dc',
        icons: [
          { src: '/icon-192.png', sizes: '192x192', type: 'image/png' },
          { src: '/icon-512.png', sizes: '512x512', type: 'image/png' },
          { src: '/icon-maskable-512.png', sizes: '512x512', type: 'image/png', purpose: 'maskable' },
        ],
      },
      workbox: {
        globPatterns: ['**/*.{html,js,css,ttf,png,gif,svg,wasm}'],
        navigateFallbackDenylist: [/^\/(uni|and|sample)\//],
      },
    }),
  ],
  define: { __APP_VERSION__: JSON.stringify(project.version) },
  build: { target: 'es2022', assetsInlineLimit: 0, reportCompressedSize: false },
  test: {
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
          testTimeout: 180_000,
          hookTimeout: 60_000,
          expect: { poll: { timeout: 30_000 } },
        },
      },
    ],
  },
})
