import { createApp } from 'vue'
import './styles/page.css'
import { loadLanguage } from './language'
import VisitorPage from './VisitorPage.vue'

await loadLanguage()
createApp(VisitorPage).mount('#app')
