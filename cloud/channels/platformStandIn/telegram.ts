import { createHash } from 'node:crypto'

/**
 * What Telegram tells of the bot with a token. The part before the colon names the bot, the rest can be renewed. The
 * stand-in knows none, so it makes the same one of the same name.
 */
export function botOf(token: string): { appid: string; appname: string } {
  const [name = ''] = token.split(':')
  const code = createHash('sha256').update(name).digest('hex').slice(0, 8)
  return { appid: `qvt_${code}_bot`, appname: `Bot ${code.slice(0, 4).toUpperCase()}` }
}
