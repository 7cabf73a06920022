/*
 * Builds the sample visitors as plain data: who they are, through which channel account they
 * write, and what was said in each of their talks. Nothing is stored here; the function returns a
 * fresh array, with the website visitors from `webScenes` first and those of the other channels
 * after them. Each wording goes through `t`, which takes the Chinese text first and the English
 * second, so one list serves both versions of the company. Times are relative: a talk says how
 * many minutes ago it began, and its lines count minutes from that beginning. Agents and tags are
 * named by the same `t` words wherever they occur.
 */
import { accountsIn } from './accounts'
import type { Scene } from './scene'
import { webScenes } from './webScenes'
import type { Words } from '@/cloud/ground/sampleCompany/words'

/**
 * Minutes in a day, because `ago` counts minutes. `300 * DAY` is 432,000 minutes, while a bare
 * `ago: 26` means 26 minutes. Leaving out the factor would turn a talk of last year into one of
 * this afternoon.
 */
const DAY = 24 * 60

/** The visitors of the sample company, each with an earlier conversation. */
export function scenes(t: Words): Scene[] {
  // Each visitor below spreads one of these accounts first and adds its own keys after it, so that
  // a key written here wins over the same key of the account. The spread is also what supplies
  // `accessway`, which `Scene` requires and no entry below writes out. The WhatsApp visitor adds
  // an `openid`, 12025550117, which stands with the same nickname in the contact list of
  // `whatsApp.ts`; change both together, or the talk and the contact no longer describe the same
  // person.
  const accounts = accountsIn(t)
  // Language of the visitors who speak as the company does, `cn` or `en`. Two visitors don't use
  // it: the WhatsApp one is fixed to `en` and the LINE one to `th`, and their lines are plain
  // strings instead of `t` pairs, so they write the same foreign text to either company. Their
  // country still goes through `t`. Keep `lng` and the language of the lines in step when adding a
  // visitor.
  const lng = t('cn', 'en')
  // Every visitor here has two talks, the older one first and already ended. The newer one has no
  // `ends`, except for the last visitor, whose talk of three hours ago is closed and rated. Where
  // a newer talk has no `by` either, the visitor is still waiting for an agent. A line's minute
  // must not exceed its talk's `ago`, or it would lie in the future: the cracked table began 26
  // minutes ago and its last line has minute 21, so it was said 5 minutes ago. Lines sharing a
  // minute, such as the invitation and the card after it, are told apart by their order alone.
  return [
    ...webScenes(t),
    {
      visitor: { ...accounts.mp, nickname: t('陈建平', 'Daniel Reed'), lng },
      tags: [t.repeat],
      customer: {
        phone: t('13900007734', '503-555-0134'),
        remark: t('去年买过三人沙发', 'Bought a three-seat sofa last year'),
      },
      talks: [
        {
          ago: 300 * DAY,
          by: t.zhao,
          tags: [t.delivery],
          ends: 'agent',
          lines: [
            [0, 'visitor', t('沙发今天能到吗', 'Will my sofa arrive today?')],
            [
              2,
              t.zhao,
              t(
                '师傅已经在路上了，下午四点前到。',
                'The driver is on the way and will be there before 4 pm.',
              ),
            ],
          ],
        },
        {
          ago: 26,
          by: 'admin',
          tags: [t.afterSales],
          lines: [
            [
              0,
              'visitor',
              t('昨天到的餐桌，有一条腿是裂的', 'My table came yesterday and one leg is cracked'),
            ],
            [1, 'visitor', { picture: 'damage' }],
            [
              3,
              'admin',
              t(
                '很抱歉给您添麻烦了，照片看得很清楚，这是运输途中撞的。',
                'I am so sorry. I can see it in the photo: it was hit on its way to you.',
              ),
            ],
            [
              4,
              t.zhao,
              {
                note: t(
                  '仓库有现成的桌腿，明天就能补发。',
                  'The warehouse has a spare leg, it can go out tomorrow.',
                ),
              },
            ],
            [
              5,
              'admin',
              t(
                '我们明天补发一条新的桌腿，师傅上门帮您换，不用您动手，可以吗？',
                'We send a new leg tomorrow and a technician replaces it for you. Is that all right?',
              ),
            ],
            [
              21,
              'visitor',
              {
                voice: t(
                  '可以的，麻烦师傅来之前先打个电话。',
                  'Yes, that is fine. Please ask him to call before he comes.',
                ),
              },
            ],
          ],
        },
      ],
    },
    {
      visitor: {
        ...accounts.whatsapp,
        openid: '12025550117',
        nickname: 'Emily Carter',
        lng: 'en',
        country: t('美国', 'United States'),
        iplocation: t('美国', 'United States'),
      },
      tags: [t.business],
      customer: { email: 'emily@harborinn.example' },
      talks: [
        {
          ago: 5 * DAY,
          by: 'admin',
          tags: [t.export],
          ends: 'agent',
          lines: [
            [0, 'visitor', 'Hi, do you ship to Seattle?'],
            [6, 'admin', 'Hello Emily, yes: about five weeks by sea, customs included.'],
          ],
        },
        {
          ago: 17,
          by: 'admin',
          tags: [t.export],
          lines: [
            [0, 'visitor', 'Good morning! We are furnishing 24 rooms. Is this sofa available in dark green?'],
            [3, 'admin', 'Good morning Emily! It is, and for 24 pieces we can match any color of the chart.'],
            [4, 'admin', { picture: 'sofa' }],
            [9, 'visitor', 'Lovely 😍 Could you send a quote with freight?'],
          ],
        },
      ],
    },
    {
      visitor: { ...accounts.douyin, nickname: t('刘倩', 'Sophie Lane'), lng },
      tags: [t.interested],
      talks: [
        {
          ago: 2 * DAY,
          by: t.zhou,
          ends: 'visitor',
          lines: [
            [0, 'visitor', t('直播间那款沙发还有吗', 'Do you still have the sofa from the live show?')],
            [
              1,
              t.zhou,
              t('有的，今天下单送同色抱枕。', 'We do! Order today and get matching cushions for free.'),
            ],
          ],
        },
        {
          ago: 14,
          by: t.lin,
          lines: [
            [
              0,
              'visitor',
              t('想约周末去店里看看沙发', 'I would like to see the sofas in your store this weekend'),
            ],
            [
              1,
              t.lin,
              t(
                '欢迎！留个电话，店里同事给您安排。',
                'You are welcome! Leave your number and the store will book you in.',
              ),
            ],
            [1, t.lin, { card: 'dy-lead-1' }],
            [
              6,
              'visitor',
              {
                lead: [
                  [t('姓名', 'Name'), t('刘倩', 'Sophie Lane')],
                  [t('手机号', 'Phone'), t('13700006608', '503-555-0108')],
                  [t('城市', 'City'), t('苏州', 'Salem')],
                ],
              },
            ],
          ],
        },
      ],
    },
    {
      visitor: {
        ...accounts.xiaohongshu,
        nickname: t('阿月的小窝', 'Luna’s Little Nest'),
        lng,
      },
      tags: [],
      talks: [
        {
          ago: 8 * DAY,
          by: t.zhou,
          ends: 'agent',
          lines: [
            [0, 'visitor', t('笔记里的落地灯是哪款呀', 'Which floor lamp is that in your post?')],
            [
              3,
              t.zhou,
              t(
                '是「晚风」系列，店里搜这个名字就有。',
                'It is the “Evening Breeze”. Search for that name in our shop.',
              ),
            ],
          ],
        },
        {
          ago: 11,
          by: t.zhou,
          lines: [
            [0, 'visitor', t('12 平的客厅放得下双人位吗？', 'Does a loveseat fit into a 10 by 13 ft room?')],
            [
              2,
              t.zhou,
              t(
                '放得下，选 1.5 米的这款，旁边还能放边几。',
                'It does. Take the 5 ft one and there is room for a side table.',
              ),
            ],
          ],
        },
      ],
    },
    {
      visitor: { ...accounts.wxopen, nickname: t('赵磊', 'Ryan Brooks'), lng },
      tags: [t.callBack],
      customer: { phone: t('13600003390', '503-555-0190') },
      talks: [
        {
          ago: 20 * DAY,
          by: t.zhao,
          tags: [t.invoice],
          ends: 'agent',
          lines: [
            [0, 'visitor', t('发票能开公司抬头吗', 'Can you make out the invoice to my company?')],
            [
              1,
              t.zhao,
              t('可以的，订单详情里就能申请。', 'Of course, just ask for it on the page of your order.'),
            ],
          ],
        },
        {
          ago: 3,
          lines: [
            [
              0,
              'visitor',
              t(
                '订单三天了还没发货，帮我催一下',
                'I ordered three days ago and nothing has shipped. Can you look into it?',
              ),
            ],
            [1, 'visitor', { picture: 'parcel' }],
          ],
        },
      ],
    },
    {
      visitor: {
        ...accounts.line,
        nickname: 'Somchai P.',
        lng: 'th',
        country: t('泰国', 'Thailand'),
        iplocation: t('泰国', 'Thailand'),
      },
      tags: [],
      talks: [
        {
          ago: 30 * DAY,
          by: t.lin,
          tags: [t.export],
          ends: 'visitor',
          lines: [
            [0, 'visitor', 'มีโชว์รูมที่กรุงเทพไหมครับ'],
            [4, t.lin, 'ตอนนี้ยังไม่มีค่ะ แต่ส่งตัวอย่างผ้าให้ได้ฟรีค่ะ'],
          ],
        },
        { ago: 1, lines: [[0, 'visitor', 'สวัสดีครับ โซฟาตัวนี้ส่งถึงกรุงเทพกี่วันครับ']] },
      ],
    },
    {
      visitor: { ...accounts.wxkefu, nickname: t('周建国', 'George Hill'), lng },
      tags: [t.showroom],
      talks: [
        {
          ago: 60 * DAY,
          by: t.zhao,
          ends: 'agent',
          lines: [
            [0, 'visitor', t('门店周一开门吗', 'Are you open on Mondays?')],
            [1, t.zhao, t('开的，早上九点半到晚上九点。', 'We are, from 9:30 am to 9 pm.')],
          ],
        },
        {
          ago: 3 * 60,
          by: 'admin',
          tags: [t.delivery],
          ends: 'agent',
          rating: { score: 1, tags: [t.solved], remark: '' },
          lines: [
            [
              0,
              'visitor',
              t(
                '师傅说下午来装柜子，能改到明天吗',
                'The technician wants to come this afternoon. Can we make it tomorrow?',
              ),
            ],
            [2, 'admin', t('可以，已经帮您改到明天上午十点。', 'Sure, I moved it to tomorrow at 10 am.')],
            [3, 'visitor', t('太好了，谢谢', 'Perfect, thank you')],
          ],
        },
      ],
    },
  ]
}
