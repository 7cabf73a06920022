/** A reason for not starting that the reader can act on; it is shown without a stack. */
export class StartError extends Error {
  constructor(
    message: string,
    /** The system's code, where it knows one. */
    readonly code = '',
  ) {
    super(message)
  }
}

const CHOOSE = 'choose another folder with --data <folder>'

const sentences: [codes: RegExp, tell: (file: string, folder: string) => string][] = [
  [
    /^(ENOSPC|EDQUOT|SQLITE_FULL)/,
    (_file, folder) => `The disk is full that holds ${folder}. Make room and start again.`,
  ],
  [
    /^(EACCES|EPERM|EROFS|SQLITE_(CANTOPEN|READONLY|PERM|AUTH))/,
    (file) => `This user can't read and write ${file}. Start as the one it belongs to, or ${CHOOSE}.`,
  ],
  [
    /^SQLITE_(CORRUPT|NOTADB)/,
    (file, folder) =>
      `The database ${file} is damaged. Put a backup in its place; to begin with a new company, move ${folder} away.`,
  ],
  [/^(EEXIST|ENOTDIR)/, (file) => `${file} is no folder: ${CHOOSE}.`],
  [/^SQLITE_(BUSY|LOCKED)/, (file) => `Another program uses ${file}. End it and start again.`],
  [/^EADDRINUSE/, () => 'Another program has just taken a port that this one needs. Start again.'],
  [/^SQLITE_IOERR/, (file) => `The disk fails to read or write ${file}. Check it, or ${CHOOSE}.`],
]

/**
 * Tells in one sentence which file kept a start from going on, and what to do; nothing of an error that no file caused.
 * `file` is meant where the error names none.
 */
export function startErrorOf(error: unknown, folder: string, file = folder): StartError | undefined {
  if (error instanceof StartError) return error
  const { code = '', path } = error as { code?: string; path?: string }
  const tell = sentences.find(([codes]) => codes.test(code))?.[1]
  return tell && new StartError(tell(path ?? file, folder), code)
}
