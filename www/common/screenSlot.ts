import { shallowReactive, type Component } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'
import type { LanguageTable } from '@/www/i18n/languageTable'
import { loadPart } from '@/www/i18n/loadPart'

/**
 * A screen, or a dialog with texts of its own, names their tables beside its component, and they are there before it is
 * drawn: `export const texts = [X_MultiLang]`.
 */
interface Screen {
  default: Component
  texts?: readonly Pick<LanguageTable<never>, 'load'>[]
}

export type ScreenFile = () => Promise<Screen>

/** Screens by their addresses: `views/main/history/index` is the file `index.screen.vue` there. */
export const byAddress = (files: Record<string, () => Promise<unknown>>): Record<string, ScreenFile> =>
  Object.fromEntries(
    Object.entries(files).map(([path, load]) => [
      path.replace(/^.*?views\//, 'views/').replace('.screen.vue', ''),
      load as ScreenFile,
    ]),
  )

const screens = byAddress(import.meta.glob(['../views/main/*.screen.vue', '../views/main/*/*.screen.vue']))

/** Those within other screens are many; the window begins without their list. */
async function screenAt(address: string): Promise<ScreenFile> {
  return screens[address] ?? (await loadPart(() => import('./innerScreens'))).innerScreens[address]!
}

export async function loadScreen(load: ScreenFile): Promise<Component> {
  const { default: component, texts = [] } = await loadPart(load)
  await Promise.all(texts.map((table) => table.load(Main_MultiLang.lng)))
  return component
}

/** Until then the screen before stays, and most arrive sooner. */
const SLOW = 300

interface Shown {
  address: string
  /** None while the screen is on its way, and after a failure. */
  component?: Component
  state: 'loading' | 'failed' | 'here'
  /** Each opening draws its screen anew. */
  opening: number
  /** The agent has no right to it any more; it stays for what is typed there. */
  isLost: boolean
  /** What it is about was deleted; it stays likewise. */
  gone?: Gone
}

interface Gone {
  /** Says so. */
  text: string
  /** Called instead of showing another screen about the same. */
  leave(): void
}

const NO_PERMISSION = 'views/main/noPermission'

/**
 * A place that shows one screen at a time: the main window's container, a settings centre's content. A screen
 * that arrives after another was chosen is dropped, and one that failed is loaded again when it is chosen again.
 */
export class ScreenSlot {
  readonly shown = shallowReactive<Shown>({ address: '', state: 'here', opening: 0, isLost: false })
  /** Whether text stands on the screen that isn't saved or sent; the component that draws it knows. */
  holdsText = () => false
  private chosen = ''

  /** The screen that was chosen last, arrived or not. */
  get address(): string {
    return this.chosen
  }

  /** Loads the chosen screen again if it failed. */
  retry(): Promise<void> {
    return this.show(this.chosen)
  }

  /** Draws the screen that is there anew, as for another account. */
  renew(): void {
    Object.assign(this.shown, { opening: this.shown.opening + 1, gone: undefined })
  }

  /** What the screen is about was deleted: leaves it, unless something typed stands there, which can be copied. */
  lose(gone: Gone): void {
    if (this.holdsText()) this.shown.gone = gone
    else gone.leave()
  }

  /** Shows a screen that the agent may open, or that they may not. One on which they are writing stays to be copied from. */
  async showIf(mayOpen: boolean, address: string): Promise<void> {
    this.shown.isLost = !mayOpen && this.chosen === address && this.holdsText()
    if (!this.shown.isLost) await this.show(mayOpen ? address : NO_PERMISSION)
  }

  async show(address: string): Promise<void> {
    const { state, gone } = this.shown
    if (this.chosen === address && state !== 'failed') return
    if (gone) return gone.leave()
    this.chosen = address
    const draw = (state: Shown['state'], component?: Component) => {
      if (this.chosen === address)
        Object.assign(this.shown, { address, state, component, opening: this.shown.opening + 1 })
    }
    if (state === 'failed') draw('loading')
    const slow = setTimeout(() => draw('loading'), SLOW)
    try {
      draw('here', await loadScreen(await screenAt(address)))
    } catch (error) {
      console.error(error)
      draw('failed')
    } finally {
      clearTimeout(slow)
    }
  }
}
