/** How people tell what ails them, and what they want to know by it. */
export const body = `
荨麻疹, 红疙瘩, 红点, 小红点, 起疙瘩, 起包, 起疹, 皮疹, 风团, 湿疹, 皮炎, 蚊子咬, 虫咬, 瘙痒, 好痒, 痒死了, 脱皮, 红肿, 蜕皮 > 过敏 皮肤
red spots, red bumps, bumps on, itching, itches, scratching, bitten by, mosquito bite, insect bite, nettle, dermatitis > 过敏 皮肤
psoriasis, dry patch, flaky, swollen face, skin reaction, broke out in, welts, reacts to, react to > 过敏 皮肤
花粉, 鼻炎, 打喷嚏, 尘螨, 猫毛, 狗毛, 对花生, 对海鲜, 对坚果, 对牛奶, 对酒精, 对香水, 对染发 > 过敏
pollen, sneezing, sneeze, dust mites, cat hair, dog hair, anaphylaxis, epipen, lactose intolerant, cant tolerate > 过敏 过敏原
吃不了, 不能吃, 不吃, 吃了会过敏, 忌, 不吃辣, 不吃葱, 不吃海鲜, 不吃牛肉, 乳糖不耐 > 过敏原 素食
cant eat, dont eat, doesnt eat, not eat, no dairy, no nuts, no gluten, no fish, no onion, no garlic, celiac disease > 过敏原 素食
鼻子不通, 鼻子堵, 鼻涕, 流清涕, 发热, 低烧, 烧到0, 0度多, 0度5, 浑身没劲, 浑身疼, 头疼, 偏头痛, 着凉, 受凉, 流感 > 生病 药
blocked nose, stuffy nose, nose is running, nose blocked, temperature of, running a temperature, caught cold, feverish > 生病 药
aching all over, headaches, shivering, chills, feel sick, feeling ill, feel awful, under the weather, got the flu > 生病 药
痰, 有痰, 咳, 干咳, 咳个不停, 一直咳, 老咳, 咳了, 嗓子, 嗓子哑, 嗓子痛, 喉咙, 咽喉, 扁桃体, 气管, 哮喘 > 咳嗽 生病 药
coughing, phlegm, chesty, tickly, throat, hoarse, lost my voice, bronchitis, tonsils, cant stop coughing > 咳嗽 生病 药
拉肚, 跑厕所, 跑了0趟厕所, 一直跑厕所, 上厕所0次, 肚子不舒服, 肚子痛, 胃痛, 胃胀, 反酸, 烧心, 消化不良, 便秘, 想吐 > 呕吐 肠胃
the runs, on the toilet, tummy, belly, tummy ache, stomach pain, stomach cramps, upset stomach, heartburn, constipation > 呕吐 肠胃
queasy, throw up, threw up, being sick, bloating, indigestion, acid reflux > 呕吐 肠胃
割到手, 切到手, 划破, 擦伤, 摔了一跤, 摔倒, 扭了, 崴脚, 烫伤, 烫到, 淤青, 肿了, 起泡, 水泡, 止血 > 受伤 疼
cut my finger, cut myself, fell over, fell down, twisted my, sprained, burnt my, burned my, blister, blisters, bruise, swelling > 受伤 疼
腰酸, 背疼, 背痛, 落枕, 脖子疼, 膝盖疼, 关节疼, 腿疼, 肩膀疼, 腰不好, 腰突, 久坐, 坐久了 > 膝盖 疼 康复
my back, backache, back hurts, back problems, bad knees, stiff, sit all day, sciatica, arthritis, neck hurts > 膝盖 疼 康复
睡不好, 睡不着觉, 熬夜, 老醒, 打呼, 打呼噜, 磨牙 > 睡眠
sleep badly, sleep better, awake at night, wake up, snoring, snore, snores, tired all the time > 睡眠
牙疼, 牙痛, 牙掉, 牙断了, 牙松了, 牙黄, 牙出血, 口臭, 牙不齐, 牙缝, 洗个牙, 换牙 > 牙
my tooth, a tooth, bleeding gums, bad breath, chipped tooth, yellow teeth, crooked teeth, milk teeth > 牙
看东西, 看远, 看近, 看不清楚, 看手机, 眼睛干, 眼睛累, 眼睛红, 眼睛酸, 度数深, 度数涨, 测视力, 查视力, 0度近视 > 眼睛 度数
dry eyes, red eyes, tired eyes, eyes hurt, see far, far away things, see close, read the menu, squint, double vision > 眼睛 度数
short sighted, long sighted, nearsighted, farsighted, cataract, glaucoma, eyesight is, my prescription, dioptre > 眼睛 度数
血压高, 量血压, 测血压, 血压计, 血糖仪, 测血糖, 糖尿病人, 心脏不好, 心脏病, 做过手术, 刚做完手术, 术后, 支架, 起搏器 > 健康 生病
high blood pressure, diabetic, heart problem, heart problems, pacemaker, had surgery, had an operation, epilepsy > 健康 生病
on medication, take medication, take pills, taking tablets, with my condition, health problems, doctor says > 健康 药
一天吃几次, 一次吃几片, 一次吃多少, 吃多少, 吃几片, 吃几粒, 饭前还是饭后, 一起吃, 能同时吃, 漏吃, 忘吃, 吃多了 > 药 说明书
how many tablets, how many pills, how often do i take, before food, after food, with food, on an empty stomach > 药 说明书
take together, mix with, missed a dose, too many pills, overdose, drink alcohol with, with alcohol > 药 说明书
医生开, 医生开的, 开的单子, 开的方子, 方子, 药方, 开处方, 没有处方, 处方单 > 处方药 药
doctor gave me, from my doctor, from the doctor, doctors letter, without a prescription, over the counter > 处方药 药
胖了, 肚子大, 有肚腩, 小肚子, 减肚子, 瘦下来, 瘦0斤, 减0斤, 增肌, 练肌肉, 练腹肌, 体脂 > 减肥 健身
lose belly, belly fat, lose 0 kilos, lose 0 pounds, overweight, build muscle, muscles, abs, get stronger, tone up > 减肥 健身
掉头发, 脱发, 头发少, 白头发, 白发, 头皮屑, 头皮, 头发干, 头发毛躁, 分叉, 头发油, 剪个头, 剪头发, 剪坏了, 烫坏了, 染坏了 > 头发
hair loss, going bald, grey hair, dandruff, split ends, frizzy, hair is thin, roots, bob, layers, blow dry, dry cut > 头发
医保, 社保, 刷医保, 走医保, 医保卡, 社保卡, 公费, 能报多少, 报销多少 > 保险
nhs, my insurance pay, paid by insurance, insurance pays, on my insurance, insurance card, health fund, medicare > 保险
会不会留疤, 留疤, 多久恢复, 多久能好, 恢复多久, 几天能好, 几天恢复, 多久拆线 > 手术 多久
scar, scars, heal, healing, recover from, recovery, back to normal, back to work after > 手术 多久
`
