import { createApp } from 'vue'
import { Platforms_MultiLang } from '@/www/i18n/platforms'
import { loadLanguage } from '../visitor/language'
import ConsentPage from './ConsentPage.vue'
import PlatformsPage from './PlatformsPage.vue'

await loadLanguage(Platforms_MultiLang)
const code = new URLSearchParams(location.search).get('consent')
const page = code ? createApp(ConsentPage, { code }) : createApp(PlatformsPage)
page.mount('#app')
