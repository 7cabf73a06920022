import { execFileSync } from 'node:child_process'

/**
 * The browser tests run what is built; it is built once, before the first of them. As a program of its own: in that of the tests
 * libraries would come with all that they tell developers.
 */
export default function buildOnce(): void {
  const env = { ...process.env, NODE_ENV: 'production' }
  execFileSync(process.execPath, ['scripts/build.mjs'], { env, stdio: ['ignore', 'ignore', 'inherit'] })
}
