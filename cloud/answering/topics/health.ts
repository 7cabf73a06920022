/** Body and mind. */
export const health = `
过敏 敏感肌 副作用 刺激 | allergy, allergic, sensitive, side effect, irritation, rash

药 吃药 用药 处方 | medicine, drug, prescription, pill, medication

生病 感冒 发烧 疼 痛 不舒服 症状 病 咳嗽 流鼻涕 退烧 病假 不舒服了 |
  ill, sick, fever, pain, hurt, symptom, disease, unwell, cough, flu, cold, sick leave

安全 放心 危险 有害 有毒 伤身 |
  safe, secure, danger, dangerous, harmful, toxic, poisonous, safety, harmless, friendly

治疗 手术 疗程 检查 体检 看病 | treatment, surgery, therapy, checkup, examination, cure

头发 剪发 理发 染发 烫发 理个发 刘海 剪短 剪头 挑染 漂发 护发 洗发水 |
  hair, haircut, hairdresser, fringe, trim, blonde, highlights, dye, dyed, dyeing, colouring, conditioner,
  shampoo, salon, curls, perm

皮肤 护肤 美容 面膜 痘 | skin, skincare, beauty, acne, face

减肥 瘦身 瘦 胖 | lose weight, diet, slim

牙 牙齿 洗牙 牙科 | tooth, teeth, dental

受伤 摔伤 扭伤 骨折 伤口 意外 伤到 | injury, injured, accident, wound, sprain

膝盖 腰 腰椎 肩膀 脖子 腿 脚踝 手臂 关节 | knee, back pain, shoulder, neck, leg, foot, ankle, joint, arm

疼 痛 疼痛 难受 麻醉 怕疼 | hurt, pain, painful, ache, toothache, headache, sore, anaesthetic

紧急 急诊 急救 突发 | emergency, first aid, at once

睡眠 失眠 睡不着 压力 心理 午睡 睡午觉 睡觉 午觉 |
  sleep, insomnia, stress, anxiety, nap, nap time, asleep, sleeping

眼睛 视力 近视 眼镜 | eye, eyes, glasses, vision, lenses, optician

疫苗 打针 体温 疫苗本 接种 预防针 | vaccine, vaccination, injection, vaccinated, immunisation, jabs

营养 维生素 蛋白 热量 | vitamin, protein, calories, nutrition

消毒 干净 卫生 细菌 | hygiene, disinfect, germs, sanitised

害怕 担心 紧张 怕 | afraid, scared, worried, nervous, fear

胡子 刮胡子 剃须 | beard, shave, shaving, moustache

火灾 着火 起火 失火 消防 灭火 逃生 | fire, fire alarm, evacuation, smoke alarm, escape route
`
