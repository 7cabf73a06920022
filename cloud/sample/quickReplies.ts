import type { FastReplyContents, FastReplyKind, QuickButton } from '@/contract/quickReplies'
import type { Office } from '../office'
import type { StoredFile } from './sampleFiles'

type Content = string | FastReplyContents[keyof FastReplyContents]
/** A text with the quick buttons below it, or with the keys that fetch it. */
type Reply = [
  title: string,
  kind: FastReplyKind,
  content: Content,
  more?: { buttons?: number[]; hotkeys?: string },
]
type Groups = Record<string, Reply[]>

type Button = Omit<QuickButton, 'id' | 'seq'>

const SPACE = 100_000

const quickButtons = (picture: string): Button[] => [
  {
    title: '查物流',
    remark: '客人直接问物流进度',
    style_color: '#0fcda3',
    style_type: 0,
    acttype: 'send',
    content: '<p>帮我查一下物流到哪里了</p>',
  },
  {
    title: '去商城看看',
    remark: '商城首页',
    style_color: '#21ba46',
    style_type: 1,
    acttype: 'link',
    content: 'https://shop.qingchuan.test',
  },
  {
    title: '电话联系',
    remark: '服务时间 9:00–21:00',
    style_color: '#6435c9',
    style_type: 0,
    acttype: 'call',
    content: '400-800-1234',
  },
  {
    title: '复制优惠码',
    remark: '满 2000 减 200',
    style_color: '#ff7f2a',
    style_type: 1,
    acttype: 'copy',
    content: 'QINGCHUAN200',
  },
  {
    title: '看实拍图',
    remark: '双人沙发',
    style_color: '#767676',
    style_type: 0,
    acttype: 'layer',
    content: picture,
  },
]

function companyReplies(files: Map<string, StoredFile>): Groups {
  const sofa = files.get('sofa')!
  const manual = [...files.values()].find(({ url }) => url.endsWith('.txt'))!
  const voice = [...files.values()].find(({ playlength }) => playlength > 0)
  return {
    物流: [
      [
        '明天 18 点前送达',
        0,
        '您好，您的订单明天 18 点前送达，快递员会提前短信通知您。',
        { buttons: [0, 2] },
      ],
      ['查一下物流进度', 0, '好的，我帮您查一下物流进度，请稍等～'],
      ['偏远地区会晚 1–2 天', 0, '您所在的地区配送会晚 1–2 天，到货前我们会再次联系您。'],
    ],
    产品: [
      [
        '双人沙发介绍',
        1,
        '<p><strong>双人沙发 1.5 米</strong></p><ul><li>可拆洗布套，四色可选</li><li>实木框架，质保三年</li></ul>',
        { buttons: [1, 3] },
      ],
      [
        '双人沙发实拍',
        2,
        { url: sofa.url, thumburl: sofa.url, filename: '双人沙发.png', length: sofa.length },
      ],
      [
        '橡木餐桌安装说明',
        3,
        {
          url: manual.url,
          name: '橡木餐桌安装说明.txt',
          savename: manual.url.split('/').pop()!,
          length: manual.length,
        },
      ],
      [
        '小户型专场',
        4,
        {
          linkurl: 'https://shop.qingchuan.example/small',
          imgurl: files.get('table')!.url,
          title: '小户型专场',
          description: '60 平以内的 8 套搭配，满 2000 减 200',
        },
      ],
      ...(voice ? [['语音问候', 5, { ...voice, content: '问候.wav' }] as Reply] : []),
    ],
    售后: [
      ['七天内可以无理由退换', 0, '签收后七天内，不影响二次销售的商品可以无理由退换。'],
      ['退款 3 个工作日内原路返回', 0, '退款已经提交，3 个工作日内会原路返回，请您留意。'],
    ],
  }
}

const ownReplies: Groups = {
  常用: [
    ['开场白', 0, '您好，我是家居顾问，很高兴为您服务！', { hotkeys: 'Ctrl+Alt+H' }],
    ['稍等', 0, '请您稍等，我马上帮您确认。', { hotkeys: 'Ctrl+Alt+D' }],
    ['结束语', 0, '感谢您的咨询，祝您生活愉快～'],
  ],
}

/** Prepared answers of every kind for the company, and a few of their own for the agents who greet the most. */
export function addQuickReplies(office: Office, files: Map<string, StoredFile>): void {
  const { store } = office
  const { query } = store
  const stored = (content: Content) => (typeof content === 'string' ? content : JSON.stringify(content))

  const buttons = quickButtons(files.get('sofa')!.url).map((button, index) => {
    const row = { ...button, content: stored(button.content), seq: (index + 1) * SPACE }
    const { remark: _remark, seq: _seq, ...copy } = row
    return { id: store.run(query.insertInto('quick_buttons').values(row)).id, ...copy }
  })

  const add = (ownerid: number, groups: Groups) =>
    Object.entries(groups).forEach(([name, replies], place) => {
      const group = { name, op: ownerid, seq: (place + 1) * SPACE }
      const groupid = store.run(query.insertInto('reply_groups').values(group)).id
      replies.forEach(([title, contenttype, content, more = {}], index) => {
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

  add(0, companyReplies(files))
  for (const name of ['admin', '林晓'])
    add(store.first(query.selectFrom('agents').select('id').where('operatorname', '=', name))!.id, ownReplies)
}
