type Library = typeof import('./library')

let loading: Promise<Library> | undefined

async function load(): Promise<Library> {
  const library = await import('./library')
  await library.register()
  return library
}

/** The rich-text library with the menus that all editors share; it arrives with the first editor of a window. */
export function loadEditor(): Promise<Library> {
  loading ??= load().catch((error: unknown) => {
    loading = undefined
    throw error
  })
  return loading
}
