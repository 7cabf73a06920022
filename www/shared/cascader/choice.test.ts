/*
 * Checks the choice functions on two small trees: groups and agents with numeric ids, and places
 * that have only names as their keys. Choices are mostly built by replaying clicks through
 * `toggle`, where a click is the path from the first level down to the clicked item. What
 * `buildLevel` restores is compared with the choice that such clicks give, so both must agree on
 * order and shape.
 */
import { describe, expect, it } from 'vitest'
import {
  buildLevel,
  chosenChildren,
  get_id_groups,
  markOf,
  shownNames,
  toggle,
  type ChosenItem,
  type SourceItem,
} from './choice'

// Group 2 and agent 2 share their number, and two agents share their name.
const mia = { id: 1, operatorname: 'Mia' }
const omar = { id: 2, operatorname: 'Omar' }
const otherOmar = { id: 3, operatorname: 'Omar' }
const sales = { id: 1, name: 'Sales', children: [mia, omar, otherOmar] }
const support = { id: 2, name: 'Support', children: [{ id: 4, operatorname: 'Ann' }] }
const idle = { id: 3, name: 'Idle' }
const groups = [sales, support, idle]

const jinan = { name: '济南' }
const qingdao = { name: '青岛' }
const shandong = { name: '山东', children: [jinan, qingdao] }
const china = { name: '中国', children: [shandong, { name: '北京' }] }
const places = [china, { name: '塞尔维亚,黑山' }]

const clicks = (...paths: SourceItem[][]) => paths.reduce(toggle, [] as ChosenItem[])
/**
 * One comma-joined text for each level, first to third; a level without a choice reads ''.
 */
const ids = (choice: ChosenItem[]) => Object.values(get_id_groups(choice)).map((level) => level.join())

describe('toggle', () => {
  it.each<[string, SourceItem[][], string[]]>([
    ['a whole group with all its agents', [[sales]], ['1', '1,2,3', '']],
    ['one of two agents with the same name', [[sales, otherOmar]], ['1', '3', '']],
    ['the rest of a partly chosen group', [[sales, omar], [sales]], ['1', '1,2,3', '']],
    [
      'nothing after the last agent is taken back',
      [
        [sales, mia],
        [sales, mia],
      ],
      ['', '', ''],
    ],
    ['nothing after a whole group is taken back', [[sales], [sales]], ['', '', '']],
    ['items in the order of the clicks', [[idle], [support], [sales, mia]], ['3,2,1', '4,1', '']],
    ['a city below its province', [[china, shandong, jinan]], ['中国', '山东', '济南']],
    ['what is left of a whole country', [[china], [china, shandong, jinan]], ['中国', '山东,北京', '青岛']],
  ])('chooses %s', (_case, paths, expected) => {
    // In the last case 中国 is whole at first; taking out 济南 leaves 北京 whole and 山东 with 青岛 alone. A
    // group that loses its last agent must vanish, because an entry without children would stand
    // for all its agents.
    expect(ids(clicks(...paths))).toEqual(expected)
  })

  it('takes one agent out of a group that was kept by its own id alone', () => {
    // The kept id is text and the group's a number, which still match. Without children the entry
    // means all three agents, so taking out 2 has to leave 1 and 3.
    const kept = [{ id: '1', name: 'Sales' }]
    expect(chosenChildren(sales, kept[0])).toHaveLength(3)
    expect(ids(toggle(kept, [sales, omar]))).toEqual(['1', '1,3', ''])
  })
})

it('marks a country as partly chosen as long as a city of it is missing', () => {
  const allButOne = clicks([china], [china, shandong, jinan])
  expect(markOf(china, allButOne[0])).toBe('some')
  // 济南 comes back behind 青岛, but marks go by key and not by order.
  expect(markOf(china, toggle(allButOne, [china, shandong, jinan])[0])).toBe('all')
})

describe('buildLevel', () => {
  it('keeps a group and an agent with the same number apart', () => {
    const restored = buildLevel('1', '2', '', groups)
    expect(restored).toEqual(clicks([sales, omar]))
    // Group 1 is the only entry, so `restored[1]` is undefined: the 2 of the second level must not
    // choose group 2.
    expect(markOf(support, restored[1])).toBe('none')
  })

  it('finds an agent who has moved, and never takes the former group for all its agents', () => {
    expect(buildLevel('1', '4', '', groups)).toEqual(clicks([support, support.children![0]!]))
    // Idle has no agents, so it first looks chosen whole; it is dropped because agent 4 turns up
    // in another group.
    expect(buildLevel(String(idle.id), '4', '', groups)).toEqual(clicks([support, support.children![0]!]))
  })

  it('restores three levels and leaves out what is gone', () => {
    const restored = buildLevel('中国, 火星', '山东', '青岛,亚特兰蒂斯', places)
    expect(restored).toEqual(clicks([china, shandong, qingdao]))
  })
})

describe('shownNames', () => {
  const child = { showCheckedStrategy: 'child' } as const
  // Idle is left out under `child`, while here 塞尔维亚,黑山 is named, and before 济南 although it was
  // clicked later.
  const childless = { ...child, onlyExistChildStrategy: false }
  it.each([
    ['a group whose agents are all chosen', groups, clicks([support], [sales, mia]), {}, ['Support', 'Mia']],
    ['the agents of a whole group', groups, clicks([support], [idle]), child, ['Ann']],
    [
      'countries without cities first',
      places,
      clicks([china, shandong, jinan], [places[1]!]),
      childless,
      ['塞尔维亚,黑山', '济南'],
    ],
    ['a city, not its province', places, clicks([china, shandong, jinan]), {}, ['济南']],
    ['a group that no longer exists', groups, [{ id: 9, name: 'Closed' }], {}, ['Closed']],
  ])('names %s', (_case, source, choice, strategy, expected) => {
    expect(shownNames(choice, source, strategy)).toEqual(expected)
  })
})
