import { endpoints, open } from './api'

export default endpoints('/uni/Log/', {
  /** Quoted, so that a line cannot pass for several. */
  log: open(({ params }) => console.log('app:', JSON.stringify(params.Log))),
})
