/**
 * Rules for ids that the checks of guides and manuals share.
 */
export const idPattern = /^[a-z0-9]+(-[a-z0-9]+)*$/;

export const repeated = (names: readonly string[]): string[] =>
  names.filter((name, index) => names.indexOf(name) < index);
