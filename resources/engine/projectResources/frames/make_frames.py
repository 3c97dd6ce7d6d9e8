#!/usr/bin/env python3
"""Writes the artwork of the pictures' frames. A frame lies over its picture, so whatever it paints has a hole for the window."""
import pathlib
import random
from math import cos, pi, sin

INK = "#1F2933"


def polygon(points):
    return "M" + " L".join(f"{x:.1f} {y:.1f}" for x, y in points) + " Z"


def box(left, top, right, bottom):
    return f"M{left} {top} H{right} V{bottom} H{left} Z"


def circle(x, y, r):
    k = round(0.5523 * r, 1)
    return (f"M{x - r} {y} C{x - r} {y - k} {x - k} {y - r} {x} {y - r} C{x + k} {y - r} {x + r} {y - k} {x + r} {y} "
            f"C{x + r} {y + k} {x + k} {y + r} {x} {y + r} C{x - k} {y + r} {x - r} {y + k} {x - r} {y} Z")


def path(data, color, alpha=1, more=""):
    return f'    <Path {more}data="{data}"><fill><SolidColor color="{color}" alpha="{alpha}"/></fill></Path>'


def window(data):
    return path(data, "#000000", more='id="placeholder1" ')


def shadow(outline, hole):
    """Soft, from a few outlines that grow: a blur would cost time with every frame of a fade."""
    return [path(f"{outline(grown)} {hole}", INK, 0.025) for grown in range(-2, 12, 2)]


def instant_photo():
    hole = box(48, 52, 432, 436)
    return (480, 580), [window(box(47, 51, 433, 437)), *shadow(lambda g: box(22 - g, 30 - g, 462 + g, 552 + g), hole),
                        path(f"{box(20, 24, 460, 548)} {hole}", "#FCFBF7"), path(f"{hole} {box(49.5, 53.5, 430.5, 434.5)}", INK, 0.25),
                        path(polygon([(172, 10), (306, 3), (303, 13), (308, 22), (304, 31), (308, 40), (174, 47), (177, 37), (172, 28), (176, 19)]), "#E9BE7C", 0.85)]


def disc():
    hole = circle(300, 300, 250)
    ticks = [polygon([(300 + r * cos(a + d), 300 + r * sin(a + d)) for r, d in ((inner, -0.004), (274, -0.004), (274, 0.004), (inner, 0.004))])
             for a, inner in ((i * pi / 30, 266 if i % 5 else 259) for i in range(60))]
    return (600, 600), [window(circle(300, 300, 251)), *shadow(lambda g: circle(301, 304, 282 + g), hole), path(f"{circle(300, 300, 282)} {hole}", "#FFFFFF"),
                        path(" ".join(ticks), "#5B6875"), path(f"{circle(300, 300, 252)} {circle(300, 300, 248)}", INK)]


def torn_paper():
    def torn(inset, seed):
        random.seed(seed)
        corners = [(inset, inset), (800 - inset, inset), (800 - inset, 600 - inset), (inset, 600 - inset)]
        points, drift = [], 0
        for (ax, ay), (bx, by) in zip(corners, corners[1:] + corners[:1]):
            for step in range(60):
                drift = max(-7, min(7, 0.85 * drift + random.uniform(-3.6, 3.6)))
                points.append((ax + (bx - ax) * step / 60 + (drift if ax == bx else 0), ay + (by - ay) * step / 60 + (drift if ay == by else 0)))
        return polygon(points)
    hole = torn(42, 2)
    return (800, 600), [window(torn(41, 2)), *(path(f"{torn(22 - g, 1)} {hole}", INK, 0.05) for g in (1, 3, 6)), path(f"{torn(22, 1)} {hole}", "#FBF8F1")]


def gallery():
    def mitred(outer, inner, tones):
        a = [(outer, outer), (800 - outer, outer), (800 - outer, 600 - outer), (outer, 600 - outer)]
        b = [(inner, inner), (800 - inner, inner), (800 - inner, 600 - inner), (inner, 600 - inner)]
        return [path(polygon([a[i], a[(i + 1) % 4], b[(i + 1) % 4], b[i]]), tone) for i, tone in enumerate(tones)]
    hole = box(84, 84, 716, 516)
    return (800, 600), [window(box(82, 82, 718, 518)), *shadow(lambda g: box(18 - g, 20 - g, 786 + g, 586 + g), hole),
                        path(f"{box(16, 16, 784, 584)} {hole}", "#F7F4EC"), *mitred(16, 36, ["#A9774F", "#7C5035", "#6B442C", "#986843"]),
                        *mitred(36, 41, ["#553522", "#8A5A3C", "#986843", "#5F3C27"]), *mitred(80, 84, ["#CFC9BA", "#FFFFFF", "#FFFFFF", "#DAD5C8"])]


for draw in (instant_photo, disc, torn_paper, gallery):
    (width, height), parts = draw()
    lines = [f'<Graphic xmlns="urn:rillex/fxg/2008" version="2.0" viewWidth="{width}" viewHeight="{height}">', "  <Group>", *parts, "  </Group>", "</Graphic>\n"]
    (pathlib.Path(__file__).parent / f"{draw.__name__}.fxg").write_text("\n".join(lines))
