import { china__area } from './area_all'

function checkItem(name: string): HTMLLIElement {
  const item = document.createElement('li')
  const label = document.createElement('label')
  const box = document.createElement('input')
  box.type = 'checkbox'
  label.append(box, name)
  item.append(label)
  return item
}

/**
 * Fills a page's `allLiDiv` elements with the provinces, and its `area_city` elements with a hidden list
 * of cities for each. Showing a list and reading the ticks is the page's own work.
 */
export function fillAreaCity(): void {
  for (const { name, cities } of china__area) {
    for (const list of document.querySelectorAll('.allLiDiv')) list.append(checkItem(name))
    for (const list of document.querySelectorAll('.area_city')) {
      const cityList = document.createElement('ul')
      cityList.className = 'cityLi'
      cityList.hidden = true
      cityList.append(...cities.map(checkItem))
      list.append(cityList)
    }
  }
}
