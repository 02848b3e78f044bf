import { readAnswer } from '@/core/http/answers'
import { commonPassword } from '../account/account'
import { server } from '../index'

interface Answer {
  code: number
  message: string
  result: any
  Token: string
  CurrentGroup?: string
}

/** Calls a function as the app does, but without a socket. Lists and records go as JSON text. */
export async function call(token: string, path: string, params: Record<string, unknown> = {}, files: File[] = []) {
  const texts = Object.entries(params).map(([name, value]): [string, string] => [
    name,
    typeof value === 'string' ? value : JSON.stringify(value),
  ])
  let body: URLSearchParams | FormData = new URLSearchParams(texts)
  if (files.length) {
    body = new FormData()
    for (const [name, text] of texts) body.append(name, text)
    for (const file of files) body.append(file.name, file)
  }
  const response = await server.request(path, { method: 'POST', headers: { Token: token }, body })
  const answer: Answer = await response.json()
  if (answer.code === 200) answer.result = readAnswer(answer.result, path)
  return answer
}

/** Signs in and gives what calls the server from then on. */
export async function signIn(LoginName: string, Password = commonPassword) {
  const { result, message } = await call('', '/uni/Login/CheckLogin', { LoginName, Password })
  if (!result) throw new Error(message)
  return (path: string, params?: Record<string, unknown>, files?: File[]) => call(result.Token, path, params, files)
}
