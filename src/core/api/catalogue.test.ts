// @vitest-environment happy-dom
import { expect, expectTypeOf, it, vi } from 'vitest'
import type { Reply, Server } from '@/core/http/types'
import { client } from '@/core/http/client'
import { buildCatalogue } from './catalogue'
import { kx } from './kx'
import { qorvel } from './qorvel'

// Vitest lifts this above the imports. It has to be in place first, because both catalogues read
// their address from the settings while they load. The short bases make the server recognisable at
// the start of each expected address.
vi.mock('@/core/settings', () => ({ settings: { qorvelUrl: 'qorvel:', kxUrl: 'kx:' } }))

// every call answers with what was sent
vi.mock('@/core/http/client', () => {
  // The server argument is dropped, since its base already stands in the address. Arguments that
  // are undefined are dropped too, so a call with options alone gives `['GET', address, options]`
  // with no gap for the parameters.
  const echo =
    (verb: string) =>
    async (_: Server, ...sent: unknown[]) => [verb, ...sent.filter((part) => part !== undefined)]
  // These are the three methods through which a catalogue sends its calls. `echo` is made inside
  // the factory because the lifted mock would run before a constant of the module had its value.
  return { client: { get: echo('GET'), post: echo('POST'), uploadFile: echo('upload') } }
})

/**
 * Parameters and options differ in shape, so a row that mixed up their order would not match.
 */
const data = { Id: 1 }
const quiet = { showLoading: false }
/**
 * A list with one file is enough to turn the kinds that may upload into an upload; what decides is
 * its length.
 */
const files = [{ name: 'a.jpg', uri: 'blob:a' }]

// Each row holds a title, a call and what the client should be handed. The calls are wrapped in
// functions so that they run inside their own test. The client takes files before data, so
// `AddFeedBack(data, files, quiet)` is expected as files, data, quiet. With an empty list the same
// function falls back to POST and the list is not sent, whereas a plain upload passes even an
// empty list on.
it.each([
  ['GET', () => qorvel.Group.GetBaseGroups(data, quiet), ['GET', 'qorvel:/uni/Group/GetBaseGroups', data, quiet]],
  ['GET, options only', () => kx.SecCheck.GetCount(quiet), ['GET', 'kx:/and/SecCheck/GetCount', quiet]],
  ['GET, parameters only', () => kx.Login.Logout(data), ['GET', 'kx:/and/Login/Logout', data]],
  ['GET alone', () => qorvel.Affair.AffApply.GetTemplates(), ['GET', 'qorvel:/uni/Affair/AffApply/GetTemplates']],
  ['POST', () => kx.File.FolderRename(data, quiet), ['POST', 'kx:/and/File/FolderRename', data, quiet]],
  ['POST, parameters only', () => kx.Inspection2.GetCount(), ['POST', 'kx:/and/Inspection2/GetCount']],
  [
    'upload, also of no files',
    () => kx.Security.SecCheck.AddSecCheckItemFiles(data, []),
    ['upload', 'kx:/and/Security/SecCheck/AddSecCheckItemFiles', [], data],
  ],
  [
    'upload or POST, with files',
    () => kx.Personnel.AddFeedBack(data, files, quiet),
    ['upload', 'kx:/and/Personnel/AddFeedBack', files, data, quiet],
  ],
  [
    'upload or POST, with an empty list',
    () => kx.Personnel.AddFeedBack(data, [], quiet),
    ['POST', 'kx:/and/Personnel/AddFeedBack', data, quiet],
  ],
  [
    'upload or GET, with files',
    () => kx.EnterpriseFile.AddFiles(data, files),
    ['upload', 'kx:/and/EnterpriseFile/AddFiles', files, data],
  ],
  [
    'upload or GET, without files',
    () => kx.EnterpriseFile.AddFiles(data),
    ['GET', 'kx:/and/EnterpriseFile/AddFiles', data],
  ],
  [
    'files first, upload',
    () => qorvel.File.UploadTemplateFile(files),
    ['upload', 'qorvel:/uni/File/UploadTemplateFile', files],
  ],
  [
    'files first, upload or POST, with files',
    () => qorvel.File.AddFiles(files, data),
    ['upload', 'qorvel:/uni/File/AddFiles', files, data],
  ],
  [
    'files first, upload or POST, with an empty list',
    () => qorvel.File.AddFiles([], data, quiet),
    ['POST', 'qorvel:/uni/File/AddFiles', data, quiet],
  ],
  ['a path of the server', () => kx.GetData('/and/Any/Path', data, quiet), ['GET', 'kx:/and/Any/Path', data, quiet]],
])('sends %s', async (_, call, sent) => {
  // The comparison covers the whole list, so an extra argument or a changed order fails as well as
  // a wrong address.
  expect(await call()).toEqual(sent)
})

/**
 * These are tried with an empty base, where addresses resolve against the page itself. The first
 * four start with "/" and pass that test, but a browser reads each as "//evil.example", so only
 * the comparison of origins stops them. The last two have no leading "/" and are refused for that.
 */
const own = ['/\\evil.example', '//evil.example/x', '/\t/evil.example/x', '/\n\\evil.example/x', 'evil.example/x', '']
it.each([
  ...own.map((path) => ['', path] as const),
  ...['.evil.example', '@evil.example', ':80@evil.example'].map((path) => ['https://work.example', path] as const),
])('reads nothing from "%s" and %j, which leads away from the server', async (base, path) => {
  // An empty table will do, as `GetData` is added to every catalogue. The echoing client accepts
  // any address, so a rejection can only come from the check in `GetData`, which needs the
  // `location` of the test's browser environment.
  const server = buildCatalogue(client, { base }, '/and/', {})
  await expect(server.GetData(path)).rejects.toThrow('no path')
  // A proper path must still get through with the same base, or a check that refused everything
  // would pass.
  expect(await server.GetData('/and/Any/Path')).toContain(`${base}/and/Any/Path`)
})

// The rows cover a single function that is moved, a neighbour in the same family that stays, whole
// folders that are moved, and functions below `Security`, of which one is led back to the common
// folder and one keeps its own.
it.each([
  [() => qorvel.Home.GetApps(), 'qorvel:/uni/Home/GetUniQorvelApps'],
  [() => qorvel.Home.GetHomeApps(), 'qorvel:/uni/Home/GetHomeApps'],
  [() => qorvel.Group.Company.GetCompanys(), 'qorvel:/uni/GroupCompany/GetCompanys'],
  [() => qorvel.Project.GetProjects(), 'qorvel:/uni/Affair/AffProject/GetProjects'],
  [() => qorvel.Affair.AffLabel.GetLabelTree(), 'qorvel:/uni/Affair/AffItem/GetLabelTree'],
  [() => kx.SecCheck.GetByCheckType(), 'kx:/and/SecCheck/GetByCheckType'],
  [() => kx.Security.SecCheck.GetByCheckType(), 'kx:/and/SecCheck/GetByCheckType'],
  [() => kx.Security.RandomSnap.SaveRandomSnap(), 'kx:/and/Security/RandomSnap/SaveRandomSnap'],
])('finds the functions that the server keeps elsewhere: %s', async (call, address) => {
  // The answer is a list, so this looks for an element equal to the full address, not for a part
  // of one.
  expect(await call()).toContain(address)
})

// These expectations are about types: they do their work in a type check, and running the tests
// alone does not prove them.
it('knows the functions and what they take', () => {
  // The boolean comes from the entry for `/uni/Personnel/GetIsManager` in `Answers`. Without an
  // entry the reply would hold `unknown` and this would no longer match.
  expectTypeOf(qorvel.Personnel.GetIsManager).returns.toEqualTypeOf<Promise<Reply<boolean>>>()
  // The paths differ by `Security/`, but `AnswerOf` takes that part out when a path has no entry
  // of its own, so both families come to the same types.
  expectTypeOf(kx.Security.SecCheck).toEqualTypeOf(kx.SecCheck)

  // The function around the list is never called, so nothing here is sent. Each marked line must
  // fail to compile: if the types grow looser and accept it, the unused mark itself becomes an
  // error.
  void (() => [
    // @ts-expect-error a misspelt function
    qorvel.Home.GetGeneralinfo(),
    // @ts-expect-error a function of another family
    qorvel.Home.GetBaseGroups(),
    // @ts-expect-error parameters for a function that takes options only
    qorvel.Home.GetHomeApps({ Id: 1 }),
    // @ts-expect-error options in the place of parameters
    qorvel.Home.GetGeneralInfo({ showLoading: false }),
    // @ts-expect-error an argument for a function that takes none
    qorvel.Affair.AffApply.GetTemplates({}),
    // @ts-expect-error files for a function that cannot upload
    qorvel.Affair.AffItem.CheckPass(data, files),
    // @ts-expect-error parameters before files
    qorvel.File.AddFiles(data, files),
    // @ts-expect-error an upload without files
    kx.SecCheck.AddSecCheckItemFiles(data),
  ])
})
