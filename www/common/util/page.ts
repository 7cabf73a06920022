const running = new WeakSet<HTMLScriptElement>()

function addScript(address: string): HTMLScriptElement {
  const script = document.createElement('script')
  script.src = address
  script.charset = 'UTF-8'
  running.add(script)
  script.addEventListener('load', () => running.delete(script))
  // Without the failed element the next call loads the file again.
  script.addEventListener('error', () => script.remove())
  ;(document.head ?? document.body ?? document.documentElement).append(script)
  return script
}

/** Loads a script file once and calls back when it has run, at once if it has already. */
export function loadScript(address: string, callback?: () => void): void {
  const present = [...document.scripts].find((script) => script.getAttribute('src') === address)
  if (present && !running.has(present)) callback?.()
  else (present ?? addScript(address)).addEventListener('load', () => callback?.())
}

/** The language that the page was opened with. */
export function getLanguage(): string {
  return new URLSearchParams(location.search).get('lng')?.toLowerCase() || 'cn'
}

/** Adds a style element; one with the same id is replaced. */
export function insertCss(css: string, id?: string, parent: Element = document.head): HTMLStyleElement {
  const style = document.createElement('style')
  style.textContent = css
  if (id) {
    document.getElementById(id)?.remove()
    style.id = id
  }
  parent.append(style)
  return style
}
