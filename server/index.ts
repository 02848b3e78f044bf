import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import account from './account/account'
import apps from './account/apps'
import companies from './account/companies'
import groups from './account/groups'
import affairLists from './affairs/affairLists'
import affairProgress from './affairs/affairProgress'
import affairTemplates from './affairs/affairTemplates'
import affairs from './affairs/affairs'
import approvals from './approvals/approvals'
import processes from './approvals/processes'
import templates from './approvals/templates'
import customPages from './customPages/customPages'
import documents from './documents/documents'
import awards from './findings/awards'
import checkNatures from './findings/checkNatures'
import checkPlans from './findings/checkPlans'
import checkReports from './findings/checkReports'
import checkRoad from './findings/checkRoad'
import checkStatistics from './findings/checkStatistics'
import checkTemplates from './findings/checkTemplates'
import dangerSources from './findings/dangerSources'
import editLock from './findings/editLock'
import hazardReports from './findings/hazardReports'
import hazardStatistics from './findings/hazardStatistics'
import inspections from './findings/inspections'
import olderHazards from './findings/olderHazards'
import patrols from './findings/patrols'
import posts from './findings/posts'
import randomSnaps from './findings/randomSnaps'
import risk from './findings/risk'
import pollution from './ledgers/pollution'
import './ledgers/pollutionPages'
import ratings from './ledgers/ratings'
import activity from './lib/activity'
import { createApi } from './lib/api'
import areas from './lib/areas'
import basicCodes from './lib/basicCodes'
import files, { uploadedFiles } from './lib/files'
import labels from './lib/labels'
import { libraries } from './lib/libraries'
import log from './lib/log'
import persons from './lib/persons'
import places, { mapData } from './lib/places'
import { samples } from './lib/samples'
import toDos from './lib/toDos'
import messages from './messages/messages'
import { articlePages } from './notices/articles'
import information from './notices/information'
import notices from './notices/notices'
import daysOff from './projects/daysOff'
import members from './projects/members'
import projects from './projects/projects'
import workItems from './projects/workItems'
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
    areas,
    awards,
    basicCodes,
    checkNatures,
    checkPlans,
    checkReports,
    checkRoad,
    checkStatistics,
    checkTemplates,
    companies,
    customPages,
    dangerSources,
    daysOff,
    documents,
    editLock,
    files,
    groups,
    hazardReports,
    hazardStatistics,
    information,
    inspections,
    labels,
    log,
    members,
    messages,
    notices,
    olderHazards,
    patrols,
    persons,
    places,
    pollution,
    projects,
    posts,
    processes,
    randomSnaps,
    ratings,
    risk,
    templates,
    toDos,
    workItems,
    workReports,
  ].flat(),
)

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
