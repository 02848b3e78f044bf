// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { startFakeServer } from '@/core/http/fakeServer'
import { tempFile } from './tempFile'

test('a file that a server has taken and does not name is none', async () => {
  // The upload is answered, but with an empty list, so there is no first record to give back.
  startFakeServer({ '/uni/File/UploadTemplateFile': { result: [] } })
  await expect(tempFile.addTempFile('data:,a')).rejects.toThrow('上传失败')
})
