/**
 * `post`, `get` and `post_withauth` of a host object pass requests on: a path, its data, and the route of the subject
 * that it belongs to. Each such request is declared and answered like an operation of the host object. Its name tells
 * all of them: `post appstore/apps`, or with a route `get automation:third/list`.
 */
export interface PassedRequest {
  /** The path; that of a `get` may have its data as parameters behind it. */
  api: string
  data?: unknown
  route?: string
}

/** The name under which a request is declared, and its data. */
export function nameOf(passing: string, { api, data, route }: PassedRequest): [name: string, data: unknown] {
  const [, path, parameters] = /^([^?]*)\??(.*)$/s.exec(api)!
  const name = `${passing} ${route ? `${route}:` : ''}${path}`
  return [
    name,
    parameters ? { ...Object.fromEntries(new URLSearchParams(parameters)), ...Object(data) } : data,
  ]
}

/** What a page sends for an operation: a request goes through the operation that passes it on. */
export function sentFor(name: string, args: readonly unknown[]): [operation: string, ...args: unknown[]] {
  const [, passing, route, path] = /^(\S+) (?:(\w+):)?(.+)$/.exec(name) ?? []
  if (!passing) return [name, ...args]
  const [data] = args
  const request: PassedRequest = passing === 'get' ? { api: path + parametersOf(data) } : { api: path!, data }
  return [passing, route ? { ...request, route } : request]
}

const parametersOf = (data: unknown) => {
  const parameters = new URLSearchParams(data as Record<string, string> | undefined).toString()
  return parameters && `?${parameters}`
}
