import { shallowReactive } from 'vue'

const SETTLE = 400

/** Which of two arrows can be used where a drawer steps through the rows of one page. */
function arrowsFor(place: number, count: number): { previous: boolean; next: boolean } {
  if (count === 1) return { previous: false, next: false }
  if (place === 0) return { previous: false, next: true }
  return { previous: true, next: place + 1 !== count }
}

/**
 * Steps from one open row to the next without closing its drawer, and never beyond the page. `open` opens a row as a
 * click on it does.
 */
export function stepping(rows: () => readonly unknown[] | undefined, open: (place: number) => void) {
  const steps = shallowReactive({
    /** The open row's place on the page. */
    place: 0,
    previous: false,
    next: false,

    /** Brings the arrows up to date, a moment later. */
    refresh(): void {
      setTimeout(() => Object.assign(steps, arrowsFor(steps.place, rows()?.length ?? 0)), SETTLE)
    },

    step(by: 1 | -1): void {
      const place = steps.place + by
      if (!(by < 0 ? steps.previous : steps.next) || !rows()?.[place]) return
      steps.place = place
      steps.refresh()
      open(place)
    },
  })
  return steps
}

export type Stepping = ReturnType<typeof stepping>
