import { afterAll, beforeAll } from 'vitest'
import { RunningProgram } from './program'

/** The program of a test file, from before its first test until after its last. */
export function useProgram(...options: string[]): RunningProgram {
  const program = new RunningProgram()
  beforeAll(() => program.start(...options))
  afterAll(() => program.stop())
  return program
}
