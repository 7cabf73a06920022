/** Shows who looks at another tab in the title of this one how many answers wait. Gives what sets their number. */
export function titleCount(): (unseen: number) => void {
  let unseen = 0
  let count = ''
  const show = () => {
    const { title, hidden } = document
    // The site may have changed its title meanwhile.
    const own = count && title.startsWith(count) ? title.slice(count.length).trimStart() : title
    count = hidden && unseen ? `(${unseen})` : ''
    const next = `${count} ${own}`.trim()
    if (next !== title) document.title = next
  }
  document.addEventListener('visibilitychange', show)
  return (now) => {
    unseen = now
    show()
  }
}
