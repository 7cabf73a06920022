import { bare, bareCode, dataThenCode } from '../answers'
import { changedApiKey, newApiKey, oneApp, type DeveloperApp } from '../developer'
import { sent } from '../operation'

export const hostApis = {
  apisList: sent({ callback: 'JSAPIs.initCallback', answers: bare<DeveloperApp[]>(), right: 'k55' }),
  addAPIs: sent({
    callback: 'JSAPIs.addapiCallback',
    takes: [newApiKey],
    answers: dataThenCode<DeveloperApp>(),
    right: 'k55',
  }),
  updAPIs: sent({
    callback: 'JSAPIs.editapiCallback',
    takes: [changedApiKey],
    answers: bareCode(),
    right: 'k55',
  }),
  delAPIs: sent({ callback: 'JSAPIs.delapisCallback', takes: [oneApp], answers: bareCode(), right: 'k55' }),
  updAPIsSecret: sent({
    callback: 'JSAPIs.resetsecretCallback',
    takes: [oneApp],
    answers: dataThenCode<DeveloperApp>(),
    right: 'k55',
  }),
}
