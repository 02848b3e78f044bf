/** What both maps of pollution sources share: a source on the map, with what can be opened of it. */
import { tellApp } from '../../map.js'

const outlets = { WastegasEmissionsFormId: 'toformgas', WastewaterEmissionsFormId: 'toformwater' }

/** A tap on the source shows these entries, each a text and what it tells the app. */
export function mark({ center, forms, overlays }, name, entries) {
  const place = [center.lat, center.lng]
  const links = (forms ?? []).map((form) => {
    const key = Object.keys(outlets).find((key) => form[key])
    return [form.Name, outlets[key], { [key]: form[key] }]
  })
  const list = document.createElement('div')
  list.append(name)
  for (const [text, method, extendData] of [...entries, ...links]) {
    const button = document.createElement('button')
    button.textContent = text
    button.onclick = () => tellApp(method, { extendData })
    list.append(button)
  }
  const dot = L.circleMarker(place, { radius: 12, color: '#fff', fillColor: '#1668dc', fillOpacity: 1 })
  const parts = [
    dot.bindTooltip(name, { permanent: true, direction: 'bottom', offset: [0, 8], className: 'name source' }),
  ]
  for (const { radius } of overlays ?? []) parts.unshift(L.circle(place, { radius, color: '#1668dc', weight: 1 }))
  return L.featureGroup(parts).bindPopup(list, { maxHeight: 260 })
}
