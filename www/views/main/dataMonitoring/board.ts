import { shallowReactive } from 'vue'
import type { AgentWork, AgentWorkQuery, HourPoint, Overview } from '@/contract/monitoring'
import { operatorStatus } from '@/contract/enums'
import { Main_MultiLang } from '@/www/i18n/main'
import { Monitoring_MultiLang } from '@/www/i18n/main/dataMonitoring'
import { api } from '@/www/common/requests/api'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { showConfirm, showErrorTip, showLoadFailed, showSuccessTip } from '@/www/shared/prompts'
import { pagedList } from '@/www/shared/lists/pagedList'

/** How many agents a page has until the agent wants another size. */
const PAGE_SIZE = 10

/** Stands there until the first answer. */
const nothingYet: Overview = {
  dtime: 0,
  opnum: 0,
  chatnum: 0,
  waitnum: 0,
  visitornum: 0,
  newnum: 0,
  allnum: 0,
  validnum: 0,
  missednum: 0,
  cluednum: 0,
  invitenum: 0,
  scorenum: 0,
  goodnum: 0,
  avgrestime: 0,
  avgfstrestime: 0,
}

const succeeded = ({ code }: { code: number }) => Number(code) === 1

/** The figures, the day's trend and the agents, anew with each visit to the board. */
export function monitoringBoard() {
  const agents = pagedList<AgentWorkQuery['search'], AgentWork>(async (search, page, size) => {
    const answer = await api.invoke('hostStatistic', 'monitorWorkStatus', { search, page, size })
    return succeeded(answer)
      ? { rows: answer.oplist, total: answer.count, page: answer.page, size: answer.size }
      : undefined
  })

  const board = shallowReactive({
    /** None when the first answer was a failure: then nothing is known of the day. */
    overview: nothingYet as Overview | undefined,
    /** None before the first answer. */
    points: undefined as readonly HourPoint[] | undefined,
  })
  const takeOverview = newestAnswer()
  const takeTrend = newestAnswer()

  /** Tells a failure; the figures that stand there stay. */
  async function ask<Answer extends { code: number }>(
    take: typeof takeOverview,
    request: Promise<Answer>,
    show: (answer: Answer) => void,
  ): Promise<void> {
    await take(
      request.catch((error: unknown) => void console.error(error)),
      (answer) => {
        if (answer && succeeded(answer)) return show(answer)
        if (board.overview === nothingYet) board.overview = undefined
        showLoadFailed()
      },
    )
  }

  return {
    board,
    agents,

    findAgents: (search: AgentWorkQuery['search']) => void agents.load(search, { size: PAGE_SIZE }),

    /** One after the other, from the top of the screen. */
    load(search: () => AgentWorkQuery['search']): Promise<void> {
      return ask(takeOverview, api.invoke('hostStatistic', 'monitorOverView', {}), ({ data }) => {
        board.overview = data.data
        void ask(takeTrend, api.invoke('hostStatistic', 'monitorTrend', {}), (answer) => {
          board.points = answer.data.list
          void agents.load(search(), { size: PAGE_SIZE })
        })
      })
    },

    askToSignOut(row: AgentWork): void {
      const { getLngStr } = Main_MultiLang
      const setStatus = (status: number) =>
        (agents.rows = agents.rows?.map((one) =>
          one.operatorid === row.operatorid ? { ...one, status } : one,
        ))
      showConfirm(getLngStr('string13'), Monitoring_MultiLang.getLngStr('string56'), async () => {
        setStatus(operatorStatus.offline)
        const answer = await api
          .invoke('hostStatistic', 'oprsForceLogout', { id: row.operatorid })
          .catch((error: unknown) => void console.error(error))
        if (answer && succeeded(answer)) return showSuccessTip(getLngStr('string11'))
        setStatus(row.status)
        showErrorTip(getLngStr('string12'))
      })
    },
  }
}
