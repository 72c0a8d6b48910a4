import { expect, test } from "vitest";
import {
  createEnv,
  evaluateSource,
  FunctionTable,
  formatValue,
  isCalcError,
} from "../../../numeric/index.ts";
import { naturalFunctions, roundingFunction } from "./index.ts";

function answer(source: string, functions = naturalFunctions): string {
  const env = createEnv({ functions, angle: "DEG" });
  try {
    return formatValue(evaluateSource(source, env));
  } catch (error) {
    return isCalcError(error) ? error.kind : String(error);
  }
}

test.each([
  ["nsInt(X²,0,3)", "9"],
  ["nsInt(X²,3,0)", "-9"],
  ["nsInt(X²,0,3,.001)", "9"],
  ["nsInt(X²,X,0,3)", "ARGUMENT"],
  ["nsInt(1/0,2,2)", "0"],
  ["nsInt(sin(X),0,360)", "0"],
  ["nsInt(X^5-X,‾2,2)", "0"],
  ["nsInt(int(X),‾9.5,3)", "-47"],
  ["nsInt(int(X),‾12.43,62.37)", "1830.35"],
  ["nsInt(e^(‾X),0,1000000)", "1"],
  // 2√x
  ["nsInt(1/√(X),0,4)", "4"],
  ["nsInt(1/√(4-X),0,4)", "4"],
  // x·ln x − x
  ["nsInt(ln(X),0,1)", "-1"],
  ["nsInt(1/X,0,1)", "DOMAIN"],
  ["nsInt(1/X²,‾1,1)", "DOMAIN"],
  // Two halves of 3·(1/2)^(1/3) and more: (x−0.5)^(−2/3) has its pole inside.
  ["nsInt(1/cbrt((X-.5)²),0,1)", "4.762203156"],
  ["nsInt(1/√(abs(X-1)),0,3)", "4.828427125"],
  // √π
  ["nsInt(exp(‾X²),‾1ᴇ99,1ᴇ99)", "1.772453851"],
  ["nsInt(nsInt(X³,0,X),0,10)", "5000"],
  ["nsInt(abs(X-1),0,3)-5/2", "0"],
  ["nsInt({1,X},0,1)", "DATA TYPE"],
  ["nsDer(X³,2)", "12"],
  ["nsDer(√(X),.01)", "5"],
  ["nsDer(1/X²,0)", "DOMAIN"],
  ["nsDer(cbrt(X),0)", "DOMAIN"],
  ["nsDer(int(X),3)", "DOMAIN"],
  ["nsDer(abs(X),0)", "0"],
  ["nsDer(X*abs(X),0)", "0"],
  ["nsDer(X²-4X,2)", "0"],
  ["nsDer((X-2)^3,2)", "0"],
  ["nsDer(3ᴇ8+1ᴇ‾6X,1)", "1E-6"],
  // Poles and ends of the domain close by
  ["nsDer(tan(X),89)", "57.30159763"],
  ["nsDer(ln(X+.05),0)", "20"],
  ["nsDer(√(1-X²),.99)", "-7.01792393"],
  ["nsDer(1/(X-1)²,1.0001)", "-2E12"],
  // π/180·cos(10⁶°), where long steps lead past many waves
  ["nsDer(sin(X),1000000)", ".0030307324"],
  // Two electrons at the distance of an atom; a current that rises within nanoseconds
  ["nsDer(8.99ᴇ9(1.6ᴇ‾19)²/X,1ᴇ‾10)", "-2.30144E-8"],
  ["nsDer(.001(1-e^(‾X/2ᴇ‾9)),0)", "500000"],
  // An integral is computed in doubles, which don't move where the decimals beside it do.
  ["nsDer(nsInt(X²-4,0,X),2)", "0"],
  ["nsDer(X+nsInt(.001X,0,X),3)", "1.003"],
  ["nsDer(1/(X-1)+nsInt(X,0,X),.99)", "-9999.01"],
  ["nsDer(nsInt(X²,0,X)-X^3/3,.7)", "0"],
  // Long steps over this staircase find 19.
  ["nsDer(X²-int(X),10)", "DOMAIN"],
  ["nsSum(X²,1,10)", "385"],
  ["nsSum(X,1,0)", "0"],
  ["nsSum(X,0,100001)", "DOMAIN"],
  ["nsSum(X,0,.5)", "DOMAIN"],
  ["nsProd(X,1,5)", "120"],
  ["nsProd(X,1,0)", "1"],
  ["nsTrn([[1,2][3,4]])", "[[1 3]\n [2 4]]"],
  ["nsDot([[1,2,3]],[[4][5][6]])", "32"],
  ["nsDot([[1,2]],[[1,2,3]])", "DIM MISMATCH"],
  ["nsCross([[1,2,3]],[[4,5,6]])", "[[-3 6 -3]]"],
  ["nsCross([[1,2]],[[4,5]])", "DIM MISMATCH"],
  ["nsNorm([[3,4]])", "5"],
  ["nsNorm(‾3)", "3"],
  ["nsAngle([[1,0]],[[1,1]])", "45"],
  ["nsAngle([[1,0]],[[0,0]])", "DOMAIN"],
  ["nsUnitV([[3][4]])", "[[.6]\n [.8]]"],
  ["nsPol(0,‾2)", "{2 -90}"],
  ["nsPol(1,1):X²+Y", "47"],
  ["nsPol(0,0)", "{0 0}"],
  ["nsRec(2,60)", "{1 1.732050808}"],
  ["nsRnd(2/3)-2/3", "3.333333333E-11"],
])("%s is %s", (source, result) => {
  expect(answer(source)).toBe(result);
});

test("a model rounds as its own display does", () => {
  const functions = new FunctionTable(naturalFunctions);
  functions.registerFunctions({ nsRnd: roundingFunction(() => ({ fix: 2, sig: 10 })) });
  expect(answer("nsRnd(2.345)", functions)).toBe("2.35");
  expect(answer("nsRnd(2.345)")).toBe("2.345");
});
