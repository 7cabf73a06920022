import { GREY, type FlowDocument } from '@/contract/flows/document'
import { Main_MultiLang } from '@/www/i18n/main'
import { DialogueFlow_MultiLang } from '@/www/i18n/main/AIRobot/dialogueFlow'
import { api } from '@/www/common/requests/api'
import { flowRefusal, type FlowSource } from '@/www/shared/flow/openFlow'
import { drafts } from './flows'
import { flowKinds, flowPalette } from './kinds'

const { getLngStr } = DialogueFlow_MultiLang

/** A flow begins with its start alone. */
const blank = (): FlowDocument => ({
  cells: [
    {
      id: 'e95be1bc-0215-43cc-b945-8e77aa0711a3',
      shape: 'custom-html',
      view: 'html-view',
      position: { x: 310, y: 30 },
      size: { width: 190, height: 48 },
      zIndex: 1,
      data: { id: 'startNode-template', title: getLngStr('kind_start'), type: 'start' },
      ports: {
        groups: {
          right: {
            position: 'absolute',
            attrs: { circle: { r: 4, magnet: true, stroke: GREY, strokeWidth: 2, fill: '#fff' } },
            zIndex: 100,
          },
        },
        items: [
          {
            group: 'right',
            id: 'right-start-node-152574b9-2218-4922-8de2-7ac1f242109b',
            args: { x: '100%', y: '25' },
          },
        ],
      },
    },
  ],
})

/** Where the designer of dialogue flows gets them and puts them; `askName` is the screen's own. */
export const flowSource = (askName: FlowSource['askName']): FlowSource => ({
  kinds: flowKinds(),
  palette: flowPalette(),
  drafts,
  blank,
  askName,

  async load(id) {
    const { error_code, data } = await api.invoke('hostRobotFlow', 'post flow/get', { id })
    return error_code === 0 ? data : undefined
  },

  async loadTemplate(id) {
    const { lng } = Main_MultiLang
    const { error_code, data } = await api.invoke('hostRobotFlow', 'post templet/get', { id, lng })
    return error_code === 0 ? data : undefined
  },

  check(drawing) {
    const start = [...drawing.nodes.values()].find(({ data }) => data.type === 'start')
    if (start && drawing.edgeFrom(start.id)) return undefined
    return { text: getLngStr('start_open'), node: start?.id ?? '' }
  },

  async save({ id, name, ...drawn }) {
    const { error_code, data } = id
      ? await api.invoke('hostRobotFlow', 'post flow/update', { id, ...drawn })
      : await api.invoke('hostRobotFlow', 'post flow/add', { name, ...drawn })
    if (error_code === 0) return { id: id || data!.id }
    return flowRefusal(id, error_code, getLngStr('new_name_taken'))
  },
})
