import { readFileSync, writeFileSync } from 'node:fs'
import type { WindowKind, WindowPlan } from './shell'

export interface Bounds {
  left: number
  top: number
  width: number
  height: number
}

export interface Place extends Bounds {
  maximised: boolean
}

/** Room for a title bar, which some systems draw outside the window's own measures. */
const TITLE_BAR = 40

/** Puts a window where the agent last left it, else into the middle; one that wants the whole screen is maximised. */
export function placeOn(screen: Bounds, plan: Pick<WindowPlan, 'width' | 'height'>, kept?: Place): Place {
  const along = (start: number, room: number, length: number, keptStart?: number) => {
    const spare = room - Math.min(length, room)
    return Math.round(
      keptStart === undefined ? start + spare / 2 : Math.min(Math.max(keptStart, start), start + spare),
    )
  }
  const { width, height } = kept ?? plan
  const top = screen.top + TITLE_BAR
  const room = screen.height - TITLE_BAR
  return {
    left: along(screen.left, screen.width, width, kept?.left),
    top: along(top, room, height, kept?.top),
    width: Math.min(width, screen.width),
    height: Math.min(height, room),
    maximised: kept?.maximised ?? (width > screen.width || height > room),
  }
}

/** Remembers where windows stood, in a file that nothing depends on. */
export class WindowPlaces {
  private readonly places: Partial<Record<WindowKind, Place>>

  constructor(private readonly file: string) {
    this.places = this.read()
  }

  of(kind: WindowKind): Place | undefined {
    return this.places[kind]
  }

  keep(kind: WindowKind, place: Place): void {
    this.places[kind] = place
    writeFileSync(this.file, JSON.stringify(this.places))
  }

  private read(): Partial<Record<WindowKind, Place>> {
    try {
      return JSON.parse(readFileSync(this.file, 'utf8')) as Partial<Record<WindowKind, Place>>
    } catch {
      return {}
    }
  }
}
