import account from '@/features/account/pages'
import affairs from '@/features/affairs/pages'
import approvals from '@/features/approvals/pages'
import checks from '@/features/checks/pages'
import companies from '@/features/companies/pages'
import contacts from '@/features/contacts/pages'
import contracts from '@/features/contracts/pages'
import customPages from '@/features/customPages/pages'
import documents from '@/features/documents/pages'
import hazards from '@/features/hazards/pages'
import help from '@/features/help/pages'
import home from '@/features/home/pages'
import inspections from '@/features/inspections/pages'
import messages from '@/features/messages/pages'
import notices from '@/features/notices/pages'
import patrols from '@/features/patrols/pages'
import pollution from '@/features/pollution/pages'
import projects from '@/features/projects/pages'
import ratings from '@/features/ratings/pages'
import risk from '@/features/risk/pages'
import signIn from '@/features/signIn/pages'
import snapshots from '@/features/snapshots/pages'
import workReports from '@/features/workReports/pages'
import pickers from '@/pickers/pages'

/** Every page of the app, the entry page first. */
export const routes = [
  ...[home, account, messages, contacts, help],
  ...[affairs, workReports, approvals, projects, documents, notices, customPages],
  ...[hazards, risk, checks, patrols, inspections, snapshots, pollution, companies, ratings],
  ...[contracts, signIn, pickers],
].flat()
