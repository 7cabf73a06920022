import { readSetting, saveSetting } from '@/cloud/ground/settings/records'
import { listen } from './openChat'
import { startDesk } from './startDesk'

/** The name under which the service keeps a visitor's file, or the code of its refusal. */
export async function upload(
  address: string,
  token: string,
  name: string,
  body: BodyInit,
): Promise<string | number> {
  const headers = { Authorization: `Bearer ${token}`, 'Content-Type': 'application/octet-stream' }
  const url = `${address}visitors/files?name=${encodeURIComponent(name)}`
  const answered = await fetch(url, { method: 'PUT', headers, body })
  return answered.ok ? ((await answered.json()) as { file: string }).file : answered.status
}

/** Agents at work, and the address at which visitors come. */
export async function openDesk(...agents: string[]) {
  const desk = await startDesk({ agents: agents.length ? agents : ['mia'] })
  for (const name of agents.length ? agents : ['mia']) await desk.as(name).call('hostMain', 'ready', {})
  const { store } = desk.office
  saveSetting(store, 'cwebfeatures', { ...readSetting(store, 'cwebfeatures'), filetransfer: 1 })
  return { desk, mia: desk.as('mia'), address: await listen(desk) }
}
