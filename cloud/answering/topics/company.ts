/** What people want of a company who don't want to buy anything: where no entry tells of it, none is meant. */
export const company = `
招聘 招人 应聘 工作机会 求职 兼职 招不招 招工 你们招 |
  job, hiring, career, vacancy, apply for a job, work for you, recruit

加盟 开一家 开店 想开店 做代理 拿代理 加盟费 |
  open a branch, franchising, run one of your, become a partner, become a dealer, stock your products,
  sell your products

合作 推广 商务合作 | partnership, cooperate, advertise, sponsor
`
