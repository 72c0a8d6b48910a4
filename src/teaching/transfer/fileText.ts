const byteOrderMarks: readonly (readonly [label: string, ...mark: number[]])[] = [
  ["utf-8", 0xef, 0xbb, 0xbf],
  ["utf-16le", 0xff, 0xfe],
  ["utf-16be", 0xfe, 0xff],
];

/** The text of a file from any program: marked, or else UTF-8, or else the code page of older Western ones. */
export function decodeText(bytes: Uint8Array): string {
  const marked = byteOrderMarks.find(([, ...mark]) => mark.every((byte, place) => bytes[place] === byte));
  if (marked) return new TextDecoder(marked[0]).decode(bytes);
  try {
    return new TextDecoder("utf-8", { fatal: true }).decode(bytes);
  } catch {
    return new TextDecoder("windows-1252").decode(bytes);
  }
}

export const bytesOf = async (file: Blob): Promise<Uint8Array<ArrayBuffer>> =>
  new Uint8Array(await file.arrayBuffer());

export const readText = async (file: Blob): Promise<string> => decodeText(await bytesOf(file));
