import { companyPages, pageModule } from '@/www/shared/companyPages/companyPages'

/** The company's own pages beside the conversation. */
export const customTabs = companyPages(pageModule.conversation)
