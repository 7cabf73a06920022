/*
 * Packs the kit files for one appid into a zip in memory and has it saved.
 */
import { strToU8, zipSync } from 'fflate'
import { kitFiles } from '../miniProgramKit/files'
import { saveFile } from '../saveFile'
import { jsobject } from './handler'

export const hostWeapp = jsobject('hostWeapp', {
  downloadWeAppSDK(caller, { appid }) {
    const files = Object.entries(kitFiles(appid)).map(([name, text]) => [name, strToU8(text)] as const)
    // Base64, because the zip is handed to saveFile inside a data address.
    const zip = Buffer.from(zipSync(Object.fromEntries(files))).toString('base64')
    return saveFile(caller, `data:application/zip;base64,${zip}`, 'utils.zip')
  },
})
