#!/usr/bin/env python3
"""Writes the round flags that the rows of a chart show until they are given an icon. They are simplified, and keep their colours."""
from math import cos, hypot, pi, sin
from pathlib import Path

WHITE, RED, BLUE, SKY, GREEN, GOLD, BLACK = "F3F5F7", "D1332F", "1F3F8F", "7DB9E8", "1E8A4C", "F7C531", "1F2933"


def disc(x, y, radius, corners=40):
    return [(x + radius * cos(2 * pi * i / corners), y + radius * sin(2 * pi * i / corners)) for i in range(corners)]


def star(x, y, radius, points=5, waist=0.4):
    lengths = [radius, radius * waist] * points
    return [(x + length * sin(pi * i / points), y - length * cos(pi * i / points)) for i, length in enumerate(lengths)]


def box(left, top, right, bottom):
    return [(left, top), (right, top), (right, bottom), (left, bottom)]


def bar(x1, y1, x2, y2, width):
    scale = width / 2 / hypot(x2 - x1, y2 - y1)
    dx, dy = (y1 - y2) * scale, (x2 - x1) * scale
    return [(x1 + dx, y1 + dy), (x2 + dx, y2 + dy), (x2 - dx, y2 - dy), (x1 - dx, y1 - dy)]


# Each band reaches to the far edge and is covered by the next, so that no seam shows between them.
def bands(*colors):
    return [(color, box(0, 400 * i / len(colors), 400, 400)) for i, color in enumerate(colors)]


def columns(*colors):
    return [(color, box(400 * i / len(colors), 0, 400, 400)) for i, color in enumerate(colors)]


def cut(polygon, outline):
    """The part of a polygon inside a convex, clockwise outline."""
    for (ax, ay), (bx, by) in zip(outline, outline[1:] + outline[:1]):
        inside, corners, polygon = [(bx - ax) * (y - ay) - (by - ay) * (x - ax) for x, y in polygon], polygon, []
        for i, (x, y) in enumerate(corners):
            if (inside[i] >= 0) != (inside[i - 1] >= 0):
                part = inside[i - 1] / (inside[i - 1] - inside[i])
                polygon.append(tuple(start + part * (end - start) for start, end in zip(corners[i - 1], (x, y))))
            if inside[i] >= 0:
                polygon.append((x, y))
    return polygon


def canton():
    crosses = [(WHITE, bar(40, 50, 210, 200, 30)), (WHITE, bar(40, 200, 210, 50, 30)), (RED, bar(40, 50, 210, 200, 10)), (RED, bar(40, 200, 210, 50, 10)),
               (WHITE, bar(125, 0, 125, 200, 46)), (WHITE, bar(0, 125, 210, 125, 46)), (RED, bar(125, 0, 125, 200, 26)), (RED, bar(0, 125, 210, 125, 26))]
    return bands(BLUE) + [(color, cut(shape, box(0, 0, 210, 200))) for color, shape in crosses]


HALF_LEAF = [(0, 95), (20, 135), (40, 125), (32, 190), (60, 165), (68, 182), (94, 178), (84, 212), (96, 220), (48, 260), (53, 280), (5, 274), (5, 318)]
SOUTHERN_CROSS = [(300, 110), (250, 205), (350, 185), (295, 305)]

FLAGS = {
    "Argentina": bands(SKY, WHITE, SKY) + [(GOLD, star(200, 200, 54, 12, 0.6))],
    "Australia": canton() + [(WHITE, star(125, 290, 48, 7, 0.45))] + [(WHITE, star(x, y, 24, 7, 0.45)) for x, y in SOUTHERN_CROSS],
    "Brazil": bands(GREEN) + [(GOLD, [(200, 75), (370, 200), (200, 325), (30, 200)]), (BLUE, disc(200, 200, 72)),
                              (WHITE, cut(bar(120, 175, 280, 215, 16), disc(200, 200, 72)))],
    "Canada": columns(RED, WHITE, WHITE, RED) + [(RED, [(200 + x * 0.92, y) for x, y in HALF_LEAF] + [(200 - x * 0.92, y) for x, y in HALF_LEAF[:0:-1]])],
    "Cuba": bands(BLUE, WHITE, BLUE, WHITE, BLUE) + [(RED, [(0, 0), (250, 200), (0, 400)]), (WHITE, star(100, 203, 56))],
    "France": columns(BLUE, WHITE, RED),
    "India": bands("F49335", WHITE, GREEN) + [(BLUE, disc(200, 200, 54)), (WHITE, disc(200, 200, 45)), (BLUE, star(200, 200, 48, 12, 0.3))],
    "NewZealand": canton() + [(color, star(x, y, size)) for x, y in SOUTHERN_CROSS for color, size in ((WHITE, 34), (RED, 21))],
    "Russia": bands(WHITE, BLUE, RED),
    "Switzerland": bands(RED) + [(WHITE, bar(200, 85, 200, 315, 70)), (WHITE, bar(85, 200, 315, 200, 70))],
    "USA": bands(*[RED, WHITE] * 4, RED) + [(BLUE, box(0, 0, 215, 222))]
    + [(WHITE, star(x, y, 17)) for y in (50, 95, 140, 185) for x in (40, 87, 134, 181) if hypot(x - 200, y - 200) < 184],
    "Zimbabwe": bands(GREEN, GOLD, RED, BLACK, RED, GOLD, GREEN)
    + [(BLACK, [(0, -12), (232, 200), (0, 412)]), (WHITE, [(0, 0), (218, 200), (0, 400)]), (RED, star(90, 203, 58)), (GOLD, disc(90, 203, 16))],
}

for country, shapes in FLAGS.items():
    lines = ['<Graphic xmlns="urn:rillex/fxg/2008" version="2.0" viewWidth="400" viewHeight="400">', "  <Library/>", "  <Group>"]
    for color, shape in shapes:
        data = "M" + " L".join(f"{round(x, 1) + 0:g} {round(y, 1) + 0:g}" for x, y in cut(shape, disc(200, 200, 200, 60))) + " Z"
        lines.append(f'    <Path data="{data}"><fill><SolidColor color="#{color}"/></fill></Path>')
    (Path(__file__).parent / "fxg" / f"{country}FlagRounded.xml").write_text("\n".join(lines + ["  </Group>", "</Graphic>", ""]))
