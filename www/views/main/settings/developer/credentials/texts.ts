/*
 * Builds the texts for the API key and webhook pages. Both take the common ones from `shared`,
 * which reads the same keys from whichever language table it is given, and then add their own
 * wording under matching names, so one component can show either page.
 */
import { APIs_MultiLang } from '@/www/i18n/main/settings/developer/apis'
import { Webhooks_MultiLang } from '@/www/i18n/main/settings/developer/webhooks'

/** The texts that both pages have, each in its own table under the same keys. */
const shared = (getLngStr: typeof APIs_MultiLang.getLngStr | typeof Webhooks_MultiLang.getLngStr) => ({
  title: getLngStr('title'),
  name: getLngStr('appname'),
  description: getLngStr('hstring2343'),
  nameMissing: getLngStr('tip_1'),
  made: getLngStr('hstring2346'),
  key: getLngStr('hstring2336'),
  on: getLngStr('state_on'),
  off: getLngStr('state_off'),
  view: getLngStr('hstring2337_1'),
  // A function, because the name of the record is put into the text only when its view is opened.
  viewTitle: (name: string) => getLngStr('hstring2337', name),
  reset: getLngStr('hstring2338'),
  resetQuestion: getLngStr('hstring2339'),
  resetDone: getLngStr('hstring2340'),
  deleteQuestion: getLngStr('del_tip'),
})

/**
 * Called for each use instead of being a constant, so the texts aren't read before their table is
 * loaded.
 */
export const apiKeyTexts = () => ({
  ...shared(APIs_MultiLang.getLngStr),
  about: `${APIs_MultiLang.getLngStr('hstring2328')}\n${APIs_MultiLang.getLngStr('unused_yet')}`,
  add: APIs_MultiLang.getLngStr('hstring2330'),
  edit: APIs_MultiLang.getLngStr('hstring2342'),
  warning: APIs_MultiLang.getLngStr('hstring2335'),
})

export const webhookTexts = () => ({
  ...shared(Webhooks_MultiLang.getLngStr),
  about: Webhooks_MultiLang.getLngStr('hstring2350'),
  add: Webhooks_MultiLang.getLngStr('hstring2349'),
  edit: Webhooks_MultiLang.getLngStr('hstring2361'),
  warning: Webhooks_MultiLang.getLngStr('hstring2378'),
})

/**
 * Taken from the API key texts; the webhook texts fit it only while both builders return the same
 * names.
 */
export type CredentialTexts = ReturnType<typeof apiKeyTexts>
