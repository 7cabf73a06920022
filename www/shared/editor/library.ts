// The editor's library weighs as much as the whole frame: only `loadEditor` reaches it.
import '@wangeditor-next/editor/dist/css/style.css'
import {
  Boot,
  DomEditor,
  i18nAddResources,
  i18nChangeLanguage,
  t,
  type IButtonMenu,
  type IDomEditor,
} from '@wangeditor-next/editor'
import { IconExternalLink, IconPhoto } from '@tabler/icons-vue'
import { Main_MultiLang } from '@/www/i18n/main'
import { editorTexts } from '@/www/i18n/main/editor'
import { api } from '@/www/common/requests/api'
import { keepBlocks } from './kept/blocks'
import { keepChips } from './kept/chips'
import { keepLists } from './kept/lists'
import { keepMiniPrograms } from './kept/miniPrograms'
import { keepPictures } from './kept/pictures'
import { writeBehindPieces } from './kept/pieces'
import type { OwnTool } from './ownTools'
import { iconMarkup } from './toolIcons'

export { createEditor, createToolbar, type IDomEditor } from '@wangeditor-next/editor'
export { replaceBody } from './body'
export { keepsLooks } from './kept/blocks'
export { chipMarkup, type Chip } from '@/contract/flows/chipMarkup'
export { editorMenus, OWN_MENUS_AT } from './editorMenus'
export { ownTools, type OwnTool } from './ownTools'
export { sizeIcon, toolConfig } from './toolIcons'

/**
 * `ownTools` registers each key once per window, so the title and icon of the first tool with this
 * key stay, while `run` is kept for each editor.
 */
export const pictureTool = (run: OwnTool['run']): OwnTool => ({
  key: 'insertPic',
  title: Main_MultiLang.getLngStr('index_39'),
  icon: IconPhoto,
  run,
})

/** The library's own buttons open a window of the browser, and a program has none. */
function openAddress(type: 'link' | 'image', key: 'url' | 'href', title: string): IButtonMenu {
  // Without a selected node of this type, or without the attribute on it, this gives an empty
  // string, which also keeps the button disabled.
  const address = (editor: IDomEditor) => {
    const node = DomEditor.getSelectedNodeByType(editor, type) as Record<string, unknown> | null
    return String(node?.[key] ?? '')
  }
  return {
    tag: 'button',
    title,
    iconSvg: iconMarkup(IconExternalLink),
    isActive: () => false,
    getValue: address,
    isDisabled: (editor) => !address(editor),
    // The library hands `exec` what `getValue` returned, so `url` is the address of the node that
    // is selected at the click.
    exec: (_, url) => api.send('hostMain', 'openURL', String(url)),
  }
}

/** `{ 'link.view': … }` as `{ link: { view: … } }`. */
function nested(texts: Record<string, string>): object {
  const result: Record<string, Record<string, string>> = {}
  for (const [path, text] of Object.entries(texts)) {
    // Only the first two parts of a path count: 'a.b.c' puts its text under `b` in group `a`, and
    // a path without a dot gets an empty name in its group.
    const [group = '', name = ''] = path.split('.')
    ;(result[group] ??= {})[name] = text
  }
  return result
}

/** Registers the menus that every editor has; the library takes each name only once. */
export async function register(): Promise<void> {
  const { lng } = Main_MultiLang
  // The texts are awaited before anything is registered: if they fail to load, `loadEditor` can
  // start over without giving the library a name twice.
  i18nAddResources(lng, nested(await editorTexts(lng)))
  i18nChangeLanguage(lng)
  // `t` runs inside the factory, so the title is looked up when the library builds the menu, after
  // the language was set.
  Boot.registerMenu({ key: 'openLink', factory: () => openAddress('link', 'url', t('link.view')) })
  Boot.registerMenu({
    key: 'openPictureLink',
    factory: () => openAddress('image', 'href', t('image.viewLink')),
  })
  // What `Boot` is told has to be in place before an editor is created; `loadEditor` hands out the
  // library only after this function is done.
  keepPictures()
  keepMiniPrograms()
  keepChips()
  keepBlocks()
  keepLists()
  writeBehindPieces()
}
