/** A refusal that the user has already been told of, or that is meant to pass in silence. */
export class ShownError extends Error {
  override name = 'ShownError'
}

/** No reply came: no network, or the time ran out. */
export class NetworkError extends Error {
  override name = 'NetworkError'
  constructor(cause?: unknown) {
    super('网络出错', { cause })
  }
}
