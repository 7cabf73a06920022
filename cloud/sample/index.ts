import { permissionCodes } from '@/contract/permissions'
import type { FirstSignIn } from '@/contract/serviceProcess'
import type { Office } from '../office'
import { addAccounts } from './accounts'
import { addAutomations } from './automations'
import { addAutoReplies } from './autoReplies'
import { foundCompany, type CompanyPlan, type Founding } from './company'
import { addCampaigns } from './campaigns'
import { addCompanyCard } from './companyCard'
import { addDialogueFlow } from './dialogueFlows'
import { addDirectory } from './directory'
import { addKnowledge } from './knowledge'
import { addLeaveMessages } from './leaveMessages'
import { addLogs } from './logs'
import { addMarketingCards } from './marketingCards'
import { addArticles } from './articles'
import { addMassSends } from './massSends'
import { addMaterials } from './materials'
import { addMedia } from './media'
import { addMessenger } from './messenger'
import { addNotices } from './notices'
import { addOfficialMenus } from './officialMenus'
import { addWorkdays } from './workdays'
import { addWorkOrders } from './orders'
import { expectPast } from './playPast'
import { playScenes } from './playScenes'
import { addQuickReplies } from './quickReplies'
import { storeSampleFiles } from './sampleFiles'
import { scenes } from './scenes'
import { addSettings } from './settings'
import { addVisitorForms } from './visitorForms'
import { addWhatsApp } from './whatsApp'
import { addWidgets } from './widgets'
import { addWorkOrderTemplates } from './workOrders'

const ACCOUNT = 100001

const without = (...codes: string[]) => permissionCodes.filter((code) => !codes.includes(code)).join(',')

const administrator: CompanyPlan['roles'][number] = {
  rolename: '超级管理员',
  isadmin: 1,
  permissions: permissionCodes.join(','),
}

const emptyCompany: CompanyPlan = {
  accountid: ACCOUNT,
  name: 'Quorvanta',
  roles: [administrator],
  groups: ['客服'],
  staff: [{ name: 'admin', role: 0, groups: [0] }],
}

const sampleCompany: CompanyPlan = {
  accountid: ACCOUNT,
  name: '晴川家居',
  roles: [
    administrator,
    { rolename: '客服主管', isadmin: 0, permissions: without('k17', 'k50', 'k55', 'k56', 'k58') },
    {
      rolename: '客服',
      isadmin: 0,
      permissions: 'k1,k2,k6,k8,k11,k12,k13,k15,k18,k21,k23,k26,k27',
    },
  ],
  groups: ['售前咨询', '售后服务', '海外客户'],
  staff: [
    {
      name: 'admin',
      role: 0,
      groups: [0, 1],
      card: { friendlyname: '店长', email: 'admin@qingchuan.example' },
    },
    { name: '林晓', role: 1, groups: [0], card: { friendlyname: '小林', signature: '家居顾问' } },
    { name: '赵敏', role: 2, groups: [1], card: { friendlyname: '小赵', signature: '售后专员' } },
    { name: '周扬', role: 2, groups: [0, 1], card: { friendlyname: '小周' } },
  ],
}

/** Founds the company of a new data folder; an existing one is left as it is. */
export async function openSample(
  office: Office,
  { samples, tell }: { samples: boolean } & Pick<Founding, 'tell'>,
): Promise<FirstSignIn[]> {
  const { store } = office
  if (store.first(store.query.selectFrom('company').select('accountid'))) return []
  const files = samples ? await storeSampleFiles(office, scenes) : undefined
  const furnish = () => {
    addSettings(office, samples)
    addDirectory(office, samples)
    addWorkOrderTemplates(office, samples)
    if (!files) return
    addAccounts(office)
    addAutoReplies(office, files)
    addOfficialMenus(office, files)
    addVisitorForms(office)
    addWidgets(office)
    addCompanyCard(office)
    addNotices(office)
    addLogs(office)
    addWorkdays(office)
    addMarketingCards(office, files)
    addCampaigns(office, files)
    addWhatsApp(office, files)
    addMassSends(office)
    addMaterials(office, files)
    addArticles(office, files)
    addMedia(office, files)
    addMessenger(office, files)
    addQuickReplies(office, files)
    addKnowledge(office, files)
    addDialogueFlow(office)
    playScenes(office, files, scenes)
    addLeaveMessages(office, files)
    addWorkOrders(office)
    expectPast(office)
    addAutomations(office)
  }
  return foundCompany(office, samples ? sampleCompany : emptyCompany, { furnish, tell })
}
