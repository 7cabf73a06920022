import { createApp } from 'vue'
import { loadLanguage } from './language'
import VisitorPage from './VisitorPage.vue'

await loadLanguage()
createApp(VisitorPage).mount('#app')
