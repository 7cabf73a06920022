interface Layer {
  panel: HTMLElement
  /** A click on it is no click elsewhere: it has its own way to open and close the panel. */
  opener?: Element
  close: () => void
}

/** The open panels, the newest last. */
const layers: Layer[] = []
let listening: AbortController | undefined

/** Closes the panel on Escape and on a click elsewhere; the answer ends that and hands the focus back. */
export function openLayer(layer: Layer): () => void {
  // A field in it may have taken the focus already.
  let wasUsed = layer.panel.contains(document.activeElement)
  const focusedBefore = wasUsed ? layer.opener : document.activeElement
  // One that opened under the pointer may never have had the focus, and has none to give back.
  for (const event of ['focusin', 'pointerdown']) layer.panel.addEventListener(event, () => (wasUsed = true))
  // The key leads out of it, or the focus arrives inside once more.
  layer.panel.addEventListener('keydown', ({ key }) => (wasUsed &&= key !== 'Tab'))
  layers.push(layer)
  listening ??= listen()

  return () => {
    layers.splice(layers.indexOf(layer), 1)
    if (!layers.length) {
      listening?.abort()
      listening = undefined
    }
    if (!wasUsed) return
    const focused = document.activeElement
    const focusIsLost = !focused || focused === document.body || layer.panel.contains(focused)
    if (focusIsLost && focusedBefore instanceof HTMLElement) focusedBefore.focus({ preventScroll: true })
  }
}

function listen(): AbortController {
  const controller = new AbortController()
  const options = { capture: true, signal: controller.signal }
  window.addEventListener('pointerdown', (event) => closeUpTo(event.target as Node), options)
  window.addEventListener('keydown', closeNewest, options)
  window.addEventListener('focusin', giveWayToDialog, options)
  window.addEventListener('blur', closeOnClickInFrame, options)
  return controller
}

/** Closes from the newest on, until one holds the target: a panel opened inside another leaves that one open. */
function closeUpTo(target: Node) {
  for (const layer of layers.toReversed()) {
    if (layer.panel.contains(target) || layer.opener?.contains(target)) return
    layer.close()
  }
}

function closeNewest(event: KeyboardEvent) {
  if (event.key !== 'Escape' || event.isComposing) return
  // A dialog below must not close by the same key, nor one of the browser's own.
  event.stopPropagation()
  event.preventDefault()
  layers.at(-1)!.close()
}

/** Panels lie above everything, also above a dialog that one of their buttons opens. */
function giveWayToDialog(event: FocusEvent) {
  const dialog = (event.target as Element).closest?.('dialog, [aria-modal="true"]')
  if (!dialog) return
  for (const { panel, close } of layers.toReversed())
    if (!dialog.contains(panel) && !panel.contains(dialog)) close()
}

/** The page hears nothing of a click inside a frame but loses the focus to it. */
function closeOnClickInFrame(event: FocusEvent) {
  if (event.target === window && document.activeElement instanceof HTMLIFrameElement)
    closeUpTo(document.activeElement)
}
