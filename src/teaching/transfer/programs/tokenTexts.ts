/** Consecutive codes: the first one, and the texts from it on, separated by "|". */
type CodeRows = readonly (readonly [first: number, texts: string])[];

/**
 * Gives each text the code of its row plus its place in the row: [0x24, "fnInt(|nDeriv("] yields
 * 0x24 for fnInt( and 0x25 for nDeriv(. Codes without a text need a new row, which is why 0x26 is
 * absent and the next row starts at 0x27. A text put in or taken out in the middle of a row shifts
 * all codes behind it.
 */
function byCode(rows: CodeRows): ReadonlyMap<number, string> {
  // Keeps the order of the rows, on which the token table relies when it takes the first code it
  // meets for a text. Should two rows overlap, the later text would replace the earlier one under
  // the same code.
  return new Map(
    rows.flatMap(([first, texts]) =>
      texts.split("|").map((text, place): [number, string] => [first + place, text]),
    ),
  );
}

/** The line break is no text inside a line. */
export const lineBreak = 0x3f;

/** A function ends with its parenthesis, a command that takes an argument with a blank. */
export const ONE_BYTE_TOKENS: ReadonlyMap<number, string> = byCode([
  [0x01, "►DMS|►Dec|►Frac|→|Boxplot|[|]|{|}|ʳ|°|⁻¹|²|ᵀ|³|(|)|round(|pxl-Test(|augment(|rowSwap("],
  [0x16, "row+(|*row(|*row+(|max(|min(|R►Pr(|R►Pθ(|P►Rx(|P►Ry(|median(|randM(|mean(|solve(|seq("],
  [0x24, "fnInt(|nDeriv("],
  [0x27, 'fMin(|fMax(| |"|,|i|!|CubicReg |QuartReg |0|1|2|3|4|5|6|7|8|9|.|ᴇ| or | xor |:'],
  [0x40, " and |A|B|C|D|E|F|G|H|I|J|K|L|M|N|O|P|Q|R|S|T|U|V|W|X|Y|Z|θ"],
  [0x5f, "prgm"],
  [0x64, "Radian|Degree|Normal|Sci|Eng|Float|=|<|>|≤|≥|≠|+|-|Ans|Fix |Horiz|Full|Func|Param|Polar"],
  [0x79, "Seq|IndpntAuto|IndpntAsk|DependAuto|DependAsk"],
  [0x82, "*|/|Trace|ClrDraw|ZStandard|ZTrig|ZBox|Zoom In|Zoom Out|ZSquare|ZInteger|ZPrevious"],
  [0x8e, "ZDecimal|ZoomStat|ZoomRcl"],
  [0x92, "ZoomSto|Text(| nPr | nCr |FnOn |FnOff |StorePic |RecallPic |StoreGDB |RecallGDB |Line("],
  [0x9d, "Vertical |Pt-On(|Pt-Off(|Pt-Change(|Pxl-On(|Pxl-Off(|Pxl-Change(|Shade(|Circle("],
  [0xa6, "Horizontal |Tangent(|DrawInv |DrawF "],
  [0xab, "rand|π|getKey|'|?|⁻|int(|abs(|det(|identity(|dim(|sum(|prod(|not(|iPart(|fPart("],
  [0xbc, "√(|³√(|ln(|e^(|log(|10^(|sin(|sin⁻¹(|cos(|cos⁻¹(|tan(|tan⁻¹(|sinh(|sinh⁻¹(|cosh(|cosh⁻¹("],
  [0xcc, "tanh(|tanh⁻¹(|If |Then|Else|While |Repeat |For(|End|Return|Lbl |Goto |Pause |Stop|IS>("],
  [0xdb, "DS<(|Input |Prompt |Disp |DispGraph|Output(|ClrHome|Fill(|SortA(|SortD(|DispTable|Menu("],
  [0xe7, "Send(|Get(|PlotsOn |PlotsOff |∟|Plot1(|Plot2(|Plot3("],
  [0xf0, "^|ˣ√|1-Var Stats |2-Var Stats |LinReg(a+bx) |ExpReg |LnReg |PwrReg |Med-Med |QuadReg "],
  [0xfa, "ClrList |ClrTable|Histogram|xyLine|Scatter|LinReg(ax+b) "],
]);

/**
 * None of these prefixes has a text in the one-byte table, so a first byte alone tells whether a
 * second one follows; a new prefix has to keep to that. The order of the prefixes matters too: r
 * stands under 0xBB as C2 and under 0x62 as 12, and BB C2 is written because 0xBB comes first. The
 * letters under 0xBB take two rows because BB is left out as a second byte: k is BA and l is BC.
 */
const twoByteRows: readonly (readonly [prefix: number, rows: CodeRows])[] = [
  [
    0xbb,
    [
      [0x00, "npv(|irr(|bal(|ΣPrn(|ΣInt(|►Nom(|►Eff(|dbd(|lcm(|gcd(|randInt(|randBin(|sub(|stdDev("],
      [0x0e, "variance(|inString(|normalcdf(|invNorm(|tcdf(|χ²cdf(|Fcdf(|binompdf(|binomcdf("],
      [0x17, "poissonpdf(|poissoncdf(|geometpdf(|geometcdf(|normalpdf(|tpdf(|χ²pdf(|Fpdf("],
      [0x1f, "randNorm(|tvm_Pmt|tvm_I%|tvm_PV|tvm_N|tvm_FV|conj(|real(|imag(|angle(|cumSum(|expr("],
      [0x2b, "length(|ΔList(|ref(|rref(|►Rect|►Polar|e|SinReg |Logistic |LinRegTTest |ShadeNorm("],
      [0x36, "Shade_t(|Shadeχ²(|ShadeF(|Matr►list(|List►matr(|Z-Test(|T-Test |2-SampZTest("],
      [0x3e, "1-PropZTest(|2-PropZTest(|χ²-Test(|ZInterval |2-SampZInt(|1-PropZInt(|2-PropZInt("],
      [0x45, "GraphStyle(|2-SampTTest |2-SampFTest |TInterval |2-SampTInt |SetUpEditor |Pmt_End"],
      [0x4c, "Pmt_Bgn|Real|re^θi|a+bi|ExprOn|ExprOff|ClrAllLists|GetCalc(|DelVar |Equ►String("],
      [0x56, "String►Equ(|Clear Entries|Select(|ANOVA(|ModBoxplot|NormProbPlot"],
      [0xb0, "a|b|c|d|e|f|g|h|i|j|k"],
      [0xbc, "l|m|n|o|p|q|r|s|t|u|v|w|x|y|z"],
    ],
  ],
  [0x5c, [[0x00, "[A]|[B]|[C]|[D]|[E]|[F]|[G]|[H]|[I]|[J]"]]],
  [0x5d, [[0x00, "L1|L2|L3|L4|L5|L6"]]],
  [
    0x5e,
    [
      [0x10, "Y1|Y2|Y3|Y4|Y5|Y6|Y7|Y8|Y9|Y0"],
      [0x20, "X1T|Y1T|X2T|Y2T|X3T|Y3T|X4T|Y4T|X5T|Y5T|X6T|Y6T"],
      [0x40, "r1|r2|r3|r4|r5|r6"],
      [0x80, "u|v|w"],
    ],
  ],
  [0x60, [[0x00, "Pic1|Pic2|Pic3|Pic4|Pic5|Pic6|Pic7|Pic8|Pic9|Pic0"]]],
  [0x61, [[0x00, "GDB1|GDB2|GDB3|GDB4|GDB5|GDB6|GDB7|GDB8|GDB9|GDB0"]]],
  [
    0x62,
    [
      [0x01, "RegEQ|n|x̄|Σx|Σx²|Sx|σx|minX|maxX|minY|maxY|ȳ|Σy|Σy²|Sy|σy|Σxy|r|Med|Q1|Q3|a|b|c|d|e"],
      [0x22, "R²"],
      [0x2d, "r²"],
    ],
  ],
  [
    0x63,
    [
      [0x00, "ZXscl|ZYscl|Xscl|Yscl"],
      [0x0a, "Xmin|Xmax|Ymin|Ymax|Tmin|Tmax|θmin|θmax|ZXmin|ZXmax|ZYmin|ZYmax"],
      [0x1a, "TblStart"],
      [0x21, "ΔTbl|Tstep|θstep"],
      [0x26, "ΔX|ΔY"],
      [0x36, "Xres"],
    ],
  ],
  [
    0x7e,
    [
      [0x00, "Sequential|Simul|PolarGC|RectGC|CoordOn|CoordOff|Connected|Dot|AxesOn|AxesOff|GridOn"],
      [0x0b, "GridOff|LabelOn|LabelOff"],
    ],
  ],
  [0xaa, [[0x00, "Str1|Str2|Str3|Str4|Str5|Str6|Str7|Str8|Str9|Str0"]]],
  [
    0xef,
    [
      [0x00, "setDate(|setTime(|checkTmr(|setDtFmt(|setTmFmt(|timeCnv(|dayOfWk(|getDtStr("],
      [0x08, "getTmStr(|getDate|getTime|startTmr|getDtFmt|getTmFmt|isClockOn|ClockOff|ClockOn"],
      [0x11, "OpenLib(|ExecLib|invT("],
      [0x31, "►F◄►D|remainder(|Σ(|logBASE("],
    ],
  ],
];

/** By first byte, then by second. Where several codes have one text, the earlier one is written. */
export const TWO_BYTE_TOKENS: ReadonlyMap<number, ReadonlyMap<number, string>> = new Map(
  twoByteRows.map(([prefix, rows]) => [prefix, byCode(rows)]),
);
