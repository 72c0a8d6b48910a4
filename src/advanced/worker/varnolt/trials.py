"""Tests answers with numbers, also in place of their letters."""

import cmath

import sympy as sp

from .limits import DIGITS

# Small and large ones, without a relation that an equation might ask for by chance.
NUMBERS = (1.37, 0.61, 11.3, 0.29, 4.19, 1.91, 0.83, 23.7)

TOLERANCE = 1e-7

# Quotients are that large only where SymPy divides by a 0 that it doesn't recognise; e^1000 is a number.
INFINITE = 1e100


def trials(letters, signs=(1,)):
    """Several ways to give each letter a number."""
    letters = sorted(letters, key=lambda letter: letter.name)
    numbers = [sp.Float(signs[k % len(signs)] * number) for k, number in enumerate(NUMBERS)]
    starts = range(len(numbers) if letters else 1)
    return [{letter: numbers[(start + k) % len(numbers)] for k, letter in enumerate(letters)} for start in starts]


def is_odd_root(x):
    return isinstance(x, sp.Pow) and x.exp.is_Rational and x.exp.q % 2 == 1 < x.exp.q


def with_real_roots(value):
    """Over the real numbers, the cube root of -8 is -2. SymPy's own is complex, once a number is in its place."""
    return value.replace(is_odd_root, lambda x: sp.sign(x.base) ** x.exp.p * sp.Abs(x.base) ** x.exp)


def number_at(value, numbers):
    """The value as a complex number, if it is one. Nothing slow is asked for: an integral isn't computed."""
    value = value.subs(numbers)
    if value.free_symbols or value.has(sp.Integral, sp.Sum, sp.Product, sp.Limit, sp.meijerg):
        return None
    number = sp.N(value, DIGITS)
    return complex(number) if number.is_number and not number.has(sp.zoo, sp.nan, sp.oo, -sp.oo) else cmath.nan


def is_real(number):
    return abs(number.imag) <= TOLERANCE * max(1, abs(number))


def has_value(term, solution, only_real):
    """Whether a term is a number where the solution is put in; true also where that can't be told."""
    value = (with_real_roots(term) if only_real else term).subs(solution)
    letters = {letter: sp.Rational(str(number)) for letter, number in trials(value.free_symbols)[0].items()}
    number = number_at(value, letters)
    if number is None:
        return True
    if cmath.isnan(number) or (abs(number) >= INFINITE and term.is_algebraic_expr()):
        return False
    # Other letters may be chosen so that √(a-x) is real.
    return not only_real or len(letters) > 0 or is_real(number)


def solves(solution, equation, numbers, only_real=True):
    """Whether both sides are the same number; true also where that can't be told."""
    if only_real:
        found = [number_at(with_real_roots(value), numbers) for value in solution.values()]
        if not all(number is None or is_real(number) for number in found):
            return False
    sides = [with_real_roots(side) if only_real else side for side in equation.args]
    sides = [number_at(side.subs(solution), numbers) for side in sides]
    if None in sides:
        return True
    return are_same(*sides) and (not only_real or equation.has(sp.I) or is_real(sides[0]))


def are_same(left, right):
    return abs(left - right) <= TOLERANCE * max(1, abs(left), abs(right))


def may_agree(pairs):
    """Whether the values of each pair are the same for some choice of their letters; true where that can't be told."""

    def agree(numbers):
        found = [[number_at(value, numbers) for value in pair] for pair in pairs]
        return all(None in pair or are_same(*pair) for pair in found)

    return any(map(agree, trials(set().union(*(value.free_symbols for pair in pairs for value in pair)))))
