/*
 * Builds the ready automations as steps that point to one another, with their places, sizes, texts
 * and settings. `when` makes the trigger each scene begins with, and helpers such as `say`, `tag`,
 * `ask` and `choose` make what follows. `settings` hold what a node does, while `next` and
 * `branches` hold the ways that are drawn from it; where a way belongs to a trigger, button or
 * rule, the same key has to stand in both. The caller gets a function for each scene and passes
 * its step on to be drawn.
 */
import { triggerRule, triggerType, type Trigger } from '@/contract/flows/automations'
import type { NodeTag } from '@/contract/flows/tags'
import type { Branch, Step, StepTitles } from './draw'

type At = Step['at']
export type TagStep = 'addcustomertags' | 'adddialoguetags'

/** What scenes say in one language. */
export interface SceneWords extends StepTitles {
  interested: string
  keyword: string
  branch: string
  presales: string
  aftersales: string
  near: string
  /**
   * A line break in any of the `say_` texts begins a new paragraph.
   */
  say_welcome: string
  say_reply: string
  say_busy: string
  say_waiting: string
  say_ended: string
  say_lapsed: string
  say_greeting: string
  say_more: string
  say_timeout: string
  say_near: string
}

export interface SceneMaterial {
  words: SceneWords
  /** Welcomes in languages that visitors may read, whatever agents do. */
  welcomes: { zh: string; en: string; fr: string }
  /** Whose welcome everybody else gets. */
  others: 'zh' | 'en'
  /** The company's own tag for those who are interested. */
  tagOf: (type: TagStep) => NodeTag
}

/** The ready automations, one for each everyday situation, by the names under which they are known; each is drawn when it is asked for. */
export function templeteConfigData(material: SceneMaterial) {
  const { words, welcomes, others, tagOf } = material

  /** Triggers with settings show them, so that their cards are higher. */
  const when = (key: string, trigger: Omit<Trigger, 'key' | 'target'>, to: Step): Step => {
    // Rests on the order of numbers in `triggerType`: whatever is at or above `opened` counts as
    // having no settings to show. Its card is 116 high with the port at 82, otherwise 135 with the
    // port at 91.5. A new type with settings needs a lower number, or its port is drawn beside its
    // row.
    const isBare = trigger.type >= triggerType.opened
    return {
      type: 'trigger',
      at: [610, 100],
      height: isBare ? 116 : 135,
      settings: { triggers: [{ ...trigger, key: `trigger-${key}` }] },
      branches: [{ key: `trigger-${key}`, top: isBare ? 82 : 91.5, to }],
    }
  }
  const whenKeyword = (key: string, to: Step): Step => {
    const values = [{ option: 0, value: words.keyword }]
    return when(
      key,
      { type: triggerType.message, limit: 0, rule: triggerRule.keywords, condition: 0, values },
      to,
    )
  }

  // Nothing measures the card, so the height has to be given wherever a text or its buttons need
  // other than 252.
  const say = (text: string, at: At, height = 252): Step => {
    // An empty line needs its `<br>`: "Wait\n" becomes `<p>Wait</p><p><br></p>`.
    const content = text
      .split('\n')
      .map((line) => `<p>${line || '<br>'}</p>`)
      .join('')
    const messages = [{ contenttype: 0, content, buttons: [] }]
    return { type: 'message', at, height, settings: { name: words.message, messages, feedbacks: [] } }
  }

  // `tagOf` is asked when the step is built, so scenes without a tag never look for one. The
  // step's type also serves as the key of its title in `words`.
  const tag = (type: TagStep, at: At, next?: Step): Step => ({
    type,
    at,
    height: 144,
    settings: { name: words[type], tags: [tagOf(type)] },
    next,
  })

  const invite = (): Step => ({ type: 'invitescore', at: [920, 240], height: 96 })

  /** Greets with a button for each kind of question. */
  const ask = (at: At, presales: Step, aftersales: Step): Step => {
    // The two rows of buttons need the greater height. There is no `next`, so an answer that is
    // none of the buttons leads nowhere.
    const greeting = say(words.say_greeting, at, 284)
    // These keys come again in `branches` below. If the two differ, the line no longer starts at
    // the button it belongs to.
    const feedbacks = [
      { key: 'fb-664460430173', name: words.presales },
      { key: 'fb-647509283237', name: words.aftersales },
    ]
    return {
      ...greeting,
      settings: { ...greeting.settings, feedbacks },
      branches: [
        { key: 'fb-664460430173', top: 206, to: presales },
        { key: 'fb-647509283237', top: 250, to: aftersales },
      ],
    }
  }

  /** Sends each visitor the first way whose rule fits; `otherwise` is for all others. */
  const choose = (
    height: number,
    ways: (Branch & { name: string; rule: { match_type: number; value: string } })[],
    otherwise: Branch,
  ): Step => ({
    type: 'condition',
    at: [910, 260],
    height,
    settings: {
      name: words.condition,
      branches: ways.map(({ key, name, rule: { match_type, value } }) => {
        // Takes over only what belongs in the settings. `top` and `to` are for the drawing and
        // stay in the step's own `branches`.
        return { key, name, type: 0, rules: [{ match_type, option: 0, value }] }
      }),
      key: otherwise.key,
    },
    branches: [...ways, otherwise],
  })

  const byRegion = (): Step => {
    const cities = ['广州市', '深圳市'].map((name) => ({ name }))
    const json = [{ name: '中国', children: [{ name: '广东省', children: cities }] }]
    // The cities are given twice, as a list in `name` and as the leaves of the tree in `json`.
    // Whoever changes one has to change the other.
    const value = JSON.stringify({ name: '广州市,深圳市', json })
    const near = { key: 'condition-623815094472', name: words.near, rule: { match_type: 4, value } }
    return choose(187, [{ ...near, top: 95.5, to: say(words.say_near, [1220, 40]) }], {
      key: 'default-branch-port-key-658120937746',
      top: 153,
      to: say(words.say_welcome, [1220, 340]),
    })
  }

  const byLanguage = (): Step => {
    // Each greeting is made once, because the default way leads to one of them as well. The
    // drawing knows steps by identity: with `others` as 'en', four ways lead to three cards. A
    // second call of `say` would put another card on top of the first.
    const greetings = {
      zh: say(welcomes.zh, [1220, 40]),
      en: say(welcomes.en, [1520, 300]),
      fr: say(welcomes.fr, [1520, 580], 268),
    }
    const way = (key: string, value: string, top: number, to: Step) => {
      return { key: `condition-${key}`, name: words.branch, rule: { match_type: 5, value }, top, to }
    }
    // The rows are 71 apart, and each one beyond the first makes the card that much higher: with
    // two more than in `byRegion`, 187 becomes 329 and the default port moves from 153 to 295.
    const ways = [
      way('609072687103', 'zh-CN', 95.5, greetings.zh),
      way('611321193980', 'en', 166.5, greetings.en),
      way('614374507256', 'fr', 237.5, greetings.fr),
    ]
    return choose(329, ways, {
      key: 'default-branch-port-key-641556169597',
      top: 295,
      to: greetings[others],
    })
  }

  const ending: Step = { type: 'enddialogue', at: [1540, 440], height: 96 }
  // Waits five seconds, so that the visitor can read the notice or still answer it before the end.
  const pause: Step = {
    type: 'delaywaiting',
    at: [1230, 330],
    height: 142,
    settings: { delay: '0:0:5', key: 'missDesignatedTime-port-key-679421215572' },
    next: ending,
  }

  const first: At = [910, 260]
  const askMore = (at: At) => say(words.say_more, at)
  const { opened, visitorSilent, agentSilent, endedByAgent, endedByService } = triggerType

  // Functions rather than finished steps, so that asking for one scene neither builds the others
  // nor looks up their tags.
  return {
    enterpriseWelcomeMessageData: () => when('662525399336', { type: opened }, say(words.say_welcome, first)),
    keywordAutomaticReplyData: () => whenKeyword('690209555362', say(words.say_reply, first, 236)),
    // The line break adds an empty paragraph at the end of the text.
    customerTimeoutReplyData: () =>
      when('659996301525', { type: agentSilent, timeout: 20 }, say(`${words.say_busy}\n`, first)),
    followUpInactiveCustomerData: () =>
      when('618575742943', { type: visitorSilent, timeout: 30, limit: 0 }, say(words.say_waiting, first)),
    customerEndDialogueReplyData: () =>
      when('632694083875', { type: endedByAgent }, say(words.say_ended, first)),
    systemEndDialogueReplyData: () =>
      when('685796091046', { type: endedByService }, say(words.say_lapsed, first, 268)),
    regionCustomerReplyData: () => when('671930284615', { type: opened }, byRegion()),
    browserLanguageReplyData: () => whenKeyword('699195652709', byLanguage()),
    // Whoever serves answers the keyword: a text here would stand in place of that.
    keywordCustomerLabelData: () => whenKeyword('699195652709', tag('addcustomertags', [920, 260])),
    // Several scenes share this trigger key. That does no harm, as each is a drawing of its own.
    keywordDialogueLabelData: () => whenKeyword('699195652709', tag('adddialoguetags', [930, 260])),
    // Both buttons lead to the same tag, but by separate cards, each with a message of its own
    // behind it.
    feedbackCustomerLabelData: () =>
      whenKeyword(
        '699195652709',
        ask(
          [930, 250],
          tag('addcustomertags', [1270, 390], askMore([1570, 280])),
          tag('addcustomertags', [1270, 570], askMore([1580, 680])),
        ),
      ),
    feedbackDialogueLabelData: () =>
      whenKeyword(
        '699195652709',
        ask(
          [930, 250],
          tag('adddialoguetags', [1270, 400], askMore([1570, 280])),
          tag('adddialoguetags', [1270, 580], askMore([1580, 680])),
        ),
      ),
    systemEndDialogueInviteEvalData: () => when('692768233074', { type: endedByService }, invite()),
    customerEndDialogueInviteEvalData: () => when('630900197732', { type: endedByAgent }, invite()),
    // After 180 seconds of silence the notice goes out, and five seconds later the conversation
    // ends. If the visitor writes in between, the run finds the conversation changed and leaves it
    // open.
    timeoutAutomaticEndData: () =>
      when(
        '665887231404',
        { type: visitorSilent, timeout: 180, limit: 0 },
        { ...say(words.say_timeout, [910, 250], 284), next: pause },
      ),
  } satisfies Record<string, () => Step>
}

/**
 * Taken from the object above, whose keys `satisfies` keeps as they are; a declared
 * `Record<string, …>` would make this plain `string`. A new scene thus also asks for its look
 * among the pictures.
 */
export type SceneKey = keyof ReturnType<typeof templeteConfigData>
