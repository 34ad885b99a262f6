export interface LanAddress {
  ip: string
  port: number
}

const load = () => import('./plugin')

/** All tokens so far, including those that are no longer valid, because the server may still mention them. */
const tokens: string[] = []
let isLogged = false
/** Logs the server's messages, without the tokens in them. */
function log({ line }: { line: string }): void {
  const safe = tokens.reduce((text, token) => text.replaceAll(token, '…'), line)
  console.debug('LAN server:', safe)
}

/**
 * Starts the phone's own server, which the cloud billing service looks for in the local network. Rejects if the phone
 * can't run a server or isn't in a local network.
 */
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
    (reply) => reply.ip,
    () => '',
  )
  if (ip) return { ip, port }
  await stopLanServer()
  throw new Error('No address in a local network')
}

/** Sets the token that the server gives to the cloud billing service. An empty text removes it. */
export async function setLanToken(value: string): Promise<void> {
  if (value) tokens.push(value)
  const { LanServer } = await load()
  await LanServer.setTokenByJs({ value })
}

export async function stopLanServer(): Promise<void> {
  const { LanServer } = await load()
  await LanServer.stopServerByJs()
}
