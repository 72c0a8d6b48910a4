import type { SignInFailure } from "./syncBackend.ts";

const failures: Readonly<Record<string, SignInFailure>> = {
  "auth/popup-closed-by-user": "cancelled",
  "auth/cancelled-popup-request": "cancelled",
  "auth/operation-not-allowed": "not-enabled",
  "auth/unauthorized-domain": "domain",
  "auth/missing-or-invalid-nonce": "retry",
  "auth/invalid-credential": "retry",
};

/** Why a sign-in failed, from the error of the cloud service or of the native shell. */
export function signInFailure(error: unknown): SignInFailure {
  const { code, message } = (error ?? {}) as { readonly code?: unknown; readonly message?: unknown };
  if (/cancel/i.test(String(message))) return "cancelled";
  return (Object.hasOwn(failures, String(code)) && failures[String(code)]) || "error";
}
