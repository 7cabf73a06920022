interface Named {
  name: string
  /** What else stands on its card, line by line. */
  lines: readonly string[]
}

const MOST = 30

/** Names nodes for a menu: those of one name by the first line that no other of them has, or else by their number. */
export function tellApart(nodes: readonly Named[]): string[] {
  return nodes.map((node) => {
    const { name, lines } = node
    const alike = nodes.filter((other) => other.name === name)
    if (alike.length === 1) return name
    const own = lines.find((line) => alike.every((other) => other === node || !other.lines.includes(line)))
    if (!own) return `${name} ${alike.indexOf(node) + 1}`
    return `${name} · ${own.length > MOST ? `${own.slice(0, MOST)}…` : own}`
  })
}
