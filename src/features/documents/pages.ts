import { glyph, pages } from '@/platform/routes'

export default [
  ...pages('/pages/wd/', '#1C76F5', {
    wd: {
      title: '文档',
      buttons: [glyph('et-label')],
      refresh: true,
      tab: true,
      watermark: true,
      view: () => import('./DocumentsTab.vue'),
    },
    'document_space/document_space': {
      title: '文档空间',
      buttons: [glyph('search')],
      refresh: true,
      watermark: true,
      view: () => import('./SpaceBrowser.vue'),
    },
    'all_documents/all_documents': { title: '文档列表' },
    'document_details/document_details': { title: '文档详情' },
    'document_details/input_content/input_content': { title: '内容输入', buttons: ['确定'] },
    'select_document/select_document': { title: '选择文档' },
    'space_path/space_path': {
      title: '空间位置',
      buttons: ['确定'],
      view: () => import('./DestinationFolderChooser.vue'),
    },
    'label/label': { title: '标签', buttons: ['确定'] },
    'label/select': { title: '标签', buttons: ['确定'] },
    'label/labelMgr': { title: '管理标签' },
    'create_label/create_label': { title: '创建新标签', buttons: ['确定'] },
  }),
  ...pages('/pages/common/', '#1C76F5', {
    'all_documents/all_documents': { title: '文档列表', refresh: true },
    viewpdf: { title: '文件浏览' },
  }),
  ...pages('/pages/index/simple_click/environment_check/', '#1C76F5', {
    'document/knowledge_library/knowledge_library': { title: '知识库', buttons: [glyph('search')] },
    'document/all_documents/all_documents': { title: '搜索知识' },
    'document_space/all_documents/all_documents': { title: '文档列表' },
  }),
  ...pages('/pages/APPS/EnterpriseDocument/', '#1C76F5', {
    EnterpriseDocument: { title: '一企一档', bar: '#007AFF', buttons: [glyph('search', { size: 28 })] },
    'EnterpriseDocumentList/EnterpriseDocumentList': { title: '文档列表', refresh: true },
    'archive_to/archive_to': { title: '归档到', bar: '#2589EF' },
  }),
]
