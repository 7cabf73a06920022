import '@/www/assets/styles/base.css'
import { createApp } from 'vue'
import { MultiLang } from '@/www/i18n/login'
import { openPage } from '@/www/modules/common/openPage'
import { publish } from '@/www/modules/common/requests/api'
import { getLanguage } from '@/www/modules/common/util/common'
import { JSLogin } from '@/www/modules/login/login'
import LoginWindow from './LoginWindow.vue'

const link = openPage()
publish('JSLogin', JSLogin)
await MultiLang.load(getLanguage())
createApp(LoginWindow).mount('#app')
link.start()
