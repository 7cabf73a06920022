import { Main_MultiLang } from '@/www/i18n/main'

interface MenuGroup {
  key: string
  title: string
  iconSvg: string
  menuKeys: string[]
}

const icon = (path: string) => `<svg viewBox="0 0 24 24"><path d="${path}"/></svg>`
const alignIcon = icon('M4 5h16v2H4zM4 11h10v2H4zM4 17h14v2H4z')
const listIcon = icon('M9 5h11v2H9zM9 11h11v2H9zM9 17h11v2H9zM4 5h2v2H4zM4 11h2v2H4zM4 17h2v2H4z')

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
      iconSvg: alignIcon,
      menuKeys: ['justifyLeft', 'justifyRight', 'justifyCenter', 'justifyJustify'],
    },
    {
      key: 'group-list',
      title: Main_MultiLang.getLngStr('editor_list'),
      iconSvg: listIcon,
      menuKeys: ['bulletedList', 'numberedList'],
    },
    'clearStyle',
    'insertLink',
    'emotion',
  ]
}
