/**
 * How the answer of an operation travels to the page. Handlers return a result or throw; the form turns
 * either into the arguments that the page's entry point takes (a call resolves with the first of them).
 */
export interface AnswerForm<Result = unknown, Sent extends unknown[] = unknown[]> {
  ok(result: Result): Sent
  failed(code: number, details: Record<string, unknown>): Sent
  /** Only in types: what handlers return. */
  readonly result?: Result
}

type Details = Record<string, unknown>

/** The value itself; a failure gives `onFailure`. */
export const bare = <T>(onFailure: unknown = null): AnswerForm<T, [T]> => ({
  ok: (value) => [value],
  failed: () => [onFailure as T],
})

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

/** `{ code }` alone. */
export const codeOnly = (success: 0 | 1 = 0): AnswerForm<void, [{ code: number }]> => ({
  ok: () => [{ code: success }],
  failed: (code, details) => [{ code, ...details }],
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

/** Two arguments: the data, then the code. */
export const dataThenCode = <T>(): AnswerForm<T, [T | null, number]> => ({
  ok: (data) => [data, 0],
  failed: (code) => [null, code],
})

export type UploadAnswer<T extends object = UploadedFile> =
  | ({ success: true } & T)
  | { success: false; error_code: number; maxsize?: number; file?: string }

export interface UploadedFile {
  url: string
  thumburl?: string
  name: string
  displayname?: string
  length: number
  playlength?: number
}

/** Uploads answer `success` true with the file, or `error_code` 1001 (with `maxsize`) or 1003 (with `file`). */
export const uploaded = <T extends object = UploadedFile>(): AnswerForm<T, [UploadAnswer<T>]> => ({
  ok: (file) => [{ success: true, ...file }],
  failed: (code, details: Details) => [{ success: false, error_code: code, ...details }],
})
