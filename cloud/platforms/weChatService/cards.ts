/*
 * Keeps the cards of an enterprise's members: lists them by page and adds, changes or deletes one.
 * Whatever writes goes through one helper, which checks the account, runs the statement and tells
 * of the changed list, all within one write. Statements for a given card name both its id and its
 * appid, so a card of another firm counts as not found.
 */
import { accessway } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import type { ServiceCard } from '@/contract/weChatService'
import { answers } from '../../area'
import { accountOf } from '@/cloud/channels/accounts/accounts'
import type { Desk } from '../../office'
import { tellChanged } from '@/cloud/ground/settings/changedLists'

/** A change to the cards of an enterprise; it fails where it finds none to change. */
function change(desk: Desk, appid: string, run: () => { changes: number }): void {
  // The statement comes as a function, so that it runs only after the account was found.
  const { store } = desk
  store.write(() => {
    if (!accountOf(store, accessway.wxkefu, appid)) throw new ServiceError('appid_error')
    if (!run().changes) throw new ServiceError('data_error')
    tellChanged(desk, 'serviceCards')
  })
}

/** The members who have a card for customers of WeChat's customer service; nothing sends these yet. */
export const cardAnswers = answers('hostWxKeFu', {
  wxKeFuGetCard({ store }, { appid, name, page, size }) {
    if (!accountOf(store, accessway.wxkefu, appid)) throw new ServiceError('appid_error')
    // With instr, unlike LIKE, % and _ are ordinary characters: 'qing_' finds 'Qing_1', while '%'
    // finds only names or ids that contain it.
    const found = `FROM service_cards WHERE appid = @appid
      AND (instr(lower(name), lower(@name)) > 0 OR instr(lower(userid), lower(@name)) > 0)`
    const asked = { appid, name }
    const { count } = store.statement(`SELECT count(*) AS count ${found}`).get(asked) as { count: number }
    const list = store
      .statement(
        `SELECT id, name, userid, avatar, createtime ${found} ORDER BY id DESC LIMIT @size OFFSET @from`,
      )
      .all({ ...asked, size, from: (page - 1) * size }) as ServiceCard[]
    // The count is of all matches, not of this page; page 3 of size 20 skips 40 rows.
    return { Item1: count, Item2: list, page, size }
  },

  wxKeFuAddCard(desk, card) {
    const { store, clock } = desk
    const createtime = clock.now().getTime()
    change(desk, card.appid, () =>
      store.run(store.query.insertInto('service_cards').values({ ...card, createtime })),
    )
  },

  // The appid is taken out of the fields to set, so an update can't move a card to another firm.
  wxKeFuUpdCard(desk, { appid, id, ...fields }) {
    const { store } = desk
    const changed = store.query.updateTable('service_cards').set(fields)
    change(desk, appid, () => store.run(changed.where('id', '=', id).where('appid', '=', appid)))
  },

  wxKeFuDelCard(desk, { appid, id }) {
    const { store } = desk
    change(desk, appid, () =>
      store.statement('DELETE FROM service_cards WHERE id = ? AND appid = ?').run(id, appid),
    )
  },
})
