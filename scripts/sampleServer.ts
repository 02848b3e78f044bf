import { getRequestListener } from '@hono/node-server'
import type { Plugin } from 'vite'

/** Answers the app's requests with the sample server while developing; an edit of its code starts it afresh. */
export const sampleServer = (): Plugin => ({
  name: 'sample-server',
  apply: 'serve',
  configureServer(vite) {
    vite.httpServer?.once('listening', async () => {
      const { signInHint } = (await vite.ssrLoadModule(
        '/server/account/account.ts',
      )) as typeof import('../server/account/account')
      vite.config.logger.info(signInHint)
    })
    vite.middlewares.use(async (request, response, next) => {
      if (!/^\/(uni|and|sample)\//.test(request.url ?? '')) return next()
      try {
        const { server } = (await vite.ssrLoadModule('/server/index.ts')) as typeof import('../server/index')
        await getRequestListener(server.fetch)(request, response)
      } catch (error) {
        // a slip in its code is shown, and does not end the development server
        next(error)
      }
    })
  },
})
