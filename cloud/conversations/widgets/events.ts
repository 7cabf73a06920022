export interface WidgetEvents {
  /** What visitors see of a web chat widget is another now, or it was switched on or off. */
  widgetChanged: { appid: string }
}
