/** A refusal that the user has already been told of, or that is meant to pass in silence. */
export class ShownError extends Error {
  override name = 'ShownError'
  constructor(
    message: string,
    /** The token that the request went with has run out or been ended. */
    readonly expired = false,
    /** The service's words for it. */
    readonly reason = '',
  ) {
    super(message)
  }
}

/** No reply that could be read: no network, the time ran out, or the service is out of order. */
export class NetworkError extends Error {
  override name = 'NetworkError'
  /** The page says so in place of what it couldn't load. */
  isTold = false
  constructor(cause?: unknown, message = '网络出错') {
    super(message, { cause })
  }
}
