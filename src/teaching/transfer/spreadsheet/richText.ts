import { scanXml, type XmlListener } from "./xml.ts";

/** Joins the texts of a string's runs. Reading aids for Japanese characters are left out. */
export class RichText implements XmlListener {
  private joined = "";
  private isText = false;
  private isPhonetic = false;

  open(name: string): void {
    if (name === "t") this.isText = true;
    if (name === "rPh") this.isPhonetic = true;
  }

  close(name: string): void {
    if (name === "t") this.isText = false;
    if (name === "rPh") this.isPhonetic = false;
  }

  text(text: string): void {
    if (this.isText && !this.isPhonetic) this.joined += text;
  }

  /** The text so far; the next one begins empty. */
  take(): string {
    const text = this.joined;
    this.joined = "";
    return text;
  }
}

/** The texts of a workbook's shared strings, in order. */
export function readSharedStrings(xml: string): string[] {
  const strings: string[] = [];
  const run = new RichText();
  scanXml(xml, {
    open(name) {
      if (name === "si") run.take();
      run.open(name);
    },
    text: (text) => run.text(text),
    close(name) {
      run.close(name);
      if (name === "si") strings.push(run.take());
    },
  });
  return strings;
}
