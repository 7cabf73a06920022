import { basename } from 'node:path'
import { stop } from './steps.mjs'

/**
 * The options that npm kept for itself, as they should have come; their values stay among the arguments. PowerShell drops
 * the "--" of `npm start -- --data x`, and others forget it.
 */
export function keptByNpm(args, env) {
  const valueOf = (name) => {
    const kept = env[`npm_config_${name}`]
    const value = kept === 'true' ? args.find((arg) => /^\d+$/.test(arg) === (name === 'port')) : kept
    return /\s/.test(value) ? `"${value}"` : value
  }
  return [
    env.npm_config_window === '' && '--no-window',
    env.npm_config_empty !== undefined && '--empty',
    ...['data', 'port'].map(
      (name) => env[`npm_config_${name}`] !== undefined && `--${name} ${valueOf(name)}`,
    ),
  ].filter(Boolean)
}

/** The options of a start, which ends here when npm kept some: it would found what nobody wanted. */
export function readArguments() {
  const args = process.argv.slice(2)
  const kept = keptByNpm(args, process.env)
  if (kept.length)
    stop(
      `npm kept these options for itself. Start with: node scripts/${basename(process.argv[1])} ${kept.join(' ')}`,
    )
  return args
}
