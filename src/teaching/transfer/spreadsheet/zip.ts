import { type Inflater, inflateRaw, ZipError } from "./inflateRaw.ts";

export interface ZipEntry {
  readonly name: string;
  /** 0 for stored, 8 for deflated. */
  readonly method: number;
  readonly size: number;
  readonly csize: number;
  /** Of the local header. */
  readonly offset: number;
}

const mebibyte = 2 ** 20;

/** The largest entry that is read, compressed or not. */
export const ZIP_ENTRY_LIMIT = 64 * mebibyte;
/** For all entries of an archive together: a small file can hold hundreds that each keep to their own limit. */
const ARCHIVE_LIMIT = 2 * ZIP_ENTRY_LIMIT;

const directoryEndMark = 0x06054b50;
const directoryEntryMark = 0x02014b50;
const localHeaderMark = 0x04034b50;
const directoryEndLength = 22;
const longestComment = 0xffff;

/** Little-endian numbers; what lies beyond the end reads as 0. */
class ByteReader {
  private readonly bytes: Uint8Array;

  constructor(bytes: Uint8Array) {
    this.bytes = bytes;
  }

  short(at: number): number {
    return (this.bytes[at] ?? 0) | ((this.bytes[at + 1] ?? 0) << 8);
  }

  long(at: number): number {
    return this.short(at) + this.short(at + 2) * 0x10000;
  }
}

function findDirectoryEnd(bytes: Uint8Array, read: ByteReader): number {
  const last = bytes.length - directoryEndLength;
  for (let at = last; at >= Math.max(0, last - longestComment); at--) {
    if (read.long(at) === directoryEndMark) return at;
  }
  throw new ZipError("not a zip file");
}

export function readZipDirectory(bytes: Uint8Array): ZipEntry[] {
  const read = new ByteReader(bytes);
  const end = findDirectoryEnd(bytes, read);
  const entries: ZipEntry[] = [];
  let at = read.long(end + 16);
  for (let left = read.short(end + 10); left > 0; left--) {
    if (read.long(at) !== directoryEntryMark) throw new ZipError("bad central directory");
    const nameEnd = at + 46 + read.short(at + 28);
    entries.push({
      name: new TextDecoder().decode(bytes.subarray(at + 46, nameEnd)),
      method: read.short(at + 10),
      csize: read.long(at + 20),
      size: read.long(at + 24),
      offset: read.long(at + 42),
    });
    at = nameEnd + read.short(at + 30) + read.short(at + 32);
  }
  return entries;
}

export async function readZipEntry(
  bytes: Uint8Array<ArrayBuffer>,
  { method, size, csize, offset }: ZipEntry,
  inflate: Inflater = inflateRaw,
  limit: number = ZIP_ENTRY_LIMIT,
): Promise<Uint8Array<ArrayBuffer>> {
  if (Math.max(size, csize) > limit) throw new ZipError("entry too large");
  const read = new ByteReader(bytes);
  if (read.long(offset) !== localHeaderMark) throw new ZipError("bad local header");
  const start = offset + 30 + read.short(offset + 26) + read.short(offset + 28);
  const data = bytes.subarray(start, start + csize);
  if (method === 0) return data;
  if (method !== 8) throw new ZipError(`unsupported compression ${method}`);
  const inflated = await inflate(data, limit);
  if (inflated.length > limit) throw new ZipError("entry too large");
  return inflated;
}

/** The parts of an archive, each read when it is asked for. */
export class ZipArchive {
  private readonly bytes: Uint8Array<ArrayBuffer>;
  private readonly inflate: Inflater;
  private readonly entries: ReadonlyMap<string, ZipEntry>;
  private room = ARCHIVE_LIMIT;

  constructor(bytes: Uint8Array<ArrayBuffer>, inflate: Inflater = inflateRaw) {
    this.bytes = bytes;
    this.inflate = inflate;
    this.entries = new Map(readZipDirectory(bytes).map((entry) => [entry.name, entry]));
  }

  /** The bytes of a part, undefined when the archive has none of that name. */
  async read(name: string): Promise<Uint8Array<ArrayBuffer> | undefined> {
    const entry = this.entries.get(name);
    if (!entry) return undefined;
    const limit = Math.min(ZIP_ENTRY_LIMIT, this.room);
    const part = await readZipEntry(this.bytes, entry, this.inflate, limit);
    this.room -= part.length;
    return part;
  }
}
