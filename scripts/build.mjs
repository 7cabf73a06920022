/*
 * Builds the parts whose sources have changed, then says where they lie.
 */
import { buildChanged } from './parts/build.mjs'
import { say } from './parts/steps.mjs'

await buildChanged()
say('Everything is built: pages in dist/www, the host in dist/host.js, the service in dist/cloud.js.')
