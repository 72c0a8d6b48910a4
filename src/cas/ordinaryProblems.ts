/** As they stand in school books and first university courses: problem ==> answer. */
const table = `
1/2+1/3-5/6 ==> 0
2^100 ==> 1267650600228229401496703205376
50!/48! ==> 2450
√12+√27 ==> 5·√3
(2+√3)^5 ==> 209·√3+362
(3+2i)/(1-i) ==> (1+5·i)/2
1/(1+√2) ==> √2-1
log(8,2) ==> 3
cos(π/12) ==> (√2+√6)/4
0.1+0.2 ==> 0.3
gcd(1071,462) ==> 21
factor(123456789) ==> 3^2·3607·3803
factor(x^2-5x+6) ==> (x-2)·(x-3)
factor(x^3-6x^2+11x-6) ==> (x-1)·(x-2)·(x-3)
factor(x^4-1) ==> (x-1)·(x+1)·(x^2+1)
factor(6x^2+5x+1) ==> (3·x+1)·(2·x+1)
factor(x^2-y^2) ==> (x-y)·(x+y)
factor(x^2*y+x*y^2+x+y) ==> (x+y)·(x·y+1)
factor(x^6-1) ==> (x-1)·(x+1)·(x^2+x+1)·(x^2-x+1)
factor(a^3-b^3) ==> (a-b)·(a^2+a·b+b^2)
expand((x+1)^10) ==> x^10+10·x^9+45·x^8+120·x^7+210·x^6+252·x^5+210·x^4+120·x^3+45·x^2+10·x+1
expand((a+b+c)^4) ==> a^4+4·a^3·b+4·a^3·c+6·a^2·b^2+12·a^2·b·c+6·a^2·c^2+4·a·b^3+12·a·b^2·c+12·a·b·c^2+4·a·c^3+b^4+4·b^3·c+6·b^2·c^2+4·b·c^3+c^4
expand((x+2)/(x^2-1)) ==> 3/(2·(x-1))-1/(2·(x+1))
comDenom(1/x+1/(x+1)) ==> (2·x+1)/(x^2+x)
propFrac((x^3+1)/(x-2)) ==> 9/(x-2)+x^2+2·x+4
simplify((x^2-1)/(x-1)) ==> x+1
simplify(sin(x)^2+cos(x)^2) ==> 1
simplify(1/(x-1)-1/(x+1)) ==> 1/(x-1)-1/(x+1)
tExpand(sin(3x)) ==> 4·(cos(x))^2·sin(x)-sin(x)
tCollect(sin(x)*cos(x)) ==> sin(2·x)/2
solve(2x+3=7,x) ==> x=2
solve(x^2-5x+6=0,x) ==> x=2 or x=3
solve(x^2+x-1=0,x) ==> x=(-√5-1)/2 or x=(√5-1)/2
solve(a*x^2+b*x+c=0,x) ==> x=(-b-√(b^2-4·a·c))/(2·a) or x=(-b+√(b^2-4·a·c))/(2·a)
solve(x^3-6x^2+11x-6=0,x) ==> x=1 or x=2 or x=3
solve(x^3-3x+1=0,x) ==> x=-1.87939 or x=0.347296 or x=1.53209
solve(x^4-5x^2+4=0,x) ==> x=-2 or x=-1 or x=1 or x=2
solve(√(x+2)=x,x) ==> x=2
solve(abs(x-1)=3,x) ==> x=-2 or x=4
solve(1/x+1/(x+1)=1,x) ==> x=(1-√5)/2 or x=(√5+1)/2
solve(e^(2x)-3e^x+2=0,x) ==> x=0 or x=ln(2)
solve(2^(x+1)=3^x,x) ==> x=-ln(2)/(ln(2)-ln(3))
solve(ln(x)+ln(x-1)=ln(6),x) ==> x=3
solve(sin(x)=1/2,x) ==> x=2·π·n1+π/6 or x=2·π·n1+5·π/6
solve(sin(2x)=cos(x),x) ==> x=π·n1+π/2 or x=2·π·n2+π/6 or x=2·π·n2+5·π/6
solve(2cos(x)^2-cos(x)-1=0,x) ==> x=2·π·n1-2·π/3 or x=2·π·n1+2·π/3 or x=2·π·n2
solve(sin(x)=1/2,x)|0≤x≤2π ==> x=π/6 or x=5·π/6
solve(x^2<4,x) ==> x>-2 and x<2
solve((x-1)*(x-3)>0,x) ==> x<1 or x>3
solve((x+1)/(x-2)≥0,x) ==> x≤-1 or x>2
solve(p=2*(l+w),w) ==> w=-l+p/2
solve(x+y=3 and x-y=1,{x,y}) ==> x=2 and y=1
solve(x+y+z=6 and x-y=0 and y+z=5,{x,y,z}) ==> x=1 and y=1 and z=4
solve(x^2+y^2=25 and x-y=1,{x,y}) ==> x=-3 and y=-4 or x=4 and y=3
cSolve(x^2+2x+5=0,x) ==> x=-1-2·i or x=-1+2·i
zeros(x^3-x,x) ==> {-1,0,1}
nSolve(cos(x)=x,x) ==> x=0.739085
d(x^5-3x^2+1,x) ==> 5·x^4-6·x
d(sin(x^2),x) ==> 2·x·cos(x^2)
d(x*e^x,x) ==> x·e^x+e^x
d(ln(x)/x,x) ==> (1-ln(x))/x^2
d((x^2+1)/(x-1),x) ==> (x^2-2·x-1)/(x-1)^2
d(x^4,x,3) ==> 24·x
d(x^x,x) ==> x^x·(ln(x)+1)
tangentLine(x^2-3x,x,2) ==> x-4
impDif(x^2+y^2=25,x,y) ==> -x/y
fMin(x^2-4x+1,x) ==> x=2
integral(x^2-3x+2,x) ==> x^3/3-3·x^2/2+2·x
integral(1/(x^2+1),x) ==> tan⁻¹(x)
integral(x*e^x,x) ==> (x-1)·e^x
integral(x^2*sin(x),x) ==> 2·x·sin(x)+(2-x^2)·cos(x)
integral(ln(x),x) ==> x·ln(x)-x
integral(1/(x^2-1),x) ==> ln(|x-1|)/2-ln(|x+1|)/2
integral(x/√(x^2+1),x) ==> √(x^2+1)
integral(sin(x)^2,x) ==> x/2-sin(2·x)/4
integral(e^x*cos(x),x) ==> (cos(x)+sin(x))·e^x/2
integral(tan(x),x) ==> -ln(|cos(x)|)
integral(√(1-x^2),x) ==> x·√(1-x^2)/2+sin⁻¹(x)/2
integral(x^2,x,0,3) ==> 9
integral(sin(x),x,0,π) ==> 2
integral(e^(-x^2),x,-∞,∞) ==> √π
integral(1/x^2,x,1,∞) ==> 1
integral(√x,x,0,4) ==> 16/3
limit(sin(x)/x,x,0) ==> 1
limit((1+1/x)^x,x,∞) ==> e
limit((x^2-4)/(x-2),x,2) ==> 4
limit((1-cos(x))/x^2,x,0) ==> 1/2
limit(x*ln(x),x,0,1) ==> 0
limit((3x^2+1)/(2x^2-x),x,∞) ==> 3/2
taylor(sin(x),x,7) ==> -x^7/5040+x^5/120-x^3/6+x
taylor(e^x*cos(x),x,4) ==> -x^4/6-x^3/3+x+1
sum(k,k,1,n) ==> n·(n+1)/2
sum(k^2,k,1,n) ==> n·(2·n+1)·(n+1)/6
sum(1/2^k,k,0,∞) ==> 2
sum(1/k^2,k,1,∞) ==> π^2/6
sum(1/(k*(k+1)),k,1,n) ==> n/(n+1)
det([[1,2,3],[4,5,6],[7,8,10]]) ==> -3
[[1,2],[3,4]]^(-1)*[[5],[6]] ==> [[-4][9/2]]
eig([[2,1],[1,2]]) ==> {1,3}
stDevSamp({2,4,4,4,5,5,7,9}) ==> 4·√14/7
d(abs(x-2),x=5) ==> 1
solve(x^2=a,x)|x>0 ==> x=√a
solve(x-a>0,x) ==> x>a
solve(x^2<a,x)|a>0 ==> x>-√a and x<√a
fMax(x*(10-2x),x)|0≤x≤5 ==> x=5/2
integral(1/x,x,1,a) ==> ln(|a|)
integral(e^(-a*x),x,0,∞)|a>0 ==> 1/a
arcLen(x^2,x,0,1) ==> ln(√5+2)/4+√5/2
x^2+y|x=y+1 and y=2 ==> 11
`;

/** Ordinary problems with their answers. Whatever the engine learns, these stay as they are, and as quick. */
export const ordinaryProblems: ReadonlyMap<string, string> = new Map(
  table
    .trim()
    .split("\n")
    .map((line) => line.split(" ==> ") as [problem: string, answer: string]),
);
