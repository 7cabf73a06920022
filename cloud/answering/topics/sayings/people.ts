/** Whom customers come with, what they need, and how they were treated. */
export const people = `
带娃, 带着娃, 带个娃, 抱着孩子, 孙子, 孙女, 外孙, 侄子, 侄女, 外甥, 小家伙, 小不点, 小宝, 大宝, 熊孩子, 三岁多, 未满0 > 孩子 年龄
toddler, grandchild, grandchildren, grandkids, grandson, granddaughter, nephew, niece, little girl, little boy > 孩子 年龄
with kids, with children, with a child, with a baby, bring the kids, bring my kids, for kids, 0 year olds, preteen, teens > 孩子 年龄
孩子收费吗, 孩子要票, 孩子要买票, 孩子免费, 几岁免费, 多高免费, 多高要买, 一米二, 1米2, 身高超过 > 孩子 半价 免费
kids free, children free, kids go free, pay for kids, pay for children, child price, kids price, child ticket > 孩子 半价 免费
没人看孩子, 孩子没人带, 能看孩子, 帮看孩子, 有人看孩子, 孩子放哪 > 儿童区 孩子 放学后
where do i leave the kids, anyone watch, watch the kids, mind the kids, look after my, babysitter > 儿童区 孩子 放学后
喂奶, 哺乳期, 母乳, 奶着孩子, 母乳喂养, 喂母乳, 备孕, 怀上了, 有孕, 有喜, 有了宝宝, 0个月身孕, 怀了, 孕吐 > 孕妇
nursing, breastfeed, breast-feeding, expecting a baby, weeks pregnant, months pregnant, trying for a baby, bump > 孕妇
换尿布, 换尿不湿, 喂奶的地方, 母婴室, 热奶 > 婴儿 厕所 设施
change a nappy, change the baby, baby changing, changing table, nursing room, warm a bottle > 婴儿 厕所 设施
我爸妈, 我爷爷, 我奶奶, 老太太, 老爷子, 老两口, 腿不好, 腿脚不好, 走路不方便, 拄拐, 站不久, 不能久站, 爬不动 > 老人 残疾 电梯
my grandma, my grandpa, my grandmother, my grandfather, bad legs, walks badly, cant walk far, cant stand long, bad hip > 老人 残疾 电梯
坐不了楼梯, 有坡道, 有台阶, 台阶多, 推轮椅, 电动轮椅, 助行器, 残障, 盲人, 导盲犬, 视障 > 残疾 电梯
steps at the, any steps, lots of steps, rollator, walking stick, walking frame, mobility scooter, guide dog, blind person > 残疾 电梯
听不见, 听不到, 听障, 聋哑, 手语, 耳背, 耳朵不好, 听力不好 > 助听器 残疾
cant hear, hard of hearing, hearing loop, hearing impaired, sign language, deaf person, captions, captioned > 助听器 残疾 字幕
autistic, autism, adhd, dementia, learning disability, special needs, 自闭症, 多动症, 特殊儿童 > 残疾 孩子
不会中文, 不懂中文, 不会英语, 听不懂, 说英语, 会说英文, 讲英语, 说普通话, 说粤语, 会不会说 > 语言 外国人
dont speak, do you speak, speak english, speak chinese, speak german, speak french, speak spanish, my english is > 语言 外国人
arabic, russian, turkish, polish, japanese, korean, hindi, dutch, swedish, greek, ukrainian, vietnamese, 俄语, 阿拉伯语 > 语言 外国人
带狗, 带猫, 狗狗能, 狗能进, 能带宠, 可带宠, 宠物进 > 宠物 规矩
我家狗, 毛孩子, 小狗, 小猫, 柯基, 金毛, 泰迪, 哈士奇, 布偶猫, 兔子, 仓鼠, 鹦鹉, 乌龟 > 宠物
bring my dog, bring a dog, take my dog, with my dog, dogs welcome, pet friendly, dogs ok, animals allowed > 宠物 规矩
my puppy, puppy, kitten, cats, hamster, rabbit, parrot, guinea pig, tortoise, labrador, poodle > 宠物
一个人去, 就我一个, 我一个人, 单身, 独自, 一个人能 > 几个人
by myself, on my own, alone, just me, only me, solo, single person > 几个人
我们0个, 一共0个, 加上孩子, 0大0小, 坐几个人, 坐得下, 能坐几个, 最多坐, 几座, 0座 > 几个人 容量
we are 0 people, 0 people, how many fit, fit 0 people, fit all of us, room for 0, for all of us, seater, 0 seater, 0 seats > 几个人 容量
0 passengers, big family, family of 0, large family, 0 friends and, four of us, five of us, six of us > 几个人 容量
态度不好, 态度恶劣, 不耐烦, 翻白眼, 爱理不理, 不理我, 怼我, 骂我, 凶我, 没礼貌, 甩脸色, 敷衍, 推来推去 > 投诉
impolite, unhelpful, arrogant, yelled at me, swore at me, hung up on me, treated me badly, treated badly, poor service > 投诉
很生气, 气死了, 气死我了, 受不了, 太过分, 不像话, 忍无可忍, 给个说法, 要个说法, 怎么解决, 给我解决, 12315, 曝光 > 投诉
angry, furious, fed up, had enough, a joke, ridiculous, shame on, lawyer will, who is in charge, your boss, higher up > 投诉
最差, 差评, 一星, 很失望, 太失望, 不会再来, 再也不来, 不推荐 > 投诉 评价
one star, never again, bad experience, bad review, let down, disappointing > 投诉 评价
找真人, 要真人, 别跟我说机器人, 你是机器人, 有人吗, 来个人, 人呢, 叫个人, 叫人来, 人工服务, 接人工 > 联系方式
are you a robot, is this a bot, someone real, human please, a human, speak to someone, talk to somebody, anyone there > 联系方式
电话打不通, 一直占线, 占线, 没人接电话, 电话没人, 打了好多次, 留个电话, 回我电话, 能打电话问 > 联系方式 投诉
engaged all the time, line is busy, no one picks up, nobody picks up, no one answers, on hold, give you a ring > 联系方式 投诉
懂行的, 懂的人, 有懂, 找专业的, 专业的人, 问专家, 问专业, 能问问, 请教一下, 给个意见, 有人能解答 > 咨询 推荐 联系方式
ask an expert, expert advice, someone who knows, talk to an expert, talk to a specialist, talk it over, talk it through > 咨询 推荐
有谁做过, 干几年了, 做几年了, 老师傅, 新手做, 靠不靠谱, 会不会做坏, 技术好吗, 手艺好吗, 谁给我做, 谁给弄 > 资质 经验 工作人员
any experience, how experienced, been doing this, in business, since when, do you know how, trained staff, your team > 资质 经验 工作人员
要上次那个, 上次那个人, 不要上次那个, 指定人, 点名, 能选人, 挑人, 换个女的, 要女的, 要男的 > 换老师
the lady from, the guy from, who did my, who did it last time, with the same, want somebody else, not him again > 换老师
朋友一起, 和朋友, 跟朋友, 带对象, 带女朋友, 带男朋友, 多带一个, 多来一个, 再来一个人, 陪着进, 陪着去, 家长陪, 家长进 > 陪
my friend come, my husband come, my wife come, my girlfriend, my boyfriend, bring my husband, bring my wife, bring guests > 陪
parents stay, can i stay with, stay with him, stay with her, go in with, in the room with, watch while > 陪 孩子
别人开, 老公开, 老婆开, 朋友开, 换着开, 轮流开, 我爸开, 加个司机 > 另一个司机
take turns driving, swap drivers, friend drive, wife drives, husband drives, second person drive, drive too > 另一个司机
怕疼吗, 疼吗, 疼不疼, 痛不痛, 痛吗, 会不会疼, 会痛, 打麻药, 打麻醉, 有感觉吗 > 疼 害怕 麻醉
does it hurt, will it hurt, hurts much, going to hurt, painless, numbing, feel anything, hate needles, needle > 疼 害怕 麻醉
有点怕, 不敢, 胆小, 有点慌, 没底, 心里没底, 出事了谁负责, 出了事 > 害怕 安全
bit scared, im scared, terrified, anxious about, phobia, freaks me out, who is responsible if > 害怕 安全
我生日, 她生日, 他生日, 过寿, 大寿, 周岁, 满岁, 老婆生日, 孩子生日, 闺蜜生日, 庆生, 惊喜给 > 生日 惊喜
its my birthday, turns 0, birthday party, birthday girl, birthday child, surprise for, surprise party, golden wedding > 生日 惊喜
`
