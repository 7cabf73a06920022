import { basename } from 'node:path'
import { say, stop } from './steps.mjs'

const HELP = `node scripts/start.mjs [options]

  --no-window          prints an address for any browser instead of opening a window
  --data <folder>      keeps everything in this folder
  --port <number>      serves the workbench there, the service one above; 0 takes free ones
  --empty              founds a company without samples; changes nothing once there is one
  --proxy              believes X-Forwarded-For of a proxy on this machine

For a team at several desks, as docs/team.md tells:

  --serve              starts the service alone, on the company's server; --port is its own then
  --address <address>  by which others reach the service, as https://desk.example/; kept until "none"
  --service <address>  has this workbench use the service there; kept until "none"
  --play               lets you play customers of WeChat and the others though others reach the service`

const isNumber = (text) => /^\d+$/.test(text)
const isAddress = (text) => /^(https?:.*|none)$/i.test(text)

/** Options that take a value, and how it is known where npm has left it among the arguments. */
const valued = {
  data: (text) => !isNumber(text) && !isAddress(text),
  port: isNumber,
  address: isAddress,
  service: isAddress,
}

/**
 * The options that npm kept for itself, as they should have come; their values stay among the arguments. PowerShell drops
 * the "--" of `npm start -- --data x`, and others forget it.
 */
export function keptByNpm(args, env) {
  const keptOf = (name) => env[`npm_config_${name}`]
  const valueOf = (name) => {
    const kept = keptOf(name)
    const value = kept === 'true' ? args.find(valued[name]) : kept
    return /\s/.test(value) ? `"${value}"` : value
  }
  return [
    keptOf('window') === '' && '--no-window',
    ...['empty', 'serve', 'play'].map((name) => keptOf(name) !== undefined && `--${name}`),
    ...Object.keys(valued).map((name) => keptOf(name) !== undefined && `--${name} ${valueOf(name)}`),
  ].filter(Boolean)
}

/** The options of a start, which ends here when it is only asked for them, or npm kept some: it would found what nobody wanted. */
export function readArguments() {
  const args = process.argv.slice(2)
  if (args.includes('--help')) {
    say(HELP)
    process.exit()
  }
  const kept = keptByNpm(args, process.env)
  if (kept.length)
    stop(
      `npm kept these options for itself. Start with: node scripts/${basename(process.argv[1])} ${kept.join(' ')}`,
    )
  return args
}
