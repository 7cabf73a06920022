/** Accounts, programs and the net. */
export const technology = `
wifi wi-fi 无线 无线网络 无线网 上网 网络 宽带 上不了网 连不上网 网速 路由器 光猫 宽带慢 网不好 没网 断网 断线
  掉线 网络不好 |
  wifi, wi-fi, internet, wireless, network, connection, broadband, router, modem, speed test, internet connection,
  online access, no connection, connection drops, wifi password

~ 离线 没网 断网 没有网络 没网能用 没有网能用 断网能用 |
  offline, no internet, without internet, no connection, without a connection, work offline, no signal

~ 信号 覆盖 没信号 断断续续 打电话断 听不清 收不到信号 |
  signal, coverage, network coverage, calls drop, cuts out, weak signal, bars

~ 流量 漫游 | mobile data, roaming

密码 忘记密码 重置密码 改密码 密码忘了 忘了密码 密码错误 改个密码 找回密码 密码不对 重设 |
  password, forgot password, passcode, pin, passwords, lost my password, new password, reset password,
  change my password, wrong password, dont remember

~ 登录 登陆 登不上 进不去 登不进 上不去 登录不了 登录不上 无法登录 登不了 进不了 进不去系统 打不开账号 打不开
  app打不开 进不去app |
  log in, login, sign in, log on, sign-in, signing in, logged out, cant sign in, cant log in, access my account,
  locked out, get into my account, log me in

~ 账号 帐号 账户 帐户 用户名 我的账号 换账号 账号被封 用户 改名 |
  account, username, profile, accounts, my account, my profile, user name, log-in name

~ 注销 删除账号 删号 销户 不用这个号 删了账号 永久删除 取消账号 |
  delete my account, close my account, delete account, close account, remove my account, deactivate,
  delete everything, remove account

删除 删掉 清除 清空 | delete, remove, erase, clear, get rid

手机号 换手机 换号 绑定 解绑 | change phone number, link, unlink, bind

验证码 短信 收不到短信 | verification code, sms, code, text message

邮箱 邮件 电子邮件 | email, e-mail, inbox, mail address

应用 app 小程序 手机版 客户端 软件 程序 手机端 电脑版 网页版 手机上 手机能用 在手机上 有app吗 ipad 平板 |
  app, application, program, software, mobile app, apps, tablet, ipad, iphone app, android app, desktop version,
  web version, on mobile

~ 下载 安装包 哪里下载 怎么下载 下不了 下载不了 |
  download, downloading, installer, download link, where to download, installation file

~ 更新 升级 新版本 升级不了 怎么升级 最新版 更新不了 版本 |
  update, upgrade, new version, latest version, updates, updating, upgrading, newest version, latest

网站 官网 网页 链接 打不开 网上办 在网上 | website, web page, site, browser, web, on the web

慢 卡顿 很卡 反应慢 加载 转圈 太慢 好慢 卡死 一直转 转圈圈 没反应 半天 打开慢 卡住 死机了 太卡 好卡 卡了 卡得很 |
  slow, freeze, freezing, lag, hang, load, loading, stuck, slowly, frozen, lagging, hangs, not responding,
  unresponsive, wait forever, spinning, sluggish, performance

~ 报错 错误 出错 闪退 崩溃 提示错误 出现错误 一直报错 弹出 失败 不成功 提示 |
  error, crash, crashes, bug report, problem, errors, error message, failed, fails, crashing, keeps crashing, bug,
  something went wrong, unsuccessful

数据 信息 资料保存 资料安全 数据安全 保存在哪 存在哪 聊天记录 照片 通讯录 记录会丢 |
  data, information, records, my data, stored, storing, servers, where is it stored, cloud, files, photos,
  contacts, chat history

~ 备份 恢复 找回 还原 | backup, back up, restore, recover, recovery, backups

~ 导入 上传 迁移 从别的 搬过来 转过来 导进来 批量导入 批量上传 录入 |
  import, upload, migrate, transfer my data, import from, upload my, uploading, migration, bring over, load my

~ 导出 输出 下载数据 导出来 下载报表 拿出来 导出数据 |
  export, save as, exporting, download my data, save to, get my data out

~ 表格 excel csv 电子表格 xls 报表 报告 |
  excel, csv, spreadsheet, xlsx, spreadsheets, google sheets, report, reports

打印 打印机 | print, printer, printing

隐私 泄露 保密 信息安全 加密 个人信息 安全吗 会不会泄露 信息泄露 保密吗 隐私政策 |
  privacy, private data, encrypted, encryption, confidential, gdpr, hacked, private, who can see, secret,
  safe with you, data protection, protected, security

语言 中文版 英文版 翻译 切换语言 英文 中文 换成中文 换成英文 改成英文 多语言 有英文 什么语言 日文 韩文 西班牙语
  德语 法语 |
  language, german, spanish, french, translate, chinese, translation, languages, in english, in chinese, italian,
  portuguese, multilingual, translated

接口 api 对接 集成 开放接口 对接系统 对接erp 二次开发 打通 接入 |
  api, interface, webhook, integration, integrate, developer, apis, webhooks, integrations, plugin, plug-in,
  zapier, sdk, link it to

设置 配置 选项 在哪设置 | settings, setting, configure, configuration, option

扫描 扫码 二维码 拍照 | scan, scanning, camera, qr code, picture, photo

同步 多设备 几台设备 | sync, synchronise, synchronize, devices, several devices

通知 提醒 消息推送 | notification, reminder, notify, alert

屏幕 显示屏 触屏 屏碎 屏裂 换屏 花屏 碎屏 内屏 外屏 |
  screen, display, touchscreen, screens, cracked screen, monitor

键盘 鼠标 耳机 | keyboard, mouse, headphones

内存 存储空间 容量不够 | memory, storage space, gigabytes

视频 播放 | video, play, stream

病毒 诈骗 骗子 盗号 被盗 | virus, scam, fraud, phishing, stolen

搜索 查找 怎么找 | search, find, look up

权限 管理员 | permission, permissions, admin, access rights

蓝牙 连接 连不上 配对 | bluetooth, connect, pair, connected

监控 摄像头 录像 | camera, cctv, webcam, surveillance

实名认证 验证身份 人脸识别 认证 | verify my identity, verification, verify, face scan, identity check

注册 注册不了 新用户 | create an account, new account, register an account, registration problem
`
