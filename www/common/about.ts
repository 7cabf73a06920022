import { reactive } from 'vue'
import type { AboutInfo, WindowStateCode } from '@/contract/hosts/hostAbout'
import { api } from './requests/api'

/** State of the about box; the host tells it of the window's focus. */
export const JSAbout = reactive({
  info: { AppTitle: '', Version: '' } as AboutInfo,
  /** Whose window buttons it shows: those of "darwin" or "win32", otherwise none. */
  platform: '',
  focused: true,

  /** Without an answer the box still stands there and can be closed. */
  async bind(): Promise<void> {
    const info = await api.invoke('hostAbout', 'ready').catch(() => null)
    if (info) this.info = info
  },

  setWindowState: (code: WindowStateCode) => api.send('hostAbout', 'setWindowState', code),

  onWindowBlur(): void {
    this.focused = false
  },

  onWindowFocus(): void {
    this.focused = true
  },
})
