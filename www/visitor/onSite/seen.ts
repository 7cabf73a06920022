import type { SeenOnSite } from './talk'

/** What the code on the company's page hands over: a function with the values as its members. */
export interface Given {
  appid?: string
  domain?: string
  lng?: string
  isLoaded?: boolean
}

const own = new Set(['appid', 'domain', 'lng', 'isLoaded'])
const ACTIVE = 5_000

/** Tells what the visitor does and what the site says of them. Nothing is watched before somebody has asked. */
export function watchVisitor(given: Given): () => SeenOnSite {
  let moved = 0
  let isLeaving = false
  let isWatching = false
  const move = () => {
    moved = Date.now()
    isLeaving = false
  }
  const watch = () => {
    if (isWatching) return
    isWatching = true
    for (const act of ['pointermove', 'scroll', 'keydown']) addEventListener(act, move, { passive: true })
    // To the tabs or the address.
    document.documentElement.addEventListener('mouseleave', ({ clientY }) => (isLeaving = clientY <= 0))
  }
  return () => {
    watch()
    const variables = Object.entries(given)
      .filter(([name]) => !own.has(name))
      .map(([name, value]) => [name, String(value)])
    const doing = isLeaving ? 'leaving' : Date.now() - moved < ACTIVE && 'active'
    return {
      variables: Object.fromEntries(variables) as SeenOnSite['variables'],
      behaviour: doing ? [doing] : [],
    }
  }
}
