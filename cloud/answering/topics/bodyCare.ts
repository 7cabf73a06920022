/** What opticians, dentists, hairdressers, practices and pharmacies tell apart. */
export const bodyCare = `
隐形眼镜 隐形 日抛 月抛 年抛 半年抛 美瞳 彩片 护理液 角膜塑形镜 ok镜 隐型 |
  contact lenses, contacts, contact lens, dailies, monthlies, lens solution, coloured lenses, soft lenses, hard lenses

镜框 镜架 眼镜框 框架 镜腿 鼻托 半框 无框 金属框 眼镜腿 框子 | frames, frame, rims, rimless, nose pads, temples, hinges, arm of my

镜片 换镜片 薄一点的镜片 树脂镜片 镜片厚 折射率 | lens, lenses, coating, anti-reflective, thinner lenses, new lenses

验光 测视力 散瞳 视力检查 测度数 验个光 查眼睛 验光单 瞳距 | eye test, eye exam, sight test, vision test, eyes tested, eyes checked, dilate

近视 近视眼 度数涨 近视加深 控制近视 离焦 看黑板 | short-sighted, myopia, nearsighted, see the board, getting worse every year

老花 老花镜 花镜 看报纸 看书看不清 看近处 拿远 渐进 双光 多焦点 手机拿远 |
  reading glasses, varifocals, progressives, bifocals, read small print, hold it far, small print, arms length

太阳镜 墨镜 变色镜片 变色 偏光 开车戴 | sunglasses, shades, polarised, polarized, tinted, transition lenses, photochromic

蓝光 防蓝光 电脑前 对着电脑 看屏幕 盯着屏幕 看手机多 | blue light, screen all day, at the computer, computer glasses, stare at a screen

戴着晕 头晕 戴着不舒服 不适应 地面歪 变形看东西 看东西歪 走路不稳 | dizzy, get used to them, floor looks, uncomfortable, feels strange, headaches from

洗牙 洁牙 牙结石 抛光牙 刷牙出血 | teeth cleaned, scale and polish, hygienist, tartar, plaque, clean my teeth

补牙 蛀牙 牙洞 龋齿 牙上有洞 填充掉了 补的掉了 | filling, fillings, cavity, cavities, hole in my tooth, filling fell out

拔牙 智齿 拔掉 长智齿 | extraction, wisdom tooth, wisdom teeth, pull a tooth, pulled out, tooth out

牙套 矫正 正畸 隐形牙套 箍牙 戴牙套 牙不齐 龅牙 | braces, aligners, invisalign, retainer, straighten, crooked, orthodontist

种牙 种植牙 缺牙 少一颗牙 假牙 牙冠 牙桥 | implant, implants, missing tooth, dentures, crown, bridge, gap in my teeth, false teeth

美白 牙齿美白 牙黄 变白 | whitening, whiter teeth, bleach my teeth, whiten

剪发 理发 剪头 修剪 剪短 刘海 剪个刘海 男士剪 修一下 | haircut, cut my hair, trim, fringe, bangs, dry cut, mens cut, just a trim

染发 染头 漂发 挑染 补染 染个颜色 盖白发 发根 | dye, dyed, colour my hair, highlights, balayage, roots done, bleach, cover grey, go blonde

烫发 烫头 拉直 卷发 直发 柔顺 烫卷 | perm, curls, straighten my hair, straightening, keratin, wavy

接发 假发 | extensions, wig, hair extensions

护发 发膜 头发受损 干枯 毛躁 | hair treatment, hair mask, damaged hair, dry hair, conditioning

盘发 新娘造型 做造型 吹头发 洗吹 | updo, hair up, blow dry, styling, bridal hair

感冒 发烧 流鼻涕 退烧 鼻塞 头痛 嗓子疼 打喷嚏 烧到 | a cold, flu, fever, blocked nose, runny nose, sore throat, headache

咳嗽 痰 止咳 干咳 化痰 咳 | cough, coughing, phlegm, cough syrup, chesty cough

腹泻 拉肚子 拉稀 闹肚子 跑厕所 肚子疼 便秘 胃疼 | diarrhoea, stomach ache, constipation, upset stomach, on the toilet, heartburn

止痛药 止疼 布洛芬 痛经 来例假 姨妈疼 | painkiller, painkillers, ibuprofen, paracetamol, period pain, cramps

避孕 避孕药 避孕套 紧急避孕 验孕棒 | contraception, condoms, the pill, morning after pill, pregnancy test

血压计 血糖仪 体温计 雾化器 轮椅租 量血压 测血糖 制氧机 | blood pressure monitor, thermometer, glucose meter, inhaler, nebuliser

维生素 钙片 保健品 益生菌 褪黑素 鱼油 | vitamins, supplements, calcium, probiotics, melatonin, iron tablets, magnesium

处方 处方药 医生开的 方子 开的单子 电子处方 | prescription, prescriptions, doctor prescribed, e-prescription, repeat prescription

用量 剂量 吃几片 吃几次 一次吃 怎么吃 饭前 饭后 吃多少 | dose, dosage, how many tablets, how often do i take, before meals, after meals

药师 懂药 执业药师 问药 | pharmacist, ask about my medicine

面部护理 做脸 清洁毛孔 补水 去黑头 小气泡 | facial, deep cleansing, peel, blackhead removal, face treatment

激光 点痣 祛斑 去痣 光子嫩肤 祛痘 痘印 | laser, mole removal, pigmentation, acne scars, dark spots

产检 生孩子 顺产 剖腹产 无痛 b超看 待产 | antenatal, birth, c-section, epidural, midwife, maternity ward

体检 入职体检 体检套餐 全身检查 空腹 | health check, medical, check-up, full body check, fasting

化验结果 报告 出报告 查报告 拿报告 | test results, results back, lab results, report ready

按摩力度 轻一点 重一点 精油过敏 | too hard, softer pressure, firm pressure, deep tissue

指甲掉 甲油掉 卸甲 延长甲 光疗 | chipped nail, gel removal, remove my gel, acrylics, nail extensions

纹身护理 洗纹身 补色 盖旧纹身 纹多大 | aftercare, cover up, tattoo removal, touch up my tattoo, fade
`
