/*
 * Plays keys on a minimal concrete machine and compares the texts of its screen, so that the key
 * handling shared by all models is checked without the layout of a real one. Each test gets a
 * fresh machine, and state such as an open view, a half-typed line or a shown error carries on
 * from one key to the next within it. Keys go through `play`, or through `press` with a source
 * where typing on a computer keyboard must differ from the keypad.
 */
import { beforeEach, expect, test } from "vitest";
import { type CalcValue, formatValue, realValue } from "../../numeric/index.ts";
import { play, screenTexts } from "../journeys.ts";
import { type EditItem, templateItem, tokenItem } from "./editor/items.ts";
import { MathEditor } from "./editor/mathEditor.ts";
import { NaturalMachine } from "./machine.ts";
import { choiceField, rawField, valueField } from "./views/form.ts";

/** The smallest model: key ids are actions, and its home screen is its entry line. */
class PlainMachine extends NaturalMachine {
  readonly ed = new MathEditor();
  /**
   * Makes the protected `openEntry` reachable for the tests. In a grid without an editor this also
   * creates one, so the call isn't a mere look.
   */
  readonly openLine = () => this.openEntry() ?? this.ed;

  /**
   * The null for 2nd keeps `press` from dispatching at all, which is why an error stays on the
   * screen behind it.
   */
  protected mapKey(key: string): string | null {
    if (key !== "2nd") return key;
    this.shift = !this.shift;
    return null;
  }
  protected homeAction(action: string): void {
    // The evaluation runs before `remember` is entered, so a line that fails leaves the history as
    // it was.
    if (action === "enter")
      this.remember(this.ed.linearize(), formatValue(this.evalSrc(this.ed.linearize())));
    else this.editAction(this.ed, action);
  }
  itemFor(action: string): EditItem | null {
    if (/^[0-9]$/.test(action)) return tokenItem(action);
    const signs: Record<string, EditItem> = {
      add: tokenItem("+"),
      div: tokenItem("÷", "/"),
      neg: tokenItem("-", "‾"),
      lparen: tokenItem("("),
      rparen: tokenItem(")"),
      nd: templateItem("frac"),
      pow: templateItem("pow"),
    };
    return signs[action] ?? null;
  }
  protected indicators = () => ({ shift: this.shift });
  protected homeLines = () => [{ text: this.ed.render(true).text }];
  protected errorTitle = (kind: string) => `${kind} Error`;
  protected errorHelp = () => ["help"];
  fmtShort = (value: CalcValue) => ({ text: formatValue(value, { digits: 4 }) });
}

let machine: PlainMachine;
beforeEach(() => {
  machine = new PlainMachine();
});

const shown = () => screenTexts(machine.screen());

test("a prefix key leaves an error shown; any other key only closes it", () => {
  play(machine, "1 div 0 enter 2nd");
  expect(shown()).toEqual(["DIVIDE BY 0 Error", "help"]);
  expect(machine.screen().ind.shift).toBe(true);
  play(machine, "enter");
  expect(shown()).toEqual(["1÷0"]);
});

// Typed, 2 clears the failed line and is then dispatched again; from the keypad it just closes the
// error. left and enter type no item, so even from the keyboard they keep 1÷0.
test.each([
  ["home", () => {}, "2"],
  ["field", () => machine.form(undefined, [valueField("a")], () => {}), "a=2"],
  [
    "cell",
    () =>
      machine.push({
        kind: "grid",
        header: ["x"],
        row: 0,
        col: 0,
        ed: null,
        rowsCount: () => 0,
        cell: () => "",
        set: () => {},
        delRow: () => {},
        label: () => "x",
      }),
    "x=2",
  ],
])("behind an error at %s, a typed sign begins the line anew", (_, open, anew) => {
  open();
  const failed = anew.replace("2", "1÷0");
  for (const [key, typed, expected] of [
    ["2", true, anew],
    ["2", false, failed],
    ["left", true, failed],
    ["enter", true, failed],
  ] as const) {
    // The view stays open through the four rounds, so what the last one left must go first.
    machine.openLine()?.clear();
    play(machine, "1 div 0 enter");
    machine.press(key, typed ? { source: "keyboard" } : {});
    expect(shown().at(-1), key).toBe(expected);
  }
});

// `press` notes the typed line before it dispatches. With the menu on top there is none, so the
// later 2 clears nothing and makes 12 of the 1, although the menu is closed by then.
test("a menu's error leaves the line that somebody is typing", () => {
  play(machine, "1");
  machine.menu("M", [{ label: "a", run: () => machine.evalSrc("1/0") }]);
  play(machine, "1");
  machine.press("2", { source: "keyboard" });
  expect(shown()).toEqual(["12"]);
});

// From the keyboard, add leaves the exponent and nd takes (1) as its numerator. From the keypad
// all of it stays in the exponent, and 4 lands in the numerator of a new fraction with an empty
// denominator.
test("operators typed on a computer keyboard leave an exponent, and a group becomes a numerator", () => {
  const keys = ["2", "pow", "3", "add", "lparen", "1", "rparen", "nd", "4"];
  for (const key of keys) machine.press(key, { source: "keyboard" });
  expect(shown()).toEqual(["2^3+(1)/4"]);
  machine.ed.clear();
  for (const key of keys) machine.press(key);
  expect(shown()).toEqual(["2^(3+(1)4/)"]);
});

test("menus wrap around, scroll, and are gone before their item runs", () => {
  const chosen: string[] = [];
  const labels = ["a", "b", "c", "d", "e", "f", "g", "h", "i", "j"];
  const open = () =>
    machine.menu(
      "M",
      labels.map((label) => ({ label, run: () => chosen.push(`${label}${machine.views.length}`) })),
    );
  // From the first item, up goes to the tenth, whose key is A. The title takes one of the four
  // rows, which leaves three for items.
  open();
  play(machine, "up");
  expect(shown()).toEqual(["M", "8:h", "9:i", "A:j"]);
  play(machine, "enter");
  open();
  play(machine, "0 2");
  open();
  play(machine, "A");
  expect(chosen).toEqual(["j0", "b0", "j0"]);
});

test("a menu with its own keys is not chosen by place; tabs turn over", () => {
  let chosen = "";
  const run = () => {
    chosen += machine.top()?.kind === "menu" ? "below " : "gone ";
  };
  machine.menu(undefined, [{ key: "7", label: "seven", run }]);
  play(machine, "1 7");
  machine.tabs([
    { title: "A", items: [{ label: "a", run }] },
    { title: "B", items: [{ label: "b", run }] },
  ]);
  play(machine, "left");
  expect(shown()).toEqual(["A [B]", "1:b"]);
  play(machine, "quit");
  machine.push({
    kind: "menu",
    tabs: [{ title: "", items: [{ label: "a", run }] }],
    tab: 0,
    sel: 0,
    numbered: true,
    keep: true,
  });
  // The 1 before chose nothing, and 7 ran with its menu closed: "gone ". This menu has `keep`, so
  // its item still finds it on top: "below ".
  play(machine, "enter");
  expect(chosen).toBe("gone below ");
});

test("a form hands over values, choices and editors, and keeps what was typed after an error", () => {
  let values: readonly unknown[] = [];
  const third = realValue("0.33333333333333");
  const fields = [
    valueField("a", "0.33", third),
    valueField("b"),
    choiceField("c", ["x", "y"]),
    rawField("f", new MathEditor()),
  ] as const;
  machine.form("F", fields, (submitted) => {
    values = submitted;
    machine.closeAll();
  });
  // left turns the choice from x round to y, and enter on the last field submits. The empty b then
  // fails with SYNTAX.
  play(machine, "down down left down enter");
  expect(shown()).toEqual(["SYNTAX Error", "help"]);
  play(machine, "enter up up neg 1 div 4 enter");
  expect(shown()).toEqual(["F", "a=0.33", "b=-0.25", "c: x [y]"]);
  play(machine, "up clear");
  expect(shown()[2]).toBe("b=-.25");
  play(machine, "enter enter enter");
  // Field a hands over all digits of `third`, not the 0.33 it shows, and the choice arrives as its
  // index, 1 for y.
  expect(values).toEqual([third, realValue(-0.25), 1, fields[3].ed]);
  expect(machine.views).toEqual([]);
});

test("a grid takes typed values, also in the row behind its last one", () => {
  const cells = ["1", "2"];
  machine.push({
    kind: "grid",
    header: ["L"],
    row: 0,
    col: 0,
    ed: null,
    // Read anew at every call, so the grid grows once `set` has written to the index behind the
    // last cell.
    rowsCount: () => cells.length,
    cell: (row) => cells[row] ?? "",
    set: (row, _col, value) => {
      cells[row] = formatValue(value);
    },
    delRow: (row) => cells.splice(row, 1),
    label: (row) => `L(${row + 1})`,
  });
  // The third down goes no further than row 2, the empty one behind two cells.
  play(machine, "down down down 1 add 2");
  expect(shown()).toEqual(["", "L(3)=1+2"]);
  play(machine, "enter up 5 div 0 enter");
  expect(shown()[0]).toBe("DIVIDE BY 0 Error");
  // enter closes the error, and clear drops 5÷0 but not the grid. Storing 3 had moved on to row 3,
  // so the two ups lead to row 1, and del removes the "2".
  play(machine, "enter clear up del");
  expect(cells).toEqual(["1", "3"]);
  play(machine, "clear");
  expect(machine.views).toEqual([]);
});
