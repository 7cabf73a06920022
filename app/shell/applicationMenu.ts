/*
 * Builds the macOS menus as plain data: one titled with the program's name, one for editing. Items
 * with a role carry no handler, while the two with a click call back into the actions that the
 * caller passes in.
 */
import type { HostTexts } from '../texts/hostText'
import type { ApplicationMenu } from './shell'

/**
 * Both are handed over detached from their object, so an implementation can't rely on `this`.
 */
interface MenuActions {
  showAbout(): void
  exit(): void
}

/** The program's menus on macOS. The only way to quit is `exit`, so Cmd+Q always signs the agent out first. */
export function applicationMenu(name: string, texts: HostTexts, actions: MenuActions): ApplicationMenu[] {
  // The labels are read at the time of the call, so other texts need a new call.
  return [
    {
      title: name,
      items: [
        { label: `${texts.label1} ${name}`, click: actions.showAbout },
        { separator: true },
        { label: `${texts.label2} ${name}`, role: 'hide' },
        { label: texts.label3, role: 'hideOthers' },
        { label: texts.label4, role: 'unhide' },
        { separator: true },
        { label: texts.logout, accelerator: 'Cmd+Q', click: actions.exit },
      ],
    },
    {
      title: texts.edit,
      items: [
        { label: texts.undo, role: 'undo' },
        { label: texts.redo, role: 'redo' },
        { separator: true },
        { label: texts.cut, role: 'cut' },
        { label: texts.copy, role: 'copy' },
        { label: texts.paste, role: 'paste' },
        { label: texts.delete, role: 'delete' },
        { label: texts.selectAll, role: 'selectAll' },
      ],
    },
  ]
}
