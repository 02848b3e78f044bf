/*
 * Ties the paths of the document pages to their titles, buttons and views. Each call of `pages`
 * takes a path prefix, a colour and entries whose keys complete the path, and the results are
 * spread into one exported list. The views are functions around a dynamic import, so a component
 * is loaded only once its function is called. Pages that differ just in their library share a view
 * and tell it by the prop `of`.
 */
import { glyph, pages } from '@/platform/routes'

/**
 * Used for both libraries, as is the search below. The values of `of`, `knowledge` and
 * `enterprise`, are also the keys of `libraries`.
 */
const library = () => import('./LibraryFolder.vue')
const search = () => import('./LibrarySearch.vue')

/**
 * Other code opens these pages by path, so a changed key or prefix has to be changed there too.
 * The `search` of a library is relative: from `document/knowledge_library/knowledge_library`,
 * `../all_documents/all_documents` leads to `document/all_documents/all_documents`.
 */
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
    'all_documents/all_documents': { title: '文档列表', view: () => import('./SpaceFileSearch.vue') },
    'document_details/document_details': {
      title: '文档详情',
      watermark: true,
      // `useDocumentMenu` opens this page by its full path and sends `Location` and `File` along
      // as params.
      view: () => import('./DocumentDetail.vue'),
    },
    'document_details/input_content/input_content': {
      title: '内容输入',
      buttons: ['确定'],
      view: () => import('./DocumentRemarkEditor.vue'),
    },
    'select_document/select_document': {
      title: '选择文档',
      watermark: true,
      view: () => import('./DocumentPicker.vue'),
    },
    'space_path/space_path': {
      title: '空间位置',
      buttons: ['确定'],
      view: () => import('./DestinationFolderChooser.vue'),
    },
    'label/label': { title: '标签', buttons: ['确定'], view: () => import('./FileLabelPicker.vue') },
    'label/select': { title: '标签', buttons: ['确定'], view: () => import('./SearchLabelPicker.vue') },
    'label/labelMgr': { title: '管理标签', view: () => import('./LabelManager.vue') },
    'create_label/create_label': { title: '创建新标签', buttons: ['确定'], view: () => import('./LabelCreator.vue') },
  }),
  ...pages('/pages/common/', '#1C76F5', {
    'all_documents/all_documents': { title: '文档列表', refresh: true, view: () => import('./FileList.vue') },
    viewpdf: { title: '文件浏览', scroll: false, view: () => import('./PdfViewer.vue') },
  }),
  ...pages('/pages/index/simple_click/environment_check/', '#1C76F5', {
    'document/knowledge_library/knowledge_library': {
      title: '知识库',
      buttons: [glyph('search')],
      view: library,
      props: { of: 'knowledge' },
    },
    'document/all_documents/all_documents': { title: '搜索知识', view: search, props: { of: 'knowledge' } },
    'document_space/all_documents/all_documents': { title: '文档列表', view: search, props: { of: 'enterprise' } },
  }),
  ...pages('/pages/APPS/EnterpriseDocument/', '#1C76F5', {
    EnterpriseDocument: {
      title: '一企一档',
      bar: '#007AFF',
      buttons: [glyph('search', { size: 28 })],
      view: library,
      props: { of: 'enterprise' },
    },
    'EnterpriseDocumentList/EnterpriseDocumentList': {
      title: '文档列表',
      refresh: true,
      view: search,
      props: { of: 'enterprise' },
    },
    'archive_to/archive_to': {
      title: '归档到',
      bar: '#2589EF',
      view: () => import('./ReportArchiveChooser.vue'),
    },
  }),
]
