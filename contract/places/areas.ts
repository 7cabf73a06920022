import provinces from './china.json'
import countries from './countries.json'

interface AreaProvince {
  name: string
  cities: string[]
}

const provincesWithoutSuffix = ['北京', '天津', '上海', '重庆', '台湾', '香港', '澳门']
const citiesWithoutSuffix = ['香港', '澳门', '昌都']

/** The provinces as area filters name them, each with the cities that can be chosen there. */
export const china__area: AreaProvince[] = provinces.map(({ name, listed }) => ({
  name: provincesWithoutSuffix.includes(name) ? name : `${name}省`,
  cities: listed.split(' ').map((city) => (citiesWithoutSuffix.includes(city) ? city : `${city}市`)),
}))

/** Every country and region but China. */
export const foreign_area: string[] = Object.values(countries)
