/*
 * Builds the two visitors who write on the company's own site, in the same form as the other
 * channels' scenes, which put these first in their list. Each has an older talk that is over and a
 * recent one that also tells which pages the visitor came through. One recent talk is still open
 * with an agent; the other was held by the robot and takes its words from `taught`. The function
 * only returns data and stores nothing.
 */
import { accessway } from '@/contract/enums'
import { farAway, ourTown } from './places'
import type { Scene } from './scene'
import { taught } from './taught'
import type { Words } from '@/cloud/ground/sampleCompany/words'

/**
 * `ago` counts minutes, so `12 * DAY` is 17,280 of them.
 */
const DAY = 24 * 60

/**
 * The three values describe one device and are spread into a visitor together. Change the browser
 * or system here and the `useragent` has to follow, or the visitor's details contradict each
 * other.
 */
const chrome = {
  os: 'Windows 10',
  browser: 'Chrome 131',
  useragent:
    'Mozilla/5.0 (Windows NT 10.0; Win64; x64) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/131.0.0.0 Safari/537.36',
}
const iphone = {
  os: 'iOS 18',
  browser: 'Safari 18',
  useragent:
    'Mozilla/5.0 (iPhone; CPU iPhone OS 18_1 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/18.1 Mobile/15E148 Safari/604.1',
}

/** Who writes to the sample company on its site, each with an earlier conversation. */
export function webScenes(t: Words): Scene[] {
  const lng = t('cn', 'en')
  // The robot's talk quotes these entries instead of repeating their text, so that it says word
  // for word what the robot is taught, and an edit in `taught` reaches both places. Of `care` and
  // `delivery` only the questions are used, as suggestions.
  const { firmness, trial, care, delivery } = taught(t)
  // The open talk began 9 minutes ago and its last line has minute 7, so the visitor has been
  // waiting for an answer for 2 minutes. Its `visit` tells one path: from a search page to the
  // list of tables, then to the oak table where the chat was opened. `searchkey` repeats the words
  // in the address of the search, in English `oak dining table` for `q=oak+dining+table`; keep the
  // two alike. In the robot's talk three lines share minute 0, so only their order puts the
  // question before the answer and the suggestions last. The visitor then asks `trial.question`,
  // the first of those suggestions.
  return [
    {
      visitor: {
        accessway: accessway.web,
        nickname: t('王女士', 'Rachel Moore'),
        ip: '203.0.113.24',
        ...ourTown(t),
        ...chrome,
        lng,
      },
      tags: [t.interested, 'VIP'],
      customer: {
        phone: t('13800005211', '503-555-0111'),
        weixin: t('wang_home', 'rachel_moore'),
        address: t('杭州市滨江区江南大道 88 号', '88 Alder Street, Portland, OR'),
      },
      talks: [
        {
          ago: 12 * DAY,
          by: t.lin,
          tags: [t.quote],
          ends: 'visitor',
          rating: { score: 1, tags: [t.quick], remark: t('介绍得很清楚', 'Explained everything clearly') },
          lines: [
            [0, 'visitor', t('你好，岩板餐桌有 1.6 米的吗？', 'Hi, does the stone table come in 5 ft?')],
            [
              1,
              t.lin,
              t(
                '您好！有的，1.4、1.6、1.8 米都有现货。',
                'Hello! It does. We have 4.5, 5 and 6 ft in stock.',
              ),
            ],
            [2, 'visitor', t('好，我先量一下家里尺寸', 'Great, let me measure my room first')],
          ],
        },
        {
          ago: 9,
          by: 'admin',
          tags: [t.quote],
          visit: {
            pagerefer: t(
              'https://www.baidu.com/s?wd=%E5%AE%9E%E6%9C%A8%E9%A4%90%E6%A1%8C',
              'https://www.google.com/search?q=oak+dining+table',
            ),
            pageurl: `${t.site}/table`,
            pagetitle: t('实木餐桌 - 晴川家居', 'Dining tables - Clearbrook Home'),
            chatpage: `${t.site}/table/oak-160`,
            chatpagetitle: t('橡木餐桌 1.6 米 - 晴川家居', 'Oak table, 5 ft - Clearbrook Home'),
            searchkey: t('实木餐桌', 'oak dining table'),
          },
          lines: [
            [
              0,
              'visitor',
              t('我又来啦，橡木这款 1.6 米的现在什么价？', 'Me again! How much is the 5 ft oak table now?'),
            ],
            [
              1,
              'admin',
              t(
                '王女士您好！1.6 米现在活动价 ¥2,980，含送货上门和安装。',
                'Hello Rachel! It is on offer at $459, with delivery and assembly included.',
              ),
            ],
            [2, 'admin', { picture: 'table' }],
            [3, 'visitor', t('图上这两把椅子包含在内吗？', 'Are the two chairs in the picture included?')],
            [
              4,
              'admin',
              t(
                '椅子是单独搭配的，一把 ¥420，两把一起买减 ¥100。',
                'They come separately at $69 each. Take two and save $15.',
              ),
            ],
            [
              5,
              'admin',
              {
                file: t('橡木餐桌安装说明.txt', 'Oak table assembly.txt'),
                text: t(
                  '1. 先装桌腿，螺丝不要一次拧紧。\n2. 放平后再逐个拧紧。\n',
                  '1. Attach the legs, but leave the bolts loose.\n2. Stand the table up, then tighten them one by one.\n',
                ),
              },
            ],
            [7, 'visitor', t('那周六能送到滨江吗？', 'Could you deliver it to Beaverton on Saturday?')],
          ],
        },
      ],
    },
    {
      visitor: {
        accessway: accessway.web,
        nickname: t('孙悦', 'Chloe Adams'),
        ip: '198.51.100.61',
        ...farAway(t),
        ...iphone,
        lng,
      },
      tags: [t.referred],
      talks: [
        {
          ago: 45 * DAY,
          by: t.zhou,
          ends: 'visitor',
          lines: [
            [0, 'visitor', t('朋友推荐来的，床垫有优惠吗', 'A friend sent me. Any offers on mattresses?')],
            [
              2,
              t.zhou,
              t('老客推荐的朋友首单减 ¥200。', 'Friends of customers get $30 off their first order.'),
            ],
          ],
        },
        {
          ago: 6,
          by: 'robot',
          ends: 'visitor',
          visit: {
            pageurl: `${t.site}/mattress`,
            pagetitle: t('床垫 - 晴川家居', 'Mattresses - Clearbrook Home'),
            chatpage: `${t.site}/mattress`,
            chatpagetitle: t('床垫 - 晴川家居', 'Mattresses - Clearbrook Home'),
          },
          lines: [
            [0, 'visitor', firmness.question],
            [0, 'robot', firmness.answer],
            [
              0,
              'robot',
              {
                heading: t('您还可以问我：', 'You can also ask me:'),
                questions: [trial.question, delivery.question, care.question],
              },
            ],
            [2, 'visitor', trial.question],
            [2, 'robot', trial.answer],
          ],
        },
      ],
    },
  ]
}
