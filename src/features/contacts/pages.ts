/*
 * Joins the routes of the address book and of the external contacts into one list. Each group
 * needs a call of its own because its base path differs, and the spreads flatten both results.
 */
import { pages } from '@/platform/routes'

export default [
  ...pages('/pages/index/index_contact/', '#2589EF', {
    index_contact: { title: '通讯录', buttons: ['添加'], view: () => import('./AddressBook.vue') },
    'add_newContact/add_newContact': { title: '添加', view: () => import('./NewMember.vue') },
  }),
  ...pages('/pages/APPS/FUN_ExternalContact/', '#2589EF', {
    external_contact: { title: '外部联系人', view: () => import('./ExternalContactList.vue') },
    'add_contact/add_contact': { title: '添加外部联系人', view: () => import('./NewExternalContact.vue') },
    'detail_external_contact/detail_external_contact': {
      title: '外部联系人详情',
      view: () => import('./ExternalContactDetail.vue'),
    },
  }),
]
