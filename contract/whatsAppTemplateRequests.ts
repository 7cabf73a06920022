/*
 * Checks what pages send to create, change and list message templates, and derives the types of
 * the checked values. Small schemas build up larger ones: buttons and headers go into components,
 * and these into the content that creating and changing share. Limits come from the same table
 * that `templateFault` uses, while rules that need the text itself, such as lines with nothing but
 * variables, are left to that function.
 */
import { z } from 'zod'
import { jsonText, numeric, text, url } from './schemas'
import { pageOfList, provider } from './whatsAppRequests'
import { templateCategories, templateLimits } from './whatsAppTemplates'

// What pages ask about message templates.

const buttonText = { Text: text(templateLimits.buttonText, 1) }

const templateButton = z.discriminatedUnion('Type', [
  z.object({ Type: z.literal('QUICK_REPLY'), ...buttonText }),
  z.object({
    Type: z.literal('URL'),
    ...buttonText,
    Url: text(templateLimits.link, 1),
    UrlType: text(20).default('static'),
  }),
  z.object({
    Type: z.literal('PHONE_NUMBER'),
    ...buttonText,
    PhoneNumber: text(templateLimits.phone, 1),
  }),
  z.object({ Type: z.literal('COPY_CODE'), ...buttonText }),
])
export type TemplateButton = z.output<typeof templateButton>

const header = z.discriminatedUnion('Format', [
  z.object({ Type: z.literal('HEADER'), Format: z.literal('TEXT'), Text: text(2_000, 1) }),
  z.object({
    Type: z.literal('HEADER'),
    Format: z.literal(['IMAGE', 'VIDEO', 'DOCUMENT']),
    Url: url.min(1),
  }),
])

/**
 * A plain union, since both kinds of header have the Type "HEADER" and differ by Format. It is
 * stricter than `templateParts`: a header with the Format "LOCATION" is refused here but read
 * there as a document. Text is optional in body and footer because a code template may carry only
 * its flag or its minutes.
 */
const templateComponent = z.union([
  header,
  z.object({
    Type: z.literal('BODY'),
    Text: text(10_000, 1).optional(),
    AddSecretRecommendation: z.boolean().optional(),
  }),
  z.object({
    Type: z.literal('FOOTER'),
    Text: text(templateLimits.footer, 1).optional(),
    CodeExpirationMinutes: z.int().min(1).max(templateLimits.expiry).optional(),
  }),
  z.object({
    Type: z.literal('BUTTONS'),
    Buttons: z.array(templateButton).min(1).max(templateLimits.buttons),
  }),
])
export type TemplateComponent = z.output<typeof templateComponent>

const sender = z.object({ appid: text(40, 1), appname: text(1_000), openappid: text(64) })
const content = {
  components: jsonText(z.array(templateComponent).min(1).max(4)),
  example: jsonText(z.record(text(64, 1), url)),
}

/**
 * The name is only bounded loosely here; `templateFault` answers "name" for one with more than 30
 * characters or with others than a-z, 0-9 and underscore.
 */
export const newTemplate = z.object({
  platform: provider,
  other: jsonText(z.object({ auth: sender, filename: text(255).optional() })),
  name: text(200),
  category: z.literal(templateCategories),
  language: text(20, 1),
  ...content,
})
export type NewTemplate = z.output<typeof newTemplate>

/**
 * Name, category, language and platform aren't among the fields, so values sent for them are
 * dropped and don't reach the result.
 */
export const changedTemplate = z.object({
  id: numeric,
  ...content,
  other: jsonText(z.object({ auth: sender.optional(), filename: text(255).optional() })),
})
export type ChangedTemplate = z.output<typeof changedTemplate>

/**
 * Text filters that are left out become empty strings, whereas `sendable` and `init` stay
 * undefined; a 0 for either is refused.
 */
export const templateQuery = z.object({
  ...pageOfList,
  platform: provider,
  openappid: text(64).default(''),
  language: text(20).default(''),
  /** A word of the service; others find nothing. */
  status: text(20).default(''),
  name: text(100)
    .transform((name) => name.trim())
    .default(''),
  /** 1 leaves out those that can't go out to many. */
  sendable: z.literal(1).optional(),
  /** 1 asks for the accounts that have templates as well. */
  init: z.literal(1).optional(),
})
export type TemplateQuery = z.output<typeof templateQuery>
