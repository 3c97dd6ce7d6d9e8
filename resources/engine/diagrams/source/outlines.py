"""Path data. A figure is a function that answers its outline, drawn further inside by as much as it is given."""
from math import asin, ceil, cos, hypot, pi, sin, tan

from .markup import spelled

KAPPA = 0.5523  # how far the handles of a quarter circle reach


def at(*points):
    return " ".join(spelled(float(number)) for point in points for number in point)


def polar(centre, radius, angle):
    """Angles run clockwise from the top."""
    return centre[0] + radius * sin(angle), centre[1] - radius * cos(angle)


def arc(centre, radius, start, end):
    count = ceil(abs(end - start) / (pi / 2) - 1e-9)
    step = (end - start) / count
    reach = 4 / 3 * tan(step / 4) * radius
    curves = []
    for angle in (start + step * i for i in range(count)):
        one, other = polar(centre, radius, angle), polar(centre, radius, angle + step)
        curves.append("C" + at(polar(one, reach, angle + pi / 2), polar(other, reach, angle + step - pi / 2), other))
    return " ".join(curves)


def disc(x, y, radius):
    return f"M{at((x, y - radius))} {arc((x, y), radius, 0, 2 * pi)} Z"


def toward(point, goal, distance):
    share = distance / hypot(goal[0] - point[0], goal[1] - point[1])
    return point[0] + (goal[0] - point[0]) * share, point[1] + (goal[1] - point[1]) * share


def corners_of(points):
    return zip(points[-1:] + points[:-1], points, points[1:] + points[:1])


def path_through(points, rounding=0):
    if rounding <= 0:
        return "M" + " L".join(at(point) for point in points) + " Z"
    parts = []
    for before, corner, after in corners_of(points):
        enter, leave = toward(corner, before, rounding), toward(corner, after, rounding)
        parts.append(f"{at(enter)} C{at(toward(enter, corner, rounding * KAPPA), toward(leave, corner, rounding * KAPPA), leave)}")
    return "M" + " L".join(parts) + " Z"


def box(x, y, width, height, rounding=0):
    return path_through([(x, y), (x + width, y), (x + width, y + height), (x, y + height)], rounding)


def shrunk(points, inset):
    """Of a clockwise polygon."""
    def normal(one, other):
        x, y = toward((0, 0), (other[0] - one[0], other[1] - one[1]), 1)
        return -y, x

    moved = []
    for before, corner, after in corners_of(points):
        a, b = normal(before, corner), normal(corner, after)
        reach = inset / (1 + a[0] * b[0] + a[1] * b[1])
        moved.append((corner[0] + (a[0] + b[0]) * reach, corner[1] + (a[1] + b[1]) * reach))
    return moved


def segment(start, end, inner, tip=0.0):
    """A part of a ring in a view of 400, with a margin toward the texts. With a tip it points to the next one."""
    centre, outer = (200, 200), 186
    middle = (outer + inner) / 2
    gap = lambda radius: asin(3 / radius)
    return (f"M{at(polar(centre, outer, start + gap(outer)))} {arc(centre, outer, start + gap(outer), end - gap(outer))} "
            f"L{at(polar(centre, middle, end + tip - gap(middle)))} L{at(polar(centre, inner, end - gap(inner)))} "
            f"{arc(centre, inner, end - gap(inner), start + gap(inner))} L{at(polar(centre, middle, start + tip + gap(middle)))} Z")


# --- Figures

def circle(inset):
    return disc(100, 100, 100 - inset)


def polygon(points, rounding=0):
    return lambda inset: path_through(shrunk(points, inset), rounding and max(rounding - inset * 0.8, 2))


def drop(inset):
    """In a view of 200 by 250."""
    centre, radius, tangent = (100, 150), 100 - inset, 0.841
    return f"M{at((100, inset * 1.5))} L{at(polar(centre, radius, tangent))} {arc(centre, radius, tangent, 2 * pi - tangent)} Z"
