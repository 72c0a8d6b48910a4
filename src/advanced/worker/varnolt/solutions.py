"""Solves one equation, and says what its solutions are."""

import sympy as sp

from .limits import DIGITS
from .roots import has_rational_coefficients, roots_of
from .sizes import guard_expansion
from .values import in_order, join, to_decimal


class NoConditions(Exception):
    """The set can't be told by equations and inequalities."""


def solution_set(equation, x, domain):
    is_real = domain is sp.S.Reals
    if isinstance(equation, sp.Eq):
        difference = equation.lhs - equation.rhs
        guard_expansion(difference)
        polynomial = difference.as_poly(x)
        if has_rational_coefficients(polynomial) and polynomial.degree() > 0:
            return sp.FiniteSet(*roots_of(polynomial, is_real))
    solutions = sp.solveset(equation, x, domain)
    if not isinstance(solutions, sp.FiniteSet):
        return solutions
    return sp.FiniteSet(*(readable(value) for value in solutions if solves(value, x, equation, is_real)))


def solves(value, x, equation, is_real):
    """SymPy's solutions of ln(x)+ln(x-1)=ln(6) include -2, where the logarithms aren't real."""
    if not isinstance(equation, sp.Eq) or equation.free_symbols - {x}:
        return True
    sides = [side.subs(x, value) for side in equation.args]
    # Over the real numbers, the cube root of -8 is -2.
    sides = [sp.N(sp.real_root(side) if is_real else side, DIGITS) for side in sides]
    if not all(side.is_number and side.is_finite for side in sides):
        return True
    left, right = map(complex, sides)
    tolerance = 1e-7 * max(1, abs(left), abs(right))
    return abs(left - right) <= tolerance and not (is_real and abs(left.imag) > tolerance)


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
