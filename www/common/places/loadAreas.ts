import type { Place } from './location_chs'

/** The tables of provinces, cities and countries: a copy for each screen, which may change it as it likes. */
export async function loadAreas() {
  const [{ areadata }, { china__area, foreign_area }, { _areaList }] = await Promise.all([
    import('./area'),
    import('@/contract/places/areas'),
    import('@/contract/places/countryNames'),
  ])
  return structuredClone({ areadata, china__area, foreign_area, _areaList })
}

/** Hands the tree of countries, states and cities to the page's initialiser. */
export async function loadLocations(initLocation: (locations: Record<string, Place>) => void): Promise<void> {
  const { locations } = await import('./location_chs')
  initLocation(structuredClone(locations))
}
