import { z } from 'zod'
import { flag, jsonText, numeric, text } from './schemas'

/** The company keeps no more of each kind. */
export const MOST_RESOURCES = 50

/** How much each record holds. */
export const resourceLimits = {
  name: 50,
  remark: 200,
  /** Keywords and ways to ask, of an intent. */
  texts: 10,
  word: 50,
  question: 140,
  /** Values of an entity, and synonyms of one. */
  values: 50,
  synonyms: 10,
  /** Words of a rule for sensitive words. */
  rule: 50,
  ruleWord: 30,
}
const limits = resourceLimits

/** What a visitor may want: known by keywords, and by ways to ask for it. */
export interface Intent {
  id: number
  name: string
  /** Lists of texts as JSON text. */
  words: string
  questions: string
}

/** 0 values of the company's own; the others are built in. */
export const entityKinds = {
  own: 0,
  country: 2,
  province: 3,
  city: 4,
  identityCard: 5,
  phone: 6,
  email: 7,
  qq: 8,
  ip: 9,
  url: 10,
} as const
export type EntityKind = (typeof entityKinds)[keyof typeof entityKinds]

export interface EntityValue {
  value: string
  /** Synonyms. */
  values: string[]
}

/** Something to be recognised in what visitors write. */
export interface Entity {
  id: number
  name: string
  kind: EntityKind
  /** A list of `EntityValue` as JSON text. */
  items: string
  remark: string
}

/** Holds a value for the length of one conversation. */
export interface Variable {
  id: number
  name: string
  remark: string
}
export const variableName = /^[a-zA-Z_][a-zA-Z0-9_]*$/

/** Words that AI employees catch. */
export interface WordRule {
  id: number
  words: string[]
  /** 0 for all AI employees, 1 for those of `robotids`. */
  scope: 0 | 1
  robotids: number[]
  /** 1 switched on. */
  state: 0 | 1
}

const line = (longest: number) => z.string().trim().min(1).max(longest)
const name = line(limits.name)
const remark = text(limits.remark)
const list = <Form extends z.ZodType>(form: Form, most: number, least = 0) =>
  jsonText(z.array(form).min(least).max(most)).transform((entries) => JSON.stringify(entries))

export const resourceId = z.object({ id: numeric })

export const intentForm = z.object({
  name,
  words: list(line(limits.word), limits.texts, 1),
  questions: list(line(limits.question), limits.texts),
})

const entityValue = z.object({
  value: line(limits.word),
  values: z.array(line(limits.word)).max(limits.synonyms),
})
export const entityForm = z
  .object({
    name,
    kind: numeric.pipe(z.literal(Object.values(entityKinds))),
    items: list(entityValue, limits.values),
    remark,
  })
  .refine(({ kind, items }) => (kind === entityKinds.own) === (items !== '[]'))

export const variableForm = z.object({ name: name.regex(variableName), remark })

export const wordRuleForm = z
  .object({
    scope: numeric.pipe(flag),
    words: z.array(line(limits.ruleWord)).min(1).max(limits.rule),
    robotids: z.array(numeric).max(1_000),
    state: flag,
  })
  .refine(({ scope, robotids }) => !scope || robotids.length > 0)
