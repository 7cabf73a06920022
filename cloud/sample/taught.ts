import type { Words } from '@/cloud/ground/sampleCompany/words'

/** What the sample company's AI employee is taught, and says in the conversations that it had. */
export const taught = (t: Words) => ({
  returns: {
    question: t('怎么退货？', 'How do I return something?'),
    similars: [
      t('退货流程', 'What do I do to send it back?'),
      t('不想要了怎么办', "What if I don't want it any more?"),
    ],
    answer: t(
      '签收后 7 天内可以无理由退货，请保留好包装，我们上门取件。',
      'You have 7 days after delivery to return it, no questions asked. Keep the packaging, we pick it up at your door.',
    ),
  },
  returnCosts: {
    question: t('运费谁承担？', 'Who pays for return shipping?'),
    similars: [t('退货要运费吗', 'Is returning free?')],
    answer: t(
      '质量问题由我们承担运费，其他原因的退货运费为 120 元。',
      'We do if something is wrong with it. Otherwise it costs $20.',
    ),
  },
  delivery: {
    question: t('多久能送到？', 'How long does delivery take?'),
    similars: [t('什么时候发货', 'When do you ship?'), t('几天到货', 'When will it arrive?')],
    answer: t(
      '现货 3 天内发出，市区次日送达，其他地区 5 到 7 天。',
      'What is in stock leaves within 3 days. It arrives the next day in town, elsewhere within 5 to 7 days.',
    ),
  },
  assembly: {
    question: t('送货上楼吗？', 'Do you carry it upstairs?'),
    similars: [
      t('包安装吗', 'Is assembly included?'),
      t('没有电梯能送吗', 'Do you deliver without an elevator?'),
    ],
    answer: t(
      '免费送货上楼并安装，没有电梯的楼层请提前告诉我们。',
      'Yes, we carry it up and assemble it for free. Please tell us beforehand if there is no lift.',
    ),
  },
  washing: {
    question: t('沙发可以拆洗吗？', 'Are the sofa covers washable?'),
    similars: [t('沙发套能洗吗', 'How do I wash the sofa?')],
    answer: t(
      '布艺沙发的外套都可以拆下来机洗，水温不要超过 30 度。',
      'All fabric covers come off and go into the washing machine, cold wash only.',
    ),
  },
  warranty: {
    question: t('质保多长时间？', 'How long is the warranty?'),
    similars: [t('保修几年', 'How many years of guarantee?')],
    answer: t('全部家具质保三年，框架质保十年。', 'Three years on all furniture, ten on frames.'),
  },
  invoice: {
    question: t('可以开发票吗？', 'Can I get an invoice?'),
    similars: [t('怎么开票', 'How do I get a receipt?')],
    answer: t(
      '可以。下单时填写抬头和税号，电子发票在签收后 3 天内发到您的邮箱。',
      'Yes. Enter your company and tax number at the checkout. We email the invoice within 3 days after delivery.',
    ),
  },
  store: {
    question: t('实体店在哪里？', 'Where is your store?'),
    similars: [t('有线下门店吗', 'Do you have a showroom?'), t('营业时间', 'Opening hours')],
    answer: t(
      '晴川家居体验馆在杭州市西湖区晴川路 18 号一楼，每天 10:00 到 21:00 开放，欢迎来试坐。',
      'Our showroom at 18 Brook Street is open daily from 10:00 to 21:00. Come and take a seat!',
    ),
  },
  customSizes: {
    question: t('尺寸能定做吗？', 'Do you make custom sizes?'),
    similars: [t('柜子可以定制吗', 'Can I order a cabinet made to measure?')],
    answer: t('餐桌和柜子可以定做，一般需要 20 天。', 'Tables and cabinets, yes. It takes about 20 days.'),
  },
  firmness: {
    question: t('床垫怎么选软硬？', 'How firm should my mattress be?'),
    similars: [t('床垫选硬的还是软的', 'Soft or firm mattress?')],
    answer: t(
      '一般来说，体重 60 公斤以下选偏软，60 到 85 公斤选适中，再重就选偏硬的。',
      'Under 130 lb, choose a softer one; up to 185 lb, medium; above that, firm.',
    ),
  },
  trial: {
    question: t('床垫可以试睡吗？', 'Can I try a mattress at home?'),
    similars: [t('床垫不舒服能换吗', 'What if the mattress is uncomfortable?')],
    answer: t(
      '可以，收到后 30 天内不满意都能退换。',
      'Yes. If you are not happy within 30 days, return or exchange it.',
    ),
  },
  care: {
    question: t('床垫怎么保养？', 'How do I care for my mattress?'),
    similars: [t('床垫要翻面吗', 'Do I have to turn the mattress?')],
    answer: t(
      '每三个月调换一次头尾，平时铺上床笠，不要暴晒或水洗。',
      'Turn it head to foot every three months and use a protector. Keep it out of the sun and never wash it.',
    ),
  },
})
