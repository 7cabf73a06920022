import { bare, bareCode, codeAndData, codeAndFields, codeOnly, errorCodeAndData, uploaded } from '../answers'
import { later } from '../operation'
import { passesOn } from '../passing'

/** A number above 0 when the file was written. */
const exported = bare(0)

export const hostRobot = {
  post: passesOn,

  getRobotBaseList: later.sent('last', codeAndFields(1)),
  addRobotBaseList: later.sent('last', codeOnly(1)),
  updateBaseByName: later.sent('last', codeOnly(1)),
  deleterobotBase: later.sent('last', codeOnly(1)),

  getFAQList: later.sent('last', codeAndFields(1)),
  addFAQ: later.sent('last', codeOnly(1)),
  updateFAQ: later.sent('last', codeOnly(1)),
  updateBaseByState: later.sent('last', codeOnly(1)),
  relearnFAQ: later.sent('last', codeOnly(1)),
  deleteFAQ: later.sent('last', codeOnly(1)),
  importFAQ: later.sent('last', codeOnly(1)),
  largeModelGeneration: later.called(codeAndData(1)),
  uploadImage: later.called(uploaded()),
  faqDownloadTemplate: later.sent(),
  robotUploadTemplate: later.called(errorCodeAndData()),
  exportFAQ: later.sent('JSFAQ.exportSuccess', exported),

  getDocList: later.sent('last', codeAndFields(1)),
  getDocChunkList: later.sent('last', codeAndFields(1)),
  addDoc: later.sent('last', codeAndData(1)),
  updateDocByState: later.sent('last', codeOnly(1)),
  relearnDoc: later.sent('last', codeOnly(1)),
  deleteDoc: later.sent('last', codeOnly(1)),
  checkDoc: later.called(codeAndData(1)),
  robotUploadDoc: later.called(errorCodeAndData()),
  exportDoc: later.sent('JSDocument.exportSuccess', exported),

  getTableList: later.sent('last', codeAndFields(1)),
  getTableRowList: later.sent('last', codeAndFields(1)),
  addTable: later.sent('last', codeAndData(1)),
  updateTableByState: later.sent('last', codeOnly(1)),
  relearnTable: later.sent('last', codeOnly(1)),
  deleteTable: later.sent('last', codeOnly(1)),
  tableDownloadTemplate: later.sent('JSTable.tableDownloadTemplateSuccess', bareCode()),
  exportTable: later.sent('JSTable.exportSuccess', exported),

  /** 1017: nothing matches. */
  robotExportSessionAnalysisData: later.sent('JSDialogueAnalysis.endExport', bareCode()),
  robotExportMessageAnalysisData: later.sent('JSMessageAnalysis.endExport', bareCode()),
}
