/** The whole number that the value's text begins with, else `fallback`. */
export function parseInt(value: unknown, fallback = 0): number {
  const number = Number.parseInt(String(value))
  return Number.isNaN(number) ? fallback || 0 : number
}

/** The decimal number that the value's text begins with, else `fallback`. */
export function parseFloat(value: unknown, fallback = 0): number {
  const number = Number.parseFloat(String(value))
  return Number.isNaN(number) || number === Infinity ? fallback || 0 : number
}

/** Moves the decimal point in the text, where multiplying would add errors such as 1.1 * 100. */
function movePoint(value: number, places: number): number {
  const [digits, exponent = 0] = String(value).split('e')
  return Number(`${digits}e${Number(exponent) + places}`)
}

function countDecimals(value: number): number {
  return /\.(\d+)/.exec(String(value))?.[1]!.length ?? 0
}

/** The value with that many decimals, 2 when none are given; the number 0 for nothing. */
export function toFixed(value: unknown, digits?: number): string | 0 {
  const number = parseFloat(value)
  return number === 0 ? 0 : number.toFixed(digits || 2)
}

export function ceil(value: unknown, digits?: number): string | 0 {
  const places = digits || 2
  return toFixed(movePoint(Math.ceil(movePoint(parseFloat(value), places)), -places), places)
}

export function floor(value: unknown, digits?: number): string | 0 {
  const places = digits || 2
  return toFixed(movePoint(Math.floor(movePoint(parseFloat(value), places)), -places), places)
}

/** A whole number from `min` to `max`, both included. */
export function random(min: number, max: number): number {
  return Math.round(min + Math.random() * (max - min))
}

/** The exact decimal sum: 0.1 and 0.2 give 0.3. */
export function add(...numbers: number[]): number {
  const places = Math.max(0, ...numbers.map(countDecimals))
  return movePoint(
    numbers.reduce((sum, number) => sum + movePoint(number, places), 0),
    -places,
  )
}

/** The exact decimal product: 0.1 times 0.2 gives 0.02. */
export function mul(...numbers: number[]): number {
  const places = numbers.map(countDecimals)
  const product = numbers.reduce((result, number, n) => result * movePoint(number, places[n]!), 1)
  return movePoint(product, -places.reduce((sum, count) => sum + count, 0))
}

/** Puts a comma between the thousands: 2500.5 with 2 digits gives 2,500.50. */
export function toCurrency(value: number | string, digits?: number): string {
  const text = String(digits === undefined ? value : toFixed(value, digits))
  const [whole = '', decimals] = text.split('.')
  const grouped = whole.replace(/\d(?=(\d{3})+$)/g, '$&,')
  return decimals ? `${grouped}.${decimals}` : grouped
}

/** Fills up in front to `width` characters and cuts longer values to their last ones. */
export function padLeft(value: number | string, width: number, padChar?: string): string {
  return ((padChar || '0').repeat(width - 1) + value).slice(-width)
}
