import type { EditAction } from '@/contract/windowLink'
import type { HostTexts } from '../texts/hostText'
import { editMenu } from './editMenu'
import type { PagePort } from './shell'

export interface PageRules {
  /** Captions in the program's language. */
  texts(): HostTexts
  /** Names of the hosts, beside our own, that pages may navigate to. */
  hosts: string[]
  /** A program started for development offers the browser's tools. */
  development: boolean
}

interface EditedPage {
  edit(action: EditAction): void
  showDeveloperTools(): void
}

/** What holds for every page of every window: where it may go and what a right-click offers. */
export function keepPageRules(port: PagePort, page: EditedPage, rules: PageRules): void {
  port.onAttached(() => port.command({ kind: 'guard', hosts: rules.hosts }))
  port.onEvent((event) => {
    if (event.kind === 'contextMenu') {
      const items = editMenu(event.flags, rules.texts(), rules.development)
      if (items.length) port.command({ kind: 'contextMenu', items, x: event.x, y: event.y })
    } else if (event.kind === 'menuChosen') {
      if (event.action === 'developerTools') page.showDeveloperTools()
      else page.edit(event.action)
    }
  })
}
