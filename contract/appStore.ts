/** An app of an outside tool that the company installed. */
export interface InstalledApp {
  appid: string
  appname: string
  /** Which tool: of the translation tools 0 Baidu, 1 Google, 2 DeepL. */
  state: number
  /** The tool's account data as JSON text; never told for translation tools. */
  settings?: string
}
