/*
 * Holds the scripts of sample conversations as plain data and stores nothing itself. The functions
 * take the words of the chosen language and build their lists anew on each call. Customers at home
 * and abroad, the robot, and forms tied to particular channels have separate sets, all in the
 * shape of `Dialogue`. Three helpers supply the ratings, so conversations with the same kind of
 * rating share its words. The channel forms are keyed by account, and `satisfies` checks their
 * shape while the type keeps the exact keys.
 */
import type { Said, Talk } from './scene'
import { taught } from './taught'
import type { Words } from '@/cloud/ground/sampleCompany/words'

/**
 * What was said in an earlier conversation: "v" the visitor, "a" who serves them, "n" a note among agents. In a form "{name}" and
 * "{phone}" are the visitor's own.
 */
export interface Dialogue {
  /**
   * The lines stand in the order in which they were said, and one side may speak several times in
   * a row. A plain string is text; anything else is an object whose keys tell its form, as in `{
   * picture: 'table' }` or `{ card: 'ks-store-1' }`. A conversation may also be a single line
   * without an answer, like "Anyone there?", so don't count on an "a" line being present.
   */
  lines: readonly (readonly [who: 'v' | 'a' | 'n', said: Said])[]
  /**
   * Tag names from `t`, also where the lines themselves are fixed English. The names used here are
   * the ones that the directory stores as session tags, so a new one has to be added there too if
   * it is to be found by name.
   */
  tags?: string[]
  /**
   * Doesn't depend on the tags: the mattress conversation has a summary and no tags, the one about
   * the invoice has tags and no summary.
   */
  summary?: string
  /**
   * Takes its type from `Talk`, so the helpers below have to follow if the rating changes there.
   * Left out where the visitor gave none, as in the request for 12 dining sets.
   */
  rating?: Talk['rating']
}

/**
 * A good rating without a remark, for short exchanges that were settled at once. `as const` keeps
 * the score as the literal 1; in a function with an inferred return type it would otherwise widen
 * to `number`. The tags here describe the service and are separate from the tags of the
 * conversation.
 */
const fast = (t: Words) => ({ score: 1 as const, tags: [t.quick], remark: '' })
/**
 * The same score as `fast`, but with a remark, for the longer conversations: the wobbly table and
 * the many questions about the mattress.
 */
const solved = (t: Words) => ({
  score: 1 as const,
  tags: [t.solved, t.friendly],
  remark: t('很有耐心', 'Very patient'),
})
/**
 * The one rating with score 0, used for the late refund. Its remark is about waiting for an
 * answer, which fits the visitor writing twice there before anybody replies.
 */
const slow = (t: Words) => ({
  score: 0 as const,
  tags: [t.slow],
  remark: t('等了十分钟', 'I waited ten minutes'),
})

/** With customers at home. */
export const usual = (t: Words): Dialogue[] => [
  {
    tags: [t.delivery],
    summary: t('催发货，已告知今天发出', 'Asked when the order ships: today'),
    rating: fast(t),
    lines: [
      ['v', t('你好，昨天下的单什么时候发货？', 'Hi, when will you ship the order I placed yesterday?')],
      [
        'a',
        t('您好！今天下午四点前发出，走的是大件物流。', 'Hello! It leaves today before 4 pm, by freight.'),
      ],
      ['v', t('几天能到？', 'How long will it take?')],
      [
        'a',
        t(
          '一般三到五天，到之前师傅会打电话约时间。',
          'Usually three to five days. The driver calls you to agree on a time.',
        ),
      ],
      ['v', t('好的谢谢', 'Great, thanks')],
    ],
  },
  {
    tags: [t.afterSales],
    summary: t('桌腿不稳，已安排师傅上门', 'Wobbly table, a technician visits tomorrow'),
    rating: solved(t),
    lines: [
      ['v', t('桌子装好有点晃', 'I put the table together and it wobbles')],
      ['v', { picture: 'table' }],
      ['a', t('看到了，可能是桌腿的螺丝没有拧紧。', 'I see. The bolts in the legs may not be tight yet.')],
      ['a', { video: 'tighten' }],
      ['v', t('试过了还是不行', 'Tried that, still wobbly')],
      ['n', t('这一批有两张反馈过同样的问题', 'Two more tables of this batch had the same problem')],
      [
        'a',
        t(
          '那我安排师傅明天上门看一下，可以吗？',
          'Then I will send a technician tomorrow. Does that suit you?',
        ),
      ],
      ['v', t('可以，下午在家', 'Yes, I am home in the afternoon')],
      ['a', t('已经登记：明天下午两点到四点。', 'Booked: tomorrow between 2 and 4 pm.')],
    ],
  },
  {
    tags: [t.quote],
    summary: t('想要 12 套餐桌椅的报价', 'Wants a quote for 12 dining sets'),
    lines: [
      [
        'v',
        t(
          '我们是开餐厅的，要 12 套餐桌椅，有批发价吗',
          'We run a restaurant and need 12 dining sets. Do you have trade prices?',
        ),
      ],
      [
        'a',
        t(
          '有的，10 套以上九折，还可以定制颜色。',
          'We do: 10% off from 10 sets, and you can choose the color.',
        ),
      ],
      ['a', t('麻烦您填一下这张表。', 'Could you fill in this short form?')],
      [
        'v',
        {
          form: [
            [t('联系人', 'Contact'), '{name}'],
            [t('电话', 'Phone'), '{phone}'],
            [t('数量', 'Quantity'), t('12 套', '12 sets')],
          ],
        },
      ],
      ['v', t('好，报价发我邮箱', 'Good, please email me the quote')],
    ],
  },
  {
    tags: [t.invoice],
    lines: [
      ['v', t('发票能补开吗', 'Can I still get an invoice?')],
      [
        'a',
        t('可以的，请把抬头和税号发给我。', 'Of course. Please send me the company name and tax number.'),
      ],
      [
        'v',
        {
          file: t('开票资料.txt', 'Invoice details.txt'),
          text: t(
            '抬头：苏州木白餐饮有限公司\n税号：91320500MA1ABCDE2F\n',
            'Company: Oak & Salt Catering LLC\nTax number: 93-0000418\n',
          ),
        },
      ],
      [
        'a',
        t('收到，电子发票一小时内发到您手机。', 'Thank you. You will have it in your inbox within the hour.'),
      ],
    ],
  },
  {
    summary: t('退款已原路返回', 'Refund is on its way'),
    tags: [t.afterSales],
    rating: slow(t),
    lines: [
      ['v', t('退款怎么还没到', 'Where is my refund?')],
      ['v', t('都一周了', "It's been a week")],
      [
        'a',
        t(
          '抱歉让您久等，我查一下。退款昨天已经通过，一到三个工作日到账。',
          'Sorry for the wait, let me check. It was approved yesterday and arrives within three working days.',
        ),
      ],
    ],
  },
  {
    tags: [t.franchise],
    lines: [
      ['v', t('请问在县城可以开你们的店吗', 'Could I open one of your stores in a small town?')],
      ['a', t('可以的，这里有一份加盟介绍，您先看看。', 'You could! Here is how our franchise works.')],
      [
        'a',
        {
          link: `${t.site}/join`,
          title: t('晴川家居加盟说明', 'Open a Clearbrook store'),
          description: t('开店条件、费用和扶持政策', 'What it takes, what it costs and how we help'),
        },
      ],
      ['v', t('好，我研究一下', 'Thanks, I will read it')],
    ],
  },
  {
    lines: [
      ['v', t('床垫多厚？', 'How thick is the mattress?')],
      [
        'a',
        t(
          '22 厘米，中间是独立弹簧，上面一层乳胶。',
          '9 inches: pocket springs with a layer of latex on top.',
        ),
      ],
      ['v', t('腰不好能睡吗', 'Is it good for a bad back?')],
      ['a', t('建议选偏硬的那一面，两面都能睡。', 'Try the firmer side. You can sleep on both.')],
      ['v', t('有味道吗', 'Does it smell?')],
      [
        'a',
        t(
          '刚拆开有一点乳胶味，通风两天就散了。',
          'A little of latex at first. Air it for two days and it is gone.',
        ),
      ],
      ['v', t('那我先下一张 1.8 的', "Then I'll take a king size")],
      ['a', t('好的，今天下单送枕头一对。', 'Great! Order today and you get two pillows for free.')],
      ['v', t('下好了', 'Done')],
      ['a', t('看到订单了，后天送到。', 'I see your order. It arrives the day after tomorrow.')],
    ],
    summary: t('买了一张 1.8 米床垫', 'Bought a king size mattress'),
    rating: solved(t),
  },
  { lines: [['v', t('在吗', 'Anyone there?')]] },
  {
    lines: [
      ['v', t('沙发布可以拆下来洗吗', 'Can I take the sofa covers off to wash them?')],
      [
        'a',
        t(
          '可以，拉链在底部，30 度以下手洗。',
          'Yes, the zip is underneath. Wash them by hand in cool water.',
        ),
      ],
    ],
    rating: fast(t),
  },
  {
    tags: [t.delivery],
    lines: [
      [
        'v',
        {
          voice: t(
            '师傅说电梯放不下，要加搬楼费，这个合理吗？',
            'The driver says it does not fit into the elevator and wants to charge extra. Is that right?',
          ),
        },
      ],
      [
        'a',
        t(
          '三楼以上没有电梯的才收，您这边我和师傅说一下。',
          'Only above the third floor without an elevator. I will talk to him.',
        ),
      ],
      ['v', t('好，麻烦了', 'Thank you so much')],
      ['a', t('说好了，不收您的费用。', 'All settled, there is no charge.')],
    ],
  },
]

/** With customers abroad, who write English. */
export const withForeigners = (t: Words): Dialogue[] => [
  {
    tags: [t.export],
    summary: 'Wants a quote for 40 chairs with freight to Hamburg',
    lines: [
      ['v', 'Hello, do you ship chairs to Hamburg?'],
      ['a', 'Hello! Yes, about six weeks by sea. How many would you need?'],
      ['v', '40, in light oak'],
      ['a', { picture: 'sofa' }],
      ['a', 'I will send you a quote with freight today.'],
    ],
    rating: fast(t),
  },
  {
    tags: [t.afterSales],
    lines: [
      ['v', 'One box is missing from my order'],
      ['v', { picture: 'parcel' }],
      ['a', 'Sorry about that. It travels separately and arrives on Thursday.'],
      ['v', 'Great, thanks'],
    ],
  },
  {
    lines: [
      ['v', 'Is the lamp dimmable?'],
      ['a', 'Yes, in three steps.'],
    ],
  },
]

/**
 * Here "a" is the robot. Its answers come from `taught` and aren't written out again, so the
 * conversations still agree with what the robot has learnt when an entry changes. Only the opening
 * question about a showroom is in the visitor's own words.
 */
export const ofRobot = (t: Words): Dialogue[] => {
  // `store` is the taught entry about the shop, not the database that goes by this name in the
  // neighboring files.
  const { store, returns, delivery, customSizes } = taught(t)
  // In the first conversation the robot answers, then offers two further questions; the visitor
  // sends the first of them word for word and gets its answer. The second is a single question
  // with its answer. Neither has tags, a summary or a rating.
  return [
    {
      lines: [
        ['v', t('有线下门店吗', 'Do you have a showroom?')],
        ['a', store.answer],
        [
          'a',
          {
            heading: t('您还可以问我：', 'You can also ask me:'),
            questions: [returns.question, delivery.question],
          },
        ],
        ['v', returns.question],
        ['a', returns.answer],
      ],
    },
    {
      lines: [
        ['v', customSizes.question],
        ['a', customSizes.answer],
      ],
    },
  ]
}

/** Forms that only some channels have, by the channel's account. */
export const withCards = (t: Words) =>
  ({
    douyin: {
      lines: [
        ['v', t('想约师傅上门量尺寸', 'Could somebody come and measure my room?')],
        ['a', { card: 'dy-lead-2' }],
        [
          'v',
          {
            lead: [
              [t('姓名', 'Name'), t('许晴', 'Nora Ellis')],
              [t('手机号', 'Phone'), t('13600001177', '503-555-0177')],
            ],
          },
        ],
      ],
    },
    kuaishou: {
      lines: [
        ['v', t('滨江店在哪', 'Where is your riverside store?')],
        ['a', { card: 'ks-store-1' }],
      ],
    },
    xiaohongshu: {
      lines: [
        ['v', t('小户型怎么摆沙发', 'Where do I put a sofa in a small apartment?')],
        ['a', { card: 'xhs-note-1' }],
      ],
    },
    mp: {
      lines: [
        [
          'v',
          {
            left: [
              [t('姓名', 'Name'), t('魏先生', 'Victor Lane')],
              [t('电话', 'Phone'), t('13700009921', '503-555-0121')],
              [
                t('留言', 'Message'),
                t('柜门关不严，请回电', "My cabinet door won't close. Please call me back"),
              ],
            ],
            picture: 'damage',
          },
        ],
        [
          'a',
          t(
            '您好，看到您昨晚的留言了，明天上午师傅上门调整。',
            'Hello! I saw your message from last night. A technician comes tomorrow morning to adjust it.',
          ),
        ],
      ],
    },
  }) satisfies Record<string, Dialogue>
