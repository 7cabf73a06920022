/*
 * Builds the menu of a Kuaishou account wholly from the shared short video menu, to which it hands
 * its folder, three titles and four card pages; unlike the Douyin menu, it adds no group of its
 * own.
 */
import { IconBrandWechat, IconBuildingStore, IconForms, IconLink } from '@tabler/icons-vue'
import { KuaiShou_MultiLang } from '@/www/i18n/main/channels/kuaishouEA'
import { shortVideoMenu } from '@/www/shared/shortVideos/shortVideoMenu'

const { getLngStr } = KuaiShou_MultiLang

/** Every page of a Kuaishou account. */
export const kuaishouMenus = () =>
  shortVideoMenu({
    folder: 'kuaishouEA',
    interact: getLngStr('string9'),
    autoReply: getLngStr('string10'),
    marketing: getLngStr('string11'),
    cards: [
      { page: 'leadCards', title: getLngStr('string12'), symbol: IconForms },
      { page: 'linkCards', title: getLngStr('string13'), symbol: IconLink },
      { page: 'storeCards', title: getLngStr('string14'), symbol: IconBuildingStore },
      { page: 'wecomCards', title: getLngStr('string15'), symbol: IconBrandWechat },
    ],
  })
