/*
 * Writes the ready-made dialogue flows in the language asked for, and gives them out as a list or
 * one at a time as a drawing. Both ways build the whole array anew from the texts of that
 * language, so an entry has the same place, and with it the same id, in all languages. The list
 * leaves the flow out and turns the picture into an icon path; the drawing passes the flow alone
 * to writeDialogue.
 */
import type { FlowTemplate } from '@/contract/flows/records'
import { chipMarkup } from '@/contract/flows/chipMarkup'
import type { WrittenFlow } from '../flows/written'
import { ask, askName, askPhone, offer, onWeekdays, say, start, toAgents } from './nodes'
import { pathOf, type TemplatePicture } from './pictures'
import { textsIn, type Texts } from './texts'
import { writeDialogue } from './write'

/**
 * Has no id or icon of its own, because both are worked out when templates are listed: the id from
 * the place, the icon from the picture.
 */
interface Template extends Omit<FlowTemplate, 'id' | 'icon'> {
  picture: TemplatePicture
  flow: WrittenFlow
}

/**
 * Puts a chip for the field 'name' where the text has {0}. Only the first {0} is replaced, and a
 * text without one comes back as it is.
 */
const withName = (text: string, { name_field }: Texts) =>
  text.replace('{0}', chipMarkup({ type: 'qvt-field', id: 'name', name: name_field }))

/**
 * In a flow the keys name the nodes, and a next or otherwise refers to such a key: in the first
 * template 'name' leads to 'phone' and that to 'thanks', where it ends. New templates belong at
 * the end, since one put in between would shift the ids of those after it.
 */
const written = (text: Texts): Template[] => [
  {
    group: 'leads',
    groupname: text.scene_leads,
    name: text.contact_title,
    describe: text.contact_about,
    picture: 'contact',
    flow: {
      start: start('name'),
      name: askName(text.ask_name, 'phone'),
      phone: askPhone(text.ask_phone, { again: text.phone_again, next: 'thanks' }),
      thanks: say(withName(text.contact_thanks, text)),
    },
  },
  {
    group: 'leads',
    groupname: text.scene_leads,
    name: text.mail_title,
    describe: text.mail_about,
    picture: 'mail',
    flow: {
      start: start('mail'),
      mail: ask(text.mail_ask, {
        storagefield: 'email',
        pattern: String.raw`[^\s@]+@[^\s@]+\.[^\s@]+`,
        again: text.mail_again,
        next: 'thanks',
        otherwise: 'moment',
      }),
      thanks: say(text.mail_thanks),
      moment: say(text.to_agent, 'agent'),
      agent: toAgents,
    },
  },
  {
    group: 'reception',
    groupname: text.scene_reception,
    name: text.ways_title,
    describe: text.ways_about,
    picture: 'ways',
    flow: {
      start: start('hello'),
      hello: offer(text.ways_hello, [
        [text.ways_product, 'product'],
        [text.ways_order, 'phone'],
        [text.ways_other, 'moment'],
      ]),
      product: say(text.ways_product_reply),
      phone: askPhone(text.ways_order_phone, { again: text.phone_again, next: 'moment' }),
      moment: say(text.to_agent, 'agent'),
      agent: toAgents,
    },
  },
  {
    group: 'reception',
    groupname: text.scene_reception,
    name: text.hours_title,
    describe: text.hours_about,
    picture: 'hours',
    flow: {
      start: start('hours'),
      hours: onWeekdays(text.hours_open, '09:00 ~ 18:00', ['moment', 'phone']),
      moment: say(text.to_agent, 'agent'),
      agent: toAgents,
      phone: askPhone(text.hours_closed, { again: text.phone_again, next: 'thanks' }),
      // Somebody has to see to the promise: without colleagues it becomes a left message.
      thanks: say(text.hours_thanks, 'agent'),
    },
  },
  {
    group: 'service',
    groupname: text.scene_service,
    name: text.complaint_title,
    describe: text.complaint_about,
    picture: 'complaint',
    flow: {
      start: start('hello'),
      hello: offer(text.complaint_hello, [
        [text.complaint_product, 'story'],
        [text.complaint_delivery, 'story'],
        [text.complaint_service, 'story'],
      ]),
      // Told in the conversation; a company that wants it elsewhere chooses where.
      story: ask(text.complaint_story, { next: 'phone' }),
      phone: askPhone(text.ask_phone, { again: text.phone_again, next: 'noted' }),
      noted: say(text.complaint_noted, 'agent'),
      agent: toAgents,
    },
  },
]

/** What a new dialogue flow can begin with; templates are known by their place. */
export const listTemplates = (lng: string): FlowTemplate[] =>
  written(textsIn(lng)).map(({ flow: _flow, picture, ...template }, place) => ({
    id: place + 1,
    ...template,
    icon: pathOf(picture),
  }))

/** The drawing of a template; empty for one that isn't there. */
export function drawTemplate(id: number, lng: string): string {
  // Ids begin at 1 and places at 0, so id 1 takes the first entry. Id 0 or one beyond the last
  // finds undefined, which becomes the empty text below.
  const template = written(textsIn(lng))[id - 1]
  // Only flow_info is handed out; the flow_data written along with it is dropped here.
  return template ? writeDialogue(template.flow, lng).flow_info : ''
}
