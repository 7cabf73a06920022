/** Scripts for the developers of a mini program, who read Chinese: the platform exists in no other language. */
export const kitFiles = (appid: string): Record<string, string> => ({
  'utils/qvt_config.js': `// 客服接入配置
module.exports = {
  // 小程序的 AppID
  appid: '${appid}',

  // 是否把用户的昵称和头像告诉客服：true 或 false
  sendUser: true,

  // 是否把用户当前浏览的页面告诉客服：true 或 false
  sendPage: true,
}
`,
  'utils/qvt.js': `const config = require('./qvt_config')

/**
 * 客服按钮所带的会话信息。在页面的 onShow 中调用：
 *
 *   const { sessionFrom } = require('../../utils/qvt')
 *   this.setData({ session: sessionFrom({ nickname: '小明', avatar: 'https://…' }) })
 *
 * 然后写在按钮上：<button open-type="contact" session-from="{{session}}">联系客服</button>
 */
function sessionFrom(user) {
  const pages = getCurrentPages()
  const page = pages[pages.length - 1]
  const known = user || {}
  const session = { appid: config.appid }
  if (config.sendUser) {
    session.nickname = String(known.nickname || '').slice(0, 30)
    session.avatar = String(known.avatar || '').slice(0, 300)
  }
  if (config.sendPage && page) session.page = String(page.route).slice(0, 200)
  return JSON.stringify(session)
}

module.exports = { sessionFrom }
`,
})
