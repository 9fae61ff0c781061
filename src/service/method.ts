/**
 * Methods of the service as data: operation, path and the arguments in calling order. Beside the names of
 * the path's braces an argument is one of
 *   query, body   the record that is sent
 *   record        a record whose fields fill the braces; recordBody sends it as well
 *   file          a file to upload
 *   _             whatever the caller passes there; not used
 *   empty         not an argument: an empty record is sent
 *   silent        not an argument: refusals are neither shown nor do they end the session
 *   lasting       not an argument: arrives even when the page is being closed
 *   reply<…>()    not an argument: the type of what the reply holds in `data`, and perhaps in `ext`
 */
import { toast } from '@/shell/dialogs'
import type { Client } from './clients'
import { ShownError } from './errors'
import { fillIn } from './path'
import type { Holds, Methods } from './row'
import { request, type Bytes, type RequestOptions, type Response } from './request'
import { upload, type UploadSteps } from './upload'

type Argument<Name> = Name extends 'empty' | 'silent' | 'lasting' | 'reply'
  ? []
  : Name extends 'query' | 'body'
    ? [value?: object]
    : Name extends 'record' | 'recordBody'
      ? [value: object]
      : Name extends '_'
        ? [value?: unknown]
        : [value: string | number]

type Arguments<Names> = Names extends readonly [infer First, ...infer Rest]
  ? [...Argument<First>, ...Arguments<Rest>]
  : []

type Reply<Operation, Name> = Operation extends 'Poster'
  ? Bytes
  : Operation extends 'Poster2'
    ? ArrayBuffer
    : Extract<Name, 'reply'> extends Holds<infer Data, infer Ext>
      ? Response<Data, Ext>
      : Response

type Method<Row> = Row extends readonly ['uploadFile', ...string[]]
  ? (file: File, ...steps: UploadSteps) => Promise<string>
  : Row extends readonly [infer Operation, string, ...infer Names]
    ? (...args: Arguments<Names>) => Promise<Reply<Operation, Names[number]>>
    : never

type Api<Table extends Methods> = { [Name in keyof Table]: Method<Table[Name]> }

/** The methods of a table. Each is made when it is first asked for: there are hundreds, and a start uses ten. */
export function createApi<Table extends Methods>(
  client: Client,
  table: Table,
  options: RequestOptions = {},
  base = '',
): Api<Table> {
  return new Proxy({} as Record<string, unknown>, {
    get: (made, name: string) =>
      (made[name] ??= Object.hasOwn(table, name) ? method(client, table[name]!, options, base) : undefined),
  }) as Api<Table>
}

function method(
  client: Client,
  [operation, template, ...names]: Methods[string],
  options: RequestOptions,
  base: string,
) {
  if (operation === 'uploadFile') {
    return (file: File, ...steps: UploadSteps) => upload(client, options.identity, file, ...steps)
  }
  const silent = names.includes('silent')
  const empty = names.includes('empty')
  const lasting = names.includes('lasting')
  const taken = names.filter((name) => !['silent', 'empty', 'lasting', 'reply'].includes(name))

  return async (...args: unknown[]) => {
    const fields: Record<string, unknown> = {}
    let payload: object | undefined = empty ? {} : undefined
    taken.forEach((name, index) => {
      const value = args[index]
      if (name === 'record' || name === 'recordBody') Object.assign(fields, value)
      if (name === 'query' || name === 'body' || name === 'recordBody') payload = value as object | undefined
      else fields[name] = value
    })
    const path = fillIn(base + template, fields)
    if (!path) {
      const reason = '没有找到这条记录'
      if (!silent) toast(reason)
      throw new ShownError(`Nothing to fill ${template} with`, false, reason)
    }
    return request(client, operation, path, payload, { ...options, silent, lasting })
  }
}
