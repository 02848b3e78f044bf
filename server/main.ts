import { createAdaptorServer } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import { compress } from 'hono/compress'
import { etag } from 'hono/etag'
import type { Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { server } from './index'

/** Serves the built app in the folder `root` and the sample server on one address. */
export async function startServer({ port, root }: { port: number; root: string }) {
  const app = new Hono()
    .use(compress())
    .route('/', server)
    .use(etag())
    .get(
      '*',
      serveStatic({
        root,
        // the build names assets by their content; all else may change under its name
        onFound: (_, c) =>
          c.header('Cache-Control', c.req.path.startsWith('/assets/') ? 'max-age=31536000, immutable' : 'no-cache'),
      }),
    )

  // some requests carry a whole record in their address
  const http = createAdaptorServer({ fetch: app.fetch, serverOptions: { maxHeaderSize: 2 ** 18 } }) as Server
  await new Promise<void>((resolve, reject) => http.once('error', reject).listen(port, resolve))

  return {
    address: `http://localhost:${(http.address() as AddressInfo).port}`,
    async close() {
      const closed = new Promise((resolve) => http.close(resolve))
      http.closeAllConnections()
      await closed
    },
  }
}
