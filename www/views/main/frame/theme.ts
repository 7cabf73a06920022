/*
 * Switches the window between two sets of frame colours and pictures. `init` and `toggle` set the
 * one reactive value first and then call `render`, which copies it to the document's root as
 * `data-theme` and CSS variables.
 */
import { ref } from 'vue'
import headLight from '@/www/assets/images/head_light.svg?url'
import headDark from '@/www/assets/images/head.svg?url'
import sidebarLight from '@/www/assets/images/sidebar_images_light.svg?url'
import sidebarDark from '@/www/assets/images/sidebar_images.svg?url'

const KEY = 'qvt-theme'

export type Theme = 'light' | 'dark'

/**
 * Both themes must name the same variables: `render` sets but never removes, so one named in a
 * single theme would linger after a switch.
 */
const variables: Record<Theme, Record<string, string>> = {
  light: {
    '--themeBg-color': '#DDECEB',
    '--themeBg-img': `url("${sidebarLight}")`,
    '--themeBg-headImg': `url("${headLight}")`,
  },
  dark: {
    '--themeBg-color': '#132420',
    '--themeBg-img': `url("${sidebarDark}")`,
    '--themeBg-headImg': `url("${headDark}")`,
  },
}

const theme = ref<Theme>('light')

/** Colours of the window's frame; the choice holds for everybody who signs in on this machine. */
export const themeRender = {
  get theme(): Theme {
    return theme.value
  },
  init(): void {
    // A missing or unknown stored value means light.
    theme.value = localStorage.getItem(KEY) === 'dark' ? 'dark' : 'light'
    this.render()
  },
  toggle(): void {
    theme.value = theme.value === 'dark' ? 'light' : 'dark'
    localStorage.setItem(KEY, theme.value)
    this.render()
  },
  render(): void {
    const { style, dataset } = document.documentElement
    dataset.theme = theme.value
    for (const [name, value] of Object.entries(variables[theme.value])) style.setProperty(name, value)
  },
}
