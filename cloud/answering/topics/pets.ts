/** Animals that live with people, and what they need. */
export const pets = `
宠物 狗 猫 小狗 小猫 狗狗 猫咪 犬 带宠 金毛 泰迪 柯基 拉布拉多 二哈 毛孩子 兔子 仓鼠 鹦鹉 英短 布偶 母狗 公狗 母猫
  公猫 狗子 爱犬 喵 毛小孩 鸭子 鸡 乌龟 蛇 马 牛 羊 小鸟 |
  pet, dog, cat, kitten, puppy, pets, cats, dogs, animal, animals, poodle, labrador, retriever, rabbit, hamster,
  parrot, guinea pig, tomcat, puppies, kittens, doggy, furry friend, horse, turtle, snake, birds, budgie, chickens,
  cow, sheep, his paw, bunny, ferret

兽医 宠物医院 宠物店 | vet, veterinarian, veterinary, animal doctor, animal hospital, vets

绝育 节育 发情 配种 阉 | neuter, neutered, neutering, spay, spayed, castrate, castrated, in heat, breeding

寄养 代养 上门喂 遛狗 托管 照看 照顾 看管 |
  boarding, kennel, kennels, pet sitter, pet sitting, dog walking, look after, care for my, cattery

狗粮 猫粮 罐头 冻干 狗零食 | dog food, cat food, kibble, treats, pet food, wet food

猫砂 尿垫 狗窝 笼子 牵引绳 猫爬架 | litter, leash, cage, collar, scratching post, dog bed, harness

剃毛 打结 掉毛 洗狗 修毛 剪毛 宠物美容 洗澡美容 |
  grooming, groom, groomer, fur, matted, shedding, clip his, clip her, trim his

驱虫 跳蚤 虱子 蜱虫 寄生虫 挠 老是挠 抓痒 |
  fleas, ticks, worms, deworm, deworming, lice, parasites, scratching, scratches himself, scratches herself,
  itching, biting himself

鱼缸 金鱼 观赏鱼 | aquarium, fish tank, goldfish

训练狗 不听话 乱咬 乱尿 随地大小便 | obedience, puppy school, bites, barks, house trained, dog training

流浪 领养 丢狗 狗丢了 猫丢了 捡到狗 | adopt, adoption, lost dog, lost cat, found a cat, found a dog, shelter, rescue

安乐死 火化 安乐死 宠物去世 老死 | put to sleep, euthanasia, cremation, passed away, put down

遛狗 出去溜 遛 散步 出去玩 活动量 |
  walk them, walk him, walk her, walkies, let him out, let them out, go out, go outside, play outside, run around,
  gets exercise, fresh air
`
