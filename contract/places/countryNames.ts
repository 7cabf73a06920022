import countries from './countries.json'

/** Every country and region, China first. */
export const _areaList: string[] = ['中国', ...Object.values(countries)]
