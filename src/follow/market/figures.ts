/** A contact as others may see it. */
export const gethowSafeEmailStr = (contact: string): string =>
  contact && `${contact.slice(0, 3)}***@**${contact.slice(-4)}`;
