import type { Paging } from '@/components/lists/usePagedList'
import { FileInModule } from '@/core/enums'
import type { PublicFile } from '@/features/home/records'
import { endpoints } from '../lib/api'
import { sampleFiles } from '../lib/files'
import { holder } from '../lib/persons'
import { inDays, paged, table } from '../lib/store'

/** The folders of the knowledge library, each with its files, the newest first. */
const folders = table('FolderId', (group) => {
  let age = 0
  const files = (author: 'admin' | 'manager' | 'checker', ...names: string[]) =>
    names.flatMap((name) => {
      const date = inDays(-(age += 3), '10:20:00')
      return sampleFiles({ group, author: holder(group, author), module: FileInModule.FolderPublicFile, date }, name)
    })
  return [
    {
      Name: '制度文件',
      Files: files('manager', '安全生产责任制.pdf', '危险作业许可管理制度.pdf', '环境保护管理制度.pdf'),
    },
    { Name: '应急预案', Files: files('checker', '危险化学品泄漏事故现场处置方案.pdf', '应急疏散路线图') },
    { Name: '培训资料', Files: files('admin', '新员工三级安全教育课件.pdf', '劳动防护用品佩戴示范') },
  ]
})

export default endpoints('/and/File/', {
  GetNewPublicFiles: ({ group, params }): Paging<PublicFile> =>
    paged(
      folders(group).all.flatMap(({ Files }) => Files),
      params,
    ),
})
