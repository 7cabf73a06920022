import type { Area } from '../../area'
import { wechatMediaMigrations } from '../platformStandIn/wechatMedia'
import { copyPictures, copyVideos } from './copyMedia'
import { mediaOperations } from './media'
import { miniProgramOperations } from './miniPrograms'
import { officialAccountOperations } from './officialAccounts'
import { materialMigrations } from './schema'

/** Pictures, sounds, videos and cards that the replies of channel accounts are made of, in groups. */
export const materials: Area = {
  migrations: [...materialMigrations, ...wechatMediaMigrations],
  answers: [officialAccountOperations, miniProgramOperations, mediaOperations],
  jobs: [copyPictures, copyVideos],
}
