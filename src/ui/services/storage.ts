/** Begins the key of everything that the application stores. */
export const storagePrefix = "varnolt:";

/** What couldn't be stored. It lasts as long as the page, on which calculators come and go. */
const unstored = new Map<string, string>();

export function readRaw(name: string): string | null {
  const kept = unstored.get(name);
  if (kept !== undefined) return kept;
  try {
    return localStorage.getItem(storagePrefix + name);
  } catch {
    return null;
  }
}

export function readJson<T>(name: string, fallback: T): T {
  const text = readRaw(name);
  if (text === null) return fallback;
  try {
    return JSON.parse(text) as T;
  } catch {
    return fallback;
  }
}

/** At the brim storing fails and succeeds by turns, which nobody wants to hear of each time. */
const warningPause = 5 * 60_000;
const warnings = new Set<() => void>();
let warnedAt = Number.NEGATIVE_INFINITY;

function warn(): void {
  if (unstored.size === 0 || warnings.size === 0 || Date.now() - warnedAt < warningPause) return;
  warnedAt = Date.now();
  for (const warning of warnings) warning();
}

/** Calls back when something can't be stored, and again while that lasts. Answers the function that ends this. */
export function onStoringFailed(warning: () => void): () => void {
  warnings.add(warning);
  warn();
  return () => warnings.delete(warning);
}

/** False when the text lasts only as long as the page. */
export function writeRaw(name: string, text: string): boolean {
  try {
    localStorage.setItem(storagePrefix + name, text);
    unstored.delete(name);
    return true;
  } catch {
    unstored.set(name, text);
    // Storage is full or forbidden: the application goes on in memory, and says so.
    warn();
    return false;
  }
}

/** False as from `writeRaw`, or when the value has no text. */
export function writeJson(name: string, value: unknown): boolean {
  try {
    // The types hide that a value such as undefined has no JSON text.
    const text: string | undefined = JSON.stringify(value);
    return text !== undefined && writeRaw(name, text);
  } catch {
    // Neither has a value that contains itself.
    return false;
  }
}

export function removeKey(name: string): void {
  unstored.delete(name);
  try {
    localStorage.removeItem(storagePrefix + name);
  } catch {
    // Nothing was stored, or nothing can be.
  }
}

interface PendingWrite {
  readonly timer: ReturnType<typeof setTimeout>;
  produce: (isUrgent: boolean) => string;
}

const pendingWrites = new Map<string, PendingWrite>();

function writePending(name: string, isUrgent = false): void {
  const pending = pendingWrites.get(name);
  if (!pending) return;
  clearTimeout(pending.timer);
  pendingWrites.delete(name);
  try {
    writeRaw(name, pending.produce(isUrgent));
  } catch {
    // A producer that fails loses this write; the stored text stays as it was.
  }
}

/**
 * Defers a write so that a burst of changes serialises once, from the state at that later moment. Changes that never
 * pause are stored all the same, since none of them moves the moment. It is urgent when the page may end at once.
 */
export function writeLater(name: string, produce: PendingWrite["produce"], delay = 400): void {
  const pending = pendingWrites.get(name);
  if (pending) pending.produce = produce;
  else {
    const write = () => {
      writePending(name);
      retryUnstored();
    };
    pendingWrites.set(name, { timer: setTimeout(write, delay), produce });
  }
}

/** A shorter text may have made room: the list of notebooks waits for the large one to be replaced. */
function retryUnstored(): void {
  for (const [name, text] of [...unstored]) writeRaw(name, text);
}

export function flushWrites(): void {
  for (const name of [...pendingWrites.keys()]) writePending(name, true);
  retryUnstored();
}

/** Phones may end a hidden page without another event, so both moments count. */
export function flushWritesWhenHidden(): void {
  window.addEventListener("pagehide", flushWrites);
  document.addEventListener("visibilitychange", () => {
    if (document.visibilityState === "hidden") flushWrites();
  });
}

const watchers = new Map<string, Set<() => void>>();

function tellWatchers(name: string): void {
  for (const watcher of [...(watchers.get(name) ?? [])]) watcher();
}

/** Tells the page that someone else has stored or removed a text under the name. */
export function storedElsewhere(name: string): void {
  unstored.delete(name);
  tellWatchers(name);
}

/** Drops what this page couldn't store under names that begin so. */
export function forgetUnstored(prefix: string): void {
  for (const name of unstored.keys()) if (name.startsWith(prefix)) unstored.delete(name);
}

/** Calls back when another tab, or sync, has changed what is stored. Answers the function that ends this. */
export function watchStored(name: string, watcher: () => void): () => void {
  const all = watchers.get(name) ?? new Set();
  watchers.set(name, all.add(watcher));
  return () => all.delete(watcher);
}

export function watchOtherTabs(): void {
  const tellAll = () => {
    // Before anything joins the work of the last person.
    for (const name of new Set([ownerName, ...watchers.keys()])) tellWatchers(name);
  };
  window.addEventListener("storage", ({ key }) => {
    // Without a key the whole storage has been cleared.
    if (key === null) tellAll();
    else if (key.startsWith(storagePrefix)) storedElsewhere(key.slice(storagePrefix.length));
  });
  // A page that the browser had put aside has heard of nothing.
  window.addEventListener("pageshow", ({ persisted }) => {
    if (persisted) tellAll();
  });
}

/** Says whose work is on the device and, once it has changed hands, since when. */
export const ownerName = "sync:owner";

/** A tab that slept through such a change doesn't find what it has stored for the last person. */
const tabKey = (name: string): string =>
  storagePrefix +
  name +
  (/"since":\d+/.exec(localStorage.getItem(storagePrefix + ownerName) ?? "")?.[0] ?? "");

/** What stays this tab's own, also when it is loaded again. */
export function readForTab(name: string): string | null {
  try {
    return sessionStorage.getItem(tabKey(name));
  } catch {
    return null;
  }
}

export function writeForTab(name: string, text: string): void {
  try {
    sessionStorage.setItem(tabKey(name), text);
  } catch {
    // The tab then opens what all tabs share.
  }
}
