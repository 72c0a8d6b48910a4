/*
 * Runs lines of notebook input through the actual Python program and compares the answers as text.
 * startRealEngine starts the same engine as the worker, but with files from disk for its fetches
 * and a direct call of loadPyodide for its loader. Each case then goes from text to a request by
 * buildAdvRequest, through the engine, and back to text by show. The engine is started once and
 * shared by the cases, while each case has a context of its own. Without the Python packages the
 * whole group is skipped.
 */
import { readFileSync } from "node:fs";
import { basename, join } from "node:path";
import { loadPyodide } from "pyodide";
import { beforeAll, describe, expect, test } from "vitest";
import { pythonPackages } from "../../../scripts/python/packages.mjs";
import { evaluateText, newContext, toDisplayText } from "../../cas/index.ts";
import { buildAdvRequest } from "../protocol/buildRequest.ts";
import { wireToExpr } from "../protocol/expressions.ts";
import type { AdvRequest, AdvResult } from "../protocol/records.ts";
import { pythonModules } from "./pythonModules.ts";
import { type PythonRuntime, startEngine } from "./startEngine.ts";

/**
 * May be missing a value when the packages aren't there. The code below allows for that with `?.`
 * and skipIf, because this line runs even if the tests are skipped.
 */
const archives = pythonPackages();
const runtimeFolder = join(import.meta.dirname, "../../../node_modules/pyodide/");

/** A busy machine would run out of time for further tries. */
const patientModules = Object.fromEntries(
  Object.entries(pythonModules).map(([name, text]) => [
    name,
    text.replace(/^(SECONDS_FOR_\w+) = \d+/gm, "$1 = 1000"),
  ]),
);

/** The worker's own program in the real runtime, with files in place of a network. */
function startRealEngine(): Promise<(req: AdvRequest) => AdvResult> {
  // Maps the bare file name of each package to its path on disk. The keys serve as the wheel names
  // in init and are looked up again when the engine fetches them.
  const files = new Map(archives?.map((path) => [basename(path), path]));
  return new Promise((resolve, reject) => {
    // Holds the latest result. The engine posts a result while receive is still running, so a
    // request can be sent and its answer read in the next statement. If results were ever posted
    // later, each request would get the answer of the one before it, or this starting value for
    // the first.
    let answer: AdvResult = { ok: false, error: "no answer" };
    const receive = startEngine({
      location: { href: "https://site.test/assets/main.js" },
      modules: patientModules,
      fetch: async (address) => {
        // Only the last part of the address counts. A wheel is found in the map, and other names,
        // such as pyodide.mjs, which the engine fetches before it loads the runtime, are read from
        // the installed pyodide folder. A file that is in neither place makes readFileSync throw,
        // which ends the start with a fatal message.
        const name = basename(String(address));
        return new Response(readFileSync(files.get(name) ?? join(runtimeFolder, name)));
      },
      // The address from init is ignored here, as the runtime is loaded from disk. The cast is
      // needed because the engine describes only the few members that it uses.
      loadRuntime: async () =>
        (await loadPyodide({ indexURL: runtimeFolder, fullStdLib: false })) as unknown as PythonRuntime,
      postMessage: (message) => {
        if (message.type === "result") answer = message.res;
        // A failed start rejects the promise, so beforeAll fails with the engine's error code
        // instead of waiting for its timeout.
        if (message.type === "fatal") reject(new Error(message.error));
        if (message.type === "ready")
          resolve((req) => {
            receive({ type: "run", id: 1, req });
            return answer;
          });
      },
    });
    // No such folder exists, but the engine accepts the address only if it has the protocol and
    // host of the location above and ends in a folder below /pyodide/.
    receive({ type: "init", base: "https://site.test/pyodide/1/", wheels: [...files.keys()] });
  });
}

/** Definitions for the notebook stand before the line; "≈" is a notebook in decimals. */
const cases = String.raw`
dsolve(y''+y=0, y(x)) ==> y(x)=C1·sin(x)+C2·cos(x)
dsolve(y''+y=0, y(x), y(0)=1 and y'(0)=0) ==> y(x)=cos(x)
dsolve(y''=-9.81, y(t), {y(0)=10, y'(0)=0}) ==> y(t)=10-4.905·t^2
f(x):=2x ; dsolve(y'=f(x)*y, y(x)) ==> y(x)=C1·e^(x^2)
dsolve(y'=y, y) ==> var dsolve
dsolve(dy/dx=2x*y, y(x)) ==> prime
dsolve({x''+4x=0, x(0)=1, x'(0)=0}, x(t)) ==> args dsolve
dsolve(x''+4x=0 and x(0)=1, x(t)) ==> args dsolve
dsolve(x''+4x=0, x(t), x(0)=1 and x'(0)=0) ==> x(t)=cos(2·t)
dsolve(y''+y=0, y(x), y(0)=0 and y(π)=1) ==> notimpl
dsolve(y'''+y=0, y(x), y(0)=1 and y'(0)=-1 and y''(0)=1) ==> y(x)=e^(-x)
dsolve(x''+4x=0, x(t), x(0)=1, x'(0)=0) ==> x(t)=cos(2·t)
dsolve(m*x''+k*x=0, x(t), a=x(0), x'(0)=0) ==> x(t)=a·cos(√k·t/√m)
dsolve(p'=0.3*p*(1-p/100), p(t), p(0)=10) ==> p(t)=100/(1+9·e^(-0.3·t))
dsolve(p'=0.3*p*(1-p/100), p(t), p(0)=0) ==> p(t)=0
dsolve(p'=k*p*(m-p), p(t)) ==> p(t)=m/(C1·e^(-k·m·t)+1)
dsolve(v'=10-0.1*v^2, v(t), v(0)=0) ==> v(t)=10·tanh(t)
dsolve(v'=10-0.1*v^2, v(t), v(0)=10) ==> v(t)=10
dsolve(v'=g-k*v^2, v(t), v(0)=0) ==> v(t)=√g·tanh(√g·√k·t)/√k
dsolve(v'=-g-k*v^2, v(t), v(0)=0) ==> v(t)=-√g·tan(√g·√k·t)/√k
dsolve(h'=-0.2*√(h), h(t), h(0)=4) ==> h(t)=0.01·(t-20)^2
dsolve(y'=y^2*(1-y), y(t), y(0)=1/2) ==> t+ln(|y(t)-1|)-ln(|y(t)|)+1/y(t)=2
dsolve(x*y'+y=x, y(x), y(0)=8) ==> notimpl
dsolve(i'+10*i=5, i(t)) ==> i(t)=C1·e^(-10·t)+1/2
dsolve(e'=-2e, e(t)) ==> e(t)=C1·e^(-2·t)
y'''''''''''=0 ==> prime
integral(x*e^x, x) ==> (x-1)·e^x
integral(e^(-x^2), x, -∞, ∞) ==> √π
integral(abs(x), x, -1, 2) ==> 5/2
integral(abs(cos(x)), x, -π, π) ==> 4
integral(abs(sin(3x)), x, 0, π) ==> 2
integral(abs(cos(x)-1/2), x, -π, -1) ==> 1/2-sin(1)+π/6+√3
integral(abs(e^x-2), x, 1, 3) ==> e^3-4-e
integral(abs(e^x-2), x, 0, 1) ==> e-5+4·ln(2)
integral(abs(x-1), x, 3, 0) ==> -5/2
integral(1/(2+cos(x)), x, 0, 2π) ==> 2·√3·π/3
integral(1/√(a^2-x^2), x, 0, a/2) ==> π/6
integral(1/√(x^2-a^2), x, 0, a/2) ==> ∫(1/√(x^2-a^2),x,0,a/2) # unevaluated
integral(1/(a+cos(x)), x, 0, 2π) ==> ∫(1/(a+cos(x)),x,0,2·π) # unevaluated
integral(1+100e^(-(x-0.3)^2/0.0000001), x, 0, 1) ==> 1.05605
integral(1/x^0.9, x, 0, 1) ==> 10
integral(1/x, x, -1, 1) ==> undef
integral(1/(x^2+a^2), x) ==> tan⁻¹(x/a)/a
integral(x^x, x) ==> ∫(x^x,x) # unevaluated
integral(x^n, x, 0, 1) ==> \begin{cases} - \frac{0^{n + 1}}{n + 1} + \frac{1}{n + 1} & \text{for}\: n \neq -1 \\\infty & \text{otherwise} \end{cases}
sum(x^k, k, 0, ∞) ==> \begin{cases} \frac{1}{1 - x} & \text{for}\: \left|{x}\right| < 1 \\\sum_{k=0}^{\infty} x^{k} & \text{otherwise} \end{cases}
≈integral(x^x, x, 0, 1) ==> 0.783431
a:=2 ; integral(a*x, x) ==> x^2
derivative(abs(x), x) ==> sign(x)
derivative(x^5, x, 3) ==> 60·x^2
f(x):=derivative(x^2,x) ; f(3) ==> 6
limit(1/x, x, 0, 1) ==> ∞
limit(abs(x)/x, x, 0) ==> undef
limit(sin(1/x), x, 0) ==> undef
limit((1+1/x)^x, x, ∞) ==> e
series(sin(x), x) ==> x-x^3/6+x^5/120+O(x^6)
k:=5 ; sum(k, k, 1, n) ==> n^2/2+n/2
sum(k, k, 5, 1) ==> 0
product({2,3,4}) ==> 24
product((k+1)/k, k, 1, n) ==> n+1
taylor(abs(x), x, 3) ==> failed
taylor(√(x), x, 1, 4) ==> x/4+1
approx((-8)^(1/3)) ==> -2.
approx(√(1+i)+√(1-i)) ==> 2.19737
approx((1+i)/3) ==> 0.333333+0.333333·i
x:=3 ; a:=2 ; x^2*a|x=4 and a=x ==> 48
solve(x^2+1=0, x) ==> false # nosol
csolve(x^2+1=0, x) ==> x=-i or x=i
solve(x^2<4, x) ==> x>-2 and x<2
solve(cos(x)>0, x) ==> x≥2·π·n and x<2·π·n+π/2 or x>2·π·n+3·π/2 and x<2·π·n+2·π # int
solve(sin(x)=0, x) ==> x=2·π·n or x=2·π·n+π # int
solve(ln(x)+ln(x-1)=ln(6), x) ==> x=3
solve(log(x)+log(x-3)=1, x) ==> x=5
solve(x^(1/3)=-2, x) ==> x=-8
solve(root(x, 3)=-2, x) ==> x=-8
solve(x^(2/3)=4, x) ==> x=-8 or x=8
solve(x^(2/3)+x^(1/3)=2, x) ==> x=-8 or x=1
solve((x^(4/3)-x)/x^(1/3)=0, x) ==> x=1
csolve(x^(2/3)=4, x) ==> x=8
solve(x^3-3x+1=0, x) ==> x=-2·cos(π/9) or x=2·cos(4·π/9) or x=2·cos(2·π/9)
solve(x^4-10x+5=0, x) ==> x=0.506586 or x=1.95208
solve(x+5/(x-3)=3+5/(x-3), x) ==> false # nosol
solve(x+√(x-5)-√(x-5)=4, x) ==> false # nosol
csolve(x+√(x-5)=4+√(x-5), x) ==> x=4
solve(x+a/(x-2)=2+a/(x-2), x) ==> false # nosol
solve(x+√(a-x)=100+√(a-x), x) ==> x=100
solve(sin(2x)+tan(x)=tan(x), x) ==> x=π·n # int
solve({x+√(x-5)=4+√(x-5), y=x}, {x,y}) ==> false # nosol
solve({√(x+y)=-3, √(x-y)=1}, {x,y}) ==> false # nosol
solve((x^2-4)*ln(x)=0, x) ==> x=1 or x=2
solve(ln(x)^2-ln(x)=-4, x) ==> false # nosol
solve(x+e^x=1000+e^x, x) ==> x=1000
solve(sin(2x)+√(-x)=√(-x), x) ==> x=π·n or x=π·n+π/2 # int
solve(x+i=3+i, x) ==> x=3
solve({√x+i=2+i, y=x}, {x,y}) ==> x=4 and y=4
solve(x^2/x=0, x) ==> x=0
solve(0.1x^2+0.3x=1, x) ==> x=-5 or x=2
solve(a*x=b, x) ==> x=b/a
solve(t=2π*√(l/g), g) ==> g=4·π^2·l/t^2
solve(z=√(r^2+x^2), r) ==> r=√(z^2-x^2) or r=-√(z^2-x^2)
solve(y=(x+1)/(x-a), x) ==> x=(a·y+1)/(y-1)
solve(v=4/3*π*r^3, r) ==> r=root(6,3)·root(v,3)/(2·root(π,3))
solve(k=a*(1+p/100)^n, p) ==> p=100·(k/a)^(1/n)-100
solve(x^b=0, x) ==> x=0
solve(abs(x-a)=b, x) ==> x=a+b or x=a-b
solve(sin(x)=a, x) ==> x=2·π·n+sin⁻¹(a) or x=2·π·n-sin⁻¹(a)+π # int
solve(√(2x+a)=x, x) ==> x=√(a+1)+1
solve(x^2+a=0, x) ==> x=√(-a) or x=-√(-a)
solve(x*e^x=a, x) ==> x=lambertw(a)
solve(x*e^(-x)=a, x) ==> x \in \left\{x\; \middle|\; x \in \mathbb{R} \wedge a e^{x} - x = 0 \right\} # unsolved
solve(x*abs(x)=a, x) ==> x \in \left(\left[0, \infty\right) \cap \left\{- \sqrt{a}, \sqrt{a}\right\}\right) \cup \left(\left(-\infty, 0\right) \cap \left\{- \sqrt{- a}, \sqrt{- a}\right\}\right)
solve({x+y=3, x*y=2}, {x,y}) ==> x=1 and y=2 or x=2 and y=1
solve(x+y+z=6 and x-y=1 and z=3, {x,y,z}) ==> x=2 and y=1 and z=3
solve({x^2+y^2=1, x-y=3}, {x,y}) ==> false # nosol
solve(x+y=1, {x,y}) ==> var solve
solve(cos(x)=x, x) ==> x \in \left\{x\; \middle|\; x \in \mathbb{R} \wedge - x + \cos{\left(x \right)} = 0 \right\} # unsolved
factor(360) ==> 2^3·3^2·5
factor(-12) ==> -2^2·3
expand((x+1)^2=x^2+2x+1) ==> x^2+2·x+1=x^2+2·x+1
apart(1/(x^2-1), x) ==> -1/(2·(x+1))+1/(2·(x-1))
nsimplify(4.71238898038469) ==> 3·π/2
exact(0.1) ==> 1/10
besselj(0, 2.5) ==> -0.0483838
≈x/3 ==> 0.333333·x
det([[a,b],[c,d]]) ==> a·d-b·c
eigenvects([[2,1],[1,2]]) ==> {{1,1,{[[-1][1]]}},{3,1,{[[1][1]]}}}
eigvl([[2,1],[1,2]]) ==> {1,3}
m:=[[2,1,0],[1,2,1],[0,1,3]] ; approx(eigvl(m)) ==> {0.75302,2.44504,3.80194}
rank([[0.1,0.2],[0.3,0.6]]) ==> 1
[[1,2],[3,4]]*[[0,1],[1,0]] ==> [[2,1][4,3]]
x+y|x=1 and y=2 ==> 3
x+y+z|x=1 and y=2 and z=3 ==> 6
x:=[[1,2],[3,4]] ; x[2,1]+erf(0) ==> 3
x:={5,6} ; x[2]^2 ==> 36
x:={5,6} ; solve(x(x+1)=6, x) ==> x=-3 or x=2
x|x>0 ==> args |
2^(10^6) ==> big
(3^80000)^5 ==> big
2^50000 ==> big
mod(2^50000, 7) ==> 4
ncr(10^6, 3) ==> 166666166667000000
expand((a+b+c)^500) ==> big
[[a,1],[1,0]]^65 ==> big
limit(1/x, x, 0, 0) ==> args limit
taylor(x, x, 31) ==> order taylor
sum(k, k, 1) ==> args sum
sin(30°) ==> 1/2
`;

/**
 * Writes an answer in the form used on the right of "==>". A failure becomes its code and detail,
 * as in "args dsolve", and an absent or empty detail leaves no space behind. A success becomes the
 * text of its tree, or the raw LaTeX if there is no tree, followed by its notes: a tree for false
 * with the note nosol gives "false # nosol". This is why some expected values are written in
 * LaTeX.
 */
function show(result: AdvResult): string {
  if (!result.ok) return [result.error, result.detail].filter(Boolean).join(" ");
  const value = result.tree ? toDisplayText(wireToExpr(result.tree)) : result.latex;
  return [value, ...result.notes].join(" # ");
}

// The cases are still read and listed when the group is skipped, but neither beforeAll nor a test
// runs.
describe.skipIf(!archives)("the symbolic engine in its real runtime (needs the Python packages)", () => {
  let ask: (req: AdvRequest) => AdvResult;
  beforeAll(async () => {
    // Loading the runtime and unpacking the packages gets 120 seconds, as the usual time limit for
    // a hook is far shorter.
    ask = await startRealEngine();
  }, 120_000);

  // Each line becomes a test of its own, named after its input. The separator is " ==> " with its
  // spaces, so a single "=" or ">" in a formula doesn't split it.
  test.each(
    cases
      .trim()
      .split("\n")
      .map((line) => line.split(" ==> ") as [line: string, expected: string]),
  )("%s", (line, expected) => {
    // A new context for each line keeps definitions apart: a:=2 from one case must not turn the a
    // of another into a number.
    const context = newContext();
    // Reversing puts the line to be asked first and leaves the definitions in opposite order.
    // "x:=3 ; a:=2 ; x^2*a|x=4 and a=x" gives the last part as text and then evaluates a:=2 before
    // x:=3, so a definition can't build on one written to its left.
    const [text = "", ...definitions] = line.split(" ; ").reverse();
    // The definitions reach the request only through the context, so they have to be evaluated
    // before it is built. In the example with x:=3 the expected 48 is 4^2·3: the condition a=x
    // takes the stored 3, not the 4 given beside it.
    for (const definition of definitions) evaluateText(definition, context);
    // The sign "≈" is no part of the formula. It is removed from the text and sets approx instead,
    // so "≈x/3" asks for x/3 in decimals and expects 0.333333·x.
    const { req } = buildAdvRequest(text.replace("≈", ""), context, { approx: text.startsWith("≈") });
    expect(show(ask(req))).toBe(expected);
  });
});
