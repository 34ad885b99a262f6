import {
  Badge,
  Button,
  Cell,
  CellGroup,
  Empty,
  Field,
  Icon,
  Loading,
  NoticeBar,
  Overlay,
  Popup,
  PullRefresh,
  Swipe,
  SwipeItem,
  Tab,
  Tabs,
  Tag,
  Toast,
} from 'vant'
import { type App, defineAsyncComponent } from 'vue'
import { retry } from '@/base/retry'

/** The components that the frame and the first pages need immediately. */
const atStart = [
  Badge,
  Button,
  Cell,
  CellGroup,
  Empty,
  Field,
  Icon,
  Loading,
  NoticeBar,
  Overlay,
  Popup,
  PullRefresh,
  Swipe,
  SwipeItem,
  Tab,
  Tabs,
  Tag,
  Toast,
]

const loadRest = () => retry(() => import('./uiKitRest'))
type Rest = Awaited<ReturnType<typeof loadRest>>

/** The other components of the UI kit, a third of its size. They are loaded together, usually by `prepareUiKit`. */
const later = [
  'ActionBar',
  'ActionBarButton',
  'ActionBarIcon',
  'ActionSheet',
  'Area',
  'Calendar',
  'Cascader',
  'Checkbox',
  'CheckboxGroup',
  'Circle',
  'Col',
  'Collapse',
  'CollapseItem',
  'CountDown',
  'DatePicker',
  'Dialog',
  'Divider',
  'DropdownItem',
  'DropdownMenu',
  'FloatingPanel',
  'Form',
  'Grid',
  'GridItem',
  'Highlight',
  'Image',
  'ImagePreview',
  'IndexAnchor',
  'IndexBar',
  'List',
  'NavBar',
  'NumberKeyboard',
  'PasswordInput',
  'Picker',
  'PickerGroup',
  'Popover',
  'Progress',
  'Radio',
  'RadioGroup',
  'Rate',
  'Row',
  'Search',
  'ShareSheet',
  'Sidebar',
  'SidebarItem',
  'Signature',
  'Slider',
  'Space',
  'Step',
  'Stepper',
  'Steps',
  'Sticky',
  'SwipeCell',
  'Switch',
  'TextEllipsis',
  'TimePicker',
  'TreeSelect',
  'Uploader',
] as const satisfies (keyof Rest)[]

const tagOf = (name: string): string => `van${name.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`)}`

const laterComponents = later.map((name) => defineAsyncComponent(async () => (await loadRest())[name]))

export function registerUiKit(app: App): void {
  for (const component of atStart) app.component(component.name!, component)
  for (const [place, name] of later.entries()) app.component(tagOf(name), laterComponents[place]!)
}

/**
 * Loads the other components early, so that pages draw them immediately. If a component is loaded only when a page draws it, it appears one
 * frame late, even if its file is already there, and moves the content below it.
 */
export async function prepareUiKit(): Promise<void> {
  for (const component of laterComponents) await (component as unknown as { __asyncLoader(): Promise<unknown> }).__asyncLoader()
}
