/** Signs for parts of characters, each below the character that it looks like. */
const SIGNS =
  '⺁⺂⺃⺄⺅⺆⺈⺉⺊⺋⺌⺍⺎⺏⺐⺒⺓⺔⺕⺖⺗⺘⺙⺛⺜⺝⺞⺟⺠⺡⺢⺣⺤⺥⺦⺧⺨⺩⺫⺬⺭⺯⺰⺱⺲⺳⺴⺶' +
  '⺹⺺⺻⺼⺾⺿⻀⻁⻂⻃⻄⻅⻆⻈⻉⻋⻌⻍⻎⻏⻐⻑⻒⻓⻔⻖⻗⻘⻙⻚⻛⻜⻝⻟⻠⻢⻣⻤⻥⻦⻧⻨⻩⻪⻫⻬⻭⻮' +
  '⻯⻰⻱⻲⻳⼾⾭⿈㬵'
const CHARACTERS =
  '厂乛乚乙亻冂刀刂卜㔾小小兀尣尢巳幺彑彐忄心扌攵旡日月歺母民氵氺灬爫爫丬牛犭王目示礻糹纟罓罒㓁冗羊' +
  '耂肀聿肉艹艹艹虎衤覀西见角讠贝车辶辶辶邑钅長镸长门阝雨青韦页风飞食飠饣马骨鬼鱼鸟卤麦黄黾斉齐歯齿' +
  '竜龙龜亀龟户青黄胶'

const typed = new Map(Array.from(SIGNS, (sign, place) => [sign, CHARACTERS[place]!]))

/** Some fonts show a word by signs that only look like its letters, and nobody would find it. */
export const asTyped = (text: string): string =>
  text.replace(/[\u2e80-\u2fdf\ufb00-\ufb06㬵]/g, (sign) => typed.get(sign) ?? sign.normalize('NFKC'))
