import { answers } from '../area'

/** Reports on what agents have to handle: left messages and work orders. */
export const handlingAnswers = answers('hostStatistic', {
  getLeaveStatisticData: ({ reader, clock }, query) =>
    reader.run('leaveReport', query, clock.now().getTime()),
})
