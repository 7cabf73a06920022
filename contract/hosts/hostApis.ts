import { bare, bareCode, dataThenCode } from '../answers'
import { later } from '../operation'

export const hostApis = {
  apisList: later.sent('JSAPIs.initCallback', bare()),
  addAPIs: later.sent('JSAPIs.addapiCallback', dataThenCode()),
  updAPIs: later.sent('JSAPIs.editapiCallback', bareCode()),
  delAPIs: later.sent('JSAPIs.delapisCallback', bareCode()),
  updAPIsSecret: later.sent('JSAPIs.resetsecretCallback', dataThenCode()),
}
