/** Shows who looks at another tab in the title of this one how many answers wait. Gives what sets their number. */
export function titleCount(): (unseen: number) => void {
  let unseen = 0
  let count = ''
  const show = () => {
    // Browsers would cut off a common space where the site has no title.
    const next = document.hidden && unseen ? `(${unseen})\u00a0` : ''
    if (next !== count) document.title = next + document.title.replace(count, '')
    count = next
  }
  document.addEventListener('visibilitychange', show)
  return (now) => {
    unseen = now
    show()
  }
}
