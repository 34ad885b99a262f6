import { bottomOptions, materials, templateAvatar, templates, venues } from '../data/landingPages'
import { ago } from '../data/time'
import { type Fields, fail, family, forUser, paged } from '../family'
import { remember } from '../state'

const maxPageCount = 100

const fromTemplate = (id: number, templateId: number, name: string, days: number): Fields => {
  const { modules, templateType, cover } = templates.find((template) => template.id === templateId)!
  return {
    id,
    templateId,
    templateType,
    name,
    cover,
    avatarUrl: templateAvatar.imageUrl,
    modules,
    updateTime: ago({ days }),
  }
}
const saved = () =>
  remember('midPages', () => [
    fromTemplate(3, 2, '零食群福利', 0),
    fromTemplate(2, 3, '周末好物', 2),
    // This page was saved before pages had names.
    fromTemplate(1, 1, '', 9),
  ])
const find = (id: unknown) => saved().find((page) => page.id === Number(id))
const summary = ({ id, name, cover, updateTime }: Fields) => ({ id, name, cover, updateTime })

export default family({
  'POST /api/midPage/getTemplateList': forUser(() => ({
    templates: templates.map(({ id, name, title, cover }) => ({ id, name, title, cover })),
    maxPageCount,
    savedPageCount: saved().length,
  })),
  'POST /api/midPage/getEditorBootstrap': forUser(({ body }) => {
    const page = body.pageId ? (find(body.pageId) ?? fail(1004, '单页不存在')) : undefined
    const wanted = Number(page?.templateId ?? body.templateId ?? 1)
    const template = templates.find(({ id }) => id === wanted) ?? fail(1004, '模板不存在')
    const templateType = page?.templateType ?? template.templateType
    return {
      templateId: template.id,
      templateName: template.name,
      templateType,
      cover: page?.cover,
      pageId: page?.id,
      pageName: page?.name,
      chatAvatar: templateAvatar,
      avatarUrl: page?.avatarUrl,
      modules: (page ?? template).modules,
      materials,
      libItems: [],
      venues,
      bottomOptions: bottomOptions(templateType),
      maxPageCount,
      maxModuleCount: 50,
      savedPageCount: saved().length,
    }
  }),
  'POST /api/midPage/getMyPageList': forUser(({ body }) => {
    const name = String(body.queryParams?.name ?? '')
    const found = saved().filter((page) => page.name.includes(name))
    return paged(found.map(summary), body)
  }),
  'POST /api/midPage/getMyPage': forUser(({ body }) => find(body.id) ?? fail(1004, '单页不存在')),
  'POST /api/midPage/savePage': forUser(({ body: { pageId, ...fields } }) => {
    const known = pageId ? (find(pageId) ?? fail(1004, '单页不存在')) : undefined
    if (!known && saved().length >= maxPageCount) fail(1005, '单页数量已达上限')
    const id = known?.id ?? Math.max(0, ...saved().map((page) => page.id)) + 1
    const others = saved().filter((page) => page !== known)
    // The page that was saved last comes first.
    saved().splice(0, saved().length, { ...known, ...fields, id, updateTime: ago({}) }, ...others)
    return { id }
  }),
  'POST /api/midPage/deletePage': forUser(({ body }) => {
    const place = saved().findIndex((page) => page.id === Number(body.id))
    if (place >= 0) saved().splice(place, 1)
  }),
})
