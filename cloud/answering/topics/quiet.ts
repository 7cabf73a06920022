/** Words that say little about what a question is about. */
export const quiet = `
a an the is are was were be been do does did i im id ill ive me my we us our you your it its this that these those there
here to of in on at for with and or but so not no can could would will shall should may might must please pls plz thanks
thank hi hello hey how what which who where why if any some have has had get got getting am from by as up out off then
than just also too very really still yet already only about into over per need want like know tell let make one ones
something anything someone anyone everything else more much many possible able good ok okay yes sell sells selling offer offers provide take takes use used work works question problem accept come comes came back allow allowed give given cant dont after before while until keep put turn include included includes
吗 呢 吧 啊 呀 哦 哈 嘛 么 的 了 着 过 得 地 请 问 请问 你 您 你们 您们 我 我们 他 她 它 咱 大家 亲 想 想问 问一下 一下 咨询 想咨询
是 有 在 和 与 或 就 也 都 要 会 能 可以 可不可以 能不能 能否 是否 是不是 有没有 会不会 要不要 需不需要 需要 应该 怎么 怎样 怎么样 如何
什么 哪 哪些 哪个 多 个 这 那 这个 那个 这里 那里 这边 那边 不 没 没有 还 还有 再 又 才 刚 刚才 已经 把 被 给 让 对 为 为什么 从 到 去 来
很 太 真 好 比较 一 一个 一些 有点 怎么办 咋办 咋 啥 麻烦 谢谢 你好 您好 帮 帮我 知道 告诉 说 看 看看 吧 哎 呃 嗯 喂 不能 不可以 行吗 行不行
行 可 能够 关于 如果 因为 所以 但是 然后 现在 目前 一般 卖 卖不卖 有卖 提供 支持 大概 大约 东西 事 以后 之前 以前 之后 时 里 上 下 中 内 外 后 前 只 只有 自己 直接
谁 几 人 小时 分钟 大人 点 些 种 次 张 件 位 名 项 找 安排 包含 包括 含 不含 方便 情况 问题 具体 准备 主要 比如 请告诉 想要 怎么弄 怎么搞 行不 好吗 对吗 带 开 用 少 包 办 办理 放 处理 服务 起 收 讲 面 进行 使用 月份 够 够用 直 格 道 平时呢 具 算 天 月 年 周 日 住 买 下来 手
bring bringing product products them they him her his she he look looks same all again wife husband sister brother grandma grandpa aunt uncle cousin partner nephew niece go going went day days
老婆 老公 妹妹 姐姐 弟弟 哥哥 奶奶 爷爷 外婆 外公 亲戚 我妹 我哥 我姐 我弟
`.trim()
