/*
 * Runs one table of passwords through the three exported checks, which must agree on the first
 * broken rule.
 */
import {checkNewPassword, passworldMutiConditionValid, passworldValid} from './passwordRules';

// The lengths sit at the edges: 7 and 33 characters fail, 8 and 32 pass. Ä is no capital within
// A-Z, and - and . aren't among the accepted signs, but spaces count towards the length.
test.each([
  ['Abcde1!', 'auth_password_condition1', [false, true, true]],
  [`Ab1!${'x'.repeat(29)}`, 'auth_password_condition1', [false, true, true]],
  ['abcdef1!', 'auth_password_condition2', [true, false, true]],
  ['Äbcdef1!', 'auth_password_condition2', [true, false, true]],
  ['Abcdef12', 'auth_password_condition3', [true, true, false]],
  ['Abcdef1-.', 'auth_password_condition3', [true, true, false]],
  ['', 'auth_password_condition1', [false, false, false]],
  ['Ab 1!   ', null, [true, true, true]],
  [`Ab1!${'x'.repeat(28)}`, null, [true, true, true]],
])('the new password %j breaks %s first', (password, broken, states) => {
  expect(checkNewPassword(password)).toBe(broken);
  const [isValid, rules] = passworldMutiConditionValid(password);
  expect([isValid, rules.map(({isPass}) => isPass)]).toEqual([broken === null, states]);
  // With no broken rule, the message is an empty text.
  expect(passworldValid(password).errorMsg).toBe(rules.find(({isPass}) => !isPass)?.msg ?? '');
});
