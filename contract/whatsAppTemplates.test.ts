/*
 * Pins down how stored templates are read: markup as text, header addresses as files, and JSON as
 * components, with input that the company's own pages wouldn't write.
 */
import { expect, it } from 'vitest'
import { headerMedia, templateMarkup, templateParts, templateText } from './whatsAppTemplates'

it.each([
  ['a<br>b', 'a\nb'],
  ['a<div>b</div><div><br></div><div>c</div>', 'a\nb\n\nc'],
  ['<p class="x">a</p>b', 'a\nb'],
  ['1 &lt; 2 &amp;lt; 3&nbsp;', '1 < 2 &lt; 3 '],
  ['<script>alert(1)</script> <b>x</b>', '<script>alert(1)</script> <b>x</b>'],
])('reads %s as text', (markup, text) => {
  expect(templateText(markup)).toBe(text)
  // Writing needn't restore the same markup, as blocks come back as line breaks, but reading it
  // again must give the same text.
  expect(templateText(templateMarkup(text))).toBe(text)
})

it('tells what the address of a header stands for', () => {
  const url = 'https://x.test/files/a.png?b#c'
  const file = { isurl: true, isvariable: false, url, name: 'a.png' }
  expect(headerMedia(url)).toEqual(file)
  expect(headerMedia('$(url)', { url })).toEqual({ ...file, isvariable: true })
  // A variable without a sample still counts as a file.
  expect(headerMedia('$(url)')).toEqual({ isurl: true, isvariable: true, url: '', name: '' })
  expect(headerMedia('a.png')).toEqual({ isurl: false, isvariable: false, url: 'a.png', name: 'a.png' })
})

it('reads what the provider has, and no components out of what is none', () => {
  expect(templateParts('null')).toMatchObject({ body: '', buttons: [] })
  const place = templateParts('[{"Type":"HEADER","Format":"LOCATION"}]')
  expect(place?.header).toEqual({ format: 'DOCUMENT', text: '', url: '' })
  // These fail differently: no JSON, no list, and a list with an empty component.
  for (const broken of ['', '{}', '[null]']) expect(templateParts(broken)).toBeUndefined()
})
