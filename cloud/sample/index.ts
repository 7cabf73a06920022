/*
 * Fills an empty data folder with a company: a bare one with a single administrator, or a
 * furnished sample with staff, channels, content and past conversations. The sample's files are
 * stored first, because furnishing is one synchronous callback that needs their addresses. That
 * callback goes to foundCompany together with the plan, since many of its steps look up agents the
 * plan describes. The order of the steps matters: later ones build on records and ids left by
 * earlier ones.
 */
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
import { nameOwnedAccounts } from './ownedAccounts'
import { expectPast } from './playPast'
import { playScenes } from './playScenes'
import { addQuickReplies } from './quickReplies'
import { employRobot } from './robots'
import { storeSampleFiles } from './sampleFiles'
import { scenes } from './scenes'
import { addSettings } from './settings'
import { addVisitorForms } from './visitorForms'
import { addWhatsApp } from './whatsApp'
import { addWidgets } from './widgets'
import { wordsIn, type SampleLanguage, type Words } from '@/cloud/ground/sampleCompany/words'
import { addWorkOrderTemplates } from './workOrders'

const ACCOUNT = 100001

/**
 * A role's permissions are one comma-separated string. Listing what is left out means that a code
 * added to permissionCodes is granted to such a role by itself, whereas agentRole's fixed list has
 * to be extended by hand.
 */
const without = (...codes: string[]) => permissionCodes.filter((code) => !codes.includes(code)).join(',')

const administrator = (t: Words): CompanyPlan['roles'][number] => ({
  rolename: t('超级管理员', 'Administrator'),
  isadmin: 1,
  permissions: permissionCodes.join(','),
})

const agentRole = (t: Words): CompanyPlan['roles'][number] => ({
  rolename: t('客服', 'Agent'),
  isadmin: 0,
  permissions: 'k1,k2,k5,k6,k8,k11,k12,k13,k15,k18,k21,k23,k26,k27',
})

const emptyCompany = (t: Words): CompanyPlan => ({
  accountid: ACCOUNT,
  name: 'Quorvanta',
  roles: [administrator(t), agentRole(t)],
  groups: [t('客服', 'Support')],
  staff: [{ name: 'admin', role: 0, groups: [0] }],
})

/**
 * The names in `staff` are keys for other modules: addLogs looks up 'admin', t.lin, t.zhao and
 * t.zhou, and addLeaveMessages the first three. Both rely on finding them, so a renamed or removed
 * agent makes the founding throw. addMassSends likewise needs an agent who is an administrator.
 */
const sampleCompany = (t: Words): CompanyPlan => ({
  accountid: ACCOUNT,
  name: t.company,
  roles: [
    administrator(t),
    {
      rolename: t('客服主管', 'Team lead'),
      isadmin: 0,
      permissions: without('k17', 'k50', 'k55', 'k56', 'k58'),
    },
    agentRole(t),
  ],
  groups: [t.sales, t.support, t.abroad],
  staff: [
    {
      name: 'admin',
      role: 0,
      groups: [0, 1],
      card: {
        friendlyname: t('店长', 'Store manager'),
        email: t('admin@qingchuan.example', 'admin@clearbrook.example'),
      },
    },
    {
      name: t.lin,
      role: 1,
      groups: [0],
      card: { friendlyname: t('小林', 'Lucy'), signature: t('家居顾问', 'Home advisor') },
    },
    {
      name: t.zhao,
      role: 2,
      groups: [1],
      card: { friendlyname: t('小赵', 'Megan'), signature: t('售后专员', 'After-sales specialist') },
    },
    { name: t.zhou, role: 2, groups: [0, 1], card: { friendlyname: t('小周', 'Josh') } },
  ],
})

/** Founds the company of a new data folder; an existing one is left as it is. */
export async function openSample(
  office: Office,
  { samples, language, tell }: { samples: boolean; language: SampleLanguage } & Pick<Founding, 'tell'>,
): Promise<FirstSignIn[]> {
  const { store } = office
  // One company row is enough to stop here, before any file is stored. The empty list means there
  // is no first sign-in to report.
  if (store.first(store.query.selectFrom('company').select('accountid'))) return []
  const t = wordsIn(language)
  // Awaited before the founding starts, as `furnish` cannot wait for anything. `files` also serves
  // as the switch below: undefined stands for the bare company.
  const files = samples ? await storeSampleFiles(office, t, scenes(t)) : undefined
  const furnish = () => {
    // These four steps run for both kinds of company; the first three are told by `samples` which
    // kind it is.
    addSettings(office, t, samples)
    addDirectory(office, t, samples)
    addWorkOrderTemplates(office, t, samples)
    nameOwnedAccounts(office, t)
    if (!files) return
    // The accounts come early because later steps search for them: addMassSends, for one, takes it
    // for granted that the WhatsApp account is in the store.
    addAccounts(office, t)
    addAutoReplies(office, t, files)
    addOfficialMenus(office, t, files)
    addVisitorForms(office, t)
    addWidgets(office, t)
    addCompanyCard(office, t)
    addNotices(office, t)
    addLogs(office, t)
    addWorkdays(office, t)
    addMarketingCards(office, t, files)
    addCampaigns(office, t, files)
    addWhatsApp(office, t, files)
    // Needs an approved template for each of its tasks and takes the first match without a check,
    // so those templates must be in the store by now.
    addMassSends(office, t)
    addMaterials(office, t, files)
    addArticles(office, t, files)
    addMedia(office, t, files)
    addMessenger(office, t, files)
    addQuickReplies(office, t, files)
    // The ids of the knowledge base and the dialogue flow are kept for employRobot, which runs
    // last.
    const base = addKnowledge(office, t, files)
    const flow = addDialogueFlow(office, t)
    // Whoever writes has those served who wait already: nobody may wait yet while customers write to a closed shop.
    addLeaveMessages(office, t, files)
    playScenes(office, files, scenes(t))
    addWorkOrders(office, t)
    expectPast(office, language)
    addAutomations(office, t)
    // Before, it would have taken the customers who wait for whoever signs in first.
    employRobot(office, t, base, flow)
  }
  const plan = (samples ? sampleCompany : emptyCompany)(t)
  // `furnish` is passed on, not called here: addKnowledge, for example, signs its base with the
  // first agent in the store and would fail if there were none.
  return foundCompany(office, { ...plan, language }, { furnish, tell })
}
