"""Solves one equation, and says what its solutions are."""

from itertools import chain

import sympy as sp
from sympy.solvers.solvers import unrad

from .formulas import formula_solutions
from .roots import has_rational_coefficients, roots_of
from .sizes import guard_expansion
from .trials import is_odd_root, solves
from .values import in_order, join, to_decimal

# Of a family of solutions, near and far on both sides: √(-x) asks for a negative x, √(x-100) for a large one.
SOME_MEMBERS = (1, 2, -1, -2, 1001, 1002, -1001, -1002)


class NoConditions(Exception):
    """The set can't be told by equations and inequalities."""


def solution_set(equation, x, domain):
    is_real = domain is sp.S.Reals
    letters = equation.free_symbols - {x}
    if isinstance(equation, sp.Eq):
        difference = equation.lhs - equation.rhs
        guard_expansion(difference)
        polynomial = difference.as_poly(x)
        if has_rational_coefficients(polynomial) and polynomial.degree() > 0:
            return sp.FiniteSet(*roots_of(polynomial, is_real))
        if is_real and letters:
            return formula_solutions(equation, x)
    solutions = without_odd_roots(equation, x) if is_real else None
    if solutions is None:
        solutions = sp.solveset(equation, x, domain)
    if isinstance(equation, sp.Eq) and equation.has(sp.log) and solutions.has(sp.ConditionSet):
        # SymPy solves log(x)+log(x-3)=1 only without ln(10) below each logarithm.
        others = sp.solveset(sp.numer(sp.together(difference)), x, domain)
        solutions = solutions if others.has(sp.ConditionSet) else others
    if not isinstance(solutions, sp.FiniteSet):
        return solutions
    if isinstance(equation, sp.Eq) and not letters:
        # SymPy's solutions of ln(x)+ln(x-1)=ln(6) include -2, where the logarithms aren't real.
        solutions = [value for value in solutions if solves({x: value}, equation, {}, is_real)]
    return sp.FiniteSet(*map(readable, solutions))


def without_excluded(solutions, is_possible):
    """Leaves out values that are impossible, and families such as π/2+πn of which no member is possible."""
    if isinstance(solutions, sp.FiniteSet):
        return sp.FiniteSet(*filter(is_possible, solutions))
    if isinstance(solutions, (sp.Union, sp.Intersection)):
        parts = [without_excluded(part, is_possible) for part in solutions.args]
        return solutions if parts == list(solutions.args) else solutions.func(*parts)
    if isinstance(solutions, sp.ImageSet) and solutions.base_sets == (sp.S.Integers,):
        return solutions if any(is_possible(solutions.lamda(n)) for n in SOME_MEMBERS) else sp.S.EmptySet
    return solutions


def without_odd_roots(equation, x):
    """What may solve an equation with cube roots: SymPy finds their real values only where x is positive."""
    has_odd_root = any(is_odd_root(power) and power.has(x) for power in equation.atoms(sp.Pow))
    if not has_odd_root or not isinstance(equation, sp.Eq):
        return None
    try:
        without_roots, change = unrad(equation.lhs - equation.rhs, x) or (sp.S.Zero, [])
    except NotImplementedError:
        return None
    # Some become an equation for p, as the cube root of x.
    p, relation = change or (x, None)
    polynomial = without_roots.as_poly(p)
    if polynomial is None or polynomial.degree() < 1:
        return None
    is_rational = has_rational_coefficients(polynomial)
    roots = roots_of(polynomial, only_real=True) if is_rational else sp.solveset(without_roots, p, sp.S.Reals)
    if not isinstance(roots, (list, sp.FiniteSet)):
        return None
    values = [sp.solve(relation.subs(p, root), x) for root in roots] if change else [roots]
    return sp.FiniteSet(*chain(*values))


def readable(value):
    is_hidden = value.has(sp.re, sp.im, sp.polys.rootoftools.ComplexRootOf)
    return to_decimal(value) if is_hidden and not value.free_symbols else value


def conditions(solutions, x, integer):
    """What a solution set says about x, as a list of which one condition has to hold."""
    if solutions is sp.S.EmptySet:
        return []
    if solutions in (sp.S.Reals, sp.S.Complexes):
        return [sp.true]
    if isinstance(solutions, sp.FiniteSet):
        return [sp.Eq(x, value, evaluate=False) for value in in_order(solutions)]
    if isinstance(solutions, sp.Union):
        return [part for one in solutions.args for part in conditions(one, x, integer)]
    if isinstance(solutions, sp.Interval):
        return [interval_condition(solutions, x)]
    if isinstance(solutions, sp.Intersection):
        # Letters may stand for real numbers, so their solutions are not given up.
        others = [one for one in solutions.args if one is not sp.S.Reals]
        if len(others) == 1 and isinstance(others[0], sp.FiniteSet):
            return conditions(others[0], x, integer)
    if isinstance(solutions, sp.ImageSet) and solutions.base_sets == (sp.S.Integers,):
        parameters = solutions.lamda.variables
        if len(parameters) == 1:
            return [sp.Eq(x, solutions.lamda.expr.subs(parameters[0], integer), evaluate=False)]
    raise NoConditions


def interval_condition(interval, x):
    ends = []
    if interval.start != -sp.oo:
        ends.append((sp.Gt if interval.left_open else sp.Ge)(x, interval.start, evaluate=False))
    if interval.end != sp.oo:
        ends.append((sp.Lt if interval.right_open else sp.Le)(x, interval.end, evaluate=False))
    return join("and", ends) if ends else sp.true
