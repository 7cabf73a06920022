import { shallowReactive } from 'vue'

/** Who gets the conversation, with a line for that agent. */
export interface TransferChoice {
  opid: string
  remark: string
  /** Whether the box for that line is open. */
  noting: boolean
}

export const newChoice = (): TransferChoice => shallowReactive({ opid: '', remark: '', noting: false })
