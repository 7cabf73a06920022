/*
 * Declares the requests for setting up AI employees and drawing their flows: the employees and
 * their settings, accounts at model platforms, a test chat, and flows with their templates. Apart
 * from `openURL` they travel through `post` and `get`, and the key gives the method and the path.
 * Employees and tests need `k34`, flows `k36` and model accounts `k38`; a few lists used in
 * several places name more than one right. Smaller lists of questions, buttons and resources are
 * offered here again, so that an editor can choose from them.
 */
import { z } from 'zod'
import type { InstalledApp } from '../appStore'
import { errorCodeAndData } from '../answers'
import type { ChannelAccount } from '../channelAccounts'
import { drawnFlow, flowId, type FlowRow, type StoredDrawing } from '../flows/records'
import type { GroupBot } from '../groupBot'
import { pageRequest, searched, type Faq } from '../knowledge'
import { modelPlatforms, type ModelConnection, type ModelOffer, type ModelPlatform } from '../models'
import { called } from '../operation'
import { passed, passesOn } from '../passing'
import type { QuickButtonPage } from '../quickReplies'
import type { Entity, Intent, Variable } from '../robotResources'
import { testQuestion, type TestMessage } from '../robotTests'
import { ofRobot, robotForm, type NamedBase, type Robot } from '../robots'
import { channel, flag, numeric, text, url } from '../schemas'
import type { SystemSettingRecord } from '../settings'
import { robots } from '../settings/robots'

/**
 * Shared by adding and renaming, so a name that can be given to a new flow can also be given
 * later.
 */
const flowName = text(50, 1)
/**
 * The common part of testing and saving an account: a test adds one `model`, a save adds `models`.
 * `platform` must be a key of `modelPlatforms`; `in` compares keys as text, so the number 3 is
 * looked up as `'3'`. The anchors in the protocol pattern make it match the whole scheme: `http`
 * and `https` pass, `ftp` does not.
 */
const modelAccount = z.object({
  /** 0 for a new one. */
  id: numeric,
  platform: numeric.refine((code) => code in modelPlatforms),
  apikey: text(1_000, 1),
  url: z.url({ protocol: /^https?$/ }).max(500),
})
/**
 * The accepted names are the keys of `robots`, so a setting declared there is accepted here
 * without a change, and a name not found there is refused. `Object.keys` is typed as `string[]`;
 * the cast keeps the exact names in the inferred type.
 */
const robotSetting = z.enum(Object.keys(robots) as (keyof typeof robots)[])

/**
 * The test chat starts with `post test/start`, which gives a `seqid`; `post test/sync` takes one
 * and answers the next along with messages, so the caller should carry the latest one forward.
 * `after` may be missing, and the caller then needs a waiting time of its own. Templates and
 * prompts answer with JSON text that still has to be parsed, and `JSON.parse` throws on the empty
 * text that stands for an unknown template. `post param/get` accepts up to 20 names; a request
 * with 21 is refused whole.
 */
export const hostRobotFlow = {
  openURL: called({ takes: [url], byHost: true }),

  post: passesOn,
  get: passesOn,
  /** Tools for AI employees (1) and the lines for translating (2). */
  'post appstore/apps': passed({
    takes: [z.object({ apptype: z.literal([1, 2]) })],
    answers: errorCodeAndData<{ list: InstalledApp[] }>(),
    right: ['k34', 'k52'],
  }),
  'get automation:third/list': passed({
    takes: [z.object({ kind: numeric.pipe(channel) })],
    answers: errorCodeAndData<{ list: ChannelAccount[] }>(),
    right: ['k34', 'k36', 'k44'],
  }),
  'post notifychannel:getlist': passed({
    answers: errorCodeAndData<{ channels: GroupBot[] }>(),
    right: 'k34',
  }),
  'get base/list': passed({
    answers: errorCodeAndData<{
      /**
       * Comes together with the bases and flows, so the page can show an employee's choices by
       * name from a single answer.
       */
      list: Robot[]
      /**
       * Sent along under `k34`, because `getRobotBaseList` needs `k35`, which someone who sets up
       * employees may not have.
       */
      kbs: NamedBase[]
      /**
       * Just enough to choose a flow; `get flow/list` has the full rows but needs `k36`.
       */
      flows: { id: number; name: string }[]
      /** Who serve only while no agent is free. */
      reserves: number[]
    }>(),
    right: 'k34',
  }),
  /** It speaks the language, Chinese where none is told. */
  'post base/add': passed({ takes: [robotForm.extend({ lng: text(20).optional() })], right: 'k34' }),
  'post base/update': passed({ takes: [robotForm.extend({ id: numeric })], right: 'k34' }),
  'post base/enabled': passed({ takes: [z.object({ id: numeric, state: flag })], right: 'k34' }),
  'post base/del': passed({ takes: [flowId], right: 'k34' }),

  /** The questions of a knowledge base, to choose from. */
  'post faq/lite': passed({
    takes: [pageRequest.extend({ question: searched })],
    answers: errorCodeAndData<{ count: number; list: Pick<Faq, 'id' | 'rbid' | 'question'>[] }>(),
    right: 'k34',
  }),

  /** The settings of one AI employee, by their declared names. */
  'post param/get': passed({
    takes: [ofRobot.extend({ paramnames: z.array(robotSetting).max(20) })],
    answers: errorCodeAndData<{ list: SystemSettingRecord[] }>(),
    right: 'k34',
  }),
  'post param/set': passed({
    takes: [ofRobot.extend({ paramname: robotSetting, paramvalue: text(400_000) })],
    right: 'k34',
  }),
  'post param/del': passed({ takes: [ofRobot.extend({ paramname: robotSetting })], right: 'k34' }),
  'get param/aiplatform/list': passed({
    takes: [z.object({ lng: text(20) }).optional()],
    answers: errorCodeAndData<ModelOffer>(),
    right: 'k34',
  }),
  /** A list of `PromptTemplate` as JSON text. */
  'get prompt/list': passed({
    takes: [z.object({ lng: text(20) })],
    answers: errorCodeAndData<string>(),
    right: 'k34',
  }),
  'post prompt/get': passed({
    takes: [z.object({ id: numeric, lng: text(20) })],
    answers: errorCodeAndData<string>(),
    right: 'k34',
  }),

  /** The company's accounts at platforms of large models. */
  'get custom/list': passed({
    answers: errorCodeAndData<{ list: ModelConnection[]; services: ModelPlatform[] }>(),
    right: 'k38',
  }),
  'post custom/key': passed({
    takes: [z.object({ id: numeric })],
    answers: errorCodeAndData<{ apikey: string }>(),
    right: 'k38',
  }),
  'post custom/test': passed({ takes: [modelAccount.extend({ model: text(200, 1) })], right: 'k38' }),
  'post custom/save': passed({ takes: [modelAccount.extend({ models: text(20_000, 2) })], right: 'k38' }),

  /** Each AI employee has one test chat, in which it answers as it would answer visitors. */
  'post test/start': passed({
    takes: [ofRobot],
    answers: errorCodeAndData<{ seqid: number }>(),
    right: 'k34',
  }),
  'post test/message': passed({
    takes: [ofRobot],
    answers: errorCodeAndData<{ msgs: TestMessage[] }>(),
    right: 'k34',
  }),
  /** `after` so many milliseconds more is said, where that is known. */
  'post test/sync': passed({
    takes: [ofRobot.extend({ seqid: numeric })],
    answers: errorCodeAndData<{ seqid: number; msgs: TestMessage[]; after?: number }>(),
    right: 'k34',
  }),
  'post test/send': passed({
    takes: [testQuestion],
    answers: errorCodeAndData<{ msgid: string }>(),
    right: 'k34',
  }),
  'post test/recquestions': passed({
    takes: [ofRobot.extend({ question: text(2_000) })],
    answers: errorCodeAndData<{ id: string; text: string }[]>(),
    right: 'k34',
  }),
  'post test/restart': passed({ takes: [ofRobot], right: 'k34' }),

  /** `quota` tells how many AI employees use each flow. */
  'get flow/list': passed({
    answers: errorCodeAndData<{ list: FlowRow[]; quota: { flowrefs: number; quote: number }[] }>(),
    right: 'k36',
  }),
  'post flow/get': passed({
    takes: [flowId],
    answers: errorCodeAndData<{ id: number; name: string } & StoredDrawing>(),
    right: 'k36',
  }),
  'post flow/add': passed({
    takes: [drawnFlow.extend({ name: flowName })],
    answers: errorCodeAndData<{ id: number }>(),
    right: 'k36',
  }),
  'post flow/update': passed({ takes: [drawnFlow.extend({ id: numeric })], right: 'k36' }),
  'post flow/rename': passed({ takes: [z.object({ id: numeric, name: flowName })], right: 'k36' }),
  'post flow/del': passed({ takes: [flowId], right: 'k36' }),
  /** A list of `FlowTemplate` as JSON text. */
  'get templet/list': passed({
    takes: [z.object({ lng: text(20) })],
    answers: errorCodeAndData<string>(),
    right: 'k36',
  }),
  /** A drawing as JSON text; empty for an unknown one. */
  'post templet/get': passed({
    takes: [z.object({ id: numeric, lng: text(20) })],
    answers: errorCodeAndData<string>(),
    right: 'k36',
  }),
  /** What nodes of flows refer to. */
  'get intent/lite': passed({ answers: errorCodeAndData<Intent[]>(), right: 'k36' }),
  'get var/list': passed({ answers: errorCodeAndData<Variable[]>(), right: 'k36' }),
  'get entity/list': passed({ answers: errorCodeAndData<Entity[]>(), right: 'k36' }),
  'post quickbutton:litelist': passed({ answers: errorCodeAndData<QuickButtonPage>(), right: 'k36' }),
}
