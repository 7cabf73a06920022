/*
 * Stores the rating choices and, if samples are wanted, the customer tags, the session tags and a
 * robot. Groups are inserted before their members, which refer to them by id. Other sample data
 * finds session tags by name, so it has to be added after this.
 */
import { timeText } from '@/contract/text/timeText'
import type { Office } from '../office'
import type { Words } from '@/cloud/ground/sampleCompany/words'

/**
 * Becomes part of the table names in `addTags`, such as `session_tag_groups`.
 */
type Kind = 'customer' | 'session'
type TagPlan = Record<string, [name: string, color: string][]>

const customerTags = (t: Words): TagPlan => ({
  [t('意向', 'Interest')]: [
    [t.interested, '#76A9FF'],
    [t.quoted, '#A285DE'],
    [t.callBack, '#FFA569'],
  ],
  [t('价值', 'Value')]: [
    ['VIP', '#F9C64F'],
    [t.repeat, '#63CE7D'],
    [t.business, '#A285DE'],
  ],
  [t('来源', 'Source')]: [
    [t.showroom, '#C09478'],
    [t.referred, '#56DCBE'],
  ],
})

/**
 * The after-sales name serves both a group and a tag in it. They are kept in different tables, so
 * a lookup in `session_tags` finds just the tag.
 */
const sessionTags = (t: Words): TagPlan => ({
  [t('售前', 'Before buying')]: [
    [t.quote, '#a285de'],
    [t.franchise, '#ec88c0'],
    [t.export, '#56dcbe'],
  ],
  [t.afterSales]: [
    [t.delivery, '#76a9ff'],
    [t.afterSales, '#f47676'],
    [t.invoice, '#c09478'],
  ],
})

const ratings = (t: Words) => [t('满意', 'Satisfied'), t('一般', 'Neutral'), t('不满意', 'Dissatisfied')]

/** Tags, ratings and the robot of the sample company; an empty one starts with the ratings alone. */
export function addDirectory(office: Office, t: Words, samples: boolean): void {
  const { store } = office
  const { query } = store
  const group = store.run(
    query.insertInto('evaluate_type_groups').values({ name: t('服务评价', 'Service rating'), seq: 1 }),
  ).id
  for (const name of ratings(t)) store.run(query.insertInto('evaluate_types').values({ name, pid: group }))
  if (!samples) return
  addTags(office, 'customer', customerTags(t))
  addTags(office, 'session', sessionTags(t))
  // It begins once it has learnt something.
  store.run(
    query
      .insertInto('robots')
      .values({ name: t('小Q', 'Q'), state: 1, updatetime: timeText(office.clock.now()) }),
  )
}

function addTags({ store }: Office, kind: Kind, plan: TagPlan): void {
  const { query } = store
  Object.entries(plan).forEach(([groupName, tags], place) => {
    // Places are 100,000 apart: the first group gets 100000, the second 200000.
    const group = { name: groupName, seq: (place + 1) * 100_000 }
    const pid = store.run(query.insertInto(`${kind}_tag_groups`).values(group)).id
    // The count starts again in each group, so `seq` orders tags only among those with the same
    // `pid`.
    tags.forEach(([name, op], index) =>
      store.run(query.insertInto(`${kind}_tags`).values({ name, op, pid, seq: (index + 1) * 100_000 })),
    )
  })
}
