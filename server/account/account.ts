/*
 * Answers the sample server's requests for signing in and out, resetting a password, adding a
 * member and sending feedback. Changed passwords and codes that were sent live in maps in memory,
 * so a restart brings back the common password. A reset takes two calls: the first sends a code
 * and returns its id, the second brings both back with the new password. Failures are thrown as
 * refusals with a message for the user.
 */
import { randomInt } from 'node:crypto'
import type { Version } from '@/features/home/records'
import { endSession, endpoints, open, refuse, startSession } from '../lib/api'
import { initialOf } from '../lib/names'
import { groups } from '../lib/organisation'
import { accounts, groupsOf, isManager, persons, personsChanged } from '../lib/persons'
import { codeUrl } from '../lib/samples'
import { idOf } from '../lib/store'

const defaultPassword = 'Tavenor123'
/**
 * An empty variable counts as not set.
 */
export const commonPassword = process.env.SAMPLE_PASSWORD || defaultPassword

/** The passwords that were changed, by person. */
const passwords = new Map<string, string>()

/** For the console at start. A password that somebody set is not shown. */
export const signInHint =
  `sample accounts: ${accounts.map(({ Account }) => Account).join(', ')}; ` +
  (commonPassword === defaultPassword ? `password: ${defaultPassword}` : 'password: as set in SAMPLE_PASSWORD')

/** By short name, mobile number or e-mail address. */
const findPerson = (loginName: string) =>
  groups
    .flatMap((group) => persons(group).all)
    .find(({ Account, Phone, Email }) => loginName && [Account, Phone, Email].includes(loginName))

/**
 * Needs a digit, a letter of either case and 8 characters: "short1" has only 6 and is refused, as
 * is a missing password.
 */
const checkNewPassword = (password = '') => {
  if (!/^(?=.*\d)(?=.*[a-z]).{8,}$/i.test(password)) throw refuse('密码由数字与字母组合，限8位或以上字符！')
}

/**
 * Codes by their id, each with the address it was sent to, until it is used.
 */
const codes = new Map<string, { to: string; code: string }>()
let sent = 0

/** The console stands in for SMS and e-mail. */
function sendCode(to: string) {
  const id = idOf('code', ++sent)
  // The upper bound is excluded, so the code runs from 100000 to 999999 and has six digits.
  const code = String(randomInt(100_000, 1_000_000))
  codes.set(id, { to, code })
  // The address comes from the request; as JSON a line break in it is escaped and the message
  // stays on one line.
  console.log(`code for ${JSON.stringify(to)}: ${code}`)
  return id
}

/** A code serves once. */
function checkCode(id: string, to: string, code: string) {
  const asked = codes.get(id)
  // An unknown id, another address and a wrong code get the same message. The code is kept then,
  // so a slip in typing can be corrected.
  if (!asked || asked.to !== to || asked.code !== code) throw refuse('验证码错误！')
  codes.delete(id)
}

const signOut = open((call) => {
  endSession(call.session)
  call.session = undefined
})

export default [
  endpoints('/uni/Login/', {
    CheckLogin: open((call) => {
      const { LoginName, Password } = call.params
      const person = findPerson(LoginName)
      // A password that was changed replaces the common one for that person. The message does not
      // tell an unknown account from a wrong password.
      if (!person || Password !== (passwords.get(person.PersonnelId) ?? commonPassword))
        throw refuse('账号或密码错误！')
      // The account named expired gets a session that ends after a minute; others pass no end.
      const until = person.Account === 'expired' ? Date.now() + 60_000 : undefined
      call.session = startSession({ person, group: groupsOf(person)[0]!, until })
      return { Token: call.session.token }
    }),
    Logout: signOut,

    GetVerificationCode: open(({ params }) => sendCode(params.Phone)),
    SaveApply: open(({ params }) =>
      checkCode(params.VerificationCodeId, params.SysManagerPhone, params.VerificationCode),
    ),
    GetResetPwdValidateCode: open(({ params }) => {
      if (!findPerson(params.LoginName)) throw refuse('账号不存在！')
      // The code is tied to the name as it was typed. Asked for by e-mail address, it does not
      // serve for the same person's mobile number.
      return sendCode(params.LoginName)
    }),
    ResetPwd: open(({ params }) => {
      // Must come before the code is checked, because that uses the code up.
      checkNewPassword(params.Password)
      checkCode(params.VerificationCodeId, params.LoginName, params.ValidateCode)
      passwords.set(findPerson(params.LoginName)!.PersonnelId, params.Password)
    }),

    /** There is never a newer version than the one that asks. */
    GetVersion: open(({ params: { AppVersion, AppVersionName } }): Version => ({
      AppVersion,
      AppVersionName,
      AppVersionUrl: '',
    })),
    GetAppQRCodeUrl: open(() => codeUrl()),
  }),
  endpoints('/and/Login/', { Logout: signOut }),
  endpoints('/and/Group/', {
    /** The mobile number becomes the new member's account. */
    AddPerson({ person, group, params: { LocationName, Phone, Password } }) {
      if (!isManager(person)) throw refuse('无权限添加成员！')
      if (!LocationName || !Phone) throw refuse('请输入成员姓名和手机号！')
      // The search covers all groups, so a number registered in another one is refused too.
      if (findPerson(Phone)) throw refuse('该手机号已经注册！')
      // Checked before the record is added, so that a refusal leaves no member behind.
      checkNewPassword(Password)
      const [top] = group.departments
      const added = persons(group).add({
        LocationName,
        Phone,
        Initial: initialOf(LocationName),
        AvatarUrl: '',
        Job: '',
        Email: '',
        GroupName: top!.Name,
        DepartmentId: top!.Id,
        Role: 'worker',
      })
      // The password is filed under the id that the new record was given, apart from the record
      // itself.
      passwords.set(added.PersonnelId, Password)
      personsChanged(group)
    },
  }),
  endpoints('/and/Personnel/', {
    // Feedback goes to the console only, with the number of photos rather than the photos.
    AddFeedBack({ params, files }) {
      if (!params.Content) throw refuse('请输入意见与反馈的内容！')
      console.log(`feedback with ${files.length} photos: ${JSON.stringify(params.Content)}`)
    },
  }),
]
