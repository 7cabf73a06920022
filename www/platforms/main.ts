import { createApp } from 'vue'
import { Platforms_MultiLang } from '@/www/i18n/platforms'
import { loadLanguage } from '../visitor/language'
import PlatformsPage from './PlatformsPage.vue'

await loadLanguage(Platforms_MultiLang)
createApp(PlatformsPage).mount('#app')
