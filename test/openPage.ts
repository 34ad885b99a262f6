import { mount } from '@vue/test-utils'
import { expect, vi } from 'vitest'
import { nav, type PagePath, pageStack } from '@/router'
import PageHost from '@/router/page-host.vue'
import type { QueryInput } from '@/router/types'

/** Opens a page from its file as the app does, with its frame and its hooks. Answers the whole screen. */
export async function openPage(path: PagePath, query?: QueryInput) {
  await nav.relaunch(path, query)
  const screen = mount(PageHost, { props: { stack: pageStack }, attachTo: document.body })
  // The first test of a file waits until the page and all its parts are read.
  await vi.waitFor(() => expect(pageStack.top()?.mounted).toBe(true), 15_000)
  return screen
}
