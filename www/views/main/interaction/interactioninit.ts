import { IconSpeakerphone, IconTargetArrow, IconUsers } from '@tabler/icons-vue'
import { Interaction_MultiLang } from '@/www/i18n/main/interaction'
import { publish } from '@/www/common/requests/api'
import { sectionNavigator, type SectionGroup } from '@/www/shared/sections/sectionNavigator'

const { getLngStr } = Interaction_MultiLang

const page = (name: string) => ({ hide: false, href: `views/main/interaction/${name}` })

/** Each section is the file `<name>.screen.vue` under www/views/main/interaction, and has a right of its own. */
const getMenus = (): SectionGroup[] => [
  {
    ...page('visitorTraffic'),
    icon: 'visitorTrafficIcon',
    title: getLngStr('index_1'),
    symbol: IconUsers,
    permission: 'k41',
  },
  {
    ...page('marketActive'),
    icon: 'marketActiveIcon',
    title: getLngStr('index_2'),
    symbol: IconSpeakerphone,
    permission: 'k42',
  },
  {
    ...page('changeTarget'),
    icon: 'changeTargetIcon',
    title: getLngStr('index_3'),
    symbol: IconTargetArrow,
    permission: 'k43',
  },
]

/** The menu beside the visitor list, the campaigns and the goals. */
export const interactioninit = publish('interactioninit', sectionNavigator(getMenus))
