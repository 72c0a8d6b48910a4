import { benchSet } from "../../scripts/bench/bench.ts";
import { evaluateText, newContext } from "./index.ts";

/** As they stand in school books and first university courses. */
const problems = `
1/2+1/3-5/6
2^100
50!/48!
√12+√27
(2+√3)^5
(3+2i)/(1-i)
1/(1+√2)
log(8,2)
cos(π/12)
0.1+0.2
gcd(1071,462)
factor(123456789)
factor(x^2-5x+6)
factor(x^3-6x^2+11x-6)
factor(x^4-1)
factor(6x^2+5x+1)
factor(x^2-y^2)
factor(x^2*y+x*y^2+x+y)
factor(x^6-1)
factor(a^3-b^3)
expand((x+1)^10)
expand((a+b+c)^4)
expand((x+2)/(x^2-1))
comDenom(1/x+1/(x+1))
propFrac((x^3+1)/(x-2))
simplify((x^2-1)/(x-1))
simplify(sin(x)^2+cos(x)^2)
simplify(1/(x-1)-1/(x+1))
tExpand(sin(3x))
tCollect(sin(x)*cos(x))
solve(2x+3=7,x)
solve(x^2-5x+6=0,x)
solve(x^2+x-1=0,x)
solve(a*x^2+b*x+c=0,x)
solve(x^3-6x^2+11x-6=0,x)
solve(x^3-3x+1=0,x)
solve(x^4-5x^2+4=0,x)
solve(√(x+2)=x,x)
solve(abs(x-1)=3,x)
solve(1/x+1/(x+1)=1,x)
solve(e^(2x)-3e^x+2=0,x)
solve(2^(x+1)=3^x,x)
solve(ln(x)+ln(x-1)=ln(6),x)
solve(sin(x)=1/2,x)
solve(sin(2x)=cos(x),x)
solve(2cos(x)^2-cos(x)-1=0,x)
solve(sin(x)=1/2,x)|0≤x≤2π
solve(x^2<4,x)
solve((x-1)*(x-3)>0,x)
solve((x+1)/(x-2)≥0,x)
solve(p=2*(l+w),w)
solve(x+y=3 and x-y=1,{x,y})
solve(x+y+z=6 and x-y=0 and y+z=5,{x,y,z})
solve(x^2+y^2=25 and x-y=1,{x,y})
cSolve(x^2+2x+5=0,x)
zeros(x^3-x,x)
nSolve(cos(x)=x,x)
d(x^5-3x^2+1,x)
d(sin(x^2),x)
d(x*e^x,x)
d(ln(x)/x,x)
d((x^2+1)/(x-1),x)
d(x^4,x,3)
d(x^x,x)
tangentLine(x^2-3x,x,2)
impDif(x^2+y^2=25,x,y)
fMin(x^2-4x+1,x)
integral(x^2-3x+2,x)
integral(1/(x^2+1),x)
integral(x*e^x,x)
integral(x^2*sin(x),x)
integral(ln(x),x)
integral(1/(x^2-1),x)
integral(x/√(x^2+1),x)
integral(sin(x)^2,x)
integral(e^x*cos(x),x)
integral(tan(x),x)
integral(√(1-x^2),x)
integral(x^2,x,0,3)
integral(sin(x),x,0,π)
integral(e^(-x^2),x,-∞,∞)
integral(1/x^2,x,1,∞)
integral(√x,x,0,4)
limit(sin(x)/x,x,0)
limit((1+1/x)^x,x,∞)
limit((x^2-4)/(x-2),x,2)
limit((1-cos(x))/x^2,x,0)
limit(x*ln(x),x,0,1)
limit((3x^2+1)/(2x^2-x),x,∞)
taylor(sin(x),x,7)
taylor(e^x*cos(x),x,4)
sum(k,k,1,n)
sum(k^2,k,1,n)
sum(1/2^k,k,0,∞)
sum(1/k^2,k,1,∞)
sum(1/(k*(k+1)),k,1,n)
det([[1,2,3],[4,5,6],[7,8,10]])
[[1,2],[3,4]]^(-1)*[[5],[6]]
eig([[2,1],[1,2]])
stDevSamp({2,4,4,4,5,5,7,9})
`;

benchSet({
  name: "A hundred school and university problems",
  works: new Map(
    problems
      .trim()
      .split("\n")
      .map((problem) => [problem, () => evaluateText(problem, newContext())]),
  ),
  nineInTen: 5,
  // The time after which an evaluation is given up.
  all: 10_000,
});
