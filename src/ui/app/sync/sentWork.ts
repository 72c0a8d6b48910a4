import { soundText, type TextStore, waitsForNewerVersion } from "./localItems.ts";
import { mergeSync, type SentRecord } from "./mergeSync.ts";
import { type Agreement, isSameAgreement, type WriteAnswer } from "./syncBackend.ts";
import { addAgreement, forgetSent, noteSent, readKnowledge, readMeta, readSent } from "./syncRecords.ts";

/** A text on its way to the cloud. */
export interface Write extends SentRecord {
  /** What both sides had in common when it left. */
  readonly follows: Agreement | undefined;
  /** An earlier write of the same text may have arrived. */
  readonly isAgain: boolean;
}

/**
 * What the cloud has to get next of an item. That is looked up right before each write, since another tab may have gone
 * on meanwhile.
 */
export function nextWrite(store: TextStore, uid: string, id: string, isMissing: boolean): Write | null {
  const text = soundText(store, id);
  if (text === null || waitsForNewerVersion(store, id)) return null;
  const meta = readMeta(store, uid);
  const remote = isMissing ? {} : null;
  const local = { [id]: text };
  const [record] = mergeSync(local, meta, remote, Date.now(), readKnowledge(store, uid, local, {})).push;
  if (!record) return null;
  const isAgain = readSent(store, uid, id).some(({ blob }) => blob === record.blob);
  return { ...record, follows: meta[id], isAgain };
}

export const noteWrite = (store: TextStore, uid: string, write: Write): void => {
  if (!write.isAgain) noteSent(store, uid, write);
};

export function noteAnswer(store: TextStore, uid: string, write: Write, answer: WriteAnswer): void {
  // Another tab has gone on from there.
  if (!isSameAgreement(readMeta(store, uid)[write.id], write.follows)) return;
  if (answer === "stored") addAgreement(store, uid, write);
  else if (answer === "refused" || !write.isAgain) forgetSent(store, uid, write.id);
}
