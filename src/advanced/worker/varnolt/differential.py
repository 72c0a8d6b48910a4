"""Differential equations. Some that SymPy solves slowly, or only as an equation for y, have a method of their own."""

import sympy as sp
from sympy.core.function import AppliedUndef

from .trials import may_agree

C1 = sp.Symbol("C1")

# Methods fail in many ways where they don't fit.
MISFITS = (NotImplementedError, ValueError, TypeError, AttributeError)


def solve_differential(equation, unknown, values):
    """The functions that solve the equation, with values such as those of y(0) and y'(0).

    Letters stand for fitting numbers: k and m are positive in m·x''+k·x=0, so that x swings.
    """
    letters = set().union(equation.free_symbols, *(x.free_symbols for pair in values.items() for x in pair))
    stand_ins = {x: sp.Symbol(x.name, positive=True) for x in letters}
    stand_ins.update({t: sp.Symbol(t.name, real=True) for t in unknown.args})
    values = {call.xreplace(stand_ins): value.xreplace(stand_ins) for call, value in values.items()}
    answers = functions_for(equation.xreplace(stand_ins), unknown.xreplace(stand_ins), values)
    return [answer.xreplace({stand_in: letter for letter, stand_in in stand_ins.items()}) for answer in answers]


def functions_for(equation, unknown, values):
    change = change_of(equation, unknown, values)
    answers = solved_by((lasting, between_rests), change, unknown)
    if answers:
        return answers
    try:
        answers = sp.dsolve(equation, unknown, ics=values or None)
    except MISFITS:
        answers = []
    answers = answers if isinstance(answers, list) else [answers]
    functions = [answer for answer in answers if answer.lhs == unknown and not answer.rhs.has(unknown)]
    if not answers or len(functions) < len(answers):
        answers = solved_by((separated,), change, unknown) or list(map(without_i, answers))
    elif values:
        answers = [answer for answer in functions if has_values(answer.rhs, unknown, values)]
    if not answers:
        raise NotImplementedError
    return answers


def without_i(answer):
    """An equation for y with ln|y-1| in place of ln(y-1): where y is less than 1, SymPy's constant has an i·π."""
    left = answer.lhs.replace(sp.log, lambda x: sp.log(sp.Abs(x)))
    right = sp.re(answer.rhs)
    is_real = right.is_number and not left.has(sp.I)
    return sp.Eq(left, right, evaluate=False) if answer.rhs.has(sp.I) and is_real else answer


def has_values(answer, unknown, values):
    """SymPy says x/2 where x·y'+y=x and y(0)=8 have no solution."""
    if answer.has(sp.Integral):
        return True
    function = sp.Lambda(unknown.args, answer)
    return may_agree([(call.subs(unknown.func, function).doit(), value) for call, value in values.items()])


def change_of(equation, unknown, values):
    """What y' is, with letters y and t; then a place and the value of y there, if they are given. Else None."""
    (t,) = unknown.args
    y, change = sp.Dummy("y"), sp.Dummy("change")
    difference = equation.lhs - equation.rhs if isinstance(equation, sp.Eq) else equation
    starts = [(place, value) for (call, value) in values.items() if call.func == unknown.func for place in call.args]
    if sp.ode_order(difference, unknown) != 1 or len(starts) != len(values) or len(starts) > 1:
        return None
    difference = difference.subs(unknown.diff(t), change).subs(unknown, y)
    polynomial = difference.as_poly(change)
    if difference.has(AppliedUndef) or polynomial is None or polynomial.degree() != 1:
        return None
    factor, rest = polynomial.all_coeffs()
    return sp.expand(-rest / factor), y, t, *(starts[0] if starts else (None, None))


def solved_by(methods, change, unknown):
    for method in methods if change else ():
        try:
            answer = method(*change)
        except MISFITS:
            continue
        if answer is not None:
            return [sp.Eq(unknown, answer, evaluate=False)]
    return []


def lasting(slope, y, _t, _place, value):
    """The start itself, where y doesn't change: from 0, nothing grows."""
    return value if value is not None and sp.simplify(slope.subs(y, value)) == 0 else None


def between_rests(slope, y, t, place, value):
    """Solves y'=a·(y-b)·(y-c), where b and c are constant and a may depend on t: at b and at c, y would rest."""
    polynomial = slope.as_poly(y)
    if polynomial is None or polynomial.degree() != 2:
        return None
    pace = polynomial.LC()
    rests = list(sp.roots(sp.cancel(slope / pace), y))
    progress = progress_of(pace, t, place)
    if len(rests) != 2 or any(rest.has(t) for rest in rests) or progress is None:
        return None
    if rests[0].is_real is False:
        middle, width = rests[0].as_real_imag()
        width = abs(width)
        return middle + width * sp.tan(width * progress + (C1 if value is None else sp.atan((value - middle) / width)))
    # Textbooks write 100/(1+9·e^(-t)): from 0 up, else from the one that y leaves.
    low, high = rests
    if high == 0 or (low != 0 and (pace * (high - low)).is_positive):
        low, high = high, low
    ratio = C1 if value is None else sp.together((high - value) / (value - low))
    above, below = (sp.radsimp(ratio), 1) if ratio.is_number and not ratio.is_Rational else sp.fraction(ratio)
    answer = low + (high - low) * below / (below + above * sp.exp(sp.expand((high - low) * progress)))
    # A fall from rest: 10·tanh(t).
    return sp.simplify(answer) if value == 0 and low == -high else answer


def separated(slope, y, t, place, value):
    """Solves y'=f(t)·g(y) from a start: √y, as water leaves a tank."""
    if value is None:
        return None
    pace = slope.subs(y, value)
    shape = sp.simplify(slope / pace)
    progress = progress_of(pace, t, place)
    if shape.has(t) or progress is None:
        return None
    way = progress_of(1 / shape, y, value)
    answers = [] if way is None else sp.solve(sp.simplify(way) - progress, y)
    return next((answer for answer in answers if continues(answer, slope, y, t, place, value)), None)


def progress_of(pace, t, place):
    """The integral from the place on, or any without one."""
    progress = sp.integrate(pace, t)
    if place is not None:
        progress -= progress.subs(t, place)
    return None if progress.has(sp.Integral, sp.zoo, sp.nan, sp.oo) else progress


def continues(answer, slope, y, t, place, value):
    """Whether the answer has the value at the place and goes on from there as it has to."""
    later = {t: place + sp.Rational(1, 100)}
    change = answer.diff(t).subs(later), slope.subs(y, answer).subs(later)
    return may_agree([(answer.subs(t, place), value), change])
