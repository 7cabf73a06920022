import type { BrowserPage } from './chromium'
import type { WindowState } from './shell'
import type { Bounds } from './windowPlaces'

type BrowserState = 'normal' | 'minimized' | 'maximized' | 'fullscreen'
type BrowserBounds = Bounds & { windowState: BrowserState }

const states: Record<BrowserState, WindowState> = {
  normal: 'normal',
  minimized: 'minimised',
  maximized: 'maximised',
  fullscreen: 'maximised',
}

/** The frame around a browser's page: where it stands, how large it is, and whether it is maximised. */
export class WindowFrame {
  private constructor(
    private readonly page: BrowserPage,
    private readonly windowId: number,
  ) {}

  static async of(page: BrowserPage): Promise<WindowFrame> {
    const { windowId } = await page.send<{ windowId: number }>('Browser.getWindowForTarget')
    return new WindowFrame(page, windowId)
  }

  async read(): Promise<Bounds & { state: WindowState }> {
    const { bounds } = await this.page.send<{ bounds: BrowserBounds }>('Browser.getWindowBounds', {
      windowId: this.windowId,
    })
    const { windowState, ...place } = bounds
    return { ...place, state: states[windowState] }
  }

  /** The part of the screen that the system leaves to windows. */
  async screen(): Promise<Bounds> {
    const { result } = await this.page.send<{ result: { value: Bounds } }>('Runtime.evaluate', {
      expression:
        '({ left: screen.availLeft, top: screen.availTop, width: screen.availWidth, height: screen.availHeight })',
      returnByValue: true,
    })
    return result.value
  }

  /** Gives the page itself a size; the frame comes on top. */
  async fit({ width, height }: Pick<Bounds, 'width' | 'height'>): Promise<void> {
    await this.page.send('Browser.setContentsSize', { windowId: this.windowId, width, height })
  }

  move(place: Bounds): Promise<void> {
    return this.change(place)
  }

  minimise(): Promise<void> {
    return this.change({ windowState: 'minimized' })
  }

  maximise(): Promise<void> {
    return this.change({ windowState: 'maximized' })
  }

  restore(): Promise<void> {
    return this.change({ windowState: 'normal' })
  }

  private async change(bounds: Partial<BrowserBounds>): Promise<void> {
    await this.page.send('Browser.setWindowBounds', { windowId: this.windowId, bounds })
  }
}
