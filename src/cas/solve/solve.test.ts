/*
 * Sends typed commands through evaluation and back to display text, then compares the printed
 * answers with tables of expected strings. Because text is compared, a change in the order of
 * solutions, in spacing or in the numbering of n1 and c1 fails a line even where the mathematics
 * is the same. Every command gets a fresh context, so lines don't depend on each other.
 */
import { expect, test } from "vitest";
import { newContext } from "../evaluate/context.ts";
import { evaluateText } from "../evaluate/evaluateText.ts";
import { toDisplayText } from "../text/linearText.ts";
import { type CasSettings, casSettings } from "../tree/settings.ts";

function show(command: string, settings: Partial<CasSettings> = {}): string {
  // Later spreads win: a test's own settings override the defaults.
  const options = { mode: "auto" as const, ...casSettings, ...settings };
  return toDisplayText(evaluateText(command, newContext(), options).value);
}

/** Lines of the form: command ==> what is shown. */
function check(lines: string, settings?: Partial<CasSettings>): void {
  // A line without the arrow yields a pair of one element, which can't equal the two-element
  // result, so a mistyped line fails instead of being skipped.
  const pairs = lines
    .trim()
    .split("\n")
    .map((line) => line.split(" ==> ").map((part) => part.trim()));
  // The whole table is compared at once, so a failure shows each differing line beside its
  // command.
  expect(pairs.map(([command]) => [command, show(command!, settings)])).toEqual(pairs);
}

test("equations of every family at school", () => {
  // Several lines guard against false roots. Squaring √(x+2)=x gives x^2-x-2=0 with roots 2 and
  // -1, but √1 is not -1, so 2 alone remains. In 4^x-3*2^x-4=0 the unknown 2^x would be 4 or -1,
  // and a power of 2 is never negative. Conditions that simplification would lose must show as
  // well: 3/(x-1)=6/(2x-2) holds everywhere except at 1.
  check(`
    solve(a*x+b=0,x) ==> x=-b/a
    solve(x^2=2,x) ==> x=-√2 or x=√2
    solve(x^2+x+1=0,x) ==> false
    solve(x^4-10x^2+1=0,x) ==> x=-√2-√3 or x=√2-√3 or x=-√2+√3 or x=√2+√3
    solve(x^3-3x+1=0,x) ==> x=-1.87939 or x=0.347296 or x=1.53209
    solve((x^2-1)/(x-1)=0,x) ==> x=-1
    solve(√(x+2)=x,x) ==> x=2
    solve(√(x+1)+√(x+6)=5,x) ==> x=3
    solve(x^(2/3)=4,x) ==> x=-8 or x=8
    solve(e^(2x)-3e^x+2=0,x) ==> x=0 or x=ln(2)
    solve(4^x-3*2^x-4=0,x) ==> x=2
    solve(2^(x+1)=3^x,x) ==> x=-ln(2)/(ln(2)-ln(3))
    solve(ln(x)+ln(x-1)=ln(6),x) ==> x=3
    zeros(ln(x)+ln(x-1)-ln(6),x) ==> {3}
    solve(ln(x)+ln(x+3)=17/100,x) ==> x=(√(4·e^(17/100)+9)-3)/2
    solve(5ln(x)+ln(2x)=3,x) ==> x=2^(5/6)·√e/2
    solve(ln(x^2+x)=800,x) ==> x=(-√(4·e^800+1)-1)/2 or x=(√(4·e^800+1)-1)/2
    solve(log(x,2)+log(x,4)=3,x) ==> x=4
    solve(abs(x-1)=3,x) ==> x=-2 or x=4
    solve(abs(x-1)+abs(x+2)=3,x) ==> x≥-2 and x≤1
    solve(1/r=1/a+1/b,r) ==> r=a·b/(a+b)
    solve(floor(2x+1)=5,x) ==> x≥2 and x<5/2
    solve(v^2=u^2+2a*s,u) ==> u=-√(v^2-2·a·s) or u=√(v^2-2·a·s)
    solve(0=0,x) ==> true
    solve(e^(ln(x+3))=-5,x) ==> false
    solve(√x*√x=x,x) ==> x≥0
    solve(1/x+x=1/x,x) ==> false
    solve(3/(x-1)=6/(2x-2),x) ==> x≠1
    solve(asin(x)+acos(x)=π/2,x) ==> x≥-1 and x≤1
    solve(tan(x)=sin(x)/cos(x),x) ==> x≠π·n1+π/2
  `);
});

test("periodic equations have general solutions in the unit of angles", () => {
  // The letters n1 and n2 stand for whole numbers. One that the equation already uses is not taken
  // again, so sin(x)=n1 is answered with n2. For sin(x)/x=0 the exception x≠0 has to stay, since
  // n1=0 would otherwise give the place where the quotient has no value.
  check(`
    solve(sin(x)=1/2,x) ==> x=2·π·n1+π/6 or x=2·π·n1+5·π/6
    solve(2*sin(x)*x=0,x) ==> x=π·n1
    solve(sin(2x)=cos(x),x) ==> x=π·n1+π/2 or x=2·π·n2+π/6 or x=2·π·n2+5·π/6
    solve(sin(x)*cos(x)=1/4,x) ==> x=π·n1+π/12 or x=π·n1+5·π/12
    solve(sin(x)+cos(x)=2,x) ==> false
    solve(sin(x)^2=1/4,x) ==> x=π·n1-π/6 or x=π·n2+π/6
    solve(sin(x+π/6)=2*cos(x),x) ==> x=π·n1+π/3
    solve(sin(3x)=cos(x-π/4),x) ==> x=π·n1+π/8 or x=π·n2/2+3·π/16
    solve(tan(x)+cot(x)=4,x) ==> x=π·n1+π/12 or x=π·n1+5·π/12
    solve(sin(π*cos(x))=0,x) ==> x=π·n1/2
    solve(cos(atan(x))=1/2,x) ==> x=-√3 or x=√3
    solve(sin(x)/x=0,x) ==> x=π·n1 and x≠0
    solve(sin(2x)/cos(x)=0,x) ==> x=π·n1
    solve(sin(x)=n1,x) ==> x=2·π·n2+sin⁻¹(n1) or x=2·π·n2+π-sin⁻¹(n1)
  `);
  // The same equation in degrees has the period 360 in place of 2·π.
  check("solve(sin(x)=1/2,x) ==> x=360·n1+30 or x=360·n1+150", { angle: "DEG" });
});

test("complex roots", () => {
  // For z+2*conj(z)=3+i, writing z as a+b·i gives 3a-b·i=3+i, hence a=1 and b=-1. The equation
  // z*conj(z)=4 holds on a whole circle and comes back as a command.
  check(`
    csolve(x^2+2x+5=0,x) ==> x=-1-2·i or x=-1+2·i
    czeros(x^4+4,x) ==> {-1-i,-1+i,1-i,1+i}
    csolve(z+2*conj(z)=3+i,z) ==> z=1-i
    csolve(z*conj(z)=4,z) ==> csolve(conj(z)·z=4,z)
    csolve(x^3=8,x) ==> x=-1-√3·i or x=-1+√3·i or x=2
    factor(x^4+1,x) ==> (x^2+√2·x+1)·(x^2-√2·x+1)
  `);
});

test("a real unknown beside i solves both halves of the equation", () => {
  // Here solve keeps x real, so the real and the imaginary part must both agree. In
  // x^2-(2+i)*x+2i=0 they are x^2-2x=0 and 2-x=0, which share x=2; the other complex root, i, is
  // not real. An inequality needs a real left side, which leaves x=0 for x^2+i*x<4.
  check(`
    solve(abs(3+x*i)=5,x) ==> x=-4 or x=4
    solve(x^2-(2+i)*x+2i=0,x) ==> x=2
    solve((x^2+x*i)/x=i,x) ==> false
    solve(z^2+1=0,z) ==> false
    solve(e^(i*x)=-1,x) ==> x=2·π·n1+π
    solve(cos(x)+i*sin(x)=1,x)|x≥0 and x≤7 ==> x=0 or x=2·π
    solve(x^2+i*x<4,x) ==> x=0
    solve(x+y*i=(1+i)^2,{x,y}) ==> x=0 and y=2
    zeros(abs(x+i)-2,x) ==> {-√3,√3}
    solve(cos(i*x)=cosh(x),x) ==> true
    solve(sin(i*x)=i*x,x) ==> x=0
    solve((x-2)*(cos(x)+i*sin(x))=0,x) ==> x=2
    solve(x/abs(x+i)=x/√(x^2+1),x) ==> true
    solve(i^n=-1,n) ==> n=4·n1+2
    solve((1+i)^n=16,n) ==> solve((1+i)^n=16,n)
    solve((1+i)^n=-1024,n) ==> solve((1+i)^n=-1024,n)
    solve(w*z=1+i,z) ==> solve(w·z=1+i,z)
    solve({(r+i)*x=u,y=2x},{x,y}) ==> x=u/(r+i) and y=2·u/(r+i)
  `);
});

test("very large, very small and rounded roots are none the worse for it", () => {
  // Two opposite demands meet here. In doubles 0.1+0.2-0.3 leaves about 5.6E-17, which must count
  // as zero, or 0.1x+0.2x=0.3x+1 would get a root near 1.8E16. Yet the coefficient 1.6E-19 is
  // meant as typed and must give 3.125E19. In x^2+10^200*x+1=0 the small root -1.E-200 must not
  // vanish beside the large one. Exact input such as 10^(-20) keeps exact roots, while decimal
  // input gives decimals.
  check(`
    solve(1/x=10^11,x) ==> x=1/100000000000
    solve(x^4+10^6*x^2=1,x) ==> x=-√(√250000000001-500000) or x=√(√250000000001-500000)
    solve(e^(2x)+10^8*e^x=1,x) ==> x=ln(√2500000000000001-50000000)
    solve(x^2=10^(-20),x) ==> x=-1/10000000000 or x=1/10000000000
    solve(10^400*x=10^399,x) ==> x=1/10
    solve(x^3+0.5x=3375075,x) ==> x=150.
    solve(1.6E-19*x=5,x) ==> x=3.125E19
    solve(x^2+10^200*x+1=0,x) ==> x=-1.E200 or x=-1.E-200
    solve(1.6E-19*x+y=2 and 1.6E-19*x-y=1,{x,y}) ==> x=9.375E18 and y=0.5
    solve(x^2-1.4x+0.49=0,x) ==> x=0.7
    solve((x+1)^40*(x-2)^30-x^5+7=0,x) ==> x=1.71744 or x=2.23771
    solve(0.1x+0.2x=0.3x+1,x) ==> false
    solve(0.1x+0.2x=0.3x+e^(-0.5x),x) ==> false
    solve(0.1x+0.2x=0.3x+2^(0.5x)-8,x) ==> x=6.
    solve(1.05^x=2+1.6*10^(-19)*x,x) ==> x=-1.25E19 or x=14.2067
    solve(0.30000000000000004x=0.3x+1,x) ==> false
    solve(0.1x+0.2x≥0.3x-1,x) ==> true
    solve(0.1x+0.2x=0.3x+a,x) ==> solve(0.3·x=a+0.3·x,x)
    solve(y=(x-0.5)^2+3.9 and y=3.9,{x,y}) ==> x=0.5 and y=3.9
    solve(ln(1-5.5x)=ln(-3x-0.68),x) ==> false
    solve(log(x)+0.91*log(x+0.4)=3,x) ==> x=37.0218
    solve((1+0.01x)^100=2,x) ==> x=-200.696 or x=0.695555
    solve(50000=100.5*((1+r/12)^120-1)/(r/12),r) ==> r=0.242824
    solve(x^6+ln(x)=10^300,x) ==> x=1.E50
    cSolve(x^2+0.2x=0.1x^2+0.9x^2+0.2x-4,x) ==> false
    zeros(0.1x+0.2x-0.3x-1,x) ==> {}
    polyRoots({0.1+0.2-0.3,1,2}) ==> {-2.}
    solve(x^7.7+9.6x=3.9,x) ==> x=0.406149
  `);
});

test("without a formula all roots are found, or shown to be none", () => {
  // Roots may lie very far apart: x+e^(-x)=10^70 has one near -161, where the exponential alone
  // reaches 10^70, and one at 10^70. With √x in place of x the negative one falls outside the
  // domain. In e*ln(x)=x the two sides touch at e without crossing, so no change of sign reveals
  // that root. An answer of false claims that no root exists, as for atan(x)=2, which lies above
  // π/2.
  check(`
    solve(cos(x)=x,x) ==> x=0.739085
    solve(x+ln(x)=200,x) ==> x=194.728
    solve(x+ln(x)=10^15,x) ==> x=1.E15
    solve(x+sin(x)=10^70,x) ==> x=1.E70
    solve(x+e^(-x)=10^70,x) ==> x=-161.181 or x=1.E70
    solve(√x+e^(-x)=10^70,x) ==> x=1.E140
    solve(atan(x)+1/(x^2+1)=10^70,x) ==> false
    solve(1/x=sin(x)+2,x) ==> x=0.415961
    solve(sin(x)=ln(x)+30,x) ==> x=9.35762E-14
    solve(cos(x)*cosh(x)=1,x)|-1<x<12 ==> x=0 or x=4.73004 or x=7.8532 or x=10.9956
    solve(2^x=x^2,x) ==> x=-0.766665 or x=2 or x=4
    solve(log(log(x-1))=x-4,x) ==> x=2.02467 or x=3.6218
    solve(x-2=sin(x-2),x) ==> x=2
    solve(sin(x)=ln(x),x) ==> x=2.21911
    solve(x*cos(x)=x^2-1,x) ==> x=-0.685174 or x=1.19836
    solve(e^x+sin(x)=x^2,x) ==> x=-0.450067
    solve(ln(x)=x,x) ==> false
    solve(e*ln(x)=x,x) ==> x=e
    solve((e^x-1-x)^4=x^9,x) ==> x=0 or x=0.0685143 or x=2.23325
    solve((x-1)^(2/3)=e^(x-3),x) ==> x=0.953563 or x=1.05399 or x=3.64961
    solve(sin(x+2)-6/(2x-1)=4,x)|-2≤x≤0 ==> x=-0.499185
    solve(cos(400+abs(x))=1/4,x)|2≤x≤7 ==> x=128·π+cos⁻¹(1/4)-400
    solve(sign(x)=5x*(3-2x),x) ==> x=-√265/20+3/4 or x=0 or x=-√185/20+3/4 or x=√185/20+3/4
    solve(e^abs(ln(x+1))=-2x-4,x) ==> false
    solve(atan(x)=2,x) ==> false
    solve(tanh(x)=2,x) ==> false
  `);
});

test("an equation that holds on a whole stretch is never answered by single points", () => {
  // In max(x,0)=max(x^2-4,0) both sides are 0 from -2 to 0, and beyond that x=x^2-4 adds the
  // single point (1+√17)/2. The last line is the counterpart: cos(x) and 1-x^2/2 differ by only
  // about x^4/24 near 0, which looks like a stretch but is one point.
  check(`
    solve(atan(x)+atan(1/x)=π/2,x) ==> x>0
    solve(atan(x)+atan(2)=atan((x+2)/(1-2x)),x) ==> x<1/2
    solve(√(x^2)=x,x) ==> x≥0
    solve(√(x^2-4x+4)=x-2,x) ==> x≥2
    solve(max(√x,1)=1,x) ==> x≥0 and x≤1
    solve(max(x,0)=max(x^2-4,0),x) ==> x≥-2 and x≤0 or x=√17/2+1/2
    solve(cosh⁻¹(cosh(x))=x,x) ==> x≥0
    solve(asin(sin(x))=x,x) ==> x≥-π/2 and x≤π/2
    solve(√(1-sin(x)^2)=cos(x),x)|0≤x≤2π ==> x≥0 and x≤π/2 or x≥3·π/2 and x≤2·π
    solve(asin(2x*√(1-x^2))=2*asin(x),x) ==> x≥-√2/2 and x≤√2/2
    solve(asin(sin(x-20))=x-20,x) ==> x≥-π/2+20 and x≤π/2+20
    solve(cos(x)=1-x^2/2,x) ==> x=0
  `);
  // In degrees the stretch for asin(sin(x)) runs from -90 to 90. The second equation has no range
  // given here, unlike its line above, and stays as entered.
  check(
    `
    solve(asin(sin(x))=x,x) ==> x≥-90 and x≤90
    solve(√(1-sin(x)^2)=cos(x),x) ==> solve(√(1-(sin(x))^2)=cos(x),x)
  `,
    { angle: "DEG" },
  );
});

test("what can't be decided stays as entered", () => {
  // Each string is both the input and the expected output, so it must be spelled as the display
  // prints it, with · and |x|. Many depend on a letter of unknown value: dividing a·x>1 by a would
  // turn the sign round for negative a, and a=0 doesn't mention x at all. The zeros of |x|-x fill
  // a half-line, which a list can't hold.
  const commands = [
    "solve(a=p·(r+1)^n,r)",
    "solve(√(a+x)=x,x)",
    "solve(x^3+a·x+b=0,x)",
    "solve(a=0,x)",
    "solve(sin(x)=x/1000,x)",
    "solve(tan(x)=x,x)",
    "solve(ln(x)+sin(x)=150,x)",
    "solve(a·x>1,x)",
    "solve(a·x>0,x)",
    "solve(√(a·x)≥0,x)",
    "solve(√x>a,x)",
    "solve(|a·x|=a,x)",
    "solve(tan(x)>1,x)",
    "solve(floor(x)>2,x)",
    "solve(ln(x)≤e^12,x)",
    "solve(root(x+√2,3)≤2^(6·x-30),x)",
    "solve(x+y=1 and x+y=a,{x,y})",
    "zeros(|x|-x,x)",
  ];
  expect(commands.map((command) => show(command))).toEqual(commands);
});

test("inequalities and combined conditions", () => {
  // Domains limit the answers: √x<2 needs x≥0 besides x<4, and (x^2-x)/x^2≥0 leaves out 0, where
  // the denominator vanishes. For abs(x^2-4)<3 the square lies between 1 and 7, which gives two
  // separate intervals.
  check(`
    solve(2x+1<5,x) ==> x<2
    solve((x-1)*(x-3)>0,x) ==> x<1 or x>3
    solve((x^2-x)/x^2≥0,x) ==> x<0 or x≥1
    solve(x^2≤0,x) ==> x=0
    solve(√x<2,x) ==> x≥0 and x<4
    solve(ln(x)<0,x) ==> x>0 and x<1
    solve(5^x≤2^(x+3),x) ==> x≤-3·ln(2)/(ln(2)-ln(5))
    solve(abs(x^2-4)<3,x) ==> x>-√7 and x<-1 or x>1 and x<√7
    solve(sin(x)≤1,x) ==> true
    solve(x^2<4 and x>1,x) ==> x>1 and x<2
    solve(sin(x)>0 and 0≤x and x≤7,x) ==> x>0 and x<π or x>2·π and x≤7
    solve(√x<2 or x<-1,x) ==> x<-1 or x≥0 and x<4
  `);
});

test("letters beside the unknown", () => {
  // The condition after the bar settles what the letter leaves open: a*x<b turns into x>b/a once
  // a<0 is known. It can also pick among roots, as x>0 does for x^2=a. In y=(e^x-e^(-x))/2 the
  // unknown u=e^(-x) meets u^2+2y·u-1=0, whose second root is negative for every real y and drops
  // out.
  check(`
    solve(x-a>0,x) ==> x>a
    solve(a*x<b,x)|a>0 ==> x<b/a
    solve(a*x<b,x)|a<0 ==> x>b/a
    solve(x^2<a,x)|a>0 ==> x>-√a and x<√a
    solve(abs(x-a)<b,x) ==> x>a-b and x<a+b
    solve(ln(x)<a,x) ==> x>0 and x<e^a
    solve(√x>a,x)|a>0 ==> x>a^2
    solve(x>1,x)|a>x and a>3 ==> x>1 and x<a
    solve(x^2=4,x)|x>a and a=0 ==> x=2
    solve(1/x<a,x)|a>0 ==> solve(1/x<a,x)
    solve((x-a)^3=b,x) ==> x=a+root(b,3)
    solve(x^2=a,x)|x>0 ==> x=√a
    solve(x^2=a,x)|x≥0 ==> x=√a
    solve(y=x^2+2x,x)|x>-1 ==> x=√(y+1)-1
    solve(x^2=a^2,x)|a<0 and x>0 ==> x=-a
    solve(x^2+a=0,x)|a>0 ==> false
    solve(√x=a,x)|a<0 ==> false
    solve(√x=a,x)|a≤0 ==> x=a^2
    solve(e^x=a,x)|a<0 ==> false
    solve(y=(e^x-e^(-x))/2,x) ==> x=-ln(-y+√(y^2+1))
    solve((x^2-t+273)*(x-t)=0,x) ==> x=t or x=-√(t-273) or x=√(t-273)
  `);
});

test("a constant whose function has no value here is unknown", () => {
  // Linear steps can carry erf(1) along as a letter. Where its sign would decide, as under a root
  // or when an inequality is divided by it, the command must come back unsolved.
  const cases = [
    ["solve(k*erf(1)=2,k)", "k=2/erf(1)"],
    ["solve(x+y=erf(1) and x-y=1,{x,y})", "x=erf(1)/2+1/2 and y=erf(1)/2-1/2"],
    ["solve(x^2=-erf(1),x)", "solve(x^2=-erf(1),x)"],
    ["solve(√x=erf(1),x)", "solve(√x=erf(1),x)"],
    ["solve(x*erf(1)>2,x)", "solve(x·erf(1)>2,x)"],
    ["zeros(x*erf(1)-2,x)", "{2/erf(1)}"],
  ] as const;
  const options = { mode: "auto", ...casSettings, undefinedCalls: true } as const;
  // The command is passed as the message, so a failure names the case.
  for (const [command, shown] of cases)
    expect(toDisplayText(evaluateText(command, newContext(), options).value), command).toBe(shown);
});

test("powers with the unknown in base and exponent", () => {
  // In (x^2-5x+5)^(x^2-11x+30)=1 the exponent is 0 at 5 and 6, the base is 1 at 1 and 4, and the
  // base is -1 at 2 and 3, where the exponents 12 and 6 are even. For 0.5^x=10^(-400) the right
  // side is too small for a double, so the root 400/log(2) has to come from logarithms. The
  // product n·(n-1)=20 also has the root -4, for which the factorials have no value.
  check(`
    solve((-2)^x=4,x) ==> x=2
    solve((-2)^x=-4,x) ==> false
    solve((-8)^x=4,x) ==> x=2/3
    solve((x^2-5x+5)^(x^2-11x+30)=1,x) ==> x=1 or x=2 or x=3 or x=4 or x=5 or x=6
    solve(x^x=x,x) ==> x=-1 or x=1
    solve(0^x=0,x) ==> x>0
    solve(2^x=10^1000,x) ==> x=1000·log(10,2)
    solve(0.5^x=10^(-400),x) ==> x=1328.77
    solve(1.05^n=10^400,n) ==> n=18877.5
    solve(tan(x)=1E10,x) ==> x=3.14159·n1+1.5708
    solve(tan(x)=10^20,x) ==> x=π·n1+tan⁻¹(100000000000000000000)
    solve(n!/(n-2)!=20,n) ==> n=5
    solve((n)!=6,n) ==> n=3
    solve(√x=20*sin(x) and 0≤x and x≤π,x) ==> x=0 or x=0.00250001 or x=3.0541
    solve(when(x≤-2,5,x/x)=1,x) ==> x>-2 and x<0 or x>0
  `);
});

test("systems", () => {
  // A free unknown becomes a new constant, c2 where c1 is already in use. Pairs must meet the
  // equations as typed: x/y=3 and 3x=4y lead to x=y=0, where x/y has no value. For 2^x+3^y=17 and
  // 2^x-3^y=-1 the powers are found first, 8 and 9, and then x=3 and y=2.
  check(`
    solve(x+y+z=6 and x-y=0 and y+z=5,{x,y,z}) ==> x=1 and y=1 and z=4
    solve(x+y=c1,{x,y}) ==> x=-c2+c1 and y=c2
    solve(x+y=1 and x+y=2,{x,y}) ==> false
    solve(x^2+y^2=25 and x-y=1,{x,y}) ==> x=-3 and y=-4 or x=4 and y=3
    solve(x^2+y^2=25 and x^2-y^2=7,{x,y}) ==> x=-4 and y=-3 or x=4 and y=-3 or x=-4 and y=3 or x=4 and y=3
    solve(x*y=0 and x^2+y^2=1,{x,y}) ==> x=0 and y=-1 or x=0 and y=1 or x=-1 and y=0 or x=1 and y=0
    solve(x^2+y^2=1 and abs(x)+y=1,{x,y}) ==> x=-1 and y=0 or x=0 and y=1 or x=1 and y=0
    solve(1/x+1/y=5 and 1/x-1/y=1,{x,y}) ==> x=1/3 and y=1/2
    solve(x/y=3 and 3x=4y,{x,y}) ==> false
    solve(x*y=0 and 3y+e^x=x^2+5,{x,y}) ==> x=0 and y=4/3 or x=2.35635 and y=0
    solve(x^2+y^2=25 and x-y=1 and x>0,{x,y}) ==> x=4 and y=3
    solve(sin(x)=0 and y^2=x,{x,y}) ==> x=π·n1 and y=-√π·√n1 or x=π·n1 and y=√π·√n1
    solve(2^x+3^y=17 and 2^x-3^y=-1,{x,y}) ==> x=3 and y=2
    solve(sin(x)+y=1 and sin(x)-y=0,{x,y}) ==> x=2·π·n1+π/6 and y=1/2 or x=2·π·n1+5·π/6 and y=1/2
  `);
});

test("one root near a guess or between bounds", () => {
  // The search starts from a guess, written x=1, or keeps between two bounds. A root exactly on a
  // bound counts, as 2 does for x^2=4.
  check(`
    nsolve(cos(x)=x,x=1) ==> x=0.739085
    nsolve(sin(x)=0,x,2,5) ==> x=3.14159
    nsolve(x^2=4,x,2,5) ==> x=2.
  `);
  // The sine has no zero between 4 and 5, as π lies below and 2·π above. The other two only
  // approach 0 as x grows, so tiny values far out must not pass for a root.
  for (const command of ["nsolve(sin(x)=0,x,4,5)", "nsolve(1/x=0,x=1)", "nsolve(e^(-x)=0,x=1)"])
    expect(() => show(command)).toThrow("No solution found");
});

test("mistakes are told", () => {
  // An unknown must be a free name: a number, π or an empty list is refused.
  for (const command of ["solve(x≠2,x)", "solve(x+y=1,3)", "solve(x=1,{})", "solve(x=1,π)"])
    expect(() => show(command)).toThrow("Argument error");
  // Every x is a zero here, which no finite list can express; solve(0=0,x) can answer true
  // instead.
  expect(() => show("zeros(x-x,x)")).toThrow("Infinitely many zeros");
});
