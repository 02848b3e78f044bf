/*
 * Reads the text of a small function as the server writes it, such as "function (v, row) { return v > row.Limit ? '超标' :
 * v }". It is no script: it reaches the values it is given and nothing else, and whatever is not known here is refused.
 */

type Scope = Record<string, unknown>
type Expression = (scope: Scope) => any
/** Gives the value in a list, once there is a result. */
type Statement = (scope: Scope) => [unknown] | undefined

const binary: Record<string, (a: any, b: any) => unknown>[] = [
  { '==': (a, b) => a == b, '!=': (a, b) => a != b, '===': (a, b) => a === b, '!==': (a, b) => a !== b },
  { '<': (a, b) => a < b, '<=': (a, b) => a <= b, '>': (a, b) => a > b, '>=': (a, b) => a >= b },
  { '+': (a, b) => a + b, '-': (a, b) => a - b },
  { '*': (a, b) => a * b, '/': (a, b) => a / b, '%': (a, b) => a % b },
]

function methodsOf(value: unknown) {
  if (Array.isArray(value)) return ['map', 'filter', 'join', 'indexOf', 'slice', 'toString']
  if (typeof value === 'string') return ['indexOf', 'slice', 'substring', 'split', 'replace', 'toString']
  return typeof value === 'object' ? [] : ['toString']
}

const token =
  /\s*(?:\/\/.*\s*|\/\*[^]*?\*\/\s*)*(?:(\d+\.?\d*|\.\d+)|("(?:[^"\\\n]|\\.)*"|'(?:[^'\\\n]|\\.)*')|([\p{L}$_][\p{L}\d$_]*)|(=>|[=!]==?|[<>]=?|&&|\|\||[-+*/%!?:()[\]{},;.=])|$)/uy
const literals: Record<string, unknown> = { true: true, false: false, null: null, undefined: undefined }
const keywords = /^(function|return|if|else|var|let|const|for|while|do|new|this|typeof|void|delete|throw|try)$/

const escapes: Record<string, string> = { n: '\n', t: '\t', r: '\r' }
const unquoted = (text: string) =>
  text
    .slice(1, -1)
    .replace(/\\(?:u([\da-f]{4})|(.))/gi, (_, code, sign) =>
      code ? String.fromCharCode(parseInt(code, 16)) : (escapes[sign] ?? sign),
    )

/** More than any text needs; lists within lists could keep a phone busy for ever. */
const MOST_CALLS = 10_000
let calls = 0

interface Token {
  kind: 'number' | 'text' | 'name' | 'sign' | 'end'
  text: string
}

function tokensOf(source: string) {
  const tokens: Token[] = []
  token.lastIndex = 0
  for (;;) {
    const found = token.exec(source)
    if (!found) throw new SyntaxError(`cannot read ${source}`)
    const place = found.slice(1).findIndex((part) => part !== undefined)
    tokens.push({ kind: (['number', 'text', 'name', 'sign'] as const)[place] ?? 'end', text: found[place + 1] ?? '' })
    if (place < 0) return tokens
  }
}

/** The function, which throws where its values are not what it expects. */
export function readFunction(source: string): (...values: unknown[]) => unknown {
  const tokens = tokensOf(source)
  let place = 0

  const next = () => tokens[place]!
  // a text stands in its quotation marks, so it is never taken for a sign or a word
  const is = (text: string) => next().text === text
  const skip = (text: string) => is(text) && !!++place
  function need(text: string) {
    if (!skip(text)) throw new SyntaxError(`${text} expected in ${source}`)
  }
  function name() {
    const { kind, text } = next()
    if (kind !== 'name' || keywords.test(text) || text in literals) throw new SyntaxError(`name expected in ${source}`)
    place++
    return text
  }

  function list<Entry>(end: string, read: () => Entry) {
    const entries: Entry[] = []
    while (!skip(end)) {
      if (entries.length) need(',')
      entries.push(read())
    }
    return entries
  }

  /** "function (a, b) { … }", "(a, b) => …" or "a => …". */
  function readWhole() {
    const isClassic = skip('function')
    if (isClassic && next().kind === 'name') place++
    const parameters = skip('(') ? list(')', name) : [name()]
    if (!isClassic) need('=>')
    const body: Statement = isClassic || is('{') ? block() : result(expression())
    return (scope: Scope) =>
      (...values: unknown[]) => {
        if (++calls > MOST_CALLS) throw new RangeError('too many calls')
        const own: Scope = Object.create(scope)
        parameters.forEach((parameter, index) => (own[parameter] = values[index]))
        return body(own)?.[0]
      }
  }

  const result =
    (value: Expression): Statement =>
    (scope) => [value(scope)]

  function block(): Statement {
    need('{')
    const statements: Statement[] = []
    while (!skip('}')) statements.push(statement())
    return (scope) => {
      for (const run of statements) {
        const done = run(scope)
        if (done) return done
      }
    }
  }

  function statement(): Statement {
    if (is('{')) return block()
    if (skip(';')) return () => undefined
    if (skip('if')) {
      need('(')
      const condition = expression()
      need(')')
      const then = statement()
      const otherwise = skip('else') ? statement() : undefined
      return (scope) => (condition(scope) ? then(scope) : otherwise?.(scope))
    }
    if (skip('return')) {
      const value = is(';') || is('}') ? () => undefined : expression()
      skip(';')
      return result(value)
    }
    if (!skip('var') && !skip('let')) need('const')
    const parts: [string, Expression?][] = []
    do parts.push([name(), skip('=') ? expression() : undefined])
    while (skip(','))
    skip(';')
    return (scope) => {
      for (const [part, value] of parts) scope[part] = value?.(scope)
      return undefined
    }
  }

  function expression(): Expression {
    const condition = either()
    if (!skip('?')) return condition
    const then = expression()
    need(':')
    const otherwise = expression()
    return (scope) => (condition(scope) ? then(scope) : otherwise(scope))
  }

  function either(): Expression {
    const left = both()
    if (!skip('||')) return left
    const right = either()
    return (scope) => left(scope) || right(scope)
  }

  function both(): Expression {
    const left = operation(0)
    if (!skip('&&')) return left
    const right = both()
    return (scope) => left(scope) && right(scope)
  }

  function operation(level: number): Expression {
    if (level === binary.length) return unary()
    let left = operation(level + 1)
    for (;;) {
      const { text } = next()
      if (!Object.hasOwn(binary[level]!, text)) return left
      place++
      const [work, first, second] = [binary[level]![text]!, left, operation(level + 1)]
      left = (scope) => work(first(scope), second(scope))
    }
  }

  function unary(): Expression {
    if (skip('!')) {
      const value = unary()
      return (scope) => !value(scope)
    }
    if (skip('-')) {
      const value = unary()
      return (scope) => -value(scope)
    }
    let value = primary()
    for (;;) {
      const holder = value
      if (skip('.')) {
        const { kind, text } = next()
        if (kind !== 'name') throw new SyntaxError(`name expected in ${source}`)
        place++
        value = skip('(') ? call(holder, text) : (scope) => member(holder(scope), text)
      } else if (skip('[')) {
        const key = expression()
        need(']')
        value = (scope) => member(holder(scope), key(scope))
      } else return value
    }
  }

  /** A function can only be given to `map` and `filter`, so none is ever a value. */
  function call(holder: Expression, method: string): Expression {
    const takesFunction = method === 'map' || method === 'filter'
    const values = takesFunction ? [readWhole()] : list(')', expression)
    if (takesFunction) need(')')
    return (scope) => {
      const receiver = holder(scope)
      if (!methodsOf(receiver).includes(method)) throw new TypeError(`no ${method}`)
      return receiver[method](...values.map((value) => value(scope)))
    }
  }

  function primary(): Expression {
    const { kind, text } = next()
    if (skip('(')) {
      const value = expression()
      need(')')
      return value
    }
    if (kind === 'number' || kind === 'text') {
      place++
      const value = kind === 'number' ? Number(text) : unquoted(text)
      return () => value
    }
    if (kind === 'name' && Object.hasOwn(literals, text)) {
      place++
      return () => literals[text]
    }
    const variable = name()
    return (scope) => {
      if (!(variable in scope)) throw new ReferenceError(`no ${variable}`)
      return scope[variable]
    }
  }

  const run = readWhole()(Object.create(null))
  skip(';')
  if (next().kind !== 'end') throw new SyntaxError(`cannot read ${source}`)
  return (...values) => {
    calls = 0
    return run(...values)
  }
}

/** Only what a value has of its own: nothing leads from there to the page. */
function member(holder: any, name: any) {
  if (holder === null || holder === undefined) throw new TypeError(`no ${name}`)
  return Object.hasOwn(Object(holder), name) ? holder[name] : undefined
}
