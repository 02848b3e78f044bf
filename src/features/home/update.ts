/*
 * Asks the server for the newest version, sending the device and the installed version along, and
 * goes on only if the number in the answer is higher. On iOS a notice is followed by opening the
 * address; elsewhere the user may decline, and agreeing opens a dialog with the version's name and
 * address.
 */
import { defineAsyncComponent } from 'vue'
import { qorvel } from '@/core/api/qorvel'
import { silently } from '@/core/http/failure'
import { openAddress } from '@/platform/device/phone'
import { appVersion, describeDevice, isIos } from '@/platform/device/system'
import type { Page } from '@/platform/page'

const UpdateDialog = defineAsyncComponent(() => import('./UpdateDialog.vue'))

/** Offers the newest version of the app where this one is older. */
export async function offerUpdate(page: Page) {
  const { system, model } = await describeDevice()
  const device = { OsVersion: system, OsType: isIos ? 2 : 1, DevCode: model }
  const installed = { AppVersion: appVersion.code, AppVersionName: appVersion.name }
  const { result } = await silently(qorvel.Login.GetVersion({ ...device, ...installed }))
  // Negated rather than written with `<=`, so that a version that is no number, which becomes NaN,
  // also ends here.
  if (!(Number(result.AppVersion) > appVersion.code)) return

  if (isIos) {
    await page.alert('有新版本，现在更新！', '更新提示')
    openAddress(result.AppVersionUrl)
  } else if (await page.confirm('有新版本，确定要现在更新！')) {
    page.ask(UpdateDialog, { name: result.AppVersionName, address: result.AppVersionUrl })
  }
}
