#!/usr/bin/env python3
"""Writes the libraries of the pies and gauges: roundFood, orangeHalf, cheesePie, waterPie, gaugeNeedle and levelGauges."""
import math
import random
from pathlib import Path

HERE = Path(__file__).parent
INK, MUTED, PAPER = "#1F2933", "#5B6875", "#EEF2F5"


def n(number):
    return f"{number:.1f}".removesuffix(".0")


def polar(radius, degrees):
    """Clockwise from the top."""
    return radius * math.sin(math.radians(degrees)), -radius * math.cos(math.radians(degrees))


def tag(element, body="", **attributes):
    written = "".join(f' {key.replace("_", "-")}="{n(value) if isinstance(value, float) else value}"' for key, value in attributes.items())
    return f"<{element}{written}>{body}</{element}>" if body else f"<{element}{written}/>"


def circle(x, y, radius, fill, **more):
    return tag("circle", cx=x, cy=y, r=radius, fill=fill, **more)


def ellipse(x, y, across, down, fill, **more):
    return tag("ellipse", cx=x, cy=y, rx=across, ry=down, fill=fill, **more)


def rect(x, y, width, height, fill, corner=0, **more):
    return tag("rect", x=x, y=y, width=width, height=height, rx=corner, fill=fill, **more)


def path(data, fill, **more):
    return tag("path", d=data, fill=fill, **more)


def line(data, color, width, **more):
    return path(data, "none", stroke=color, stroke_width=width, stroke_linecap="round", stroke_linejoin="round", **more)


def placed(x, y, turn, *shapes):
    return tag("g", "".join(shapes), transform=f"translate({n(x)} {n(y)}) rotate({n(turn)})")


def polygon(points):
    return "M" + "L".join(f"{n(x)} {n(y)}" for x, y in points) + "Z"


def blob(radius, wobble, corners, dice):
    """A smooth round outline that is a little uneven."""
    points = [polar(radius + dice.uniform(-wobble, wobble), 360 * i / corners) for i in range(corners)]
    middles = [((x + points[(i + 1) % corners][0]) / 2, (y + points[(i + 1) % corners][1]) / 2) for i, (x, y) in enumerate(points)]
    curves = "".join(f"Q{n(x)} {n(y)} {n(mx)} {n(my)}" for (x, y), (mx, my) in zip(points, middles))
    return f"M{n(middles[-1][0])} {n(middles[-1][1])}{curves}Z"


def arc(radius, start, end):
    (x0, y0), (x1, y1) = polar(radius, start), polar(radius, end)
    return f"M{n(x0)} {n(y0)}A{radius} {radius} 0 {int(end - start > 180)} 1 {n(x1)} {n(y1)}"


class Library:
    def __init__(self, name, about):
        self.folder, self.lines, self.corners = HERE / name, [], {}
        self.about = about
        self.folder.mkdir(exist_ok=True)
        for old in self.folder.iterdir():
            old.unlink()

    def picture(self, name, box, shapes):
        """The box is left, top, width and height around the picture's origin."""
        left, top, width, height = box
        body = tag("g", "\n" + "\n".join(shapes) + "\n", transform=f"translate({-left} {-top})")
        svg = tag("svg", body, xmlns="http://www.w3.org/2000/svg", width=width, height=height, viewBox=f"0 0 {width} {height}")
        (self.folder / f"{name}.svg").write_text(svg + "\n")
        self.lines.append(tag("symbol", name=name, file=f"{name}.svg"))
        self.corners[name] = left, top

    def layer(self, picture, keys="", **more):
        x, y = self.corners[picture]
        return tag("layer", keys, **{"name": picture, "symbol": picture, "x": x, "y": y, **more})

    def clip(self, name, layers, box=None, **more):
        sides = dict(zip(("left", "top", "width", "height"), box or ()))
        self.lines.append(tag("clip", "".join(f"\n        {layer}" for layer in layers) + "\n    ", name=name, **more, **sides))

    def write(self):
        entries = "".join(f"    {entry}\n" for entry in self.lines)
        (self.folder / "library.xml").write_text(f"<!-- {self.about} Written by {Path(__file__).name}. -->\n<library>\n{entries}</library>\n")


def square(radius):
    return -radius, -radius, 2 * radius, 2 * radius


def scattered(dice, count, reach, distance, taken):
    """Places within the reach that keep their distance from all that are taken."""
    places = []
    for _ in range(4000):
        x, y = polar(reach * math.sqrt(dice.random()), dice.uniform(0, 360))
        if len(places) < count and all(math.hypot(x - u, y - v) > distance for u, v in taken + places):
            places.append((x, y))
    taken += places
    return [(x, y, dice.uniform(0, 360)) for x, y in places]


# --- A pizza and a cake, from above

def pizza():
    dice, taken = random.Random(11), []
    shapes = [circle(0, 0, 250, "#C4803A"), circle(-2, -3, 245, "#E4AB5E"), line(arc(233, 275, 385), "#F3CB8B", 13)]
    for angle in range(8, 360, 23):
        shapes.append(placed(*polar(dice.uniform(228, 238), angle), angle, ellipse(0, 0, dice.uniform(6, 14), 3.5, "#B56F2C", opacity=".55")))
    shapes += [circle(0, 0, 218, "#B9702F"), path(blob(215, 4, 30, dice), "#C93D27"), path(blob(202, 11, 34, dice), "#F7D774")]
    for x, y, turn in scattered(dice, 24, 170, 52, []):
        shapes.append(placed(x, y, turn, path(blob(19, 8, 7, dice), dice.choice(["#FCE8A6", "#FCE8A6", "#EFBF55"]))))
    taken += [polar(142, 20 + 60 * i) for i in range(6)] + [polar(58, 50 + 120 * i) for i in range(3)]
    for x, y in taken:
        seeds = [placed(0, 0, 72 * i + x, path("M0 -6L-9 -19Q0 -25 9 -19Z", "#F2866B"), ellipse(0, -16, 1.8, 3, "#FBE3A5")) for i in range(5)]
        shapes.append(placed(x, y, 0, circle(2, 3, 31, "#D9A441"), circle(0, 0, 31, "#B92F22"), circle(0, 0, 27, "#DE4631"), *seeds))
    for x, y, turn in scattered(dice, 14, 180, 47, taken):
        piece = "M-19 -9Q-6 -16 15 -12Q23 -2 18 10Q0 16 -17 11Q-23 1 -19 -9Z"
        marks = line("M-11 -8L-6 8M-1 -9L4 9M9 -8L12 6", "#8A4F22", 3)
        shapes.append(placed(x, y, turn, path(piece, "#DDA467", stroke="#B87838", stroke_width=2.5), marks))
    for x, y, turn in scattered(dice, 12, 186, 33, taken):
        shapes.append(placed(x, y, turn, path("M-19 0Q-4 -17 20 0Q-4 17 -19 0Z", "#3E8E41"), line("M-21 0H12", "#8CC474", 1.8)))
    for x, y, _ in scattered(dice, 14, 188, 29, taken):
        shapes.append(circle(x, y, 7.5, "none", stroke="#38302F", stroke_width=6))
    return shapes + [ellipse(x, y, 2.4, 1.4, "#5C7F35") for x, y, _ in scattered(dice, 46, 195, 17, taken)]


def strawberry(x, y, turn):
    seeds = [ellipse(u, v, 1.2, 2, "#FBE3A5") for u, v in ((-12, -8), (0, -6), (12, -8), (-7, 4), (7, 4), (0, 16), (-14, 1), (14, 1))]
    berry = "M0 29Q-20 16 -23 -6Q-22 -23 0 -21Q22 -23 23 -6Q20 16 0 29Z"
    crown = path("M0 -13L-7 -17L-18 -16L-11 -23L-14 -30L-4 -27L0 -34L4 -27L14 -30L11 -23L18 -16L7 -17Z", "#3E8E41")
    return placed(x, y, turn, path(berry, "#D8303A"), path("M0 29Q20 16 23 -6Q22 -18 14 -20Q19 6 0 29Z", "#B32230"), *seeds, crown)


def cream(x, y, radius):
    folds = [polar(radius * (1 if i % 2 else 0.8), 22.5 * i) for i in range(16)]
    swirls = [placed(0, 0, 45 * i, line(f"M0 0Q{n(radius * .45)} {n(-radius * .2)} {n(radius * .34)} {n(-radius * .8)}", "#E8D5B5", 1.6)) for i in range(8)]
    return placed(x, y, 0, circle(2, 3, radius * 0.98, "#3F2417"), line(polygon(folds), "#FFF7E8", 5), path(polygon(folds), "#FFF7E8"), *swirls)


def cake():
    dice = random.Random(5)
    shapes = [circle(0, 0, 250, "#452819"), circle(-2, -3, 244, "#64402A"), line(arc(184, 280, 350), "#7E563B", 9)]
    shapes += [line(arc(radius, start, start + 250), "#553421", 3) for radius, start in ((176, 10), (92, 140), (76, 300))]
    for x, y, turn in scattered(dice, 90, 190, 19, []):
        shapes.append(placed(x, y, turn, line("M-4 0H4", dice.choice(["#FFF7E8", "#E9BE7C", "#F29580"]), 3)))
    shapes += [cream(*polar(217, 15 * i), 23) for i in range(24)]
    shapes += [strawberry(*polar(134, 36 * i + 18), 36 * i + 18) for i in range(10)]
    for x, y in [polar(168, 36 * i) for i in range(10)]:
        shapes += [circle(x, y, 10, "#35508C"), circle(x - 3, y - 3, 3, "#8FA9DC")]
    return shapes + [cream(0, 0, 52), circle(1, 2, 19, "#8F1826"), circle(0, 0, 18, "#C21F32"), ellipse(-6, -7, 5, 4, "#F08A92")]


def round_food():
    library = Library("roundFood", "A pizza and a cake around their origin, and the rim of a plate.")
    for name, shapes in (("pizza", pizza()), ("cake", cake())):
        library.picture(name + "Top", square(250), shapes)
        library.clip(name, [library.layer(name + "Top")], square(250))
        library.clip(name + "Cut", [library.layer(name + "Top")], square(264))  # a piece's mask is a little smaller than its picture
    rim = [circle(0, 0, 241, "none", stroke="#C5CED6", stroke_width=17), circle(-0.5, -0.5, 241, "none", stroke=PAPER, stroke_width=13),
           circle(0, 0, 242, "none", stroke="#8FC4E8", stroke_width=3)]
    library.picture("rim", square(250), rim)
    library.clip("plate", [library.layer("rim")], square(250))
    library.clip("plateInWideBox", [library.layer("rim")], square(503))  # for the type whose overlay is twice as wide as its picture
    library.write()


# --- Half an orange that fills clockwise

def orange():
    dice = random.Random(3)
    shapes = [circle(0, 0, 250, "#E8780F"), circle(-2, -2, 245, "#F7931E"), circle(0, 0, 232, "#FDD9A0"), circle(0, 0, 225, "#FFF3DC")]
    segment = "M0 -34L-52 -194Q-53 -206 -41 -209Q0 -217 41 -209Q53 -206 52 -194Z"
    for i in range(10):
        pulp = []
        for reach, count in ((80, 1), (116, 2), (150, 3), (186, 4)):
            for k in range(count):
                x, y = polar(reach + dice.uniform(-7, 7), (k - (count - 1) / 2) * 26 / count + dice.uniform(-1, 1))
                pulp.append(placed(x, y, math.degrees(math.atan2(x, -y)), path("M0 17Q-8 -8 0 -15Q8 -8 0 17Z", dice.choice(["#FFC15E", "#FFB443", "#F58E16"]))))
        pip = [path("M0 -52Q-9 -72 0 -78Q9 -72 0 -52Z", "#FFF3DC")] if i % 3 == 1 else []
        shapes.append(placed(0, 0, 36 * i + 18, path(segment, "#FCA326", stroke="#FCA326", stroke_width=12, stroke_linejoin="round"), *pulp, *pip))
    return shapes, segment


def orange_half():
    library = Library("orangeHalf", "Half an orange: frame 1 is all pale, and each further frame adds a hundredth.")
    shapes, segment = orange()
    ghost = [circle(0, 0, 250, "#F7931E", opacity=".14")] + [placed(0, 0, 36 * i + 18, path(segment, "#F7931E", opacity=".12")) for i in range(10)]
    library.picture("ghost", square(250), ghost)
    library.picture("fruit", square(250), shapes)
    library.picture("rightHalf", (0, -250, 250, 500), shapes)
    library.picture("leftOfTheAxis", (-260, -260, 260, 520), [rect(-260, -260, 260, 520, INK)])
    library.clip("halfPlane", [library.layer("leftOfTheAxis")])
    key = lambda frame, **change: tag("key", frame=frame, **change)
    library.clip("orange", [
        library.layer("ghost"),
        library.layer("rightHalf", key(2, visible="true"), visible="false", mask="firstTurn"),
        tag("layer", key(51, rotation=180), name="firstTurn", clip="halfPlane"),
        library.layer("fruit", key(52, visible="true"), visible="false", mask="secondTurn"),
        tag("layer", key(101, rotation=361), name="secondTurn", clip="halfPlane", frame=51, rotation=180),
    ], square(250), frames=101)
    library.write()


# --- Pies in perspective. Each frame has faces of its own; the "Base" clip is the value, and the other what is left.

ACROSS, DOWN, THICK = 240, 138, 84
PIE_BOX = (-ACROSS - 2, -DOWN - THICK // 2 - 2, 2 * ACROSS + 4, 2 * DOWN + THICK + 4)


def on_pie(angle, reach=1.0, depth=0):
    x, y = polar(reach, angle)
    return x * ACROSS - PIE_BOX[0], y * DOWN - THICK / 2 + depth - PIE_BOX[1]


def point(angle, reach=1.0, depth=0):
    return " ".join(map(n, on_pie(angle, reach, depth)))


def rim(start, end, depth=0):
    return "".join(f"A{ACROSS} {DOWN} 0 0 {int(end > start)} {point(angle, 1, depth)}" for angle in ((start + end) / 2, end))


def top_face(start, end):
    return f"M{point(0, 0)}L{point(start)}{rim(start, end)}Z" if end > start else ""


def wall(start, end, first=90, last=270):
    """It reaches up under the top, so that no seam shows."""
    start, end = max(start, first), min(end, last)
    return f"M{point(start, 1, -1)}{rim(start, end, -1)}L{point(end, 1, THICK)}{rim(end, start, THICK)}Z" if end > start else ""


def cut_face(angle, depth):
    return polygon([on_pie(0, 0, -1), on_pie(angle, 1, -1), on_pie(angle, 1, depth), on_pie(0, 0, depth)])


def hole(centre, across, down):
    x, y = centre
    return f"M{n(x - across)} {n(y)}a{n(across)} {n(down)} 0 1 0 {n(2 * across)} 0a{n(across)} {n(down)} 0 1 0 {n(-2 * across)} 0Z"


def solid(start, end, cut, tones):
    top, light, dark, inside = tones
    return [(wall(start, end), light), (wall(start, end, 90, 150), dark), (cut, inside), (top_face(start, end), top)]


def cheese_holes(angle):
    on_top = ((18, .72, 15), (52, .45, 20), (76, .8, 13), (112, .62, 23), (150, .3, 12), (163, .8, 15), (203, .58, 21), (240, .82, 12),
              (262, .42, 17), (300, .74, 21), (335, .42, 13))
    on_wall = ((112, 40, 13), (136, 58, 10), (158, 30, 16), (183, 56, 13), (204, 26, 9), (226, 48, 17), (250, 34, 11))
    on_cut = ((.2, 52, 13), (.48, 28, 16), (.74, 58, 11))
    faces = [(hole(on_pie(at, reach), size, size * .58), "#EDB733") for at, reach, size in on_top if angle > at + math.degrees(size / ACROSS / reach)]
    faces += [(hole(on_pie(at, 1, depth), size * abs(math.cos(math.radians(at))) ** .6, size), "#C88A17") for at, depth, size in on_wall if angle > at + 5]
    if 8 < angle < 172:
        faces.append(("".join(hole(on_pie(angle, reach, depth), size * math.sin(math.radians(angle)), size) for reach, depth, size in on_cut), "#DDA326"))
    return faces


def ripples(angle):
    def along(reach, sweep, angles):
        return "".join(f"A{n(ACROSS * reach)} {n(DOWN * reach)} 0 0 {sweep} {point(at, reach)}" for at in angles)

    def band(outer):
        inner = outer - .025
        return f"M{point(0, outer)}{along(outer, 1, (angle / 2, angle))}L{point(angle, inner)}{along(inner, 0, (angle / 2, 0))}Z"

    bubbles = ((128, 50, 5), (152, 34, 7), (160, 60, 4), (196, 44, 6), (222, 62, 4), (231, 36, 7))
    return [(band(.3) + band(.56) + band(.82) if angle else "", "#9ED2F2")] + [(hole(on_pie(at, 1, depth), size, size), "#7FB9E8") for at, depth, size in bubbles if angle > at + 3]


def pie_in_frames(library, name, faces_at):
    """A face that stays the same over several frames is one layer."""
    spans = {}
    for frame in range(1, 101):
        for depth, (data, color) in enumerate(faces_at(0 if frame == 1 else 3.6 * frame)):
            if data:
                spans.setdefault((data, color), (min(depth, 4), []))[1].append(frame)
    layers = []
    for number, ((data, color), (_, frames)) in enumerate(sorted(spans.items(), key=lambda span: span[1][0])):
        library.lines.append(tag("symbol", name=f"{name}{number}", width=PIE_BOX[2], height=PIE_BOX[3], color=color, path=data))
        keys = (tag("key", frame=frames[0], visible="true") if frames[0] > 1 else "") + (tag("key", frame=frames[-1] + 1, visible="false") if frames[-1] < 100 else "")
        layers.append(tag("layer", keys, symbol=f"{name}{number}", x=PIE_BOX[0], y=PIE_BOX[1], **({"visible": "false"} if frames[0] > 1 else {})))
    library.clip(name, layers, PIE_BOX, frames=100)


def pie_pair(name, about, tones, details, rest_depth):
    """Where the rest always lies in front, its cut face must be so shallow that it doesn't reach the object."""
    grey = ("#DCE2E8", "#B8C3CD", "#A5B1BD", "#C9D2DA")
    library = Library(name + "Pie", about)
    pie_in_frames(library, name + "Base", lambda angle: solid(0, angle, cut_face(angle, THICK) if 0 < angle < 180 else "", tones) + details(angle))
    pie_in_frames(library, name, lambda angle: solid(angle, 360, cut_face(angle, rest_depth) if 180 < angle < 360 else "", grey))
    library.write()


# --- Gauges

def needle():
    library = Library("gaugeNeedle", "The needle of the dials: it turns about its origin, and points to the left.")
    shapes = [path("M-200 0L0 -13L30 -8Q36 0 30 8L0 13Z", INK, stroke="#FFFFFF", stroke_width=2.5, stroke_linejoin="round"),
              path("M-196 0L0 -11.5L29 -7L31 0Z", MUTED), circle(0, 0, 24, INK, stroke="#FFFFFF", stroke_width=2.5),
              circle(0, 0, 13, "#C5CED6"), circle(0, 0, 6, PAPER)]
    library.picture("needle", (-202, -27, 240, 54), shapes)
    library.clip("mcGaugeNeedle", [library.layer("needle")])
    library.write()


def scale(x, foot, height, side, color=MUTED):
    """A mark at every tenth, longer at every second."""
    return line("".join(f"M{x} {n(foot - height * i / 10)}h{side * (20 if i % 2 == 0 else 11)}" for i in range(11)), color, 2.5)


def numbers(x, foot, height, align):
    return [tag("layer", text=20 * i, font="fontFamilyChartDefault", size=20, color=MUTED, align=align, width=44, height=30,
                x=x, y=float(foot - height * i / 5 - 14)) for i in range(6)]


def level_gauges():
    library = Library("levelGauges", "Vessels that stand on their origin and are drawn full. Each shows its level in another way.")
    box = lambda width: (-width // 2, -500, width, 500)

    def part(name, role, foot, area, shapes, **more):
        """A clip with its origin at the foot of the scale, so that it can be scaled from there."""
        library.picture(name + "Shape", area, shapes)
        library.clip(name, [library.layer(name + "Shape")])
        return tag("layer", name=role, clip=name, y=foot, **more)

    def still(name, width, shapes, role=None):
        library.picture(name, box(width), shapes)
        return library.layer(name, name=role or name)

    glass = "M-23 -108V-457A23 23 0 0 1 23 -457V-108A46 46 0 1 1 -23 -108Z"
    library.clip("thermometer", [
        still("thermometerBoard", 200, [rect(-100, -500, 200, 500, "#D5DCE3", 30), rect(-100, -500, 195, 495, PAPER, 28),
                                        path(glass, "#FFFFFF", stroke="#AEB9C4", stroke_width=4), scale(-32, -130, 320, -1), scale(32, -130, 320, 1)], "itemBg"),
        still("thermometerBulb", 200, [circle(0, -68, 36, "#C2332F"), rect(-13, -131, 26, 50, "#C2332F")], "colorObjBulb"),
        part("thermometerColumn", "colorObj", -130, (-13, -320, 26, 320), [rect(-13, -320, 26, 320, "#C2332F")], mask="itemMask"),
        part("thermometerWindow", "itemMask", -130, (-14, -320, 28, 320), [rect(-14, -320, 28, 320, INK)]),
        still("thermometerGloss", 200, [line("M-6 -448V-120", "#FFFFFF", 4, opacity=".45"), ellipse(-13, -80, 8, 11, "#FFFFFF", opacity=".55"),
                                        path("M31 -86A36 36 0 0 1 -18 -37A46 46 0 0 0 31 -86Z", "#000000", opacity=".16")]),
        *numbers(56, -130, 320, "left"),
    ], box(200))

    waves = "M-112 -300" + "q14 -8 28 0t28 0" * 4 + "V8H-112Z"
    steel, shade, shine = "#9AA8B5", "#7B8A98", "#C5CED6"
    library.clip("tank", [
        still("tankShell", 400, [
            line("M-100 -70L-116 -6M100 -70L116 -6M-106 -44L112 -20M106 -44L-112 -20", MUTED, 8), rect(-140, -9, 280, 9, MUTED, 4),
            line("M130 -106H166Q182 -106 182 -90V-78", shade, 18), line("M160 -114V-130M148 -131H172", "#C2332F", 7),
            path("M182 -62Q195 -43 191 -36A10 10 0 0 1 173 -36Q169 -43 182 -62Z", "#5BA8E0"),
            rect(-30, -498, 60, 24, MUTED, 6), path("M-138 -430Q-110 -482 0 -482Q110 -482 138 -430Z", shine), path("M30 -481Q114 -474 138 -430H84Q70 -466 30 -481Z", steel),
            rect(-138, -432, 276, 366, steel, 14), rect(116, -428, 22, 358, shade, 10), rect(-144, -436, 288, 14, shade, 7), rect(-144, -78, 288, 14, shade, 7),
            *[circle(x, y, 3, shine) for x in range(-120, 121, 40) for y in (-429, -71)], rect(-112, -410, 224, 316, "#F7FAFC", 6)], "itemBg"),
        part("tankWater", "colorObj", -94, (-112, -310, 224, 318), [path(waves, "#2263B8")], mask="itemMask"),
        part("tankWindow", "itemMask", -94, (-112, -300, 224, 300), [rect(-112, -300, 224, 300, INK)]),
        part("tankFloat", "addObj", -94, (-70, -316, 32, 30), [circle(-54, -301, 14, "#F59E0B"), path("M-68 -301A14 14 0 0 1 -40 -301Z", "#C2332F"),
                                                                 circle(-59, -308, 3, "#FFFFFF", opacity=".7")]),
        still("tankGlass", 400, [rect(-100, -400, 14, 296, "#FFFFFF", 7, opacity=".28"), rect(84, -410, 28, 316, "#000000", opacity=".07"),
                                 rect(-112, -410, 224, 316, "none", 6, stroke=MUTED, stroke_width=4), scale(-140, -94, 300, -0.7)]),
        *numbers(-201, -94, 300, "right"),
    ], box(400))

    library.clip("battery", [
        still("batteryCase", 260, [rect(-44, -500, 88, 44, steel, 10), rect(18, -500, 26, 44, shade, 10), rect(-130, -468, 260, 468, "#33404D", 34),
                                   rect(-114, -452, 228, 436, PAPER, 20), rect(-100, -438, 200, 408, "#DFE5EA", 10)], "itemBg"),
        part("batteryCharge", "colorObj", -30, (-100, -408, 200, 408), [rect(-100, -408, 200, 408, "#1F6B4A", 10)], mask="itemMask"),
        part("batteryWindow", "itemMask", -30, (-100, -408, 200, 408), [rect(-100, -408, 200, 408, INK)]),
        still("batteryFront", 260, [
            rect(74, -438, 26, 408, "#000000", 10, opacity=".06"), rect(-86, -426, 16, 384, "#FFFFFF", 8, opacity=".3"),
            *[rect(-102, -33 - 81.6 * i, 204, 6, PAPER) for i in range(1, 5)],
            path("M22 -330L-50 -218H-6L-22 -138L50 -254H6Z", "#F9C846", stroke="#33404D", stroke_width=6, stroke_linejoin="round")]),
    ], box(260))

    body = "M-30 -452V-428C-30 -400 -92 -392 -92 -330V-250Q-80 -232 -92 -214V-28Q-92 -3 -66 -3H66Q92 -3 92 -28V-214Q80 -232 92 -250V-330C92 -392 30 -400 30 -428V-452Z"
    library.clip("bottle", [
        still("bottleBack", 320, [path(body, "#EAF4FB")], "itemBg"),
        part("bottleWater", "colorObj", -4, (-94, -450, 188, 452), [tag("g", path(body, "#2263B8"), transform="translate(0 4)")], mask="itemMask"),
        part("bottleWindow", "itemMask", -4, (-94, -400, 188, 400), [rect(-94, -400, 188, 400, INK)]),
        part("bottlePointer", "addObj", -4, (100, -412, 26, 24), [path("M102 -400L124 -411V-389Z", "#F59E0B")]),
        still("bottleFront", 320, [
            path("M92 -330V-250Q80 -232 92 -214V-28Q92 -3 66 -3H44Q68 -6 68 -32V-330C68 -380 26 -398 20 -430H30C30 -400 92 -392 92 -330Z", "#000000", opacity=".09"),
            line("M-44 -380Q-70 -362 -70 -328V-262M-70 -200V-36", "#FFFFFF", 11, opacity=".5"),
            line("".join(f"M-90 {y}Q0 {y + 16} 90 {y}" for y in (-250, -214, -110, -80)), "#FFFFFF", 3, opacity=".4"),
            *[circle(x, y, size, "#FFFFFF", opacity=".35") for x, y, size in ((-20, -44, 6), (14, -140, 8), (34, -56, 4), (-28, -168, 4))],
            line(body, "#8FB4D1", 5), rect(-40, -458, 80, 9, "#8FB4D1", 4), rect(-36, -499, 72, 40, "#24476B", 7),
            line("".join(f"M{x} -491V-467" for x in range(-24, 25, 12)), "#4F7399", 3), scale(-102, -4, 400, -0.6)]),
        *numbers(-160, -4, 400, "right")[1:],
    ], box(320))
    library.write()


round_food()
orange_half()
pie_pair("cheese", "A wheel of cheese, and what is missing of it.", ("#FBD75B", "#F2B932", "#E0A320", "#F6C944"), cheese_holes, 14)
pie_pair("water", "A round pool of water, and what is missing of it.", ("#5BAEE6", "#2F7BCB", "#2263B8", "#3F8FD6"), ripples, THICK)
needle()
level_gauges()
