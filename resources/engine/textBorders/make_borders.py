#!/usr/bin/env python3
"""Writes this library: the strokes that themes put around titles. Each is whole on its first and its last frame, and draws
itself from left to right from the second on. The engine tints them, so they are black."""
import pathlib
import random
from math import cos, hypot, pi, sin

WIDTH = 600
FRAMES = 22


def pen(curve, thickness, steps=120):
    """The outline that a pen leaves along a curve; both are functions of 0 to 1."""
    sides = ([], [])
    for step in range(steps + 1):
        t = step / steps
        (x, y), (ax, ay), (bx, by) = curve(t), curve(t - 0.002), curve(t + 0.002)
        reach = thickness(t) / 2 / hypot(bx - ax, by - ay)
        for side, sign in zip(sides, (1, -1)):
            side.append(f"{x + sign * (by - ay) * reach:.1f},{y - sign * (bx - ax) * reach:.1f}")
    return f'<polygon points="{" ".join(sides[0] + sides[1][::-1])}"/>'


def pressure(most):
    """Set down quickly, lifted slowly."""
    return lambda t: most * (0.25 + 0.75 * sin(pi * t**0.55) ** 0.6) * (1 + 0.08 * sin(23 * t))


def brush_stroke():
    def bristle(offset):
        start, end = 4 + random.uniform(0, 16) + 2 * abs(offset), 596 - random.uniform(0, 70) - 9 * abs(offset)
        return pen(lambda t: (start + (end - start) * t, 11.5 - 3 * sin(2.4 * t) + offset * (1 - 0.35 * t)), pressure(2.3), 30)
    return [bristle(offset * 1.25) for offset in range(-4, 5)]


def scribbled():
    there_and_back = lambda t: (300 - (292 - 110 * t) * cos(3 * pi * t) + 25 * t, 5 + 14 * t + 2.2 * sin(9 * t + 2.5))
    return [pen(there_and_back, pressure(3.4), 150)]


def bottom_circle_line():
    ring = lambda t: (300 + (9 + 2 * t) * cos(7.3 * t + 3.4), 13 + (8 + 1.5 * t) * sin(7.3 * t + 3.4))
    return [pen(lambda t: (6 + 274 * t, 14.5 - 1.8 * sin(3.6 * t)), pressure(3), 30), pen(ring, pressure(2.8), 50),
            pen(lambda t: (320 + 274 * t, 13.5 + 1.5 * sin(4.4 * t + 3)), pressure(3), 30)]


def zagged_line():
    corners = [(5 + i * 590 / 40 + random.uniform(-2, 2), (14 if i % 2 else 4) + random.uniform(-1.3, 1.3)) for i in range(41)]
    points = " ".join(f"{x:.1f},{y:.1f}" for x, y in corners)
    return [f'<polyline points="{points}" fill="none" stroke="#000" stroke-width="2.8" stroke-linecap="round" stroke-linejoin="round"/>']


def reducing_circle():
    def dot(i):
        x, y, r = 10 + i * 583 / 21, 9 + random.uniform(-1, 1), 7.2 - 5.6 * i / 21
        return f'<ellipse cx="{x:.1f}" cy="{y:.1f}" rx="{r * 1.08:.1f}" ry="{r * 0.94:.1f}" transform="rotate({random.randint(-60, 20)} {x:.1f} {y:.1f})"/>'
    return [dot(i) for i in range(22)]


STROKES = {"mcBrushStroke": (brush_stroke, 20), "mcScribbled": (scribbled, 24), "mcBottomCircleLine": (bottom_circle_line, 26),
           "mcZaggedLine": (zagged_line, 18), "mcReducingCircle": (reducing_circle, 18)}

folder = pathlib.Path(__file__).parent
index = ["<!-- Written by make_borders.py -->", "<library>", f'    <symbol name="cover" path="M0 0H{WIDTH}V30H0Z" width="{WIDTH}" height="30"/>']
for name, (draw, height) in STROKES.items():
    random.seed(name)
    shapes = "\n".join(draw())
    (folder / f"{draw.__name__}.svg").write_text(f'<svg xmlns="http://www.w3.org/2000/svg" width="{WIDTH}" height="{height}">\n{shapes}\n</svg>\n')
    index.append(f'''    <symbol name="{draw.__name__}" file="{draw.__name__}.svg"/>
    <clip name="{name}" frames="{FRAMES}" width="{WIDTH}" height="{height}">
        <layer name="drawn" symbol="cover" hold="true">
            <key frame="2" scaleX="0.01" hold="false" ease="Sine.easeInOut"/>
            <key frame="{FRAMES}" scaleX="1"/>
        </layer>
        <layer name="stroke" symbol="{draw.__name__}" mask="drawn"/>
    </clip>''')
(folder / "library.xml").write_text("\n".join(index + ["</library>\n"]))
