import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import account from './account'
import activity from './activity'
import affairLists from './affairLists'
import affairProgress from './affairProgress'
import affairs from './affairs'
import affairTemplates from './affairTemplates'
import { createApi } from './api'
import approvals from './approvals'
import apps from './apps'
import basicCodes from './basicCodes'
import companies from './companies'
import customPages from './customPages'
import documents from './documents'
import files, { uploadedFiles } from './files'
import groups from './groups'
import hazards from './hazards'
import information, { articlePages } from './information'
import { libraries } from './libraries'
import log from './log'
import messages from './messages'
import notices from './notices'
import persons from './persons'
import { mapData } from './places'
import pollution from './pollution'
import projects from './projects'
import { samples } from './samples'
import templates from './templates'
import toDos from './toDos'
import workReports from './workReports'

const api = createApi(
  [
    account,
    activity,
    affairLists,
    affairProgress,
    affairs,
    affairTemplates,
    approvals,
    apps,
    basicCodes,
    companies,
    customPages,
    documents,
    files,
    groups,
    hazards,
    information,
    log,
    messages,
    notices,
    persons,
    pollution,
    projects,
    templates,
    toDos,
    workReports,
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
  .route('/sample', articlePages)
  .route('/sample', mapData)
  .route('/sample', libraries)
  .get('/sample/*', pages)
