import * as z from 'zod/mini'
import phrases from '../languages/robotphrases/robotphrases_cn.json'
import { choice, flag, idNumber, list, maybe, number, record, text, whole } from './forms'
import { setting, withRight } from './setting'

const score = z.pipe(number, z.number().check(z.minimum(0), z.maximum(1)))

/** Which large model writes; `type` 1 is one of the company's own services, whose key stays with the service. */
const model = record({
  type: maybe(flag),
  platform: maybe(number),
  model: maybe(text(200)),
  extra: maybe(text(2_000)),
})
export type ModelChoice = z.output<typeof model>

const prompt = maybe(text(2_100))

/** A condition on the visitor; `match_type` and `option` are told in `contract/rules/conditions.ts`. */
const matchRule = record({
  match_type: whole(0, 8),
  option: whole(0, 5),
  sub_type: maybe(number),
  value: maybe(text(200_000)),
})

/** What holds for one AI employee. */
export const robots = withRight('k34', {
  /** What it answers from, and how. */
  dialog_prepare: setting(
    record({
      kbset: record({
        aiset: maybe(model),
        recall: maybe(whole(1, 10)),
        score: maybe(score),
        prompt,
        faqscore: maybe(score),
        faqclarifyenabled: maybe(flag),
        faqclarifyscore: maybe(score),
        faqclarifycount: maybe(whole(1, 10)),
        faqclarifytip: maybe(text(50)),
        faqpolishenabled: maybe(flag),
        contextrounds: maybe(whole(0, 30)),
      }),
      kbs: list(record({ id: text(20, 1), btype: text(1, 1) })),
      fid: idNumber,
    }),
    { kbset: {}, kbs: [], fid: 0 },
  ),

  /** What it says first. */
  dialog_start: setting(
    record({
      prologue: text(200),
      showhot: flag,
      /** 0 questions of the knowledge bases, 1 typed ones. */
      hottype: flag,
      hottip: text(200),
      hotlist: list(record({ id: maybe(text(20)), rbid: maybe(text(20)), question: text(500) }), Infinity),
    }),
    { prologue: '', showhot: 0, hottype: 0, hottip: '', hotlist: [] },
  ),

  /** How it goes on, and what it does where it knows no answer. */
  dialog_process: setting(
    record({
      /** 0 a flow goes first, 1 flow and knowledge answer together. */
      mode: flag,
      imgenabled: flag,
      imgoffreply: text(100),
      imgfailreply: text(100),
      voiceenabled: flag,
      voiceoffreply: text(100),
      voicefailreply: text(100),
      recenabled: flag,
      recscore: score,
      recmax: whole(0, 3),
      showlabel: flag,
      /** 0 one of `msgs`, 1 a model chats. */
      nomatch: flag,
      msgs: list(text(50, 1), 5),
      aiset: maybe(model),
      usesearch: flag,
      prompt,
      fallbackenabled: flag,
      fallbacklimit: whole(1, 10),
      /** 0 an agent takes over, 1 the conversation ends. */
      fallbackaction: flag,
      fallbackguide: text(50),
    }),
    {
      mode: 0,
      imgenabled: 0,
      imgoffreply: '您好，请用文字描述需求，我会尽力帮您解答！',
      imgfailreply: phrases.no_picture,
      voiceenabled: 0,
      voiceoffreply: '您好，请用文字描述需求，我会尽力帮您解答！',
      voicefailreply: phrases.no_voice,
      recenabled: 1,
      recscore: 0.5,
      recmax: 3,
      showlabel: 1,
      nomatch: 0,
      msgs: [phrases.unsure],
      usesearch: 1,
      fallbackenabled: 1,
      fallbacklimit: 2,
      fallbackaction: 0,
      fallbackguide: phrases.guide,
    },
  ),

  /** Whom it receives, when, and how human it seems. */
  reception_basic: setting(
    record({
      robotid: maybe(number),
      target: record({
        /** 0 everybody, 1 who is new, 2 who meets the rules. */
        kind: choice(0, 1, 2),
        /** 0 any rule, 1 all rules. */
        type: maybe(flag),
        rules: maybe(list(matchRule, 100)),
      }),
      worktime: record({
        /** 0 always, 1 by the week, 2 within dates. */
        type: choice(0, 1, 2),
        rules: maybe(
          list(
            z.union([
              record({ week: whole(0, 6), times: list(text(30, 1), 50) }),
              record({ start: text(30, 1), end: text(30, 1) }),
            ]),
            100,
          ),
        ),
      }),
      /** 0 when no agent is free, 1 before the agents; `sub` 1: only once in a conversation. */
      reception: record({ mode: flag, sub: flag }),
      humanlike: record({ enabled: flag, rhythm: choice(0, 1, 2), typing: flag }),
    }),
    {
      target: { kind: 0 },
      worktime: { type: 0 },
      reception: { mode: 0, sub: 0 },
      humanlike: { enabled: 0, rhythm: 0, typing: 1 },
    },
  ),

  /** When a person takes over. */
  reception_transfer: setting(
    record({
      showbtn: flag,
      keywords: list(
        record({
          keyword: text(20, 1),
          /** 1 the very word, 0 contained. */
          mode: flag,
          state: flag,
          /** 0 by the company's rules, 1 to `targets`. */
          allot: flag,
          targets: text(20_000),
          /** 0 a message is left, 1 by the company's rules, when none of them can take it. */
          unmatch: flag,
        }),
        500,
      ),
    }),
    { showbtn: 1, keywords: [] },
  ),

  /** What it does with sensitive words: 0 stops the message, 1 stars them, 2 lets them through. */
  reception_senrule: setting(record({ enabled: flag, mode: choice(0, 1, 2), msgs: list(text(50, 1), 5) }), {
    enabled: 1,
    mode: 0,
    msgs: [],
  }),

  /** What it does beside answering. Stored members may lack fields; `usualSkills` has what holds then. */
  skills_config: setting(
    record({
      /** When it hands over by itself. */
      transfer: record({
        enabled: maybe(flag),
        emotionexcited: maybe(flag),
        requestmanual: maybe(flag),
        leftcontact: maybe(flag),
        customscenes: maybe(text(10_000)),
        allot: maybe(flag),
        /** As in `reception_transfer`, with ids as text. */
        targets: maybe(text(20_000)),
        unmatch: maybe(flag),
      }),
      /** Which details of customers it pushes to a group. */
      cluepush: record({
        enabled: maybe(flag),
        fields: maybe(list(record({ name: text(100), label: text(200) }), 200)),
        /** A robot of a group chat; its secrets stay with the service, which finds them by the id. */
        channel: maybe(
          record({
            id: maybe(number),
            channeltype: number,
            name: text(50),
            url: text(500),
            secret: text(500),
            extra: maybe(text(2_000)),
          }),
        ),
        /** 0 at the first detail, 1 once it has all. */
        mode: maybe(flag),
        /** With `mode` 1: what it has when the conversation ends before. */
        fallback: maybe(flag),
      }),
      /** Asks once more when the visitor is silent. */
      autoask: record({ enabled: maybe(flag), delayseconds: maybe(number) }),
    }),
    { transfer: {}, cluepush: {}, autoask: {} },
  ),

  /** How much it listens to in one conversation. */
  rate_limit: setting(
    record({
      enable: flag,
      maxnum: whole(10, 200),
      reply: text(500, 1),
      /** 0 the conversation ends, 1 an agent takes over. */
      action: flag,
      autoblack: flag,
      autoblacklimit: whole(2, 50),
    }),
    {
      enable: 0,
      maxnum: 50,
      reply: phrases.limit,
      action: 0,
      autoblack: 0,
      autoblacklimit: 3,
    },
  ),

  /** The outside agent that answers: every question (1), or those for which nothing of the company's own fits (0). */
  advanced_third: setting(
    record({
      kind: maybe(choice(0, 1, 2, 3)),
      configs: maybe(text(100_000)),
      triggertype: maybe(flag),
      enabled: maybe(flag),
    }),
    { triggertype: 0, enabled: 1 },
  ),
})
