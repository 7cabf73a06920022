/**
 * One refused row with its reason. `problemsOf` merges a row into the run before it only if the
 * number follows directly and the problem is equal, so rows 4, 5, 7 give "4–5" and "7".
 */
export interface RefusedRow<Problem extends string = string> {
  row: number
  problem: Problem
}

/** The rows in their order, neighbours with the same problem as one: "474–701". */
export function problemsOf<Problem extends string>(refused: readonly RefusedRow<Problem>[]) {
  const problems: { first: number; last: number; problem: Problem }[] = []
  for (const { row, problem } of refused) {
    const before = problems.at(-1)
    if (before?.problem === problem && before.last === row - 1) before.last = row
    else problems.push({ first: row, last: row, problem })
  }
  return problems.map(({ first, last, problem }) => ({
    rows: first === last ? `${first}` : `${first}–${last}`,
    problem,
  }))
}
