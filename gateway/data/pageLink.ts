/** A link to a page that operators wrote. */
export const link = (text: string, page: string) => ({ title: text, text, url: `/html/static-page/pages/${page}.html` })
