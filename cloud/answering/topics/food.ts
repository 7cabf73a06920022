/** What is eaten and drunk. */
export const food = `
早餐 早饭 早点吃 双早 早点 早茶 包子 豆浆油条 | breakfast, brunch, morning menu, pancakes

~ 午餐 晚餐 午饭 晚饭 吃饭 餐厅 食堂 吃的 好吃 菜 菜单 点餐 用餐 饭店 吃 伙食 餐 饭 点菜 堂食 聚餐 一桌 吃个饭 拼桌
  午市 中午套餐 工作餐 商务套餐 便当 盒饭 饿了 饿 吃东西 夜宵 宵夜 填肚子 小吃街 附近有吃的 食谱 今天吃什么 |
  lunch, dinner, restaurant, meal, food, eat, menu, dining, dish, canteen, eating, dishes, meals, meat, food served,
  eat in, dine in, dine, supper, have dinner, have lunch, lunch menu, lunch deal, lunch special, set lunch,
  business lunch, lunch break menu, hungry, starving, something to eat, somewhere to eat, bite to eat, late snack,
  grab a bite, food plan, what is for lunch

~ 素食 清真 忌口 吃素 素的 素菜 不吃肉 吃斋 纯素 蛋奶素 植物奶 燕麦奶 回民 穆斯林 不吃猪肉 |
  vegetarian, vegan, halal, kosher, gluten free, dietary, plant based, veggie, without meat, no meat, meat free,
  oat milk, soy milk, no eggs, muslim, islamic, jewish, no pork, kosher food

~ 饮料 白酒 红酒 啤酒 喝酒 咖啡 喝茶 茶水 喝的 酒水 奶茶 果汁 咖啡豆 拿铁 威士忌 鸡尾酒 热饮 冷饮 豆浆 珍珠 冰 甜度
  糖 喝 好喝 一杯 0杯 咖啡馆 咖啡厅 扎啤 生啤 无酒精 |
  drink, drinks, coffee, tea, wine, beer, bar, alcohol, latte, espresso, beans, juice, wines, beers, cocktail,
  cocktails, whisky, vodka, champagne, lemonade, bubble tea, decaf, draft, happy hour, liquor, spirits, café, cafe,
  coffee shop, something to drink, hot chocolate, refreshments, a drink, soft drinks, iced, on tap, draught,
  alcohol free, non-alcoholic, beers on tap, cocktail list

做饭 厨房 食谱 菜谱 | cook, cooking, kitchen, recipe, bake

外带 打包带走 带走 打包 外卖 打包盒 剩菜 送餐 |
  takeaway, take away, to go, takeout, take out, take-away, pick up food, delivery food, leftovers, doggy bag,
  take it home, uber eats

口味 甜 辣 咸 好吃吗 | taste, flavour, flavor, sweet, spicy, salty

蛋糕 甜品 面包 点心 吐司 奶油 裱花 甜点 饼干 蛋挞 慕斯 马卡龙 几寸 几磅 烘焙 |
  cake, dessert, bread, pastry, cookies, loaf, loaves, cakes, rolls, croissant, croissants, cupcakes, muffins,
  pastries, sourdough, bakery, baked, icing, pie, doughnuts, baguette

牛奶 奶粉 辅食 奶瓶 鲜奶 酸奶 奶酪 | milk, formula, baby food, bottle, fresh milk, whole milk

坚果 花生 海鲜 乳糖 麸质 过敏原 乳制品 鸡蛋过敏 |
  nuts, nut, peanuts, seafood, lactose, gluten, coeliac, celiac, wheat, dairy, dairy free, allergen, allergens,
  eggs, shellfish, nut free, free from, intolerant, intolerance

几人份 份量 够几个人吃 小份 | portion, portions, serves 0, for how many

水果 蔬菜 肉 鸡蛋 大米 苹果 草莓 西瓜 榴莲 烂的 不甜 生鲜 橙子 香蕉 葡萄 芒果 桃子 梨 樱桃 西红柿 土豆 黄瓜 白菜
  胡萝卜 面粉 |
  fruit, vegetables, meat, eggs, rice, fruits, apples, strawberries, bananas, veg, veg box, groceries, organic food,
  supermarket, orange, oranges, grapes, mango, lemon, pears, cherries, tomato, tomatoes, cucumber, carrots, onions,
  lettuce, mushrooms, pumpkin, flour, butter, cheese, yoghurt, yogurt

菜 菜单 招牌菜 特色菜 主食 小菜 凉菜 热菜 下饭 牛排 寿司 米饭 饺子 炸鸡 披萨 汉堡 面条 火锅 烤鱼 小龙虾 拉面 盖饭
  套餐饭 快餐 烤肉 粥 汤 食材 加面 米粉 粉 大份 小份 加量 加肉 加菜 三明治 吐司面包 沙拉 意面 烤串 麻辣烫 炒饭 炒菜
  包子馒头 粽子 月饼 汤圆 锅贴 春卷 煎饼 羊肉串 咖喱 热狗 |
  dish, pizza, pizzas, burger, burgers, noodles, pasta, steak, sushi, hot pot, dumplings, fried chicken, kebab,
  soup, salad, curry, ramen, tacos, starter dish, main course, specials, todays special, signature dish,
  tasting menu, buffet food, set menu, brunch, chef, extra noodles, large portion, bigger portion, extra meat,
  add extra, toppings, extra cheese, side dish, sides, sandwich, sandwiches, hungry, wraps, fries, soups, omelette,
  lasagne, risotto, dumpling, spring rolls, falafel, hummus, tapas, paella, schnitzel, meatballs, gravy, sauce,
  sauces, mashed potatoes, potatoes, beans and, ice cream, hot dog, barbecue ribs, poke, bowl of, bites

辣 不辣 微辣 清淡 清汤 不吃辣 吃不了辣 锅底 鸳鸯 中辣 免辣 麻辣 口味重 少盐 少油 少糖 去冰 加冰 半糖 无糖 不要香菜 |
  spicy, mild, hot sauce, too hot, less salt, less sugar, sugar free, no sugar, no ice, seasoning, without onions,
  no onions, sweetness

自带 自带酒水 开瓶费 外食 带酒 带蛋糕 带吃的 自己带 |
  bring my own, bring our own, bringing my own, own food, own wine, own drinks, own cake, corkage, byob, from home

人均 每人多少 一个人多少 | per head, per person, each person, average spend

包间 包厢 大桌 圆桌 靠窗的位子 露台 露天座 室外座位 户外座位 雅间 卡座 |
  private room, private dining, terrace, patio, outdoor seating, sit outside, outside tables, window table, booth,
  rooftop, beer garden

儿童椅 宝宝椅 儿童餐 | high chair, highchair, kids menu, childrens menu, booster seat, small portions, kids meal

新鲜 现做 现烤 当天做 刚出炉 隔夜 |
  fresh, freshly, freshly made, homemade, warm, out of the oven, made today, from yesterday, day old, stale

冷冻 冷藏 冰冻 解冻 回热 加热吃 |
  freeze, frozen, defrost, reheat, keep in the fridge, microwave, refrigerate, chilled

糖尿病 低卡 热量 卡路里 低糖 | diabetic, low carb, keto, calories, low calorie, healthy, low sugar

饭里有头发 吃出 没熟 太咸 难吃 上错菜 凉了 没味道 不好吃 |
  hair in my, undercooked, food was cold, too salty, wrong dish, tasted bad, was cold, awful

肉 猪肉 牛肉 羊肉 鸡肉 鱼 鸡腿 排骨 海鲜类 火腿 香肠 |
  meat, pork, beef, lamb, chicken, fish, ham, sausage, bacon, turkey, duck, steak meat

氛围 点歌 现场音乐 驻唱 氛围 有表演吗 | live music, atmosphere, background music, romantic

约会 浪漫 情侣座 纪念日布置 | date night, romantic dinner, candle

自助餐 吃到饱 无限续 续杯 免费续 | all you can eat, refill, refills, buffet price, unlimited food, bottomless

味精 添加剂 防腐剂 色素 健康吗 | msg, additives, preservatives, artificial, colouring agents, e numbers

调料 酱油 醋 盐 胡椒 酱料 油 辣椒酱 花椒 |
  salt, pepper, vinegar, ketchup, mayonnaise, mustard, olive oil, spices, soy sauce, dressing

低糖 血糖高 木糖醇 减糖 不要太甜 少放糖 老人吃 |
  less sweet, not too sweet, reduced sugar, sweetener, stevia, diabetics

蜡烛 餐具 盘子 生日帽 刀叉 纸杯 一次性筷子 |
  candles, plates and forks, cutlery, party hats, paper plates, napkins, chopsticks, straws, spoons
`
