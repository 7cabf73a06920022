import type { OfferedDownload, SaveOutcome } from '../bridge/downloads'
import type { DevToolsEvent } from './devTools'

/** Learns from the browser what became of downloads: a small file has gone out before the agent is asked for its place. */
export class BrowserDownloads {
  private readonly paths = new Map<string, string>()
  private readonly ends = new Map<string, (outcome: SaveOutcome) => void>()

  async follow({ path, outcome }: OfferedDownload): Promise<SaveOutcome> {
    const ended = new Promise<SaveOutcome>((end) => this.ends.set(path, end))
    const sent = await outcome
    const last = sent === 'saved' ? await ended : sent
    this.ends.delete(path)
    return last
  }

  notice({ method, params }: DevToolsEvent): void {
    const { guid, url, state } = params as { guid: string; url: string; state: string }
    if (method === 'Browser.downloadWillBegin') this.paths.set(guid, new URL(url).pathname)
    else if (method === 'Browser.downloadProgress' && state !== 'inProgress') {
      this.ends.get(this.paths.get(guid) ?? '')?.(state === 'completed' ? 'saved' : 'cancelled')
      this.paths.delete(guid)
    }
  }
}
