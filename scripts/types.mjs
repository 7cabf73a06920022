import { run } from './parts/steps.mjs'

/** In MB. Checking the types takes 3 GB, and on a machine with 8 Node allows 2. */
const MOST_MEMORY = 4096

const { code } = await run(process.execPath, [
  `--max-old-space-size=${MOST_MEMORY}`,
  'node_modules/vue-tsc/bin/vue-tsc.js',
  '--noEmit',
])
process.exit(code)
