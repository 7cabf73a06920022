import { reactive } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'
import { passOutdated, waitForAgent } from '@/www/common/requests/joined'
import { refusalReason } from '@/www/common/requests/refusal'
import { listed } from '@/www/common/util/listed'

const TOAST_TIME = 2_000

type ToastStyle = 'error' | 'success' | 'signal'

interface Lost {
  title: string
  text: string
}

interface Question {
  title: string
  /** Markup: names that are filled in are encoded by the caller. */
  body: string
  onOk: () => void
  /** Also runs when another question takes its place. */
  onCancel?: () => void
  hideCancel: boolean
  leftAlign: boolean
  confirm: string
  cancel: string
  /** Enter must not confirm it: something would be lost. */
  cautious: boolean
  /** A notice that nothing else may take the place of. */
  final: boolean
  /** What would be lost, or is, to be copied. */
  lost?: Lost
}

/** What the main window's overlays show; `PromptLayers.vue` draws it. */
export const prompts = reactive({
  /** Each has its number, so that the same words said twice are seen twice. */
  toast: undefined as { style: ToastStyle; text: string; number: number } | undefined,
  waiting: '',
  loading: false,
  question: undefined as Question | undefined,
  /** What screen readers tell while the agent is elsewhere; numbered as toasts are. */
  news: { text: '', number: 0 },
})

let toastTimer: ReturnType<typeof setTimeout> | undefined
let toastNumber = 0

function showToast(style: ToastStyle, text: string): void {
  clearTimeout(toastTimer)
  prompts.toast = { style, text, number: ++toastNumber }
  toastTimer = setTimeout(() => (prompts.toast = undefined), TOAST_TIME)
}

export const showErrorTip = (text: string) => showToast('error', text)
export const showSuccessTip = (text: string) => showToast('success', text)
export const showSignalTip = (text: string) => showToast('signal', text)

/** Tells in words what others see or hear. */
export const announce = (text: string) => void (prompts.news = { text, number: prompts.news.number + 1 })

export const showWaitingTip = (text: string) => void (prompts.waiting = text)
export const hideWaitingTip = () => void (prompts.waiting = '')

export const showLoading = () => void (prompts.loading = true)
export const hideLoading = () => void (prompts.loading = false)

/** Asks in the one dialog for questions. `onOk` runs once the dialog has closed, so it may ask again. */
export function showConfirm(
  title: string,
  body: string,
  onOk?: unknown,
  hideCancel?: unknown,
  leftAlign?: unknown,
  captions?: { confirm?: string; cancel?: string },
): void {
  ask(title, body, onOk, { hideCancel, leftAlign, captions })
}

function answerTo(put: (answer: (isAgreed: boolean) => () => void) => void): Promise<boolean> {
  const goOn = waitForAgent()
  return new Promise((resolve) =>
    put((isAgreed) => () => {
      goOn()
      resolve(isAgreed)
    }),
  )
}

/** The same for work that waits for the answer: `if (await isConfirmed(text)) …` */
export const isConfirmed = (body: string): Promise<boolean> =>
  answerTo((answer) => ask('', body, answer(true), { onCancel: answer(false) }))

type Captions = { confirm: string; cancel: string }

/** Asks before something is lost for good: only a click, or the Tab key before, confirms it. */
export const askToLose = (
  body: string,
  onOk: () => void,
  captions: Captions,
  onCancel?: () => void,
  lost?: Lost,
) => ask('', body, onOk, { captions, onCancel, cautious: true, lost })

/** The same for work that waits for the answer. */
export const isLossConfirmed = (body: string, captions: Captions, lost?: Lost): Promise<boolean> =>
  answerTo((answer) => askToLose(body, answer(true), captions, answer(false), lost))

/** Tells something that ends the work of the window, with the text that is `lost`: other questions can't push it away. */
export function showFinalNotice(title: string, body: string, onOk: () => void, lost: string): void {
  const unsaved = { title: Main_MultiLang.getLngStr('unsaved_field'), text: lost }
  ask(title, body, onOk, { hideCancel: true, leftAlign: true, final: true, lost: unsaved })
}

function ask(
  title: string,
  body: string,
  onOk: unknown,
  look: {
    hideCancel?: unknown
    leftAlign?: unknown
    captions?: { confirm?: string; cancel?: string }
    cautious?: boolean
    final?: boolean
    lost?: Lost
    onCancel?: () => void
  },
): void {
  if (prompts.question?.final) return look.onCancel?.()
  prompts.question?.onCancel?.()
  prompts.question = {
    title: title || Main_MultiLang.getLngStr('string13'),
    body,
    onOk: typeof onOk === 'function' ? (onOk as () => void) : () => undefined,
    onCancel: look.onCancel,
    hideCancel: Boolean(look.hideCancel),
    leftAlign: Boolean(look.leftAlign),
    confirm: look.captions?.confirm ?? Main_MultiLang.getLngStr('confirm'),
    cancel: look.captions?.cancel ?? Main_MultiLang.getLngStr('cancel'),
    cautious: look.cautious ?? false,
    final: look.final ?? false,
    lost: look.lost?.text ? look.lost : undefined,
  }
}

export function answerQuestion(ok: boolean): void {
  const { question } = prompts
  prompts.question = undefined
  if (ok) question?.onOk()
  else question?.onCancel?.()
}

/** The toasts that most answers end in. */
export const showDone = () => showSuccessTip(Main_MultiLang.getLngStr('string11'))
/** Says that the call failed whose answer is being dealt with, and why, where that is known. */
export function failedText(text = Main_MultiLang.getLngStr('string12')): string {
  const reason = refusalReason()
  return reason ? Main_MultiLang.getLngStr(`refused_${reason}`, text.replace(/[.!！。]$/, '')) : text
}
export const showFailed = (text?: string) => showErrorTip(failedText(text))
/** Names what a batch has left undone; `explained` adds why, where all have the same reason. */
export const showUndone = (names: readonly string[], explained = (named: string) => named) =>
  names.length
    ? showErrorTip(`${Main_MultiLang.getLngStr('string12')} ${explained(listed(names))}`)
    : showFailed()
export const showLoadFailed = () => showErrorTip(Main_MultiLang.getLngStr('string8'))

type Outcomes = readonly [done: string, failed: string]

/** Tells whether a change was done, in the usual words or its own: `showOutcome(stored, ['Saved', 'Save failed'])`. */
export function showOutcome(isDone: boolean, words?: Outcomes): boolean {
  if (!isDone) showFailed(words?.[1])
  else if (words) showSuccessTip(words[0])
  else showDone()
  return isDone
}

export type Answer = { code: number } | { error_code: number }

/** Most operations for channels answer a change so when it is done. */
export const wasDone = (answer: Answer) =>
  'error_code' in answer ? answer.error_code === 0 : Number(answer.code) === 1

/** The same once the answer to a change is in: `await tellOutcome(api.invoke(…))`. No answer is a failure. */
export const tellOutcome = async <Given extends Answer>(
  answer: Promise<Given>,
  words?: Outcomes,
  isDone: (answer: Given) => boolean = wasDone,
): Promise<boolean> => showOutcome((await answer.then(isDone, passOutdated)) ?? false, words)
