/*
 * Runs one table of cases through addressFault, with the expected key or undefined as the last
 * entry of a row. The rows probe the edges: nothing typed, ten letters or a digit after the last
 * dot, a leading space, a twelfth digit.
 */
import { expect, test } from 'vitest';
import { addressFault, ConfirmationTypeEnum } from './address-fault';

const { EmailAddress, PhoneNumber } = ConfirmationTypeEnum;

test.each([
  [EmailAddress, '', 'Account.EmailAddressRequired'],
  [EmailAddress, 'wei_lin-1.a@mail.example.com', undefined],
  [EmailAddress, 'wei@example.technology', 'Account.InvalidEmailAddress'],
  [EmailAddress, 'wei@example.c0m', 'Account.InvalidEmailAddress'],
  [EmailAddress, ' wei@example.com', 'Account.InvalidEmailAddress'],
  [PhoneNumber, '', 'Account.PhoneNumberRequired'],
  [PhoneNumber, '13800000004', undefined],
  [PhoneNumber, '12800000004', 'Account.InvalidPhoneNumber'],
  [PhoneNumber, '138000000041', 'Account.InvalidPhoneNumber'],
])('of kind %j, %j is told as %j', (type, address, fault) => expect(addressFault(type, address)).toBe(fault));
