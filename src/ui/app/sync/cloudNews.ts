import { allOrNothing } from "./allOrNothing.ts";
import { collectSound, isDamaged, storeItem, type TextStore, waitsForNewerVersion } from "./localItems.ts";
import { isTooLong, mergeSync, type SyncMeta } from "./mergeSync.ts";
import { updateParked } from "./parkedWork.ts";
import { isSameAgreement, type StoredItem } from "./syncBackend.ts";
import { addAgreement, adoptChanges, noteNews, readKnowledge, readMeta } from "./syncRecords.ts";
import type { ItemForms } from "./takenWork.ts";

/** All that the cloud has of a person. */
export interface CloudNews {
  readonly remote: Readonly<Record<string, StoredItem>>;
  /** The agreements when the cloud was asked. */
  readonly asked: SyncMeta;
  readonly forms: ItemForms;
  /** Which calculators may change now: those with work to send are needed for a sign-out. */
  readonly mayChange: "all" | "unsent" | "none";
}

/** The ids of what has to be treated in another way. */
export interface LeftNews {
  /** Another tab has agreed with the cloud since the question, so the answer may be older than that. */
  readonly late: readonly string[];
  /** The calculator can't change now. */
  readonly waiting: readonly string[];
  /** There is no room for it. */
  readonly unstored: readonly string[];
  /** This version can't join it. */
  readonly unreadable: readonly string[];
  /** The cloud has none. */
  readonly missing: readonly string[];
}

/** Joins what the cloud has with the texts here and stores that, so that it can be sent. */
export function takeNews(store: TextStore, uid: string, news: CloudNews): LeftNews {
  const { remote, asked, forms, mayChange } = news;
  const meta = readMeta(store, uid);
  const sound = collectSound(store);
  const left = {
    late: [...new Set([...Object.keys(sound), ...Object.keys(remote)])].filter(
      (id) => !isSameAgreement(asked[id], meta[id]),
    ),
    waiting: [] as string[],
    unstored: [] as string[],
    unreadable: Object.keys(remote).filter(
      (id) => waitsForNewerVersion(store, id) || isDamaged(store, id, remote[id]?.blob ?? ""),
    ),
  };
  const compared = <Item>(items: Readonly<Record<string, Item>>) =>
    Object.fromEntries(
      Object.entries(items).filter(([id]) => !left.late.includes(id) && !left.unreadable.includes(id)),
    );
  const [local, theirs] = [compared(sound), compared(remote)];
  const plan = mergeSync(local, meta, theirs, Date.now(), readKnowledge(store, uid, local, forms));

  for (const [id, item] of Object.entries(theirs)) {
    const [joined, next] = [plan.pull, plan.push].map((records) =>
      records.find((record) => record.id === id),
    );
    if (plan.meta[id] === meta[id]) {
      // Not joined. What is too long here may be sent as soon as it is shorter.
      if (!isTooLong(local[id])) left.unreadable.push(id);
    } else if (joined && (mayChange === "none" || (mayChange === "unsent" && !next))) left.waiting.push(id);
    else {
      const isStored = allOrNothing(store, (texts) => {
        if (joined && !storeItem(texts, id, joined.blob)) return;
        if (joined) updateParked(texts, uid, joined);
        if (next) noteNews(texts, uid, { id, ...item }, next);
        else addAgreement(texts, uid, { id, ...item });
      });
      if (!isStored) left.unstored.push(id);
    }
  }
  adoptChanges(store, uid);
  return { ...left, missing: Object.keys(local).filter((id) => !(id in remote)) };
}
