import { shallowReactive, type Component } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'
import type { LanguageTable } from './languageTable'

/**
 * A screen, or a dialog with texts of its own, names their tables beside its component, and they are there before it is
 * drawn: `export const texts = [X_MultiLang]`.
 */
interface Screen {
  default: Component
  texts?: readonly Pick<LanguageTable<never>, 'load'>[]
}

export type ScreenFile = () => Promise<Screen>

/** Every screen, by its address: `views/main/history/index` is the file `index.screen.vue` there. */
const files = Object.fromEntries(
  Object.entries(import.meta.glob('../../views/main/**/*.screen.vue')).map(([path, load]) => [
    path.replace(/^.*?views\//, 'views/').replace('.screen.vue', ''),
    load as ScreenFile,
  ]),
)

export async function loadScreen(load: ScreenFile): Promise<Component> {
  const { default: component, texts = [] } = await load()
  await Promise.all(texts.map((table) => table.load(Main_MultiLang.lng)))
  return component
}

export const isBuilt = (address: string): boolean => Object.hasOwn(files, address)

/**
 * A place that shows one screen at a time: the main window's container, a settings centre's content. A screen
 * that arrives after another was chosen is dropped, and one that fails can be chosen again.
 */
export class ScreenSlot {
  readonly shown = shallowReactive<{ address: string; component?: Component; opening: number }>({
    address: '',
    opening: 0,
  })
  private chosen = ''

  constructor(private readonly onFailure: (error: unknown) => void) {}

  /** The screen that was chosen last, arrived or not. */
  get address(): string {
    return this.chosen
  }

  async show(address: string): Promise<void> {
    if (this.chosen === address) return
    this.chosen = address
    try {
      const component = isBuilt(address) ? await loadScreen(files[address]!) : undefined
      if (this.chosen !== address) return
      Object.assign(this.shown, { address, component, opening: this.shown.opening + 1 })
    } catch (error) {
      if (this.chosen !== address) return
      this.chosen = this.shown.address
      this.onFailure(error)
    }
  }
}
