import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import account from './account/account'
import activity from './lib/activity'
import affairLists from './affairs/affairLists'
import affairProgress from './affairs/affairProgress'
import affairs from './affairs/affairs'
import affairTemplates from './affairs/affairTemplates'
import { createApi } from './lib/api'
import approvals from './approvals/approvals'
import apps from './home/apps'
import basicCodes from './lib/basicCodes'
import companies from './account/companies'
import customPages from './customPages/customPages'
import documents from './documents/documents'
import files, { uploadedFiles } from './lib/files'
import groups from './lib/groups'
import hazards from './findings/hazards'
import information, { articlePages } from './documents/information'
import { libraries } from './lib/libraries'
import log from './home/log'
import messages from './messages/messages'
import notices from './notices/notices'
import persons from './lib/persons'
import { mapData } from './lib/places'
import pollution from './ledgers/pollution'
import projects from './projects/projects'
import { samples } from './lib/samples'
import templates from './approvals/templates'
import toDos from './home/toDos'
import workReports from './workReports/workReports'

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
