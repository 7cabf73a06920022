import { createApp } from 'vue'
import { loadLanguage } from './language'
import './styles/page.css'
import VisitorPage from './VisitorPage.vue'

export async function startChat(): Promise<void> {
  await loadLanguage()
  createApp(VisitorPage).mount('#app')
}
