/** How to reach the cloud service: its own settings by name. */
export type SyncConfig = Readonly<Record<string, string>>;

export type SyncProvider = "apple" | "google";

export interface SyncUser {
  readonly uid: string;
  readonly name: string | null;
}

export type SignInFailure =
  "unavailable" | "age" | "cancelled" | "not-enabled" | "domain" | "retry" | "error";

export type SignInResult =
  { readonly ok: true; readonly user: SyncUser } | { readonly ok: false; readonly reason: SignInFailure };

/** One item's content and the time in milliseconds at which a person made it. */
export interface StoredItem {
  readonly blob: string;
  readonly updatedAt: number;
}

/** What sync needs of a cloud service with accounts and a document store. */
export interface SyncBackend {
  init(config: SyncConfig): void;
  /** Calls back at every change of the signed-in user; returns the unsubscribe function. */
  onUser(callback: (user: SyncUser | null) => void): () => void;
  signIn(provider: SyncProvider): Promise<SignInResult>;
  signOut(): Promise<void>;
  fetchAll(uid: string): Promise<Readonly<Record<string, StoredItem>>>;
  /**
   * Stores one item, unless the stored copy is newer: then that stays. The service itself has to decide this, since
   * a write can arrive long after another device has gone on working.
   */
  write(uid: string, id: string, item: StoredItem): Promise<void>;
}
