"""Refuses what would not fit into memory, before any work is done."""

import math

import sympy as sp

from .limits import (
    LARGEST_FACTORIAL,
    LARGEST_SYMBOLIC_MATRIX_POWER,
    MOST_EXPANDED_TERMS,
    MOST_POWER_DIGITS,
    refuse,
)

DIGITS_PER_BIT = 0.30103


def bits_of(x):
    return max(abs(x.p).bit_length(), x.q.bit_length())


def guard_power(base, exponent):
    if not (exponent.is_Rational and base.is_number) or base in (0, 1, -1):
        return
    if base.is_Rational:
        if bits_of(base) * DIGITS_PER_BIT * abs(exponent) > MOST_POWER_DIGITS:
            refuse("big")
    elif abs(exponent) > MOST_POWER_DIGITS and sp.Abs(base) not in (0, 1):
        refuse("big")


def guard_factorials(name, args):
    if name in ("factorial", "gamma"):
        if args[0].is_Rational and abs(args[0]) > LARGEST_FACTORIAL:
            refuse("big")
    elif name in ("ncr", "binomial", "npr") and all(x.is_Integer for x in args):
        n, k = args
        if min(abs(k), abs(n - k)) > LARGEST_FACTORIAL or (name == "npr" and abs(k) > LARGEST_FACTORIAL):
            refuse("big")


def guard_expansion(value):
    for power in value.atoms(sp.Pow):
        base, exponent = power.args
        if base.is_Add and exponent.is_Integer and exponent > 1:
            terms = len(base.args)
            # Of a huge exponent, the number of terms would itself take too long.
            if exponent > MOST_EXPANDED_TERMS or math.comb(int(exponent) + terms - 1, terms - 1) > MOST_EXPANDED_TERMS:
                refuse("big")


def matrix_power(base, exponent):
    if base.free_symbols:
        if not exponent.is_Integer or abs(exponent) > LARGEST_SYMBOLIC_MATRIX_POWER:
            refuse("big")
    elif exponent.is_Integer and all(x.is_Rational for x in base):
        square, rest = (base if exponent >= 0 else base.inv()), abs(int(exponent))
        result = sp.eye(base.rows)
        while rest:
            if rest & 1:
                result = result * square
            rest >>= 1
            square = square * square if rest else square
            if max(bits_of(x) for x in [*square, *result]) * DIGITS_PER_BIT > MOST_POWER_DIGITS:
                refuse("big")
        return result
    return base**exponent
