const parse = JSON.parse;

/** Reads JSON; gives nothing for a text that isn't JSON. The text may hold secrets, so only its length is logged. */
export function newParse(text: string, reviver?: Parameters<typeof parse>[1]): any {
  try {
    return parse(text, reviver);
  } catch (error) {
    const {name} = error as Error;
    console.log(`JSON.parse: ${name} in a text of ${String(text).length} characters`);
    return undefined;
  }
}

/** From now on JSON.parse never throws. To be called once, before any component exists. */
export function installRuntimePatches(): void {
  JSON.parse = newParse;
}
