/** Whether the server no longer serves this major version. A version without a number is never refused. */
export function isUpdateRequired(appVersion: string, lowestMajor: number | null): boolean {
  const major = parseInt(appVersion.split('.')[0], 10) || 0;
  return major !== 0 && lowestMajor !== null && major < lowestMajor;
}
