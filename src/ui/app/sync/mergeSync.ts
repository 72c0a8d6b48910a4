import type { SavedForm } from "../../../machines/contract.ts";
import { type AddedWork, joinSaved } from "../../../machines/joinedWork.ts";
import { conditionOf } from "../../../machines/savedWork.ts";
import type { StoredItem } from "./syncBackend.ts";
import { syncHash } from "./syncHash.ts";

/** The document store takes no larger items, so these stay on their device. */
const longestBlob = 600_000;

export interface SyncRecord extends StoredItem {
  readonly id: string;
}

export interface SentRecord extends SyncRecord {
  /** The hash of the cloud's copy that this one follows; null when the cloud has none. */
  readonly replaces: string | null;
}

export interface Agreement {
  readonly hash: string;
  readonly updatedAt: number;
}

/** By item: the content that this device and the cloud last agreed on. */
export type SyncMeta = Readonly<Record<string, Agreement>>;

export interface SyncPlan {
  readonly push: readonly SentRecord[];
  /** An item that was merged may be in both lists. */
  readonly pull: readonly SyncRecord[];
  readonly meta: SyncMeta;
}

/** What else this device knows, by item. */
export interface LocalKnowledge {
  /** When items got their present content, as far as this device noticed. */
  readonly changedAt?: Readonly<Record<string, number>>;
  /** The texts behind the hashes of `SyncMeta`, as far as there was room for them. */
  readonly bases?: Readonly<Record<string, string>>;
  /** How to merge an item. One without a form stays as it is when the cloud's copy has changed. */
  readonly forms?: Readonly<Record<string, SavedForm>>;
  /** The text of a new calculator, with which a first sync compares. */
  readonly fresh?: Readonly<Record<string, string>>;
  /** Earlier own texts that may have reached the cloud, since no answer came to their write. */
  readonly sent?: Readonly<Record<string, readonly StoredItem[]>>;
  /** Another person's work, to which the account's owner may have added since. */
  readonly added?: Readonly<Record<string, AddedWork>>;
}

interface ItemSides {
  readonly blob: string;
  readonly time: number;
  readonly theirs: StoredItem;
  readonly agreed: Agreement | undefined;
  readonly base: string;
  readonly sent: readonly string[];
  readonly added: AddedWork | undefined;
  readonly form: SavedForm | undefined;
}

/** The content that this device and the cloud should both have; null to leave them as they are. */
function mergeItem({ blob, time, theirs, agreed, base, sent, added, form }: ItemSides): StoredItem | null {
  const [hash, theirHash] = [syncHash(blob), syncHash(theirs.blob)];
  const latest = Math.max(time, theirs.updatedAt, 0);
  if (hash === theirHash) return { blob, updatedAt: latest };
  if (sent.includes(theirs.blob)) return { blob, updatedAt: latest };
  if (theirHash === agreed?.hash) return { blob, updatedAt: time };
  // A newer version of the application has written one of them, or it is damaged: nothing may replace it.
  if (!form || [blob, theirs.blob].some((text) => conditionOf(form, text) !== "readable")) return null;
  if (hash === agreed?.hash && sent.length === 0) return theirs;
  const isOwnNewer = time >= theirs.updatedAt;
  const joined = joinSaved(form, { own: blob, theirs: theirs.blob, isOwnNewer, base, sent, added });
  return { blob: joined, updatedAt: latest };
}

/** Compares every item with the cloud's. Without remote records it only sends what changed here. */
export function mergeSync(
  local: Readonly<Record<string, string>>,
  meta: SyncMeta,
  remote: Readonly<Record<string, StoredItem>> | null,
  now: number,
  { changedAt = {}, bases = {}, forms = {}, fresh = {}, sent = {}, added = {} }: LocalKnowledge = {},
): SyncPlan {
  const push: SentRecord[] = [];
  const pull: SyncRecord[] = [];
  const merged: Record<string, Agreement> = { ...meta };

  for (const id of new Set([...Object.keys(local), ...Object.keys(remote ?? {})])) {
    const blob = local[id];
    const theirs = remote?.[id];
    const agreed = meta[id];
    // Whatever follows a write has no earlier time: an older copy shows that the write hasn't arrived.
    const arrived = (sent[id] ?? []).filter((item) => theirs && theirs.updatedAt >= item.updatedAt);
    const isUnsure = arrived.length > 0;
    const time = blob === undefined ? 0 : localTime(syncHash(blob), isUnsure, agreed, changedAt[id], now);

    let result: StoredItem | null | undefined;
    if (blob === undefined) result = theirs;
    else if (theirs) {
      const base = bases[id] ?? fresh[id] ?? "{}";
      const known = { sent: arrived.map((item) => item.blob), added: added[id] };
      result = mergeItem({ blob, time, theirs, agreed, base, ...known, form: forms[id] });
    }
    // Another person's work comes before everything that the account's owner has made.
    else if (remote) result = { blob, updatedAt: time || (id in added ? 1 : now) };
    else result = time > 0 && agreed?.hash !== syncHash(blob) ? { blob, updatedAt: time } : null;
    if (!result || Math.max(blob?.length ?? 0, result.blob.length) > longestBlob) continue;

    merged[id] = { hash: syncHash(result.blob), updatedAt: result.updatedAt };
    const replaces = remote ? theirs && syncHash(theirs.blob) : agreed?.hash;
    if (result.blob !== theirs?.blob) push.push({ id, ...result, replaces: replaces ?? null });
    if (result.blob !== blob) pull.push({ id, blob: result.blob, updatedAt: result.updatedAt });
  }
  return { push, pull, meta: merged };
}

/** Zero for what was here before sync began: it has no known time and gives way to the person's other devices. */
function localTime(
  hash: string,
  isUnsure: boolean,
  agreed: Agreement | undefined,
  changedAt: number | undefined,
  now: number,
): number {
  if (!agreed) return changedAt ?? 0;
  // After a write without an answer the agreed text may be a change that was taken back.
  if (agreed.hash === hash && !isUnsure) return agreed.updatedAt;
  // A change follows what it changed, even where this device's clock is behind the one that wrote that.
  return Math.max(changedAt ?? now, agreed.updatedAt + 1);
}
