import type { WebSocket } from 'ws'

/** Who can be reached at this moment: messaging accounts and devices, each with its open connections. */
const open = new Map<string, Set<WebSocket>>()

export function join(name: string, socket: WebSocket): void {
  const all = open.get(name) ?? new Set()
  open.set(name, all.add(socket))
  socket.on('close', () => all.delete(socket))
}

/** Tells every connection of the name but the given one, and how many there were. */
export function tell(name: string, news: object, except?: WebSocket): number {
  const sockets = [...(open.get(name) ?? [])].filter((socket) => socket !== except)
  for (const socket of sockets) socket.send(JSON.stringify(news))
  return sockets.length
}

export function hangUp(name: string): void {
  for (const socket of open.get(name) ?? []) socket.terminate()
}
