/** A part of a flow: what pollutes, what treats that, or where it leaves. Names the parts beside it that it is joined to. */
export interface FlowPoint {
  Id: string
  Name: string
  Flag: number
  Froms: string[]
  Tos: string[]
}

export interface Flow {
  Points1: FlowPoint[]
  Points2: FlowPoint[]
  Points3: FlowPoint[]
}

/** Heights are counted as on a phone 375 wide. */
const boxHeight = 80
const unitHeight = boxHeight + 10

type Tops = Map<string, number>

/** A part that is named but missing pulls towards the top. Not a number where none is named. */
const mean = (ids: string[], tops: Tops) => ids.reduce((sum, id) => sum + (tops.get(id) ?? 0), 0) / ids.length

/** The points in the order of their means; one without a mean keeps its place. */
function order(points: FlowPoint[], meanOf: (point: FlowPoint) => number) {
  const means = new Map(points.map((point) => [point, meanOf(point)]))
  const isFree = (point: FlowPoint) => !Number.isNaN(means.get(point))
  const sorted = points.filter(isFree).sort((one, other) => means.get(one)! - means.get(other)!)
  return points.map((point) => (isFree(point) ? sorted.shift()! : point))
}

/**
 * Places the parts in three columns of one height, so that those that are joined stand close to each other. Every link
 * goes from a height at the left to one at the right, first between the first two columns, then between the others.
 */
export function layOut({ Points1, Points2, Points3 }: Flow) {
  const most = Math.max(Points1.length, Points2.length, Points3.length)
  const height = most * unitHeight

  function slotsOf({ length }: FlowPoint[]) {
    const slot = height / length
    return { slot, base: length < most ? (slot - boxHeight) / 2 : 0 }
  }
  function spread(points: FlowPoint[]) {
    const { slot, base } = slotsOf(points)
    return points.map((point, place) => ({ point, top: base + place * slot }))
  }
  type Column = ReturnType<typeof spread>
  const topsOf = (column: Column): Tops => new Map(column.map(({ point, top }) => [point.Id, top]))

  // the first column stands for now as the second one asks for it
  const sources = new Map(Points1.map((point) => [point.Id, point]))
  const asked: Tops = new Map()
  const { slot, base } = slotsOf(Points1)
  let next = base
  function ask({ Froms }: FlowPoint) {
    const known = Froms.flatMap((id) => sources.get(id) ?? [])
    for (const { Id } of known.sort((one, other) => one.Tos.length - other.Tos.length)) {
      if (!asked.has(Id)) asked.set(Id, next)
      next += slot
    }
    return mean(Froms, asked)
  }

  const middle = spread(order(Points2, ask))
  const tops = topsOf(middle)
  const left = spread(order(Points1, ({ Tos }) => mean(Tos, tops)))
  const right = spread(order(Points3, ({ Froms }) => mean(Froms, tops)))

  function link(from: Column, to: Column) {
    const tops = topsOf(to)
    const ends = ({ Tos }: FlowPoint) => Tos.flatMap((id) => tops.get(id) ?? [])
    return from.flatMap(({ point, top }) =>
      ends(point).map((end): [number, number] => [top + boxHeight / 2, end + boxHeight / 2]),
    )
  }
  return { height: height + 100, columns: [left, middle, right], links: [link(left, middle), link(middle, right)] }
}
