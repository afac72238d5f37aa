/** A phone runs the app once, so nobody else writes what it stores. */
export const hasOtherTabs = false as boolean;
export function tellOtherTabs(): void {}
export function watchOtherTabs(_listener: () => void): void {}
export function noteSignIn(_person: string): void {}
export const notedSignIn = (): string | null => null;
