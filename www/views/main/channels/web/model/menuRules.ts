/*
 * Decides whether a menu button would work for visitors, and answers with the key of the text that
 * explains the first problem found. The name is checked first, then the content by the kind of
 * button, and a message further by its type. Missing fields are treated as blank, so unfinished
 * items can be passed in.
 */
import { menuContent, menuKind, menuMessage, type MenuItem } from '@/contract/selfMenu'
import { isPageAddress } from '@/contract/text/links'

const text = (value: unknown) => String(value ?? '')
const isBlank = (value: unknown) => !text(value).trim()

/** The text that tells why visitors couldn't use a menu button; nothing when they can. */
export function wrongIn({ kind, name, data }: Partial<MenuItem>) {
  if (isBlank(name)) return 'selfmenu_31'
  const content = text(data?.content)
  switch (Number(kind)) {
    case menuKind.message:
      // A type that is missing, 0 or not a number is treated as plain text.
      return wrongInMessage(Number(data?.type) || menuMessage.text, content)
    case menuKind.page:
      if (isBlank(content)) return 'selfmenu_36'
      return isPageAddress(content.trim()) ? undefined : 'selfmenu_38'
    case menuKind.call:
      if (isBlank(content)) return 'selfmenu_37'
      return isPhone(content.trim()) ? undefined : 'selfmenu_39'
    // A kind that isn't known here still needs some content, but its form isn't judged.
    default:
      return isBlank(content) ? 'selfmenu_37' : undefined
  }
}

function wrongInMessage(type: number, content: string) {
  switch (type) {
    case menuMessage.picture:
      return isBlank(menuContent<'picture'>(content).url) ? 'selfmenu_33' : undefined
    case menuMessage.audio:
      return isBlank(menuContent<'audio'>(content).url) ? 'selfmenu_34' : undefined
    case menuMessage.link: {
      const { title, linkurl, imgurl } = menuContent<'link'>(content)
      if (isBlank(title) || isBlank(linkurl)) return 'selfmenu_35'
      if (!isPageAddress(linkurl)) return 'selfmenu_45'
      return isBlank(imgurl) ? 'selfmenu_46' : undefined
    }
    default:
      return isBlank(content) ? 'selfmenu_32' : undefined
  }
}

/**
 * The signs and the count of digits are checked apart, so separators don't count towards the
 * limits. "+86 571 1234" has 9 digits and passes, "12345" has too few, and "+86 571 12a4" fails
 * because of its letter.
 */
function isPhone(content: string): boolean {
  const digits = content.replace(/\D/g, '').length
  return /^\+?[\d\s()-]+$/.test(content) && digits >= 6 && digits <= 20
}
