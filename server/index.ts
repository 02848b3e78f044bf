import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { createApi } from './lib/api'
import { uploadedFiles } from './lib/files'
import { libraries } from './lib/libraries'
import { mapData } from './lib/places'
import { samples } from './lib/samples'
import * as modules from './modules'
import { articlePages } from './notices/articles'

const api = createApi(Object.values(modules).flat())

const uploadLimit = bodyLimit({
  maxSize: 100 * 2 ** 20,
  async onError(c) {
    // a browser that is still sending would see a broken connection and no answer
    const { body } = c.req.raw
    if (!body?.locked) await body?.pipeTo(new WritableStream())
    return c.json({ code: 413, message: '文件超过100MB，无法上传！', Token: c.req.header('Token') }, 413)
  },
})

const pages = serveStatic({
  root: import.meta.dirname + '/pages',
  rewriteRequestPath: (path) => path.replace('/sample', ''),
})

/**
 * Stands in for both business servers, "/uni/" and "/and/", in memory. Under "/sample/" lie the web pages that the app
 * shows, uploaded files, and the pictures and documents of the sample records.
 */
export const server = new Hono()
  .all('/uni/*', uploadLimit, api)
  .all('/and/*', uploadLimit, api)
  .route('/sample', samples)
  .route('/sample', uploadedFiles)
  .route('/sample', articlePages)
  .route('/sample', mapData)
  .route('/sample', libraries)
  .get('/sample/*', pages)
