/** What the menus of commands offer. Each text types itself. */

const words = (text: string): readonly string[] => text.split(" ").map((name) => `${name}(`);

/**
 * `words` splits at single spaces and adds the parenthesis, so "gcd lcm" becomes "gcd(" and
 * "lcm(". Two spaces in a row would yield a lone "(" as a command.
 */
export const numberCommands = words(
  "approx exact factor propFrac gcd lcm mod remain floor ceiling round iPart fPart isPrime abs sign",
);

/**
 * The two strings are joined before the split, so the first must end in a space, or right and
 * polyQuotient would merge into one name.
 */
export const algebraCommands = words(
  "solve factor expand zeros cSolve cFactor cZeros nSolve comDenom propFrac getNum getDenom left right " +
    "polyQuotient polyRemainder polyGcd polyDegree polyCoeffs polyRoots cPolyRoots tExpand tCollect",
);

export const calculusCommands = words("taylor nDeriv nInt arcLen tangentLine normalLine fMin fMax impDif");

export const probabilityCommands = words(
  "nCr nPr rand randInt normCdf normPdf invNorm binomPdf binomCdf poissPdf poissCdf geomPdf geomCdf tCdf invt",
);

export const statisticsCommands = words(
  "mean median stDevSamp stDevPop varSamp varPop sum product cumulativeSum seq max min",
);

export const matrixCommands = words("det rref ref identity");
export const vectorCommands = words("dotP crossP norm dim rowDim colDim augment");

/**
 * A command may stand in several lists: abs is also a number command, and factor is in both the
 * number and the algebra list.
 */
export const complexCommands = words("real imag conj angle abs");

/**
 * Kept in alphabetical order regardless of case, since nothing here sorts it and a letter jumps to
 * the first label that starts with it. "Define " and "DelVar " end in a space instead of a
 * parenthesis, so they stand outside `words`.
 */
export const catalog: readonly string[] = [
  ...words(
    "abs angle approx arcLen augment binomCdf binomPdf ceiling cFactor colDim comDenom conj cos cosh crossP " +
      "cSolve cumulativeSum cZeros d",
  ),
  "Define ",
  "DelVar ",
  ...words(
    "det dim dotP exact exp expand factor floor fMax fMin fPart gcd geomCdf geomPdf getDenom getNum identity " +
      "imag impDif integral invNorm invt iPart isPrime lcm left limit ln log max mean median min mod nCr nDeriv " +
      "nInt norm normalLine normCdf normPdf nPr nSolve poissCdf poissPdf polyCoeffs polyDegree polyGcd " +
      "polyQuotient polyRemainder product propFrac rand randInt real ref remain right root round rowDim rref " +
      "sec seq sign simplify sin sinh solve sqrt stDevPop stDevSamp sum tan tangentLine tanh taylor tCdf " +
      "varPop varSamp zeros",
  ),
];
