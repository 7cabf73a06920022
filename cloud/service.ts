/*
 * Builds the running service from a data folder and a list of areas. openService opens the disk
 * watch, store and secrets first, then gathers them in one office, which the areas' handlers and
 * background work share. The areas add their routing, jobs, configuration, listeners and rounds to
 * it. Work in the background starts only when the office is complete, and close ends it before the
 * store goes.
 */
import { join } from 'node:path'
import type { SharedConfig } from '@/contract/sharedConfig'
import type { Area } from './area'
import { areas as allAreas } from './areas'
import { repeat, Rounds } from '@/cloud/ground/background'
import { Chat } from '@/cloud/conversations/chat/chat'
import { systemClock, type Clock } from '@/cloud/ground/clock'
import { Disk, tellAdministrators } from '@/cloud/ground/disk'
import { connectedEngines } from '@/cloud/channels/textTools/index'
import { localSpeaker } from '@/cloud/ground/engines/espeak'
import { Events } from './events'
import { FileStore } from '@/cloud/ground/files/fileStore'
import { Hub } from '@/cloud/ground/hub'
import { Jobs } from '@/cloud/ground/jobs/jobs'
import type { Log, Office } from './office'
import { databaseIn, isFounded, openStore } from './openStore'
import { Operations } from './operations'
import { Reader } from './reader'
import { Secrets } from '@/cloud/ground/secrets/secrets'
import { Changes } from '@/cloud/ground/settings/changes'

const MEGABYTE = 1024 * 1024
const LOOK = 10_000

interface ServiceOptions {
  /**
   * Holds the database, the key file and the folder of stored files.
   */
  folder: string
  /** The service's public address, ending in "/". */
  address: string
  /** Whether the page that plays customers of platforms takes its key. */
  plays?: boolean
  clock?: Clock
  log?: Log
  areas?: readonly Area[]
}

/**
 * serve in server.ts borrows office and operations, and the function it returns ends only the
 * network. Whoever opened the service must call close as well, after the network has ended, since
 * requests still need the store.
 */
export interface Service {
  office: Office
  operations: Operations
  rounds: Rounds
  close(): void
}

/** Opens the service on its data folder, without any network. */
export function openService({
  folder,
  address,
  plays = true,
  clock = systemClock,
  log: given = console,
  areas = allAreas,
}: ServiceOptions): Service {
  // The callback names office, which is set only further down, so it must not run before that.
  const disk = new Disk(folder, (isFull) => tellAdministrators(office, isFull))
  const log = disk.guard(given)
  const store = openStore(folder, areas, log)
  const hub = new Hub(store)
  const keyFile = join(folder, 'service.key')
  const secrets = new Secrets(keyFile)
  // A folder that isn't founded yet has no stored keys to lose, so a missing key file is worth no
  // message there. The service opens in either case.
  if (secrets.areLost && isFounded(folder)) {
    log.error(
      `${keyFile} was gone or damaged: keys and passwords of channels, tools and models must be typed again.`,
    )
  }
  // Wraps the log that disk guards already, so what the office logs passes through both. openStore
  // got the outer one's predecessor, as the secrets didn't exist by then.
  const guarded = secrets.guard(log)
  const office: Office = {
    store,
    reader: new Reader(databaseIn(folder), store),
    clock,
    hub,
    changes: new Changes(),
    events: new Events(store, guarded),
    chat: new Chat(
      store,
      hub,
      clock,
      areas.flatMap((area) => area.routing ?? []),
    ),
    engines: { speaker: localSpeaker(), connected: () => connectedEngines(office) },
    jobs: new Jobs(
      store,
      clock,
      areas.flatMap((area) => area.jobs ?? []),
    ),
    files: new FileStore(join(folder, 'files')),
    folder,
    secrets,
    log: guarded,
    address,
    plays,
    uploadMaxSize: 50 * MEGABYTE,
    // Where two areas set the same key, the later one in the list wins; areas without a config add
    // nothing.
    configuration: (desk) =>
      Object.assign({}, ...areas.map((area) => area.config?.(desk))) as Partial<SharedConfig>,
    // One area that agrees is enough, and an area without opens has no say.
    opens: (desk, visitorid) => areas.some((area) => area.opens?.(desk, visitorid)),
    refresh(desk) {
      areas.forEach((area) => area.refresh?.(desk))
      // The window may have heard it of a service that has ended since, and there is room by now.
      if (!disk.isFull) hub.toSid(desk.agent.sid, 'JSMain.setDiskFull', false)
    },
  }
  // Comes before the rounds and the areas' start, so that events raised by these find their
  // listeners.
  for (const { hears, records } of areas) office.events.join(office, hears, records)
  const rounds = new Rounds(areas.flatMap((area) => area.rounds ?? []))
  // Collects what ends each piece of work. An area may have no start, or return nothing from it,
  // hence the optional call in close.
  const ends = [
    rounds.start(office),
    repeat(() => disk.look(), LOOK),
    ...areas.map((area) => area.start?.(office)),
  ]
  return {
    office,
    operations: new Operations(areas),
    rounds,
    // The order matters: the work in ends may use the reader and the store until it is stopped, so
    // these two close last.
    close() {
      office.events.close()
      for (const end of ends) end?.()
      office.reader.close()
      store.close()
    },
  }
}
