/*
 * Supplies what the shared keyword replies need for a LINE account: texts, the kinds of content
 * with their ways to choose or upload, and the requests to the host. lineOffers() builds the kinds
 * for one account, and its result fits the offers that lineReplies() takes, with the same appid. A
 * chosen or uploaded file becomes a Material, from which `files` picks the fields for each kind.
 */
import { mediaType, type MediaType } from '@/contract/materials'
import { api } from '@/www/modules/common/requests/api'
import { keywordReplies } from '@/www/shared/autoReplies/keywordRules'
import type { RuleWords } from '@/www/shared/autoReplies/words'
import { mediaChooser } from '@/www/shared/materials/chooseMedia'
import type { Material, OfferedKind } from '@/www/shared/replyContents/contents'
import { uploadOne } from '@/www/shared/uploads/uploadOne'

/**
 * The limits of 20 characters, 10 keywords and 5 contents are only wording here; changing a number
 * in a text changes no check.
 */
export const words: RuleWords = {
  name: '规则名称',
  nameHint: '请输入规则名称，20个字符以内',
  keywords: '关键词',
  keywordHint: '请输入',
  mostKeywords: '最多添加10条',
  fullKeywords: '最多添加10条关键词',
  mode: '匹配模式',
  exact: '完全匹配',
  contains: '包含匹配',
  contents: '回复内容',
  mostContents: '最多添加5条',
  fullContents: '最多添加5条回复内容',
  replytype: '回复方式',
  all: '全部回复',
  random: '随机回复一条',
  isOn: '已启用',
  isOff: '已停用',
}

/** Lets the agent choose from the library of the account. */
function fromLibrary(appid: string, type: MediaType) {
  // The chooser is made once for each account and type, and the function returned below reuses it
  // for every choice.
  const choose = mediaChooser(appid, type, { size: 10 })
  return async (): Promise<Material | undefined> => {
    const chosen = await choose()
    // Undefined passes through when nothing was chosen. The library calls the name title, so it is
    // renamed here.
    return chosen && { url: chosen.url, name: chosen.title, thumburl: chosen.thumburl }
  }
}

async function uploadVoice(): Promise<Material | undefined> {
  // When the host gives no answer at all, the `??` makes a failed result of it, so uploadOne
  // always gets an object to judge.
  const file = await uploadOne('voice', {
    options: { istmp: 0, playlength: 0 },
    // Who chooses no file is told, too.
    upload: async (options) =>
      (await api.invoke('hostMain', 'uploadVoiceAsync', options)) ?? { success: false, error_code: 1003 },
    failed: '上传语音失败',
  })
  // A voice file without a known length gets 0, so len is a number whenever there is a file.
  return file && { url: file.url, len: file.playlength ?? 0, name: file.displayname }
}

/**
 * Shared by the kinds that have a file, for replacing the one already chosen.
 */
const again = '重新上传'

/** What replies can be made of. */
export const lineOffers = (appid: string): OfferedKind[] => [
  { kind: 'text', name: '文本', missing: '请添加回复内容！', plain: true, placeholder: '请输入回复内容' },
  {
    kind: 'picture',
    name: '图片',
    missing: '请选择图片！',
    pick: '上传图片',
    again,
    choose: fromLibrary(appid, mediaType.picture),
  },
  { kind: 'audio', name: '语音', missing: '请添加回复内容！', pick: '上传语音', again, choose: uploadVoice },
  {
    kind: 'video',
    name: '视频',
    missing: '请选择视频！',
    pick: '上传视频',
    again,
    choose: fromLibrary(appid, mediaType.video),
  },
]

/** What a LINE account answers by itself. */
export const lineReplies = (appid: string, offers: readonly OfferedKind[]) =>
  keywordReplies({
    appid,
    requests: {
      // Only the search adds the appid here; the other three pass on the rule just as they receive
      // it.
      find: (page, size) => api.invoke('hostLine', 'post getautolist', { page, size, appid }),
      add: (rule) => api.invoke('hostLine', 'post addauto', rule),
      change: (rule) => api.invoke('hostLine', 'post updateauto', rule),
      remove: (rule) => api.invoke('hostLine', 'post delauto', rule),
    },
    offers,
    files: {
      // A picture leaves out the thumburl that the library delivers with it; only a video keeps
      // it.
      picture: ({ url, name }) => ({ url, name }),
      // Only voice files carry a length, the one set in uploadVoice().
      audio: ({ url, len, name }) => ({ url, len, name }),
      video: ({ url, name, thumburl }) => ({ url, name, thumburl }),
    },
    missing: {
      name: '规则名称不能为空！',
      keywords: '请输入关键词！',
      mostKeywords: '最多添加10条关键词',
      repeated: '关键词不能重复！',
      contents: '请添加回复内容！',
    },
    news: {
      saved: ['保存成功', '保存失败'],
      switched: ['操作成功', '操作失败'],
      removed: ['删除成功', '删除失败'],
      askRemove: '确定删除该关键词回复吗？',
    },
  })
