import type { HttpClient, Parameters as Data, Reply, SendOptions as Options, Server } from '@/core/http/types'
import type { LocalFile } from '@/platform/device/localFile'

type Files = LocalFile[]

interface Call {
  verb: 'get' | 'post' | 'uploadFile'
  data?: Data
  files?: Files
  options?: Options
}

/** The kinds of function: what each takes, and how it travels. Any call with files is an upload. */
const kinds = {
  get: (data?: Data, options?: Options) => ({ verb: 'get', data, options }),
  getOptionsOnly: (options?: Options) => ({ verb: 'get', options }),
  getParametersOnly: (data?: Data) => ({ verb: 'get', data }),
  getAlone: () => ({ verb: 'get' }),
  post: (data?: Data, options?: Options) => ({ verb: 'post', data, options }),
  postParametersOnly: (data?: Data) => ({ verb: 'post', data }),
  upload: (data: Data, files: Files, options?: Options) => ({ verb: 'uploadFile', data, files, options }),
  uploadOrPost: (data?: Data, files?: Files, options?: Options) => ({ verb: 'post', data, files, options }),
  uploadOrGet: (data?: Data, files?: Files, options?: Options) => ({ verb: 'get', data, files, options }),
  filesFirstUpload: (files: Files, data?: Data, options?: Options) => ({ verb: 'uploadFile', data, files, options }),
  filesFirstUploadOrPost: (files?: Files, data?: Data, options?: Options) => ({ verb: 'post', data, files, options }),
} satisfies Record<string, (...args: never[]) => Call>

type Kinds = typeof kinds

/** The functions of a server: their names by family and kind, separated by blanks. */
export type Table = { readonly [K in keyof Kinds]?: string } & { readonly [family: Capitalize<string>]: Table }

type Split<Text, Separator extends string, Found = never> = Text extends `${infer Part}${Separator}${infer Rest}`
  ? Split<Rest, Separator, Found | Part>
  : Found | Text
type Names<Text> = Exclude<Split<Split<Text, '\n'>, ' '>, ''>

type ServerFunction<K extends keyof Kinds> = <T>(...args: Parameters<Kinds[K]>) => Promise<Reply<T>>

type Catalogue<T> = {
  readonly [K in keyof T as K extends keyof Kinds ? Names<T[K]> & string : K]: K extends keyof Kinds
    ? ServerFunction<K>
    : Catalogue<T[K]>
}

/**
 * Makes the functions of a table. A function's path is that of its families and its name; `moved` names the folders
 * and functions that the server keeps elsewhere.
 */
export function buildCatalogue<T extends Table>(
  client: HttpClient,
  server: Server,
  root: string,
  table: T,
  moved: Record<string, string> = {},
) {
  const send = (path: string, { verb, data, files = [], options }: Call) =>
    verb === 'uploadFile' || files.length
      ? client.uploadFile(server, server.base + path, files, data, options)
      : client[verb](server, server.base + path, data, options)

  function build(rows: Table, folder: string) {
    const family = {}
    for (const [key, row] of Object.entries(rows)) {
      if (typeof row === 'string') addFunctions(family, folder, key as keyof Kinds, row)
      else addFamily(family, key, () => build(row, `${folder}${key}/`))
    }
    return family
  }

  function addFunctions(family: Record<string, unknown>, folder: string, kind: keyof Kinds, names: string) {
    const describe = kinds[kind] as (...args: unknown[]) => Call
    for (const name of names.match(/\w+/g)!) {
      const path = root + (moved[folder + name] ?? (moved[folder] ?? folder) + name)
      family[name] = (...args: unknown[]) => send(path, describe(...args))
    }
  }

  return Object.assign(build(table, '') as Catalogue<T>, {
    /** Reads from a path that the server chose. It may not lead to another host, which would be given the login. */
    GetData: async <T>(path: string, data?: Data, options?: Options) => {
      const address = server.base + path
      if (!path.startsWith('/') || originOf(address) !== originOf(`${server.base}/`)) {
        throw new Error(`no path of the server: ${path}`)
      }
      return client.get<T>(server, address, data, options)
    },
  })
}

/** Where the browser goes: it leaves tabs and line breaks out of an address, and takes "\" for "/". */
const originOf = (address: string) => new URL(address, location.href).origin

/** A family is built when it is first used: a start needs few of them. */
function addFamily(parent: object, name: string, make: () => object) {
  let family: object | undefined
  Object.defineProperty(parent, name, { enumerable: true, get: () => (family ??= make()) })
}
