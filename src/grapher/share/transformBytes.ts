/** The output was longer than allowed. */
export class TooManyBytes extends Error {}

/** What comes out of a stream for the bytes. It stops reading once there is more than the limit. */
export async function transformBytes(
  bytes: Uint8Array<ArrayBuffer>,
  transform: GenericTransformStream,
  limit = Number.POSITIVE_INFINITY,
): Promise<Uint8Array<ArrayBuffer>> {
  const output = new Blob([bytes]).stream().pipeThrough(transform as TransformStream<Uint8Array, Uint8Array>);
  const reader = output.getReader();
  const chunks: Uint8Array<ArrayBuffer>[] = [];
  let size = 0;
  for (;;) {
    const { done, value } = await reader.read();
    if (done) return new Uint8Array(await new Blob(chunks).arrayBuffer());
    size += value.length;
    if (size > limit) {
      reader.cancel().catch(() => {});
      throw new TooManyBytes();
    }
    chunks.push(value as Uint8Array<ArrayBuffer>);
  }
}
