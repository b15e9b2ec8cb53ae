import { password } from '../data/users';

const json = (value: unknown) => ({ method: 'POST', headers: { 'Content-Type': 'application/json' }, body: JSON.stringify(value) });

/** Signs an account in without the app, and gives its tokens. */
export async function signIn(platformUrl: string, userName: string) {
  const answer = await fetch(
    `${platformUrl}/api/services/mobile/TokenAuth/Authenticate`,
    json({ userNameOrEmailAddressOrPhoneNumber: userName, password }),
  );
  return (await answer.json()).result as { accessToken: string; encryptedAccessToken: string; userId: number };
}

/** Asks one of the controls below `/sandbox/`. */
export function controlOf(url: string) {
  return async (name: string, input: unknown = {}) => {
    const answer = await fetch(`${url}/sandbox/${name}`, json(input));
    if (!answer.ok) throw new Error(await answer.text());
    return answer.json();
  };
}
