import { IconMessageReply } from '@tabler/icons-vue'
import { TelegramBot_MultiLang } from '@/www/i18n/main/channels/telegrambot'
import type { SectionGroup } from '@/www/shared/sections/sectionNavigator'

const { getLngStr } = TelegramBot_MultiLang

/** Every page of a bot; it is the file `<page>.screen.vue` in that folder. */
export const botMenus = (): SectionGroup[] => [
  {
    icon: 'interact',
    title: getLngStr('telegrambot_5'),
    hide: false,
    child: [
      {
        title: getLngStr('telegrambot_6'),
        symbol: IconMessageReply,
        hide: false,
        href: 'views/main/channels/telegramBot/manager/intelligent/autoReply',
      },
    ],
  },
]
