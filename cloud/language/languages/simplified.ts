/** Traditional characters, each below the simplified one that it stands for. */
const TRADITIONAL =
  '關於權閉圖暫時輸條歡諮詢對話請選擇個標籤這裡無發連線複製達語轉刪滿載編輯郵嗎敗種頻後試過頁為務們' +
  '會盡覆寫沒張單內馬輪儘鐘數謝來進評價讀則斷錄縮開問還題隨訴聯見氣電給顯閱並隱準獲識別動營銷觸將換' +
  '體賬號義確記碼網註冊類戶帳違規華國據慮鎖當嘗續錯誤統異認區導狀態離譯與稱餘專屬優議摺疊雙擊鍵繫蓋' +
  '詞許計暱簽職說銘機兩組員寶節興頭團攜項備瀏覽歷軌跡該脫處釘車僅齊經飲點業飛書篩復幫熱聲彈隊淺長監' +
  '質報麥風眾麼貨應鏈執鑰攔總側邊參級維護強現論從絕頂驗簡韓賓間週棄繼詳響紅齡領釋歸圍顏萬緒創顧極較' +
  '徑併購買實爲約賦廣啓遲鈕衆撐變溝減樣佔環觀純撥順躍場負適構雜決畫圓須門紹嚮筆濾採證學習險劃庫術釦' +
  '礎惡針閾擬測損閒綁騰穩臺潤幾頓憶帶願饋終調邏謹訓練掃壞補衝靈讓嘆細況壓夾貝訂際灣羅蘭亞軟腳驟擁隻' +
  '佈絲薦誰舊審緬難雲獨輕鬆擴糾鋪費緊兒親禮嚴撫潔潑寬遺趨勢誌層洩遞遊戲醫療東丟豐臨舉樂亂產儀傘傳傷' +
  '偽侶償儲兌養凍淨憑劉剛剮劇辦協賣臥廠廳廁廚葉聽唄鹹園聖塊堅墊殼夠獎妝婦媽嬰孫寵壽歲島幣師簾乾慶廢' +
  '懷擔掛擠撿攝擺曬殺櫃棧棟樹檔欄橋樁檢樓歐殘畢匯湯澆滌漲溫濕潰滯灘潛滅燈災爐煉爍爛煩燒燙愛爺牽豬貓' +
  '癢皺鹽盜盤著磚礙積稅築糧纖紀綱納紙紋絨結絡繪績綢綠繳罰膚腫膽勝膠髒腦臉艦藝蘇蘋藥蓮蘿藍蟲雖蝦襯襪' +
  '裝褲覺訊講設詐診誕課譜財責貴貸貿資賃賒賠賽贈趕蹤轎輔輛輩遷運遠鄰醬鋼錢鐵鈴銀鍋鏽鍛鏡閃閘聞陽陰階' +
  '陸靜韻預額飯飾飽餓餅館馳駕驛騎騙罵魚鮮雞鴨鵝鳥麩黃齒龍捲紐尋訪娛牆壺屆彎憂戀驚慣戰揚擾搶擋暈檸夢' +
  '漿濱籃織縫艙談貼賀賞賺顆鬧僱髮裏夥沖迴盃廟礦嚐鄭麽灑宮窩穫鑽鍊釐託醜穀睏慾癡噸壩墳貧窮競脹腸腎脈' +
  '瘡瘋癥懲憐憤懸奪奮嫵嬌孿寧峽帥'
const SIMPLIFIED =
  '关于权闭图暂时输条欢咨询对话请选择个标签这里无发链线复制达语转删满载编辑邮吗败种频后试过页为务们' +
  '会尽复写没张单内马轮尽钟数谢来进评价读则断录缩开问还题随诉联见气电给显阅并隐准获识别动营销触将换' +
  '体账号义确记码网注册类户账违规华国据虑锁当尝续错误统异认区导状态离译与称余专属优议折叠双击键系盖' +
  '词许计昵签职说铭机两组员宝节兴头团携项备浏览历轨迹该脱处钉车仅齐经饮点业飞书筛复帮热声弹队浅长监' +
  '质报麦风众么货应链执钥拦总侧边参级维护强现论从绝顶验简韩宾间周弃继详响红龄领释归围颜万绪创顾极较' +
  '径并购买实为约赋广启迟钮众撑变沟减样占环观纯拨顺跃场负适构杂决画圆须门绍向笔滤采证学习险划库术扣' +
  '础恶针阈拟测损闲绑腾稳台润几顿忆带愿馈终调逻谨训练扫坏补冲灵让叹细况压夹贝订际湾罗兰亚软脚骤拥只' +
  '布丝荐谁旧审缅难云独轻松扩纠铺费紧儿亲礼严抚洁泼宽遗趋势志层泄递游戏医疗东丢丰临举乐乱产仪伞传伤' +
  '伪侣偿储兑养冻净凭刘刚剐剧办协卖卧厂厅厕厨叶听呗咸园圣块坚垫壳够奖妆妇妈婴孙宠寿岁岛币师帘干庆废' +
  '怀担挂挤捡摄摆晒杀柜栈栋树档栏桥桩检楼欧残毕汇汤浇涤涨温湿溃滞滩潜灭灯灾炉炼烁烂烦烧烫爱爷牵猪猫' +
  '痒皱盐盗盘着砖碍积税筑粮纤纪纲纳纸纹绒结络绘绩绸绿缴罚肤肿胆胜胶脏脑脸舰艺苏苹药莲萝蓝虫虽虾衬袜' +
  '装裤觉讯讲设诈诊诞课谱财责贵贷贸资赁赊赔赛赠赶踪轿辅辆辈迁运远邻酱钢钱铁铃银锅锈锻镜闪闸闻阳阴阶' +
  '陆静韵预额饭饰饱饿饼馆驰驾驿骑骗骂鱼鲜鸡鸭鹅鸟麸黄齿龙卷纽寻访娱墙壶届弯忧恋惊惯战扬扰抢挡晕柠梦' +
  '浆滨篮织缝舱谈贴贺赏赚颗闹雇发里伙冲回杯庙矿尝郑么洒宫窝获钻链厘托丑谷困欲痴吨坝坟贫穷竞胀肠肾脉' +
  '疮疯症惩怜愤悬夺奋妩娇孪宁峡帅'

const characters = new Map(Array.from(TRADITIONAL, (letter, place) => [letter, SIMPLIFIED[place]!]))
const traditional = new RegExp(`[${TRADITIONAL}]`, 'g')

/** Whoever writes one of these writes traditional characters; the two left out stand in some simplified words too. */
export const traditionalAlone = new RegExp(`[${TRADITIONAL.replace(/[著乾]/g, '')}]`)

/** A text in simplified characters, so that people who write either find each other's words. */
export const simplified = (text: string): string =>
  text.replace(traditional, (letter) => characters.get(letter)!)

const variants = new Map<string, string>()
for (const [letter, plain] of characters) variants.set(plain, (variants.get(plain) ?? '') + letter)

/** The source of a pattern in simplified characters, which then finds traditional ones too. */
export function inBothScripts(pattern: string): string {
  let isInList = false
  return pattern.replace(/\\.|[[\]]|\p{Script=Han}/gu, (sign) => {
    if (sign === '[' || sign === ']') isInList = sign === '['
    const others = variants.get(sign)
    if (!others) return sign
    return isInList ? sign + others : `[${sign}${others}]`
  })
}
