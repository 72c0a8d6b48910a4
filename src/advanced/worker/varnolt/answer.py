"""Writes an answer as the page's trees and as LaTeX."""

import math
import re

import sympy as sp
from sympy.core.function import AppliedUndef

from .functions import CONSTANTS, RELATIONS, WIRE_NAMES, is_name
from .limits import DIGITS, MOST_RESULT_DEPTH, MOST_RESULT_DIGITS, MOST_RESULT_NODES, refuse
from .sizes import DIGITS_PER_BIT
from .values import Joined, SolutionSet, is_matrix


class NoTree(Exception):
    """The page's trees have no such node; the LaTeX tells the answer."""


RELATION_SIGNS = {relation: sign for sign, relation in RELATIONS.items()}
CONSTANT_NAMES = {value: name for name, value in CONSTANTS.items()}


class Answer:
    def __init__(self):
        self.count = 0

    def write(self, x, depth=0):
        self.count += 1
        if self.count > MOST_RESULT_NODES or depth > MOST_RESULT_DEPTH:
            raise NoTree
        return self.node(x, lambda child: self.write(child, depth + 1))

    def call(self, name, args, write):
        return {"k": "fn", "f": name, "a": [write(x) for x in args]}

    def node(self, x, write):
        if x in (sp.true, sp.false):
            return {"k": "bool", "v": x is sp.true}
        if isinstance(x, sp.Rational):
            return {"k": "num", "n": whole_text(x.p), "d": whole_text(x.q)}
        if isinstance(x, sp.Float):
            return {"k": "flt", "v": double(x)}
        if isinstance(x, (list, tuple, sp.Tuple)):
            return {"k": "list", "a": [write(item) for item in x]}
        if isinstance(x, Joined):
            return {"k": "logic", "op": x.op, "a": [write(part) for part in x.parts]}
        if is_matrix(x):
            if not x.rows or not x.cols:
                raise NoTree
            return {"k": "mat", "rows": [[write(item) for item in row] for row in x.tolist()]}
        if not isinstance(x, sp.Basic):
            raise NoTree
        if x in CONSTANT_NAMES:
            return {"k": "sym", "s": CONSTANT_NAMES[x]}
        if x is sp.S.NegativeInfinity:
            return {"k": "mul", "a": [write(sp.S.NegativeOne), write(sp.oo)]}
        if x in (sp.zoo, sp.nan):
            return {"k": "undef"}
        if isinstance(x, sp.Symbol):
            return {"k": "sym", "s": plain_name(x.name)}
        if isinstance(x, sp.Add):
            if len(x.args) > MOST_RESULT_NODES:
                raise NoTree
            return {"k": "add", "a": [write(term) for term in x.as_ordered_terms()]}
        if isinstance(x, sp.Mul):
            factors = x.args if all(map(is_whole_power, x.args)) else x.as_ordered_factors()
            return {"k": "mul", "a": [write(factor) for factor in factors]}
        if isinstance(x, sp.Pow):
            return {"k": "pow", "b": write(x.base), "e": write(x.exp)}
        if isinstance(x, sp.exp):
            return {"k": "pow", "b": write(sp.E), "e": write(x.args[0])}
        if type(x) in RELATION_SIGNS:
            return {"k": "rel", "op": RELATION_SIGNS[type(x)], "a": write(x.lhs), "b": write(x.rhs)}
        if isinstance(x, (sp.And, sp.Or)):
            return {"k": "logic", "op": "and" if isinstance(x, sp.And) else "or", "a": [write(part) for part in x.args]}
        if isinstance(x, sp.Not):
            return {"k": "not", "a": write(x.args[0])}
        if isinstance(x, sp.Derivative) and len(x.variable_count) == 1:
            variable, count = x.variable_count[0]
            return self.call("derivative", [x.expr, variable, *([count] if count != 1 else [])], write)
        if isinstance(x, sp.Integral) and len(x.limits) == 1 and len(x.limits[0]) in (1, 3):
            return self.call("integral", [x.function, *x.limits[0]], write)
        if isinstance(x, (sp.Sum, sp.Product)) and len(x.limits) == 1 and len(x.limits[0]) == 3:
            return self.call("sigma" if isinstance(x, sp.Sum) else "prodseq", [x.function, *x.limits[0]], write)
        if isinstance(x, sp.Order):
            return self.call("O", [x.expr], write)
        if isinstance(x, AppliedUndef):
            return self.call(x.func.__name__, x.args, write)
        if isinstance(x, sp.Heaviside):
            # Its second argument is the value at 0.
            return self.call("heaviside", x.args[:1], write)
        if type(x) in WIRE_NAMES:
            return self.call(WIRE_NAMES[type(x)], x.args, write)
        raise NoTree


def whole_text(n):
    # Writing a number of millions of digits would take longer than finding out that it's too long.
    if abs(n).bit_length() * DIGITS_PER_BIT > MOST_RESULT_DIGITS + 1 or len(str(abs(n))) > MOST_RESULT_DIGITS:
        refuse("big")
    return str(n)


def double(x):
    """What no double can hold is left to the LaTeX, instead of becoming 0 or infinite."""
    value = float(f"{float(x):.{DIGITS}g}")
    if not math.isfinite(value) or (value == 0 and x != 0):
        raise NoTree
    return value


def plain_name(name):
    if is_name(name):
        return name
    letters = re.sub(r"[\W_]", "", name) or "t"
    return (letters if letters[0].isalpha() else f"n{letters}")[:24]


def is_whole_power(x):
    return x.is_Integer or (isinstance(x, sp.Pow) and x.base.is_Integer and x.exp.is_Integer)


def latex(x):
    if isinstance(x, list):
        return rf"\left\{{{', '.join(map(latex, x))}\right\}}"
    if isinstance(x, Joined):
        return rf"\ \text{{{x.op}}}\ ".join(map(latex, x.parts))
    if isinstance(x, SolutionSet):
        return rf"{latex(x.x)} \in {latex(x.solutions)}"
    if x in (sp.true, sp.false):
        return rf"\text{{{str(x).lower()}}}"
    return sp.latex(x, ln_notation=True, mat_delim="[")


def tree_of(answer):
    try:
        return Answer().write(answer)
    except NoTree:
        return None
