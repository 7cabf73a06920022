import { mobile, qq } from './validate'

type Text = string | null | undefined

const orNull = (list: string[] | undefined) => (list?.length ? list : null)

export function getPhoneList(text: Text): string[] | null {
  return orNull(text?.match(/\d+/g)?.filter(mobile))
}

export function getQQList(text: Text): string[] | null {
  return orNull(text?.match(/\d+/g)?.filter(qq))
}

export function getEmailList(text: Text): string[] | null {
  // Runs without a domain are matched too, and left out: each character is then read once.
  const runs = text?.match(/[\w.-]+(?:@[a-z\d-]+(?:\.[a-z\d]+)+)?/gi)
  return orNull(runs?.filter((run) => run.includes('@')))
}

export function getWXList(text: Text): string[] | null {
  return orNull(text?.match(/[\w-]+/g)?.filter((run) => /^(?=.+[\d_-])[a-z_].{5,19}$/i.test(run)))
}
