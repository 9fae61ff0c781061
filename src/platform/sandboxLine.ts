import { settings } from '@/app/settings'

const refusal = 4001

/** A lasting connection to the sandbox. It comes back by itself after an interruption, not after a refusal. */
export function sandboxLine(
  path: string,
  onLost: (refused: boolean) => void,
  onNews: (news: unknown) => void,
) {
  const address = new URL(path, settings.serviceUrl || location.origin)
  address.protocol = address.protocol.replace('http', 'ws')
  let closed = false
  let socket: WebSocket

  function open() {
    socket = new WebSocket(address)
    socket.onmessage = ({ data }) => onNews(JSON.parse(data as string))
    socket.onclose = ({ code }) => {
      onLost(code === refusal)
      if (code !== refusal) setTimeout(() => closed || open(), 3000)
    }
  }
  open()

  return {
    /** False when nothing can be sent just now. */
    send(message: object) {
      if (socket.readyState !== WebSocket.OPEN) return false
      socket.send(JSON.stringify(message))
      return true
    },
    close() {
      closed = true
      socket.close()
    },
  }
}
