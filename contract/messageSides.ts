import { msgType } from './enums'

/** The types of messages in which a visitor tells something. All others but the company's are events. */
export const fromVisitor: readonly number[] = [msgType.visitormsg, msgType.collectmsg]

/** Those in which agents, AI employees and rules speak to the visitor. */
export const fromCompany: readonly number[] = [
  msgType.operatormsg,
  msgType.autoreply,
  msgType.robotmsg,
  msgType.keywordmsg,
  msgType.robottransfermsg,
]
