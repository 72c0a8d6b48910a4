/** Holds a class setup in the page's address. */
export const SETUP_PARAM = "setup";

/** Whether the page was opened by a teacher's link. Asking costs nothing; reading the link takes more code. */
export function hasSetupParam(): boolean {
  return new URLSearchParams(location.search).has(SETUP_PARAM);
}
