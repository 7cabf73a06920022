/**
 * How the answer of an operation travels to the page. Handlers return a result or throw; the form turns
 * either into the arguments that the page's entry point takes (a call resolves with the first of them).
 */
export interface AnswerForm<Result = unknown, Sent extends unknown[] = unknown[]> {
  /** `args` are those of the request, for answers that repeat whom they are about. */
  ok(result: Result, args: readonly unknown[]): Sent
  failed(code: number, details: Record<string, unknown>, args: readonly unknown[]): Sent | undefined
  /** Only in types: what handlers return. */
  readonly result?: Result
}

/** The value itself; a failure gives `onFailure`, or null. */
export function bare<T>(): AnswerForm<T, [T | null]>
export function bare<T>(onFailure: T): AnswerForm<T, [T]>
export function bare<T>(onFailure: T | null = null): AnswerForm<T, [T | null]> {
  return { ok: (value) => [value], failed: () => [onFailure] }
}

/** The value itself; a failure is never told. */
export const onSuccess = <T>(): AnswerForm<T, [T]> => ({ ok: (value) => [value], failed: () => undefined })

/** A number alone: `success`, or the code of the failure. */
export const bareCode = (success = 0): AnswerForm<void, [number]> => ({
  ok: () => [success],
  failed: (code) => [code],
})

export type CodeAndData<T> = { code: number; data: T }

/** `{ code, data }`; areas differ in the code that means success. */
export const codeAndData = <T>(success: 0 | 1 = 0): AnswerForm<T, [CodeAndData<T>]> => ({
  ok: (data) => [{ code: success, data }],
  failed: (code, details) => [{ code, ...details } as unknown as CodeAndData<T>],
})

export type CodeAndFields<T> = { code: number } & T

/** The fields of the result beside the code: `{ code, customer, visitorid }`. */
export const codeAndFields = <T extends object>(success: 0 | 1 = 0): AnswerForm<T, [CodeAndFields<T>]> => ({
  ok: (fields) => [{ code: success, ...fields }],
  failed: (code, details) => [{ code, ...details } as unknown as CodeAndFields<T>],
})

export type VisitorAnswer<T> = { visitorid: string; code: number; data: T }

/** `{ visitorid, code, data }`: the visitor is the first argument, so that a late answer can be told. */
export const forVisitor = <T>(): AnswerForm<T, [VisitorAnswer<T>]> => ({
  ok: (data, [visitorid]) => [{ visitorid: visitorid as string, code: 0, data }],
  failed: (code, details, [visitorid]) => [{ visitorid, code, ...details } as unknown as VisitorAnswer<T>],
})

export type SessionAnswer<T> = VisitorAnswer<T> & { sessionid?: string | null }

/** The same with the conversation, the second argument, for screens that show one of several. */
export const forSession = <T>(): AnswerForm<T, [SessionAnswer<T>]> => ({
  ok: (data, [visitorid, sessionid]) => [
    { visitorid: visitorid as string, sessionid: sessionid as string, code: 0, data },
  ],
  failed: (code, details, [visitorid, sessionid]) => [
    { visitorid, sessionid, code, ...details } as unknown as SessionAnswer<T>,
  ],
})

/** `{ code }` alone; a failure may carry details. */
export const codeOnly = <Details extends object = object>(
  success: 0 | 1 = 0,
): AnswerForm<void, [{ code: number } & Partial<Details>]> => ({
  ok: () => [{ code: success } as { code: number } & Partial<Details>],
  failed: (code, details) => [{ code, ...details } as { code: number } & Partial<Details>],
})

export type ErrorCodeAndData<T> = { error_code: number; data: T }

/** `{ error_code, data }`, 0 for success: every pass-through and the agents', roles' and notices' lists. */
export const errorCodeAndData = <T>(): AnswerForm<T, [ErrorCodeAndData<T>]> => ({
  ok: (data) => [{ error_code: 0, data }],
  failed: (code, details) => [{ error_code: code, ...details } as unknown as ErrorCodeAndData<T>],
})

/** Two arguments: the code, then the data. */
export const codeThenData = <T>(): AnswerForm<T, [number, T | null]> => ({
  ok: (data) => [0, data],
  failed: (code) => [code, null],
})

/** Two arguments: the code, then what was done, which a failure may tell as well. */
export const codeThenOutcome = <T extends object>(): AnswerForm<T, [number, Partial<T>]> => ({
  ok: (outcome) => [0, outcome],
  failed: (code, details) => [code, details as Partial<T>],
})

/** Two arguments: the data, then the code. */
export const dataThenCode = <T>(): AnswerForm<T, [T | null, number]> => ({
  ok: (data) => [data, 0],
  failed: (code) => [null, code],
})

export type UploadAnswer<T extends object = UploadedFile> =
  ({ success: true } & T) | { success: false; error_code: number; maxsize?: number; file?: string }

export interface UploadedFile {
  url: string
  thumburl?: string
  /** The name under which the file is stored. */
  name: string
  /** The name that the agent knows. */
  displayname: string
  length: number
  /** Whole seconds. */
  playlength?: number
}

/**
 * Uploads answer `success` true with the file, or `error_code` 1001 (with `maxsize`) or 1003 (with `file`), and
 * nothing when the agent chose no file.
 */
export const uploaded = <T extends object = UploadedFile>(): AnswerForm<
  T | null,
  [UploadAnswer<T> | null]
> => ({
  ok: (file) => [file && { success: true, ...file }],
  failed: (code, details) => [{ success: false, error_code: code, ...details }],
})
