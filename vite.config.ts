import vue from '@vitejs/plugin-vue'
import { fileURLToPath } from 'node:url'
import autoImport from 'unplugin-auto-import/vite'
import components from 'unplugin-vue-components/vite'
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
        },
        { from: '@/core/http/types', imports: ['Reply', 'UploadFile'], type: true },
      ],
    }),
    components({ dirs: ['src/components'], dts: 'src/components.d.ts' }),
    sampleServer(),
  ],
  define: { __APP_VERSION__: JSON.stringify(project.version) },
  build: { target: 'es2022', assetsInlineLimit: 0, reportCompressedSize: false },
  test: { include: ['{src,server}/**/*.test.ts'], environment: 'happy-dom' },
})
