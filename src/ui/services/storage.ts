/** Begins the key of everything that the application stores. */
export const storagePrefix = "varnolt:";

interface PendingWrite {
  readonly timer: ReturnType<typeof setTimeout>;
  readonly write: () => void;
}

const pendingWrites = new Map<string, PendingWrite>();

export function readRaw(name: string): string | null {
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

function writeRaw(name: string, text: string): void {
  try {
    localStorage.setItem(storagePrefix + name, text);
  } catch {
    // Storage is full or forbidden: the application goes on in memory.
  }
}

export function writeJson(name: string, value: unknown): void {
  try {
    // The types hide that a value such as undefined has no JSON text.
    const text: string | undefined = JSON.stringify(value);
    if (text !== undefined) writeRaw(name, text);
  } catch {
    // Neither has a value that contains itself.
  }
}

export function removeKey(name: string): void {
  try {
    localStorage.removeItem(storagePrefix + name);
  } catch {
    // Nothing was stored, or nothing can be.
  }
}

/** Defers a write so that a burst of changes serialises once, from the state at that later moment. */
export function writeLater(name: string, produce: () => string, delay = 400): void {
  const earlier = pendingWrites.get(name);
  if (earlier) clearTimeout(earlier.timer);
  const write = () => {
    pendingWrites.delete(name);
    try {
      writeRaw(name, produce());
    } catch {
      // A producer that fails loses this write; the stored text stays as it was.
    }
  };
  pendingWrites.set(name, { timer: setTimeout(write, delay), write });
}

export function flushWrites(): void {
  for (const pending of [...pendingWrites.values()]) {
    clearTimeout(pending.timer);
    pending.write();
  }
}

/** Phones may end a hidden page without another event, so both moments count. */
export function flushWritesWhenHidden(): void {
  window.addEventListener("pagehide", flushWrites);
  document.addEventListener("visibilitychange", () => {
    if (document.visibilityState === "hidden") flushWrites();
  });
}
