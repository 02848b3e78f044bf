/** How a status reads at a glance. */
export type Tone = 'accent' | 'success' | 'warning' | 'danger' | 'muted'
