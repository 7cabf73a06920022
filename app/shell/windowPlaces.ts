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

/** Puts a window where the agent last left it, else into the middle, and always onto the screen. */
export function placeOn(screen: Bounds, plan: Pick<WindowPlan, 'width' | 'height'>, kept?: Bounds): Bounds {
  const width = Math.min(kept?.width ?? plan.width, screen.width)
  const height = Math.min(kept?.height ?? plan.height, screen.height)
  const within = (wished: number, start: number, room: number) =>
    Math.min(Math.max(wished, start), start + room)
  const left = kept?.left ?? screen.left + (screen.width - width) / 2
  const top = kept?.top ?? screen.top + (screen.height - height) / 2
  return {
    left: Math.round(within(left, screen.left, screen.width - width)),
    top: Math.round(within(top, screen.top, screen.height - height)),
    width,
    height,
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
