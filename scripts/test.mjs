import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir, totalmem } from 'node:os'
import { join } from 'node:path'
import { installPackages } from './parts/packages.mjs'
import { run, say, tool } from './parts/steps.mjs'
import { installTestBrowser } from './parts/testBrowser.mjs'

const counted = { passed: 0, failed: 0 }
const reports = mkdtempSync(join(tmpdir(), 'reports-'))

/** Runs a check to its end and then shows all it said, so that checks side by side don't mix. */
async function check(title, start) {
  const started = performance.now()
  const { code, output } = await start()
  const seconds = ((performance.now() - started) / 1000).toFixed(1)
  say(`\n── ${title}: ${code === 0 ? 'passed' : 'FAILED'} after ${seconds} s ──`)
  if (output?.trim()) say(output.trim())
  return code === 0
}

/** A check that counts as one. */
async function checkAll(title, start) {
  const passed = await check(title, start)
  counted[passed ? 'passed' : 'failed']++
  return passed
}

/** Tests are counted one by one; a file that could not even be loaded counts as a failed one. */
async function runTests(title, projects) {
  const report = join(reports, `${projects.join('-')}.json`)
  const args = ['run', '--reporter=default', '--reporter=json', `--outputFile.json=${report}`]
  const passed = await check(title, () =>
    tool('vitest/vitest.mjs', [...args, ...projects.map((name) => `--project=${name}`)], { quiet: true }),
  )
  const failedBefore = counted.failed
  try {
    const { numPassedTests, numFailedTests, testResults } = JSON.parse(readFileSync(report, 'utf8'))
    const unloaded = testResults.filter(
      ({ status, assertionResults }) => status === 'failed' && !assertionResults.length,
    )
    counted.passed += numPassedTests
    counted.failed += numFailedTests + unloaded.length
  } catch {
    say('The tests left no report.')
  }
  if (!passed && counted.failed === failedBefore) counted.failed++
}

const checkTypes = () =>
  checkAll('Types', () => run(process.execPath, ['scripts/types.mjs'], { quiet: true }))

await installPackages()
await installTestBrowser()

// The types alone take 3 GB, the build and the tests beside it as much again.
const isMemoryShort = Math.min(totalmem(), process.constrainedMemory() || Infinity) < 12 * 1024 ** 3
if (isMemoryShort) {
  say('Checking types …')
  await checkTypes()
}
say(
  `Checking ${isMemoryShort ? '' : 'types, '}lint, formatting, unit and service tests and the build, side by side …`,
)
const [isBuilt] = await Promise.all([
  checkAll('Build', () => run(process.execPath, ['scripts/build.mjs'], { quiet: true })),
  isMemoryShort || checkTypes(),
  checkAll('Lint', () => tool('oxlint/bin/oxlint', ['--deny-warnings'], { quiet: true })),
  checkAll('Formatting', () => tool('prettier/bin/prettier.cjs', ['--check', '.'], { quiet: true })),
  runTests('Unit and service tests', ['pages', 'service']),
])

if (isBuilt) {
  say('\nRunning the browser tests …')
  await runTests('Browser tests', ['browser'])
} else {
  say('\nThe browser tests need the build.')
}

rmSync(reports, { recursive: true })
say(`\n${counted.passed} passed, ${counted.failed} failed`)
process.exit(counted.failed ? 1 : 0)
