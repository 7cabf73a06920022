import { settingsOf, type FlowShape } from '../shapes'
import { withPlaceholders } from '../placeholders'
import type { TargetKind } from './targets'
import type { Waiting } from './waiting'

/** What is said when the answer doesn't fit. */
export interface AskAgain {
  delay: number
  content: string
}

/** How an answer is checked: not at all, by an entity, by a pattern. */
export const checkTypes = { none: 0, entity: 1, pattern: 2 } as const

export interface AskSettings extends Waiting {
  name: string
  messagecontent: string
  /** 0 goes on, 1 asks again. */
  replytype: 0 | 1
  backaskdata: AskAgain[] | null
  /** 1: one way for a fitting answer, another for none. */
  judgebranch: 0 | 1
  /** 1 for questions of the designer's own, which have all that follows. */
  custom: 0 | 1
  storagetype?: TargetKind
  storagefield?: string
  checktype?: 0 | 1 | 2
  entityid?: number
  entityname?: string
  checkrule?: string
}

/** The same as the service runs it. */
export type RunningQuestion = Partial<AskSettings> & {
  messagecontent: string
  successtarget?: string | null
  failtarget?: string | null
}

export const ANSWERED = 'reply-success-ask'
export const UNANSWERED = 'reply-fail-ask'
export const SILENT = 'silent-reply-ask'

const asked = (settings: Record<string, unknown>) => settings as Partial<AskSettings>
export const askedBy = (data: Parameters<typeof settingsOf>[0]): Partial<AskSettings> => settingsOf(data)

export const askNode: Partial<FlowShape> & Pick<FlowShape, 'output'> = {
  output: (settings) => !asked(settings).judgebranch,

  branches(data) {
    const { judgebranch, silentprobe } = askedBy(data)
    return [...(judgebranch ? [ANSWERED, UNANSWERED] : []), ...(silentprobe ? [SILENT] : [])]
  },

  compile(settings, target) {
    const { messagecontent, backaskdata, judgebranch, silentprobe } = asked(settings)
    return {
      ...settings,
      messagecontent: withPlaceholders(messagecontent),
      backaskdata:
        backaskdata?.map((again) => ({ ...again, content: withPlaceholders(again.content) })) ?? null,
      successtarget: judgebranch ? target(ANSWERED) : null,
      failtarget: judgebranch ? target(UNANSWERED) : null,
      silenttarget: silentprobe ? target(SILENT) : null,
    }
  },
}
