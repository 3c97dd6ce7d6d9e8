"""The artwork of shapes, and where each holds what."""
from dataclasses import dataclass, field
from math import pi

from .markup import Element, save
from .outlines import KAPPA, at, box, circle, disc, drop, path_through, polar, polygon, segment

STYLES = ("Solid", "Outline", "Gradient")
LINE = 7  # of an outline, in a view of 200


@dataclass
class Shape:
    name: str
    size: tuple
    parts: dict  # by style
    entry: dict = field(default_factory=dict)  # what the catalogue says of it
    places: list = field(default_factory=list)  # of a multiple holder
    folder: str = ""
    pattern: str = None  # for one of a family, such as "Segment_Node"
    kind: str = "fxg"

    def name_in(self, style):
        family = self.pattern.split("_")[0] if self.pattern else self.name
        return self.name if style == "Solid" else self.name.replace(family, family + style, 1)


def path(data, name="path1", color="#2B3A42", alpha=None, **more):
    return Element("Path", Element("fill", Element("SolidColor", color=color, alpha=alpha)), name=name, **more, data=data)


def window(data, number=1):
    return path(data, None, "#FFFFFF", 0, id=f"placeholder{number}")


def light(data, size, rotation=60):
    stops = [("#FFFFFF", 0.35, 0), ("#FFFFFF", 0, 0.5), ("#000000", 0, 0.5), ("#000000", 0.22, 1)]
    x, y = polar((size[0] / 2, size[1] / 2), max(size) / 2, (rotation - 90) * pi / 180)
    entries = (Element("GradientEntry", color=color, alpha=alpha, ratio=ratio) for color, alpha, ratio in stops)
    return Element("Path", Element("fill", Element("LinearGradient", *entries, x=x, y=y, scaleX=max(size), rotation=rotation)), name="light", data=data)


def styled(figure, size):
    """An outline is filled with the ground's colour, which hides the connectors that end behind it."""
    return {
        "Solid": [path(figure(0))],
        "Outline": [path(figure(LINE / 2), "bgColor", "#FFFFFF"), path(figure(0) + " " + figure(LINE))],
        "Gradient": [path(figure(0)), light(figure(0), size)],
    }


def around(x, y, width, height=None):
    return x - width / 2, y - (height or width) / 2, width, height or width


def holding(size, icon, text):
    side = min(size)
    return dict(holdIcon=True, holdImage=True, holdText=True, holdMicroChart=True, iconbounds1=icon, imagebounds1=(0, 0, *size), textbounds1=text,
                microchartbounds1=around(size[0] / 2, size[1] / 2, side), textType="placeholderText", textHAlign="center", textVAlign="middle")


def holder(name, figure, size=(200, 200), icon=108, text=(176, 130), middle=None):
    """A picture leaves a rim in the node's colour."""
    x, y = middle or (size[0] / 2, size[1] / 2)
    parts = {style: drawn + [window(figure(LINE * (2 if style == "Outline" else 1)))] for style, drawn in styled(figure, size).items()}
    return Shape(name, size, parts, holding(size, around(x, y, icon), around(x, y, *text)))


def sharp_and_round(name, points, rounding, **more):
    return [holder(name, polygon(points), **more), holder("RoundedEdge" + name, polygon(points, rounding), **more)]


# --- Shapes that stretch

def card_slices(style, side=200, corner=12, line=3):
    """Where a slice doesn't stretch it reaches over its neighbour, or a seam would show."""
    span, reach = side - 2 * corner, corner + 2
    shade = {0: ("#FFFFFF", 0.25), 2: ("#000000", 0.18)}

    def figure(column, row, depth):
        """As deep as that from the card's edge."""
        if 1 in (column, row):
            extent = lambda index: (0, span) if index == 1 else ((reach - depth) * (index == 2), depth)
            (x, width), (y, height) = extent(column), extent(row)
            return box(x, y, width, height)
        spots = lambda *points: at(*((reach - x if column else x, reach - y if row else y) for x, y in points))  # said for the top left corner
        outer, inner = corner * (1 - KAPPA), corner - (corner - depth) * KAPPA
        rim = f"M{spots((0, reach))} L{spots((0, corner))} C{spots((0, outer), (outer, 0), (corner, 0))} L{spots((reach, 0))} L{spots((reach, depth))}"
        if depth == reach:
            return rim + " Z"
        return f"{rim} L{spots((corner, depth))} C{spots((inner, depth), (depth, inner), (depth, corner))} L{spots((depth, reach))} Z"

    def paths(column, row):
        whole = figure(column, row, reach)
        if style == "Outline":  # the unseen path gives the slice its size
            return [] if column == row == 1 else [path(whole, None, alpha=0), path(figure(column, row, line))]
        if style == "Solid":
            return [path(whole)]
        if row != 1:
            return [path(whole), path(whole, "light", *shade[row])]
        stops = [(*shade[0], 0), ("#FFFFFF", 0, 0.5), ("#000000", 0, 0.5), (*shade[2], 1)]
        entries = (Element("GradientEntry", color=color, alpha=alpha, ratio=ratio) for color, alpha, ratio in stops)
        return [path(whole), Element("Path", Element("fill", Element("LinearGradient", *entries, x=0, y=0, scaleX=span, rotation=90)), name="light",
                                     data=whole)]

    names = [["topLeft", "top", "topRight"], ["left", "center", "right"], ["bottomLeft", "bottom", "bottomRight"]]
    starts, lengths = (0, corner, side - corner), (corner, span, corner)
    return [Element("Group", *paths(column, row), id=names[row][column], x=starts[column], y=starts[row], w=lengths[column], h=lengths[row])
            for row in range(3) for column in range(3) if paths(column, row)]


def card(name, *places):
    """Its corners keep their size; what it holds keeps its share of the whole."""
    entry = dict(scale9grid=True, aspectratio=False)
    entry.update(dict(hscale=True, vscale=True) if places else holding((200, 200), around(100, 100, 108), (8, 8, 184, 184)))
    return Shape(name, (200, 200), {style: card_slices(style) for style in STYLES}, entry, [dict(place, scale9grid=True) for place in places])


def text_place(bounds, across="center", down="middle"):
    return dict(textbounds1=bounds, textHAlign=across, textVAlign=down)


def band(name, left, right, end):
    """Three slices in a row, 100 high. The ends reach over the middle."""
    slices = [Element("Group", path(left), id="left", x=0, y=0, w=end, h=100),
              Element("Group", path(right), id="right", x=400 - end, y=0, w=end, h=100),
              Element("Group", path(box(0, 0, 400 - 2 * end, 100)), id="center", x=end, y=0, w=400 - 2 * end, h=100)]
    slope = round(0.7 * end)  # what it takes beside a text in the middle
    return Shape(name, (400, 100), {"Solid": slices}, dict(holding((400, 100), around(200, 50, 60), (slope, 0, 400 - 2 * slope, 100)), scale9grid=True))


# --- Families, with a shape for each count of nodes

def pyramid_tier(count, node, side=500):
    height, gap = side / count, 5
    half = lambda y: (y + height * (node - 1)) / 2
    top, bottom = 0, height - gap
    upper = [(side / 2, 0)] if node == 1 else [(side / 2 - half(top), top), (side / 2 + half(top), top)]
    figure = path_through(upper + [(side / 2 + half(bottom), bottom), (side / 2 - half(bottom), bottom)])
    icon = around(side / 2, bottom * 0.7, height * 0.38) if node == 1 else around(side / 2, bottom / 2, min(height * 0.58, 100))
    return Shape(f"Pyramid{count}NodeElement{node}", (side, round(height)), {"Solid": [path(figure)]}, dict(holdIcon=True, iconbounds1=icon),
                 folder="pyramids/", pattern="Pyramid_NodeElement")


def first_angle(count):
    """Where the alignment "CircularAlign2" has its first node."""
    return {2: 270, 6: 30}.get(count, 0) * pi / 180


def wheel_segment(count, node):
    step = 2 * pi / count
    middle = first_angle(count) + step * (node - 1)
    figure = segment(middle - step / 2, middle + step / 2, 60)
    return Shape(f"Wheel{count}NodeElement{node}", (400, 400), {"Solid": [path(figure)]},
                 dict(holdIcon=True, iconbounds1=around(*polar((200, 200), 124, middle), 66)), folder="wheels/", pattern="Wheel_NodeElement")


def turned_segment(count):
    """That of the first node; the layout turns it for the others."""
    step, tip = 2 * pi / count, 0.2
    start = first_angle(count) - step / 2 - tip / 2
    figure = segment(start, start + step, 108, tip)
    parts = {"Solid": [path(figure)], "Gradient": [path(figure), light(figure, (400, 400))]}
    return Shape(f"Segment{count}Node", (400, 400), parts, folder="segments/", pattern="Segment_Node")


# --- Single pieces

def quote_mark():
    comma = lambda x: f"M{x} 110 C{x} 55 {x + 25} 15 {x + 72} 0 L{x + 82} 22 C{x + 56} 34 {x + 44} 50 {x + 42} 68 " \
                      f"C{x + 70} 66 {x + 88} 84 {x + 88} 110 C{x + 88} 136 {x + 68} 154 {x + 44} 154 C{x + 18} 154 {x} 136 {x} 110 Z"
    return Shape("QuoteMark", (200, 154), {"Solid": [path(comma(0) + " " + comma(112))]})


def speech_bubble():
    figure = "M16 0 L284 0 Q300 0 300 16 L300 84 Q300 100 284 100 L96 100 L56 130 L60 100 L16 100 Q0 100 0 84 L0 16 Q0 0 16 0 Z"
    return Shape("SpeechBubble", (300, 130), {"Solid": [path(figure)]}, holding((300, 130), around(150, 50, 64), (12, 4, 276, 92)))


def waves():
    swell = lambda y, rise: f"M0 {y} C150 {y - rise} 300 {y - rise} 460 {y} C620 {y + rise} 770 {y + rise} 920 {y} " \
                            "L920 468 Q920 480 908 480 L12 480 Q0 480 0 468 Z"
    return Shape("Waves", (920, 480), {"Solid": [path(swell(150, 70)), path(swell(190, -50))]}, dict(aspectratio=False))


def badge():
    figure = polygon([(0, 0), (200, 0), (200, 300), (0, 300)], 12)
    parts = {style: drawn + [path(disc(100, 98, 78), None, "#FFFFFF"), window(disc(100, 98, 74))] for style, drawn in styled(figure, (200, 300)).items()}
    places = [dict(imagebounds1=around(100, 98, 148)), text_place((4, 182, 192, 46), down="bottom"), text_place((12, 230, 176, 66), down="top")]
    return Shape("NameCard", (200, 300), parts, {}, places)


def instant_photo():
    bitmap = Element("image", path="/shapes/InstantPhoto.png", x=0, y=0, width=220, height=250)
    return Shape("InstantPhoto", (220, 250), {"Solid": [window(box(22, 20, 176, 176)), bitmap]},
                 dict(holdImage=True, imagebounds1=(22, 20, 176, 176)), kind="png")


def ring():
    return Shape("Ring", (200, 200), {"Solid": [path(circle(0) + " " + circle(24)), window(circle(30))]},
                 holding((200, 200), around(100, 100, 92), around(100, 100, 140, 100)))


SQUARE, RECTANGLE = [(0, 0), (200, 0), (200, 200), (0, 200)], [(0, 0), (280, 0), (280, 200), (0, 200)]
PLAIN = [
    holder("Circle", circle),
    *sharp_and_round("Square", SQUARE, 32, icon=120, text=(184, 170)),
    *sharp_and_round("Rectangle", RECTANGLE, 32, size=(280, 200), icon=120, text=(260, 170)),
    *sharp_and_round("Rhombus", [(100, 0), (200, 100), (100, 200), (0, 100)], 24, icon=84, text=(150, 90)),
    *sharp_and_round("HorizontalHexagon", [(50, 0), (150, 0), (200, 87), (150, 174), (50, 174), (0, 87)], 18, size=(200, 174), icon=100,
                     text=(170, 110)),
    *sharp_and_round("VerticalHexagon", [(87, 0), (174, 50), (174, 150), (87, 200), (0, 150), (0, 50)], 18, size=(174, 200), icon=100, text=(164, 110)),
    holder("Drop", drop, (200, 250), middle=(100, 150)),
    Shape("Empty", (200, 200), {style: [window(box(0, 0, 200, 200))] for style in STYLES}, holding((200, 200), around(100, 100, 160), (0, 0, 200, 200))),
]
ALL = [
    *PLAIN,
    card("Card"),
    card("IconCard", dict.fromkeys(("iconbounds1", "microchartbounds1"), (60, 24, 80, 66)),
         text_place((8, 96, 184, 40)), text_place((12, 136, 176, 62), down="top")),
    card("RowCard", dict(iconbounds1=(4, 40, 18, 120)), text_place((26, 0, 50, 200), "left"), text_place((78, 0, 118, 200), "left")),
    band("Funnel", "M0 0 L30 0 L30 100 L26 100 Z", "M0 0 L30 0 L4 100 L0 100 Z", 26),
    Shape("Rule", (120, 6), {"Solid": [path(box(0, 0, 120, 6, 3))]}),
    Shape("Tread", (200, 8), {"Solid": [path(box(0, 0, 200, 8, 4))]}),
    ring(), badge(), instant_photo(), quote_mark(), speech_bubble(), waves(),
    *(turned_segment(count) for count in range(2, 7)),
    *(wheel_segment(count, node) for count in range(2, 7) for node in range(1, count + 1)),
    *(pyramid_tier(count, node) for count in range(1, 7) for node in range(1, count + 1)),
]


def grids():
    cell = lambda number: Element("item", itemId=number, percentLeft=(number - 1) * 10, percentWidth=10, iconbounds1=(90, 90, "center", "middle"))
    return Element("grids", Element("grid", Element("columns", *map(cell, range(1, 11))), name="TenIcons"))


def write(shapes, further_entries, folder=""):
    entries, styles = [], {}
    for shape in shapes:
        styles[shape.pattern or shape.name] = list(shape.parts)
        for style, parts in shape.parts.items():
            file = f"shapes/{shape.folder}{shape.name_in(style)}.xml"
            width, height = shape.size
            save(folder + file, Element("Graphic", Element("Group", *parts), xmlns="urn:rillex/fxg/2008", version="2.0", viewWidth=width,
                                        viewHeight=height))
            places = (Element("item", itemId=number, **place) for number, place in enumerate(shape.places, 1))
            entries.append(Element("item", *places, name=shape.name_in(style), **{shape.kind: "/" + file}, **shape.entry))
    save(folder + "diagrams_defaultproperties.xml", Element("defaultProperties", *entries, *further_entries),
         'Each shape in each style ("Solid" adds nothing to the name): its artwork, and where in its view it holds what.')
    save(folder + "diagrams_SupportedShapesStyles.xml", Element("shapes", *(Element(name, Styles=own) for name, own in styles.items()),
                                                                onHolderNone="Outline"),
         'The styles that each shape is drawn in. In those of "onHolderNone" a holder has no colour inside, and what it holds keeps its own.')
