import { RobotConfig_MultiLang } from '@/www/i18n/main/AIRobot/robotConfig'

const { lookUp } = RobotConfig_MultiLang

/** What a platform of large models is called in the agent's language; nothing for one that is unknown here. */
export const platformName = (code: number): string => lookUp(`platform_name_${code}`)

export const platformNote = (code: number): string => lookUp(`platform_${code}`)
