import { affairsToDo } from '../affairs/affairLists'
import { endpoints } from '../lib/api'

/** What waits for the caller, as the home tab shows it. */
export interface ToDo {
  /** 0 an affair to work on, 1 one to accept, 2 an application to approve. */
  ToDoType: number
  AffairId: string
  AffName: string
  Remark: string
  OtherData: Record<string, unknown>
}

export default endpoints('/uni/Home/', {
  GetToDoList: affairsToDo,
})
