/*
 * Turns a syntax tree into nested spans, with one branch for each kind of node and recursion for
 * the parts. The tree holds no brackets of its own, so they are worked out here: each place in a
 * formula names the least binding it accepts, and a part whose binding is lower is wrapped.
 * Fractions, exponents and roots show their extent by layout and take their contents without that
 * test. Further checks look at the neighbours of an operand, where two signs, two numbers or a
 * function and a factor would run together.
 */
import { Fragment, type ReactNode } from "react";
import { translate } from "../../ui/services/texts.ts";
import {
  type CallNode,
  GRAPH_BUILTINS,
  type GraphNode,
  type PieceNode,
  scientificProduct,
} from "../language/index.ts";

/** How strongly a node holds together; one that binds less than its place asks for gets brackets. */
const bindings = {
  relation: 0,
  sum: 1,
  negation: 1.5,
  product: 2,
  application: 3,
  power: 4,
  fraction: 5,
  atom: 6,
} as const;

/**
 * A fraction ranks above a power because its rule already groups it. As a factor it needs no
 * brackets (5 against 3), but as the base of a power it gets them (5 against 6).
 */
const operatorBindings = {
  "+": bindings.sum,
  "-": bindings.sum,
  "*": bindings.product,
  "^": bindings.power,
  "/": bindings.fraction,
} as const;

/**
 * Functions whose brackets are dropped around one plain name, number or constant: sin(x) becomes
 * sin x, while sin(2x) keeps them because its argument is a product.
 */
const withoutBrackets = new Set(["sin", "cos", "tan", "ln", "log"]);

/** sin x */
const isBareCall = (node: GraphNode): boolean =>
  node.k === "call" &&
  node.args.length === 1 &&
  !node.base &&
  withoutBrackets.has(node.name) &&
  ["id", "num", "const"].includes(node.args[0]!.k) &&
  !scientificProduct(node.args[0]!);

/** −2x and −2x + 5, which would follow another sign. */
const beginsWithMinus = (node: GraphNode): boolean =>
  node.k === "neg" || (node.k === "bin" && "+-*".includes(node.op) && beginsWithMinus(node.a));

/**
 * The special cases have to come before the fallback to atom, which would otherwise catch them. A
 * number such as 1.6E-19 is a single node but is drawn as 1.6·10^−19, so it counts as a product
 * and gets brackets as the base of a power.
 */
function bindingOf(node: GraphNode): number {
  if (node.k === "rel") return bindings.relation;
  if (node.k === "neg") return bindings.negation;
  // What has no closing bracket would take an exponent to itself: the square of sin x isn't sin x².
  if (node.k === "loop" || node.k === "deriv" || isBareCall(node)) return bindings.application;
  if (scientificProduct(node)) return bindings.product;
  if (node.k !== "bin") return bindings.atom;
  // A product with a leading minus ranks as a negation, 1.5 instead of 2. That is how 3-(-2x)
  // keeps its brackets: the place behind the minus asks for 2.
  return node.op === "*" && beginsWithMinus(node) ? bindings.negation : operatorBindings[node.op];
}

const span = (className: string, content: ReactNode) => <span className={className}>{content}</span>;

/** A minus sign, not a hyphen. */
const MINUS = "−";

/**
 * The signs are a pair in one string: the first character opens, the second closes.
 */
function Brackets({ signs, children }: { readonly signs: string; readonly children: ReactNode }) {
  return (
    <span className="gm-paren">
      {span("gm-p", signs[0])}
      {children}
      {span("gm-p", signs[1])}
    </span>
  );
}

/** An operand, in brackets when it binds less than its place asks for. */
function Operand({ node, least }: { readonly node: GraphNode; readonly least: number }) {
  const content = <MathNodeHtml node={node} />;
  return bindingOf(node) < least ? <Brackets signs="()">{content}</Brackets> : content;
}

function Listed({ nodes }: { readonly nodes: readonly GraphNode[] }) {
  return nodes.map((node, index) => (
    <Fragment key={index}>
      {index > 0 && span("gm-comma", ",")}
      <MathNodeHtml node={node} />
    </Fragment>
  ));
}

/**
 * The part behind an underscore is set as a subscript, so a_1 is an a with a lowered 1.
 */
function Name({ name }: { readonly name: string }) {
  const [letter, subscript] = name.split("_");
  return (
    <>
      {span("gm-var", letter)}
      {subscript && <sub className="gm-sub">{subscript}</sub>}
    </>
  );
}

/**
 * Finds what stands leftmost when the node is written, going down the left operands: x^2+1 leads
 * to x. It stops at a fraction, which begins with its own box and not with its numerator's first
 * sign.
 */
function firstPart(node: GraphNode): GraphNode {
  return node.k === "fact" || (node.k === "bin" && node.op !== "/") ? firstPart(node.a) : node;
}

/**
 * Finds the factor that the written node ends with, so that −2 sin x is recognised as ending in
 * sin x.
 */
function lastFactor(node: GraphNode): GraphNode {
  if (node.k === "neg") return lastFactor(node.a);
  return node.k === "bin" && node.op === "*" ? lastFactor(node.b) : node;
}

/** Two numbers side by side would read as one. */
const beginsWithNumber = (node: GraphNode): boolean => firstPart(node).k === "num";

/** sin x times y would read as sin(xy). Another function's name or a restriction can't be taken for an argument. */
function runsInto(left: GraphNode, right: GraphNode): boolean {
  const next = firstPart(right);
  // A name like cos or an opening brace marks a new beginning. abs, sqrt and cbrt are drawn with
  // signs instead of names, so they could still pass for part of the argument and don't count as
  // apart.
  const isApart = next.k === "piece" || (next.k === "call" && !["abs", "sqrt", "cbrt"].includes(next.name));
  return isBareCall(lastFactor(left)) && !isApart;
}

function Operation({ node }: { readonly node: GraphNode & { readonly k: "bin" } }) {
  const { op, a, b } = node;
  switch (op) {
    case "+":
    // Addition needs no brackets on its right, so a+(b+c) becomes a+b+c. Behind a minus they carry
    // meaning, as in a−(b+c), so that place asks for a product. The same holds behind a plus when
    // the operand starts with a minus, since two signs would meet.
    case "-":
      return (
        <>
          <Operand node={a} least={bindings.sum} />
          {span("gm-op", op === "+" ? "+" : MINUS)}
          <Operand node={b} least={op === "+" && !beginsWithMinus(b) ? bindings.sum : bindings.product} />
        </>
      );
    // The left factor may be a negation, because −2 times x reads correctly as −2x; a sum still
    // gets brackets. If it would run into the right factor, it must be an atom, which gives (2 sin
    // x)·3. The right factor must bind at least like an application, so a negation, a sum or
    // another product there is bracketed.
    case "*":
      return (
        <>
          <Operand node={a} least={runsInto(a, b) ? bindings.atom : bindings.negation} />
          {beginsWithNumber(b) ? span("gm-dot", "·") : span("gm-thin", null)}
          <Operand node={b} least={bindings.application} />
        </>
      );
    case "/":
      return <Fraction above={<MathNodeHtml node={a} />} below={<MathNodeHtml node={b} />} />;
    // The base must be an atom, so even a power or a fraction gets brackets as a base. The raised
    // exponent needs none: 2^(x+1) shows x+1 above the line.
    case "^":
      return (
        <span className="gm-pow">
          <Operand node={a} least={bindings.atom} />
          <sup className="gm-sup">
            <MathNodeHtml node={b} />
          </sup>
        </span>
      );
  }
}

interface FractionProps {
  readonly above: ReactNode;
  readonly below: ReactNode;
  readonly isSmall?: boolean;
}

function Fraction({ above, below, isSmall }: FractionProps) {
  return (
    <span className={isSmall ? "gm-frac gm-frac-sm" : "gm-frac"}>
      {span("gm-num-part", above)}
      {span("gm-den-part", below)}
    </span>
  );
}

function Root({ index, radicand }: { readonly index?: string; readonly radicand: GraphNode }) {
  return (
    <span className="gm-sqrt">
      {index && span("gm-idx", index)}
      {span("gm-rad", "√")}
      <span className="gm-radicand">
        <MathNodeHtml node={radicand} />
      </span>
    </span>
  );
}

/**
 * Signs for built-in names in the general form of a call. A sqrt with a single argument never gets
 * this far, since it is drawn as a root.
 */
const shownNames: Readonly<Record<string, string>> = { sqrt: "√", nthroot: "root" };
const upright = (name: string) => GRAPH_BUILTINS.has(name) || name === "total" || name === "product";

function Call({ node }: { readonly node: CallNode }) {
  const { name, args, base } = node;
  const [first, second] = args;
  // The notations without a name apply to exactly one argument. With none or several, the call
  // falls through to the general form, which lists its arguments in brackets.
  if (first && !second) {
    if (name === "abs") {
      return (
        <span className="gm-abs">
          {span("gm-bar", "|")}
          <MathNodeHtml node={first} />
          {span("gm-bar", "|")}
        </span>
      );
    }
    if (name === "sqrt") return <Root radicand={first} />;
    if (name === "cbrt") return <Root index="3" radicand={first} />;
  }
  // A base is set as a subscript. It also rules out the bare form, so a logarithm with a base
  // keeps the brackets around its argument.
  return (
    <span className="gm-call">
      {upright(name) ? span("gm-fn", shownNames[name] ?? name) : <Name name={name} />}
      {base && (
        <sub className="gm-sub">
          <MathNodeHtml node={base} />
        </sub>
      )}
      {first && isBareCall(node) ? (
        <>
          {span("gm-thin", null)}
          <MathNodeHtml node={first} />
        </>
      ) : (
        <Brackets signs="()">
          <Listed nodes={args} />
        </Brackets>
      )}
    </span>
  );
}

function Cases({ node: { cases, other } }: { readonly node: PieceNode }) {
  const [first, second] = cases;
  // A lone condition without a value or an alternative is a restriction, as in y=x^2 {x>0}, and
  // stays in the line between two braces. Anything else becomes a column of cases behind one large
  // brace, where a case without a value shows 1.
  if (first && !second && !first.val && !other) {
    return (
      <span className="gm-restrict">
        {"{"}
        <MathNodeHtml node={first.cond} />
        {"}"}
      </span>
    );
  }
  return (
    <span className="gm-piece">
      {span("gm-brace", "{")}
      <span className="gm-cases">
        {cases.map(({ cond, val }, index) => (
          <span className="gm-case" key={index}>
            <span>{val ? <MathNodeHtml node={val} /> : span("gm-num", "1")}</span>
            <span className="gm-cond">
              <MathNodeHtml node={cond} />
            </span>
          </span>
        ))}
        {other && (
          <span className="gm-case">
            <span>
              <MathNodeHtml node={other} />
            </span>
            {span("gm-cond gm-word", translate("grapher.math.otherwise"))}
          </span>
        )}
      </span>
    </span>
  );
}

const bigSigns = { sum: "Σ", prod: "Π", int: "∫" } as const;

/**
 * The upper limit comes first in the markup, then the sign, then the lower limit. Sums and
 * products name their variable below the sign, as in n=1; an integral names it at the end, behind
 * the d. The body must bind like a product, so a sum in it gets brackets that show how far the
 * sign reaches.
 */
function Loop({ node }: { readonly node: GraphNode & { readonly k: "loop" } }) {
  const { op, body, v, lo, hi } = node;
  const isIntegral = op === "int";
  return (
    <span className="gm-loop">
      <span className={isIntegral ? "gm-bigop gm-integral" : "gm-bigop"}>
        <span className="gm-limit">
          <MathNodeHtml node={hi} />
        </span>
        {span("gm-sym", bigSigns[op])}
        <span className="gm-limit">
          {!isIntegral && (
            <>
              <Name name={v} />
              {span("gm-rel", "=")}
            </>
          )}
          <MathNodeHtml node={lo} />
        </span>
      </span>
      <Operand node={body} least={bindings.product} />
      {isIntegral && (
        <>
          {span("gm-thin", null)}
          {span("gm-fn", "d")}
          <Name name={v} />
        </>
      )}
    </span>
  );
}

/** A line's tree as nested elements; the style sheet lays them out. */
export function MathNodeHtml({ node }: { readonly node: GraphNode }): ReactNode {
  switch (node.k) {
    case "num": {
      // A number in scientific notation is replaced by a small product tree and drawn through this
      // same component, so 1E25 becomes 1·10^25.
      const product = scientificProduct(node);
      return product ? <MathNodeHtml node={product} /> : span("gm-num", String(node.v).replace("-", MINUS));
    }
    case "const":
      return span("gm-var", node.name);
    case "id":
      return (
        <>
          <Name name={node.name} />
          {node.of && <Brackets signs="()">{span("gm-var", node.of)}</Brackets>}
        </>
      );
    // Asking for a product puts brackets around a sum or a second minus, while −x^2 goes without.
    case "neg":
      return (
        <>
          {span("gm-neg", MINUS)}
          <Operand node={node.a} least={bindings.product} />
        </>
      );
    case "bin":
      return <Operation node={node} />;
    case "fact":
      return (
        <>
          <Operand node={node.a} least={bindings.atom} />
          {span("gm-op-post", "!")}
        </>
      );
    case "call":
      return <Call node={node} />;
    case "prime":
      return (
        <span className="gm-call">
          <Name name={node.name} />
          {span("gm-prime", "′".repeat(node.order))}
          <Brackets signs="()">
            <Listed nodes={node.args} />
          </Brackets>
        </span>
      );
    // The operator is drawn as a small fraction, d over d and the variable. A product behind it
    // gets brackets, so that it's clear the derivative covers all its factors.
    case "deriv": {
      const below = (
        <>
          {span("gm-fn", "d")}
          <Name name={node.v} />
        </>
      );
      return (
        <>
          <Fraction above={span("gm-fn", "d")} below={below} isSmall />
          <Operand node={node.a} least={bindings.application} />
        </>
      );
    }
    case "point":
      return (
        <Brackets signs="()">
          <Listed nodes={[node.a, node.b]} />
        </Brackets>
      );
    case "list":
      return (
        <Brackets signs="[]">
          <Listed nodes={node.items} />
        </Brackets>
      );
    // The second value is optional; it shows the step of the range when it is given.
    case "range":
      return (
        <Brackets signs="[]">
          <Listed nodes={node.second ? [node.start, node.second] : [node.start]} />
          {span("gm-dots", "…")}
          <MathNodeHtml node={node.end} />
        </Brackets>
      );
    case "comp":
      return (
        <Brackets signs="[]">
          <MathNodeHtml node={node.body} />
          {span("gm-word", "for")}
          {node.binds.map(({ v, list }, index) => (
            <Fragment key={v}>
              {index > 0 && span("gm-comma", ",")}
              <Name name={v} />
              {span("gm-rel", "=")}
              <MathNodeHtml node={list} />
            </Fragment>
          ))}
        </Brackets>
      );
    case "index":
      return (
        <>
          <Operand node={node.a} least={bindings.atom} />
          <Brackets signs="[]">
            <MathNodeHtml node={node.i} />
          </Brackets>
        </>
      );
    case "member":
      return (
        <>
          <Operand node={node.a} least={bindings.atom} />
          {span("gm-member", ".")}
          {span("gm-fn", node.prop)}
        </>
      );
    case "piece":
      return <Cases node={node} />;
    case "rel":
      // A chain such as a<b<c keeps its terms and its signs in two lists, so the sign before term
      // 1 is the one at index 0.
      return node.terms.map((term, index) => (
        <Fragment key={index}>
          {index > 0 && span("gm-rel", node.ops[index - 1])}
          <MathNodeHtml node={term} />
        </Fragment>
      ));
    case "loop":
      return <Loop node={node} />;
  }
}
