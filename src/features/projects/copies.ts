import type { PersonReference } from '@/components/forms/pick'

/**
 * Whom a project is copied to once its department has changed: the new managers come, and those go whom the last choice
 * had `brought`. That set of ids is brought up to date; whoever was in the list before belongs to nobody's choice.
 */
export function replaceManagers(copies: PersonReference[], brought: Set<string>, managers: PersonReference[]) {
  const kept = copies.filter(({ PersonnelId }) => !brought.has(PersonnelId))
  const known = new Set(kept.map(({ PersonnelId }) => PersonnelId))
  const added = managers.filter(({ PersonnelId }) => !known.has(PersonnelId))
  brought.clear()
  for (const { PersonnelId } of added) brought.add(PersonnelId)
  return [...kept, ...added]
}
