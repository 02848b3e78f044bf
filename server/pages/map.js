/** What the map pages share: the map, and the line to the app that shows them in a frame. */
import base from './base.js'

/** What every page does for the app. */
const common = { title: (text) => (document.title = text) }

/** What the app asks for: it calls `action` with the name of one of these functions and a value. */
export function hearApp(own) {
  const functions = { ...common, ...own }
  window.action = (name, value) => functions[name]?.(value)
}

export const tellApp = (method, data) => parent.postMessage([{ method, data }], '*')

const Grid = L.GridLayer.extend({
  createTile: () => Object.assign(document.createElement('div'), { className: 'grid' }),
})

export function createMap() {
  const map = L.map('map', { center: base.middle, zoom: 17, maxZoom: 19, zoomControl: false })
  map.attributionControl.setPrefix(false)
  L.control.zoom({ position: 'bottomright', zoomInTitle: '放大', zoomOutTitle: '缩小' }).addTo(map)
  if (base.tiles) L.tileLayer(base.tiles, { maxZoom: 19, attribution: base.credit }).addTo(map)
  else drawBuildings(map)
  return map
}

function drawBuildings(map) {
  new Grid().addTo(map)
  for (const { name, corners } of base.buildings) {
    L.rectangle(corners, { className: 'building', interactive: false })
      .bindTooltip(name, { permanent: true, direction: 'center', className: 'name' })
      .addTo(map)
  }
  const showNames = () => map.getContainer().classList.toggle('far', map.getZoom() < 17)
  map.on('zoomend', showNames)
}
