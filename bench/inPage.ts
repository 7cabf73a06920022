import type { Page } from 'playwright-core'
import { timed } from './measure'

declare global {
  interface Window {
    /** When the last key or button went down; like all times here comparable between pages. */
    acted: number
    drawn: Promise<number>
  }
}

/** Gives a page what the functions below need. */
export async function prepare(page: Page): Promise<void> {
  // The compiler names inner functions by this helper, which pages don't have.
  await page.evaluate('globalThis.__name = (named) => named')
  await page.evaluate(() => {
    for (const event of ['keydown', 'mousedown'])
      addEventListener(event, ({ timeStamp }) => (window.acted = performance.timeOrigin + timeStamp), true)
  })
}

/** The time from an action in one page until the messages that another shows hold a text, on the screen. */
export async function untilShown(
  { acting, showing }: { acting: Page; showing: Page },
  text: string,
  act: () => Promise<unknown>,
): Promise<number> {
  await showing.evaluate((wanted) => {
    window.drawn = new Promise((resolve) => {
      const look = () => {
        if (!document.querySelector('[role=log]')?.textContent?.includes(wanted)) return
        observer.disconnect()
        // What follows a frame's own callbacks runs once it is drawn.
        requestAnimationFrame(() => setTimeout(() => resolve(performance.timeOrigin + performance.now())))
      }
      const observer = new MutationObserver(look)
      observer.observe(document.body, { childList: true, subtree: true, characterData: true })
    })
  }, text)
  await act()
  const drawn = await showing.evaluate(() => window.drawn)
  return drawn - (await acting.evaluate(() => window.acted))
}

/** Scrolls the shown messages up to the one that holds a text, so many pixels with each frame. */
export const scrollBackTo = (page: Page, text: string, step: number): Promise<void> =>
  page.evaluate(
    ([wanted, pixels]) =>
      new Promise<void>((resolve) => {
        const log = document.querySelector('[role=log]')!
        const scroll = () => {
          if (!log.scrollTop && log.textContent!.includes(wanted)) return resolve()
          log.scrollTop -= pixels
          requestAnimationFrame(scroll)
        }
        requestAnimationFrame(scroll)
      }),
    [text, step] as const,
  )

/** What the pages of a browser take of one core while `run` lasts, in percent. */
export async function shareOfCore(page: Page, run: () => Promise<unknown>): Promise<number> {
  const session = await page.context().browser()!.newBrowserCDPSession()
  const used = async () => {
    const { processInfo } = await session.send('SystemInfo.getProcessInfo')
    const pages = processInfo.filter(({ type }) => type === 'renderer')
    return pages.reduce((sum, { cpuTime }) => sum + cpuTime, 0)
  }
  const before = await used()
  const lasted = await timed(run)
  return (((await used()) - before) / lasted) * 100_000
}

interface TraceEvent {
  name: string
  pid: number
  tid: number
  ts: number
  /** Microseconds of the processor, without those that it gave to other programs. */
  tdur?: number
  args: { name?: string }
}

/** What the thread of a page did while `run` lasted, in its order. */
async function traceOf(page: Page, run: () => Promise<unknown>): Promise<TraceEvent[]> {
  const browser = page.context().browser()!
  await browser.startTracing(page, { categories: ['toplevel', 'devtools.timeline'] })
  await run()
  const { traceEvents } = JSON.parse(String(await browser.stopTracing())) as { traceEvents: TraceEvent[] }
  const threadOf = ({ pid, tid }: TraceEvent) => `${pid} ${tid}`
  const pages = new Set(
    traceEvents.filter(({ args }) => args?.name === 'CrRendererMain').map((event) => threadOf(event)),
  )
  return traceEvents.filter((event) => pages.has(threadOf(event))).sort((a, b) => a.ts - b.ts)
}

const isTask = ({ name }: TraceEvent) => name === 'ThreadControllerImpl::RunTask'

/** The longest that a page was busy with one thing while `run` lasted, in milliseconds. */
export async function longestTask(page: Page, run: () => Promise<unknown>): Promise<number> {
  const tasks = (await traceOf(page, run)).filter(isTask)
  return Math.max(...tasks.map(({ tdur = 0 }) => tdur)) / 1000
}

/** The longest that a page was busy from one frame to the next, in milliseconds; `run` draws all the time. */
export async function longestFrame(page: Page, run: () => Promise<unknown>): Promise<number> {
  const frames = [0]
  for (const event of await traceOf(page, run)) {
    if (event.name === 'FireAnimationFrame') frames.push(0)
    else if (isTask(event)) frames[frames.length - 1]! += event.tdur ?? 0
  }
  // What came before the first frame and after the last one isn't part of any.
  return Math.max(...frames.slice(1, -1)) / 1000
}
