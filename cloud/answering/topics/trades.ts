/** What people call somebody for who comes to their house. */
export const trades = `
热水器 锅炉 暖气片 壁挂炉 没热水 地暖 热水 不热 |
  boiler, radiator, radiators, no hot water, hot water, heating, furnace, water heater, heat pump, stay cold,
  underfloor heating

屋顶 房顶 漏雨 瓦 防水补漏 | roof, roofing, gutter, gutters, roofer, chimney, skylight

除虫 灭蟑 老鼠 白蚁 蟑螂 杀虫 灭鼠 臭虫 蚂蚁 |
  pest control, exterminator, mice, mouse in, rats, cockroaches, roaches, termites, bed bugs, wasps, ants, vermin

园艺 草坪 割草 修剪树枝 除草 |
  lawn, mow, mowing, hedge, gardener, gardening, prune, weeds, grass, landscaping, tree removal

工具 电钻 螺丝 钉子 锤子 五金 扳手 螺丝刀 胶水 梯子 |
  tool, tools, drill, power drill, screws, screw, nails for wood, hammer, hardware, wrench, screwdriver, glue,
  ladder, saw

油漆 涂料 刷墙 墙纸 乳胶漆 墙 粉刷 | paint, painting, wallpaper, painter, painters, wall, walls, plaster, repaint

门 窗 玻璃 纱窗 门把手 合页 卷帘门 |
  door, doors, window frame, windows, glazing, hinge, handle, broken window, shutter

太阳能 光伏 充电桩 充电站 |
  solar, solar panels, charging point, charging points, wallbox, ev charger, charging station

电表 水表 抄表 燃气表 燃气 煤气 电价 度电 |
  meter, meter reading, kwh, gas supply, gas meter, utility, energy supplier, supplier
`
