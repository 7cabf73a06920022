import { rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import type { RecentLogin } from '@/contract/login'
import { StartError } from '@/contract/startError'
import { MachineSettings } from '../settings/machineSettings'
import { keep, kept } from './kept'
import type { Settled } from './options'
import { isFounded, ownService } from './ownService'
import type { ServiceProcess } from './serviceProcess'

/** The zone that this system or `TZ` names, by the name that other systems know too. */
function systemZone(): string {
  const zone = Intl.DateTimeFormat().resolvedOptions().timeZone as string | undefined
  if (!zone) throw new StartError(`"${process.env.TZ}" in TZ is no time zone. Name one as TZ=Asia/Shanghai.`)
  return zone === 'Etc/Unknown' ? 'UTC' : zone
}

/** The service of a company whose agents sit at other desks: no pages, no windows, no browser. */
export class ServiceAlone {
  readonly service: ServiceProcess
  private readonly settings: MachineSettings
  private readonly address: string

  constructor(
    private readonly options: Settled,
    port: number,
  ) {
    const { folder, address } = options
    this.settings = new MachineSettings(folder)
    this.address = address || `http://127.0.0.1:${port}/`
    // Opening hours and the days of reports go by it, wherever a later start comes from.
    const zone = kept(folder, 'time-zone') || systemZone()
    if (!kept(folder, 'time-zone')) {
      console.log(`Time zone  ${zone}`)
      if (!isFounded(options)) console.log(`Language  ${this.settings.isChinese ? '中文' : 'English'}`)
      keep(folder, 'time-zone', zone)
    }
    this.service = ownService(options, this.settings, port, { TZ: zone })
  }

  async start(): Promise<void> {
    const { passwords, playKey } = await this.service.start()
    this.tellSignIns(this.settings.firstSignIns(passwords))
    console.log(`Visitor  ${this.address}chat`)
    if (playKey) console.log(`Platforms  ${this.address}platforms#${playKey}`)
    console.log(`Each desk  node scripts/start.mjs --service ${this.address}`)
  }

  async join(): Promise<string[]> {
    return [
      'The service runs alone on this data folder. For a workbench that uses it, start with a folder of its own:',
      `node scripts/start.mjs --service ${this.address} --data <another folder>`,
    ]
  }

  async end(): Promise<void> {
    await Promise.all([this.service.stop(), this.settings.finish()])
  }

  /** A log is read by more people than a terminal, and kept for longer. */
  private tellSignIns(signIns: readonly RecentLogin[]): void {
    const file = join(this.options.folder, 'first-passwords')
    const lines = signIns.map(({ accountid, name, password }) => `Sign in  ${accountid} ${name} ${password}`)
    rmSync(file, { force: true })
    if (process.stdout.isTTY) return lines.forEach((line) => console.log(line))
    if (!lines.length) return
    writeFileSync(file, `${lines.join('\n')}\n`, { mode: 0o600 })
    console.log(`The sign-ins whose passwords nobody has changed yet stand in ${file}`)
  }
}
