import { execFileSync } from 'node:child_process'

const PATIENCE = 2_000

type FirstLanguage = 'cn' | 'big5' | 'en'

/** What the first window speaks where the system is set to a language; a system without one gets Chinese. */
export function languageFor(name: string): FirstLanguage {
  const tag = name.toLowerCase().replaceAll('_', '-')
  if (/^(c|posix)?(\.|$)/.test(tag)) return 'cn'
  if (!/^zh\b/.test(tag)) return 'en'
  return /\b(hant|tw|hk|mo)\b/.test(tag) ? 'big5' : 'cn'
}

/** The first of the languages that the user of a Mac has chosen; its terminal names the region's instead. */
function languageOfMac(): string | undefined {
  try {
    const listed = execFileSync('defaults', ['read', '-g', 'AppleLanguages'], {
      encoding: 'utf8',
      timeout: PATIENCE,
      stdio: ['ignore', 'pipe', 'ignore'],
    })
    return /[\w-]{2,}/.exec(listed)?.[0]
  } catch {
    return undefined
  }
}

/** The language of programs, by the variables that tell it, in their order. */
export function languageNamed({ LC_ALL, LC_MESSAGES, LANG, LANGUAGE }: NodeJS.ProcessEnv): string {
  const locale = LC_ALL || LC_MESSAGES || LANG || ''
  // Others to prefer count only where there is a language at all.
  return /^(C|POSIX)?(\.|$)/.test(locale) ? '' : LANGUAGE?.split(':')[0] || locale
}

/** The language to which this system is set. */
export function systemLanguage({ platform, env } = process): FirstLanguage {
  // Elsewhere Intl gives English to a system without a language.
  if (platform === 'win32') return languageFor(Intl.DateTimeFormat().resolvedOptions().locale)
  return languageFor((platform === 'darwin' && languageOfMac()) || languageNamed(env))
}
