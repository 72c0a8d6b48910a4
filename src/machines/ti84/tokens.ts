import { modelFunctions } from "./functions.ts";

/**
 * Everything typed on this model is a list of tokens: what one key or one menu item inserts, such as
 * `7`, `sin(` or `Xmin`. Only tokens of more than one cell stand in the registry; any single character
 * is a token by itself.
 */
export type Token = string;

const COMBINING_MARK = /\p{Mn}/u;
const CELLS = /\P{Mn}\p{Mn}*|\p{Mn}+/gu;

/** The characters as the display shows them: a combining mark shares the cell of its base. */
export const cellsOf = (text: string): string[] => text.match(CELLS) ?? [];

export const cellCount = (text: string): number => cellsOf(text).length;

const words = (text: string): string[] => text.split(" ");
const withBlank = (text: string): string[] => words(text).map((word) => `${word} `);
const withAndWithoutBlank = (text: string): string[] => [...words(text), ...withBlank(text)];
const numbered = (prefix: string, from: number, to: number, suffix = ""): string[] =>
  Array.from({ length: to - from + 1 }, (_, index) => `${prefix}${from + index}${suffix}`);

/** The commands of the STAT menu's CALC tab, as typed. */
export const STATISTICS_COMMANDS: readonly Token[] = [
  "1-Var Stats ",
  "2-Var Stats ",
  "Med-Med ",
  "LinReg(ax+b) ",
  "QuadReg ",
  "CubicReg ",
  "QuartReg ",
  "LinReg(a+bx) ",
  "LnReg ",
  "ExpReg ",
  "PwrReg ",
  "Logistic ",
  "SinReg ",
];

/** The functions of the DISTR menu's first tab. */
export const DISTRIBUTION_FUNCTIONS: readonly Token[] = words(
  "normalpdf( normalcdf( invNorm( invT( tpdf( tcdf( χ²pdf( χ²cdf( Fpdf( Fcdf( binompdf( binomcdf( poissonpdf( poissoncdf( geometpdf( geometcdf(",
);

const registered: readonly Token[] = [
  // Functions and operators
  ...words(
    "sin( cos( tan( sin⁻¹( cos⁻¹( tan⁻¹( sinh( cosh( tanh( sinh⁻¹( cosh⁻¹( tanh⁻¹( log( ln( 10^( e^( √( ³√( ˣ√ ⁻¹ Σ( not(",
  ),
  ...words("►Frac ►Dec ►DMS ►Rect ►Polar ►F◄►D Ans rand"),
  ...words("and or xor nPr nCr").flatMap((word) => [word, ` ${word} `]),
  ...words(
    "fMin( fMax( nDeriv( fnInt( logBASE( abs( round( iPart( fPart( int( min( max( lcm( gcd( remainder(",
  ),
  ...words(
    "conj( real( imag( angle( randInt( randNorm( randBin( randIntNoRep( solve( R►Pr( R►Pθ( P►Rx( P►Ry(",
  ),
  // Lists and matrices
  ...numbered("L", 1, 6),
  ...[..."ABCDEFGHIJ"].map((letter) => `[${letter}]`),
  ...words(
    "SortA( SortD( dim( Fill( seq( cumSum( ΔList( augment( List►matr( Matr►list( mean( median( sum( prod(",
  ),
  ...words("stdDev( variance( det( identity( randM( ref( rref( rowSwap( row+( *row( *row+("),
  // Function, window, table and string variables
  ...numbered("Y", 0, 9),
  ...numbered("X", 1, 6, "T"),
  ...numbered("Y", 1, 6, "T"),
  ...numbered("r", 1, 6),
  ...words("Xmin Xmax Xscl Ymin Ymax Yscl Xres ΔX ΔY Tmin Tmax Tstep θmin θmax θstep"),
  ...words("ZXmin ZXmax ZXscl ZYmin ZYmax ZYscl TblStart ΔTbl LEFT CENTER RIGHT"),
  ...numbered("Str", 0, 9),
  ...words("Plot1 Plot2 Plot3"),
  // Statistics
  ...words("x̄ p̂ Σx Σx² Σy Σy² Σxy Sx Sy σx σy minX maxX minY maxY Q1 Med Q3 r² R² RegEQ χ² df lower upper"),
  ...STATISTICS_COMMANDS,
  ...words("ClrAllLists SetUpEditor ANOVA( Plot1( Plot2( Plot3( Scatter xyLine Histogram ModBoxplot Boxplot"),
  "ClrList ",
  ...withAndWithoutBlank("PlotsOn PlotsOff FnOn FnOff"),
  ...DISTRIBUTION_FUNCTIONS,
  ...words("ShadeNorm( ShadeT( Shadeχ²( ShadeF("),
  // Modes, formats and zooms
  ...words("Normal Sci Eng Float Radian Degree Func Param Polar Connected Dot Real a+bi re^θi"),
  ...words("RectGC PolarGC CoordOn CoordOff GridOn GridOff AxesOn AxesOff LabelOn LabelOff ExprOn ExprOff"),
  "Fix ",
  ...words("ZStandard ZDecimal ZTrig ZInteger ZSquare ZoomStat ZoomFit ZQuadrant1 ZPrevious ZoomSto ZoomRcl"),
  "Zoom In",
  "Zoom Out",
  ...words("String►Equ( Equ►String("),
  // Programs
  ...words(
    "Then Else End For( Return Stop IS>( DS<( Menu( menu( prgm DispGraph ClrHome Output( ClrDraw Text(",
  ),
  ...words("Line( Pt-On( Pt-Off( Pt-Change( Circle( Tangent( Shade( DispTable ClrTable getKey"),
  ...words("sub( length( inString( expr( toString("),
  ...withAndWithoutBlank(
    "If While Repeat Pause Lbl Goto DelVar Input Prompt Disp DrawF DrawInv Horizontal Vertical",
  ),
];

const registry = new Set<Token>();
/** What the tokenizer looks for, by first character and longest first; made again after a registration. */
let readableTokens: Map<string, Token[]> | undefined;

function registerTokens(...texts: readonly Token[]): void {
  for (const text of texts) {
    if (cellCount(text) < 2 && !COMBINING_MARK.test(text)) continue;
    registry.add(text);
    readableTokens = undefined;
  }
}

registerTokens(...registered);

export const registeredTokens = (): readonly Token[] => [...registry];

function collectReadableTokens(): Map<string, Token[]> {
  // A command at the end of a line may have lost the blank behind it.
  const texts = new Set([...registry].flatMap((token) => [token, token.trim()]));
  const byFirstCharacter = new Map<string, Token[]>();
  for (const token of [...texts].sort((a, b) => b.length - a.length)) {
    const first = token.charAt(0);
    const sameStart = byFirstCharacter.get(first);
    if (sameStart) sameStart.push(token);
    else byFirstCharacter.set(first, [token]);
  }
  return byFirstCharacter;
}

function registryMatch(text: string, at: number): Token | undefined {
  readableTokens ??= collectReadableTokens();
  return readableTokens.get(text.charAt(at))?.find((token) => text.startsWith(token, at));
}

/** The limit keeps long texts without a parenthesis fast. */
const FUNCTION_CALL = /([A-Za-z][A-Za-z0-9]{0,30})\(/y;
const ONE_CELL = /.\p{Mn}*/suy;
const IN_LIST_NAME = /(?<=∟[A-Z0-9θ]{0,4})[A-Z0-9θ]/y;

function matchAt(pattern: RegExp, text: string, at: number): RegExpExecArray | null {
  pattern.lastIndex = at;
  return pattern.exec(text);
}

/** Stands before the statistic R² in a text, since πR² means a radius. */
export const STATISTIC_MARK = "  ";

/** Whether characters that read like one token mean several at this place. */
function isAccidental(token: Token, text: string, at: number, openBrackets: number): boolean {
  if (token === "R²") return !text.startsWith(STATISTIC_MARK, at - STATISTIC_MARK.length);
  // 1.10^(5) is a power of 1.10.
  if (token === "10^(") return /[\d.ᴇ]/.test(text.charAt(at - 1));
  // [[A][B]] has two rows of one variable.
  if (/^\[[A-J]\]$/.test(token)) return openBrackets === 1;
  // ∟LEFT is a list.
  return /^[A-Z0-9]+$/.test(token) && matchAt(IN_LIST_NAME, text, at) !== null;
}

/** Turns a text back into tokens; joined, they give the text unchanged. */
export function tokenizeEntry(text: string): Token[] {
  const tokens: Token[] = [];
  let openBrackets = 0;
  for (let at = 0; at < text.length; ) {
    const match = registryMatch(text, at);
    const known = match && isAccidental(match, text, at, openBrackets) ? undefined : match;
    const call = matchAt(FUNCTION_CALL, text, at);
    const isLongerCall =
      call !== null && call[0].length > (known?.length ?? 0) && modelFunctions.isFunctionName(call[1] ?? "");
    const token = isLongerCall ? call[0] : (known ?? matchAt(ONE_CELL, text, at)?.[0] ?? text.charAt(at));
    if (token === "[") openBrackets++;
    if (token === "]") openBrackets--;
    tokens.push(token);
    at += token.length;
  }
  return tokens;
}
