import { asText, flag, idNumber, list, maybe, record, text, whole } from './forms'
import { setting, withRight } from './setting'

const addresses = list(record({ ipstart: text(15, 7), ipend: text(15, 7) }))

/** The card that agents hand out in the company's name. */
const card = withRight('k50', {
  enterprisescard: setting(
    record({
      avatar: maybe(text(4_000)),
      name: maybe(text(200)),
      mobile: maybe(text(50)),
      tel: maybe(text(50)),
      email: maybe(text(200)),
      qq: maybe(text(50)),
      weixin: maybe(text(200)),
      signature: maybe(text(200)),
    }),
    { avatar: '', name: '', mobile: '', tel: '', email: '', qq: '', weixin: '', signature: '' },
  ),
})

/** Pages of the company's own beside conversations and customers. */
const docking = withRight('k51', {
  dasecretenable: setting(flag, 0),
  /** The key by which such a page knows the workbench, sealed. */
  dasecret: setting(text(1_000), '', { plain: true, fixed: true }),
  dapages: setting(
    list(
      record({
        id: idNumber,
        title: text(200, 1),
        url: text(4_000, 1),
        modules: list(whole(1, 5), 5),
        params: list(text(64), 100),
        state: flag,
      }),
      10,
    ),
    [],
  ),
})

/** Where the providers of group bots take what is pushed. */
const groupBots = {
  webhookaddresses: setting(
    record({ dingding: text(200, 1), qiwei: text(200, 1), feishu: text(200, 1) }),
    {
      dingding: 'https://oapi.dingtalk.com',
      qiwei: 'https://qyapi.weixin.qq.com',
      feishu: 'https://open.feishu.cn',
    },
    { open: true },
  ),
}

const workOrders = withRight('k54', {
  /** Without `allow`, a customer gets one work order within that many hours. */
  worepeat: setting(record({ allow: flag, hours: asText(whole(1, 10_000)) }), { allow: 0, hours: 24 }),
  /** With `allow`, a work order is escalated once within that many minutes. */
  woreminder: setting(record({ allow: flag, minutes: asText(whole(1, 10_000)) }), { allow: 0, minutes: 120 }),
})

const security = withRight('k56', {
  /** From where the agents of some roles may sign in. */
  loginlimit: setting(
    record({
      enable: flag,
      roles: list(idNumber),
      areas: list(text(100, 1)),
      trustips: addresses,
      untrustips: addresses,
    }),
    { enable: 0, roles: [], areas: [], trustips: [], untrustips: [] },
  ),
  /** On whose pages visitors may open a conversation. */
  dwhitelist: setting(record({ enable: flag, domains: list(text(50, 1), 50) }), { enable: 0, domains: [] }),
})

export const company = { ...card, ...docking, ...groupBots, ...workOrders, ...security }
