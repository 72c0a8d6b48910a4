/** What a skin says about the body, the bezel and the keys. */
export interface SkinColors {
  /** The body, a gradient from top to bottom. */
  readonly body1: string;
  readonly body2: string;
  /** The body's inner top highlight. */
  readonly edge: string;
  readonly bezel: string;
  readonly bezelEdge: string;
  readonly num: string;
  readonly numFg: string;
  /** Function keys, and every key without a style of its own. */
  readonly fn: string;
  readonly fnFg: string;
  readonly op: string;
  readonly opFg: string;
  readonly nav: string;
  readonly navFg: string;
  readonly enter: string;
  readonly enterFg: string;
  readonly clear: string;
  readonly clearFg: string;
  readonly menu: string;
  readonly menuFg: string;
  /** The shadow below a key. */
  readonly keyEdge?: string;
  /** The highlight on top of a key. */
  readonly hi?: string;
}

const properties: readonly (readonly [name: keyof SkinColors, property: string, fallback?: string])[] = [
  ["body1", "--body-1"],
  ["body2", "--body-2"],
  ["edge", "--body-edge"],
  ["bezel", "--bezel"],
  ["bezelEdge", "--bezel-edge"],
  ["num", "--k-num"],
  ["numFg", "--k-num-fg"],
  ["fn", "--k-fn"],
  ["fnFg", "--k-fn-fg"],
  ["op", "--k-op"],
  ["opFg", "--k-op-fg"],
  ["nav", "--k-nav"],
  ["navFg", "--k-nav-fg"],
  ["enter", "--k-enter"],
  ["enterFg", "--k-enter-fg"],
  ["clear", "--k-clear"],
  ["clearFg", "--k-clear-fg"],
  ["menu", "--k-menu"],
  ["menuFg", "--k-menu-fg"],
  ["keyEdge", "--k-edge", "rgba(0,0,0,0.45)"],
  ["hi", "--k-hi", "rgba(255,255,255,0.10)"],
];

export function skinVars(colors: SkinColors): Record<string, string> {
  return Object.fromEntries(
    properties.map(([name, property, fallback = ""]) => [property, colors[name] ?? fallback]),
  );
}
