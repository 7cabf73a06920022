import { codeAndFields, codeOnly } from '../answers'
import { later } from '../operation'

export const hostWxShop = {
  wxShopGet: later.called(codeAndFields(1)),
  wxShopBind: later.called(codeAndFields(1)),
  wxShopBindSecret: later.called(codeOnly(1)),
  wxShopDel: later.called(codeOnly(1)),
}
