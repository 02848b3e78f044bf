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
import { openPage, restart, startPages, switchTab } from '@/platform/pageStack'
import { routes } from '@/routes'

const launchScreen = document.getElementById('launch')!

function closeLaunchScreen() {
  launchScreen.ontransitionend = () => launchScreen.remove()
  launchScreen.style.opacity = '0'
}

startPages({ routes, fail: showFailure })
createApp(AppShell).mount('#app')
keepForms()

if (common.logined) {
  reopenForms().then((reopened) => (reopened ? closeLaunchScreen() : switchTab('/pages/index/index')))
  setTimeout(closeLaunchScreen, 3000)
} else {
  restart('/pages/login/login')
  // there is nothing to see before the page's view has arrived
  import('@/features/account/Login.vue').then(closeLaunchScreen, closeLaunchScreen)
}

qorvel.Log('onLaunch')
document.addEventListener('visibilitychange', () => qorvel.Log(document.hidden ? 'onHide' : 'onShow'))

if (import.meta.env.PROD) {
  // without a connection the next start tries again
  addEventListener('load', () => navigator.serviceWorker?.register('/sw.js').catch(() => {}))
}

// reaches the pages that no tap leads to, as another page would open them
if (settings.env === 'dev') Object.assign(window, { openPage })
