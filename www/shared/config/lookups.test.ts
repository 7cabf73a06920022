/*
 * Checks the lookups that turn ids, codes and addresses into what the screens show, mostly by way
 * of the shared configuration. That configuration is one object for all cases, so it is merged
 * anew before each, which also restores the `CustomerFields` that one case empties. Expected names
 * are Chinese because the `cn` texts are loaded.
 */
import { beforeAll, beforeEach, describe, expect, it } from 'vitest'
import type { OperatorInfo, SharedConfig } from '@/contract/sharedConfig'
import { Main_MultiLang } from '@/www/i18n/main'
import { JSConfig, mergeConfig } from './config'
import * as lookups from './lookups'

beforeAll(() => Main_MultiLang.load('cn'))
beforeEach(() => {
  mergeConfig({
    OperatorID: 1,
    OperatorInfo: { id: 1, operatorname: 'mia', avatar: '' } as OperatorInfo,
    OperatorList: [{ id: 2, operatorname: 'omar', avatar: 'up/2.png', groupid: 1 }],
    FormerOperatorList: [{ id: 5, operatorname: 'lena', avatar: 'up/5.png', groupid: 3 }],
    RobotList: [{ id: 7, name: 'Robo', avatar: '' }],
    FormerRobotList: [{ id: 8, name: 'Robina', avatar: '' }],
    GroupList: [{ id: 3, name: '售后' }],
    FormerGroupList: [{ id: 5, name: '分店' }],
    WebURL: 'https://web.test/',
    CustomerTagList: [
      { id: 4, name: 'VIP', op: '#f00', pid: 1, seq: 1 },
      { id: 3, name: '复购', op: '#0f0', pid: 1, seq: 2 },
    ],
    CustomerFields: '[{"field":"b","seq":10},{"field":"a","seq":9}]',
  } satisfies Partial<SharedConfig>)
})

const picture = (name: string) => `../../assets/images/avatar/${name}.png`

describe('agents and robots', () => {
  // Agent 1 is found in `OperatorInfo`, 2 in the current list and 5 in the former one. Whoever is
  // in none gets the system's name and the `unknown` picture, whereas a known agent without a
  // picture gets `avatar`.
  it.each([
    ['1', 'mia', picture('avatar')],
    ['2', 'omar', 'up/2.png'],
    [5, 'lena', 'up/5.png'],
    [9, '系统', picture('unknown')],
    [undefined, '系统', picture('unknown')],
  ])('finds agent %s', (id, name, avatar) => {
    expect([lookups.getOperatorName(id), lookups.getOperatorAvatar(id)]).toEqual([name, avatar])
  })

  it('gives whole profiles', () => {
    // A profile keeps the id in the form it was asked with, so `'2'` stays text. Unlike the
    // lookups above, it puts `WebURL` before the picture and gives a missing agent the default
    // one.
    expect([
      lookups.getOperatorProfile('2'),
      lookups.getOperatorProfile(5),
      lookups.getOperatorProfile(9),
      lookups.getRobotProfile(7),
      lookups.getRobotProfile(8),
    ]).toEqual([
      { id: '2', name: 'omar', avatar: 'https://web.test/up/2.png' },
      { id: 5, name: 'lena', avatar: 'https://web.test/up/5.png' },
      { id: 9, name: '未知', avatar: picture('avatar') },
      { id: 7, name: 'Robo', avatar: picture('avatar') },
      { id: 8, name: 'Robina', avatar: picture('avatar') },
    ])
  })
})

it('finds groups, tags and fields', () => {
  expect(['3', 5, 4].map(lookups.getGroupName)).toEqual(['售后', '分店', '--'])
  // Tags follow the order of the ids asked for, not their `seq`; 9 matches none and is left out.
  expect(lookups.getCustomerTags('3,9,4').map((tag) => tag.name)).toEqual(['复购', 'VIP'])
  expect([lookups.getCustomerTags(''), lookups.getSessionTags('3')]).toEqual([[], []])
  // Sorting is by number: 9 comes before 10, which a comparison as text would reverse.
  expect(lookups.getCustomerFields().map((field) => field.field)).toEqual(['a', 'b'])
  JSConfig.CustomerFields = ''
  expect(lookups.getCustomerFields()).toEqual([])
})

it('tells a group chat by its channel and initiator', () => {
  // Channel 116 counts only with initiator 1, and ids match whether text or number; 12 is no
  // match.
  expect(lookups.isGroupChat({ accessway: '116', initiator: '1' })).toBe(true)
  expect(lookups.isGroupChat({ accessway: 116, initiator: 12 })).toBe(false)
  expect(lookups.isGroupChat({ accessway: 1, initiator: 1 })).toBe(false)
})

// An Android address also contains "Linux", so the Android pattern has to be tried first.
it.each([
  ['Mozilla/5.0 (Linux; Android 14)', 'system-Android'],
  ['Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15)', 'system-Apple'],
  ['', 'system-unknown'],
])('shows the system of %s', (userAgent, style) => {
  expect(lookups.getOSStyle(userAgent)).toBe(style)
})

it('names languages', () => {
  expect(['cn', 'big5', 'en', 'kr', ''].map(lookups.getLngName)).toEqual([
    '中文简体',
    '中文繁体',
    '英文',
    'kr',
    '-',
  ])
})

it('makes addresses absolute', () => {
  expect(['', ' upload/a ', '/a', '//x.cn/a', 'HTTP://x.cn'].map(lookups.formatUrl)).toEqual([
    '',
    'https://web.test/upload/a',
    'https://web.test//a',
    '//x.cn/a',
    'HTTP://x.cn',
  ])
})
