"""Solves formulas such as t=2π√(l/g) for a letter. The others stand for fitting numbers."""

import sympy as sp
from sympy.functions.elementary.hyperbolic import HyperbolicFunction
from sympy.functions.elementary.trigonometric import InverseTrigonometricFunction, TrigonometricFunction

from .trials import number_at, solves, trials

# Nobody reads a longer solution, and testing it would take long.
MOST_OPERATIONS = 100
# With these, SymPy's other solver may search for minutes.
SLOW_FUNCTIONS = (sp.log, TrigonometricFunction, InverseTrigonometricFunction, HyperbolicFunction)


def formula_solutions(equation, x):
    """The solutions for x among the real numbers, without conditions on the other letters."""
    # SymPy's sets have a parameter x of their own, which must not be taken for the x of the formula.
    letter, stand_in = sp.Symbol("x"), sp.Dummy("x")
    equation, unknown = equation.xreplace({letter: stand_in}), stand_in if x == letter else x
    solutions = without_conditions(sp.solveset(equation, unknown, sp.S.Reals))
    values = solutions if isinstance(solutions, sp.FiniteSet) else []
    if isinstance(solutions, sp.ConditionSet) and is_quickly_solved(equation, unknown):
        values = other_values(equation, unknown)
    solutions = sp.FiniteSet(*true_values(values, unknown, equation)) or solutions
    parameter = next(sp.numbered_symbols("s", exclude=equation.free_symbols))
    return solutions.xreplace({letter: parameter, stand_in: letter})


def without_conditions(solutions):
    if isinstance(solutions, sp.Union):
        return sp.Union(*map(without_conditions, solutions.args))
    if isinstance(solutions, sp.ConditionSet) and not solutions.condition.has(solutions.sym):
        return without_conditions(solutions.base_set)
    if isinstance(solutions, sp.Complement):
        # What would make a denominator 0.
        values = without_conditions(solutions.args[0])
        return values if isinstance(values, sp.FiniteSet) else solutions
    if isinstance(solutions, sp.Intersection):
        others = [one for one in solutions.args if one is not sp.S.Reals]
        return without_conditions(others[0]) if len(others) == 1 else solutions
    if isinstance(solutions, sp.ImageSet) and len(solutions.base_sets) == 1:
        values = values_of_parameter(solutions.base_sets[0])
        return sp.FiniteSet(*map(solutions.lamda, values)) if values else solutions
    return solutions


def values_of_parameter(base):
    """Of t/(2π) ≥ 0, only t/(2π)."""
    parts = base.args if isinstance(base, sp.Intersection) else [base]
    values = [part for part in parts if isinstance(part, sp.FiniteSet)]
    return values[0] if len(values) == 1 else None


def is_quickly_solved(equation, x):
    """By SymPy's other solver, which also mixes up roots and exponents for seconds."""
    powers = {power for power in equation.atoms(sp.Pow, sp.exp) if power.has(x) and not power.exp.is_Integer}
    return len(powers) <= 1 and not equation.has(*SLOW_FUNCTIONS)


def other_values(equation, x):
    try:
        # The solutions are tested here anyway.
        found = sp.solve(equation, x, check=False)
    except NotImplementedError:
        return []
    return [] if any(has_second_value(part) for value in found for part in value.atoms(sp.LambertW)) else found


def has_second_value(product_log):
    """Below 0, two numbers x have the same x·eˣ."""
    numbers = [number_at(product_log.args[0], chosen) for chosen in trials(product_log.free_symbols)]
    return any(number is None or not number.real >= 0 for number in numbers)


def true_values(values, x, equation):
    """Leaves out solutions that are never real for positive letters, or that don't solve the equation."""
    if any(value.has(sp.Piecewise) or value.count_ops() > MOST_OPERATIONS for value in values):
        return values
    if not equation.has(sp.Abs, sp.sign):
        values = [with_plain_roots(value).replace(sp.Pow, plain_power) for value in values]
    letters = equation.free_symbols - {x}
    for signs in ((1,), (1, -1, -1)):
        choices = trials(letters, signs)
        found = [value for value in values if any(solves({x: value}, equation, numbers) for numbers in choices)]
        if found:
            return found
    return []


def with_plain_roots(value):
    """SymPy writes the cube root of a as sign(a)·|a|^(1/3)."""
    if not value.has(sp.sign):
        return value
    return value.replace(sp.Abs, lambda inner: inner).replace(sp.sign, lambda _: sp.S.One)


def plain_power(base, exponent):
    """0^(1/b) is 0, and (100ⁿ·k)^(1/n) is 100·k^(1/n)."""
    if base.is_zero:
        return sp.S.Zero
    powers = [x for x in sp.Mul.make_args(base) if x.is_Pow and x.base.is_positive and x.exp * exponent == 1]
    return sp.Mul(*(x.base for x in powers)) * sp.Pow(base / sp.Mul(*powers), exponent)
