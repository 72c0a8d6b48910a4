"""Answers the notebook's requests with SymPy.

`request.py` reads a request, `commands.py` carries out what it asks for, `answer.py` writes the answer.
"""

import json
import sys

import sympy as sp

from .answer import latex, tree_of
from .limits import MOST_RESULT_DIGITS, Refusal
from .request import Request
from .values import each, holds, to_decimal, without_empty_conditions, without_other_cases

if hasattr(sys, "set_int_max_str_digits"):
    sys.set_int_max_str_digits(MOST_RESULT_DIGITS + 100)


def in_decimals(x):
    """A list keeps its whole numbers: they count things, as the multiplicity of an eigenvalue."""
    if isinstance(x, list):
        return [item if isinstance(item, sp.Integer) else in_decimals(item) for item in x]
    return each(to_decimal, x)


def answer_request(record):
    request = Request(record["funcs"], record["ivar"])
    answer = each(without_empty_conditions, request.read(record["tree"]))
    if record.get("approx"):
        answer = in_decimals(answer)
    if holds(each(without_other_cases, answer), sp.Integral, sp.Sum, sp.Product, sp.Limit):
        request.note("unevaluated")
    return {"ok": True, "tree": tree_of(answer), "latex": latex(answer), "notes": request.notes}


def varnolt_eval(text):
    """The JSON text of an answer to the JSON text of a request."""
    try:
        result = answer_request(json.loads(text))
    except Refusal as refusal:
        result = {"ok": False, "error": refusal.code, **({"detail": refusal.detail} if refusal.detail else {})}
    except NotImplementedError:
        result = {"ok": False, "error": "notimpl"}
    except (MemoryError, OverflowError):
        result = {"ok": False, "error": "big"}
    except Exception as failure:
        # Python refuses to write out whole numbers beyond the limit set above.
        is_long = isinstance(failure, ValueError) and "integer string conversion" in str(failure)
        result = {"ok": False, "error": "big" if is_long else "failed"}
    return json.dumps(result, ensure_ascii=False)
