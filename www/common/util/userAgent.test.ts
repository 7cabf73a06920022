/*
 * Checks what is read from user agent strings, and which texts count as web addresses. Each row
 * gives one string and the system, browser name and versioned name expected from it.
 */
import { expect, it } from 'vitest'
import * as browser from './browser'

const chrome = 'AppleWebKit/537.36 (KHTML, like Gecko) Chrome/120.0.0.0 Safari/537.36'

// Browsers name each other in these strings: Opera's also holds Chrome and Safari, and the
// iPhone's holds Mac OS X, so the more specific name has to win. Safari's version comes from
// `Version/`, not from `Safari/`.
it.each([
  [`Mozilla/5.0 (Windows NT 10.0; Win64) ${chrome}`, 'Windows 10', 'Chrome', 'Chrome 120.0.0.0'],
  [`Mozilla/5.0 (Windows NT 6.4) ${chrome} Edg/120.0`, 'Windows 10', 'Chrome', 'Chrome 120.0.0.0'],
  [`Mozilla/5.0 (X11; Linux x86_64) ${chrome} OPR/106.0`, 'Linux', 'Opera', 'Opera 106.0'],
  ['Mozilla/5.0 (X11; FreeBSD) Gecko/2010 Firefox/121.0', 'UNIX', 'Firefox', 'Firefox 121.0'],
  [
    'Mozilla/5.0 (iPhone; CPU iPhone OS 17_2 like Mac OS X) Version/17.2 Mobile/15E148 Safari/604.1',
    'iPhone',
    'Safari',
    'Safari 17.2',
  ],
  ['Mozilla/5.0 (Windows NT 6.1; Trident/7.0; rv:11.0) like Gecko', 'Windows 7', 'IE11', 'IE 11.0'],
  ['', 'unknown', 'unknown', 'unknown'],
])('reads %s', (userAgent, system, name, version) => {
  expect(browser.getOSName(userAgent)).toBe(system)
  expect(browser.getBrowserName(userAgent)).toBe(name)
  expect(browser.getBrowserWithVersion(userAgent)).toBe(version)
})

it('finds a web address anywhere in a text', () => {
  expect(['See https://x.com.', 'HTTP://localhost', 'http://1.2.3.4'].filter(browser.isURL)).toHaveLength(3)
  // A host without a dot fails here, though localhost passes above.
  expect(['www.x.com', 'ftp://x.com', 'https://x', ''].filter(browser.isURL)).toEqual([])
})
