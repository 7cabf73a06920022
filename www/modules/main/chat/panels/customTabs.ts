import { companyPages, pageModule } from '../../companyPages'

/** The company's own pages beside the conversation. */
export const customTabs = companyPages(pageModule.conversation)
