import { withBareLetters } from '@/contract/text/accents'
import type { Store } from '@/cloud/ground/store/store'
import { matching } from '@/cloud/ground/store/words'

/** The search for words in texts of customers, `{name phone}` say, in any case and with or without accents. */
export const customersWith = (store: Store, texts: string, words: string): string | undefined =>
  matching(store, 'customer_search', texts, withBareLetters(words))
