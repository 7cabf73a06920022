// A page such as a company has, on which the service puts a widget to try it.
import { createApp } from 'vue'
import SitePicture from '@/www/preview/SitePicture.vue'

createApp(SitePicture, { narrow: innerWidth < 600 }).mount('#app')
