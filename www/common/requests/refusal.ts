import { enumErrorCode } from '@/contract/enums'

const { authorize_error, data_error, appid_error, operatorid_invalid } = enumErrorCode

/** Why the service refuses what pages have checked: the right was taken away, or a colleague was faster. */
const reasons = new Map<unknown, 'right' | 'change'>([
  [authorize_error, 'right'],
  [data_error, 'change'],
  [appid_error, 'change'],
  [operatorid_invalid, 'change'],
])

let latest: 'right' | 'change' | undefined
let forgetting: ReturnType<typeof setTimeout> | undefined

/** Answers to published members have their code beside them, all others within. */
function reasonIn(part: unknown): 'right' | 'change' | undefined {
  if (typeof part !== 'object' || part === null) return reasons.get(part)
  const { error_code, code } = part as { error_code?: unknown; code?: unknown }
  return reasons.get(Number(error_code ?? code))
}

/** Keeps why a call was refused until whoever made it has dealt with the answer. */
export function noteRefusal(...answer: readonly unknown[]): void {
  latest = answer.map(reasonIn).find(Boolean)
  clearTimeout(forgetting)
  if (latest) forgetting = setTimeout(() => (latest = undefined))
}

/** Why the call was refused whose answer is being dealt with; nothing where that isn't known. */
export const refusalReason = () => latest
