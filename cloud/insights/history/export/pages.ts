/*
 * Builds the HTML of an export as strings: a page for each conversation, with its facts above its
 * messages, and an index that links to them. The facts come from the same columns as the workbook,
 * so both kinds of export tell the same. The caller makes the conversation pages first, collects a
 * row from entry for each, and hands the rows to index at the end.
 */
import { programLanguages, type ProgramLanguage } from '@/contract/programLanguages'
import type { HistorySession } from '@/contract/history'
import type { Message } from '@/contract/message'
import { timeText } from '@/contract/text/timeText'
import { cellText } from '@/programs/writeWorkbook'
import { escaped, type messageWriter } from './messagePage'
import type { Names } from './names'
import type { TextOf } from '@/cloud/language/languages/exportTexts'
import { columnsFor, nameOf } from './workbook'

/**
 * Stands inside each page, so that a page needs no second file for its looks. The pre-line on dd
 * keeps the line breaks of values that hold several lines, such as leads.
 */
const STYLE = `body{margin:0;background:#f5f7f7;color:#1f2329;font:14px/22px 'PingFang SC','Microsoft YaHei','Noto Sans CJK SC','Noto Sans',system-ui,sans-serif}
main{max-width:860px;margin:0 auto;padding:24px}h1{font-size:20px}a{color:#0b8276}
table{width:100%;border-collapse:collapse;background:#fff}th,td{padding:8px 10px;border-bottom:1px solid #e4e8e8;text-align:start}
dl{display:grid;grid-template-columns:max-content 1fr;gap:2px 16px;padding:16px;background:#fff;border-radius:10px;overflow-wrap:anywhere}
dt,small,.event{color:#646a73}dd{margin:0;white-space:pre-line}.event{text-align:center;font-size:12px}
.theirs,.ours{display:grid;justify-items:start;margin:12px 0}.ours{justify-items:end}
.said{max-width:70%;padding:8px 12px;border-radius:10px;background:#fff;overflow-wrap:anywhere;white-space:pre-wrap}.ours .said{background:#cdebe6}.note .said{background:#fef1d3}
img,video{max-width:320px;max-height:320px;border-radius:6px}`

/**
 * Only the title is escaped here. The body goes in as it is, so whoever calls must have escaped
 * what it holds. The policy in the head keeps the browser from running scripts in the page.
 */
export function pageOf(lng: ProgramLanguage, title: string, body: string): string {
  return `<!doctype html><html lang="${programLanguages[lng]}"><head><meta charset="utf-8">
<meta name="viewport" content="width=device-width"><meta http-equiv="Content-Security-Policy" content="script-src 'none'">
<title>${escaped(title)}</title><style>${STYLE}</style></head><body><main>${body}</main></body></html>`
}

/** Writes the pages of one export: one for each conversation, and one that leads to them. */
export function pageWriter(lng: ProgramLanguage, text: TextOf, names: Names) {
  const columns = columnsFor(text, names)

  return {
    conversation(
      session: HistorySession,
      messages: readonly Message[],
      write: ReturnType<typeof messageWriter>,
    ): string {
      const name = nameOf(session, text)
      // The filter looks at the text of a cell, not at its raw value, so a fact is left out only
      // when there would be nothing to read.
      const facts = columns
        .map(({ title, value }) => [title, cellText(value(session))] as const)
        .filter(([, value]) => value)
        .map(([title, value]) => `<dt>${escaped(title)}</dt><dd>${escaped(value)}</dd>`)
      const { accessway } = session
      // The messages are already cut down to what the viewer may read. Each call gets the whole
      // list too, because a reply quotes the message it answers.
      const said = messages.map((message) =>
        write(message, {
          visitor: name,
          accessway,
          time: timeText(new Date(message.createtime)),
          among: messages,
        }),
      )
      return pageOf(lng, name, `<h1>${escaped(name)}</h1><dl>${facts.join('')}</dl>${said.join('\n')}`)
    },

    // The address goes into the link unescaped, so it must be a path the program made itself, such
    // as conversations/00001.html. Without a firstchatoid the cell stays empty, as names.agent
    // would answer with the system's name.
    entry: (session: HistorySession, address: string): string =>
      `<tr><td><a href="${address}">${escaped(nameOf(session, text))}</a></td>
<td>${timeText(new Date(session.createtime))}</td><td>${escaped(names.channel(session))}</td>
<td>${escaped(session.firstchatoid ? names.agent(session.firstchatoid) : '')}</td><td>${escaped(session.ssum)}</td></tr>`,

    // The headings must keep the order of the cells in entry: name, time, channel, agent, summary.
    index(entries: readonly string[]): string {
      const heads = (['lbl_name', 'accesstime', 'channel', 'chatoperators', 'chatssum'] as const).map(
        (key) => `<th>${escaped(text(key))}</th>`,
      )
      const title = text('title')
      return pageOf(
        lng,
        title,
        `<h1>${escaped(title)}</h1><table><tr>${heads.join('')}</tr>${entries.join('\n')}</table>`,
      )
    },
  }
}
