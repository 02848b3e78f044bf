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

/**
 * What the functions of both servers answer, by their paths. A feature adds what it asks for in its `records.ts`; the app's
 * calls and the sample server's answers are checked against the same line.
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface Answers {}

/** What stands there for a path. The safety editions answer like the environmental ones. */
export type AnswerOf<Path> = Path extends keyof Answers
  ? Answers[Path]
  : Path extends `/and/Security/${infer Rest}`
    ? AnswerOf<`/and/${Rest}`>
    : unknown

type ServerFunction<K extends keyof Kinds, Path> = (...args: Parameters<Kinds[K]>) => Promise<Reply<AnswerOf<Path>>>

/** Where the server keeps what is called at a place of the catalogue. */
type Moved = Record<string, string>
type PathOf<Folder extends string, Name extends string, M> = `${Folder}${Name}` extends keyof M
  ? M[`${Folder}${Name}`]
  : `${Folder extends keyof M ? M[Folder] & string : Folder}${Name}`

/** The functions and families of a part of the table, each with its kind. */
type Entry<T> = {
  [K in keyof T]: K extends keyof Kinds ? { [Name in Names<T[K]> & string]: [Name, K] }[Names<T[K]> & string] : [K]
}[keyof T]

type Catalogue<T, M, Root extends string, Folder extends string = ''> = {
  readonly [E in Entry<T> as E[0] & string]: E extends [infer Name extends string, infer K extends keyof Kinds]
    ? ServerFunction<K, `${Root}${PathOf<Folder, Name, M> & string}`>
    : Catalogue<T[E[0] & keyof T], M, Root, `${Folder}${E[0] & string}/`>
}

/**
 * Makes the functions of a table. A function's path is that of its families and its name; `moved` names the folders
 * and functions that the server keeps elsewhere.
 */
export function buildCatalogue<T extends Table, Root extends string, const M extends Moved = Record<never, string>>(
  client: HttpClient,
  server: Server,
  root: Root,
  table: T,
  moved: M = {} as M,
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

  return Object.assign(build(table, '') as Catalogue<T, M, Root>, {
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
