import type { ToDo } from '@/features/home/records'
import { endpoints, type Call } from './api'

/** What waits for a person, the most pressing first. Each feature puts in its own function, under its name. */
export const toDos: Record<string, (call: Call) => ToDo[]> = {}

const isOwnWork = ({ ToDoType }: ToDo) => ToDoType === 0

export default endpoints('/uni/Home/', {
  /** What others wait for comes before the person's own work. */
  GetToDoList: (call) =>
    Object.values(toDos)
      .flatMap((find) => find(call))
      .sort((one, other) => Number(isOwnWork(one)) - Number(isOwnWork(other)))
      .slice(0, 20),
})
