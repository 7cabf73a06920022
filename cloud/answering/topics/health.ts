/** Body and mind. */
export const health = `
医生 大夫 专家 护士 | doctor, physician, specialist, nurse, dentist

药 吃药 用药 处方 药店 药片 处方药 止痛药 感冒药 消炎药 退烧药 抗生素 开药 配药 买药 吃几次 饭前吃 饭后吃 剂量 糖浆
  药膏 创可贴 口罩 维c 退烧 过期药 胶囊 眼药水 |
  medicine, drug, prescription, pill, medication, medications, pharmacy, chemist, tablets, tablet, pills,
  painkiller, painkillers, antibiotics, refill, dose, dosage, ibuprofen, aspirin, paracetamol, prescriptions,
  repeat prescription, cough syrup, syrup, ointment, plaster, plasters, mask, masks, capsules, drops, eye drops,
  thermometer, bandage, tablets for, the pill, nasal spray

治疗 手术 疗程 检查 体检 看病 | treatment, surgery, therapy, checkup, examination, cure

头发 剪发 理发 染发 烫发 理个发 刘海 剪短 剪头 挑染 漂发 护发 洗发水 |
  hair, haircut, hairdresser, fringe, trim, blonde, highlights, dye, dyed, dyeing, colouring, conditioner, shampoo,
  salon, curls, perm

皮肤 护肤 美容 面膜 痘 油皮 干皮 毛孔 痘痘 闭口 黑头 长痘 爆痘 起皮 |
  skin, skincare, beauty, acne, face, dry skin, oily, pores, pimples, spots, blackheads, breakout, broke me out,
  patches, complexion, facial

减肥 瘦身 瘦 胖 怕胖 长胖 发胖 热量高 减脂 |
  lose weight, diet, slim, fattening, watching my weight, put on weight, get in shape, get fit, lose some weight

牙 牙齿 洗牙 牙科 补牙 拔牙 种牙 牙套 矫正 智齿 蛀牙 牙龈 假牙 牙医 烤瓷 整牙 正畸 牙神经 |
  tooth, teeth, dental, dentist, filling, fillings, implant, implants, braces, aligners, crown, crowns, cavity,
  wisdom tooth, root canal, gums, dentures, veneers, orthodontist, invisalign, straighten, hygienist,
  teeth whitening

膝盖 腰 腰椎 肩膀 脖子 腿 脚踝 手臂 关节 | knee, back pain, shoulder, neck, leg, foot, ankle, joint, arm

疼 痛 疼痛 难受 麻醉 怕疼 | hurt, pain, painful, ache, toothache, headache, sore, anaesthetic

睡眠 失眠 睡不着 压力 心理 午睡 睡午觉 睡觉 午觉 | sleep, insomnia, stress, anxiety, nap, nap time, asleep, sleeping

眼睛 视力 近视 眼镜 配镜 散光 老花 度数 镜片 镜框 隐形 隐形眼镜 验光 看不清 模糊 框架 美瞳 墨镜 太阳镜 |
  eye, eyes, glasses, vision, lenses, optician, specs, spectacles, lens, contact lenses, contacts, frames, eye test,
  eye exam, sunglasses, blurry, short-sighted, astigmatism, cant see, prescription glasses, reading glasses,
  varifocals, eyesight, dailies

疫苗 打针 体温 疫苗本 接种 预防针 几针 打几针 狂犬 流感针 |
  vaccine, vaccination, injection, vaccinated, immunisation, jabs, vaccines, vaccinations, shots, jab, booster shot,
  vaccinate, rabies, flu shot

营养 维生素 蛋白 热量 | vitamin, protein, calories, nutrition

消毒 干净 卫生 细菌 | hygiene, disinfect, germs, sanitised

胡子 刮胡子 剃须 | beard, shave, shaving, moustache

火灾 着火 起火 失火 消防 灭火 逃生 | fire, fire alarm, evacuation, smoke alarm, escape route
`
