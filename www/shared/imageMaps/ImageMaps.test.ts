/*
 * Mounts the editor of picture areas anew for each test, at half the picture's size, and drives it
 * with clicks and pointer events. What the editor emits is written back to `areas`, so the tests
 * read results there in picture pixels and find what is drawn in `page`. Tests that need the
 * picture's size call `loadPicture` first. The factors of the scalings are checked by themselves,
 * without the editor.
 */
import { afterEach, beforeEach, describe, expect, it } from 'vitest'
import { createApp, h, nextTick, ref, type App } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'
import { prompts } from '@/www/shared/prompts'
import type { HotArea } from './hotAreas'
import ImageMaps from './ImageMaps.vue'
import * as scalings from './scaling'

const page = document.createElement('div')
const areas = ref<HotArea[]>([])
const editor = ref<InstanceType<typeof ImageMaps>>()
let app: App

const labels = () => [...page.querySelectorAll('.handle')].map((area) => area.textContent.trim())

beforeEach(async () => {
  await Main_MultiLang.load('cn')
  // The prompts are shared by the whole module, so a question from an earlier test would still
  // stand here.
  prompts.question = undefined
  areas.value = [
    { title: 'a', map: '100,50,300,150' },
    { title: 'b', map: '' },
    { title: 'c', map: '700,300,900,400' },
  ]
  app = createApp(() =>
    h(ImageMaps, {
      ref: editor,
      pic: 'picture.png',
      maxAmount: 3,
      scaling: scalings.proportionSameManual(0.5),
      modelValue: areas.value,
      'onUpdate:modelValue': (changed: HotArea[]) => (areas.value = changed),
    }),
  )
  app.mount(page)
})
afterEach(() => app.unmount())

async function loadPicture() {
  const picture = page.querySelector('img')!
  // Nothing is really loaded here: own properties on the element stand in front of the natural
  // sizes it would report, and must be there before "load" is sent.
  Object.defineProperties(picture, { naturalWidth: { value: 1000 }, naturalHeight: { value: 600 } })
  picture.dispatchEvent(new Event('load'))
  await nextTick()
}

async function drag(selector: string, x: number, y: number) {
  // The second match belongs to "c", the third area, because "b" has an empty map and isn't drawn.
  // Hence the tests read `areas.value[2]`.
  const element = page.querySelectorAll(selector)[1]!
  element.dispatchEvent(new PointerEvent('pointerdown', { clientX: 0, clientY: 0 }))
  element.dispatchEvent(new PointerEvent('pointermove', { clientX: x, clientY: y }))
  element.dispatchEvent(new PointerEvent('pointerup'))
  await nextTick()
}

it('keeps the number of an area that isn’t drawn, and lowers only those behind a removed one', async () => {
  await loadPicture()
  expect(labels()).toEqual(['1.a', '3.c'])
  page.querySelector<HTMLElement>('.remove')!.click()
  await nextTick()
  expect(labels()).toEqual(['2.c'])
})

it('moves and resizes within the picture, in picture pixels', async () => {
  await loadPicture()
  await drag('.handle', -50, 10)
  // At a factor of 0.5, 50 pixels on the screen are 100 in the picture: left 700 - 100 = 600, top
  // 300 + 20 = 320. The size stays 200 by 100.
  expect(areas.value[2]!.map).toBe('600,320,800,420')
  await drag('.handle', 900, 900)
  // The far edges stop it: left at 1000 - 200 = 800, top at 600 - 100 = 500.
  expect(areas.value[2]!.map).toBe('800,500,1000,600')
  await drag('.corner', -900, -900)
  // Shrinking ends at 24 by 40 picture pixels, while the left and top edges stay.
  expect(areas.value[2]!.map).toBe('800,500,824,540')
})

it('draws a new area, but none without a picture or beyond the limit', async () => {
  editor.value!.addHotArea({ ref: 2, title: 'b' })
  expect(prompts.question?.body).toBe('请先上传图片')

  await loadPicture()
  editor.value!.addHotArea({ ref: 2, title: 'b' })
  expect(areas.value[1]).toEqual({ title: 'b', map: '0,0,180,60' })
  await nextTick()
  editor.value!.addHotArea({ ref: 4, title: 'd' })
  expect(prompts.question?.body).toBe('只能添加3个热区')
  expect(areas.value).toHaveLength(3)
})

describe('a picture of 1000 by 600 in a place 500 wide', () => {
  it.each<[keyof typeof scalings, scalings.Scaling, number, number]>([
    ['proportionNoSameManual', scalings.proportionNoSameManual(0.5, 2), 0.5, 2],
    ['scaleNoSameManual', scalings.scaleNoSameManual(100, 300), 0.1, 0.5],
    ['proportionSameManual', scalings.proportionSameManual(0.3), 0.3, 0.3],
    ['scaleWidthSameManual', scalings.scaleWidthSameManual(200), 0.2, 0.2],
    ['scaleWidthproportionHeightManual', scalings.scaleWidthproportionHeightManual(200, 3), 0.2, 3],
    ['proportionAutoManual', scalings.proportionAutoManual, 0.5, 0.5],
    ['originalManual', scalings.originalManual, 1, 1],
  ])('%s', (_name, scaling, width, height) => {
    // Only `proportionAutoManual` uses the room: min(1, 500 / 1000) = 0.5. Target sizes are
    // divided by the picture's own, as in 100 / 1000 = 0.1 and 300 / 600 = 0.5.
    expect(scaling({ width: 1000, height: 600 }, 500)).toEqual({ width, height })
  })
})
