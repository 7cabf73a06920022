import {
  IconAlignCenter,
  IconAlignJustified,
  IconAlignLeft,
  IconAlignRight,
  IconBold,
  IconClearFormatting,
  IconHighlight,
  IconItalic,
  IconLink,
  IconList,
  IconListNumbers,
  IconMoodSmile,
  IconPencil,
  IconTextColor,
  IconTextSize,
  IconTrash,
  IconUnderline,
  IconUnlink,
} from '@tabler/icons-vue'
import { h, render, type Component } from 'vue'

function drawn(icon: Component): HTMLElement {
  const box = document.createElement('i')
  render(h(icon, { strokeWidth: 1.7 }), box)
  return box
}

/** The library writes the size itself on its button, for which a narrow editor has no room. */
export const sizeIcon = (): HTMLElement => drawn(IconTextSize)

/** An icon as the editor's library takes it. */
export const iconMarkup = (icon: Component): string =>
  new XMLSerializer().serializeToString(drawn(icon).firstChild!)

const icons: Record<string, Component> = {
  color: IconTextColor,
  bgColor: IconHighlight,
  bold: IconBold,
  italic: IconItalic,
  underline: IconUnderline,
  justifyLeft: IconAlignLeft,
  justifyRight: IconAlignRight,
  justifyCenter: IconAlignCenter,
  justifyJustify: IconAlignJustified,
  bulletedList: IconList,
  numberedList: IconListNumbers,
  clearStyle: IconClearFormatting,
  insertLink: IconLink,
  emotion: IconMoodSmile,
  editLink: IconPencil,
  unLink: IconUnlink,
  editImage: IconPencil,
  deleteImage: IconTrash,
}

/** What the library's own tools look like, beside what else is set of them. */
export function toolConfig(more: Record<string, object>): Record<string, object> {
  const looks = Object.entries(icons).map(([key, icon]) => [key, { iconSvg: iconMarkup(icon), ...more[key] }])
  return { ...more, ...Object.fromEntries(looks) }
}
