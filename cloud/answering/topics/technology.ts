/** Accounts, programs and the net. */
export const technology = `
手机壳 保护套 保护壳 贴膜 钢化膜 套子 | case, phone case, cover, screen protector, sleeve

电脑 笔记本 windows mac 台式机 主机 显卡 内存条 硬盘 系统 重装 装系统 中毒 蓝屏 开机慢 清灰 平板电脑 一体机 |
  computer, laptop, pc, windows, mac, macos, desktop, linux, operating system, laptops, computers, macbook,
  notebook computer, hard drive, ssd, ram, graphics card, reinstall, blue screen, imac, motherboard, fan is loud,
  virus on

手机 iphone 安卓 华为 苹果手机 小米 三星 oppo vivo 换手机 电话机 手机店 旗舰机 苹果 红米 荣耀 |
  phone, smartphone, iphone, android, mobile, mobile phone, cell phone, cellphone, samsung, handset, phones, pixel,
  galaxy, handsets, my iphone, android phone

wifi wi-fi 无线 无线网络 无线网 上网 网络 宽带 上不了网 连不上网 网速 路由器 光猫 宽带慢 网不好 没网 断网 断线 掉线
  网络不好 网好慢 网慢 连不上 没有网 网密码 |
  wifi, wi-fi, internet, wireless, network, connection, broadband, router, modem, speed test, internet connection,
  online access, no connection, connection drops, wifi password, cant connect to, wifi doesnt work,
  internet password, get online, go online

~ 离线 没网 断网 没有网络 没网能用 没有网能用 断网能用 |
  offline, no internet, without internet, no connection, without a connection, work offline, no signal

~ 信号 覆盖 没信号 断断续续 打电话断 听不清 收不到信号 信号差 信号不好 收不到 断线 老断 通话断 卧室没信号 一格信号 |
  signal, coverage, network coverage, calls drop, cuts out, weak signal, bars, no reception, reception, bad signal,
  dropped calls, keeps cutting, dead spot, poor coverage, no bars, weak wifi

~ 流量 漫游 流量用完 超流量 出国流量 国际漫游 流量包 |
  mobile data, roaming, data, out of data, used up my data, data left, more data, gigabytes left, data abroad,
  data plan, hotspot

密码 忘记密码 重置密码 改密码 密码忘了 忘了密码 密码错误 改个密码 找回密码 密码不对 重设 蹭网 密码锁住 输错密码
  密码过期 解锁 指纹 面容 |
  password, forgot password, passcode, pin, passwords, lost my password, new password, reset password,
  change my password, wrong password, dont remember, someone uses my wifi, stealing my wifi, neighbour uses, unlock,
  locked, too many attempts, wrong pin, fingerprint, face id, two factor

~ 登录 登陆 登不上 进不去 登不进 上不去 登录不了 登录不上 无法登录 登不了 进不了 进不去系统 打不开账号 打不开
  app打不开 进不去app 忘记账号 登不进去 找回账号 账号登不上 |
  log in, login, sign in, log on, sign-in, signing in, logged out, cant sign in, cant log in, access my account,
  locked out, get into my account, log me in, cant get in, cant access, wont let me in, locked my account,
  kicked out

~ 账号 帐号 账户 帐户 用户名 我的账号 换账号 账号被封 用户 改名 |
  account, username, profile, accounts, my account, my profile, user name, log-in name

~ 注销 删除账号 删号 销户 不用这个号 删了账号 永久删除 取消账号 |
  delete my account, close my account, delete account, close account, remove my account, deactivate,
  delete everything, remove account

验证码 短信 收不到短信 | verification code, sms, code, text message

数据 信息 资料保存 资料安全 数据安全 保存在哪 存在哪 聊天记录 照片 通讯录 记录会丢 照片会丢吗 照片没了 聊天记录会丢
  恢复照片 转移数据 传到新手机 导照片 弄过去 照片弄过去 文件没了 误删 硬盘坏 |
  data, information, records, my data, stored, storing, servers, where is it stored, cloud, files, photos, contacts,
  chat history, lose my photos, lose my data, lose everything, recover my, my photos, my files, deleted by accident,
  get my data, old phone to new, move my photos, copy my data, move everything

~ 备份 恢复 找回 还原 | backup, back up, restore, recover, recovery, backups

~ 导入 上传 迁移 从别的 搬过来 转过来 导进来 批量导入 批量上传 录入 |
  import, upload, migrate, transfer my data, import from, upload my, uploading, migration, bring over, load my

~ 导出 输出 下载数据 导出来 下载报表 拿出来 导出数据 |
  export, save as, exporting, download my data, save to, get my data out

~ 表格 excel csv 电子表格 xls 报表 报告 |
  excel, csv, spreadsheet, xlsx, spreadsheets, google sheets, report, reports

接口 api 对接 集成 开放接口 对接系统 对接erp 二次开发 打通 接入 |
  api, interface, webhook, integration, integrate, developer, apis, webhooks, integrations, plugin, plug-in, zapier,
  sdk, link it to

同步 多设备 几台设备 | sync, synchronise, synchronize, devices, several devices

屏幕 显示屏 触屏 屏碎 屏裂 换屏 花屏 碎屏 内屏 外屏 换屏幕 屏碎了 屏幕碎 触摸失灵 屏幕不亮 漏液 绿屏 闪屏 |
  screen, display, touchscreen, screens, cracked screen, monitor, cracked display, smashed screen,
  touch not working, lines on the screen, broken screen, black display

键盘 鼠标 耳机 | keyboard, mouse, headphones

内存 存储空间 容量不够 | memory, storage space, gigabytes

视频 播放 | video, play, stream

病毒 诈骗 骗子 盗号 被盗 | virus, scam, fraud, phishing, stolen

权限 管理员 | permission, permissions, admin, access rights

蓝牙 连接 连不上 配对 | bluetooth, connect, pair, connected

监控 摄像头 录像 看看孩子 看孩子 孩子在干嘛 在干嘛 看看它 看看他 直播看 发视频 发照片 拍给我 发我看 |
  camera, cctv, webcam, surveillance, watch my child, see my child, watch my dog, see what he is doing, web cam,
  livestream, send photos, send pictures, send videos, photo updates, see how he, see how she, check on,
  keep an eye, how is he doing

实名认证 验证身份 人脸识别 认证 | verify my identity, verification, verify, face scan, identity check

注册 注册不了 新用户 | create an account, new account, register an account, registration problem

进水 掉水里 泡水 洒了水 咖啡洒 掉马桶 进了水 受潮 洒水 弄湿了 手机进水 电脑进水 |
  water damage, fell in the water, fell in the toilet, dropped in water, spilled coffee, spilled water,
  spilled on my laptop, got wet, liquid damage, fell in the pool

卡 上网慢 网慢 转圈 测速 网速 几十兆 网络延迟 延迟高 掉线 卡成 带宽 看视频卡 |
  slow internet, internet is slow, buffering, buffers, mbps, speed, lag, lagging, slow connection, streaming stops,
  netflix

电话卡 sim 手机卡 补卡 携号转网 保留号码 靓号 换卡 副卡 销号 esim |
  sim, sim card, esim, keep my number, number porting, port my number, lost my sim, new number, second sim, puk

宽带 光纤 光猫 装宽带 千兆 路由器 网线 猫 没网了 移机 |
  broadband, fibre, fiber, router, routers, modem, gigabit, ethernet, internet at home, landline, wifi at home,
  internet plan

打印机 卡纸 墨盒 硒鼓 加墨 打印不出 | printer, paper jam, cartridges, toner, ink cartridge, wont print, printer is

昵称 改名 改名字 换头像 名字起错 改昵称 头像 |
  nickname, display name, username change, change my name, avatar, profile picture, rename

举报 骂我 被骂 骚扰 骗子 骗我 辱骂 外挂玩家 |
  report a player, insulted, insults, harassed, harassment, abusive, scammed me, scammer, cheated me, bully
`
