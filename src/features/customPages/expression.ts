import { parse, type AnyNode } from 'acorn'

/*
 * Runs the text of a small function as the server writes it, such as "function (v, row) { return v > row.Limit ? '超标' :
 * v }". It reaches the values it is given and nothing else: a kind of code that has no entry below is refused.
 */

type Scope = Record<string, unknown>
type Run = { [Type in AnyNode['type']]?: (node: Extract<AnyNode, { type: Type }>, scope: Scope) => any }

const operators: Record<string, (a: any, b: any) => unknown> = {
  ...{ '==': (a, b) => a == b, '!=': (a, b) => a != b, '===': (a, b) => a === b, '!==': (a, b) => a !== b },
  ...{ '<': (a, b) => a < b, '<=': (a, b) => a <= b, '>': (a, b) => a > b, '>=': (a, b) => a >= b },
  ...{ '+': (a, b) => a + b, '-': (a, b) => a - b, '*': (a, b) => a * b, '/': (a, b) => a / b, '%': (a, b) => a % b },
}

function methodsOf(value: unknown) {
  if (Array.isArray(value)) return ['map', 'filter', 'join', 'indexOf', 'slice', 'toString']
  if (typeof value === 'string') return ['indexOf', 'slice', 'substring', 'split', 'replace', 'toString']
  return typeof value === 'object' ? [] : ['toString']
}

function refuse(what: string): never {
  throw new TypeError(`no ${what} here`)
}

/** More than any text needs; lists within lists could keep a phone busy for ever. */
const MOST_CALLS = 10_000
let calls = 0

/** Statements give what they return in a list. */
const kinds: Run = {
  Literal: ({ value, regex }) => (regex ? refuse('pattern') : value),
  Identifier({ name }, scope) {
    if (name !== 'undefined') return name in scope ? scope[name] : refuse(name)
  },
  MemberExpression({ object, property, computed }, scope) {
    const holder = run(object, scope)
    const name = computed ? run(property, scope) : nameOf(property)
    // read also where it is not there yet: a list has to hear of it once it is
    const member = (holder ?? refuse(name))[name]
    // only what a value has of its own: nothing leads from there to the page
    return Object.hasOwn(Object(holder), name) ? member : undefined
  },
  CallExpression({ callee, arguments: values }, scope) {
    if (callee.type !== 'MemberExpression' || callee.computed) return refuse('call')
    const receiver = run(callee.object, scope)
    const method = nameOf(callee.property)
    if (!methodsOf(receiver).includes(method)) refuse(method)
    // a function can only be given to these, so none is ever a value
    const read = method === 'map' || method === 'filter' ? functionOf : run
    return receiver[method](...values.map((value) => read(value, scope)))
  },
  UnaryExpression({ operator, argument }, scope) {
    const value = run(argument, scope)
    return operator === '!' ? !value : operator === '-' ? -value : refuse(operator)
  },
  BinaryExpression: ({ operator, left, right }, scope) =>
    (operators[operator] ?? refuse(operator))(run(left, scope), run(right, scope)),
  LogicalExpression({ operator, left, right }, scope) {
    const value = run(left, scope)
    const goesOn = { '&&': !!value, '||': !value, '??': value === undefined || value === null }[operator]
    return goesOn ? run(right, scope) : value
  },
  ConditionalExpression: ({ test, consequent, alternate }, scope) =>
    run(run(test, scope) ? consequent : alternate, scope),

  BlockStatement({ body }, scope) {
    for (const statement of body) {
      const done = run(statement, scope)
      if (done) return done
    }
  },
  EmptyStatement() {},
  IfStatement({ test, consequent, alternate }, scope) {
    const chosen = run(test, scope) ? consequent : alternate
    return chosen && run(chosen, scope)
  },
  ReturnStatement: ({ argument }, scope) => [argument && run(argument, scope)],
  VariableDeclaration({ declarations }, scope) {
    for (const { id, init } of declarations) scope[nameOf(id)] = init && run(init, scope)
  },
}

const run = (node: AnyNode, scope: Scope): any => (kinds[node.type] ?? refuse(node.type))(node as never, scope)

const nameOf = (node: AnyNode) => (node.type === 'Identifier' ? node.name : refuse(node.type))

function functionOf(node: AnyNode, scope: Scope) {
  if (node.type !== 'FunctionExpression' && node.type !== 'ArrowFunctionExpression') return refuse(node.type)
  const { params, body } = node
  const names = params.map(nameOf)
  return (...values: unknown[]) => {
    if (++calls > MOST_CALLS) refuse('end')
    const own: Scope = Object.create(scope)
    names.forEach((name, place) => (own[name] = values[place]))
    return body.type === 'BlockStatement' ? run(body, own)?.[0] : run(body, own)
  }
}

/** The function, which throws where its values are not what it expects. */
export function readFunction(source: string): (...values: unknown[]) => unknown {
  const [statement] = parse(`(${source.replace(/;\s*$/, '')}\n)`, { ecmaVersion: 2022 }).body
  const read = functionOf(
    statement?.type === 'ExpressionStatement' ? statement.expression : refuse('function'),
    Object.create(null),
  )
  return (...values) => {
    calls = 0
    return read(...values)
  }
}
