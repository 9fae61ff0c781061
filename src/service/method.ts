/**
 * Methods of the service as data: operation, path and the arguments in calling order. Beside the names of
 * the path's braces an argument is one of
 *   query, body   the record that is sent
 *   record        a record whose fields fill the braces; recordBody sends it as well
 *   file          a file to upload
 *   _             accepted and not used
 *   empty         not an argument: an empty record is sent
 *   silent        not an argument: refusals are neither shown nor do they end the session
 */
import type { Client } from './clients'
import { request, upload, type RequestOptions, type Response } from './request'

export type Methods = Record<string, readonly [operation: string, path: string, ...args: string[]]>

type Argument<Name> = Name extends 'empty' | 'silent'
  ? []
  : Name extends 'query' | 'body' | '_'
    ? [value?: object]
    : Name extends 'record' | 'recordBody'
      ? [value: object]
      : [value: string | number]

type Arguments<Names> = Names extends readonly [infer First, ...infer Rest]
  ? [...Argument<First>, ...Arguments<Rest>]
  : []

type Method<Row> = Row extends readonly ['uploadFile', ...string[]]
  ? (file: File, prepare?: (file: File) => Promise<File> | File) => Promise<string>
  : Row extends readonly [infer Operation, string, ...infer Names]
    ? <Data = unknown, Ext = unknown>(
        ...args: Arguments<Names>
      ) => Promise<Operation extends 'Poster2' ? ArrayBuffer : Response<Data, Ext>>
    : never

type Api<Table extends Methods> = { [Name in keyof Table]: Method<Table[Name]> }

export function createApi<Table extends Methods>(
  client: Client,
  table: Table,
  options: RequestOptions = {},
): Api<Table> {
  const methods = Object.entries(table).map(([name, row]) => [name, method(client, row, options)])
  return Object.fromEntries(methods) as Api<Table>
}

function method(client: Client, [operation, template, ...names]: Methods[string], options: RequestOptions) {
  if (operation === 'uploadFile') {
    return (file: File, prepare?: (file: File) => Promise<File> | File) =>
      upload(client, file, prepare, options)
  }
  const silent = names.includes('silent')
  const empty = names.includes('empty')
  const taken = names.filter((name) => name !== 'silent' && name !== 'empty')

  return (...args: unknown[]) => {
    let path: string = template
    let payload: object | undefined = empty ? {} : undefined
    const fill = (name: string, value: unknown) => (path = path.replace(`{${name}}`, () => String(value)))
    taken.forEach((name, index) => {
      const value = args[index]
      if (name === 'query' || name === 'body') payload = value as object | undefined
      else if (name === 'record' || name === 'recordBody') {
        Object.entries(value as object).forEach(([field, part]) => fill(field, part))
        if (name === 'recordBody') payload = value as object
      } else if (name !== '_') fill(name, value)
    })
    return request(client, operation, path, payload, { ...options, silent })
  }
}
