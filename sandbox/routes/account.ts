/*
 * Answers sign-in, registration, password resets, sign-out and the removal of an account, working
 * on the users in `world`. Codes that a user types in are compared with the one constant `code`,
 * so the routes that send codes have nothing to do. A reset takes two calls: the first puts a
 * random `resetCode` on the user and returns it, the second must bring it back. That code comes
 * either from a sign-in held at the `reset` gate or from the check of a verification code. Both
 * ways end in `setPassword`, which uses the code up.
 */
import { randomUUID } from 'node:crypto';
import type { Json } from '../../src/app/core/service-proxies/kit/record';
import type { AuthenticateModel, AuthenticateResultModel } from '../../src/app/core/service-proxies/platform/token-auth.service-proxy';
import { Refusal } from '../answer';
import { code, type User } from '../data/users';
import type { Call, OpenRoutes, Routes, Sent } from './kit/route';

/** Sign-in, sign-up, and what leads back to a lost account. */
export const openRoutes: OpenRoutes = {
  'TokenAuth/Authenticate': call => authenticate(call),
  'TokenAuth/SendTwoFactorAuthCode': () => undefined,
  'TokenAuth/SendTwoFactorConfirmationCode': () => undefined,
  'TokenAuth/SendSmsVerificationCode': () => undefined,

  'Profile/GetPasswordComplexitySetting': () => ({ setting: passwordRules }),
  'Account/ResetPassword': ({ world, body }) => {
    const { userId, resetCode, password } = body();
    const user = world.users.byId(userId);
    // The first half matters: without it, a user with no reset under way would match a request
    // that sends no code, as both would be undefined.
    if (!user?.resetCode || user.resetCode !== resetCode) throw new Refusal('The password reset code has expired.');
    setPassword(user, password);
    return { canLogin: true, userName: user.userName };
  },

  'UserResetPassword/CheckUserName': ({ world, query }) => world.users.byName(query.text('userName')) !== undefined,
  'UserResetPassword/CheckEmailPhoneExist': call => ({ validate: ownerOfContact(call) !== undefined }),
  'UserResetPassword/SendResetVerificationCode': call => {
    if (!ownerOfContact(call)) throw new Refusal('There is no such user.');
  },
  'UserResetPassword/CheckVerificationCodeIsValid': ({ world, body }) => {
    const { emailOrPhone, captcha } = body();
    const user = world.users.byLogin(emailOrPhone);
    if (!user || captcha !== code) return { validate: false };
    // A new code replaces the one before, so only the latest token can be used.
    user.resetCode = randomUUID();
    return { validate: true, token: user.resetCode };
  },
  'UserResetPassword/ResetPassword': call => {
    const { password, token } = call.body();
    // User name and contact are asked for again, so a token only works together with the account
    // it was issued for.
    const user = ownerOfContact(call);
    if (!user?.resetCode || user.resetCode !== token) throw new Refusal('The verification has expired.');
    setPassword(user, password);
  },

  'UserRegistration/SendSmsVerificationCode': () => undefined,
  'UserRegistration/SendEmailVerificationCode': () => undefined,
  'UserRegistration/RegisterUser': ({ world, body }) => {
    const input = body();
    if (input.verificationCode !== code) throw new Refusal('Wrong verification code.');
    if (world.users.byName(input.userName)) throw new Refusal(`The user name ${input.userName} is taken.`);
    // All checks come before `add`, so a refused registration leaves no user behind. `setPassword`
    // isn't used here because there is no old password to compare with.
    checkPassword(input.password);
    const { userName, name, password, emailAddress = '', phoneNumber = '' } = input;
    world.users.add({ userName, name, surname: '', password, emailAddress, phoneNumber });
    return { isNeedReview: false };
  },
};

export const routes: Routes = {
  'Account/UserSignOut': ({ signIns, user }) => signIns.end(user),
  'UserRegistration/UnRegisterUser': ({ world, user, signIns, body }) => {
    // A wrong password is a normal answer with a flag here, not a `Refusal` as elsewhere.
    if (body().password !== user.password) return { result: 'Wrong password.', isUserUnRegistered: false };
    world.users.remove(user);
    signIns.end(user);
    return { result: 'Your account has been removed.', isUserUnRegistered: true };
  },
};

/**
 * Sign-in may take several calls. Each one must carry the login and password again, and ends at
 * the first gate that isn't satisfied yet; only a call that passes them all starts a session.
 */
function authenticate({ world, signIns, body }: Call<Json<AuthenticateModel>>): Sent<AuthenticateResultModel> {
  const attempt = body();
  const user = world.users.byLogin(attempt.userNameOrEmailAddressOrPhoneNumber);
  if (!user || user.password !== attempt.password) throw new Refusal('Login failed', { details: 'Invalid user name or password' });
  const { id: userId, emailAddress, phoneNumber } = user;

  // This gate can't be passed here. It goes away when `setPassword` succeeds, and the user then
  // signs in anew.
  if (user.gate === 'reset') {
    user.resetCode = randomUUID();
    return { shouldResetPassword: true, passwordResetCode: user.resetCode, userId };
  }
  if (user.gate === 'confirm') {
    // The first call only learns that a contact must be confirmed. The next one sets
    // `requestFromConfirmation` and has to bring the code.
    if (!attempt.requestFromConfirmation) return { requiresTwoFactorConfirmation: true, userId, emailAddress, phoneNumber };
    if (attempt.twoFactorConfirmationCode !== code) throw new Refusal('Wrong verification code.');
    // Type 1 confirms a phone number, any other value an email address. Without a new contact the
    // stored one stays.
    if (attempt.confirmationType === 1) user.phoneNumber = attempt.emailOrPhone ?? phoneNumber;
    else user.emailAddress = attempt.emailOrPhone ?? emailAddress;
    // Confirming is needed once. The gate is gone from here on, so the same call goes on to start
    // the session.
    delete user.gate;
  }
  // This gate stays on the user, so the code is asked for at every sign-in. No code yet leads to
  // the question below, a wrong one to a refusal.
  if (user.gate === 'code' && attempt.twoFactorVerificationCode !== code) {
    if (attempt.twoFactorVerificationCode) throw new Refusal('Wrong verification code.');
    return {
      requiresTwoFactorVerification: true,
      loginConfirmationType: 2,
      twoFactorAuthProviders: ['Email'],
      userId,
      emailAddress,
      phoneNumber,
    };
  }
  return signIns.start(user);
}

/**
 * Name and contact must lead to the very same user object. An unknown name, or a contact that
 * belongs to somebody else, gives undefined.
 */
function ownerOfContact({ world, body }: Call<{ userName: string; emailOrPhone: string }>) {
  const { userName, emailOrPhone } = body();
  const user = world.users.byName(userName);
  return user && world.users.byLogin(emailOrPhone) === user ? user : undefined;
}

const passwordRules = {
  requireDigit: true,
  requireLowercase: true,
  requireNonAlphanumeric: true,
  requireUppercase: true,
  requiredLength: 8,
};

/**
 * The patterns don't read the `require...` flags of `passwordRules`, only the length is shared, so
 * a changed flag needs a changed pattern too. "Abcdef1!" passes with its 8 characters; "Abcdefg1"
 * fails for want of a special one.
 */
function checkPassword(password: string) {
  const kinds = [/\d/, /[a-z]/, /[A-Z]/, /[^a-zA-Z\d]/];
  if (password.length < passwordRules.requiredLength || !kinds.every(kind => kind.test(password))) {
    throw new Refusal('The password does not meet the rules.');
  }
}

/**
 * Both checks throw before anything is written, so after a refused password the reset code still
 * works for another try. Only the `reset` gate is lifted; a user at another gate still has to pass
 * that one.
 */
function setPassword(user: User, password: string) {
  checkPassword(password);
  if (password === user.password) throw new Refusal('The new password must differ from the old one.');
  user.password = password;
  delete user.resetCode;
  if (user.gate === 'reset') delete user.gate;
}
