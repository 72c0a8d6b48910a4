/** What a scan reports. Names come without their namespace prefix. */
export interface XmlListener {
  /** `tag` is the text between the brackets, for `xmlAttributes`. A tag that closes itself is followed by `close`. */
  open(name: string, tag: string): void;
  close(name: string): void;
  text(text: string): void;
}

const sections: readonly (readonly [start: string, end: string])[] = [
  ["<!--", "-->"],
  ["<![CDATA[", "]]>"],
  ["<?", "?>"],
];

/** The place of the bracket that ends a tag, which may also stand inside its quotes; -1 when none follows. */
function tagEnd(xml: string, from: number): number {
  let quote = "";
  for (let at = from; at < xml.length; at++) {
    const character = xml.charAt(at);
    if (quote !== "") {
      if (character === quote) quote = "";
    } else if (character === '"' || character === "'") quote = character;
    else if (character === ">") return at;
  }
  return -1;
}

const localName = (tag: string): string => /^(?:[\w.-]*:)?([\w.-]*)/.exec(tag)?.[1] ?? "";

/** Goes through a document once, whatever is missing or left open in it. */
export function scanXml(xml: string, listener: XmlListener): void {
  let at = 0;
  while (at < xml.length) {
    const start = xml.indexOf("<", at);
    if (start !== at) listener.text(decodeXmlEntities(xml.slice(at, start < 0 ? xml.length : start)));
    if (start < 0) return;
    const section = sections.find(([mark]) => xml.startsWith(mark, start));
    const end = section ? xml.indexOf(section[1], start) : tagEnd(xml, start + 1);
    if (end < 0) return;
    if (section) {
      const [mark, endMark] = section;
      if (mark === "<![CDATA[") listener.text(xml.slice(start + mark.length, end));
      at = end + endMark.length;
      continue;
    }
    const tag = xml.slice(start + 1, end);
    at = end + 1;
    if (tag.startsWith("/")) {
      listener.close(localName(tag.slice(1)));
      continue;
    }
    const name = localName(tag);
    listener.open(name, tag);
    if (tag.endsWith("/")) listener.close(name);
  }
}

const namedEntities: Readonly<Record<string, string>> = { amp: "&", lt: "<", gt: ">", quot: '"', apos: "'" };

/** In one pass, so that `&amp;lt;` gives `&lt;`. What means nothing stays as written. */
export function decodeXmlEntities(text: string): string {
  if (!text.includes("&")) return text;
  return text.replace(
    /&(?:#(\d{1,7})|#[xX]([\da-fA-F]{1,6})|(\w{1,8}));/g,
    (written, decimal?: string, hexadecimal?: string, name?: string) => {
      if (name !== undefined) return Object.hasOwn(namedEntities, name) ? namedEntities[name]! : written;
      const code = decimal !== undefined ? Number(decimal) : Number.parseInt(hexadecimal ?? "", 16);
      return code <= 0x10ffff ? String.fromCodePoint(code) : written;
    },
  );
}

/** The decoded attributes of a tag by their whole names. */
export function xmlAttributes(tag: string): ReadonlyMap<string, string> {
  const found = tag.matchAll(/(?<![\w:.-])([\w:.-]+)\s*=\s*(?:"([^"]*)"|'([^']*)')/g);
  return new Map(
    Array.from(found, ([, name = "", double, single]) => [name, decodeXmlEntities(double ?? single ?? "")]),
  );
}
