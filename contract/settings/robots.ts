import { choice, flag, maybe, record, text } from './forms'
import { setting, withRight } from './setting'

/** What holds for one AI employee. */
export const robots = withRight('k34', {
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
