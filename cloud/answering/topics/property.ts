/** Houses that are let, sold and looked after, and offices. */
export const property = `
门禁 门禁卡 单元门 门卡 房卡 卡刷不了 出入证 |
  access card, fob, key card, intercom, gate, entry code, door code, buzzer

买房 首付 二手房 新房 房价 楼盘 学区 房产 房产证 公积金 过户 |
  buy a house, buying a house, property, real estate, estate agent, realtor, mortgage, house prices, listing, deeds,
  apartment for

户型 面积 几室 朝向 平方 采光好 | floor plan, square feet, bedrooms, how many rooms, layout, facing south

家具家电 拎包入住 带家具 | furnished, unfurnished, appliances included, furniture included

工位 共享办公 写字楼 办公室出租 虚拟办公 |
  desk, desks, coworking, co-working, hot desk, workspace, office space, virtual office, day pass

邻居 扰民 楼上 楼下 蹦迪 吵闹 隔壁 吵架 |
  neighbour, neighbours, neighbor, neighbors, upstairs, next door, downstairs, disturb

仓库 仓储 自助仓 存家具 | storage unit, warehouse, self storage, store my furniture, storage space

退租 搬走 搬出去 工作换了 合同没到期 提前搬 提前解约 转租 交房 退房子 |
  giving back my flat, give up my flat, leave the flat early, moving out, move out, end my lease, break the lease,
  job in another city, end the contract early, handover, hand back the keys

短租 只住 住几天 住0个月 实习 租几天 租0个月 临时住 过渡 |
  only for 0, just for 0, for a few weeks, for a few months, temporary, internship, interim
`
