"""What a request can ask for, one function a command."""

import operator
import time
from functools import reduce

import sympy as sp
from sympy.core.function import AppliedUndef

from .differential import solve_differential
from .forms import FORMS
from .functions import is_name
from .integrals import definite_integral, integrate
from .limits import MOST_ORDER, MOST_SYMBOLIC_ROWS, Refusal, refuse
from .nodes import is_conjunction, is_equation, node_of, parts_of
from .roots import MATRIX_COMMANDS
from .solutions import NoConditions, conditions, solution_set, without_excluded
from .trials import has_value, solves
from .values import SolutionSet, each, holds, is_matrix, join, without_other_cases

SECONDS_FOR_ANOTHER_TRY = 5


class Call:
    """A command with its arguments, which are read when they are asked for."""

    def __init__(self, request, name, args, depth):
        self.request = request
        self.name = name
        self.args = args
        self.depth = depth

    def check_count(self, *counts):
        if len(self.args) not in counts:
            refuse("args", self.name)

    def node(self, place):
        return node_of(self.args[place]) if place < len(self.args) else {}

    def read(self, place, default=None):
        return self.request.read(self.args[place], self.depth) if place < len(self.args) else default

    def variable(self, value):
        """The second argument, or the letter that the expression is most likely about."""
        variable = self.read(1)
        if variable is None:
            return self.default_variable(value)
        return variable if isinstance(variable, sp.Symbol) else refuse("var", self.name)

    def default_variable(self, value):
        free = sorted(value.free_symbols, key=lambda x: x.name)
        x = self.request.symbol("x")
        return free[0] if free and (len(free) == 1 or x not in free) else x

    def order(self, place, least, default=0):
        value = self.read(place, sp.Integer(default))
        if not (isinstance(value, sp.Integer) and least <= value <= MOST_ORDER):
            refuse("order", self.name)
        return int(value)

    def make_real(self):
        """Over the real numbers, the derivative of |x| is the sign of x."""
        request, name = self.request, self.node(1).get("s")
        if self.node(1).get("k") == "sym" and is_name(name) and name not in request.symbols and not request.funcs:
            request.real.add(name)


def form(call):
    call.check_count(1)
    # An equation stays one, also where both sides turn out the same.
    is_relation = call.node(0).get("k") == "rel"
    value = call.request.read_rel(call.node(0), call.depth, evaluate=False) if is_relation else call.read(0)
    return each(FORMS[call.name], value)


# Calculus


def apart(call):
    call.check_count(1, 2)
    value = call.read(0)
    return sp.apart(value, call.variable(value))


def try_integral(call):
    value = call.read(0)
    x = call.variable(value)
    return definite_integral(value, x, call.read(2), call.read(3)) if len(call.args) == 4 else integrate(value, x)


def faults(answer):
    """What is still wrong with an integral, the worst first."""
    return answer.has(sp.Integral), answer.has(sp.I)


def integral(call):
    call.check_count(1, 2, 4)
    request = call.request
    start = time.monotonic()

    def has_time_after(tries):
        return time.monotonic() - start < tries * SECONDS_FOR_ANOTHER_TRY

    answer = try_integral(call)
    if not any(faults(answer)) or not has_time_after(1) or call.node(1).get("k") != "sym" or request.funcs:
        return answer
    # SymPy knows more integrals of real numbers, and writes 1/(x²+a²) without complex logarithms.
    names = set(request.symbols)
    answer = min(answer, integral_of(call, answer, names), key=faults)
    letters = names - {call.node(1)["s"]}
    is_open = without_other_cases(answer).has(sp.Integral)
    if is_open and len(call.args) == 4 and len(letters) > 0 and has_time_after(2):
        # Letters stand for fitting numbers: the radius of a circle is positive.
        last = integral_of(call, answer, names, letters)
        return answer if any(faults(last)) else last
    return answer


def integral_of(call, otherwise, real, positive=frozenset()):
    """The integral for such names, or the other answer where SymPy refuses it."""
    request = call.request
    before = request.symbols, request.real, request.positive
    request.symbols, request.real, request.positive = {}, real, positive
    try:
        answer = try_integral(call)
        return answer.xreplace({x: before[0][name] for name, x in request.symbols.items()})
    except Refusal:
        return otherwise
    finally:
        request.symbols, request.real, request.positive = before


def derivative(call):
    call.check_count(1, 2, 3)
    call.make_real()
    value = call.read(0)
    return sp.diff(value, call.variable(value), call.order(2, least=1, default=1))


def side_of(call, point):
    if len(call.args) == 4:
        sign = call.read(3)
        if not (sign.is_extended_real and sign.is_extended_nonzero):
            refuse("args", call.name)
        return "+" if sign.is_extended_positive else "-"
    return "-" if point in (sp.oo, -sp.oo) else "+-"


def limit(call):
    call.check_count(3, 4)
    call.make_real()
    value = call.read(0)
    x = call.variable(value)
    point = call.read(2)
    try:
        answer = sp.limit(value, x, point, side_of(call, point))
    except ValueError as failure:
        # Both sides have a limit, but not the same one.
        if "does not exist" in str(failure):
            return sp.nan
        raise
    return sp.nan if answer.has(sp.AccumBounds) else answer


def may_have_corner(value):
    """Whether the value may go on differently on the left of a point, as |x| and √(x²) do."""
    is_root = any(x.exp.is_Rational and not x.exp.is_Integer for x in value.atoms(sp.Pow))
    return is_root or value.has(sp.Abs, sp.sign, sp.Heaviside, sp.Max, sp.Min, sp.floor, sp.ceiling)


def series_around(value, x, point, order):
    series = sp.series(value, x, point, order)
    if may_have_corner(value):
        # SymPy's series hold on the right of the point. On its left, √x has no real values that could differ.
        left = sp.series(value, x, point, order, "-")
        if not left.has(sp.I) and sp.simplify((series - left).removeO()) != 0:
            refuse("failed")
    return series


def series(call):
    call.check_count(1, 2, 3, 4)
    call.make_real()
    value = call.read(0)
    x = call.variable(value)
    return series_around(value, x, call.read(2, sp.S.Zero), call.order(3, least=1, default=6))


def taylor(call):
    call.check_count(3, 4)
    call.make_real()
    value = call.read(0)
    x = call.variable(value)
    degree = call.order(2, least=0)
    polynomial = series_around(value, x, call.read(3, sp.S.Zero), degree + 1).removeO()
    return polynomial if polynomial.is_rational_function(x) else refuse("failed")


def total(call):
    is_sum = call.name in ("sum", "sigma")
    nothing = sp.S.Zero if is_sum else sp.S.One
    if len(call.args) == 1 and call.name in ("sum", "product"):
        value = call.read(0)
        return reduce(operator.add if is_sum else operator.mul, value, nothing) if isinstance(value, list) else value
    call.check_count(4)
    value = call.read(0)
    k, first, last = call.variable(value), call.read(2), call.read(3)
    if (last < first) is sp.true:
        # SymPy would take what lies between the bounds and change its sign.
        return nothing
    answer = (sp.summation if is_sum else sp.product)(value, (k, first, last))
    return sp.combsimp(answer) if answer.has(sp.RisingFactorial) else answer


def matrix(call):
    call.check_count(1)
    value = call.read(0)
    if not is_matrix(value):
        refuse("matrix", call.name)
    if value.free_symbols and max(value.shape) > MOST_SYMBOLIC_ROWS:
        refuse("big")
    return MATRIX_COMMANDS[call.name](value)


# Equations


def possible(call, domain):
    """Tells whether a solution has a value in all that was typed, also in what cancels: the 1/x of 1/x+x=1/x."""
    terms = {x.as_coeff_Mul()[1] for x in call.request.terms if isinstance(x, sp.Expr) and not x.is_Add}
    only_real = domain is sp.S.Reals and not any(term.has(sp.I) for term in terms)
    return lambda solution: all(term.is_polynomial(*solution) or has_value(term, solution, only_real) for term in terms)


def no_solution(call):
    call.request.note("nosol")
    return sp.false


def solve(call):
    if len(call.args) not in (1, 2):
        refuse("args", "solve")
    domain = sp.S.Reals if call.name == "solve" else sp.S.Complexes
    variables = call.read(1, [])
    variables = variables if isinstance(variables, list) else [variables]
    if (len(call.args) == 2 and not variables) or not all(isinstance(x, sp.Symbol) for x in variables):
        refuse("var", "solve")
    if is_conjunction(call.node(0)):
        equations = [call.request.read(x, call.depth) for x in parts_of(call.node(0))]
    else:
        equations = call.read(0)
    if isinstance(equations, list):
        return solve_system(call, equations, variables, domain)
    if len(variables) > 1:
        refuse("var", "solve")
    return solve_equation(call, equations, variables[0] if variables else call.default_variable(equations), domain)


def solve_equation(call, equation, x, domain):
    if equation is sp.false:
        return no_solution(call)
    if isinstance(equation, sp.Expr):
        equation = sp.Eq(equation, 0, evaluate=False)
    solutions = domain if equation is sp.true else solution_set(equation, x, domain)
    is_possible = possible(call, domain)
    solutions = without_excluded(solutions, lambda value: is_possible({x: value}))
    n = free_letter(equation)
    period = period_of_inequality(equation, x)
    try:
        found = conditions(solutions, x, n)
    except NoConditions:
        if solutions.has(sp.ConditionSet):
            call.request.note("unsolved")
        return SolutionSet(x, solutions)
    if period and found not in ([], [sp.true]):
        found = [each(lambda side: side if side == x else side + n * period, condition) for condition in found]
    if any(holds(condition, n) for condition in found):
        call.request.note("int")
    return join("or", found) if found else no_solution(call)


def period_of_inequality(equation, x):
    """SymPy solves cos(x)>0 between 0 and 2π only."""
    is_equation = isinstance(equation, sp.Eq) or not isinstance(equation, sp.core.relational.Relational)
    return None if is_equation else sp.periodicity(equation.lhs - equation.rhs, x)


def free_letter(equation):
    """The whole number in solutions such as 2πn."""
    names = {symbol.name for symbol in equation.free_symbols}
    return sp.Symbol("n" if "n" not in names else "n1", integer=True)


def solve_system(call, equations, variables, domain):
    if not equations or not all(isinstance(x, (sp.Eq, sp.Expr)) or x in (sp.true, sp.false) for x in equations):
        refuse("args", "solve")
    if sp.false in equations:
        return no_solution(call)
    equations = [sp.Eq(x, 0, evaluate=False) if isinstance(x, sp.Expr) else x for x in equations if x is not sp.true]
    if not equations:
        return sp.true
    variables = variables or sorted(set().union(*(x.free_symbols for x in equations)), key=lambda x: x.name)
    found = sp.solve(equations, variables, dict=True)
    only_real = domain is sp.S.Reals
    if only_real:
        found = [solution for solution in found if all(value.is_real is not False for value in solution.values())]
    found = [solution for solution in found if all(solves(solution, x, {}, only_real) for x in equations)]
    found = list(filter(possible(call, domain), found))
    if not found:
        return no_solution(call)
    answers = [[sp.Eq(x, solution[x], evaluate=False) for x in variables if x in solution] for solution in found]
    return join("or", [join("and", answer) for answer in answers])


def dsolve(call):
    if len(call.args) < 2:
        refuse("args", call.name)
    request = call.request
    equation, unknown = call.read(0), call.read(1)
    if call.node(1).get("k") != "fn" or not isinstance(unknown, AppliedUndef) or unknown.args != (request.ivar,):
        refuse("var", "dsolve")
    if not isinstance(equation, (sp.Expr, sp.Eq)):
        # A list of the equation and its starting values, which belong behind the unknown function.
        refuse("args", "dsolve")
    if not equation.has(sp.Derivative):
        # In dy/dx, the page reads letters.
        refuse("prime")
    given = [part for values in call.args[2:] for part in parts_of(values)]
    if not all(map(is_equation, given)):
        refuse("args", "dsolve")
    values = {}
    for x in given:
        start, value = request.read_all([x["a"], x["b"]], call.depth)
        if value.has(AppliedUndef) and not start.has(AppliedUndef):
            start, value = value, start
        if values.setdefault(start, value) != value:
            refuse("args", "dsolve")
    return join("or", solve_differential(equation, unknown, values))


COMMANDS = {
    **dict.fromkeys(FORMS, form),
    **dict.fromkeys(MATRIX_COMMANDS, matrix),
    **dict.fromkeys(("sigma", "sum", "prodseq", "product"), total),
    **dict.fromkeys(("solve", "csolve"), solve),
    "apart": apart,
    "integral": integral,
    "derivative": derivative,
    "limit": limit,
    "series": series,
    "taylor": taylor,
    "dsolve": dsolve,
}
