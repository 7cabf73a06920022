/*
 * Validates what is entered to connect a LINE account.
 */
import { z } from 'zod'
import { text } from './schemas'

/**
 * Trimming precedes both length checks, so spaces alone are refused.
 */
const required = (most: number) => text(1_000).trim().min(1).max(most)

export const lineAccountForm = z.object({
  appname: required(30),
  /** The account's LINE ID. */
  appid: required(32),
  appsecret: required(200),
})
export type LineAccountForm = z.infer<typeof lineAccountForm>
