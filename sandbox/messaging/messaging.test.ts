/*
 * Tests the team conversations from outside, with the back office reached over HTTP and the
 * messages over WebSocket. A Person signs in on both and gathers whatever its socket receives in
 * one growing list. Requests carry a number and wait until an answer with that number is in the
 * list; pushed events are read from the same list. As news arrives in its own time, the tests poll
 * for it instead of looking once.
 */
import { once } from 'node:events'
import { createConnection } from 'node:net'
import { afterEach, describe, expect, it } from 'vitest'
import { WebSocket } from 'ws'
import { useSandbox } from '../testClient.ts'

const { address, call, tokenOf } = useSandbox()
const open: Person[] = []
// splice empties the list while handing out its entries, so the next test doesn't close these
// sockets again.
afterEach(() => {
  for (const { socket } of open.splice(0)) socket.close()
})

/**
 * Built as S, ffp_no, underscore, store_no: here F1 and S1.
 */
const storeTeam = 'SF1_S1'

/**
 * One shape for answers, which carry an id, and for pushed news, which carries an event. result is
 * typed as a list and a single message at once, because history gives the one and send the other.
 */
interface News {
  id?: number
  event?: string
  error?: string
  result?: { idClient: string; body: string }[] & { idClient: string }
  record?: { body?: string; type?: string; lastMsg?: { body: string; status: string } }
}

/** An account with its messaging connection, and what it has heard there. */
class Person {
  heard: News[] = []
  private count = 0

  private constructor(
    readonly token: string,
    readonly socket: WebSocket,
  ) {
    // Attached in the same turn in which the socket is created, so the first message can't be
    // missed.
    socket.on('message', (data) => this.heard.push(JSON.parse(String(data)) as News))
  }

  /**
   * The HTTP token buys a second pair of credentials for the socket. The person is listed before
   * the wait, so the socket is closed even if the login never comes.
   */
  static async signIn(username: string) {
    const token = await tokenOf(username)
    const { data: account } = await call<{ accid: string; token: string }>(
      'GET',
      '/finance/api/get_yx_token',
      undefined,
      token,
    )
    const person = new Person(token, connect(account.accid, account.token))
    open.push(person)
    await expect.poll(() => person.events()).toEqual(['logined'])
    return person
  }

  get = async <T>(path: string) => (await call<T>('GET', path, undefined, this.token)).data
  /**
   * Answers have no event and drop out. Being an arrow function, it keeps its person when handed
   * bare to expect.poll.
   */
  events = () => this.heard.filter(({ event }) => event).map(({ event }) => event)

  /**
   * The list is never cleared, so the number must be new for each call of this person. An error
   * comes back as part of the answer and doesn't throw.
   */
  async call(call: string, args: object) {
    const id = ++this.count
    this.socket.send(JSON.stringify({ id, call, args }))
    await expect.poll(() => this.heard.some((news) => news.id === id)).toBe(true)
    return this.heard.find((news) => news.id === id)!
  }

  say = (body: string, to = storeTeam) => this.call('send', { to, type: 'text', body })
}

/**
 * Replaces the first http alone, so https would rightly become wss.
 */
const connect = (account: string, token: string) =>
  new WebSocket(
    address(`/sandbox/messaging?${new URLSearchParams({ account, token })}`).replace('http', 'ws'),
  )

describe('team conversations', () => {
  it('bring a message to the others once, and count it until it is read', async () => {
    const [broker, manager] = [await Person.signIn('broker'), await Person.signIn('manager')]
    await broker.say('你好')
    // The exact list also proves that nothing came twice; the sender has had an answer, but no
    // event.
    await expect.poll(manager.events).toEqual(['logined', 'msg', 'updateSession'])
    expect(broker.events()).toEqual(['logined'])

    const unread = async () => (await manager.get<{ msg: number }>('/finance/api/getunread')).msg
    expect(await unread()).toBe(1)
    expect(await manager.get(`/finance/api/${storeTeam}/get_team_detail`)).toMatchObject({
      unread: 1,
      desc_message: '林晓峰:你好',
    })
    await manager.get(`/finance/api/${storeTeam}/read_team`)
    expect(await unread()).toBe(0)
  })

  it('page through the history without repeating the last known message', async () => {
    const broker = await Person.signIn('broker')
    for (const body of ['一', '二', '三']) await broker.say(body)
    const page = async (args: object) =>
      (await broker.call('history', { to: storeTeam, endTime: 0, limit: 2, ...args })).result!
    // An endTime of 0 starts from the newest message, so a limit of 2 gives 三 and 二.
    const newest = (await page({})) as unknown as { body: string; time: number; idServer: string }[]
    expect(newest.map(({ body }) => body)).toEqual(['三', '二'])
    // 二 is the last known message. The limit leaves room for two, so a repeated 二 would show up
    // beside 一.
    const { time: endTime, idServer: lastMsgId } = newest[1]!
    const rest = (await page({ endTime, lastMsgId })).map(({ body }) => body)
    expect(rest).toEqual(['一'])
  })

  it('let only the sender take a message back', async () => {
    const [broker, manager] = [await Person.signIn('broker'), await Person.signIn('manager')]
    const { idClient } = (await broker.say('说错了')).result!
    expect((await manager.call('recall', { idClient })).error).toBeTruthy()
    expect((await broker.call('recall', { idClient })).error).toBeUndefined()
    await expect.poll(() => manager.heard.at(-1)).toMatchObject({ record: { type: 'recallMsgTeam' } })
  })

  it('are closed to everybody else', async () => {
    const member = await Person.signIn('member')
    expect((await member.say('有人吗')).error).toBeTruthy()
    expect((await member.call('history', { to: storeTeam, endTime: 0, limit: 5 })).error).toBeTruthy()
    // Not a Person, as signIn would wait for a login that never comes; the server closes this
    // socket itself.
    const stranger = connect('a10001', 'guess')
    const code = await new Promise((resolve) => stranger.on('close', resolve))
    expect(code).toBe(4001)
  })

  it('outlive whatever is sent to them', async () => {
    const broker = await Person.signIn('broker')
    // Broken JSON, no object, a name that every object inherits, and missing arguments: the same
    // connection must still work afterwards.
    for (const sent of ['{', 'null', '{"call":"toString"}', '{"call":"send","args":null}'])
      broker.socket.send(sent)
    expect((await broker.say('还在')).error).toBeUndefined()
    // A message of 65 KiB costs the sender the connection, but not the server its life.
    broker.socket.send('x'.repeat(65 * 1024))
    await expect.poll(() => broker.socket.readyState).toBe(WebSocket.CLOSED)
    const { port } = new URL(address('/'))
    // Written by hand on a plain socket, because the target // is no address that a URL parser
    // accepts. The sign-in after it shows that the server is still up.
    const line = createConnection(Number(port), '127.0.0.1')
    line.write('GET // HTTP/1.1\r\nHost: x\r\nConnection: Upgrade\r\nUpgrade: websocket\r\n\r\n')
    await once(line, 'close')
    expect((await (await Person.signIn('broker')).say('还在')).error).toBeUndefined()
  })

  it('about a case are open to those who supervise it, and to no customer', async () => {
    const [manager, centre] = [await Person.signIn('manager'), await Person.signIn('centre')]
    type Row = { role_tid: string }
    const rows = await centre.get<Row[]>('/finance/api/my_customer_list?data_scope=all&per_page=99')
    // Cases without a team have an empty role_tid. Asking for more than one team keeps the loop
    // below from passing on nothing.
    const tids = rows.map(({ role_tid }) => role_tid).filter(Boolean)
    expect(tids.length).toBeGreaterThan(1)
    // Remembered so that the later check looks at news from after this point and ignores earlier
    // messages.
    const heard = manager.heard.length
    for (const tid of tids) {
      expect(await centre.get(`/finance/api/${tid}/get_team_detail`)).toMatchObject({ tid })
      expect(await manager.get(`/finance/api/${tid}/get_team_detail`)).toMatchObject({ tid })
    }
    expect((await centre.say('请尽快', tids[0])).error).toBeUndefined()
    await expect.poll(() => manager.heard.slice(heard).some(({ event }) => event === 'msg')).toBe(true)
    const member = await Person.signIn('member')
    // The set shrinks equal answers to one, so a single team that the member could open would make
    // it differ from null alone.
    const refused = await Promise.all(tids.map((tid) => member.get(`/finance/api/${tid}/get_team_detail`)))
    expect(new Set(refused)).toEqual(new Set([null]))
  })

  it("are the customer's own on one side and a customer conversation on the other", async () => {
    const [broker, member] = [await Person.signIn('broker'), await Person.signIn('member')]
    type Teams = { tid: string; work_no: string }[]
    const mine = await member.get<Teams>('/finance/api/get_teams?type=my')
    const customers = await broker.get<Teams>('/finance/api/get_teams?type=customer')
    // Without this, an empty list would pass the next check, since any list contains all of
    // nothing.
    expect(mine.length).toBeGreaterThan(0)
    expect(customers.map(({ tid }) => tid)).toEqual(expect.arrayContaining(mine.map(({ tid }) => tid)))
    expect(await member.get('/finance/api/get_teams?type=work')).toEqual([])
  })
})
