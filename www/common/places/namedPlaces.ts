/** Reads a row of names, such as "武汉 黄石 十堰 5:宜昌", into keys and names. */
export function namedPlaces(row: string): [key: string, name: string][] {
  let next = 1
  return row.split(' ').map((entry) => {
    const [name = '', key = String(next)] = entry.split(':').reverse()
    next = Number(key) + 1
    return [key, name]
  })
}
