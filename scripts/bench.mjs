/*
 * Readies the packages, a browser and a fresh build, then runs the benchmark with this script's
 * arguments and ends with its exit code.
 */
import { buildChanged } from './parts/build.mjs'
import { installPackages } from './parts/packages.mjs'
import { tool } from './parts/steps.mjs'
import { installTestBrowser } from './parts/testBrowser.mjs'

await installPackages()
await installTestBrowser()
await buildChanged()
const { code } = await tool('tsx/dist/cli.mjs', ['bench/run.ts', ...process.argv.slice(2)])
process.exit(code)
