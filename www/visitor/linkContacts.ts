import { contactsIn } from '@/contract/contacts'
import { callLink } from '@/contract/text/callLink'

/** Numbers of houses and services of the mainland, which lead to no single person. */
const COMPANY_NUMBER = /(?<![\d.-])(?:0\d{2,3}[ -]\d{7,8}|400[ -]?\d{3}[ -]?\d{4})(?![\d.-])/g

interface Link {
  from: number
  to: number
  href: string
}

function linksIn(text: string): Link[] {
  const companies = [...text.matchAll(COMPANY_NUMBER)].map(({ index, 0: number }) => ({
    from: index,
    to: index + number.length,
    href: callLink(number),
  }))
  const people = contactsIn(text).flatMap(({ kind, value, from, to }) => {
    if (kind === 'phone') return [{ from, to, href: callLink(value) }]
    return kind === 'email' ? [{ from, to, href: `mailto:${value}` }] : []
  })
  return [...companies, ...people].sort((one, other) => other.from - one.from)
}

/** Makes the numbers and addresses in what the company wrote open by a press. Phones find them by themselves only at times. */
export function linkContacts(element: HTMLElement): void {
  const walk = document.createTreeWalker(element, NodeFilter.SHOW_TEXT)
  const texts: Text[] = []
  while (walk.nextNode()) texts.push(walk.currentNode as Text)
  for (const text of texts.filter(({ parentElement }) => !parentElement!.closest('a'))) {
    // From the end, so that the places before stay.
    for (const { from, to, href } of linksIn(text.data)) {
      if (to > text.length) continue
      text.splitText(to)
      const words = text.splitText(from)
      const link = document.createElement('a')
      link.href = href
      words.replaceWith(link)
      link.append(words)
    }
  }
}
