const env = import.meta.env

type Environment = 'dev' | 'test' | 'prd'

const environment = env.TAVENOR_ENV as Environment
const ofEnvironment = (addresses: Record<Environment, string>) => addresses[environment]

/** What a build fixes: the servers that it talks to, and addresses and a number outside the app. */
export const settings = {
  env: environment,
  qorvelUrl: ofEnvironment({ dev: env.TAVENOR_QORVEL_DEV, test: env.TAVENOR_QORVEL_TEST, prd: env.TAVENOR_QORVEL_PRD }),
  kxUrl: ofEnvironment({ dev: env.TAVENOR_KX_DEV, test: env.TAVENOR_KX_TEST, prd: env.TAVENOR_KX_PRD }),
  termsUrl: env.TAVENOR_TERMS_URL as string,
  privacyUrl: env.TAVENOR_PRIVACY_URL as string,
  mapUrl: env.TAVENOR_MAP_URL as string,
  /** The public file server, which has the maps of pollution sources. */
  filesUrl: env.TAVENOR_FILES_URL as string,
  pdfViewerUrl: env.TAVENOR_PDF_VIEWER_URL as string,
  hotline: env.TAVENOR_HOTLINE as string,
}

export const isPrdEnv = settings.env === 'prd'
