/*
 * Fills the tables of quick buttons, reply groups and replies from texts in the company's
 * language. The buttons are stored first, because replies carry copies of them that include their
 * new ids. Then each group is stored ahead of its replies, which refer to the group's id. The same
 * helper stores the shared replies under owner 0 and the personal ones under the ids of two
 * agents.
 */
import type { FastReplyContents, FastReplyKind, QuickButton } from '@/contract/quickReplies'
import type { Office } from '../office'
import type { StoredFile } from './sampleFiles'
import type { Words } from '@/cloud/ground/sampleCompany/words'

/**
 * Kinds 0 and 1 below have a string as content, the latter with HTML in it; kinds 2 to 5 have an
 * object, which is stored as JSON.
 */
type Content = string | FastReplyContents[keyof FastReplyContents]
/** A text with the quick buttons below it, or with the keys that fetch it. */
type Reply = [
  title: string,
  kind: FastReplyKind,
  content: Content,
  more?: { buttons?: number[]; hotkeys?: string },
]
/**
 * Replies by the name of their group. The order of the names becomes the order of the groups.
 */
type Groups = Record<string, Reply[]>

/**
 * The id comes from the insert and `seq` from the place in the list, so neither is written here.
 */
type Button = Omit<QuickButton, 'id' | 'seq'>

/**
 * The distance between neighbours in an order: entries get 100000, 200000, 300000 and so on, which
 * leaves numbers free between them.
 */
const SPACE = 100_000

/**
 * Replies pick these buttons by their place, counted from 0: `[0, 2]` means tracking an order and
 * calling. A button put in between or moved changes what the replies show without any error, so
 * new ones belong at the end.
 */
const quickButtons = (t: Words, picture: string): Button[] => [
  {
    title: t('查物流', 'Track my order'),
    remark: t('客人直接问物流进度', 'Customers ask where their order is'),
    style_color: '#0fcda3',
    style_type: 0,
    acttype: 'send',
    content: t('<p>帮我查一下物流到哪里了</p>', '<p>Where is my order?</p>'),
  },
  {
    title: t('去商城看看', 'Visit our shop'),
    remark: t('商城首页', 'Home page of the shop'),
    style_color: '#21ba46',
    style_type: 1,
    acttype: 'link',
    content: t.site,
  },
  {
    title: t('电话联系', 'Call us'),
    remark: t('服务时间 9:00–21:00', 'From 9:00 to 21:00'),
    style_color: '#6435c9',
    style_type: 0,
    acttype: 'call',
    content: t('0571-80002266', '503-555-0100'),
  },
  {
    title: t('复制优惠码', 'Copy the code'),
    remark: t('满 2000 减 200', '$50 off orders over $500'),
    style_color: '#ff7f2a',
    style_type: 1,
    acttype: 'copy',
    content: t('QINGCHUAN200', 'CLEARBROOK50'),
  },
  {
    title: t('看实拍图', 'See a photo'),
    remark: t('双人沙发', 'Loveseat'),
    style_color: '#767676',
    style_type: 0,
    acttype: 'layer',
    content: picture,
  },
]

/**
 * Needs the pictures `sofa` and `table` and one text document among the files, and throws without
 * them. Only the voice may be missing.
 */
function companyReplies(t: Words, files: Map<string, StoredFile>): Groups {
  const sofa = files.get('sofa')!
  // Found by its ending because documents are filed under their whole text, not under a short
  // name. The last part of its URL also serves as its `savename`.
  const manual = [...files.values()].find(({ url }) => url.endsWith('.txt'))!
  // Files other than voices have a `playlength` of 0. Without a voice, the spoken greeting is left
  // out and the group has one reply less.
  const voice = [...files.values()].find(({ playlength }) => playlength > 0)
  return {
    [t('物流', 'Delivery')]: [
      [
        t('明天 18 点前送达', 'Arrives tomorrow before 6 pm'),
        0,
        t(
          '您好，您的订单明天 18 点前送达，快递员会提前短信通知您。',
          'Hello! Your order arrives tomorrow before 6 pm. The driver will text you beforehand.',
        ),
        { buttons: [0, 2] },
      ],
      [
        t('查一下物流进度', 'Checking on the delivery'),
        0,
        t('好的，我帮您查一下物流进度，请稍等～', 'Sure, let me check where it is. One moment, please.'),
      ],
      [
        t('偏远地区会晚 1–2 天', 'Remote areas take 1–2 days more'),
        0,
        t(
          '您所在的地区配送会晚 1–2 天，到货前我们会再次联系您。',
          'Deliveries to your area take 1–2 days more. We will contact you again before it arrives.',
        ),
      ],
    ],
    [t('产品', 'Products')]: [
      [
        t('双人沙发介绍', 'About the loveseat'),
        1,
        t(
          '<p><strong>双人沙发 1.5 米</strong></p><ul><li>可拆洗布套，四色可选</li><li>实木框架，质保三年</li></ul>',
          '<p><strong>Loveseat, 5 ft</strong></p><ul><li>Washable covers in four colors</li><li>Solid wood frame, three years of warranty</li></ul>',
        ),
        { buttons: [1, 3] },
      ],
      [
        t('双人沙发实拍', 'Photo of the loveseat'),
        2,
        {
          url: sofa.url,
          thumburl: sofa.url,
          filename: t('双人沙发.png', 'Loveseat.png'),
          length: sofa.length,
        },
      ],
      [
        t('橡木餐桌安装说明', 'How to assemble the oak table'),
        3,
        {
          url: manual.url,
          name: t('橡木餐桌安装说明.txt', 'Oak table assembly.txt'),
          savename: manual.url.split('/').pop()!,
          length: manual.length,
        },
      ],
      [
        t('小户型专场', 'Small homes'),
        4,
        {
          linkurl: `${t.site}/small`,
          imgurl: files.get('table')!.url,
          title: t('小户型专场', 'Small homes'),
          description: t(
            '60 平以内的 8 套搭配，满 2000 减 200',
            '8 sets for small apartments, $50 off orders over $500',
          ),
        },
      ],
      ...(voice
        ? [
            [
              t('语音问候', 'Spoken greeting'),
              5,
              { ...voice, content: t('问候.wav', 'Greeting.wav') },
            ] as Reply,
          ]
        : []),
    ],
    [t.afterSales]: [
      [
        t('七天内可以无理由退换', 'Seven days to return it'),
        0,
        t(
          '签收后七天内，不影响二次销售的商品可以无理由退换。',
          'You have seven days after delivery to return or exchange it, as long as it is as good as new.',
        ),
      ],
      [
        t('退款 3 个工作日内原路返回', 'Refunds take 3 working days'),
        0,
        t(
          '退款已经提交，3 个工作日内会原路返回，请您留意。',
          'Your refund is on its way and reaches your account within 3 working days.',
        ),
      ],
    ],
  }
}

const ownReplies = (t: Words): Groups => ({
  [t('常用', 'Everyday')]: [
    [
      t('开场白', 'Greeting'),
      0,
      t('您好，我是家居顾问，很高兴为您服务！', 'Hello! I am your home advisor. How can I help?'),
      { hotkeys: 'Ctrl+Alt+H' },
    ],
    [
      t('稍等', 'One moment'),
      0,
      t('请您稍等，我马上帮您确认。', 'One moment, please. Let me check that for you.'),
      { hotkeys: 'Ctrl+Alt+D' },
    ],
    [
      t('结束语', 'Goodbye'),
      0,
      t('感谢您的咨询，祝您生活愉快～', 'Thank you for writing to us. Have a lovely day!'),
    ],
  ],
})

/** Prepared answers of every kind for the company, and a few of their own for the agents who greet the most. */
export function addQuickReplies(office: Office, t: Words, files: Map<string, StoredFile>): void {
  const { store } = office
  const { query } = store
  // Text goes in as it is; turning it into JSON as well would put quotation marks around it.
  const stored = (content: Content) => (typeof content === 'string' ? content : JSON.stringify(content))

  // `map` keeps the places, so the number that a reply gives still finds its button here.
  const buttons = quickButtons(t, files.get('sofa')!.url).map((button, index) => {
    const row = { ...button, content: stored(button.content), seq: (index + 1) * SPACE }
    // The copy for replies lacks the remark and the place. It holds the button's other values as
    // they are now, not a reference to its row.
    const { remark: _remark, seq: _seq, ...copy } = row
    return { id: store.run(query.insertInto('quick_buttons').values(row)).id, ...copy }
  })

  // Places are counted anew for each owner, and those of replies for each group, so the same `seq`
  // occurs many times.
  const add = (ownerid: number, groups: Groups) =>
    Object.entries(groups).forEach(([name, replies], place) => {
      const group = { name, op: ownerid, seq: (place + 1) * SPACE }
      const groupid = store.run(query.insertInto('reply_groups').values(group)).id
      replies.forEach(([title, contenttype, content, more = {}], index) => {
        // Stays undefined for a reply without buttons, which is then stored with an empty string
        // instead of a JSON list.
        const chosen = more.buttons?.map((button) => buttons[button])
        const row = {
          groupid,
          ownerid,
          title,
          contenttype,
          content: stored(content),
          hotkeys: more.hotkeys ?? '',
          buttons: chosen ? JSON.stringify(chosen) : '',
          seq: (index + 1) * SPACE,
        }
        store.run(query.insertInto('replies').values(row))
      })
    })

  // Owner 0 stands for the whole company, while personal replies carry the id of their agent.
  add(0, companyReplies(t, files))
  // Both agents have to exist already, otherwise reading the id throws. They get the same hotkeys,
  // each on rows of their own.
  for (const name of ['admin', t.lin])
    add(
      store.first(query.selectFrom('agents').select('id').where('operatorname', '=', name))!.id,
      ownReplies(t),
    )
}
