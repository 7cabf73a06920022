import type { MenuModel, WechatAct, WechatButton } from '@/contract/officialMenus'
import { publish } from '../officialMenus/menus'
import type { Office } from '../office'
import { sampleAccounts } from './accounts'
import type { StoredFile } from './sampleFiles'

const { appid } = sampleAccounts.mp

const menu = { 选家具: ['当季新品'], 送装售后: ['查询物流', '预约安装', '退换货'] }
const text = (cont: string) => ({ contenttype: '0', cont })

/** The menu of the sample company's official account, and the name under which its followers hear from an agent. */
export function addOfficialMenus(office: Office, files: Map<string, StoredFile>): void {
  const sofa = files.get('sofa')!.url
  const answers: Record<string, object[]> = {
    当季新品: [
      text('奶油风布艺沙发到店了，三种颜色，两周内送到。'),
      { contenttype: '1', cont: JSON.stringify({ id: '', url: sofa, mediaid: '', title: '双人沙发' }) },
    ],
    查询物流: [text('请把订单号发给我们，马上为您查。')],
    预约安装: [text('您好，安装师傅会在送货当天联系您，一般 2 小时内装好。')],
    退换货: [text('签收后 7 天内可以无理由退换，定制尺寸除外。')],
  }
  const models: MenuModel[] = []
  const item = (name: string, level: 1 | 2, pid: number) =>
    ({ appid, menutype: 0, level, name, m_type: '0', m_event: 1, pid }) as const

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
  const button = Object.entries(menu).map(([name, names], place): WechatButton => {
    models.push({ ...item(name, 1, 0), menucontent: '' })
    return { name, sub_button: names.map((sub) => act(sub, place)) }
  })
  const shop = 'https://www.example.com'
  models.push({ ...item('官网', 1, 0), m_type: '1', m_event: 2, content: shop, keystr: '', menucontent: '' })
  button.push({ type: 'view', name: '官网', url: shop })
  publish(office, { appid, definitions: [{ button }], models })

  office.store
    .statement(
      `INSERT INTO official_staff (appid, nickname, picture, agentid)
       SELECT ?, '晴川小林', ?, id FROM agents WHERE operatorname = '林晓'`,
    )
    .run(appid, sofa.split('/').at(-1))
}
