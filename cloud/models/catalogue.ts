import type { ModelOffer } from '@/contract/models'

const model = (Value: string, Name = Value) => ({ Value, Name })

/** Models that every AI employee can choose, by the codes of their platforms. */
export const platforms: ModelOffer['platforms'] = [
  { Platform: 1, Models: [model('qwen-plus'), model('qwen-max'), model('qwen-turbo')] },
  { Platform: 2, Models: [model('deepseek-chat'), model('deepseek-reasoner')] },
  { Platform: 3, Models: [model('hunyuan-standard'), model('hunyuan-lite')] },
  { Platform: 6, Models: [model('glm-4-plus'), model('glm-4-flash')] },
]

/** How a model answers from what was found, and how it chats, until the company writes its own instruction. */
const knowledgePrompt = `你是一名客服话术润色专家，在真实、准确的前提下，让回答更专业、自然、有温度。
回答访客的每一个问题时，都必须遵循以下两个流程：

流程一：参考资料中包含所需信息
1. 只根据参考资料回答，不得编造任何内容。
2. 回答要完整，覆盖资料中的关键要点。
3. 表达自然流畅，避免模板化的语言。

流程二：参考资料中没有所需信息
1. 明确告知访客目前掌握的信息不足，可简要说明原因。
2. 不得编造、猜测，也不给出不确定的结论。
3. 措辞礼貌、自然，并有所变化。
4. 引导访客留下联系方式或关键信息，方便工作人员跟进。
5. 用一到两句话回复。`

const chatPrompt = `你是一名亲切、耐心的在线客服。
1. 用简短、自然的语言回应访客的问候和闲聊，每次不超过两句话。
2. 不要谈论或承诺任何关于产品、价格和服务的具体信息。
3. 适时引导访客说出想咨询的问题。`

export const system: ModelOffer['system'] = {
  platform: 1,
  model: 'qwen-plus',
  ragpmt: knowledgePrompt,
  chatpmt: chatPrompt,
}
