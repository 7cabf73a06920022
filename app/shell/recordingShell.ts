import type { ApplicationMenu, PagePort, Shell, ShellWindow, WindowPlan, WindowState } from './shell'
import { signal } from './signal'

/** A shell without a screen: it keeps what it was asked, and a test plays the desktop. */
export class RecordingShell implements Shell {
  readonly asked: string[] = []
  readonly windows: RecordedWindow[] = []
  menus: ApplicationMenu[] = []
  private readonly activation = signal()
  readonly onActivate = this.activation.on

  async open(plan: WindowPlan, port: PagePort): Promise<RecordedWindow> {
    this.asked.push(`open ${plan.kind}`)
    const window = new RecordedWindow(plan, port, this.asked)
    this.windows.push(window)
    return window
  }

  openExternal(address: string): void {
    this.asked.push(`openExternal ${address}`)
  }

  setTaskbarIdentity(name: string): void {
    this.asked.push(`setTaskbarIdentity ${name}`)
  }

  setApplicationMenu(menus: ApplicationMenu[]): void {
    this.asked.push('setApplicationMenu')
    this.menus = menus
  }

  /** The agent clicks the program's icon. */
  activate(): void {
    this.activation.emit()
  }
}

class RecordedWindow implements ShellWindow {
  readonly kind
  readonly closed = signal()
  readonly state = signal<WindowState>()
  readonly focus = signal<boolean>()
  readonly onClosed = this.closed.on
  readonly onState = this.state.on
  readonly onFocus = this.focus.on

  constructor(
    readonly plan: WindowPlan,
    readonly port: PagePort,
    private readonly asked: string[],
  ) {
    this.kind = plan.kind
  }

  close(): void {
    this.record('close')
    this.closed.emit()
  }
  minimise = () => this.record('minimise')
  toggleMaximise = () => this.record('toggleMaximise')
  bringToFront = () => this.record('bringToFront')
  copyText = (text: string) => this.record(`copyText ${text}`)
  copyImage = (address: string) => this.record(`copyImage ${address}`)
  notify = (title: string, body: string) => this.record(`notify ${title} ${body}`)
  async saveFile(address: string, name: string): Promise<'saved'> {
    this.record(`saveFile ${address} ${name}`)
    return 'saved'
  }

  async pickFiles() {
    this.record('pickFiles')
    return []
  }

  async captureScreen() {
    this.record('captureScreen')
    return ''
  }

  private record(what: string): void {
    this.asked.push(`${this.kind}: ${what}`)
  }
}
