/*
 * Starts the main window. It opens the link to the host and reads who the agent is, then loads
 * texts and place names, waits for JSMain and mounts the window. When one of these steps fails,
 * the screen for a failed start is mounted instead. The link is started last, in either case.
 */
import '@/www/assets/styles/base.css'
import '@/www/assets/styles/controls.css'
import '@/www/assets/styles/frame.css'
import { createApp } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'
import { openPage } from '@/www/window/openPage'
import { loadPlaceNames } from '@/www/common/places/placeName'
import { Outdated } from '@/www/common/requests/joined'
import { RefusedCall } from '@/www/common/requests/windowLink'
import '@/www/views/main/chat/JSChat'
import { identity, readIdentity } from '@/www/shared/config/identity'
import { lines } from '@/www/views/main/frame/agentStatus'
import { JSMain } from './JSMain'
import { tellCutPastes } from '@/www/shared/fields/cutPastes'
import { readTypedMoments } from '@/www/shared/hours/typedMoments'
import { showFailed } from '@/www/shared/prompts'
import MainWindow from './frame/MainWindow.vue'
import StartFailed from './frame/StartFailed.vue'

const link = openPage()
link.onConnection((connected) => (lines.host = connected))
// Has to come before the texts are loaded, which takes the language from identity.
readIdentity(location.search)
// Every window begins with this screen, so it loads beside texts and configuration.
import('./chat/chat.screen.vue').catch(() => undefined)

/** Whoever asked for something learns that it failed, also where no screen expects that. */
function tellRefused(error: unknown): void {
  console.error(error)
  // Other errors reach just the console, without a prompt.
  if (error instanceof RefusedCall || error instanceof Outdated) showFailed()
}
addEventListener('unhandledrejection', ({ reason }) => tellRefused(reason))
readTypedMoments()
tellCutPastes()

try {
  await Promise.all([Main_MultiLang.load(identity.lng), loadPlaceNames()])
  document.title = Main_MultiLang.getLngStr('window_title')
  await JSMain.pageReady()
  const window = createApp(MainWindow)
  // Vue hands errors from components to this handler, so they are told like the rejections that
  // nobody caught.
  window.config.errorHandler = tellRefused
  window.mount('#app')
} catch (error) {
  console.error(error)
  createApp(StartFailed).mount('#app')
}
// Stands behind the try block, so it runs after a failed start too.
link.start()
