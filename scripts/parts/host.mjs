/** Runs the built host as it stands, without looking for changed sources. */
const { start } = await import('../../dist/host.js')
await start(process.argv.slice(2))
