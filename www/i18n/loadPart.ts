/** How often each part of the program has failed to come. */
const failures = new Map<string, number>()

/**
 * Loads a part of the program: `loadPart(() => import('./Screen.vue'))`. Some browsers remember for as long as the page
 * stands that an address failed, and don't ask for it again. The next attempt therefore asks by another address.
 */
export async function loadPart<Part>(load: () => Promise<Part>): Promise<Part> {
  try {
    return await load()
  } catch (error) {
    const address = /https?:\S+\.js/.exec(String(error))?.[0]
    if (!address) throw error
    const before = failures.get(address) ?? 0
    failures.set(address, before + 1)
    if (!before) throw error
    return (await import(/* @vite-ignore */ `${address}?${before}`)) as Part
  }
}
