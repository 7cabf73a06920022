import type { Area } from '../../area'
import { baseOperations } from './bases'
import { documentOperations } from './documents'
import { faqOperations, questionChoice } from './faqs'
import { importOperations } from './importing'
import { cuttingAnew } from './learning'
import { knowledgeMigrations } from './schema'
import { tableOperations } from './tables'

/** What AI employees answer from: questions with answers, documents and tables, in knowledge bases. */
export const knowledge: Area = {
  migrations: knowledgeMigrations,
  answers: [
    baseOperations,
    faqOperations,
    questionChoice,
    importOperations,
    ...documentOperations,
    ...tableOperations,
  ],
  jobs: [cuttingAnew],
}
