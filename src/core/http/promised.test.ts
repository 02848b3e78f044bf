/*
 * Works out from the types in `Answers` which lists and records each answer contains, and compares
 * that with `promised.json`. The compiler loads the project by its `tsconfig.json`, so entries
 * that other modules declare for `Answers` are merged in. `contentsOf` then descends through the
 * members of each answer's type. Paths are relative to the working directory, which has to be the
 * project's root.
 */
import { format, resolveConfig } from 'prettier'
import ts from 'typescript'
import { expect, it } from 'vitest'

const { config } = ts.readConfigFile('tsconfig.json', ts.sys.readFile)
const { fileNames, options } = ts.parseJsonConfigFileContent(config, ts.sys, '.')
const program = ts.createProgram(fileNames, options)
const types = program.getTypeChecker()
const catalogue = program.getSourceFile('src/core/api/catalogue.ts')!

const isRecord = ({ flags }: ts.Type) => !!(flags & (ts.TypeFlags.Object | ts.TypeFlags.Intersection))
const membersOf = (type: ts.Type) =>
  type.getProperties().map((member) => [member.name, types.getTypeOfSymbolAtLocation(member, catalogue)] as const)
/**
 * A text counts as well: `Object.keys('^')` is `['0']`, so that mark is not dropped.
 */
const hasAny = (contents: object | string) => Object.keys(contents).length > 0

/** The lists and records that a value of the type has in it, as `answers.ts` reads them from `promised.json`. */
function contentsOf(type: ts.Type, above: ts.Type[] = []): object | string {
  // A tree: in a node with `Childs: Node[]` the row is the type just above, which gives `Childs:
  // ['^']`.
  if (type === above.at(-1)) return '^'
  // A longer circle, A in B in A, ends here; otherwise the recursion would not.
  if (above.includes(type)) return {}
  if (types.isArrayType(type)) {
    const [row] = types.getTypeArguments(type as ts.TypeReference)
    // Rows without lists or records leave `[]`, which still says that there is a list.
    return [contentsOf(row!, above)].filter(hasAny)
  }
  // The record parts of a union are merged; its texts, nulls and lists drop out.
  const records = (type.isUnion() ? type.types : [type]).filter((part) => isRecord(part) && !types.isArrayType(part))
  const members = records.flatMap(membersOf).flatMap(([name, member]) => {
    const contents = contentsOf(types.getNonNullableType(member), [...above, type])
    // Lists and plain records keep their name, even when empty. A union such as `Plan: { Files:
    // string[] } | null` becomes `Plan?`, and is left out if it has nothing in it.
    if (Array.isArray(contents) || isRecord(member)) return [[name, contents]]
    return hasAny(contents) ? [[`${name}?`, contents]] : []
  })
  return Object.fromEntries(members)
}

it('knows what the types promise of each answer; "npm run answers" writes it down', async () => {
  const answers = catalogue.statements.find((part) => ts.isInterfaceDeclaration(part) && part.name.text === 'Answers')!
  const promised = membersOf(types.getTypeAtLocation(answers)).flatMap(([path, answer]) => {
    const contents = contentsOf(types.getNonNullableType(answer))
    return Array.isArray(contents) || hasAny(contents) ? [[path, contents]] : []
  })
  const file = 'src/core/http/promised.json'
  // Sorted by path, so that the order of declarations does not change the file.
  const text = JSON.stringify(Object.fromEntries(promised.sort()))
  await expect(await format(text, { ...(await resolveConfig(file)), filepath: file })).toMatchFileSnapshot(
    'promised.json',
  )
})
