import { api, publish } from '@/www/common/requests/api'
import { JSConfig } from '@/www/shared/config/config'
import { showDone, showFailed } from '@/www/shared/prompts'

/** Lets the agent keep a stored sound under its title. */
export function downloadSound(name: string, title: string): void {
  const { ServerURL, AccountID } = JSConfig
  const url = `${ServerURL}Account/${AccountID}/material/voice/${name}`
  api.send('hostMain', 'downLoad', { url, name: title }, 'JSWeChatOAAudio.downLoadSuccess')
}

/** The library of sounds, as the host calls it by name. */
publish('JSWeChatOAAudio', {
  downLoadSuccess: (code: number) => (Number(code) === 0 ? showDone() : showFailed()),
})
