/*
 * Checks by example how messages are understood: which of them call for a person, which are mere
 * small talk, and which words of an agent leave the answer still to come. Phrases that must be
 * heard stand against others that share words with them and must not be. Most checks filter a list
 * and compare what is left, so a failure shows the very phrases that were misjudged. Only the
 * first test needs a shop with its store and settings; the others call plain functions on texts.
 */
import { contentType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { expect, it } from 'vitest'
import { saveSetting } from '@/cloud/ground/settings/records'
import { startShop } from '@/cloud/testing/startShop'
import { handoverIn } from '@/cloud/robots/answering/handingOver'
import { putsOff, smallTalkIn, wantsAnswer } from './smallTalk'

it('hears who wants a person, is upset or leaves a number, and nothing in what only sounds like it', async () => {
  const { store, robotid } = await startShop()
  // Saved under the same robotid that is passed to handoverIn below, and before anything is heard.
  saveSetting(store, 'skills_config', { transfer: { enabled: 1 }, cluepush: {}, autoask: {} }, robotid)
  // Only whether there is a handover counts here, not the reason for it: a phrase heard for the
  // wrong reason would pass.
  const heard = (asked: string) => handoverIn(store, robotid, asked) !== undefined
  // Blanks and line breaks part the phrases, so none may hold a blank itself. A full-width comma
  // keeps two clauses in one phrase, as in "你好，人工客服在吗".
  const wishes = `人工 我要人工 转客服 真人 人工！ 请帮我转人工 找个真人跟我说 有人工客服吗 你好，人工客服在吗 退款一直没到，转人工 轉人工 请转接客服 你是真人吗
    怎么联系客服 人工在哪 找你们经理 机器人听不懂，换个人 有人吗我要人工 不想跟机器人说话 人呢？
    你们太垃圾了 垃圾公司 我要投诉你们 怎么还没发货！！！ 我的电话是13800138000 加我微信：anna_2020 打给我+37120000000
    你们有没有活人啊
    再不退钱我就报警 我被骗了 什么态度 太过分了 赶紧退我钱 到底什么时候退钱，再不退我要投诉
    你们这是什么服务 太不负责任了 说话不算话 再不处理我就曝光 都第三次了还没修好 把我当猴耍 三天了都没人联系我
    请给我回电话 能给我回个电话吗 麻烦回电`
  // Near misses of the phrases above: "垃圾桶多少钱" beside "垃圾公司", "烟雾报警器多少钱" beside "我就报警", and
  // "谢谢！！！" with as many marks as "怎么还没发货！！！".
  const others = `谢谢！！！ 垃圾桶多少钱 人工费多少 人工草坪怎么铺 需要人工安装吗 这件是人工合成的吗 不用转人工 人工智能课程多少钱 模特是真人实拍吗 垃圾袋有大号的吗 好的！！！ 客服电话是多少 你好 人工客服几点上班 紧急联系人怎么改 收到！！！
    怎么投诉 投诉电话是多少 可以退钱吗 我想退款 烟雾报警器多少钱 被骗了怎么办 你们有什么服务 曝光时间怎么调 第二次来有优惠吗 没人接电话怎么办 两个人多少钱 转让给别人可以吗 找人安装要多久 温差太大
    怎么打电话 没接到你们的回电 多久回电话`
  // Phrases with blanks inside need a list of their own. Some have the curly apostrophe that
  // phones write.
  const english = [
    'speak to a representative',
    'Can I talk to a person?',
    'human please',
    'I’d like a real person',
    'agent',
    'contact customer support',
    'Can you call me back?',
    'are you a bot?',
    'you are useless',
    'What a rip off',
    'Give me my money back',
    'nobody ever answers',
    'What kind of company is this',
  ]
  const otherEnglish = [
    'Do you accept WeChat payment?',
    'is it safe for human skin',
    'human hair wigs',
    'I don’t want to talk to a person',
    'a table for 4 people',
    'are you a real shop',
    'Thank you!!!',
    'Please don’t call me',
    'How do I make a complaint?',
    'can i get my money back',
    'what kind of shop is it',
    'can somebody else pick it up',
  ]
  // Some are typed without accents, as many people do, and have to be heard as well.
  const vietnamese = [
    'Cho tôi gặp nhân viên',
    'toi muon noi chuyen voi nguoi that',
    'Kết nối với tư vấn viên giúp mình',
    'Nhân viên đâu?',
    'Làm ăn kiểu gì vậy, tôi bực mình lắm rồi',
    'lam an kieu gi vay',
    'Đồ lừa đảo',
    'nhắn 3 ngày rồi không ai trả lời',
    'that vong qua shop oi',
  ]
  // The last two ask nearly the same with and without accents, so that both ways of reading are
  // held back from hearing too much.
  const otherVietnamese = [
    'Không cần gặp nhân viên',
    'Nói nhân viên giao hàng gọi tôi',
    'Nhân viên làm việc đến mấy giờ?',
    'Chuyển khoản được không?',
    'Khiếu nại ở đâu ạ?',
    'Shop có lừa đảo không vậy?',
    'phong cách tối giản, gỗ óc chó',
    'phụ kiện có kèm quà không',
    'co kem qua khong shop',
  ]
  // "ich mochte" lacks its umlaut on purpose of the check: words typed without their marks count
  // too.
  const elsewhere = [
    '担当者と話したいです',
    '상담원 연결해 주세요',
    'Je voudrais parler à une vraie personne, s’il vous plaît',
    'ich mochte mit einem Mitarbeiter sprechen',
    'ขอคุยกับเจ้าหน้าที่ครับ',
    'Saya nak cakap dengan ejen',
    'Saya ingin bicara dengan manusia',
    'मुझे किसी इंसान से बात करनी है',
    'Quero falar com um atendente',
    'Соедините с оператором',
    'Bir insanla görüşmek istiyorum',
    'Hola, quiero hablar con una persona',
    'ខ្ញុំចង់និយាយជាមួយមនុស្ស',
    'Gusto kong makausap ang tao',
    'আমি একজন মানুষের সাথে কথা বলতে চাই',
    'أريد التحدث مع شخص',
  ]
  const otherElsewhere = [
    'No quiero hablar con una persona',
    'Je veux parler du prix',
    'canlı destek saatleri',
  ]
  const split = (texts: string) => texts.split(/\s+/)
  // What is left are the phrases that were missed.
  expect(
    [...split(wishes), ...english, ...vietnamese, ...elsewhere].filter((asked) => !heard(asked)),
  ).toEqual([])
  // The other way round: what is left was heard though it shouldn't be.
  expect([...split(others), ...otherEnglish, ...otherVietnamese, ...otherElsewhere].filter(heard)).toEqual([])
})

it('knows small talk from questions that begin with it', () => {
  // Mixed messages fix which kind wins. "好的，谢谢" is first agreed and then thanks, and the later
  // kind stays; "是的，谢谢" remains an answer, because nothing found afterwards replaces that kind.
  const told = {
    greeting: [
      '你好',
      '在吗',
      '请问在吗？',
      'hello, are you there?',
      '您好，在吗？',
      'Hi there!',
      'good morning',
      '早上好',
      '在不',
      '你好，我想咨询一下',
      'How are you?',
      '안녕하세요',
      '新年快乐',
      '老师好',
      'Sorry to bother you',
      'Chào shop',
      'Dạ chào chị ạ',
      'chao shop',
      'Shop ơi!',
      'ขอสอบถามหน่อยค่ะ',
      'co ai ko shop',
    ],
    thanks: [
      '谢谢！！！',
      '好的，谢谢',
      '谢谢您的帮助',
      'thanks for your help',
      'thank you very much',
      'ok thanks 🙏',
      '谢谢老板',
      'thank u',
      'thanks a lot mate',
      'Cảm ơn shop nhiều nhé',
    ],
    goodbye: ['再见', '谢谢，拜拜', 'bye', '88', '周六见', 'Thanks, see you on Friday!'],
    agreed: [
      '好的',
      '嗯嗯',
      'OK',
      '不用了',
      'no thanks',
      '👌',
      '知道了',
      '好的，我明白了',
      '没其他问题了',
      "that's all",
      'không, cảm ơn shop',
    ],
    answer: ['那好吧', '那行', '对', '是的', '稍等', '太棒了', 'yes', 'Cool!', '是的，谢谢', 'Dạ', 'vâng ạ'],
    contact: [
      '13800138000',
      '+371 2000 0000',
      '微信：anna_2020',
      '我的电话是13800138000',
      'my phone number is 138 0013 8000',
      '我叫王芳，电话13800138000',
      '(415) 555-2671',
      '0571-88880000',
      '07700 900123',
      '0912345678',
      'sđt của em là 0912.345.678 ạ',
      'เบอร์ 0812345678 ค่ะ',
      '不对，电话是13900002222',
      '刚才写错了，应该是13900002222',
      'Sorry, wrong number. It is +44 7700 900999',
      'Great, please call me on 07700 900333',
      'Hi, could you ring me back on +44 7700 900333? Thanks',
      'Chào shop, gọi lại cho em số 0912 345 678 nhé',
    ],
  }
  // The text goes along with its kind, so that a failure tells which message was misread.
  const of = (asked: string) => [asked, smallTalkIn(asked)]
  const expected = Object.entries(told).flatMap(([kind, texts]) => texts.map((asked) => [asked, kind]))
  expect(Object.values(told).flat().map(of)).toEqual(expected)
  // Many begin with small talk but have something left over: without "行" and "吗", "行李能寄存吗" still
  // holds "李能寄存". Dates and an order number mustn't pass for a phone number, and "?" holds no
  // phrase at all.
  const questions = [
    '你好，怎么退货',
    '好看吗',
    '可以退吗',
    '?',
    '123',
    'hi, how much is it',
    '行李能寄存吗',
    'this is broken',
    '2027-01-02',
    'OK, my order is 07700 900333',
    '05-06-2027 10',
    '咨询退货',
    '出问题了',
    '😡',
  ]
  expect(questions.filter((asked) => smallTalkIn(asked))).toEqual([])
  // The content is JSON within the message, since textOf parses it. The cast allows for leaving
  // out the fields that aren't read here.
  const toAgent = (content: string) =>
    ({ contenttype: contentType.txt, content: JSON.stringify({ content }) }) as Message
  // The order matters: the first five want an answer, the last three close the talk. Whoever adds
  // one has to keep the groups apart and adjust the 5 below.
  const wanted = ['是的', 'yes', '新年快乐', '13800138000', '怎么退货', '好的', '谢谢', 'bye']
  expect(wanted.filter((said) => wantsAnswer(toAgent(said)))).toEqual(wanted.slice(0, 5))
})

it('tells agents who look something up first from those who have done so', () => {
  // A "please" or thanks at the end is passed over, so "请稍等，谢谢！" is judged by "请稍等".
  const toCome = [
    'One moment.',
    'One moment, please',
    '请稍等，谢谢！',
    'My colleague will help you',
    '我的同事马上会联系您',
    'Hi! I’ll check that for you',
    '您好，请稍等',
    '我帮您查一下哦',
    'Anh chờ em một chút ạ',
  ]
  // Here the last clause that says something already tells the answer, or the words are about what
  // is done: "One moment, it is blue" ends with the colour.
  const known = [
    'Let me check. Yes, it is back',
    '我查了一下，有货',
    '您可以看一下官网',
    'One moment, it is blue',
    'My colleague has sent it',
    '同事已经帮您处理好了',
    'Yes',
  ]
  expect([...toCome, ...known].filter(putsOff)).toEqual(toCome)
})
