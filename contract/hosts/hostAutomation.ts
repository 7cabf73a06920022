/*
 * Describes the calls of the automation screens as one table, keyed by verb and route, where an
 * entry pairs Zod schemas for the arguments with the type of the answer and the right it needs. A
 * flow is created from a drawing plus a name; afterwards it is addressed by `flowId`, which the
 * calls for renaming, switching, copying and deleting build on. Entries without `answers` declare
 * no data of their own.
 */
import { z } from 'zod'
import { errorCodeAndData } from '../answers'
import type { AutomationRow } from '../flows/automations'
import type { ChannelAccount } from '../channelAccounts'
import type { CustomerTagSet } from '../customerTags'
import { drawnFlow, flowId, type StoredDrawing } from '../flows/records'
import { type OfferedTools } from '../marketing'
import { toolQuery } from '../marketingRequests'
import { passed, passesOn } from '../passing'
import type { QuickButtonPage } from '../quickReplies'
import type { SessionTags } from '../sessionTags'
import { channel, flag, numeric, text } from '../schemas'

/**
 * Creating and renaming share this rule, so a flow can't be created under a name that a later
 * rename would refuse. The name filter of the list leaves out the second argument because an empty
 * filter is meaningful there.
 */
const flowName = text(200, 1)

/**
 * The key text is what names the route, odd spellings included, so correcting one here would name
 * a different route. In `third/list`, `kind` goes through `numeric` first and `channel` then
 * checks the result. The `state` filter of the list can't be left out: '1' passes, '2' or a
 * missing one is refused.
 */
export const hostAutomation = {
  post: passesOn,
  get: passesOn,
  /** `state` and `name` are filters; an empty one lets everything through. */
  'post getlist': passed({
    takes: [z.object({ state: z.enum(['', '0', '1']), name: text(200) })],
    answers: errorCodeAndData<{ list: AutomationRow[] }>(),
    right: 'k44',
  }),
  'post flow/get': passed({
    takes: [flowId],
    answers: errorCodeAndData<StoredDrawing>(),
    right: 'k44',
  }),
  'post add': passed({
    takes: [drawnFlow.extend({ name: flowName })],
    answers: errorCodeAndData<{ model: { id: number } }>(),
    right: 'k44',
  }),
  'post flow/update': passed({ takes: [drawnFlow.extend({ id: numeric })], right: 'k44' }),
  'post edit/name': passed({ takes: [flowId.extend({ name: flowName })], right: 'k44' }),
  'post edit/state': passed({ takes: [flowId.extend({ state: flag })], right: 'k44' }),
  /** The copy gets a name of its own and is switched off. */
  'post copy': passed({ takes: [flowId], right: 'k44' }),
  'post delete': passed({ takes: [flowId], right: 'k44' }),
  /** A list of `FlowTemplate` as JSON text. */
  'get templet/list': passed({
    takes: [z.object({ lng: text(20) })],
    answers: errorCodeAndData<string>(),
    right: 'k44',
  }),
  /** A drawing as JSON text; empty for an unknown one. */
  'post templet/get': passed({
    takes: [z.object({ id: numeric, lng: text(20) })],
    answers: errorCodeAndData<string>(),
    right: 'k44',
  }),
  'get third/list': passed({
    takes: [z.object({ kind: numeric.pipe(channel) })],
    answers: errorCodeAndData<{ list: ChannelAccount[] }>(),
    right: 'k44',
  }),
  'post gettools': passed({
    takes: [toolQuery],
    answers: errorCodeAndData<OfferedTools>(),
    right: ['k44', 'k46'],
  }),
  'post crm:gettags': passed({ answers: errorCodeAndData<CustomerTagSet>(), right: 'k44' }),
  'post sesstiontags:init': passed({ answers: errorCodeAndData<SessionTags>(), right: 'k44' }),
  'post quickbutton:litelist': passed({ answers: errorCodeAndData<QuickButtonPage>(), right: 'k44' }),
}
