/*
 * Checks the calculator from typed line to displayed text. Each case is a string of lines
 * separated by " ⏎ ", which answers enters in order into one context, so later lines see the names
 * and the last answer of earlier ones. The expected string has one answer per line, and a
 * calculator error appears there as its message. Most tests hand a table of such pairs to
 * expectAnswers, which uses the default options.
 */
import { expect, test, vi } from "vitest";
import { toDisplayText } from "../text/linearText.ts";
import { CasError } from "../tree/errors.ts";
import { type CasOptions, defaultCasOptions, newContext } from "./context.ts";
import { evaluateText } from "./evaluateText.ts";

/** Enters the lines one after another in a fresh calculator and gives what it shows. */
function answers(lines: string, options: Partial<CasOptions> = {}): string {
  // Made once per call: names last from line to line but never leak into the next case.
  const context = newContext();
  const shown = lines.split(" ⏎ ").map((line) => {
    try {
      return toDisplayText(evaluateText(line, context, { ...defaultCasOptions, ...options }).value);
    } catch (failure) {
      // A calculator error counts as the shown answer and the lines after it still run. Anything
      // else is a fault of the program and must fail the test.
      if (failure instanceof CasError) return failure.message;
      throw failure;
    }
  });
  return shown.join(" ⏎ ");
}

function expectAnswers(cases: readonly (readonly [lines: string, shown: string])[]): void {
  // The entered lines double as the message, so a failure tells which row of the table it belongs
  // to.
  for (const [lines, shown] of cases) expect(answers(lines), lines).toBe(shown);
}

test("names keep values, functions and the last answer", () => {
  // A trailing point, as in "1.", marks a decimal answer. Several rows fix when a name is looked
  // up: g(y):=y+x takes x=3 at its definition, so g(1) stays 4 after x:=10. Storing 2 to f removes
  // the function f, which makes f(3) the product 6. A line that fails leaves ans alone.
  expectAnswers([
    ["a:=1/2+0.5 ⏎ ans+a", "1. ⏎ 2."],
    ["7 ⏎ Define a=5 ⏎ ans+a", "7 ⏎ Done ⏎ 12"],
    [
      "a:={5,6,7} ⏎ sum(a[k]^2,k,1,3) ⏎ f(n):=sum(a[k],k,1,n) ⏎ seq(f(k),k,1,3) ⏎ a[k]",
      "{5,6,7} ⏎ 110 ⏎ Done ⏎ {5,11,18} ⏎ Invalid index",
    ],
    [
      "r(l):=seq(l[dim(l)+1-k]!,k,1,dim(l)) ⏎ r({1,2,3}) ⏎ g(t):=[1,2]+t[3,4] ⏎ g(2)",
      "Done ⏎ {6,2,1} ⏎ Done ⏎ [[7,10]]",
    ],
    // The letter that a function counts with isn't the one that it is called with.
    [
      "d(n):=sum(when(mod(n,k)=0,1,0),k,1,n) ⏎ seq(d(k),k,1,6) ⏎ g(x):=integral(t*x,t,0,1) ⏎ g(t)",
      "Done ⏎ {1,2,2,3,2,4} ⏎ Done ⏎ t/2",
    ],
    ["a:=b ⏎ b:=2 ⏎ a", "b ⏎ 2 ⏎ b"],
    ["5→a→b ⏎ a·b ⏎ DelVar a ⏎ a·b", "5 ⏎ 25 ⏎ Done ⏎ 5·a"],
    ["3→x ⏎ f(x):=x+1 ⏎ f(5) ⏎ d(x^2,x) ⏎ x^2", "3 ⏎ Done ⏎ 6 ⏎ 2·x ⏎ 9"],
    ["x:=3 ⏎ g(y):=y+x ⏎ x:=10 ⏎ g(1)", "3 ⏎ Done ⏎ 10 ⏎ 4"],
    ["f(x):=x ⏎ f:=2 ⏎ f(3)", "Done ⏎ 2 ⏎ 6"],
    ["d(t):=5t^2 ⏎ d(3) ⏎ d(x^3,x)", "Done ⏎ 45 ⏎ 3·x^2"],
    ["m:=[1,2;3,4] ⏎ m[1,2]:=7 ⏎ m ⏎ m[2,3]:=1", "[[1,2][3,4]] ⏎ 7 ⏎ [[1,7][3,4]] ⏎ Invalid index"],
    ["constructor:=3 ⏎ constructor+1", "3 ⏎ 4"],
    ["sin:=2 ⏎ e:=1 ⏎ pi:=3 ⏎ f(i):=i^2", "Reserved name ⏎ Reserved name ⏎ Reserved name ⏎ Reserved name"],
    [" ⏎ π:=1", "Syntax error ⏎ Syntax error"],
    ["4 ⏎ ln() ⏎ ans", "4 ⏎ Too few arguments ⏎ 4"],
  ]);
  // The option concerns longer names only: foo(2) stays a call, while the single letter f is still
  // multiplied by 2.
  expect(answers("foo(2) ⏎ f(2)", { undefinedCalls: true })).toBe("foo(2) ⏎ 2·f");
});

test("functions may call themselves", () => {
  // Entered twice in the first row, since a second definition must still call itself and not
  // absorb the body of the first.
  const factorial = "f(n):=when(n<2,1,n*f(n-1))";
  // Plain double recursion would need more than 10^18 calls for f(90), so this row only finishes
  // if results are reused. In the last row g goes 1/3, 8/9, 32/81: the denominator is squared from
  // 9 on, and g(40) has to be given up. A recursion without an end must also stop with an error.
  expectAnswers([
    [
      `${factorial} ⏎ ${factorial} ⏎ f(20) ⏎ f(t)`,
      "Done ⏎ Done ⏎ 2432902008176640000 ⏎ when(t<2,1,t·f(t-1))",
    ],
    [`${factorial} ⏎ g(n):=f(n)/2 ⏎ g(5)`, "Done ⏎ Done ⏎ 60"],
    ["f(n):=when(n<2,n,f(n-1)+f(n-2)) ⏎ f(90)", "Done ⏎ 2880067194370816120"],
    ["p(n,x):=when(n=0,1,x*p(n-1,x)) ⏎ p(3,y)", "Done ⏎ y^3"],
    ["f(n):=f(n+1) ⏎ f(1) ⏎ f(1,2)", "Done ⏎ Too complex ⏎ Argument error"],
    ["f(x):=solve(f(x-1)=2,x) ⏎ f(x)", "Done ⏎ Too complex"],
    ["g(n):=when(n=0,1/3,4g(n-1)*(1-g(n-1))) ⏎ g(2) ⏎ g(40)", "Done ⏎ 32/81 ⏎ Too complex"],
  ]);
});

test("commands wait for the names that get their values later", () => {
  // The first row is 1+1/8+1/27=251/216, which needs n before the sum can run. The two factor rows
  // differ on purpose: factor(n) waits and gives 2^2·3 for 12, whereas factor(x^2-1) has already
  // become a product of letters, so f(3) is 2·4=8. The integral of x^a must wait too, because a=-1
  // leads to a logarithm and not to a power.
  expectAnswers([
    ["sum(1/k^3,k,1,n)|n=3", "251/216"],
    ["f(l):=mean(l) ⏎ f({1,2,6})", "Done ⏎ 3"],
    ["f(p):=d(p,x) ⏎ f(x^3)", "Done ⏎ 3·x^2"],
    ["f(n):=seq(k^n,k,1,4) ⏎ f(2)", "Done ⏎ {1,4,9,16}"],
    ["f(x):=exact(x) ⏎ f(0.25)", "Done ⏎ 1/4"],
    ["seq(isprime(k),k,1,5)", "{false,true,true,false,true}"],
    ["seq(binomPdf(2,0.5,k),k,0,2)", "{0.25,0.5,0.25}"],
    ["f(x):=normPdf(x) ⏎ integral(f(x),x,-∞,∞)", "Done ⏎ 1"],
    ["when(x<2,a,b)|x=1", "a"],
    ["seq(gcd(k,12),k,7,10)", "{1,4,3,2}"],
    ["seq(solve(x^2=k,x),k,-1,0)", "{false,x=0}"],
    ["f(a):=integral(x^a,x) ⏎ f(-1) ⏎ integral(x^n,x)|n=-1", "Done ⏎ ln(|x|) ⏎ ln(|x|)"],
    ["f(n):=factor(n) ⏎ f(12) ⏎ f(x):=factor(x^2-1) ⏎ f(3)", "Done ⏎ 2^2·3 ⏎ Done ⏎ 8"],
    ["solve(√x=a,x)|a=-2", "false"],
    ["d(x^2)|x=3", "6"],
  ]);
});

test("a letter counts as real, but a function may be called with any number", () => {
  // For a letter conj(x) is simply x, yet the stored body may not be shortened that way, or f(2+i)
  // would lose its conjugate. At 2i the third row gives 4+|-3|=7, while a real x allows 2·x^2+1.
  // In the row with (z-i)/(z+i) the modulus is 1 for real x, hence x=1, but 1/3 at 2i.
  expectAnswers([
    ["f(z):=conj(z) ⏎ f(2+i) ⏎ f(x) ⏎ conj(x)", "Done ⏎ 2-i ⏎ x ⏎ x"],
    ["f(z):=imag(z)/real(z) ⏎ f(2+3i)", "Done ⏎ 3/2"],
    ["f(z):=abs(z)^2+abs(z^2+1) ⏎ f(2i) ⏎ f(x)", "Done ⏎ 7 ⏎ 2·x^2+1"],
    ["f(z):=conj(z)*z ⏎ g(w):=f(w+1)/f(w) ⏎ g(1+i)", "Done ⏎ Done ⏎ 5/2"],
    ["f(z):=sum(conj(z)^k,k,1,2) ⏎ f(i)", "Done ⏎ -1-i"],
    ["f(z):=0.5*abs(z)^2 ⏎ solve(f(x+i)=2.5,x)", "Done ⏎ x=-2. or x=2."],
    ["f(z):=ln(e^z) ⏎ f(2*π*i) ⏎ f(x)", "Done ⏎ 0 ⏎ x"],
    ["f(z):=abs((z-i)/(z+i)) ⏎ f(2i) ⏎ solve(f(x)=x,x)", "Done ⏎ 1/3 ⏎ x=1"],
    ["f(z):=when(imag(z)>0,1,2) ⏎ {f(i),f(-i)}", "Done ⏎ {1,2}"],
  ]);
});

test("each pass of a loop or a function throws its own dice, everything else throws at once", () => {
  // The dice fall 1, 2, 3 and so on up to 6, then start over, so each answer reveals the order of
  // the draws. Three means of two dice are 3/2, 7/2 and 11/2. In g():=f(randint(1,6)) one die
  // serves both places of x^2+x, giving 2, 6, 12. walk(3) is 1·1+2·2+3·3=14, so the innermost call
  // draws first.
  const cases: [line: string, shown: string][] = [
    ["sum(randint(1,6),k,1,6) ⏎ product(randint(1,6),k,1,6)", "21 ⏎ 720"],
    ["seq(mean({randint(1,6),randint(1,6)}),k,1,3)", "{3/2,7/2,11/2}"],
    ["seq(sum(randint(1,6),j,1,k),k,1,3)", "{1,5,15}"],
    ["two():=randint(1,6)+randint(1,6) ⏎ seq(two(),k,1,3) ⏎ two()+two()", "Done ⏎ {3,7,11} ⏎ 10"],
    ["die():=randint(1,6) ⏎ two():=die()+die() ⏎ seq(two(),k,1,3)", "Done ⏎ Done ⏎ {3,7,11}"],
    ["f(x):=x^2+x ⏎ g():=f(randint(1,6)) ⏎ seq(g(),k,1,3)", "Done ⏎ Done ⏎ {2,6,12}"],
    ["walk(n):=when(n=0,0,walk(n-1)+n*randint(1,6)) ⏎ walk(3)", "Done ⏎ 14"],
    ["b:=9 ⏎ f(n):=sum(b*i*randint(1,6),i,1,n) ⏎ b:=0 ⏎ f(3)", "9 ⏎ Done ⏎ 0 ⏎ 126"],
    ["f(x):=x+b*randint(1,6) ⏎ b:=2 ⏎ seq(f(k),k,1,3)", "Done ⏎ 2 ⏎ {3,6,9}"],
    ["seq(when(1<randint(1,6)<4,1,0),k,1,6)", "{0,1,1,0,0,0}"],
    ["limit(randint(1,6)*x,x,2) ⏎ solve(randint(1,6)*x=12,x)", "2 ⏎ x=6"],
    ["x^2+x|x=randint(1,6) ⏎ solve((x^2-4)/(x-randint(1,6))=0,x)", "2 ⏎ x=-2"],
    ["sum(randint(1,6),k,1,∞)", "Argument error"],
  ];
  for (const [line, shown] of cases) {
    // Reset for each case, so that its first die is a 1 again.
    let thrown = 0;
    // Six evenly spaced values stand in for chance. The added 0.01 keeps each clear of the border
    // between two faces, where rounding could pick the wrong one.
    const random = vi.spyOn(Math, "random").mockImplementation(() => (thrown++ % 6) / 6 + 0.01);
    expect(answers(line, { undefinedCalls: true }), line).toBe(shown);
    random.mockRestore();
  }
});

test("the mode decides between exact and decimal answers", () => {
  // After the entered line come the answers expected in the modes auto, exact and approx, in this
  // order. One decimal makes 1/3+0.5 a decimal in auto, but 5/6 in exact.
  const cases: [string, string, string, string][] = [
    ["1/3+0.5", "0.833333", "5/6", "0.833333"],
    ["√2/2", "√2/2", "√2/2", "0.707107"],
    ["x/2=0.5", "0.5·x=0.5", "x/2=1/2", "0.5·x=0.5"],
    ["approx(π)·x^2", "3.14159·x^2", "3.14159·x^2", "3.14159·x^2"],
    ["exact(0.333333333333)", "1/3", "333333333333/1000000000000", "1/3"],
    ["exact(0.000000012)", "3/250000000", "3/250000000", "3/250000000"],
    ["10^400/10^399", "10", "10", "10."],
    ["sign(1/10^400)", "1", "1", "1."],
  ];
  for (const [line, auto, exact, approx] of cases) {
    expect(answers(line), line).toBe(auto);
    expect(answers(line, { mode: "exact" }), line).toBe(exact);
    expect(answers(line, { mode: "approx" }), line).toBe(approx);
  }
  // These rows guard against rounding and overflow. In doubles 10^20+1 equals 10^20, so the root
  // minus 10^10 would be 0 instead of 5E-11, and 200!*π lies beyond the largest double. In
  // 0.1x+0.2x=0.3x+1 the unknown cancels, so the answer must be false and not a huge root made
  // from a rounding remainder.
  expectAnswers([
    ["1.6E-19 ⏎ ans*x", "1.6E-19 ⏎ (1.6E-19)·x"],
    ["0.1+0.2-0.3 ⏎ a:=0.1+0.2 ⏎ a-0.3", "0. ⏎ 0.3 ⏎ 0."],
    ["a:=approx(1/3) ⏎ a*3=1. ⏎ solve(3a*x=x+1,x)", "0.333333 ⏎ true ⏎ false"],
    ["a:=approx(√11) ⏎ solve(a^2*x=11x+1,x)", "3.31662 ⏎ false"],
    ["c:=approx(√2) ⏎ solve(50=c*((1+x)^36-1)/x,x)", "1.41421 ⏎ x=-0.00103532"],
    [
      "a:=0.5 ⏎ solve(tan(a*x)=a,x) ⏎ {a,exact(solve(x^2=2,x))}",
      "0.5 ⏎ x=2·π·n1+0.927295 ⏎ {0.5,x=-√2 or x=√2}",
    ],
    [
      "f(a):=solve(a*x+0.2x=0.3x+1,x) ⏎ f(0.1) ⏎ zeros(0.1x+0.2x-0.3x,x)",
      "Done ⏎ false ⏎ Infinitely many zeros",
    ],
    ["1-cos(0.000001)", "5.E-13"],
    ["approx(√(10^20+1)-10^10)", "5.E-11"],
    ["approx(200!*π) ⏎ ans+1 ⏎ approx(200!*π*x)", "2.47764E375 ⏎ 2.47764E375 ⏎ (2.47764E375)·x"],
    ["1.5*200! ⏎ ans/200! ⏎ approx(200!)", "1.18299E375 ⏎ 1.5 ⏎ 7.88658E374"],
    ["approx(integral(x^12*2^x/2,x,-1/2,π/4)) ⏎ integral(x^12*2^x/2,x,-0.5,π/4)", "0.00276408 ⏎ 0.00276408"],
  ]);
  expect(answers("sin(30°) ⏎ 90°", { angle: "DEG" })).toBe("1/2 ⏎ 90");
  // The sign ° always means degrees and is converted to the unit in use: 90° is 100 in GRAD.
  expect(answers("sin(30°) ⏎ 90°", { angle: "GRAD" })).toBe("1/2 ⏎ 100");
  const powers = "e^(i*30°) ⏎ e^(i*30) ⏎ e^(sin(30°))";
  // Only the angle written with ° is converted in the exponent. A bare 30 stays 30·i even in DEG.
  expect(answers(powers, { angle: "DEG" })).toBe("(√3+i)/2 ⏎ e^(30·i) ⏎ √e");
  expect(answers("sin(30°) ⏎ 90°")).toBe("1/2 ⏎ π/2");
});

test("conditions choose among the solutions", () => {
  // Conditions can replace names, filter solutions or pick members of a periodic family.
  // Replacement follows a chain, so x=y and y=2 gives 4, but x=y and y=x swaps the two once and
  // stops. For sin(x^2)=0 with 0≤x≤3, x^2 may reach 9, which admits 0, π and 2π but not 3π. A
  // condition that is false by itself gives undef.
  expectAnswers([
    ["x+y|x=1 and y=2", "3"],
    ["x^2|x=y+1", "(y+1)^2"],
    ["x+y|x=y and y=2", "4"],
    ["x-y|x=y and y=x", "-x+y"],
    ["solve(x^2=4,x)|x>0", "x=2"],
    ["solve(x^2=4,x)|x>5", "false"],
    ["x:=5 ⏎ solve(x^2=16,x)|x>0", "5 ⏎ x=4"],
    ["solve(sin(x)=1/2,x)|0≤x≤2π", "x=π/6 or x=5·π/6"],
    ["zeros(sin(x),x)|0≤x≤7", "{0,π,2·π}"],
    ["solve(sin(x^2)=0,x)|0≤x≤3", "x=0 or x=√π or x=√2·√π"],
    ["solve(sin(x)/x=0,x)|0<x<7", "x=π or x=2·π"],
    ["solve(tan(x)=x,x)|0<x<10", "x=4.49341 or x=7.72525"],
    ["solve(x^2<9,x)|x>0", "x>0 and x<3"],
    ["solve(sin(x)>1/2,x)|0≤x≤2π", "x>π/6 and x<5·π/6"],
    ["solve(sin(x)=0,x) ⏎ ans|0<x<4", "x=π·n1 ⏎ x=π"],
    ["solve(sin(x)=0,x)|x≥1 ⏎ ans|x<7", "x=π·n1 and x≥1 ⏎ x=π or x=2·π"],
    ["solve((√(cos(x)))^2=cos(x),x) ⏎ ans|0≤x≤4", "solve(cos(x)≥0,x) ⏎ x≥0 and x≤π/2"],
    ["solve(x^2=4 and y=x,{x,y})|x>0", "x=2 and y=2"],
    ["solve(when(x<0,-x,x)=2,x)", "x=-2 or x=2"],
    ["5|3>4", "undef"],
  ]);
});

test("conditions tell the signs of names", () => {
  // A sign is used only where the condition settles it: a>0 and b<-2 make a·b negative, while a>-1
  // leaves abs(a) as it is. With a≥0 the power 0^a stays, since a may be 0, but 0^(a+1) is 0.
  // Signs also place poles: 1/(x-a) from 0 to 2a has one inside, and tan(x) from 0 to a>2 passes
  // π/2.
  expectAnswers([
    ["abs(a·b)|a>0 and b<-2 ⏎ abs(a)|a>-1", "-a·b ⏎ |a|"],
    ["limit(e^(-a*x),x,∞)|a>0 ⏎ limit(e^(-a*x),x,∞)|a<0", "0 ⏎ ∞"],
    ["limit(x^(-a),x,∞)|0<a ⏎ integral(e^(-a*x),x,0,∞)|a>0", "0 ⏎ 1/a"],
    ["limit(a^x,x,∞)|a>1 ⏎ limit(a^x,x,∞)|0<a<1 ⏎ sum(a^k,k,0,∞)|0<a<1", "∞ ⏎ 0 ⏎ 1/(1-a)"],
    ["integral(e^(-a*x^2),x,-∞,∞)|a>0", "√π/√a"],
    ["integral(1/x^2,x,-a,a)|a>0 ⏎ integral(1/x^2,x,-a,a)", "∞ ⏎ ∫(1/x^2,x,-a,a)"],
    ["integral(1/x,x,-1,a)|a>0 ⏎ integral(1/x,x,-1,a)|a<0", "undef ⏎ ln(-a)"],
    ["integral(1/(x-a),x,0,2a)|a>0 ⏎ integral(1/(x-a)^2,x,2a,3a)|a>0", "undef ⏎ 1/(2·a)"],
    ["integral(1/(x-a)^2,x,0,1)|0<a and a<1 ⏎ integral(tan(x),x,0,a)|a>2", "∞ ⏎ undef"],
    ["integral(1/x^p,x,0,1)|p>1 ⏎ derivative(abs(t-a),t=a)", "∞ ⏎ undef"],
    ["sum(r^k,k,0,∞)|abs(r)<1 ⏎ integral(1/x^p,x,1,∞)|p>1", "1/(1-r) ⏎ 1/(p-1)"],
    ["abs(a-1)|a>2", "a-1"],
    ["integral(x^a,x,0,1)|a>0 ⏎ integral(x^(-a),x,0,1)|0<a<1", "1/(a+1) ⏎ 1/(1-a)"],
    ["0^a|a≥0 ⏎ 0^(a+1)|a≥0", "0^a ⏎ 0"],
    ["b:=abs(a)|a>0 ⏎ b ⏎ a:=-2 ⏎ abs(a)|a<0", "a ⏎ a ⏎ -2 ⏎ 2"],
  ]);
});

test("parameters of a solution never take a person's own names", () => {
  // A stored n1 makes the solver move on to n2, and n1 keeps its 7. A letter that merely occurs in
  // the equation is avoided as well: c1 is taken there, so the free parameter becomes c2.
  expectAnswers([
    ["n1:=7 ⏎ solve(sin(x)=0,x) ⏎ n1", "7 ⏎ x=π·n2 ⏎ 7"],
    ["solve(n1^2=4) ⏎ solve(x+y=c1,{x,y})", "n1=-2 or n1=2 ⏎ x=-c2+c1 and y=c2"],
  ]);
});
