/** A page isn't installed from a package. */
export const getAppMetaData = async (_name: string): Promise<string | null> => null;

export const canInstallPackages = (): boolean => false;
