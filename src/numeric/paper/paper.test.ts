/*
 * Checks what `meantLine` proposes for lines as people type them into calculators. Each table
 * belongs to one set of model, angle unit and number style, and `rowsOf` turns its rows into
 * `EnteredLine` objects paired with the expected proposal. A row without `?` expects undefined, so
 * the tables also pin down where nothing may be asked. The last test drops the tables and feeds
 * extreme lines built from one repeated piece.
 */
import { expect, test } from "vitest";
import { type EnteredLine, meantLine, type PaperModel } from "./index.ts";

/**
 * Lines as `typed ==> shown result`, and behind `?` what is asked. Before them may stand the last answer in brackets; a
 * comma behind a model's name means a country with decimal commas, FIX a display with a fixed number of decimals.
 */
const lines = {
  "ti84 deg": `
    SIN(30) ==> 0 ? sin(30)
    2SQRT(16)+PI ==> 0 ? 2*√(16)+π
    10C3 ==> 0 ? 10 nCr 3
    10C3->A ==> 0 ? 10 nCr 3->A
    2*5P2 ==> 0 ? 2*(5 nPr 2)
    sin^2(30)+cos²(30) ==> ERR:SYNTAX ? sin(30)^2+cos(30)^2
    log2(8) ==> 1.204119983 ? log(8)/log(2)
    log1000 ==> 3
    log(2,500) ==> .1115336202 ? log(2500)
    log(1,000) ==> ERR:DOMAIN ? log(1000)
    log(8,2) ==> 3
    ln 2+1 ==> 1.098612289 ? ln(2)+1
    2 sin 30 cos 60 ==> .5176380902 ? 2*sin(30)*cos(60)
    sin 30*2 ==> .8660254038
    √9+16 ==> 5
    sqrt3²+4² ==> 5
    10c3 ==> 9.986295348 ? 10 nCr 3
    20c30 ==> 17.32050808
    2*PI() ==> ERR:SYNTAX ? 2*π
    جا(30) ==> 30 ? sin(30)
    sec(60) ==> .0237192593 ? 1/cos(60)
    cossec(30) ==> .9182649341 ? 1/sin(30)
    arsinh(0.75) ==> 0 ? sinh⁻¹(0.75)
    10%3 ==> 1E⁻22 ? remainder(10,3)
    20%150 ==> 30
    %18*150 ==> 0 ? 18%*150
    2 1/2*2 ==> ERR:SYNTAX ? (2+1/2)*2
    1.5e-3 ==> 1.077422743 ? 1.5E-3
    1.5e+3 ==> 7.077422743
    3X5+2 ==> 2 ? 3*5+2
    3x5+2 ==> 17
    3x5+2 ==> 62
    100.5+0.01x3 ==> 100.5 ? 100.5+0.01*3
    acos(sin30°x1)x2 ==> 90 ? cos⁻¹(sin(30°)*1)*2
    |-3|x2 ==> 0 ? abs(-3)*2
    0x5+12 ==> 12
    1.05^0x1000 ==> 0 ? 1.05^0*1000
    sin(12") ==> ERR:SYNTAX ? sin(0.00333333333333°)
    sin(35º24,6') ==> .8548515029 ? sin(35.41°)
    35°24'36''+1° ==> 1.6 ? 35.41+1
    3**2 ==> ERR:SYNTAX ? 3^2
    |3-5|*2 ==> 0 ? abs(3-5)*2
    1,250+350 ==> ERR:SYNTAX ? 1250+350
    80-10% ==> 79.9 ? 80*(1-10%)
    5%+10% ==> .15
    sin(30 ==> .5
    COS(90) ==> 0
    TAN(90) ==> 0
    1/0 ==> ERR:DIVIDE BY 0
    √(-4)*PI ==> 0
    2^3^2 ==> 64
    1/2π ==> 1.570796327
    {1,2}*2 ==> {2 4}
    2A+1 ==> 7
    L1(2) ==> 5
    (250) -30 ==> 220
    (250) x2 ==> 0 ? 250*2
    (250) x(1+1) ==> 6
    (250) -log(3.2*10^-4) ==> 253.49485 ? (-log(3.2*10^-4))
    (250) -10% ==> 249.9 ? 250*(1-10%)
    (.3333333333) *3 ==> 1
  `,
  "ti84 deg FIX": `
    (0.33) *100 ==> 33.33
    ln 2+1 ==> 2
    7/2 ==> 4
  `,
  "ti84 deg ,": `
    2.500+100 ==> 102.5 ? 2500+100
    1.234+100 ==> 101.234
    1.250,50*2 ==> ERR:SYNTAX ? 1250.50*2
    1,5+2 ==> ERR:SYNTAX ? 1.5+2
    log(3,2*10) ==> .3667257913 ? log(3.2*10)
    log(20,3) ==> 2.726833028
    log(2,5) ==> .4306765581 ? log(2.5)
    1,250*2 ==> ERR:SYNTAX ? 1.25*2
    RUNDEN(2,345;2) ==> 0 ? round(2.345,2)
  `,
  "ti30 deg": `
    tan-1(0.75) ==> -0.0130907171 ? tan⁻¹(0.75)
    1/2π ==> 0.1591549431
    8÷1/2 ==> 16
    2^3^2 ==> 512
    e5 ==> 100000
  `,
  "casio991 deg": `
    (120) abs(-2) ==> 2
    (3⌟1/3) *3 ==> 10
    MAX(2,3) ==> Syntax ERROR
    sqrt(3)*PI ==> π√3
    30°15'+1° ==> 31°15'0"
    30°15'20" ==> 30°15'20"
    6×10^5÷5 ==> 1.2×10^5
    1.05^10x1000-5x20 ==> 1 ? 1.05^10*1000-5*20
    2^3x(1+2)+1 ==> 513
    2πx5² ==> 0 ? 2*π*5^2
    5xcos(60)-10% ==> -0.1 ? 5*cos(60)*(1-10%)
    6/(πxln(2)) ==> 0.9184
    10C3x0.2^3 ==> 10 ? (10 nCr 3)*0.2^3
    sin(35deg24'36") ==> 0.9865721616 ? sin(35.41°)
    45°-30' ==> 15°0'0" ? 45-0.5
  `,
  "casiocg rad": `
    sin 30° ==> 1/2
    SIN(PI/6) ==> 0 ? sin(π/6)
    sin(35°24'36") ==> Syntax ERROR ? sin(35.41°)
    180-35°24'36" ==> Syntax ERROR ? 180-35.41
    180-2*30° ==> 178.9528024 ? 180-2*30
    1+30° ==> 1.523598776
    Int(-3.7)-INT(-5.5) ==> 2
    GCD(-12,18)+LCM(-4,6) ==> 18
  `,
  "nspire rad": `
    sin 30+1 ==> 30·sin+1 ? sin(30)+1
    10C3 ==> 10·c3 ? nCr(10,3)
    tan^-1(1) ==> 1/tan ? arctan(1)
    ln(2)*e^2 ==> ln(2)·e^2
    5/2.*2 ==> 5.
    2e3 ==> 2·e3 ? 2E3
    2e3 ==> 14
    th2+1 ==> 6
    arctan 3/4 ==> 3·arctan/4 ? arctan(3/4)
    sin 1/2 ==> sin/2 ? sin(1)/2
    1/0 ==> undef
    ln(0)*2 ==> -∞
    pow(2,3) ==> ∞ ? 2^3
    ln|-5| ==> 5·ln ? ln(abs(-5))
    (250) x(3+4) ==> 7·x
    2x ln(3) ==> 2·x·ln(3)
    sin(30º) ==> sin(30) ? sin(30°)
    2x sin(35°24'36") ==> Error: Syntax error ? 2*sin(35.41°)
  `,
};

/**
 * From `(250) x2 ==> 0 ? 250*2` it makes a line with the answer 250, typed `x2` and shown `0`, and
 * expects `250*2`.
 */
function rowsOf(settings: string, table: string): readonly (readonly [line: EnteredLine, meant?: string])[] {
  // Only a third word is looked at, so a table has either decimal commas or a fixed display, and
  // without that word both flags are false.
  const [model, angle, mark] = settings.split(" ");
  return table
    .trim()
    .split("\n")
    .map((row) => {
      // Brackets count as the last answer only at the start, without blanks inside and with one
      // behind, so a typed line can't begin that way itself. The shown part is matched lazily; a
      // greedy one would swallow the `?` and what follows. A row that doesn't fit leaves typed and
      // shown empty.
      const [, answer, typed = "", shown = "", meant] =
        /^\s*(?:\((\S+)\) )?(.+) ==> (.+?)(?: \? (.+))?$/.exec(row) ?? [];
      // The casts let any word of the key through the compiler. Without brackets, `answer` is left
      // out entirely instead of being set to undefined.
      const line: EnteredLine = {
        model: model as PaperModel,
        angle: angle as EnteredLine["angle"],
        typed,
        shown,
        decimalComma: mark === ",",
        rounded: mark === "FIX",
        ...(answer && { answer }),
      };
      return [line, meant];
    });
}

test.each(Object.entries(lines))(
  "%s: a line that isn't meant as its result says is asked about",
  (settings, table) => {
    // All rows of a table share one test, so the typed line is the message that tells which row
    // failed, and the first failure ends that table.
    for (const [line, meant] of rowsOf(settings, table)) expect(meantLine(line), line.typed).toBe(meant);
  },
);

// There is no expectation here: the test passes when every call returns without throwing, as a
// stack overflow would.
test("no line is too deep or too long for an answer", () => {
  const [[line] = []] = rowsOf("ti84 deg", "1 ==> 0");
  // Brackets, roots and signs nest, which costs recursion in a reader that descends. Pieces such
  // as `1÷2π/` and `1.234^` raise questions instead, and each question can double the ways to read
  // the line. Blanks and nines are merely long. The final 2 gives the last piece something to work
  // on.
  for (const part of ["(", "√", "|", "sinh(", "1÷2π/", "mod(1,", "1.234^", "-", " ", "9"])
    for (const count of [300, 100_000])
      meantLine({ ...line!, typed: `${part.repeat(count)}2`, decimalComma: true });
});
