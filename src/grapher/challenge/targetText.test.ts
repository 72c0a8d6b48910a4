/*
 * Checks that a line is rewritten so that it stands without the rest of its document. Each row is
 * analysed together with shared constants, functions and a data table, and its target text is
 * compared literally. The target is then analysed in a document without items and has to match the
 * graph of the original line.
 */
import { expect, test } from "vitest";
import { analyzeDocument } from "../analysis/index.ts";
import type { ExprItem, GraphItem } from "../document/graphDocument.ts";
import { newExprItem, newTableItem } from "../document/items.ts";
import { userFunctionSignatures } from "../language/index.ts";
import { matchTargets, targetText } from "./index.ts";

const settings = { deg: false, grid: true, axes: true };
const VIEW = { x0: -10, x1: 10, y0: -7, y1: 7 };

/**
 * The functions build on each other: g(x-1) first becomes f(x-1)+b and then 2(x-1)^2-1.5.
 */
const others = ["a=2", "b=-1.5", "L=[1,2]", "f(x)=a x^2", "g(u)=f(u)+b"];
const { cols, ...table } = newTableItem([]);
/**
 * The three points lie exactly on y=2.02x-0.02, which is what the regression row expects.
 */
const columns = [
  ["1", "2", "3"],
  ["2", "4.02", "6.04"],
];
const data: GraphItem = { ...table, cols: cols.map((col, index) => ({ ...col, cells: columns[index]! })) };

test.each<[string, string, ExprItem["domain"]?]>([
  ["y=x^2+1", "y=x^2+1"],
  ["y = a x + b", "y=2x-1.5"],
  ["y(x)=a x(6E23)^2/3.6E47", "y=2x*(6*10^23)^2/(3.6*10^47)"],
  ["y=g(x-1)", "y=2(x-1)^2-1.5"],
  ["y=f'(a)(x-a)+f(a)", "y=8(x-2)+2*2^2"],
  ["y=f'(x)", "y=(d/dx(2x^2))"],
  ["y=L x", "y=[1,2]*x"],
  ["y_1~m x_1+k", "y=2.02x-0.02"],
  ["P=(1,2)", "(1,2)"],
  ["Q=(a,b)", "(2,-1.5)"],
  ["(cos t,sin t)", "(cos(t),sin(t)){0≤t≤π}", { min: "0", max: "π" }],
  ["r=1+cos θ", "r=(1+cos(θ)){0≤θ≤3π/4}", { min: "0", max: "3π/4" }],
  ["y=sum(n a x^n/n!,n,0,3)-log_3(|x|){x>0:1,b}", "y=sum(n*2*x^n/n!,n,0,3)-ln(abs(x))/ln(3){x>0:1,-1.5}"],
  ["x^2+y^2<a^2", "x^2+y^2<2^2"],
])("%s becomes the target %s, which its own line matches", (text, expected, domain) => {
  const line = newExprItem(text, [], { id: "line", ...(domain && { domain }) });
  const rest = [...others.map((other, index) => newExprItem(other, [], { id: String(index) })), data];
  // The names come from the tested line too, since a row such as y(x)=… defines a function itself.
  const userFns = new Set(userFunctionSignatures([text, ...others]).keys());
  const analysis = analyzeDocument({ items: [line, ...rest], settings });
  const target = targetText(line, analysis, userFns);
  expect(target).toBe(expected);
  const { targets } = analyzeDocument({ items: [], settings, challenge: { targets: [target] } });
  expect(matchTargets(targets, [analysis.byId.get("line")!], VIEW).done).toBe(true);
});
