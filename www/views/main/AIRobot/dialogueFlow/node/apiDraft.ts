/*
 * Turns the stored settings of an API node into a draft for its editor, finds what is wrong with
 * the draft and turns it back into settings. Check with `refusedApi` before `apiSettings`, which
 * only trims and doesn't refuse anything.
 */
import type { NodeData, NodeSettings } from '@/contract/flows/document'
import { bodyTypes, callOf, type Captured, type Pair } from '@/contract/flows/dialogue/api'
import { DialogueFlow_MultiLang } from '@/www/i18n/main/AIRobot/dialogueFlow'
import { isURL } from '@/www/common/util/browser'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { isGone, type ValueTarget } from './choices'

export const newPair = (): Pair => ({ key: '', value: '' })

export function apiDraftOf(data: NodeData) {
  const { url = '', method = 'get', header, parameters, bodytype, body, response } = callOf(data)
  // New pairs, so that typing in the draft doesn't change the node's own data.
  const copied = (pairs: readonly Pair[] = []) => pairs.map((pair) => ({ ...pair }))
  return {
    url,
    method,
    header: copied(header),
    parameters: copied(parameters),
    bodytype: bodytype ?? bodyTypes.form,
    form: copied(Array.isArray(body) ? body : []),
    text: typeof body === 'string' ? body : '',
    response: (response ?? []).map(({ type, key, value }) => ({
      attribute: value,
      target: { kind: type, id: String(key), name: '' } as ValueTarget,
    })),
    branchtarget: callOf(data).branchtarget,
  }
}
type Draft = ReturnType<typeof apiDraftOf>

const { getLngStr } = DialogueFlow_MultiLang

/**
 * White space alone counts as missing, as `trimmed` would leave nothing of it.
 */
const isWhole = ({ key, value }: Pair) => !!key.trim() && !!value.trim()

/** The first thing that is wrong with a call. */
export function refusedApi({ url, header, parameters, response }: Draft): Refusal | undefined {
  if (!isURL(url)) return { field: 'url', text: getLngStr('api_url_wrong') }
  // Headers come before parameters, and places count from 0: an incomplete second header gives the
  // field "Headers 1".
  for (const [name, pairs] of Object.entries({ Headers: header, Parameters: parameters })) {
    const place = pairs.findIndex((pair) => !isWhole(pair))
    if (place >= 0) return { field: `${name} ${place}`, text: getLngStr('api_incomplete', name) }
  }
  const place = response.findIndex(
    ({ attribute, target }) => !attribute.trim() || !target.id || isGone(target),
  )
  if (place < 0) return undefined
  return { field: `attribute ${place}`, text: getLngStr('api_incomplete', 'Capture Response') }
}

const trimmed = (pairs: readonly Pair[]): Pair[] =>
  pairs.map(({ key, value }) => ({ key: key.trim(), value: value.trim() }))

export function apiSettings(draft: Draft): NodeSettings {
  const { url, method, bodytype, form, text } = draft
  // Form rows aren't checked above, so those without a key are dropped here: " a " with "1" stays
  // as "a" with "1", while a row with only a value goes. `bodytype` and `body` are saved for
  // "post" alone, so saving as "get" leaves both out.
  const body = bodytype === bodyTypes.form ? trimmed(form).filter(({ key }) => key) : text.trim()
  return {
    url: url.trim(),
    method,
    header: trimmed(draft.header),
    parameters: trimmed(draft.parameters),
    ...(method === 'post' && { bodytype, body }),
    response: draft.response.map(({ attribute, target }): Captured => ({
      type: target.kind,
      key: target.id,
      value: attribute.trim(),
    })),
    branchtarget: draft.branchtarget,
  }
}
