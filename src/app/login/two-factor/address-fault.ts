export enum ConfirmationTypeEnum {
  EmailAddress = 0,
  PhoneNumber = 1,
}

const rules = {
  [ConfirmationTypeEnum.EmailAddress]: {
    pattern: /^([a-zA-Z0-9_\-.]+)@([a-zA-Z0-9_\-.]+)\.([a-zA-Z]{2,5})$/,
    missing: 'Account.EmailAddressRequired',
    invalid: 'Account.InvalidEmailAddress',
  },
  // Mobile numbers of mainland China: the server reaches no others.
  [ConfirmationTypeEnum.PhoneNumber]: {
    pattern: /^1[3456789][0-9]{9}$/,
    missing: 'Account.PhoneNumberRequired',
    invalid: 'Account.InvalidPhoneNumber',
  },
};

/** The key of what is wrong with the address; nothing when a code can be sent there. */
export function addressFault(type: ConfirmationTypeEnum, address: string): string | undefined {
  const { pattern, missing, invalid } = rules[type];
  if (!address) return missing;
  return pattern.test(address) ? undefined : invalid;
}
