/** Practices, hospitals, pharmacies and what brings people there. */
export const medical = `
挂号 门诊 科室 专家号 初诊 复诊 加号 看哪个科 挂个号 |
  outpatient, department, clinic, see a doctor, gp, consultation hours, new patient, new patients, follow-up,
  walk-in clinic

检查报告 化验 报告结果 体检报告 抽血 空腹 核磁 b超 拍片 ct 心电图 化验单 出结果 报告出来 |
  test results, results, lab, blood test, x-ray, xray, scan result, mri, ultrasound, fasting, lab report, diagnosis

住院 探视 探望 陪护 病房 出院 陪床 |
  visiting hours, visit a patient, ward, inpatient, hospital stay, hospital, discharged, stay overnight after

病历 就诊记录 诊断证明 病假条 | medical record, medical records, patient file, doctors note, sick note

呕吐 吐 拉肚子 拉稀 腹泻 不吃东西 没精神 肠胃 吃坏 恶心 肚子疼 |
  vomiting, vomit, threw up, throwing up, diarrhoea, diarrhea, wont eat, not eating, stomach ache, nausea,
  food poisoning, sick after

心理 心理咨询 抑郁 焦虑 情绪 咨询师 |
  therapy, therapist, counselling, counseling, depression, anxiety, psychologist, burnout, panic

康复 理疗 针灸 中医 正骨 腰疼 颈椎 肩周炎 |
  physio, physiotherapy, acupuncture, chiropractor, osteopath, rehab, slipped disc, stiff neck

助听器 听力 耳朵 | hearing aid, hearing, ear, ears, deaf, hearing test

手术 风险 麻醉 开刀 微创 术后 恢复期 拆线 |
  surgery, operation, anaesthetic, anesthesia, risks, recovery time, stitches, numb, sedation, after the operation

肠胃 胃不好 胃疼 养胃 肠胃不好 胃口 | stomach, sensitive stomach, digestion, digest, bloated
`
