import type { ServerNode } from '@/core/treeTranslator'

export interface TemplateFile {
  FileId: string
  FileName: string
  FileSize: number
  CreateDate: string
  CreatePerson: { LocationName: string }
}

/** What a template says of one of its items. */
interface Explained {
  Remark?: string | null
  Files?: TemplateFile[] | null
}

export interface ExplainedTemplate {
  TemplateName: string
  Files?: TemplateFile[] | null
  Items2?: ServerNode<Explained>[] | null
}

/** Some items of a template, by themselves. */
export interface ExplainedItems {
  TemplateName: string
  Items?: (Explained & { TemplateItemId: string; ItemName: string })[]
}

/** An item as it is read, with its number before its name. */
export interface ExplainedItem extends Explained {
  id: string
  name: string
}

/** All items of a tree, each before those below it and numbered like "2、1、". */
export const numberItems = (nodes?: ServerNode<Explained>[] | null, above = ''): ExplainedItem[] =>
  (nodes ?? []).flatMap(({ Id, Name, ItemData, Childs }, place) => {
    const number = `${above}${place + 1}、`
    return [{ ...ItemData, id: Id, name: number + Name }, ...numberItems(Childs, number)]
  })

/** The items whose name or remark holds the text. */
export const searchItems = (items: ExplainedItem[], text: string) =>
  items.filter(({ name, Remark }) => name.includes(text) || Remark?.includes(text))
