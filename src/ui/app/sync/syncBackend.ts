import { syncHash } from "./syncHash.ts";

/** How to reach the cloud service: its own settings by name. */
export type SyncConfig = Readonly<Record<string, string>>;

export type SyncProvider = "apple" | "google";

export interface SyncUser {
  readonly uid: string;
  readonly name: string | null;
}

export type SignInFailure =
  "unavailable" | "age" | "cancelled" | "not-enabled" | "domain" | "retry" | "storage" | "error";

export type SignInResult =
  { readonly ok: true; readonly user: SyncUser } | { readonly ok: false; readonly reason: SignInFailure };

/** One item's content and the time in milliseconds at which a person made it. */
export interface StoredItem {
  readonly blob: string;
  readonly updatedAt: number;
}

/** What stands for one copy of an item. The time tells it from an earlier one with the same content. */
export interface Agreement {
  readonly hash: string;
  readonly updatedAt: number;
}

export const isSameAgreement = (a: Agreement | null | undefined, b: Agreement | null | undefined): boolean =>
  a?.hash === b?.hash && a?.updatedAt === b?.updatedAt;

/**
 * What has become of a write: the cloud has the text, or it holds something else than expected, or it will never take
 * this text, or nothing has left the device. A write that fails in another way may still arrive.
 */
export type WriteAnswer = "stored" | "outdated" | "refused" | "unsent";

/** What sync needs of a cloud service with accounts and a document store. */
export interface SyncBackend {
  init(config: SyncConfig): void;
  /** Calls back at every change of the signed-in user; returns the unsubscribe function. */
  onUser(callback: (user: SyncUser | null) => void): () => void;
  signIn(provider: SyncProvider): Promise<SignInResult>;
  signOut(): Promise<void>;
  fetchAll(uid: string): Promise<Readonly<Record<string, StoredItem>>>;
  /**
   * Stores one item if the cloud still holds the given copy, or none for null. The service itself has to
   * decide this, since a write can arrive long after another device has gone on working.
   */
  write(uid: string, id: string, item: StoredItem, replaces: Agreement | null): Promise<WriteAnswer>;
}

/** Whether a write may replace what the cloud holds. An earlier try of the same write may have arrived already. */
export function mayReplace(stored: StoredItem | null, blob: string, replaces: Agreement | null): boolean {
  const copy = stored && { hash: syncHash(stored.blob), updatedAt: stored.updatedAt };
  return isSameAgreement(copy, replaces) || copy?.hash === syncHash(blob);
}
