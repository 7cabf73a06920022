/** Words that say little about what a question is about. */
export const quiet = `
a an the is are was were be been do does did i im id ill ive me my we us our you your it its this that these those
there here to of in on at for with and or but so not no can could would will shall should may might must please pls
plz thanks thank hi hello hey how what which who where why if any some have has had get got getting am from by as up
out off then than just also too very really still yet already only about into over per need want like know tell let
make one ones something anything someone anyone everything else more much many possible able good ok okay yes sell
sells selling offer offers provide take takes use used work works question problem accept come comes came back allow
allowed give given cant dont after before while until keep put turn include included includes bring bringing product
products them they him her his she he look looks same all again wife husband sister brother grandma grandpa aunt
uncle cousin partner nephew niece go going went day days across actually added against ago along although always
among another anymore anyway anywhere around asked asking away because become being below better between both
brought cannot certain certainly coming couldnt didnt doesnt doing down during each either especially etc ever every
exactly except find fine follow found further gave general gets gives goes gone great happen happened happens hasnt
havent having hers herself himself however instead isnt itself kind knows least less likely lot lots made makes
maybe mean means mine most myself necessary never new none nor normal normally nothing often once onto other others
ours own particular perhaps possibly prefer probably quite rather recently regarding saw says see seem seems several
since somebody somehow sometimes somewhere sort such suppose sure taken taking theirs themselves their therefore
think thinking though thought through till took toward towards tried under understand unfortunately unless upon
usual usually various wanted wasnt way well whatever whenever whether whole whom whose wish within wonder wondering
wont wouldnt yours yourself right yeah yep nope sorry said told people person thing things guy guys nice feel feels believe listen
remember gotta wanna gonna mind wouldnt shouldnt isnt arent werent havent hadnt doesnt guess heard seen together idea
idea without run live lives everybody start stuff few worry forget hope honestly literally simply totally completely
absolutely definitely seriously basically obviously apparently suddenly finally eventually currently immediately nearly
fairly pretty awfully terribly bit lately nowadays anytime anyways whatsoever regardless otherwise meanwhile besides
indeed despite whoever wherever mean meant supposed kinda sorta dear sir madam folks mate buddy lol omg btw hmm huh
wow oh ah um uh well sorry apologies excuse pardon appreciate grateful glad happy curious hello hey morning-all
吗 呢 吧 啊 呀 哦 哈 嘛 么 的 了 着 过 得 地 请 问 请问 你 您 你们 您们 我 我们 他 她 它 咱 大家 亲 想 想问 问一下
一下 咨询 想咨询 是 有 在 和 与 或 就 也 都 要 会 能 可以 可不可以 能不能 能否 是否 是不是 有没有 会不会 要不要
需不需要 需要 应该 怎么 怎样 怎么样 如何 什么 哪 哪些 哪个 多 个 这 那 这个 那个 这里 那里 这边 那边 不 没 没有 还
还有 再 又 才 刚 刚才 已经 把 被 给 让 对 为 为什么 从 到 去 来 很 太 真 好 比较 一 一个 一些 有点 怎么办 咋办 咋 啥
麻烦 谢谢 你好 您好 帮 帮我 知道 告诉 说 看 看看 哎 呃 嗯 喂 不能 不可以 行吗 行不行 行 可 能够 关于 如果 因为 所以
但是 然后 现在 目前 一般 卖 卖不卖 有卖 提供 支持 大概 大约 东西 事 以后 之前 以前 之后 时 里 上 下 中 内 外 后 前
只 只有 自己 直接 谁 几 人 小时 分钟 大人 点 些 种 次 张 件 位 名 项 找 安排 包含 包括 含 不含 方便 情况 问题 具体
准备 主要 比如 请告诉 想要 怎么弄 怎么搞 行不 好吗 对吗 带 开 用 少 包 办 办理 放 处理 服务 起 收 讲 面 进行 使用
月份 够 够用 直 格 道 平时呢 具 算 天 月 年 周 日 住 买 下来 手 老婆 老公 妹妹 姐姐 弟弟 哥哥 奶奶 爷爷 外婆 外公
亲戚 我妹 我哥 我姐 我弟 做 弄 搞 爱 喜欢 觉得 感觉 一直 总是 经常 其实 可能 也许 刚刚 这么 那么 更 最 每 并 及 等
仍 按 照 根据 通过 由 如 像 过来 过去 起来 出来 进来 进去 上去 下去 回来 回去 呗 咧 噢 拿 戴 儿 点儿 边 头 正 正在
将 完 完了 先 后来 一次 一共 总共 各 老 听说 请教 打听 今天几号 今天星期几 现在几点 几月几号 星期几了 其实 反正 万一 结果 居然 竟然 突然 本来 原来 终于
到底 究竟 干脆 难道 稍微 尽量 特别 非常 蛮 超级 好像 似乎 差不多 左右 那种 这种 这样 那样 啥的 什么的 哎呀 拜托 不好意思 打扰 急问 在线等
求助 弱弱问 话说 顺便 另外问 还想问 再问 请教 小白问 不知道 不晓得 不清楚 搞不清 不太懂 是这样的 我的 你家 您家 咱家 贵店 老板 客服 小姐姐
小哥哥 师傅 帅哥 美女 亲亲 宝子 呐 嘞 哇 哟 诶 欸 噻 哩 罢了 而已 总之 毕竟 至于 以及 而且 或者 还是说 要是 假如 既然 虽然 不过 可是 只要 除了
`.trim()
