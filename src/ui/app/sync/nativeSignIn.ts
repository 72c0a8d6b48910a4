/*
 * Gets an Apple or Google credential from the native shell through one Capacitor plugin proxy and
 * hands it back unused, since the caller signs in with it; signing out of the shell goes through
 * the same proxy.
 */
import { registerPlugin } from "@capacitor/core";
import type { SyncProvider } from "./syncBackend.ts";

export interface NativeCredential {
  readonly idToken?: string;
  readonly accessToken?: string;
  readonly nonce?: string;
}

interface SignInOptions {
  /** The page signs in with the credential itself; the shell only asks the person for it. */
  readonly skipNativeAuth: true;
}

interface SignInPlugin {
  signInWithApple(options: SignInOptions): Promise<{ readonly credential: NativeCredential | null }>;
  signInWithGoogle(options: SignInOptions): Promise<{ readonly credential: NativeCredential | null }>;
  signOut(): Promise<void>;
}

const plugin = registerPlugin<SignInPlugin>("FirebaseAuthentication");

/**
 * Null from the plugin is passed on as null, and a rejected plugin call rejects here too.
 */
export async function askForCredential(provider: SyncProvider): Promise<NativeCredential | null> {
  const options = { skipNativeAuth: true } as const;
  const answer = await (provider === "apple"
    ? plugin.signInWithApple(options)
    : plugin.signInWithGoogle(options));
  return answer.credential;
}

export async function signOutOfShell(): Promise<void> {
  await plugin.signOut();
}
