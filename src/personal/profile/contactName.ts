import {textOr} from '../../i18n/lookup';

/** The name of a kind of contact; one that the app doesn't know goes by the service's word. */
export const contactName = (kind: string): string => textOr(`my_contectType_${kind}`, kind);
