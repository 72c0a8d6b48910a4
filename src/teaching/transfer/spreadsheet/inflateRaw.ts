/** Why an archive can't be read. Its message is for developers; people see one text for all of them. */
export class ZipError extends Error {
  override readonly name = "ZipError";
}

/** Turns deflated bytes into the original ones; fails when there are more than the limit. */
export type Inflater = (bytes: Uint8Array<ArrayBuffer>, limit: number) => Promise<Uint8Array<ArrayBuffer>>;

function joined(chunks: readonly Uint8Array[], size: number): Uint8Array<ArrayBuffer> {
  const bytes = new Uint8Array(size);
  let at = 0;
  for (const chunk of chunks) {
    bytes.set(chunk, at);
    at += chunk.length;
  }
  return bytes;
}

export const inflateRaw: Inflater = async (bytes, limit) => {
  if (typeof DecompressionStream === "undefined") {
    throw new ZipError("this platform offers no decompression stream");
  }
  const reader = new Blob([bytes]).stream().pipeThrough(new DecompressionStream("deflate-raw")).getReader();
  const chunks: Uint8Array[] = [];
  let size = 0;
  for (;;) {
    const { done, value } = await reader.read();
    if (done) return joined(chunks, size);
    size += value.length;
    if (size > limit) {
      reader.cancel().catch(() => {});
      throw new ZipError("entry too large");
    }
    chunks.push(value);
  }
};
