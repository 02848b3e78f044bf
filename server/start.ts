/*
 * Starts the server on the port that `PORT` names, or 8080, and explains a port in use instead of
 * showing the bare error.
 */
import { signInHint } from './account/account'
import { startServer } from './main'

const port = Number(process.env.PORT ?? 8080)

try {
  const { address } = await startServer({ port, root: '.cache/app' })
  console.log(`${signInHint}\nTavenor runs at ${address}`)
} catch (error) {
  if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error
  console.error(`Port ${port} is in use. Choose another one, for example: PORT=${port + 1} npm start`)
  process.exit(1)
}
