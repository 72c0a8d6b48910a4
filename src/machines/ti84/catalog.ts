import type { MenuItem } from "./extension.ts";
import { menuDefs } from "./menus.ts";
import { DISTRIBUTION_FUNCTIONS, STATISTICS_COMMANDS, type Token } from "./tokens.ts";

/** Commands and functions of the CATALOG that no menu pastes. */
const catalogExtras: readonly Token[] = [
  ..."sinh( cosh( tanh( sinh⁻¹( cosh⁻¹( tanh⁻¹( solve(".split(" "),
  ...DISTRIBUTION_FUNCTIONS,
  ..."Normal Sci Eng Float Radian Degree Func Param Polar Connected Dot Real a+bi re^θi".split(" "),
  ..."RectGC PolarGC CoordOn CoordOff GridOn GridOff AxesOn AxesOff LabelOn LabelOff ExprOn ExprOff".split(
    " ",
  ),
  "Fix ",
  ..."ZQuadrant1 ZPrevious ZoomSto ZoomRcl".split(" "),
  "Zoom In",
  "Zoom Out",
  ..."String►Equ( Equ►String(".split(" "),
  ..."FnOn FnOff PlotsOn PlotsOff".split(" ").map((word) => `${word} `),
  ..."Plot1( Plot2( Plot3( Scatter xyLine Histogram ModBoxplot Boxplot".split(" "),
  ..."ClrAllLists ZStandard ZDecimal ZTrig ZInteger ZoomStat ZSquare ZoomFit".split(" "),
];

const isVariableName = (text: string): boolean => /^(L\d|\[[A-J]\]|Y\d|r\d)$/.test(text);

/** The menus of variables are left out: the CATALOG lists functions and commands. */
const isCollected = (name: string): boolean => !name.startsWith("vars_") || name === "vars_func";

const menuPastes = (): string[] =>
  Object.entries(menuDefs)
    .filter(([name]) => isCollected(name))
    .flatMap(([, menu]) => menu.tabs())
    .flatMap((tab) => tab.items)
    .flatMap(({ paste }) => (paste === undefined ? [] : [[paste].flat().join("")]))
    .filter((text) => [...text].length >= 2 && !isVariableName(text));

/** A label as the CATALOG sorts and finds it: χ²cdf( stands under C. */
export const catalogLetters = (label: string): string => label.replace(/^[^A-Za-z0-9]+/, "").toLowerCase();

/** All functions and commands. */
export const catalogTokens = (): readonly Token[] => [
  ...new Set([...menuPastes(), ...STATISTICS_COMMANDS, ...catalogExtras]),
];

/** In alphabetical order; those that begin with χ² stand last. */
function buildCatalog(): MenuItem[] {
  const isLast = (label: string): number => (label.startsWith("χ²") ? 1 : 0);
  return catalogTokens()
    .map((text) => ({ label: text.trim(), paste: text, key: "" }))
    .sort(
      (a, b) =>
        isLast(a.label) - isLast(b.label) ||
        catalogLetters(a.label).localeCompare(catalogLetters(b.label), "en"),
    );
}

let catalog: readonly MenuItem[] | undefined;

export function catalogItems(): readonly MenuItem[] {
  catalog ??= buildCatalog();
  return catalog;
}
