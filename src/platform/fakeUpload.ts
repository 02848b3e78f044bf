/** Sends an upload by the `fetch` of the test. All of it leaves at once. */
export class FakeUpload {
  upload: { onprogress?(event: object): void } = {}
  status = 0
  responseText = ''
  onload?: () => void
  onerror?: () => void
  onabort?: () => void
  private url = ''
  private readonly headers: Record<string, string> = {}

  open(_: string, url: string) {
    this.url = url
  }

  setRequestHeader(name: string, value: string) {
    this.headers[name] = value
  }

  getAllResponseHeaders = () => ''
  abort = () => this.onabort?.()

  async send(body: FormData) {
    // Reported as complete before the request is made, so full progress says nothing about the
    // answer.
    this.upload.onprogress?.({ loaded: 1, total: 1 })
    try {
      const answer = await fetch(this.url, { method: 'POST', headers: this.headers, body })
      // An error status such as 500 also ends in `onload`; a fetch that rejects leads to `onerror`
      // and leaves the status at 0.
      this.status = answer.status
      this.responseText = await answer.text()
      this.onload?.()
    } catch {
      this.onerror?.()
    }
  }
}
