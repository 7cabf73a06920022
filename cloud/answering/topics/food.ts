/** What is eaten and drunk. */
export const food = `
早餐 早饭 早点吃 双早 | breakfast

~ 午餐 晚餐 午饭 晚饭 吃饭 餐厅 食堂 吃的 好吃 菜 菜单 点餐 用餐 饭店 吃 伙食 餐 饭 点菜 |
  lunch, dinner, restaurant, meal, food, eat, menu, dining, dish, canteen, eating, dishes, meals, meat,
  food served

~ 素食 清真 忌口 吃素 素的 素菜 | vegetarian, vegan, halal, kosher, gluten free, dietary

~ 饮料 白酒 红酒 啤酒 喝酒 咖啡 喝茶 茶水 喝的 酒水 | drink, drinks, coffee, tea, wine, beer, bar, alcohol

做饭 厨房 食谱 菜谱 | cook, cooking, kitchen, recipe, bake

外带 打包带走 带走 | takeaway, take away, to go

口味 甜 辣 咸 好吃吗 | taste, flavour, flavor, sweet, spicy, salty

蛋糕 甜品 面包 点心 | cake, dessert, bread, pastry, cookies

牛奶 奶粉 辅食 奶瓶 | milk, formula, baby food, bottle

坚果 花生 海鲜 乳糖 麸质 | nuts, nut, peanuts, seafood, lactose, gluten

几人份 份量 够几个人吃 小份 | portion, portions, serves, serving, for how many

水果 蔬菜 肉 鸡蛋 大米 | fruit, vegetables, meat, eggs, rice

食谱 菜单 今天吃什么 | menu, food plan, what is for lunch
`
