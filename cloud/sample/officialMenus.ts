/*
 * Builds a menu in two forms at once and publishes them together: the buttons as WeChat takes
 * them, and the models that hold the replies. `addOfficialMenus` walks through the labels of
 * `menu`, and `act` creates both halves of each entry so that they share a key. Afterwards it
 * links one agent to the account under a public nickname. The labels double as lookup keys, so
 * they have to match between `menu` and `answers`.
 */
import type { MenuModel, WechatAct, WechatButton } from '@/contract/officialMenus'
import { publish } from '@/cloud/platforms/officialMenus/menus'
import type { Office } from '../office'
import { sampleAccounts } from './accounts'
import type { StoredFile } from './sampleFiles'
import type { Words } from '@/cloud/ground/sampleCompany/words'

const { appid } = sampleAccounts.mp

/**
 * Top labels with the entries below them. Each entry needs an answer under the same text in either
 * language, or its model is left without content.
 */
const menu = (t: Words) => ({
  [t('选家具', 'Shop')]: [t('当季新品', 'New arrivals')],
  [t('送装售后', 'Service')]: [t('查询物流', 'Track my order'), t('预约安装', 'Book assembly'), t.returns],
})
const text = (cont: string) => ({ contenttype: '0', cont })

/** The menu of the sample company's official account, and the name under which its followers hear from an agent. */
export function addOfficialMenus(office: Office, t: Words, files: Map<string, StoredFile>): void {
  const sofa = files.get('sofa')!.url
  const answers: Record<string, object[]> = {
    [t('当季新品', 'New arrivals')]: [
      text(
        t(
          '奶油风布艺沙发到店了，三种颜色，两周内送到。',
          'Our new cream fabric sofa is here, in three colors and at your door within two weeks.',
        ),
      ),
      {
        contenttype: '1',
        cont: JSON.stringify({ id: '', url: sofa, mediaid: '', title: t('双人沙发', 'Loveseat') }),
      },
    ],
    [t('查询物流', 'Track my order')]: [
      text(t('请把订单号发给我们，马上为您查。', 'Send us your order number and we will check right away.')),
    ],
    [t('预约安装', 'Book assembly')]: [
      text(
        t(
          '您好，安装师傅会在送货当天联系您，一般 2 小时内装好。',
          'Our technician calls you on the day of delivery. Assembly usually takes less than 2 hours.',
        ),
      ),
    ],
    [t.returns]: [
      text(
        t(
          '签收后 7 天内可以无理由退换，定制尺寸除外。',
          'You have 7 days after delivery to return or exchange it, except for custom sizes.',
        ),
      ),
    ],
  }
  const models: MenuModel[] = []
  // Fields common to all models. Whoever spreads this can override them afterwards, as the website
  // entry does.
  const item = (name: string, level: 1 | 2, pid: number) =>
    ({ appid, menutype: 0, level, name, m_type: '0', m_event: 1, pid }) as const

  // Adds the model and returns its button. `keystr` appears in both, which ties a click to its
  // reply.
  const act = (name: string, pid: number): WechatAct => {
    const keystr = `sample-${name}`
    models.push({
      ...item(name, 2, pid),
      content: JSON.stringify(answers[name]),
      replytype: '0',
      keystr,
    })
    return { type: 'click', name, key: keystr }
  }
  // `place` is the parent's position, not a database id: entries under the first label get `pid`
  // 0, those under the second get 1.
  const button = Object.entries(menu(t)).map(([name, names], place): WechatButton => {
    // The parent goes in before its entries, because `act` runs only in the next statement.
    models.push({ ...item(name, 1, 0), menucontent: '' })
    return { name, sub_button: names.map((sub) => act(sub, place)) }
  })
  const shop = 'https://www.example.com'
  models.push({
    ...item(t('官网', 'Website'), 1, 0),
    m_type: '1',
    m_event: 2,
    content: shop,
    keystr: '',
    menucontent: '',
  })
  button.push({ type: 'view', name: t('官网', 'Website'), url: shop })
  publish(office, { appid, definitions: [{ button }], models })

  // Selecting from `agents` looks up the id within the insert, and adds no row if nobody has that
  // name. The picture is stored as the last part of the sofa's address, not the full one.
  office.store
    .statement(
      `INSERT INTO official_staff (appid, nickname, picture, agentid)
       SELECT ?, ?, ?, id FROM agents WHERE operatorname = ?`,
    )
    .run(appid, t('晴川小林', 'Lucy at Clearbrook'), sofa.split('/').at(-1), t.lin)
}
