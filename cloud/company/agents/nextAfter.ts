/**
 * Who comes next in an order of agents, of those who are `able`; 0 where nobody is. Whoever had the last turn may have left since:
 * it still goes on behind them.
 */
export function nextAfter(last: number, order: readonly number[], able: readonly number[]): number {
  const ids = [...new Set(order)]
  const next = ids.indexOf(last) + 1
  return [...ids.slice(next), ...ids.slice(0, next)].find((id) => able.includes(id)) ?? 0
}
