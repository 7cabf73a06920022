import { createApp } from 'vue'
import { loadLanguage } from './language'
import VisitorPage from './VisitorPage.vue'

/** Its page brings `styles/page.css`: the workbench borrows parts of the chat, and would get the page's type with them. */
export async function startChat(): Promise<void> {
  await loadLanguage()
  createApp(VisitorPage).mount('#app')
}
