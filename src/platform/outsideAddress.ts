/** What any text may lead to, whoever wrote it. An app opens only for a caller that names its scheme. */
const COMMON = ['https', 'http', 'mailto'];

/** The scheme of an address in lower case; nothing where there is none. */
export const schemeOf = (address: string): string | undefined =>
  /^([a-z][a-z\d+.-]*):/i.exec(address)?.[1]?.toLowerCase();

/** The address as it may be opened: without the blanks and control characters around it. Nothing unless it may be. */
export function outsideAddress(text: string, appSchemes: readonly string[] = []): string | undefined {
  // oxlint-disable-next-line no-control-regex
  const address = text.replace(/^[\u0000-\u0020]+|[\u0000-\u0020]+$/g, '');
  const scheme = schemeOf(address);
  return scheme && [...COMMON, ...appSchemes].includes(scheme) ? address : undefined;
}
