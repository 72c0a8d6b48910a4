/** A coordinate as short as a tenth of a pixel allows. */
export function coordinate(value: number): string {
  return String(Number(value.toFixed(1)) + 0);
}

const ENTITIES: Readonly<Record<string, string>> = { "&": "&amp;", "<": "&lt;", ">": "&gt;", '"': "&quot;" };

/** Whatever a notebook says is text in the markup, never a part of it. */
export const escapeMarkup = (text: string): string => text.replace(/[&<>"]/g, (sign) => ENTITIES[sign]!);

type Attributes = Readonly<Record<string, string | number>>;

/**
 * An element whose attributes are escaped; the content has to be markup already. Numbers are coordinates: what needs
 * more than a tenth is given as a text.
 */
export function element(name: string, attributes: Attributes, content = ""): string {
  const written = Object.entries(attributes).map(
    ([key, value]) => ` ${key}="${typeof value === "number" ? coordinate(value) : escapeMarkup(value)}"`,
  );
  return `<${name}${written.join("")}${content === "" ? "/>" : `>${content}</${name}>`}`;
}

export interface SvgSize {
  readonly W: number;
  readonly H: number;
}

/** The outermost element of a plot, which a screen reader takes as one picture. */
export function svgRoot({ W, H }: SvgSize, label: string, content: string, more: Attributes = {}): string {
  return element(
    "svg",
    {
      xmlns: "http://www.w3.org/2000/svg",
      class: "nb-svg",
      viewBox: `0 0 ${coordinate(W)} ${coordinate(H)}`,
      width: W,
      height: H,
      // Elsewhere the texts of a picture would change sides in a language that runs from right to left.
      direction: "ltr",
      role: "img",
      "aria-label": label,
      ...more,
    },
    content,
  );
}
