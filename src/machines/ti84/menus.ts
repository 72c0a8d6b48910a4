/*
 * Builds the table of menus: tabs of labelled items, where an item either holds tokens to paste or
 * runs a function on the machine. Small builders make the items, and menuDefs puts them together
 * by menu id. Most menus are laid out once on loading, while list, calc and prgm work out their
 * tabs on request, because these depend on the lists, the graph mode or the programs. Tabs can
 * also be asked for without a machine, as the collector of typed names does, so those functions
 * need a fallback for that case.
 */
import type {
  CalcOperation,
  MenuDef,
  MenuId,
  MenuItem,
  MenuTab,
  ScreenArguments,
  ScreenId,
} from "./extension.ts";
import { type GraphMode, slotNames } from "./graph/slots.ts";
import { runZoomItem, type ZoomId } from "./graph/zoom.ts";
import { isStandardList } from "./listFormulas.ts";
import type { Ti84Machine } from "./machine.ts";
import type { PlotType, StatPlot } from "./state.ts";
import { hasYList } from "./statistics/statPlots.ts";
import { DISTRIBUTION_FUNCTIONS, STATISTICS_COMMANDS, type Token } from "./tokens.ts";

/**
 * The label is trimmed but the token keeps its spaces: " nPr " reads nPr in the menu and pastes
 * with a space on either side.
 */
const paste = (token: Token): MenuItem => ({ label: token.trim(), paste: token });
/**
 * Splits at spaces, so tokens that contain one, such as " and " or "ClrList ", have to go through
 * paste on their own.
 */
const pastes = (tokens: string): MenuItem[] => tokens.split(" ").map(paste);
const pasteAs = (label: string, token: Token): MenuItem => ({ label, paste: token });
/**
 * Adds a key to a copy of the item, for tabs whose keys don't simply count up: the MEMORY tab uses
 * 1, 3, 4 and 7.
 */
const keyed = (key: string, item: MenuItem): MenuItem => ({ ...item, key });
/**
 * Such an item has no paste tokens, so code that gathers tokens from the menus, like collectTokens
 * in names.ts, passes over it.
 */
const act = (label: MenuItem["label"], run: (machine: Ti84Machine) => void): MenuItem => ({ label, run });
const tab = (name: string, ...items: readonly MenuItem[]): MenuTab => ({ name, items });
/**
 * The tabs are built once and the same array is returned at each call. Whatever depends on the
 * machine must therefore stand in a label function or in run.
 */
const fixedMenu = (...tabs: readonly MenuTab[]): MenuDef => ({ tabs: () => tabs });

const openScreen = <Id extends ScreenId>(
  label: MenuItem["label"],
  id: Id,
  ...args: ScreenArguments[Id]
): MenuItem =>
  act(label, (machine) => {
    // popMenus returns the screen under the menus. If that has a commit, it runs before the new
    // screen takes over.
    machine.popMenus().commit?.();
    machine.show(id, ...args);
  });

const submenu = (label: string, id: MenuId): MenuItem => act(label, (machine) => machine.openMenu(id));

/** Does something at once and says so on the home screen. */
const reported = (label: string, change: (machine: Ti84Machine) => void): MenuItem =>
  act(label, (machine) => {
    // The menus go first, so that the change sees the screen under them as top(): switchPlots
    // relies on this to tell whether it is a graph.
    machine.popMenus();
    change(machine);
    machine.addHistory(label, ["Done"]);
  });

/** Forms whose rows are typed: on one of their other rows a paste is dropped, but the form stays. */
const typedForms = new Set("statwiz testwiz distrwiz solver window tblset plotsetup".split(" "));

/**
 * Pastes the function into a form that can take it; otherwise its wizard opens from the home
 * screen. From the solver the token is pasted, while from a graph whose target gives nothing it
 * goes through distrwiz.
 */
function chooseDistribution(machine: Ti84Machine, token: Token): void {
  const screen = machine.popMenus();
  // The home screen is ruled out first, so there the wizard opens whatever its target says.
  if (screen !== machine.home() && (typedForms.has(screen.id) || screen.target?.())) {
    machine.paste([token]);
    return;
  }
  machine.goHome();
  machine.show("distrwiz", token);
}

const letters = [..."ABCDEFGHIJ"];

/** `[A] 2×3` once the matrix exists. */
function matrixLabel(machine: Ti84Machine, letter: string): string {
  // A matrix without rows reads 0×0, since rows[0] is missing then.
  const rows = machine.env.mats[letter];
  return rows ? `[${letter}] ${rows.length}×${rows[0]?.length ?? 0}` : `[${letter}]`;
}

function listNames(machine?: Ti84Machine): MenuItem[] {
  const custom = Object.keys(machine?.env.lists ?? {})
    .filter((name) => !isStandardList(name))
    .sort();
  // A custom name is pasted sign by sign: ABC becomes ∟, A, B and C, four tokens.
  return [
    ...pastes("L1 L2 L3 L4 L5 L6"),
    ...custom.map((name) => ({ label: `∟${name}`, paste: ["∟", ...name] })),
  ];
}

const tests =
  "Z-Test T-Test 2-SampZTest 2-SampTTest 1-PropZTest 2-PropZTest ZInterval TInterval 2-SampZInt 2-SampTInt 1-PropZInt 2-PropZInt χ²-Test χ²GOF-Test 2-SampFTest LinRegTTest LinRegTInt".split(
    " ",
  );

const zoomItem = (label: string, zoom: ZoomId): MenuItem =>
  act(label, (machine) => runZoomItem(machine, zoom));

/**
 * Pairs of a label and the operation handed to the graph screen. The Record type demands a list
 * for each graph mode, so a new mode doesn't compile without one.
 */
const calcItems: Readonly<
  Record<GraphMode, readonly (readonly [label: string, operation: CalcOperation])[]>
> = {
  func: [
    ["value", "value"],
    ["zero", "zero"],
    ["minimum", "min"],
    ["maximum", "max"],
    ["intersect", "isect"],
    ["dy/dx", "dydx"],
    ["∫f(x)dx", "integral"],
  ],
  par: [
    ["value", "value"],
    ["dy/dx", "dydx"],
    ["dy/dt", "dydt"],
    ["dx/dt", "dxdt"],
  ],
  pol: [
    ["value", "value"],
    ["dy/dx", "dydx"],
    ["dr/dθ", "drdθ"],
  ],
};

const plotTypeNames: Readonly<Record<PlotType, string>> = {
  scatter: "Scat",
  xyline: "xyLn",
  hist: "Hist",
  modbox: "MBox",
  box: "Box",
};

/**
 * A scatter plot of L1 and L2 at index 0 that is on reads "Plot1…On  Scat L1 L2" if hasYList holds
 * for its type. "On " is padded to the width of "Off", which keeps the type names aligned.
 */
function plotLabel(plot: StatPlot | undefined, index: number): string {
  const name = `Plot${index + 1}…`;
  if (!plot) return name;
  const yList = hasYList(plot.type) ? ` ${plot.yl}` : "";
  return `${name}${plot.on ? "On " : "Off"} ${plotTypeNames[plot.type]} ${plot.xl}${yList}`;
}

/**
 * Returns the change for reported to run. The plots are replaced by copies, so objects taken from
 * the old array keep their on state.
 */
const switchPlots = (on: boolean) => (machine: Ti84Machine) => {
  machine.plots = machine.plots.map((plot) => ({ ...plot, on }));
  machine.gver++;
  // The menu may have been opened on a graph, which shows the plots as they were.
  if (machine.top().id === "graph") machine.show("graph");
};

/**
 * Lists are emptied rather than deleted, so custom names still stand in the NAMES tab afterwards.
 */
export function clearAllLists(machine: Ti84Machine): void {
  for (const name of Object.keys(machine.env.lists)) machine.env.lists[name] = [];
  machine.gver++;
}

/**
 * Split at | because several of these tokens end in a space that has to be pasted, such as "If "
 * and "Lbl ".
 */
const controlItems = [
  ..."If |Then|Else|For(|While |Repeat |End|Pause |Lbl |Goto |IS>(|DS<(|Menu(|prgm|Return|Stop|DelVar ".split(
    "|",
  ),
].map(paste);

const inputItems = "Input |Prompt |Disp |DispGraph|DispTable|Output(|getKey|ClrHome|ClrTable"
  .split("|")
  .map(paste);

/** Inside the program editor the commands to write programs with; elsewhere the programs to run and edit. */
function programTabs(machine?: Ti84Machine): MenuTab[] {
  const names = Object.keys(machine?.programs ?? {}).sort();
  const execute = tab("EXEC", ...names.map((name) => ({ label: name, paste: ["prgm", ...name] })));
  // With no machine the writing commands are chosen, which lets collectors find their tokens; EXEC
  // is empty then. In the editor EXEC stays, so that one program can call another.
  if (!machine || machine.belowMenus().id === "prgmedit") {
    return [tab("CTL", ...controlItems), tab("I/O", ...inputItems), execute];
  }
  const createNew = act("Create New", (current) => {
    current.popMenus().commit?.();
    current.show("prgmname");
    current.alpha = false;
    current.alock = true;
  });
  return [
    execute,
    tab("EDIT", ...names.map((name) => openScreen(name, "prgmedit", name))),
    tab("NEW", createNew),
  ];
}

/** Every menu, in the order in which the CATALOG collects them. */
export const menuDefs: Readonly<Record<MenuId, MenuDef>> = {
  math: fixedMenu(
    tab(
      "MATH",
      ...pastes("►Frac ►Dec ³ ³√( ˣ√ fMin( fMax( nDeriv( fnInt("),
      pasteAs("summation Σ(", "Σ("),
      paste("logBASE("),
      openScreen("Solver…", "solver"),
    ),
    tab("NUM", ...pastes("abs( round( iPart( fPart( int( min( max( lcm( gcd( remainder(")),
    tab("CMPLX", ...pastes("conj( real( imag( angle( abs( ►Rect ►Polar")),
    tab(
      "PROB",
      paste("rand"),
      paste(" nPr "),
      paste(" nCr "),
      ...pastes("! randInt( randNorm( randBin( randIntNoRep("),
    ),
    tab("FRAC", pasteAs("n/d", "/"), paste("►F◄►D")),
  ),
  test: fixedMenu(
    tab("TEST", ...pastes("= ≠ > ≥ < ≤")),
    tab("LOGIC", paste(" and "), paste(" or "), paste(" xor "), paste("not(")),
  ),
  angle: fixedMenu(tab("ANGLE", ...pastes("° ' ʳ ►DMS R►Pr( R►Pθ( P►Rx( P►Ry("))),
  list: {
    // Worked out at each call, as custom lists can be added while the calculator runs.
    tabs: (machine) => [
      tab("NAMES", ...listNames(machine)),
      tab(
        "OPS",
        ...pastes("SortA( SortD( dim( Fill( seq( cumSum( ΔList("),
        keyed("9", paste("augment(")),
        keyed("0", paste("List►matr(")),
        keyed("A", paste("Matr►list(")),
        keyed("B", paste("∟")),
      ),
      tab("MATH", ...pastes("min( max( mean( median( sum( prod( stdDev( variance(")),
    ],
  },
  matrix: fixedMenu(
    tab(
      "NAMES",
      ...letters.map((letter) => ({
        // A function, since fixedMenu builds the item once while the size can change later: [A]
        // turns into [A] 2×3 when such a matrix is stored.
        label: (machine: Ti84Machine) => matrixLabel(machine, letter),
        paste: `[${letter}]`,
      })),
    ),
    tab(
      "MATH",
      ...pastes("det( ᵀ dim( Fill( identity( randM( augment( Matr►list( List►matr( cumSum("),
      ...pastes("ref( rref( rowSwap( row+( *row( *row+("),
    ),
    tab(
      "EDIT",
      ...letters.map((letter) => openScreen((machine) => matrixLabel(machine, letter), "matedit", letter)),
    ),
  ),
  stat: fixedMenu(
    tab(
      "EDIT",
      openScreen("Edit…", "statedit"),
      ...pastes("SortA( SortD("),
      paste("ClrList "),
      act("SetUpEditor", (machine) => machine.paste(["SetUpEditor"])),
    ),
    tab(
      "CALC",
      ...STATISTICS_COMMANDS.map((command) =>
        act(command.trim(), (machine) => {
          // Goes home instead of committing the screen below, as openScreen would.
          machine.goHome();
          machine.show("statwiz", command.trim());
        }),
      ),
    ),
    tab("TESTS", ...tests.map((test) => openScreen(`${test}…`, "testwiz", test)), paste("ANOVA(")),
  ),
  distr: fixedMenu(
    tab(
      "DISTR",
      ...DISTRIBUTION_FUNCTIONS.map((token) => act(token, (machine) => chooseDistribution(machine, token))),
    ),
    tab("DRAW", ...pastes("ShadeNorm( ShadeT( Shadeχ²( ShadeF(")),
  ),
  vars: fixedMenu(
    tab(
      "VARS",
      submenu("Window…", "vars_window"),
      submenu("Zoom…", "vars_zoom"),
      // Graph databases and pictures don't exist on this model; the entries keep the numbers of the others.
      act("GDB…", () => {}),
      act("Picture…", () => {}),
      submenu("Statistics…", "vars_stat"),
      submenu("Table…", "vars_table"),
      submenu("String…", "vars_string"),
    ),
    tab(
      "Y-VARS",
      submenu("Function…", "vars_func"),
      submenu("Parametric…", "vars_par"),
      submenu("Polar…", "vars_pol"),
    ),
  ),
  vars_window: fixedMenu(
    tab("X/Y", ...pastes("Xmin Xmax Xscl Ymin Ymax Yscl Xres ΔX ΔY")),
    tab("T/θ", ...pastes("Tmin Tmax Tstep θmin θmax θstep")),
  ),
  vars_zoom: fixedMenu(tab("ZX/ZY", ...pastes("ZXmin ZXmax ZXscl ZYmin ZYmax ZYscl"))),
  vars_stat: fixedMenu(
    tab("XY", ...pastes("n x̄ Sx σx ȳ Sy σy minX maxX minY maxY")),
    tab("Σ", ...pastes("Σx Σx² Σy Σy² Σxy")),
    tab("EQ", ...pastes("RegEQ a b c d r r² R²")),
    tab("TEST", ...pastes("p z t χ² df p̂ s lower upper")),
    tab("PTS", ...pastes("Q1 Med Q3")),
  ),
  vars_table: fixedMenu(tab("TABLE", ...pastes("TblStart ΔTbl"))),
  vars_string: fixedMenu(tab("STRING", ...pastes("Str1 Str2 Str3 Str4 Str5 Str6 Str7 Str8 Str9 Str0"))),
  vars_func: fixedMenu(tab("FUNCTION", ...slotNames.func.map(paste))),
  vars_par: fixedMenu(tab("PARAMETRIC", ...slotNames.par.map(paste))),
  vars_pol: fixedMenu(tab("POLAR", ...slotNames.pol.map(paste))),
  zoom: fixedMenu(
    tab(
      "ZOOM",
      zoomItem("ZBox", "box"),
      zoomItem("Zoom In", "in"),
      zoomItem("Zoom Out", "out"),
      zoomItem("ZDecimal", "decimal"),
      zoomItem("ZSquare", "square"),
      zoomItem("ZStandard", "standard"),
      zoomItem("ZTrig", "trig"),
      zoomItem("ZInteger", "integer"),
      zoomItem("ZoomStat", "stat"),
      zoomItem("ZoomFit", "fit"),
      zoomItem("ZQuadrant1", "quad1"),
    ),
    tab("MEMORY", zoomItem("ZPrevious", "prev"), zoomItem("ZoomSto", "sto"), zoomItem("ZoomRcl", "rcl")),
  ),
  calc: {
    // Follows the graph mode at the time of the call; without a machine the items for functions
    // are listed.
    tabs: (machine) => [
      tab(
        "CALCULATE",
        ...calcItems[machine?.mode.graph ?? "func"].map(([label, operation]) =>
          openScreen(label, "graph", "calc", operation),
        ),
      ),
    ],
  },
  statplot: fixedMenu(
    tab(
      "STAT PLOTS",
      ...[0, 1, 2].map((index) =>
        openScreen((machine) => plotLabel(machine.plots[index], index), "plotsetup", index),
      ),
      reported("PlotsOff", switchPlots(false)),
      reported("PlotsOn", switchPlots(true)),
    ),
  ),
  mem: fixedMenu(
    tab(
      "MEMORY",
      keyed(
        "1",
        act("About", (machine) => {
          machine.popMenus();
          const lines = ["Varnolt Calculator", "Clean-room model", "No ROM, no manuals"];
          machine.push(machine.make("result", "Classic Graphing 84", lines));
        }),
      ),
      keyed(
        "3",
        reported("Clear Entries", (machine) => {
          machine.entries = [];
        }),
      ),
      keyed("4", reported("ClrAllLists", clearAllLists)),
      keyed("7", submenu("Reset…", "reset")),
    ),
  ),
  reset: fixedMenu(
    tab(
      "RESET RAM",
      act("No", (machine) => machine.popMenus()),
      act("Reset", (machine) => {
        // The message is added after the reset, so it belongs to the fresh state rather than to
        // what was cleared.
        machine.reset();
        machine.addHistory("", ["RAM cleared"], "left");
      }),
    ),
  ),
  apps: fixedMenu(tab("APPLICATIONS")),
  catalog: { tabs: () => [], catalog: true },
  prgm: { tabs: programTabs },
  draw: fixedMenu(
    tab(
      "DRAW",
      ..."ClrDraw|Line(|Horizontal |Vertical |Tangent(|DrawF |Shade(|DrawInv |Circle(|Text("
        .split("|")
        .map(paste),
    ),
    tab("POINTS", ...pastes("Pt-On( Pt-Off( Pt-Change(")),
  ),
  /** Opened by no key; its functions reach the user through the CATALOG. */
  strfuncs: fixedMenu(tab("STRING", ...pastes("sub( length( inString( expr( toString("))),
};
