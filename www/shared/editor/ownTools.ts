import { Boot, type IDomEditor } from '@wangeditor-next/editor'
import type { Component } from 'vue'
import { iconMarkup } from './toolIcons'

/** A button that only some screens have, behind the common tools. */
export interface OwnTool {
  key: string
  title: string
  icon: Component
  run(editor: IDomEditor): void
}

/** The library takes each name once for all editors of the window, so a button finds its editor's own action. */
const actions = new WeakMap<IDomEditor, Map<string, OwnTool['run']>>()
const registered = new Set<string>()

/** Gives an editor its own tools; the toolbar takes the keys. */
export function ownTools(editor: IDomEditor, tools: readonly OwnTool[]): string[] {
  actions.set(editor, new Map(tools.map(({ key, run }) => [key, run])))
  for (const { key, title, icon } of tools) {
    if (registered.has(key)) continue
    registered.add(key)
    const factory = () => ({
      tag: 'button',
      title,
      iconSvg: iconMarkup(icon),
      alwaysEnable: true,
      getValue: () => '',
      isActive: () => false,
      isDisabled: () => false,
      exec: (pressed: IDomEditor) => void (pressed.isDisabled() || actions.get(pressed)?.get(key)?.(pressed)),
    })
    Boot.registerMenu({ key, factory })
  }
  return tools.map(({ key }) => key)
}
