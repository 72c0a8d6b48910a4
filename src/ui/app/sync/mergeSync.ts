import type { SavedForm } from "../../../machines/contract.ts";
import { type AddedWork, joinSaved } from "../../../machines/joinedWork.ts";
import { conditionOf, mergeSaved } from "../../../machines/savedWork.ts";
import type { Agreement, StoredItem } from "./syncBackend.ts";
import { syncHash } from "./syncHash.ts";

/** The document store takes no larger items, so these stay on their device. */
const longestBlob = 600_000;
export const isTooLong = (blob = ""): boolean => blob.length > longestBlob;

export interface SyncRecord extends StoredItem {
  readonly id: string;
}

export interface SentRecord extends SyncRecord {
  /** The cloud's copy that this one follows; null when the cloud has none. */
  readonly replaces: Agreement | null;
}

/** By item: the content that this device last knew the cloud to have, and that is part of the text here. */
export type SyncMeta = Readonly<Record<string, Agreement>>;

export interface SyncPlan {
  /** An item that was merged may be in both lists. It is stored here first, and sent then. */
  readonly push: readonly SentRecord[];
  readonly pull: readonly SyncRecord[];
  /** What both sides have in common once `pull` is stored here. */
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
  /** The own text whose write has had no answer, so that it may have reached the cloud or still do so. */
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
  if (theirHash === agreed?.hash) return { blob, updatedAt: time };
  // A newer version of the application has written one of them, or it is damaged: nothing may replace it.
  if (!form || [blob, theirs.blob].some((text) => conditionOf(form, text) !== "readable")) return null;
  if (hash === agreed?.hash && sent.length === 0) return theirs;
  const isOwnNewer = time >= theirs.updatedAt;
  const joined = joinSaved(form, { own: blob, theirs: theirs.blob, isOwnNewer, base, sent, added });
  // What was removed there may have been changed here without anybody there knowing.
  const kept = sent.length > 0 ? mergeSaved(form, { newer: joined, older: blob, base }) : joined;
  return { blob: kept, updatedAt: latest };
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
    const cloud = theirs && { hash: syncHash(theirs.blob), updatedAt: theirs.updatedAt };
    const hasArrived = (sent[id] ?? []).some((item) => item.blob === theirs?.blob);
    const agreed = hasArrived ? cloud : meta[id];
    const unanswered = hasArrived || blob === undefined ? [] : (sent[id] ?? []);
    // A quick run takes the cloud for unchanged, and hears when it isn't.
    const replaces = (remote ? cloud : agreed) ?? null;
    const last = unanswered.at(-1);
    if (last && replaces?.hash === agreed?.hash) {
      if (replaces) merged[id] = replaces;
      push.push({ id, ...last, replaces });
      continue;
    }

    // Whatever follows a write has no earlier time: an older copy shows that the write hasn't arrived.
    const known = unanswered.filter((item) => theirs && theirs.updatedAt >= item.updatedAt);
    const time =
      blob === undefined ? 0 : localTime(syncHash(blob), known.length > 0, agreed, changedAt[id], now);

    let result: StoredItem | null | undefined;
    if (blob === undefined) result = theirs;
    else if (theirs) {
      const base = bases[id] ?? fresh[id] ?? "{}";
      const texts = { sent: known.map((item) => item.blob), added: added[id] };
      result = mergeItem({ blob, time, theirs, agreed, base, ...texts, form: forms[id] });
    }
    // Another person's work comes before everything that the account's owner has made.
    else if (remote) result = { blob, updatedAt: time || (id in added ? 1 : now) };
    else result = time > 0 && agreed?.hash !== syncHash(blob) ? { blob, updatedAt: time } : null;
    if (!result || isTooLong(blob)) continue;

    if (cloud) merged[id] = cloud;
    if (result.blob !== theirs?.blob) push.push({ id, ...result, replaces });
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
