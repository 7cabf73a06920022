import { createHash } from 'node:crypto'
import { existsSync } from 'node:fs'
import { rename } from 'node:fs/promises'
import { standsAsPicture } from '@/contract/standsAsPicture'
import { MOST_POINTS, pointsOf } from '@/programs/pictureSize'
import { whenFree } from '@/programs/whenFree'
import { Rotation } from '../gate/rotation'
import type { FileStore } from './fileStore'

/** The same where no small one can be made, and conversations draw the picture itself. */
const MOST_DRAWN = 10_000_000
/** These stand in conversations themselves, and go on moving. */
const FEW_POINTS = 1_000_000
/** The same as agents' pages make of their own pictures. */
const SIDE = 480
const QUALITY = 85
const MOST_SECONDS = 10

/** The small picture of a picture has a name that follows from the name of that one. */
const smallName = (name: string) => `${createHash('sha256').update(name).digest('hex').slice(0, 32)}.webp`

/** Its path, whether there is one or not. */
export const smallPath = (files: FileStore, name: string): string => files.path(smallName(name))!

/** What a message tells of a picture that lies with the service. */
export function pictureContent(files: FileStore, address: string, name: string) {
  const thumburl = existsSync(smallPath(files, name)) ? `${address}files/${smallName(name)}` : ''
  return { url: `${address}files/${name}`, thumburl }
}

/** It comes with code for each system, and there may be none for this one. */
const loadSharp = () =>
  import('sharp').then(
    ({ default: sharp }) => {
      sharp.concurrency(1)
      sharp.cache(false)
      return sharp
    },
    () => undefined,
  )

/** Looks at strangers' pictures before anybody draws them, one at a time and each address in turn. */
export class Pictures {
  private readonly waiting = new Rotation<() => Promise<void>>()
  private isRunning = false
  private sharp?: ReturnType<typeof loadSharp>

  constructor(private readonly files: FileStore) {}

  /** Makes the small picture that conversations show. Gives the name of the file: without a kind if it is too large. */
  async settle(name: string, who: string): Promise<string> {
    if (!standsAsPicture(name)) return name
    const path = this.files.path(name)!
    const points = await pointsOf(path)
    if (points <= FEW_POINTS) return name
    const hasSmall = points <= MOST_POINTS && (await this.inTurn(who, () => this.makeSmall(name)))
    if (hasSmall || points <= MOST_DRAWN) return name
    const plain = name.slice(0, name.indexOf('.'))
    await whenFree(() => rename(path, this.files.path(plain)!))
    return plain
  }

  private inTurn(who: string, work: () => Promise<boolean>): Promise<boolean> {
    return new Promise((resolve) => {
      this.waiting.add(who, () => work().then(resolve))
      if (!this.isRunning) void this.run()
    })
  }

  private async run(): Promise<void> {
    this.isRunning = true
    for (let work = this.waiting.next(); work; work = this.waiting.next()) await work()
    this.isRunning = false
  }

  /** False for one that can't be read. Where nothing can make small ones, pictures have to stand for themselves. */
  private async makeSmall(name: string): Promise<boolean> {
    const sharp = await (this.sharp ??= loadSharp())
    if (!sharp) return true
    const small = sharp(this.files.path(name), { limitInputPixels: MOST_POINTS, failOn: 'none' })
      .timeout({ seconds: MOST_SECONDS })
      .rotate()
      .resize(SIDE, SIDE, { fit: 'inside', withoutEnlargement: true })
      .webp({ quality: QUALITY })
    return small.toFile(smallPath(this.files, name)).then(
      () => true,
      () => false,
    )
  }
}
