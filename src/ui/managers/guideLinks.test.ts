/*
 * Checks that a guide address from the app's common state is used when it is a web link, and that
 * a script, empty or absent address gives way to the built-in page.
 */
import {fillAppRegistry} from '../../app/fillAppRegistry';
import {NIM_APPMODEL} from '../../core/registry';
import {CommonManager} from './CommonManager';

test.each([
  ['https://docs.example/faq', 'https://docs.example/faq'],
  ['javascript:alert(1)', undefined],
  ['', undefined],
  [undefined, undefined],
])('the service names %j as a guide: %j opens, or else the built-in page', (given, opened) => {
  fillAppRegistry();
  // With no addresses given, the lookup yields the built-in page to compare with.
  NIM_APPMODEL.CommonState.docUrlEn = {};
  const builtIn = CommonManager.instance.guideDocs('frequently');
  expect(builtIn).toMatch(/^https?:/);
  NIM_APPMODEL.CommonState.docUrlEn = {frequently: given as string};
  expect(CommonManager.instance.guideDocs('frequently')).toBe(opened ?? builtIn);
});
