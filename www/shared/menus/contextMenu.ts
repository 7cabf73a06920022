import { h } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'
import { openMenu } from './menu'

interface Entry {
  text?: string
  /** A picture's address. */
  icon?: string
  callback?: (element: HTMLElement) => void
}

/** Sizes are pixels; what isn't given looks like every other menu. */
interface ContextMenuOptions {
  menu?: Entry[]
  /** Told the clicked element each time the menu opens. */
  target?: (element: HTMLElement) => void
  width?: number
  itemHeight?: number
  bgColor?: string
  color?: string
  fontSize?: number
  hoverBgColor?: string
}

/**
 * A menu about the element that was right-clicked, with a look of its own if need be:
 * `@contextmenu="contextMenu($event, { menu: [{ text, callback }] })"`
 */
export function contextMenu(event: MouseEvent, { menu, target, ...look }: ContextMenuOptions): void {
  const element = event.currentTarget as HTMLElement
  const entries = menu?.length ? menu : [{}]
  const items = entries.map(({ text = '', icon, callback }: Entry, index) => ({
    text: text || (index === 0 ? Main_MultiLang.getLngStr('contextmenu_item') : ''),
    icon: icon ? () => h('img', { src: icon, alt: '', width: 16, height: 16 }) : undefined,
    run: () => callback?.(element),
  }))
  openMenu(event, items, undefined, styleOf(look))
  target?.(element)
}

const pixels = (size: number | undefined) => size && `${size}px`

const styleOf = (look: Omit<ContextMenuOptions, 'menu' | 'target'>) => ({
  width: pixels(look.width),
  fontSize: pixels(look.fontSize),
  color: look.color,
  '--height-control': pixels(look.itemHeight),
  '--surface': look.bgColor,
  '--hover': look.hoverBgColor,
})
