import type { Office } from '../office'
import type { Words } from '@/cloud/ground/sampleCompany/words'

/** What somebody keeps on the platforms before the company serves it. */
const names = {
  橡木生活服务号: 'Oak & Linen Service',
  橡木生活志: 'Oak & Linen Journal',
  橡木会员俱乐部: 'Oak & Linen Club',
  橡木商城: 'Oak & Linen Shop',
  橡木预约: 'Oak & Linen Bookings',
  橡木家居: 'Oak & Linen',
  橡木小店: 'Oak & Linen Mini Store',
  橡木生活: 'Oak & Linen Living',
  橡木家居旗舰店: 'Oak & Linen Flagship Store',
  橡木好物: 'Oak & Linen Finds',
  橡木软装搭配: 'Oak & Linen Styling',
}

/** Those accounts have names that the company can read. */
export function nameOwnedAccounts({ store }: Office, t: Words): void {
  const rename = store.statement('UPDATE platform_accounts SET appname = ? WHERE appname = ?')
  for (const [cn, en] of Object.entries(names)) rename.run(t(cn, en), cn)
}
