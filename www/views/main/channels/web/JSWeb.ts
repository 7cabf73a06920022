/*
 * Offers other screens a small set of actions on the widget list and the settings of one widget,
 * passing them on to the shared `widgets` state and to `webinit`.
 */
import type { Widget } from '@/contract/widgets'
import { api, publish } from '@/www/common/requests/api'
import { webinit } from './webinit'
import { openWidget, reloadWidgets, widgets } from './widgets'

/** The web chat widgets, as other screens know them by name. */
export const JSWeb = publish('JSWeb', {
  // A getter, because a plain property would keep the widget that was current when this module
  // loaded.
  get current() {
    return widgets.current
  },

  tableRender: reloadWidgets,
  configure: (widget: Pick<Widget, 'appid'>): Promise<void> => openWidget(widget, webinit.render),

  returnListPage(reload = false): void {
    widgets.configuring = false
    webinit.clear()
    if (reload) void reloadWidgets()
  },

  request: (payload: { api: string; data?: unknown }) => api.invoke('hostWebApp', 'post', payload as never),
})
