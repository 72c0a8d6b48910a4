"""Builds SymPy's objects from the tree of a request.

Nothing here turns a text into an expression: of the request, only names and numbers that pass their own test reach
SymPy.
"""

import math
import operator
import re
from functools import reduce

import sympy as sp

from .commands import COMMANDS, Call
from .forms import KEEP_DECIMALS
from .functions import CONSTANTS, FUNCTIONS, RELATIONS, is_name
from .limits import DIGITS, MOST_DEPTH, MOST_DIGITS, MOST_MATRIX_ROWS, MOST_NODES, MOST_PRIMES, refuse
from .nodes import is_equation, node_of, parts_of
from .sizes import guard_factorials, guard_power, matrix_power
from .values import each, is_matrix, to_decimal, to_fractions, with_decimals

KINDS = {"num", "flt", "sym", "add", "mul", "list", "logic", "not", "pow", "rel", "fn", "mat", "bool", "undef"}


class Request:
    def __init__(self, funcs, ivar):
        self.funcs = funcs
        self.ivar_name = ivar
        self.count = 0
        self.notes = []
        # Each name is one symbol, which is real or positive where a command has asked for that.
        self.symbols = {}
        self.real = set()
        self.positive = frozenset()
        # Each term, side, root and function that the running command was typed with: SymPy drops some of them.
        self.terms = []
        # Within a command that needs exact numbers, and whether it has met decimals there.
        self.is_exact = False
        self.met_decimal = False

    def note(self, code):
        if code not in self.notes:
            self.notes.append(code)

    # Names

    def symbol(self, name):
        if name not in self.symbols:
            is_real, is_positive = (True if name in names else None for names in (self.real, self.positive))
            self.symbols[name] = sp.Symbol(name, real=is_real, positive=is_positive)
        return self.symbols[name]

    @property
    def ivar(self):
        return self.symbol(self.ivar_name)

    def sought(self, name):
        """A function that a differential equation asks for, as y(x)."""
        return sp.Function(name)(self.ivar)

    # Nodes

    def read(self, node, depth=0):
        if depth > MOST_DEPTH:
            refuse("deep")
        self.count += 1
        if self.count > MOST_NODES:
            refuse("big")
        if not isinstance(node, dict):
            refuse("invalid")
        kind = node.get("k")
        if kind not in KINDS:
            refuse("kind", kind)
        return getattr(self, f"read_{kind}")(node, depth + 1)

    def read_all(self, nodes, depth):
        return [self.read(x, depth) for x in nodes] if isinstance(nodes, list) else refuse("invalid")

    def read_num(self, node, _):
        n, d = node.get("n"), node.get("d")
        for text in (n, d):
            if not isinstance(text, str) or len(text) > MOST_DIGITS + 1 or not re.fullmatch("-?[0-9]{1,400}", text):
                refuse("number")
        return sp.zoo if int(d) == 0 else sp.Rational(int(n), int(d))

    def read_flt(self, node, _):
        v = node.get("v")
        if isinstance(v, bool) or not isinstance(v, (int, float)) or not math.isfinite(v):
            refuse("number")
        return self.decimal(sp.Float(v, DIGITS))

    def decimal(self, value):
        if not self.is_exact:
            return to_decimal(value)
        self.met_decimal = True
        return to_fractions(value)

    def read_sym(self, node, _):
        name = node.get("s")
        if name in self.funcs:
            # Before the constants: the i of i'+10i=5 is a current.
            return self.sought(name)
        if name in CONSTANTS:
            return CONSTANTS[name]
        return self.symbol(name) if is_name(name) else refuse("name", name)

    def read_add(self, node, depth):
        terms = self.read_all(node.get("a"), depth)
        self.terms += terms
        return reduce(operator.add, terms) if any(map(is_matrix, terms)) else sp.Add(*terms)

    def read_mul(self, node, depth):
        factors = self.read_all(node.get("a"), depth)
        return reduce(operator.mul, factors) if any(map(is_matrix, factors)) else sp.Mul(*factors)

    def read_pow(self, node, depth):
        base, exponent = self.read(node.get("b"), depth), self.read(node.get("e"), depth)
        if is_matrix(base):
            return matrix_power(base, exponent)
        guard_power(base, exponent)
        if exponent.is_Float and base.is_negative:
            return to_decimal(sp.Pow(base, to_fractions(exponent)))
        value = sp.Pow(base, exponent)
        if not exponent.is_Integer:
            self.terms.append(value)
        return value

    def read_rel(self, node, depth, evaluate=True):
        relation = RELATIONS.get(node.get("op")) or refuse("kind", "rel")
        sides = self.read_all([node.get("a"), node.get("b")], depth)
        self.terms += sides
        return relation(*sides, evaluate=evaluate)

    def read_list(self, node, depth):
        return self.read_all(node.get("a"), depth)

    def read_mat(self, node, depth):
        rows = node.get("rows")
        if not isinstance(rows, list) or not 1 <= len(rows) <= MOST_MATRIX_ROWS:
            refuse("big")
        for row in rows:
            if not isinstance(row, list) or len(row) != len(rows[0]) or not 1 <= len(row) <= MOST_MATRIX_ROWS:
                refuse("invalid")
        return sp.ImmutableMatrix([self.read_all(row, depth) for row in rows])

    def read_logic(self, node, depth):
        parts = self.read_all(node.get("a"), depth)
        return sp.And(*parts) if node.get("op") == "and" else sp.Or(*parts)

    def read_not(self, node, depth):
        return sp.Not(self.read(node.get("a"), depth))

    def read_bool(self, node, _):
        return sp.true if node.get("v") is True else sp.false

    def read_undef(self, _node, _depth):
        return sp.nan

    # Calls

    def read_fn(self, node, depth):
        name, args = node.get("f"), node.get("a")
        if not isinstance(name, str) or not isinstance(args, list):
            refuse("invalid")
        if name in COMMANDS:
            return self.command(Call(self, name, args, depth))
        if name.startswith("_"):
            return self.mark(name, args, depth)
        if name in self.funcs:
            if not 1 <= len(args) <= 3:
                refuse("args", name)
            return sp.Function(name)(*self.read_all(args, depth))
        if name not in FUNCTIONS:
            refuse("function", name)
        function, least, most = FUNCTIONS[name]
        if not least <= len(args) <= most:
            refuse("args", name)
        values = self.read_all(args, depth)
        guard_factorials(name, values)
        value = function(*values)
        self.terms.append(value)
        # Some functions of a decimal wait to be asked for their value.
        return to_decimal(value) if value.is_number and value.has(sp.Float) else value

    def command(self, call):
        outer_terms, self.terms = self.terms, []
        try:
            return self.run_exactly(call)
        finally:
            self.terms = outer_terms

    def run_exactly(self, call):
        """SymPy solves y''=-9.81 only with a fraction, and the rank of decimals is a matter of luck."""
        run = COMMANDS[call.name]
        if self.is_exact or call.name in KEEP_DECIMALS:
            return run(call)
        self.is_exact, self.met_decimal = True, False
        try:
            answer = run(call)
        finally:
            self.is_exact = False
        return each(with_decimals, answer) if self.met_decimal else answer

    # What the parser writes for typed marks

    def mark(self, name, args, depth):
        marks = {
            "_dec": (1, self.typed_decimal),
            "_deg": (1, self.degrees),
            "_with": (2, self.with_values),
            "_prime": (1, self.primed),
            "_dval": (2, self.derivative_at),
        }
        count, read = marks.get(name) or refuse("function", name)
        return read(*args, depth=depth) if len(args) == count else refuse("invalid")

    def typed_decimal(self, node, depth):
        return self.decimal(self.read(node, depth))

    def degrees(self, node, depth):
        return self.read(node, depth) * sp.pi / 180

    def with_values(self, node, condition, depth):
        value = self.read(node, depth)
        equations = parts_of(condition)
        if not all(map(is_equation, equations)):
            refuse("args", "|")
        sides = [(self.read(x.get("a"), depth), self.read(x.get("b"), depth)) for x in equations]
        return each(lambda x: x.subs(sides, simultaneous=True), value)

    def primed(self, node, depth):
        count = 1
        inner = node_of(node)
        while inner.get("f") == "_prime" and isinstance(inner.get("a"), list) and len(inner["a"]) == 1:
            inner = node_of(inner["a"][0])
            count += 1
        if inner.get("k") != "sym" or inner.get("s") not in self.funcs or count > MOST_PRIMES:
            refuse("prime")
        return sp.Derivative(self.sought(inner["s"]), (self.ivar, count))

    def derivative_at(self, node, order, depth):
        call, count = node_of(node), self.read(order, depth)
        args = call.get("a")
        if call.get("k") != "fn" or call.get("f") not in self.funcs or not isinstance(args, list) or len(args) != 1:
            refuse("prime")
        if not count.is_Integer or not 1 <= count <= MOST_PRIMES:
            refuse("prime")
        derivative = sp.Derivative(self.sought(call["f"]), (self.ivar, count))
        return derivative.subs(self.ivar, self.read(args[0], depth))
