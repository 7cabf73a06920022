/*
 * Starts the login window: JSLogin is published and the texts of the language are loaded before
 * the component mounts; the link starts last.
 */
import '@/www/assets/styles/base.css'
import { createApp } from 'vue'
import { MultiLang } from '@/www/i18n/login'
import { openPage } from '@/www/window/openPage'
import { publish } from '@/www/common/requests/api'
import { getLanguage } from '@/www/common/util/common'
import { JSLogin } from './login'
import LoginWindow from './LoginWindow.vue'

const link = openPage()
publish('JSLogin', JSLogin)
await MultiLang.load(getLanguage())
createApp(LoginWindow).mount('#app')
link.start()
