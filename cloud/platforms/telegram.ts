import { createHash } from 'node:crypto'

/** What Telegram tells of the bot with a token. The stand-in knows none, so it makes the same one of the same token. */
export function botOf(token: string): { appid: string; appname: string } {
  const code = createHash('sha256').update(token).digest('hex').slice(0, 8)
  return { appid: `qvt_${code}_bot`, appname: `Bot ${code.slice(0, 4).toUpperCase()}` }
}
