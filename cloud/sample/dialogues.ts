import type { Said, Talk } from './scene'

/** What was said in an earlier conversation: "v" the visitor, "a" who serves them, "n" a note among agents. */
export interface Dialogue {
  lines: readonly (readonly [who: 'v' | 'a' | 'n', said: Said])[]
  tags?: string[]
  summary?: string
  rating?: Talk['rating']
}

const fast = { score: 1 as const, tags: ['回复很快'], remark: '' }
const solved = { score: 1 as const, tags: ['解决了问题', '态度很好'], remark: '很有耐心' }
const slow = { score: 0 as const, tags: ['回复太慢'], remark: '等了十分钟' }

export const chinese: readonly Dialogue[] = [
  {
    tags: ['物流咨询'],
    summary: '催发货，已告知今天发出',
    rating: fast,
    lines: [
      ['v', '你好，昨天下的单什么时候发货？'],
      ['a', '您好！今天下午四点前发出，走的是大件物流。'],
      ['v', '几天能到？'],
      ['a', '一般三到五天，到之前师傅会打电话约时间。'],
      ['v', '好的谢谢'],
    ],
  },
  {
    tags: ['售后'],
    summary: '桌腿不稳，已安排师傅上门',
    rating: solved,
    lines: [
      ['v', '桌子装好有点晃'],
      ['v', { picture: 'table' }],
      ['a', '看到了，可能是桌腿的螺丝没有拧紧。'],
      ['a', { video: 'tighten' }],
      ['v', '试过了还是不行'],
      ['n', '这一批有两张反馈过同样的问题'],
      ['a', '那我安排师傅明天上门看一下，可以吗？'],
      ['v', '可以，下午在家'],
      ['a', '已经登记：明天下午两点到四点。'],
    ],
  },
  {
    tags: ['报价'],
    summary: '想要 12 套餐桌椅的报价',
    lines: [
      ['v', '我们是开餐厅的，要 12 套餐桌椅，有批发价吗'],
      ['a', '有的，10 套以上九折，还可以定制颜色。'],
      ['a', '麻烦您填一下这张表。'],
      [
        'v',
        {
          form: [
            ['联系人', '何经理'],
            ['电话', '13500002218'],
            ['数量', '12 套'],
          ],
        },
      ],
      ['v', '好，报价发我邮箱'],
    ],
  },
  {
    tags: ['发票'],
    lines: [
      ['v', '发票能补开吗'],
      ['a', '可以的，请把抬头和税号发给我。'],
      ['v', { file: '开票资料.txt', text: '抬头：苏州木白餐饮有限公司\n税号：91320500MA1ABCDE2F\n' }],
      ['a', '收到，电子发票一小时内发到您手机。'],
    ],
  },
  {
    summary: '退款已原路返回',
    tags: ['售后'],
    rating: slow,
    lines: [
      ['v', '退款怎么还没到'],
      ['v', '都一周了'],
      ['a', '抱歉让您久等，我查一下。退款昨天已经通过，一到三个工作日到账。'],
    ],
  },
  {
    tags: ['加盟'],
    lines: [
      ['v', '请问在县城可以开你们的店吗'],
      ['a', '可以的，这里有一份加盟介绍，您先看看。'],
      [
        'a',
        {
          link: 'https://qingchuan.example/join',
          title: '晴川家居加盟说明',
          description: '开店条件、费用和扶持政策',
        },
      ],
      ['v', '好，我研究一下'],
    ],
  },
  {
    lines: [
      ['v', '床垫多厚？'],
      ['a', '22 厘米，中间是独立弹簧，上面一层乳胶。'],
      ['v', '腰不好能睡吗'],
      ['a', '建议选偏硬的那一面，两面都能睡。'],
      ['v', '有味道吗'],
      ['a', '刚拆开有一点乳胶味，通风两天就散了。'],
      ['v', '那我先下一张 1.8 的'],
      ['a', '好的，今天下单送枕头一对。'],
      ['v', '下好了'],
      ['a', '看到订单了，后天送到。'],
    ],
    summary: '买了一张 1.8 米床垫',
    rating: solved,
  },
  { lines: [['v', '在吗']] },
  {
    lines: [
      ['v', '沙发布可以拆下来洗吗'],
      ['a', '可以，拉链在底部，30 度以下手洗。'],
    ],
    rating: fast,
  },
  {
    tags: ['物流咨询'],
    lines: [
      ['v', { voice: '师傅说电梯放不下，要加搬楼费，这个合理吗？' }],
      ['a', '三楼以上没有电梯的才收，您这边我和师傅说一下。'],
      ['v', '好，麻烦了'],
      ['a', '说好了，不收您的费用。'],
    ],
  },
]

export const english: readonly Dialogue[] = [
  {
    tags: ['外贸'],
    summary: 'Wants a quote for 40 chairs with freight to Hamburg',
    lines: [
      ['v', 'Hello, do you ship chairs to Hamburg?'],
      ['a', 'Hello! Yes, about six weeks by sea. How many would you need?'],
      ['v', '40, in light oak'],
      ['a', { picture: 'sofa' }],
      ['a', 'I will send you a quote with freight today.'],
    ],
    rating: fast,
  },
  {
    tags: ['售后'],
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

export const ofRobot: readonly Dialogue[] = [
  {
    lines: [
      ['v', '你们几点下班'],
      ['a', '在线客服每天 9:00 到 22:00，门店到 21:00。'],
      ['a', { heading: '您还可以问我：', questions: ['怎么退换货？', '多久能送到？'] }],
      ['v', '怎么退换货？'],
      ['a', '收到后 30 天内可以无理由退换，运费由我们承担。'],
    ],
  },
  {
    lines: [
      ['v', '尺寸能定做吗'],
      ['a', '餐桌和柜子可以定做，一般需要 20 天。'],
    ],
  },
]

/** Forms that only some channels have, by the channel's account. */
export const withCards = {
  douyin: {
    lines: [
      ['v', '想约师傅上门量尺寸'],
      ['a', { card: 'dy-lead-2' }],
      [
        'v',
        {
          lead: [
            ['姓名', '许晴'],
            ['手机号', '13600001177'],
          ],
        },
      ],
    ],
  },
  kuaishou: {
    lines: [
      ['v', '滨江店在哪'],
      ['a', { card: 'ks-store-1' }],
    ],
  },
  xiaohongshu: {
    lines: [
      ['v', '小户型怎么摆沙发'],
      ['a', { card: 'xhs-note-1' }],
    ],
  },
  mp: {
    lines: [
      [
        'v',
        {
          left: [
            ['姓名', '魏先生'],
            ['电话', '13700009921'],
            ['留言', '柜门关不严，请回电'],
          ],
          picture: 'damage',
        },
      ],
      ['a', '您好，看到您昨晚的留言了，明天上午师傅上门调整。'],
    ],
  },
} satisfies Record<string, Dialogue>
