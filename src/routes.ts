import type { Route } from '@/platform/routes'

const tables = import.meta.glob<Route[]>(['./features/*/pages.ts', './pickers/pages.ts'], {
  eager: true,
  import: 'default',
})

/** Every page of the app: each feature has its own in its `pages.ts`. */
export const routes = Object.values(tables).flat()
