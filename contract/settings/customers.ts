import { asText, choice, flag, list, maybe, number, record, text, idNumber } from './forms'
import { setting, withRight } from './setting'

const field = (seq: number, key: string, name: string) => ({
  field: key,
  name,
  desc: '',
  type: 0 as const,
  display: 1 as const,
  kind: 0 as const,
  seq,
  fdata: '',
})

/** What the company knows of its customers, and who gets new ones. */
export const customers = withRight('k53', {
  customerfields: setting(
    list(
      record({
        field: text(64, 1),
        name: text(1_000),
        desc: maybe(text(10_000)),
        /** 0 from the beginning, 1 the company's own. */
        type: flag,
        display: flag,
        /** 0 text, 1 number, 2 time, 3 one of several choices, 4 some of them. */
        kind: choice(0, 1, 2, 3, 4),
        seq: number,
        /** The choices as JSON text. */
        fdata: maybe(text(100_000)),
      }),
    ),
    [
      field(1, 'name', '姓名'),
      field(2, 'phone', '电话'),
      field(3, 'email', '邮箱'),
      field(4, 'qq', 'QQ'),
      field(5, 'weixin', '微信'),
      field(6, 'address', '地址'),
      field(7, 'remark', '备注'),
    ],
    { open: true },
  ),
  /** Contact data in visitors' messages makes them leads. */
  customerccenable: setting(flag, 0),
  /** A lead goes to whoever serves the visitor, or did last. */
  customerallotprotect: setting(flag, 0),
  /** The other leads go to the agents of `customerallotops`: 0 by turns, 1 at random. */
  customerallottype: setting(flag, 0),
  customerallotops: setting(list(record({ oid: asText(idNumber) })), []),
})
