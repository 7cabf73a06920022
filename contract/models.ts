import { decoded } from './text/markupWords'

/** Platforms of large models by their codes, under the names that they have everywhere. */
export const modelPlatforms: Record<number, string> = {
  1: '阿里百炼',
  2: '深度求索',
  3: '腾讯混元',
  4: '百度千帆',
  5: '讯飞星火',
  6: '智谱GLM',
  7: 'OpenAI',
  9: '火山方舟',
}

export interface OfferedModel {
  /** What the platform calls it. */
  Value: string
  Name: string
}

/** The large models among which AI employees can choose. */
export interface ModelOffer {
  platforms: { Platform: number; Models: OfferedModel[] }[]
  /** What holds until somebody chooses: a model, and the instructions for knowledge and for chatting. */
  system: { platform: number; model: string; ragpmt: string; chatpmt: string }
  /** The company's own connections; `models` is a list of `OfferedModel` as JSON text, the key a mask. */
  myservices: ModelConnection[]
}

/** The company's account at a platform. */
export interface ModelConnection {
  id: number
  platform: number
  /** Masked. */
  apikey: string
  url: string
  models: string
}

export interface ModelPlatform {
  platform: number
  title: string
  desc: string
  models: OfferedModel[]
  /** The usual address of its models. */
  url: string
  /** Where keys are made. */
  homepage: string
  hot: 0 | 1
}

/** An address that ends with a slash gets the usual path. */
export const completionsAddress = (url: string): string =>
  url.endsWith('/') ? `${url}chat/completions` : url

/** A ready instruction for a model. */
export interface PromptTemplate {
  id: number
  classify: string
  /** Below the address of the service. */
  icon: string
  name: string
  /** What it is like, joined by "|". */
  keys: string
  describe: string
  task: string
  exp: string
}

/** Instructions are stored with CR LF between their lines, and with the signs of markup as references. */
export const PROMPT_MOST = 2_000

/** An instruction as people and models read it. */
export const readPrompt = (stored: string): string => decoded(stored.replace(/<br\s*\/?>|\r\n?/gi, '\n'))

export const storePrompt = (typed: string): string =>
  typed.replace(/&/g, '&amp;').replace(/</g, '&lt;').replace(/>/g, '&gt;').replace(/\r?\n/g, '\r\n')
