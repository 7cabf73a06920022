/*
 * Checks how `keptByNpm` rebuilds options from npm's variables and the arguments left over.
 */
import { expect, it } from 'vitest'
import { keptByNpm } from './options.mjs'

// Where npm kept just `true`, the value is found by its form: `0` goes to --port, the path to
// --data, quoted for its space.
it.each([
  ['--no-window', { npm_config_window: '' }, []],
  ['--empty --port 7000', { npm_config_empty: 'true', npm_config_port: '7000' }, []],
  [
    '--data "D:\\my data" --port 0',
    { npm_config_data: 'true', npm_config_port: 'true' },
    ['0', 'D:\\my data'],
  ],
  [
    '--serve --address https://desk.example/',
    { npm_config_address: 'true', npm_config_serve: 'true' },
    ['https://desk.example/'],
  ],
  ['--data x --service none', { npm_config_service: 'true', npm_config_data: 'true' }, ['none', 'x']],
  ['', { npm_config_yes: 'true' }, ['--no-window', '--data', 'x']],
])('finds %s among what npm kept', (options, env, args) => {
  expect(keptByNpm(args, env).join(' ')).toBe(options)
})
