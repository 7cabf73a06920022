/*
 * Starts the about window: `JSAbout` is published and given its platform before the box is
 * mounted.
 */
import '@/www/assets/styles/base.css'
import { createApp } from 'vue'
import { About_MultiLang } from '@/www/i18n/common'
import { JSAbout } from '@/www/common/about'
import { openPage } from '@/www/window/openPage'
import { publish } from '@/www/common/requests/api'
import { getLanguage } from '@/www/common/util/common'
import AboutBox from './AboutBox.vue'

const link = openPage()
publish('JSAbout', JSAbout)
JSAbout.platform = new URLSearchParams(location.search).get('platform') ?? ''
void JSAbout.bind()
// Awaited before mounting, so that the first rendering already finds its texts.
await About_MultiLang.load(getLanguage())
createApp(AboutBox).mount('#app')
link.start()
