"""Connectors, item clips and digits. Connectors point right. Their frame 1 is the finished picture, and they enter from frame 2."""
from math import pi

from .markup import Element, save
from .outlines import box, disc, path_through, polar

GREY = "#8A96A3"  # reads on light and on dark ground
ENTERED, LOOPED = 11, 30  # frames


def symbol(name, width, height, data):
    return Element("symbol", name=name, width=width, height=height, color=GREY, path=data)


def key(frame, **values):
    return Element("key", frame=frame, **values)


def entering(name, first, last, start, rest, ease="Linear.easeNone"):
    """The keys of a layer that stands at rest in frame 1, and comes from its start between two frames."""
    keys = [key(2, hold=True, **start)] * (first > 2) + [key(first, ease=ease, **start), key(last, **rest)]
    return Element("layer", *keys, symbol=name, hold=True, **rest)


def wiped(name, width, height, data, first, last, down=False):
    """A part that is uncovered from its left, or from its top."""
    scale = "scaleY" if down else "scaleX"
    cover = entering("cover", first, last, {scale: 0}, {"scaleX": width / 10, "scaleY": height / 10}).but(name="cover")
    return [symbol(name + "Art", width, height, data),
            Element("clip", cover, Element("layer", symbol=name + "Art", mask="cover"), name=name, frames=LOOPED, width=width, height=height)]


def stretching(name, columns, rows, parts, down=False):
    """Each part has its column, its row and its outline. They are uncovered one column after the other, or one row."""
    steps = len(rows if down else columns)
    times = {1: [2, ENTERED], 3: [2, 4, ENTERED - 2, ENTERED]}[steps]
    entries, layers = [], []
    for part, (column, row, data) in parts.items():
        step = row if down else column
        own = name + part.capitalize()
        entries += wiped(own, columns[column], rows[row], data, times[step], times[step + 1], down)
        layers.append(Element("layer", name=part, clip=own, x=sum(columns[:column]), y=sum(rows[:row])))
    entries.append(Element("clip", *layers, name=name + "Parts"))
    entries.append(Element("clip", Element("layer", clip=name + "Parts"), name=name, frames=LOOPED))
    return name, entries, dict(hscale=not down, vscale=down or len(rows) > 1)


def arrow():
    parts = {"left": (0, 0, box(5, 7, 1, 4)), "center": (1, 0, box(0, 7, 40, 4)), "right": (2, 0, "M0 0 L13 9 L0 18 Z")}
    return stretching("arrow", [6, 40, 18], [18], parts)


def line(name, thickness):
    return stretching(name, [100], [thickness], {"center": (0, 0, box(0, 0, 100, thickness))})


def link():
    """Of a chain, seen from its edge."""
    return stretching("link", [110], [16], {"center": (0, 0, box(0, 0, 110, 16, 7.9))})


def course():
    """From the middle of one node to that of the next, so its head lies on the way."""
    return stretching("course", [230], [20], {"center": (0, 0, "M0 8 L120 8 L120 0 L136 8 L230 8 L230 12 L136 12 L120 20 L120 12 L0 12 Z")})


def pipe():
    """In nine parts: the corners are the rims of its flanges."""
    names = [["topleft", "top", "topright"], ["left", "center", "right"], ["bottomleft", "bottom", "bottomright"]]
    columns, rows = [6, 68, 6], [5, 10, 5]
    filled = lambda column, row: box(0, 0, columns[column], rows[row]) if column != 1 or row == 1 else box(0, rows[row] * (row == 0),
                                                                                                           columns[column], 0.01)
    return stretching("pipe", columns, rows, {names[row][column]: (column, row, filled(column, row)) for row in range(3) for column in range(3)})


def arrow_down():
    parts = {"top": (0, 0, box(8, 2, 4, 1)), "center": (0, 1, box(8, 0, 4, 6)), "bottom": (0, 2, "M0 0 L20 0 L10 11 Z")}
    return stretching("arrow_Vertical", [20], [3, 6, 13], parts, down=True)


def chevron():
    """Scaled as a whole. In its loop it nudges forward."""
    layer = entering("chevronArt", 2, ENTERED, dict(x=-24, alpha=0), dict(x=0, alpha=1), "Quad.easeOut")
    layer.children += [key(22, x=10, ease="Sine.easeInOut"), key(LOOPED, x=0)]
    art = symbol("chevronArt", 100, 100, path_through([(34, 31), (43, 22), (71, 50), (43, 78), (34, 69), (53, 50)], 2))
    return "chevron", [art, Element("clip", layer, name="chevron", frames=LOOPED, width=100, height=100)], {}


def beads(count=84):
    """A ring that is strung clockwise."""
    def bead(index):
        x, y = polar((197, 197), 197, 2 * pi * index / count)
        first = 2 + index * (ENTERED - 4) // count
        return entering("bead", first, first + 2, dict(alpha=0), dict(alpha=1)).but(x=x, y=y)
    return "ring", [symbol("bead", 6, 6, disc(3, 3, 3)), Element("clip", *map(bead, range(count)), name="ring", frames=LOOPED, width=400,
                                                                 height=400)], {}


def write_connectors():
    clips = [arrow(), line("line", 4), line("underline", 3), link(), course(), pipe(), arrow_down(), chevron(), beads()]
    save("animateElement/library.xml", Element("library", symbol("cover", 10, 10, box(0, 0, 10, 10)),
                                               *(entry for _, entries, _ in clips for entry in entries)),
         '''Connectors and item clips. Frame 1 is the finished picture. A layer named "color2" takes the theme's second colour, "color2_1" that of what
         lies on it, and "bgColor" that of the ground. A clip that stretches has no box: it holds a group of parts ("left", "center", "right", "top",
         "topleft" and so on), which stand still. Clips inside that have as many frames as the whole keep its frame.''')
    listed = (Element("clip", name=name, start=(2, ENTERED), loop=LOOPED if name == "chevron" else ENTERED, **stretch) for name, _, stretch in clips)
    save("animateElement.xml", Element("animateElements", *listed),
         '''The clips of animateElement/. "start" has the first and the last frame of the entrance, "loop" the last one of the loop that follows it; with
         "hscale" or "vscale" the clip's parts are stretched, else the whole is scaled.''')


# --- Digits

HEIGHT, RISEN, TURN = 64, 10, 50


def rising(name):
    return Element("layer", key(RISEN, y=0, alpha=1), name=name, y=20, alpha=0, ease="Quad.easeOut")


def sign(name, container, width):
    """A separator, a prefix or a suffix: its clip, and what the catalogue says of it."""
    return Element("clip", rising(f"{name}_{container}"), name=name, frames=RISEN), properties(name, width)


def properties(name, width, clip={}, text={}):
    return [Element("movieClip", name=name, width=width, height=HEIGHT, **clip),
            Element("text", x=-10, y=5, width=width + 20, height=HEIGHT + 10, fontSize=50, fontSupport=True, colorSupport=True, **text)]


def rising_digits():
    clips = [Element("clip", rising(f"Rise_number{digit}"), name=f"Rise{digit}", frames=RISEN) for digit in range(10)]
    clips.append(Element("clip", *(Element("layer", name=f"Rise_numberMC{digit}", clip=f"Rise{digit}") for digit in range(10)), name="Rise"))
    return "Rise", "Simple", clips, properties("Rise", 29), [RISEN] * 10


def meter_digits(width=44):
    """The drums of a water meter. A second 0 follows the 9."""
    clips = [
        symbol("MeterTile", width, HEIGHT, box(0, 0, width, HEIGHT, 6)),
        Element("clip", Element("layer", name="Meter_numberShapeColor", symbol="MeterTile"), name="MeterGround"),
        Element("clip", *(Element("layer", name=f"Meter_number{place % 10}", y=place * HEIGHT) for place in range(11)), name="MeterDrum"),
        Element("clip", Element("layer", name="Meter_numberShape", clip="MeterGround"),
                Element("layer", key(TURN, y=-HEIGHT * (TURN - 1) / 5), name="drum", clip="MeterDrum"), name="Meter", frames=TURN, width=width,
                height=HEIGHT),
    ]
    return "Meter", "Rolling", clips, properties("Meter", width, dict(frameCount=TURN, shapeColorSupport=True), dict(onHolder=True)), range(1, TURN, 5)


def write_digits():
    separator, separator_properties = sign("Separator", "SpecialCharacter", 11)
    unit, unit_properties = sign("Unit", "PrefixSuffix", 40)
    entries, animations = [separator, unit], []
    for name, kind, clips, digit_properties, stops in (rising_digits(), meter_digits()):
        entries += clips
        animations.append(Element(
            "animation", Element("numberProperties", *digit_properties), Element("specialCharProperties", *separator_properties),
            Element("prefixSuffixProperties", *unit_properties),
            Element("AnimationMotion", Element("motion", NumberStop=list(stops), SpecialCharStop=RISEN, PrefixSuffixStop=RISEN)), numberName=name,
            numberType=kind))
    save("numberAssets/library.xml", Element("library", *entries),
         '''The clips of numberAnimation.xml. A digit's clip "Meter" holds its texts in "Meter_number0" to "Meter_number9"; of the type "Simple"
         each lies in a clip of its own, "Rise_numberMC0". The others hold theirs in "NAME_SpecialCharacter" and "NAME_PrefixSuffix".''')
    save("numberAnimation.xml", Element("numberAnimations", *animations),
         'Numbers that are made of the clips of numberAssets/. With "numberType" "Simple" the digits appear one after another, else they roll.')


def write():
    write_connectors()
    write_digits()
