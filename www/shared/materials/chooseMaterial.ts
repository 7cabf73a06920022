import {
  materialType,
  type ChosenMaterial,
  type ChosenPicture,
  type MaterialType,
} from '@/contract/materials'
import { officialAccountOffer } from './officialAccountOffers'
import { choose } from './pickerRequest'

/**
 * Lets the agent choose one material of an official account, nothing when the picker is closed:
 * `const card = await chooseMaterial(appid, materialType.card)`. The type can be that of a reply's content.
 */
export async function chooseMaterial<Type extends MaterialType>(
  appid: string,
  type: Type,
): Promise<ChosenMaterial<Type> | undefined> {
  const [chosen] = await choose(officialAccountOffer(appid, type))
  return chosen as ChosenMaterial<Type> | undefined
}

/** The same for any number of pictures, in the order of the list; none when the picker is closed. */
export const choosePictures = (appid: string): Promise<ChosenPicture[]> =>
  choose(officialAccountOffer(appid, materialType.picture), true) as Promise<ChosenPicture[]>
