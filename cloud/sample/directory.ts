import { timeText } from '../clock'
import type { Office } from '../office'

type Kind = 'customer' | 'session'
type TagPlan = Record<string, [name: string, colour: string][]>

const customerTags: TagPlan = {
  意向: [
    ['有意向', '#76A9FF'],
    ['已报价', '#A285DE'],
    ['待回访', '#FFA569'],
  ],
  价值: [
    ['VIP', '#F9C64F'],
    ['复购', '#63CE7D'],
    ['企业', '#A285DE'],
  ],
  来源: [
    ['门店', '#C09478'],
    ['老客推荐', '#56DCBE'],
  ],
}

const sessionTags: TagPlan = {
  售前: [
    ['报价', '#a285de'],
    ['加盟', '#ec88c0'],
    ['外贸', '#56dcbe'],
  ],
  售后: [
    ['物流咨询', '#76a9ff'],
    ['售后', '#f47676'],
    ['发票', '#c09478'],
  ],
}

const ratings = ['满意', '一般', '不满意']

/** Tags, ratings and the robot of the sample company; an empty one starts with the ratings alone. */
export function addDirectory(office: Office, samples: boolean): void {
  const { store } = office
  const { query } = store
  const group = store.run(query.insertInto('evaluate_type_groups').values({ name: '服务评价', seq: 1 })).id
  for (const name of ratings) store.run(query.insertInto('evaluate_types').values({ name, pid: group }))
  if (!samples) return
  addTags(office, 'customer', customerTags)
  addTags(office, 'session', sessionTags)
  // Switched on by whoever has taught it something.
  store.run(
    query.insertInto('robots').values({ name: '小Q', state: 1, updatetime: timeText(office.clock.now()) }),
  )
}

function addTags({ store }: Office, kind: Kind, plan: TagPlan): void {
  const { query } = store
  Object.entries(plan).forEach(([groupName, tags], place) => {
    const group = { name: groupName, seq: (place + 1) * 100_000 }
    const pid = store.run(query.insertInto(`${kind}_tag_groups`).values(group)).id
    tags.forEach(([name, op], index) =>
      store.run(query.insertInto(`${kind}_tags`).values({ name, op, pid, seq: (index + 1) * 100_000 })),
    )
  })
}
