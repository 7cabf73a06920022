/** For each row of `left` its products with the rows of `right`, which are as long. Four at a time, as reading costs most. */
export function products(left: Float32Array, right: Float32Array, length: number): Float32Array {
  const across = right.length / length
  const into = new Float32Array((left.length / length) * across)
  for (let from = 0, at = 0; from < left.length; from += length) {
    let row = 0
    for (; row + 4 <= across; row += 4) {
      const a = row * length
      const b = a + length
      const c = b + length
      const d = c + length
      let inA = 0
      let inB = 0
      let inC = 0
      let inD = 0
      for (let i = 0; i < length; i++) {
        const value = left[from + i]!
        inA += value * right[a + i]!
        inB += value * right[b + i]!
        inC += value * right[c + i]!
        inD += value * right[d + i]!
      }
      into[at++] = inA
      into[at++] = inB
      into[at++] = inC
      into[at++] = inD
    }
    for (; row < across; row++) {
      let sum = 0
      for (let i = 0; i < length; i++) sum += left[from + i]! * right[row * length + i]!
      into[at++] = sum
    }
  }
  return into
}

/** Adds to each row of `into` the rows of `from`, each times its factor. Factors stand in rows like `into`, or `turned`. */
export function addRows(
  into: Float32Array,
  factors: Float32Array,
  from: Float32Array,
  length: number,
  turned = false,
): void {
  const rows = into.length / length
  const across = from.length / length
  const [down, aside] = turned ? [1, rows] : [across, 1]
  for (let row = 0; row < rows; row++) {
    const to = row * length
    let at = 0
    for (; at + 4 <= across; at += 4) {
      const first = row * down + at * aside
      const a = factors[first]!
      const b = factors[first + aside]!
      const c = factors[first + 2 * aside]!
      const d = factors[first + 3 * aside]!
      if (a === 0 && b === 0 && c === 0 && d === 0) continue
      const inA = at * length
      const inB = inA + length
      const inC = inB + length
      const inD = inC + length
      for (let i = 0; i < length; i++)
        into[to + i]! += a * from[inA + i]! + b * from[inB + i]! + c * from[inC + i]! + d * from[inD + i]!
    }
    for (; at < across; at++) {
      const factor = factors[row * down + at * aside]!
      for (let i = 0; i < length; i++) into[to + i]! += factor * from[at * length + i]!
    }
  }
}
