/** A page of the company's own, shown beside a conversation, a customer or a leave message. */
export interface DataAccessPage {
  id: number
  title: string
  url: string
  /** Codes of the screens that show it: 1 conversation, 2 history, 3 customer, 4 work order, 5 leave message. */
  modules: number[]
  /** Names of the facts that its address gets. */
  params: string[]
  /** 1 shown, 0 kept but hidden. */
  state: 0 | 1
}
