import { createApp } from 'vue'
import AppShell from '@/components/AppShell.vue'
import '@/components/icons.css'
import '@/components/theme.css'
import { keepForms, reopenForms } from '@/components/forms/keptForms'
import { common } from '@/core/common'
import '@/core/format'
import { showFailure } from '@/core/http/failure'
import { settings } from '@/core/settings'
import { qorvel } from '@/core/api/qorvel'
// the first page that anybody sees comes with the app's start
import '@/features/account/Login.vue'
import { isReachable } from '@/platform/http'
import { openPage, restart, startPages } from '@/platform/pageStack'
import { routes } from '@/routes'

startPages({ routes, fail: showFailure })
createApp(AppShell).mount('#app')
keepForms()

/** Ends when there is something to see. */
async function showFirstPage() {
  if (common.logined && (await reopenForms())) return
  const first = common.logined ? '/pages/index/index' : '/pages/login/login'
  restart(first)
  await routes.find(({ path }) => path === first)!.view!()
}

function closeLaunchScreen() {
  const launchScreen = document.getElementById('launch')!
  launchScreen.ontransitionend = () => launchScreen.remove()
  Object.assign(launchScreen.style, { opacity: 0, pointerEvents: 'none' })
}

const late = new Promise((resolve) => setTimeout(resolve, 3000))
Promise.race([showFirstPage(), late]).then(closeLaunchScreen, closeLaunchScreen)

qorvel.Log('onLaunch')
document.addEventListener('visibilitychange', () => qorvel.Log(document.hidden ? 'onHide' : 'onShow'))

// Safari and Firefox never ask again for a script that did not arrive once: only the app's next start does
const missed = new Set<string>()
addEventListener('vite:preloadError', async ({ payload: { message } }) => {
  if (missed.has(message) && (await isReachable('/'))) location.reload()
  missed.add(message)
})

if (import.meta.env.PROD) {
  // without a connection the next start tries again
  addEventListener('load', () => navigator.serviceWorker?.register('/sw.js').catch(() => {}))
}

// reaches the pages that no tap leads to, as another page would open them
if (settings.env === 'dev') Object.assign(window, { openPage })
