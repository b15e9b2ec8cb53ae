const phoneNumber = /^(((0\d{2,3}\d{7,8})|(0\d{2,3}-\d{7,8}))|(1[3456789][0-9]{9}))$/;

/** Whether it is a fixed-line number with its area code, or a mobile number. */
export function isPhoneNumber(text: string | null | undefined): boolean {
  return phoneNumber.test(text ?? '');
}
