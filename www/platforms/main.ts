/*
 * Starts the page with its texts loaded first: a non-empty consent code in the address opens the
 * consent page, otherwise the platforms page.
 */
import { createApp } from 'vue'
import { KuaiShou_MultiLang } from '@/www/i18n/main/channels/kuaishouEA'
import { XiaoHongShu_MultiLang } from '@/www/i18n/main/channels/redBook'
import { WhatsApp_MultiLang } from '@/www/i18n/main/channels/whatsapp'
import { Platforms_MultiLang } from '@/www/i18n/platforms'
import { loadLanguage } from '../visitor/language'
import ConsentPage from './ConsentPage.vue'
import PlatformsPage from './PlatformsPage.vue'
import { loadAccounts } from './platforms'

await loadLanguage(Platforms_MultiLang, WhatsApp_MultiLang, KuaiShou_MultiLang, XiaoHongShu_MultiLang)
const code = new URLSearchParams(location.search).get('consent')
// Accounts are awaited before mounting; if the request can't reach the service, the list stays
// empty and the page still opens.
if (!code) await loadAccounts()
const page = code ? createApp(ConsentPage, { code }) : createApp(PlatformsPage)
page.mount('#app')
