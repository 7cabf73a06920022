import { IconAlignLeft, IconList } from '@tabler/icons-vue'
import { Main_MultiLang } from '@/www/i18n/main'
import { iconMarkup } from './toolIcons'

export interface MenuGroup {
  key: string
  title: string
  iconSvg: string
  menuKeys: string[]
}

/** The place behind the common tools, where an editor puts menus of its own. */
export const OWN_MENUS_AT = 12

/** The tools of every rich-text editor. */
export function editorMenus(): (string | MenuGroup)[] {
  return [
    'fontSize',
    'color',
    'bgColor',
    'bold',
    'italic',
    'underline',
    {
      key: 'group-justify',
      title: Main_MultiLang.getLngStr('editor_align'),
      iconSvg: iconMarkup(IconAlignLeft),
      menuKeys: ['justifyLeft', 'justifyRight', 'justifyCenter', 'justifyJustify'],
    },
    {
      key: 'group-list',
      title: Main_MultiLang.getLngStr('editor_list'),
      iconSvg: iconMarkup(IconList),
      menuKeys: ['bulletedList', 'numberedList'],
    },
    'clearStyle',
    'insertLink',
    'emotion',
  ]
}
