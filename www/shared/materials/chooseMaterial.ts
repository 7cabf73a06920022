import { shallowRef } from 'vue'
import {
  materialType,
  type ChosenMaterial,
  type ChosenPicture,
  type MaterialType,
} from '@/contract/materials'

export interface MaterialRequest {
  /** The official account whose materials are offered. */
  appid: string
  type: MaterialType
  several: boolean
  /** Takes what was chosen; nothing when the picker was closed. */
  answer(chosen: unknown[]): void
}

/** What the picker is open for; `MaterialPicker.vue` shows it. */
export const materialRequest = shallowRef<MaterialRequest>()

function ask<Chosen>(appid: string, type: MaterialType, several = false): Promise<Chosen[]> {
  // Whoever asked before gets nothing.
  materialRequest.value?.answer([])
  return new Promise((resolve) => {
    const answer = (chosen: unknown[]) => {
      materialRequest.value = undefined
      resolve(chosen as Chosen[])
    }
    materialRequest.value = { appid, type, several, answer }
  })
}

/**
 * Lets the agent choose one material of an official account, nothing when the picker is closed:
 * `const card = await chooseMaterial(appid, materialType.card)`. The type can be that of a reply's content.
 */
export async function chooseMaterial<Type extends MaterialType>(
  appid: string,
  type: Type,
): Promise<ChosenMaterial<Type> | undefined> {
  const [chosen] = await ask<ChosenMaterial<Type>>(appid, type)
  return chosen
}

/** The same for any number of pictures, in the order of the list; none when the picker is closed. */
export const choosePictures = (appid: string): Promise<ChosenPicture[]> =>
  ask(appid, materialType.picture, true)
