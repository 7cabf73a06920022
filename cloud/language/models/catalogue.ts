/*
 * Keeps one table of model platforms and derives from it what the rest of the program offers: the
 * platforms for a company's own account, the models open to everybody, and the model used where
 * none is chosen. All of it is computed once, at load, so a change to the table reaches each of
 * these lists. The order of entries carries meaning, since the first platform and its first model
 * become the usual choice.
 */
import { modelPlatforms, type ModelOffer, type ModelPlatform } from '@/contract/models'

interface Known {
  desc: string
  /** Where its models answer in the usual form of chat completions. */
  url: string
  /** Where a company gets its key. */
  homepage: string
  /**
   * The first one matters: `anyPlace` falls back to it for an account that lists no models, and
   * the first of platform 1 is the usual model, here "qwen-plus".
   */
  models: readonly string[]
  /**
   * Left out, it reaches `offered` as 0.
   */
  hot?: boolean
}

/**
 * The keys are the platform codes stored with each account, so an existing one must keep its
 * meaning. Each needs a title in `modelPlatforms`, and 1, 2 and 6 must stay, because `platforms`
 * reads them at load. Whole-number keys are listed in ascending order, wherever an entry is
 * written.
 */
const known: Record<number, Known> = {
  1: {
    desc: '通义千问系列模型，适合中文问答与客服场景。',
    url: 'https://dashscope.aliyuncs.com/compatible-mode/v1/',
    homepage: 'https://bailian.console.aliyun.com/',
    models: ['qwen-plus', 'qwen-max', 'qwen-turbo'],
    hot: true,
  },
  2: {
    desc: '擅长推理与长文理解，性价比高。',
    url: 'https://api.deepseek.com/',
    homepage: 'https://platform.deepseek.com/api_keys',
    models: ['deepseek-chat', 'deepseek-reasoner'],
    hot: true,
  },
  3: {
    desc: '腾讯自研模型，中文理解与创作能力均衡。',
    url: 'https://api.hunyuan.cloud.tencent.com/v1/',
    homepage: 'https://console.cloud.tencent.com/hunyuan/api-key',
    models: ['hunyuan-standard', 'hunyuan-lite'],
  },
  4: {
    desc: '文心系列模型，提供多种规格。',
    url: 'https://qianfan.baidubce.com/v2/',
    homepage: 'https://console.bce.baidu.com/iam/#/iam/apikey/list',
    models: ['ernie-4.0-8k', 'ernie-speed-8k'],
  },
  5: {
    desc: '星火系列模型，语言理解与知识问答表现稳定。',
    url: 'https://spark-api-open.xf-yun.com/v1/',
    homepage: 'https://console.xfyun.cn/services/',
    models: ['generalv3.5', '4.0Ultra'],
  },
  6: {
    desc: 'GLM 系列模型，支持长上下文。',
    url: 'https://open.bigmodel.cn/api/paas/v4/',
    homepage: 'https://open.bigmodel.cn/usercenter/apikeys',
    models: ['glm-4-plus', 'glm-4-flash'],
    hot: true,
  },
  7: {
    desc: 'GPT 系列模型，多语言能力出色。',
    url: 'https://api.openai.com/v1/',
    homepage: 'https://platform.openai.com/api-keys',
    models: ['gpt-4o', 'gpt-4o-mini'],
    hot: true,
  },
  9: {
    desc: '豆包系列模型，响应快，适合高并发。',
    url: 'https://ark.cn-beijing.volces.com/api/v3/',
    homepage: 'https://console.volcengine.com/ark/',
    models: ['doubao-1-5-pro-32k-250115', 'doubao-1-5-lite-32k-250115'],
  },
}

/**
 * The name that a platform knows a model by is also the name people see.
 */
const named = (models: readonly string[]) => models.map((Value) => ({ Value, Name: Value }))

/** The platforms at which a company can have an account. */
export const offered: ModelPlatform[] = Object.entries(known).map(([code, { hot, models, ...platform }]) => ({
  ...platform,
  platform: Number(code),
  title: modelPlatforms[Number(code)]!,
  models: named(models),
  hot: hot ? 1 : 0,
}))

/** Models that every AI employee can choose without an account of the company's own. */
export const platforms: ModelOffer['platforms'] = [1, 2, 6].map((code) => ({
  Platform: code,
  Models: named(known[code]!.models),
}))

/** What writes where nobody has chosen a model. */
export const usualModel = { platform: platforms[0]!.Platform, model: platforms[0]!.Models[0]!.Value }
