/*
 * Adds pictures or videos that an official account has at WeChat to its material library, one job
 * for each type. It only adds: what the library already has is neither changed nor removed.
 */
import { accessway } from '@/contract/enums'
import { materialType } from '@/contract/materials'
import { accountOf } from '../accounts/accounts'
import { job } from '@/cloud/ground/jobs'
import { wechatMediaOf } from '../platformStandIn/wechatMedia'
import { addMaterial } from './library'

/** Takes over what the account has on WeChat and its library lacks. */
const copying = (name: string, type: number) =>
  job<{ appid: string }>({
    name,
    async work(office, { appid }) {
      const { store, hub, address } = office
      // Fetched before the write starts. The account may be unbound during this wait, so it is
      // checked again inside.
      const held = await wechatMediaOf(office, appid, type)
      store.write(() => {
        // Unbound meanwhile.
        if (!accountOf(store, accessway.mp, appid)) return
        const known = store.statement(
          'SELECT 1 FROM materials WHERE channel = ? AND appid = ? AND mediaid = ?',
        )
        for (const { mediaid, title, filename } of held) {
          // Media are recognised by their mediaid, so running the job again adds nothing twice.
          if (known.get(accessway.mp, appid, mediaid)) continue
          const file = { url: `${address}files/${filename}`, content: filename }
          const library = { channel: accessway.mp, appid, type }
          addMaterial(office, 0, library, { title, groupid: 0, mediaid, ...file })
        }
        hub.toEveryone('JSChannels.materialsChanged', appid)
      })
    },
  })

export const copyPictures = copying('MPMediaImgSync', materialType.picture)
export const copyVideos = copying('MPMediaVideoSync', materialType.video)
