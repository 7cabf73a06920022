import { withBareLetters } from '@/contract/text/accents'
import type { Store } from '../store/store'
import { matching } from '../store/words'

/** The search for words in texts of customers, `{name phone}` say, in any case and with or without accents. */
export const customersWith = (store: Store, texts: string, words: string): string | undefined =>
  matching(store, 'customer_search', texts, withBareLetters(words))
