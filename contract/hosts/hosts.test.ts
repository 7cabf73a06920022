import { describe, expect, it } from 'vitest'
import { hosts } from '.'
import { bytesAsText } from '../bytes'
import type { Operation } from '../operation'

const declared: Record<string, Record<string, Operation>> = hosts
const operations = Object.entries(declared).flatMap(([object, members]) =>
  Object.entries(members).map(([name, operation]) => ({ name: `${object}.${name}`, operation })),
)

describe('the registry', () => {
  it('keeps its 61 names in their order, each with every operation of its screens', () => {
    expect(
      Object.entries(hosts).map(([object, members]) => `${object} ${Object.keys(members).length}`),
    ).toEqual(
      `hostMain 38, hostChat 75, hostHistory 9, hostCustormer 10, hostStatistic 28, hostLeave 12, hostRobot 36,
      hostSms 0, hostWorkOrder 30, hostSettings 5, hostOperators 11, hostRoles 5, hostApis 5, hostNotify 4,
      hostNoticeService 5, hostWebhooks 5, hostSettingCustomer 11, hostWeapp 16, hostAutoReply 0, hostChatForms 3,
      hostEnterprise 4, hostCustomerQueue 2, hostDistribution 3, hostDialogueRules 2, hostSecurity 2,
      hostSessionForm 0, hostDialogueToAssess 0, hostBuffetMenu 0, hostAuth 0, hostWxMp 35, hostDouyin 0,
      hostFeiShu 0, hostTouTiao 0, hostWxKeFu 23, hostWeiBo 0, hostWeWork 0, hostDialogueLables 2, hostMessageSet 3,
      hostEvaluationService 2, hostWorkingTime 0, hostPreventMalicious 10, hostSensitiveWord 0, hostInfoDock 3,
      hostExtendFunction 0, hostMailBox 0, hostAppAccess 0, hostQuickReply 18, hostXiaoHongShu 0, hostKuaiShou 0,
      hostWebApp 4, hostQuickButton 6, hostAutomation 2, hostInteraction 4, hostRobotFlow 3, hostChannels 2,
      hostAppStore 2, hostTelegram 4, hostBaiduBcp 4, hostWxShop 4, hostWhatsApp 5, hostLine 4`.split(/,\s+/),
    )
  })
})

describe('answers of notifications', () => {
  it.each([
    [
      'last',
      `hostRobot getFAQList addFAQ updateFAQ updateBaseByState relearnFAQ deleteFAQ importFAQ addDoc updateDocByState
        deleteDoc relearnDoc getDocChunkList getDocList addTable updateTableByState deleteTable relearnTable
        getTableRowList getTableList getRobotBaseList addRobotBaseList updateBaseByName deleterobotBase
      hostWorkOrder saveParams getParams updateFieldByState updateField addField getFieldList addTemplate
        updateTemplateBySeq updateTemplate deleteTemplate getTemplateList getInitData workorderExport
        addWorkOrderMessage crmAddCustomer addWorkOrder updateWorkOrderProcessed workOrderGetCustomers updateWorkOrder
        workorderDownLoad getMessageList workorderFastreply
      hostSettingCustomer crmGetParameters crmGetParameter crmUpdateTagGroup crmAddTagGroup crmUpdateTag crmAddTag
        crmDelTagGroup crmDelTag crmBatchUpdateSort crmGetTagAndGroup crmReady
      hostOperators oprsAddOperator oprsUpdateOperator oprsAddGroup oprsUpdateGroup oprsDelOperator oprsForceLogout
        oprsDelGroup oprsUpdatePwd oprsGetOperators operatorsReady oprsGetGroups
      hostRoles getRolePermission roleDelRole roleAddRole roleUpdateRole rolesReady
      hostSettings logGetLoginLogData logLoginLogExport logGetOperateRecordsData
      hostStatistic exportStatistic
      hostMain downLoad loadNotifyData changeAvatar loadPersonalAutoReply notifyMarkAllRead
      hostChat getTemplateList addWorkOrder loadSessions
      hostCustormer crmExportData
      hostLeave leaveGetSession
      hostNotify notifyListByPage
      hostSecurity securityReady
      hostEnterprise enterpriseReady
      hostWeapp weappGetList unbindWeapp
      hostWxKeFu wxKeFuGet
      hostWxMp wechatGetList wechatDelAppid`,
    ],
    [
      'first',
      `hostMain loadHistorySessionMessage loadHistorySessions loadHistorySession loadHistoryTrack loadCRMInfo
        invitePublicChat changePassword changeName
      hostChat loadConversation editMsg undoMsg getCRMInfo setTop findFastreplyByHotkeys
      hostStatistic getOperatorOnlineStatistic getOperatorOnlineDetail`,
    ],
    [
      'record',
      `hostHistory exporthistory exportstatus getstatus delstatus
      hostLeave getLeaveMsgFilter`,
    ],
  ])('go to the entry point that the page names: %s', (place, wanted) => {
    const found: Record<string, string[]> = {}
    for (const { name, operation } of operations) {
      const [object, member] = name.split('.') as [string, string]
      if (operation.callback === place) (found[object] ??= []).push(member)
    }
    const expected: Record<string, string[]> = {}
    let members: string[] = []
    for (const word of wanted.split(/\s+/)) {
      if (word in hosts) members = expected[word] = []
      else members.push(word)
    }
    const sorted = (lists: Record<string, string[]>) =>
      Object.fromEntries(Object.entries(lists).map(([object, list]) => [object, [...list].sort()]))
    expect(sorted(found)).toEqual(sorted(expected))
  })

  it('go to a fixed member of the page where the page names none', () => {
    const fixed = `
      hostCustormer JSCustomer crmReady>readyCallBack crmGetCustomers>buildTable crmSingleUpdate>singleUpdateCallBack
        crmGetSingleCustomer>getSingleCustomerCallBack crmBatchUpdateOwneroid>batchUpdateCallBack
      hostStatistic JSAccessway chatAccesswayStatisticInit>statisticInitCallback
        getChatAccesswayStatistic>statisticInitCallback getChatAccesswayTime>getChatAccesswayTimeCallback
      hostStatistic JSWebsite webChatStatisticInit>getWebChatStatisticCallback
        getWebChatStatistic>getWebChatStatisticCallback webChatTime>webChatTimeCallback
      hostStatistic JSEvaluation getScoreStatisticInit>getScoreStatisticCallback
        getScoreStatistic>getScoreStatisticCallback getScoreTime>getScoreTimeCallback
      hostStatistic JSDialogueLabel getChatTagStatistic>getChatTagStatisticCallback
      hostStatistic JSWorkloadList getOperatorWorkStatistic>getOperatorWorkStatisticCallback
      hostStatistic JSOnlinetime getOperatoronline>getOperatoronlineCallback
      hostStatistic JSCustomerAnalyze getCustomerData>getCustomerDataCallback
      hostStatistic JSCustomerLabel getCustomerTags>getCustomerTagsCallback
      hostStatistic JSWorkorderOverview workorderSts>workorderStsCallback
      hostStatistic JSCsReport oprWorkorderSts>oprWorkorderStsCallback
      hostStatistic JSWorkorderLeavemessage getLeaveStatisticData>getLeaveStatisticDataCallback
      hostHistory JSHistory getsessionlist>getSessionSuccess
      hostChat JSChat sendText>onSendCompleted sendMsg>onSendCompleted
      hostLeave JSLeave leaveGetLeaveMsg>initLeaveSessionList leaveGetLeaveMsgPage>pageLeaveSessionList
        leaveGetLeaveMessage>getLeaveMessageCallback leaveUpdateLeaveMsg>markSingleDisposeCallback
        batchUpdateStatus>batchUpdateStatusCallback leaveLoadFastReply>getFastReplyCallBack
        leaveFastreplySearch>getFastReplyCallBack
      hostRobot JSFAQ exportFAQ>exportSuccess
      hostRobot JSDocument exportDoc>exportSuccess
      hostRobot JSTable exportTable>exportSuccess tableDownloadTemplate>tableDownloadTemplateSuccess
      hostRobot JSDialogueAnalysis robotExportSessionAnalysisData>endExport
      hostRobot JSMessageAnalysis robotExportMessageAnalysisData>endExport
      hostWorkOrder JSWorkOrder crmGetSingleCustomer>getCRMInfoCompleted
      hostSettings JSSettings pageReady>ready
      hostApis JSAPIs apisList>initCallback addAPIs>addapiCallback updAPIs>editapiCallback delAPIs>delapisCallback
        updAPIsSecret>resetsecretCallback
      hostNotify JSNotice notifyAdd>notifyAddCallback notifyDel>notifyDelCallback
        notifyBatchDel>notifyBatchDelCallback
      hostNoticeService JSNoticeService notifyChannelList>initListCallback notifyChannelAdd>notifyChannelAddCallback
        notifyChannelEdit>notifyChannelOpCallback notifyChannelDel>notifyChannelOpCallback
        notifychannelTest>notifychannelTestCallback
      hostWebhooks JSWebhooks webhooksList>initCallback addWebhook>addwebhookCallback updWebhook>editwebhookCallback
        delwebhook>delwebhookCallback updWebhookSecret>resetsecretCallback
      hostWeapp JSWeChatApplet downloadWeAppSDK>downloadSuccess
      hostChatForms JSChatForms chatFormsInit>initCallback chatFormsSaveSettings>saveCallback
        getParameter>getFieldCallBack
      hostCustomerQueue JSCustomerQueue customerQueueInit>initCallback customerQueueSaveSettings>saveCallback
      hostDistribution JSDistribution distributionInit>initCallback distributionSaveSettings>saveCallback
        distributionUpdateOperatorSeq>updateOperatroSeqCallback
      hostDialogueRules JSDialogueRules dialogueRulesInit>initCallback dialogueRulesSaveSettings>saveCallback
      hostWxKeFu JSWeChatCS wxKeFuAuthUrl>getauthcodeSuccess
      hostDialogueLables JSDialogueLables sesstionTagsGetApi>initCallback sesstionTagsSetApi>*
      hostMessageSet JSMessageSet messageSetInit>initCallback
      hostEvaluationService JSEvaluationService evaluationServiceInit>initCallback
      hostPreventMalicious JSPreventMalicious blackListPage>blackListCallback delBlackList>delblackListCallback
        batchdelBlackList>batchdelblackListCallback ipBlackPage>ipblacklistCallback delIpBlack>delipblackCallback
        batchdelIpBlack>batchdelipblackCallback addIpBlack>addipblackCallback editIpBlack>editipblackCallback
        antiBlockInit>antiBlockInitCallback
      hostInfoDock JSInfoDock infoDockInit>initCallback
      hostQuickReply JSQuickReply quickReplyLoad>loadreplySuccess quickreplySearch>searchkeySuccess
        quickreplyAddGroups>addreplygroupSuccess quickreplyUpdGroups>updreplygroupSuccess
        quickreplyDelGroups>delreplygroupSuccess addQuickReply>addQuickReplySuccess editQuickReply>updQuickReplySuccess
        deleteQuickReply>delQuickReplySuccess swapSeq>updQuickreplyGroupSeqSuccess swapSeqReply>updQuickReplySeqSuccess
        delAllQuickReply>delAllQuickReplySuccess exportReply>exportReplySuccess importReply>importReplySuccess
      hostQuickButton JSQuickButton quickButtonLoad>loadquickbtnSuccess addQucikbtn>addbtnSuccess
        editQucikbtn>editbtnSuccess deleteQucikbtn>delbtnSuccess swapSeqButton>swapSeqbtnSuccess
      hostBaiduBcp JSBaidu baidubcpInit>initCallback addbcpinfo>addbcpinfoCallback editbcpinfo>editbcpinfoCallback
        deletebcpinfo>deletebcpinfoCallback`
    let object = ''
    let page = ''
    const expected: string[] = []
    for (const word of fixed.trim().split(/\s+/)) {
      const [operation, member] = word.split('>')
      if (member) expected.push(`${object}.${operation} ${page}.${member}`)
      else if (word in hosts) object = word
      else page = word
    }
    const found = operations
      .filter(({ operation }) => operation.callback?.startsWith('JS'))
      .map(({ name, operation }) => `${name} ${operation.callback}`)
    expect(found.sort()).toEqual(expected.sort())
  })

  it('bring code and data in the order that the entry point has', () => {
    const orders = { 'code, data': [] as string[], 'data, code': [] as string[] }
    for (const { name, operation } of operations) {
      const sent = operation.answers?.ok('data', []) ?? []
      if (sent.length === 2) orders[sent[0] === 'data' ? 'data, code' : 'code, data'].push(name)
    }
    const names = (text: string) => text.split(/\s+/)
    expect(orders).toEqual({
      'code, data': names(
        `hostNotify.notifyListByPage hostNoticeService.notifyChannelList hostNoticeService.notifyChannelAdd
        hostNoticeService.notifyChannelEdit hostNoticeService.notifyChannelDel hostDialogueRules.dialogueRulesInit
        hostSecurity.securityReady hostDialogueLables.sesstionTagsGetApi hostPreventMalicious.blackListPage
        hostPreventMalicious.ipBlackPage hostQuickReply.importReply hostBaiduBcp.baidubcpInit`,
      ),
      'data, code': names(
        `hostLeave.getLeaveMsgFilter hostApis.addAPIs hostApis.updAPIsSecret hostWebhooks.addWebhook
        hostWebhooks.updWebhookSecret hostDialogueRules.dialogueRulesSaveSettings hostPreventMalicious.antiBlockInit
        hostInfoDock.infoDockInit hostQuickReply.quickreplyAddGroups hostQuickReply.quickreplyUpdGroups
        hostQuickReply.quickreplyDelGroups hostQuickReply.swapSeq hostQuickReply.addQuickReply
        hostQuickReply.editQuickReply hostQuickReply.deleteQuickReply hostQuickReply.delAllQuickReply
        hostQuickReply.swapSeqReply hostQuickButton.quickButtonLoad hostQuickButton.addQucikbtn
        hostBaiduBcp.addbcpinfo hostBaiduBcp.editbcpinfo`,
      ),
    })
  })

  it('have a form wherever they have a place, or a failure would arrive as a success', () => {
    const halves = operations.filter(
      ({ operation }) => operation.form === 'send' && !operation.callback !== !operation.answers,
    )
    expect(halves.map(({ name }) => name)).toEqual([])
  })
})

describe('arguments', () => {
  const { hostMain, hostChat, hostLeave, hostNoticeService } = hosts
  const customer = { visitorid: 'v1', sessionid: '' }
  const reply = { sessionid: 's1', visitorid: 'v1', accessway: 100, islocal: 0, contenttype: 0 }

  it.each<[string, Operation, unknown[], unknown[]]>([
    ['a last one may be left out', hostMain.loadHistorySessions, ['v1'], ['v1']],
    [
      'a changed field may stand beside the ids',
      hostChat.saveCustomerInfo,
      [{ ...customer, phone: '1' }],
      [{ ...customer, fields: { phone: '1' } }],
    ],
    [
      'numbers may come as text',
      hostChat.reloadSessions,
      [{ type: 'diy', rules: [{ ruleType: '2', option: '1', value: '7' }] }],
      [{ type: 'diy', rules: [{ ruleType: 2, option: 1, value: '7' }] }],
    ],
    ['a record may be JSON text', hostNoticeService.notifyChannelDel, ['{"id":"7"}'], [{ id: 7 }]],
    [
      'a quick reply brings its content as a record',
      hostLeave.leaveFastreplySend,
      [{ ...reply, content: { url: 'u' } }],
      [{ ...reply, content: '{"url":"u"}' }],
    ],
  ])('%s', (_rule, operation, passed, taken) => {
    expect(operation.takes?.parse(passed)).toEqual(taken)
  })

  it('carry the bytes of a file through JSON', () => {
    const bytes = Uint8Array.from({ length: 70_000 }, (_, index) => index % 256)
    const voice = { bytes, name: 'voice.webm', playlength: 3, istmp: 1 }
    const [taken] = hostMain.uploadVoiceFromBytes.takes!.parse(
      JSON.parse(JSON.stringify([voice], bytesAsText)),
    ) as [typeof voice]
    expect(Buffer.compare(taken.bytes, bytes)).toBe(0)
  })

  it.each<[string, Operation, unknown[]]>([
    ['text that is no JSON', hostNoticeService.notifyChannelDel, ['{"id":']],
    ['settings of another page', hostMain.getSystemSettings, [[{ paramname: 'dasecret' }]]],
    ['more visitors than can be chosen', hostChat.batchCloseChat, [Array.from({ length: 21 }, String)]],
    ['fields with names that no customer field has', hostChat.saveCustomerInfo, [{ ...customer, 'a b': '' }]],
  ])('are refused: %s', (_what, operation, passed) => {
    expect(operation.takes?.safeParse(passed).success).toBe(false)
  })
})
