import { type FirebaseApp, getApps, initializeApp } from "firebase/app";
import {
  type Auth,
  GoogleAuthProvider,
  getAuth,
  indexedDBLocalPersistence,
  initializeAuth,
  OAuthProvider,
  onAuthStateChanged,
  signInWithCredential,
  signInWithPopup,
  signOut as signOutOfService,
  type User,
  type UserCredential,
} from "firebase/auth";
// The small client asks the server every time. The large one answers from a cache and sends waiting writes later,
// so that an offline device would find an empty cloud and then write its old work over newer work.
import {
  collection,
  doc,
  type Firestore,
  getDocs,
  getFirestore,
  runTransaction,
} from "firebase/firestore/lite";
import { isNativeApp } from "../../services/platform.ts";
import { answerWithin } from "./answerWithin.ts";
import { signInFailure } from "./signInFailure.ts";
import {
  type Agreement,
  mayReplace,
  type SignInResult,
  type StoredItem,
  type SyncConfig,
  type SyncProvider,
  type SyncUser,
  type WriteAnswer,
} from "./syncBackend.ts";

const modelPrefix = "model:";
const longestNativeSignIn = 60_000;

let auth: Auth | null = null;
let database: Firestore | null = null;

export function init(config: SyncConfig): void {
  if (auth) return;
  const app = getApps()[0] ?? initializeApp(config);
  auth = isNativeApp() ? nativeAuth(app) : getAuth(app);
  database = getFirestore(app);
}

/** Without the pop-up support of the browser's instance, which never finishes loading inside the shell. */
function nativeAuth(app: FirebaseApp): Auth {
  try {
    return initializeAuth(app, { persistence: indexedDBLocalPersistence });
  } catch {
    return getAuth(app);
  }
}

function syncUser({ uid, displayName, email }: User): SyncUser {
  return { uid, name: displayName || email || null };
}

export function onUser(callback: (user: SyncUser | null) => void): () => void {
  if (auth) return onAuthStateChanged(auth, (user) => callback(user && syncUser(user)));
  callback(null);
  return () => {};
}

export async function signIn(provider: SyncProvider): Promise<SignInResult> {
  if (!auth) return { ok: false, reason: "unavailable" };
  try {
    const signedIn = await (isNativeApp()
      ? signInThroughShell(auth, provider)
      : signInThroughPopup(auth, provider));
    return signedIn ? { ok: true, user: syncUser(signedIn.user) } : { ok: false, reason: "error" };
  } catch (error) {
    return { ok: false, reason: signInFailure(error) };
  }
}

function signInThroughPopup(instance: Auth, provider: SyncProvider): Promise<UserCredential> {
  return signInWithPopup(
    instance,
    provider === "apple" ? new OAuthProvider("apple.com") : new GoogleAuthProvider(),
  );
}

async function signInThroughShell(instance: Auth, provider: SyncProvider): Promise<UserCredential | null> {
  const { askForCredential } = await import("./nativeSignIn.ts");
  const credential = await answerWithin(askForCredential(provider), longestNativeSignIn);
  if (!credential?.idToken) return null;
  const { idToken, accessToken, nonce } = credential;
  return signInWithCredential(
    instance,
    provider === "apple"
      ? new OAuthProvider("apple.com").credential({ idToken, rawNonce: nonce })
      : GoogleAuthProvider.credential(idToken, accessToken ?? null),
  );
}

export async function signOut(): Promise<void> {
  if (isNativeApp()) {
    const { signOutOfShell } = await import("./nativeSignIn.ts");
    await signOutOfShell().catch(() => {});
  }
  if (auth) await signOutOfService(auth);
}

function openDatabase(): Firestore {
  if (!database) throw new Error("no-db");
  return database;
}

function readItem(fields: Readonly<Record<string, unknown>> | undefined): StoredItem | null {
  const { blob, updatedAt } = fields ?? {};
  return typeof blob === "string" && typeof updatedAt === "number" ? { blob, updatedAt } : null;
}

export async function fetchAll(uid: string): Promise<Readonly<Record<string, StoredItem>>> {
  const user = doc(openDatabase(), "users", uid);
  const items: Record<string, StoredItem> = {};
  const models = await getDocs(collection(user, "models"));
  for (const model of models.docs) {
    const item = readItem(model.data());
    if (item) items[modelPrefix + model.id] = item;
  }
  const meta = await getDocs(collection(user, "meta"));
  const settings = readItem(meta.docs.find(({ id }) => id === "settings")?.data());
  if (settings) items.settings = settings;
  return items;
}

/** The errors with which the service says what has become of a write: another device was faster, or it won't take this. */
const writeFailures = new Map<unknown, WriteAnswer>([
  ["aborted", "outdated"],
  ["already-exists", "outdated"],
  ["failed-precondition", "refused"],
  ["invalid-argument", "refused"],
  ["out-of-range", "refused"],
  ["permission-denied", "refused"],
]);

export async function write(
  uid: string,
  id: string,
  { blob, updatedAt }: StoredItem,
  replaces: Agreement | null,
  isRetry = false,
): Promise<WriteAnswer> {
  const user = doc(openDatabase(), "users", uid);
  const place = id.startsWith(modelPrefix)
    ? doc(user, "models", id.slice(modelPrefix.length))
    : doc(user, "meta", id);
  let hasLeft = false;
  try {
    return await runTransaction(
      openDatabase(),
      async (transaction) => {
        const stored = readItem((await transaction.get(place)).data());
        if (!mayReplace(stored, blob, replaces)) return "outdated";
        transaction.set(place, { blob, updatedAt, v: 1 });
        hasLeft = true;
        return "stored";
      },
      // After a second one nobody could say what has become of the first.
      { maxAttempts: 1 },
    );
  } catch (error) {
    const { code } = error as { readonly code?: unknown };
    // The service says the same of a document that is too large and of one that has changed since it was read.
    if (code === "failed-precondition" && !isRetry)
      return write(uid, id, { blob, updatedAt }, replaces, true);
    const answer = writeFailures.get(code) ?? (hasLeft ? null : "unsent");
    if (answer) return answer;
    throw error;
  }
}
