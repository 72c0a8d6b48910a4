import type { ClassSetup } from "./classSetup.ts";
import { SETUP_PARAM } from "./setupParam.ts";
import { decodeSetup } from "./unpackSetup.ts";

/** Takes the setup out of the page's address, so that a reload or a shared address doesn't offer it again. */
export function readSetupParam(): ClassSetup | null {
  const address = new URL(location.href);
  const code = address.searchParams.get(SETUP_PARAM);
  if (code === null) return null;
  address.searchParams.delete(SETUP_PARAM);
  history.replaceState(history.state, "", address.pathname + address.search + address.hash);
  return decodeSetup(code);
}

/** Undefined until somebody has asked. */
let pending: ClassSetup | null | undefined;

/** The setup that the page was opened with, until the person has answered it. */
export function pendingClassSetup(): ClassSetup | null {
  if (pending === undefined) pending = readSetupParam();
  return pending;
}

/** The calculator page may be left and opened again; it asks only once. */
export function forgetClassSetup(): void {
  pending = null;
}
