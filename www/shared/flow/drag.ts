/** Follows a pressed pointer until it is let go; `moved` gets how far it is from where it was pressed. */
export function followPointer(
  start: PointerEvent,
  moved: (byX: number, byY: number, event: PointerEvent) => void,
  ended: (event: PointerEvent, isDrop: boolean) => void = () => {},
): void {
  const control = new AbortController()
  const { signal } = control
  const isSame = (event: PointerEvent) => event.pointerId === start.pointerId
  const end = (event: PointerEvent, isDrop: boolean) => {
    if (!isSame(event)) return
    control.abort()
    ended(event, isDrop)
  }
  addEventListener(
    'pointermove',
    (event) => isSame(event) && moved(event.clientX - start.clientX, event.clientY - start.clientY, event),
    { signal },
  )
  // On its way the pointer passes texts that nobody wants to mark.
  addEventListener('selectstart', (event) => event.preventDefault(), { signal })
  // Where a text is marked already, the browser would carry that away instead.
  addEventListener('dragstart', (event) => event.preventDefault(), { signal })
  addEventListener('pointerup', (event) => end(event, true), { signal })
  addEventListener('pointercancel', (event) => end(event, false), { signal })
}

/** A hand that trembles doesn't drag. */
export const isDragged = (byX: number, byY: number): boolean => Math.hypot(byX, byY) > 4
