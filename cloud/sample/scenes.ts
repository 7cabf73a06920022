import { accessway } from '@/contract/enums'
import { sampleAccounts } from './accounts'
import type { Scene } from './scene'

const DAY = 24 * 60
const shop = 'https://qingchuan.example'

const hangzhou = { country: '中国', province: '浙江', city: '杭州', iplocation: '浙江杭州' }
const chengdu = { country: '中国', province: '四川', city: '成都', iplocation: '四川成都' }

const chrome = {
  os: 'Windows 10',
  browser: 'Chrome 131',
  lng: 'cn',
  useragent:
    'Mozilla/5.0 (Windows NT 10.0; Win64; x64) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/131.0.0.0 Safari/537.36',
}
const iphone = {
  os: 'iOS 18',
  browser: 'Safari 18',
  lng: 'cn',
  useragent:
    'Mozilla/5.0 (iPhone; CPU iPhone OS 18_1 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/18.1 Mobile/15E148 Safari/604.1',
}

/** The visitors of the sample company, each with an earlier conversation. */
export const scenes: Scene[] = [
  {
    visitor: {
      accessway: accessway.web,
      nickname: '王女士',
      ip: '203.0.113.24',
      ...hangzhou,
      ...chrome,
    },
    tags: ['有意向', 'VIP'],
    customer: { phone: '13800005211', weixin: 'wang_home', address: '杭州市滨江区江南大道 88 号' },
    talks: [
      {
        ago: 12 * DAY,
        by: '林晓',
        tags: ['报价'],
        ends: 'visitor',
        rating: { score: 1, tags: ['回复很快'], remark: '介绍得很清楚' },
        lines: [
          [0, 'visitor', '你好，岩板餐桌有 1.6 米的吗？'],
          [1, '林晓', '您好！有的，1.4、1.6、1.8 米都有现货。'],
          [2, 'visitor', '好，我先量一下家里尺寸'],
        ],
      },
      {
        ago: 9,
        by: 'admin',
        tags: ['报价'],
        visit: {
          pagerefer: 'https://www.baidu.com/s?wd=%E5%AE%9E%E6%9C%A8%E9%A4%90%E6%A1%8C',
          pageurl: `${shop}/table`,
          pagetitle: '实木餐桌 - 晴川家居',
          chatpage: `${shop}/table/oak-160`,
          chatpagetitle: '橡木餐桌 1.6 米 - 晴川家居',
          searchkey: '实木餐桌',
        },
        lines: [
          [0, 'visitor', '我又来啦，橡木这款 1.6 米的现在什么价？'],
          [1, 'admin', '王女士您好！1.6 米现在活动价 ¥2,980，含送货上门和安装。'],
          [2, 'admin', { picture: 'table' }],
          [3, 'visitor', '图上这两把椅子包含在内吗？'],
          [4, 'admin', '椅子是单独搭配的，一把 ¥420，两把一起买减 ¥100。'],
          [
            5,
            'admin',
            {
              file: '橡木餐桌安装说明.txt',
              text: '1. 先装桌腿，螺丝不要一次拧紧。\n2. 放平后再逐个拧紧。\n',
            },
          ],
          [7, 'visitor', '那周六能送到滨江吗？'],
        ],
      },
    ],
  },
  {
    visitor: { ...sampleAccounts.mp, nickname: '陈建平', lng: 'cn' },
    tags: ['复购'],
    customer: { phone: '13900007734', remark: '去年买过三人沙发' },
    talks: [
      {
        ago: 300 * DAY,
        by: '赵敏',
        tags: ['物流咨询'],
        ends: 'agent',
        lines: [
          [0, 'visitor', '沙发今天能到吗'],
          [2, '赵敏', '师傅已经在路上了，下午四点前到。'],
        ],
      },
      {
        ago: 26,
        by: 'admin',
        tags: ['售后'],
        lines: [
          [0, 'visitor', '昨天到的餐桌，有一条腿是裂的'],
          [1, 'visitor', { picture: 'damage' }],
          [3, 'admin', '很抱歉给您添麻烦了，照片看得很清楚，这是运输途中撞的。'],
          [4, '赵敏', { note: '仓库有现成的桌腿，明天就能补发。' }],
          [5, 'admin', '我们明天补发一条新的桌腿，师傅上门帮您换，不用您动手，可以吗？'],
          [21, 'visitor', { voice: '可以的，麻烦师傅来之前先打个电话。' }],
        ],
      },
    ],
  },
  {
    visitor: {
      ...sampleAccounts.whatsapp,
      openid: '12025550117',
      nickname: 'Emily Carter',
      lng: 'en',
      country: '美国',
      iplocation: '美国',
    },
    tags: ['企业'],
    customer: { email: 'emily@harborinn.example' },
    talks: [
      {
        ago: 5 * DAY,
        by: 'admin',
        tags: ['外贸'],
        ends: 'agent',
        lines: [
          [0, 'visitor', 'Hi, do you ship to Seattle?'],
          [6, 'admin', 'Hello Emily, yes: about five weeks by sea, customs included.'],
        ],
      },
      {
        ago: 17,
        by: 'admin',
        tags: ['外贸'],
        lines: [
          [0, 'visitor', 'Good morning! We are furnishing 24 rooms. Is this sofa available in dark green?'],
          [3, 'admin', 'Good morning Emily! It is, and for 24 pieces we can match any colour of the chart.'],
          [4, 'admin', { picture: 'sofa' }],
          [9, 'visitor', 'Lovely 😍 Could you send a quote with freight?'],
        ],
      },
    ],
  },
  {
    visitor: { ...sampleAccounts.douyin, nickname: '刘倩', lng: 'cn' },
    tags: ['有意向'],
    talks: [
      {
        ago: 2 * DAY,
        by: '周扬',
        ends: 'visitor',
        lines: [
          [0, 'visitor', '直播间那款沙发还有吗'],
          [1, '周扬', '有的，今天下单送同色抱枕。'],
        ],
      },
      {
        ago: 14,
        by: '林晓',
        lines: [
          [0, 'visitor', '想约周末去店里看看沙发'],
          [1, '林晓', '欢迎！留个电话，店里同事给您安排。'],
          [1, '林晓', { card: 'dy-lead-1' }],
          [
            6,
            'visitor',
            {
              lead: [
                ['姓名', '刘倩'],
                ['手机号', '13700006608'],
                ['城市', '苏州'],
              ],
            },
          ],
        ],
      },
    ],
  },
  {
    visitor: {
      ...sampleAccounts.xiaohongshu,
      nickname: '阿月的小窝',
      lng: 'cn',
    },
    tags: [],
    talks: [
      {
        ago: 8 * DAY,
        by: '周扬',
        ends: 'agent',
        lines: [
          [0, 'visitor', '笔记里的落地灯是哪款呀'],
          [3, '周扬', '是「晚风」系列，店里搜这个名字就有。'],
        ],
      },
      {
        ago: 11,
        by: '周扬',
        lines: [
          [0, 'visitor', '12 平的客厅放得下双人位吗？'],
          [2, '周扬', '放得下，选 1.5 米的这款，旁边还能放边几。'],
        ],
      },
    ],
  },
  {
    visitor: { ...sampleAccounts.wxopen, nickname: '赵磊', lng: 'cn' },
    tags: ['待回访'],
    customer: { phone: '13600003390' },
    talks: [
      {
        ago: 20 * DAY,
        by: '赵敏',
        tags: ['发票'],
        ends: 'agent',
        lines: [
          [0, 'visitor', '发票能开公司抬头吗'],
          [1, '赵敏', '可以的，订单详情里就能申请。'],
        ],
      },
      {
        ago: 3,
        lines: [
          [0, 'visitor', '订单三天了还没发货，帮我催一下'],
          [1, 'visitor', { picture: 'parcel' }],
        ],
      },
    ],
  },
  {
    visitor: {
      ...sampleAccounts.line,
      nickname: 'Somchai P.',
      lng: 'th',
      country: '泰国',
      iplocation: '泰国',
    },
    tags: [],
    talks: [
      {
        ago: 30 * DAY,
        by: '林晓',
        tags: ['外贸'],
        ends: 'visitor',
        lines: [
          [0, 'visitor', 'มีโชว์รูมที่กรุงเทพไหมครับ'],
          [4, '林晓', 'ตอนนี้ยังไม่มีค่ะ แต่ส่งตัวอย่างผ้าให้ได้ฟรีค่ะ'],
        ],
      },
      { ago: 1, lines: [[0, 'visitor', 'สวัสดีครับ โซฟาตัวนี้ส่งถึงกรุงเทพกี่วันครับ']] },
    ],
  },
  {
    visitor: {
      accessway: accessway.web,
      nickname: '孙悦',
      ip: '198.51.100.61',
      ...chengdu,
      ...iphone,
    },
    tags: ['老客推荐'],
    talks: [
      {
        ago: 45 * DAY,
        by: '周扬',
        ends: 'visitor',
        lines: [
          [0, 'visitor', '朋友推荐来的，床垫有优惠吗'],
          [2, '周扬', '老客推荐的朋友首单减 ¥200。'],
        ],
      },
      {
        ago: 6,
        by: 'robot',
        visit: {
          pageurl: `${shop}/mattress`,
          pagetitle: '床垫 - 晴川家居',
          chatpage: `${shop}/mattress`,
          chatpagetitle: '床垫 - 晴川家居',
        },
        lines: [
          [0, 'visitor', '床垫怎么选软硬？'],
          [0, 'robot', '一般来说，体重 60 公斤以下选偏软，60 到 85 公斤选适中，再重就选偏硬的。'],
          [
            0,
            'robot',
            { heading: '您还可以问我：', questions: ['床垫可以试睡吗？', '多久能送到？', '怎么保养？'] },
          ],
          [2, 'visitor', '床垫可以试睡吗？'],
          [2, 'robot', '可以，收到后 30 天内不满意都能退换。'],
        ],
      },
    ],
  },
  {
    visitor: { ...sampleAccounts.wxkefu, nickname: '周建国', lng: 'cn' },
    tags: ['门店'],
    talks: [
      {
        ago: 60 * DAY,
        by: '赵敏',
        ends: 'agent',
        lines: [
          [0, 'visitor', '门店周一开门吗'],
          [1, '赵敏', '开的，早上九点半到晚上九点。'],
        ],
      },
      {
        ago: 3 * 60,
        by: 'admin',
        tags: ['物流咨询'],
        ends: 'agent',
        rating: { score: 1, tags: ['解决了问题'], remark: '' },
        lines: [
          [0, 'visitor', '师傅说下午来装柜子，能改到明天吗'],
          [2, 'admin', '可以，已经帮您改到明天上午十点。'],
          [3, 'visitor', '太好了，谢谢'],
        ],
      },
    ],
  },
]
