import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import account from './account'
import affairTemplates from './affairTemplates'
import { createApi } from './api'
import apps from './apps'
import basicCodes from './basicCodes'
import companies from './companies'
import customPages from './customPages'
import files, { uploadedFiles } from './files'
import groups from './groups'
import { libraries } from './libraries'
import log from './log'
import persons from './persons'
import { mapData } from './places'
import projects from './projects'
import { samples } from './samples'
import templates from './templates'

const api = createApi(
  [
    account,
    affairTemplates,
    apps,
    basicCodes,
    companies,
    customPages,
    files,
    groups,
    log,
    persons,
    projects,
    templates,
  ].flat(),
)

const uploadLimit = bodyLimit({
  maxSize: 50 * 2 ** 20,
  onError: (c) => c.json({ code: 413, message: '上传的文件超过50MB！', Token: c.req.header('Token') }),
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
  .route('/sample', mapData)
  .route('/sample', libraries)
  .get('/sample/*', pages)
