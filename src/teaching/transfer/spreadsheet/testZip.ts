/*
 * Builds small zip archives in memory: the local headers with their data first, then the
 * directory, then the end record. The sizes of the data stand only in the directory.
 */
import { deflateRawSync } from "node:zlib";

const record = (size: number, fields: Readonly<Record<number, readonly [bytes: 2 | 4, value: number]>>) => {
  const view = new DataView(new ArrayBuffer(size));
  for (const [at, [bytes, value]] of Object.entries(fields)) {
    if (bytes === 2) view.setUint16(Number(at), value, true);
    else view.setUint32(Number(at), value, true);
  }
  return Buffer.from(view.buffer);
};

/** An archive as other programs write it: every other part deflated. */
export function testZip(parts: Readonly<Record<string, string>>): Uint8Array<ArrayBuffer> {
  const files: Buffer[] = [];
  const directory: Buffer[] = [];
  let offset = 0;
  Object.entries(parts).forEach(([name, text], index) => {
    const method = index % 2 === 0 ? 8 : 0;
    const data = method === 8 ? deflateRawSync(text) : Buffer.from(text);
    const size = Buffer.byteLength(text);
    // The three extra bytes are announced only here, not in the directory, so a reader has to find
    // the data by the local header's own lengths.
    const file = Buffer.concat([
      record(30, { 0: [4, 0x04034b50], 8: [2, method], 26: [2, name.length], 28: [2, 3] }),
      Buffer.from(`${name}ext`),
      data,
    ]);
    directory.push(
      record(46, {
        0: [4, 0x02014b50],
        10: [2, method],
        20: [4, data.length],
        24: [4, size],
        28: [2, name.length],
        42: [4, offset],
      }),
      Buffer.from(name),
    );
    files.push(file);
    offset += file.length;
  });
  const end = record(22, {
    0: [4, 0x06054b50],
    10: [2, files.length],
    16: [4, offset],
    20: [2, 5],
  });
  // The end record announces this comment of five bytes, so the search for its mark has to step
  // back from the last 22 bytes.
  return Uint8Array.from(Buffer.concat([...files, ...directory, end, Buffer.from("hello")]));
}
