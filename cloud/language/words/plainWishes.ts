import { withoutAccents } from '@/contract/text/accents'
import type { VisitorLanguage } from '@/contract/visitorLanguages'

/** How people of other languages ask for a person, where they say nothing else. Blanks and marks are left out on both sides. */
const wishes: Partial<Record<VisitorLanguage | 'ar', string>> = {
  ja: '(?:人|人間|担当者|担当の方|オペレーター|スタッフ)と(?:直接)?(?:話したい|話がしたい|話せますか)(?:です)?|(?:オペレーター|担当者|人)(?:に|へ)(?:つないで|繋いで|代わって)(?:ください|下さい|ほしいです)?|有人対応(?:をお願いします)?',
  ko: '(?:상담원|상담사|직원|사람)(?:과|와|이랑|하고) (?:직접)?(?:통화|대화|이야기|얘기|상담)하고 싶(?:어요|습니다|어)|(?:상담원|상담사|직원)(?:을|를|으로)? (?:연결|바꿔)(?:해)? (?:주세요|부탁드립니다)?',
  fr: "(?:je (?:veux|voudrais|souhaite)|j'aimerais|puis-je|est-ce que je peux)? parler (?:a|avec) (?:une?)? (?:vraie?)? (?:humain|personne|conseiller|conseillere|agent|operateur|quelqu'un)(?: reelle?)?",
  de: '(?:ich (?:mochte|will|wurde gerne?)|kann ich)? (?:bitte)? mit (?:einem|einer|jemandem) (?:echten|richtigen)? (?:menschen|mitarbeiter|mitarbeiterin|person|berater)? (?:sprechen|reden|chatten)',
  th: '(?:ฉัน|ผม|ดิฉัน)?(?:ขอ|อยาก|ต้องการ)?(?:คุย|พูด|พูดคุย|ติดต่อ)(?:กับ)?(?:เจ้าหน้าที่|พนักงาน|แอดมิน|คนจริงๆ|คนจริง|คน)(?:หน่อย|ได้ไหม)?(?:ครับ|ค่ะ|คะ)?',
  ms: '(?:saya)? (?:mahu|nak|ingin) (?:bercakap|cakap|berbual) dengan (?:seorang)? (?:manusia|orang|ejen|kakitangan|staf|wakil)(?: sebenar)?',
  id: '(?:saya)? (?:ingin|mau|bisa) (?:berbicara|bicara|ngobrol|chat) (?:dengan|sama) (?:seorang)? (?:manusia|orang|agen|cs|admin|petugas|staf)(?: asli| langsung)?|hubungkan (?:saya)? (?:dengan|ke) (?:agen|cs|admin|petugas)',
  hi: '(?:मुझे|मैं)? (?:किसी|एक)? (?:असली)? (?:इंसान|व्यक्ति|एजेंट|प्रतिनिधि) से बात (?:करनी है|करना चाहता हूँ|करना चाहती हूँ)|mujhe (?:kisi)? (?:insaan|agent) se baat karni hai',
  pt: '(?:quero|queria|gostaria de|preciso|posso)? falar com (?:uma?|o)? (?:atendente|pessoa|humano|alguem|agente|operador)(?: real| humano)?',
  ru: '(?:я)? (?:хочу|можно|мне нужно)? поговорить с (?:живым)? (?:человеком|оператором|менеджером|сотрудником)|(?:позовите|дайте|переключите на) (?:живого)? (?:оператора|человека)|соедините (?:меня)? с оператором|(?:мне)? (?:нужен)? (?:живой человек|оператор)',
  tr: '(?:gercek)? (?:bir)? (?:insanla|temsilciyle|musteri temsilcisiyle|yetkiliyle) (?:gorusmek|konusmak) istiyorum|(?:beni)? (?:musteri)? temsilci(?:ye|sine) (?:baglanmak istiyorum|baglayin|baglar misiniz)|canli destek',
  spa: '(?:quiero|quisiera|necesito|deseo|puedo|me gustaria)? (?:hablar|chatear|comunicarme) con (?:una?)? (?:persona|humano|agente|asesora?|operadora?|representante|alguien)(?: real| humano)?',
  km: '(?:ខ្ញុំ)?(?:ចង់|សូម)(?:និយាយ|ជជែក)ជាមួយ(?:មនុស្ស|ភ្នាក់ងារ|បុគ្គលិក)',
  tl: '(?:gusto|nais) ko(?:ng|pong)? (?:makausap|makipag-usap) (?:sa|ng|ang)? (?:isang|totoong)? (?:tao|ahente|agent)|pwede bang makausap ang (?:tao|ahente|agent)',
  bn: '(?:আমি)? (?:একজন)? (?:মানুষের|প্রতিনিধির|এজেন্টের) (?:সাথে|সঙ্গে) কথা বলতে চাই',
  ar: '(?:أريد|أود|أبغى|ابي|عايز|بدي|ممكن) (?:أن)? (?:أتحدث|التحدث|أتكلم|التكلم|أكلم|أحكي|التواصل) (?:مع|إلى)? (?:شخص|إنسان|موظف|أحد)(?: حقيقي| خدمة العملاء)?',
}
const greeting = 'hola|ola|bonjour|hallo|halo|merhaba|здравствуйте|добрый день|привет|مرحبا|नमस्ते'
const please =
  "por favor|s'il vous plait|svp|bitte|пожалуйста|lutfen|tolong|من فضلك|لو سمحت|お願いします|कृपया|po|please"

const lettersOf = (text: string) => withoutAccents(text.toLowerCase()).replace(/[^\p{L}]+/gu, '')
const wish = new RegExp(
  withoutAccents(`^(?:${greeting})?(?:${Object.values(wishes).join('|')})(?:${please})?$`).replace(
    / |(?<=\p{L})['-](?=\p{L})/gu,
    '',
  ),
  'u',
)

/** Whether a message says no more than that somebody wants a person. */
export const wishesPerson = (said: string): boolean => wish.test(lettersOf(said))
