export interface LanAddress {
  ip: string
  port: number
}

const load = () => import('./plugin')

/** Also those that no longer count: the server may still speak of them. */
const tokens: string[] = []
let isLogged = false
/** Nobody may read a token, whatever the server says of itself. */
function log({ line }: { line: string }): void {
  const safe = tokens.reduce((text, token) => text.replaceAll(token, '…'), line)
  console.debug('LAN server:', safe)
}

/** Starts the phone's own small server, which the service's check looks for. Fails where the phone can't serve, or has no local network. */
export async function startLanServer(): Promise<LanAddress> {
  const { LanServer } = await load()
  if (!isLogged) {
    isLogged = true
    LanServer.addListener('log', log).catch(() => {
      isLogged = false
    })
  }
  const port = Number((await LanServer.startServerByJs({ minPort: 8050, maxPort: 8100 })).port)
  if (!(port > 0)) throw new Error('No free port')
  const ip = await LanServer.getLanIPByJs().then(
    (answer) => answer.ip,
    () => '',
  )
  if (ip) return { ip, port }
  await stopLanServer()
  throw new Error('No address in a local network')
}

/** What the server tells the service's check; the empty text takes it back. */
export async function setLanToken(value: string): Promise<void> {
  if (value) tokens.push(value)
  await (await load()).LanServer.setTokenByJs({ value })
}

export async function stopLanServer(): Promise<void> {
  await (await load()).LanServer.stopServerByJs()
}
