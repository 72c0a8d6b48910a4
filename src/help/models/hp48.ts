/*
 * Builds the reference texts for the calculator model hp48, whose keys can carry two shifted
 * actions and a letter besides the direct one. While the module loads, small helpers turn short
 * phrases into whole sentences, and the results are stored as plain strings in one constant, so
 * reading it later calls nothing. The wording for soft keys and letters comes from a shared
 * module, but the sentence for the two shifts is made here, as it fits this keyboard. No state is
 * kept beyond the finished object, and the helpers have to exist before the object is built.
 */
import type { ModelRef } from "../records.ts";
import { softKey, typesLetter } from "../writing/keyTexts.ts";

/**
 * Joins the two shifted actions of a key into one text for s. The phrases go in as they are, so
 * each starts in lower case after its colon and brings its own full stop; without the first one,
 * the halves would run together. For sin, "inverse sine." and "logarithm to base 10." give
 * "Left-shift: inverse sine. Right-shift: logarithm to base 10." An empty phrase would leave a
 * label with nothing behind it. This has to stand above the object: a const arrow function is not
 * usable before its line has run, and the calls below happen during loading.
 */
const shifted = (left: string, right: string): string => `Left-shift: ${left} Right-shift: ${right}`;

/**
 * The field a holds the text for the key's letter, and the calls run from A on f1 to Z on sub,
 * each letter once, so moving one means moving its neighbours too. The keys del, back, dot and spc
 * give s as a plain sentence that names no side; for del, the side stands in home. Stack levels
 * must agree between sections. Take the tip on storing with 5 and 'X': after both ENTERs, level 1
 * holds 'X' and level 2 holds 5, which is just what sto.p describes.
 */
const reference: ModelRef = {
  model: "hp48",
  overview:
    "A calculator that takes the numbers first and the operation last: 2 ENTER 3 + gives 5. Its stack has no end, and a level can hold a number, a formula, a list, a matrix, a text or a program. Menus above F1 to F6 hold most commands.",
  home: "Press ON to cancel what you are typing or to close an error. The stack stays as it is. DEL with the left shift clears the stack.",
  menus: [
    { name: "APPS", what: "All menus in one list. Choose one with F1 to F6." },
    {
      name: "Soft menus and NXT",
      what: "F1 to F6 choose the labels at the bottom. NXT shows the next six, left-shift NXT the six before.",
    },
    { name: "MODE", what: "Decimals, angles, complex numbers and number bases." },
    {
      name: "VAR",
      what: "Your variables. A label recalls its value, and left-shift with it stores level 1 there.",
    },
    { name: "TOOL", what: "Edits, recalls, stores and deletes." },
    {
      name: "SYMB, MATRX, LIST",
      what: "Derivatives, integrals and equations, then matrices and vectors, then lists.",
    },
    {
      name: "STAT",
      what: "In APPS, on the third page: adds data, and finds averages, deviations and the curve that fits best.",
    },
    { name: "MEM", what: "In APPS, on the third page: directories for your variables." },
    { name: "MTH", what: "Rounding, percent, probability, hyperbolic functions, and hours and minutes." },
  ],
  modes: [
    {
      name: "Display format",
      what: "STD shows every digit. For two decimals, type 2 and press FIX in the menu MODE.",
    },
    { name: "Angle mode", what: "DEG, RAD or GRAD in the menu MODE. The calculator starts in radians." },
    { name: "Complex numbers", what: "RECT shows two parts, POLAR length and angle." },
    { name: "Number base", what: "HEX, DEC, OCT or BIN for whole numbers that begin with #." },
    {
      name: "Alpha entry",
      what: "α types one letter. Press it twice to keep letters on, and once more to end it.",
    },
  ],
  tips: [
    "An operation uses the numbers at once: there is no = key.",
    "Put a formula between ' marks, such as 'X+1'.",
    "To store, type a value, ENTER, a name between ' marks, ENTER, and STO▶.",
    "Left-shift HIST (UNDO) brings the stack back as it was.",
    "Press ▼ to edit level 1.",
    "Press the right-shift key and the right arrow to step over a closing bracket.",
    "A small letter is α, left-shift and the letter's key.",
  ],
  keys: {
    f1: { p: softKey("first"), a: typesLetter("A") },
    f2: { p: softKey("second"), a: typesLetter("B") },
    f3: { p: softKey("third"), a: typesLetter("C") },
    f4: { p: softKey("fourth"), a: typesLetter("D") },
    f5: { p: softKey("fifth"), a: typesLetter("E") },
    f6: { p: softKey("sixth"), a: typesLetter("F") },
    apps: {
      p: "Opens the list of all menus.",
      s: shifted("opens mathematics.", "opens complex numbers."),
      a: typesLetter("G"),
    },
    mode: {
      p: "Opens the settings.",
      s: shifted("opens program words.", "opens comparisons."),
      a: typesLetter("H"),
    },
    tool: {
      p: "Opens edit, store and delete.",
      s: shifted("opens stack commands.", "opens lists."),
      a: typesLetter("I"),
    },
    var: { p: "Opens your variables.", s: shifted("opens matrices.", "opens texts."), a: typesLetter("J") },
    sto: {
      p: "Stores level 2 under the name in level 1.",
      s: shifted("recalls a variable by its name.", "deletes a variable by its name."),
      a: typesLetter("K"),
    },
    nxt: {
      p: "Next page of the menu.",
      s: shifted("page before.", "opens number bases."),
      a: typesLetter("L"),
    },
    hist: {
      p: "Brings back what you typed before.",
      s: shifted("undoes the last step.", "brings back what the last command used."),
      a: typesLetter("M"),
    },
    eval: {
      p: "Works out a formula or runs a program.",
      s: shifted("turns a formula into a decimal.", "derivative."),
      a: typesLetter("N"),
    },
    quote: {
      p: "Types ' marks for a formula or a name.",
      s: shifted("opens algebra.", "integral."),
      a: typesLetter("O"),
    },
    sqrt: {
      p: "Square root.",
      s: shifted("square.", "the root of level 2 that level 1 names."),
      a: typesLetter("P"),
    },
    left: { p: "Moves left in the line that you type." },
    up: { p: "Goes to the start of the line that you type." },
    sin: { p: "Sine.", s: shifted("inverse sine.", "logarithm to base 10."), a: typesLetter("Q") },
    cos: { p: "Cosine.", s: shifted("inverse cosine.", "ten to a power."), a: typesLetter("R") },
    tan: { p: "Tangent.", s: shifted("inverse tangent.", "types π."), a: typesLetter("S") },
    pow: {
      p: "Raises level 2 to the power in level 1.",
      s: shifted("e to a power.", "natural logarithm."),
      a: typesLetter("T"),
    },
    down: { p: "Edits level 1, or goes to the end of the line." },
    right: { p: "Moves right in the line that you type." },
    enter: {
      p: "Puts what you typed on the stack, or copies level 1.",
      s: shifted("types → for names in a program.", "edits level 1."),
    },
    chs: { p: "Makes a number negative.", s: shifted("types =.", "types ≠."), a: typesLetter("U") },
    eex: {
      p: "Times ten to the power that you type next.",
      s: shifted("types #, for whole numbers in a base.", "types : marks for a label."),
      a: typesLetter("V"),
    },
    del: { p: "Deletes the character at the cursor.", s: "Clears the stack.", a: typesLetter("W") },
    back: { p: "Deletes the character before, or level 1.", s: "Deletes the character at the cursor." },
    alpha: { p: "The next key types its letter." },
    "7": { p: "Types 7.", s: shifted("begins a program.", "begins a text.") },
    "8": { p: "Types 8.", s: shifted("begins a list.", "types brackets.") },
    "9": { p: "Types 9.", s: shifted("begins a vector or a matrix.", "types a comma.") },
    div: {
      p: "Divides.",
      s: shifted("one divided by the number.", "remainder of a division."),
      a: typesLetter("X"),
    },
    lshift: { p: "The next key does the left of what is printed above it." },
    "4": { p: "Types 4.", s: shifted("types <.", "types ≤.") },
    "5": { p: "Types 5.", s: shifted("types >.", "types ≥.") },
    "6": { p: "Types 6.", s: shifted("types ==, to compare.", "asks if levels 1 and 2 are the same.") },
    mul: {
      p: "Multiplies.",
      s: shifted("the number without its sign.", "level 1 percent of level 2."),
      a: typesLetter("Y"),
    },
    rshift: { p: "The next key does the right of what is printed above it." },
    "1": { p: "Types 1.", s: shifted("joins two numbers to a complex one.", "parts a complex number.") },
    "2": { p: "Types 2.", s: shifted("types the imaginary unit i.", "types the number e.") },
    "3": { p: "Types 3.", s: shifted("factorial.", "adds up a list.") },
    sub: { p: "Subtracts.", s: shifted("types brackets.", "changes the sign."), a: typesLetter("Z") },
    on: { p: "Cancels what you are typing, or closes an error." },
    "0": { p: "Types 0.", s: shifted("counts the levels of the stack.", "swaps levels 1 and 2.") },
    dot: { p: "Types the decimal point.", s: "Types a comma." },
    spc: { p: "Types a blank between values.", s: "Types _." },
    add: {
      p: "Adds. Joins two lists to one.",
      s: shifted("adds two lists item by item.", "multiplies the items of a list."),
    },
  },
};

/**
 * What leaves the module is finished data: calls such as softKey("first") and shifted(...) have
 * already run, so a change to a helper's wording reaches all the texts made with it at the next
 * load, and none of those written out by hand. An error thrown by a helper would stop the whole
 * module from loading, not just spoil one key. Code that walks through keys meets "0" to "9" first
 * and f1 only after them, because integer-like names come first in ascending order; a layout can't
 * be taken from that order.
 */
export default reference;
