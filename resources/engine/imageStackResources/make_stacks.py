#!/usr/bin/env python3
"""The designs of both kinds of stacks. It writes their descriptions, libraries and menus, here and in ../textStackResources."""

import shutil
from math import cos, radians, sin
from pathlib import Path
from xml.etree.ElementTree import Element, indent, tostring

ENGINE = Path(__file__).resolve().parent.parent
WIDTH, HEIGHT, STEP = 1024, 768, 15
OUT, SOFT, BACK = "Cubic.easeOut", "Sine.easeInOut", "Back.easeOut"


def node(tag, *children, **attributes):
    element = Element(tag, {name: f"{value:.4g}" if isinstance(value, float) else str(value) for name, value in attributes.items()})
    element.extend(children)
    return element


def write(path, root):
    indent(root, "    ")
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text("<!-- Written by make_stacks.py -->\n" + tostring(root, encoding="unicode").replace(" />", "/>") + "\n")


def rounded(width, height, top=0, bottom=None):
    bottom = top if bottom is None else bottom
    arc = lambda radius, x, y: f"A{radius} {radius} 0 0 1 {x} {y}" if radius else ""
    return (f"M{top} 0H{width - top}{arc(top, width, top)}V{height - bottom}{arc(bottom, width - bottom, height)}"
            f"H{bottom}{arc(bottom, 0, height - bottom)}V{top}{arc(top, top, 0)}Z")


class Design:
    """One slot for each step. Steps are 15 frames long, unless told."""

    def __init__(self, name, title, slots, loop="", step=STEP, corporate=False, **more):
        self.name, self.title, self.loop, self.step, self.corporate, self.more = name, title, loop, step, corporate, more
        self.kind = "image" if "Image" in name else "text"
        self.slots = range(1, slots + 1)
        self.frames = slots * step
        self.entries, self.parts, self.files, self.motion = [], [], {}, {}
        self.templates = {"swfImageData": [], "swfTextData": [], "swfNumberData": []}

    def start(self, slot):
        return (slot - 1) * self.step + 1

    def shape(self, name, width, height, top=0, bottom=None, **more):
        self.entries.append(node("symbol", name=name, path=rounded(width, height, top, bottom), width=width, height=height, **more))
        return name

    def clip(self, name, *layers, frames=1):
        self.entries.append(node("clip", *layers, name=name, frames=frames))
        return name

    def part(self, name, *layers):
        self.parts.append(node("layer", name=name, clip=self.clip(name, *layers, frames=self.frames)))

    def entering(self, slot, name, at, came=(0, 0), wait=0, ease=OUT, then=(), **shown):
        """A layer that fades in during its slot's step, on its way from "came", which is counted from where it ends."""
        begin, end = self.start(slot) + wait, self.start(slot) + self.step - 1
        before = {**at, "x": at["x"] + came[0], "y": at["y"] + came[1]} if isinstance(came, tuple) else came
        return node("layer", node("key", frame=begin, ease=ease), node("key", frame=end, alpha=1, **at), *then, name=name, alpha=0, **before, **shown)

    def picture(self, width, height, **more):
        self.templates["swfImageData"].append(node("image", width=width, height=height, imagePath="", **more))

    def text(self, kind, width, height, size, align="left", valign="middle", color="color1", **more):
        box = dict(type=kind, width=width, height=height, fontSize=size, color=color, textHAlign=align, textVAlign=valign)
        self.templates["swfTextData"].append(node("text", **box, text="", **more))

    def number(self, slot, at, size, prefix="", came=(0, 0), wait=0):
        """On a disc in the slot's colour."""
        if slot == 1:
            self.shape("disc", size, size, size // 2)
        badge = self.clip(f"badge{slot}", node("layer", name=f"badge_color{slot}", symbol="disc"))
        self.part(f"numberTextMC{slot}", self.entering(slot, "badge", at, came, wait, clip=badge),
                  self.entering(slot, f"numberText{slot}", {**at, "y": at["y"] + 3}, came, wait))
        self.templates["swfNumberData"].append(node("number", type="number", width=size, height=size, fontSize=size // 2, color=f"color{slot}",
                                                    onHolder="true", textVAlign="middle", text=prefix))

    def label(self, slot, kind, at, size, came=(0, 0), wait=0):
        """A caption on a plate that covers the one before. Slots can't fade out: a stack may end before the last one."""
        if slot == 1:
            self.shape("plate", *size, 16)
        plate = self.clip(f"plate{slot}", node("layer", name="plate_color1", symbol="plate"))
        self.part(f"textMC{slot}", self.entering(slot, "plate", at, (0, 0), 0, clip=plate),
                  self.entering(slot, f"text{slot}", dict(x=at["x"] + 20, y=at["y"] + 3), came, wait))
        self.text(kind, size[0] - 40, size[1], 40, "center", color="bgColor", onHolder="true")

    def write(self):
        folder = ENGINE / f"{self.kind}StackResources" / ("corporate" if self.corporate else "")
        shutil.rmtree(folder / self.name, ignore_errors=True)
        write(folder / self.name / "library.xml", node("library", *self.entries, node("clip", *self.parts, name=self.name)))
        for name, text in self.files.items():
            (folder / self.name / name).write_text(text)

        lists = ["images"] * (self.kind == "image") + ["textData"] + ["numberData"] * bool(self.templates["swfNumberData"])
        steps = ";".join(f"{self.start(slot)},{slot * self.step}" for slot in self.slots)
        names = {f"{self.kind}StackName": self.name, f"{self.kind}StackSubCategory": self.title}
        write(folder / "xml" / f"{self.name}.xml", node(
            "stack",
            node("metadata", node("swf", *map(node, lists), path=f"{self.name}.swf", type=f"{self.kind}Stack")),
            node("movieClipData", *(node(name, *entries) for name, entries in self.templates.items() if entries),
                 frameNumber=self.frames, swfNodeCount=len(self.slots)),
            node("AnimationMotion", node("motion", Start=steps, **{"Intermediate": "", "ImageZorder": "", **self.motion}, Loop=self.loop)),
            **names, defaultNode=len(self.slots), width=WIDTH, height=HEIGHT, **self.more))
        return self


def cards(name="ImageStack1", count=5, loop=2, **more):
    design = Design(name, "Cards", count, loop, **more)
    gap, height, top = 14, 470, 70
    width = (WIDTH - gap * (count - 1)) // count
    design.shape("window", width, height, 18, 0)
    design.shape("foot", width, 12, 0, 6)
    for slot in design.slots:
        x = (slot - 1) * (width + gap) + 2
        foot = design.clip(f"foot{slot}", node("layer", name=f"foot_color{slot}", symbol="foot"))
        at = dict(x=x, y=top)
        design.part(f"imagePlaceholderMC{slot}", design.entering(slot, "window", at, (0, 70), symbol="window"),
                    design.entering(slot, f"imagePlaceholder{slot}", at, (0, 70), mask="window"),
                    design.entering(slot, "foot", dict(x=x, y=top + height - 1), (0, 70), clip=foot))
        design.part(f"textMC{slot}", design.entering(slot, f"text{slot}", dict(x=x, y=top + height + 26), (0, 30), wait=5))
        design.picture(width, height)
        design.text("body", width, 190, 32, "center", "top")
    for slot in design.slots:
        design.number(slot, dict(x=(slot - 1) * (width + gap) + 2 + width // 2 - 36, y=top - 40), 72, came=(0, 70))
    return design.write()


def pile():
    """Only the last step repeats: the prints below move up a place, and the next one lands on top."""
    design = Design("ImageStack2", "Pile", 5, loop=4, step=18)
    width, height, edge = 700, 480, 20
    paper = (width + 2 * edge, height + 2 * edge)
    # Paper and shadow have a hole where the picture lies: five whole sheets on each other take long to paint.
    hole = f"M{edge + 2} {edge + 2}h{width - 4}v{height - 4}h{4 - width}z"
    sheet = lambda grown, down, paint: (f'<path d="M{-grown} {down - grown}h{paper[0] + 2 * grown}v{paper[1] + 2 * grown}'
                                        f'h{-paper[0] - 2 * grown}z{hole}" fill-rule="evenodd" {paint}/>')
    shadow = "".join(sheet(grown, 5, 'fill="#11171d" fill-opacity=".065"') for grown in (1, 4, 7))
    design.files["print.svg"] = (f'<svg xmlns="http://www.w3.org/2000/svg" width="{paper[0]}" height="{paper[1]}">'
                                 + shadow + sheet(0, 0, 'fill="#fff"') + "</svg>\n")
    design.entries.append(node("symbol", name="print", file="print.svg"))

    def corner(x, y, angle, size, scale=1.0):
        c, s = cos(radians(angle)) * scale, sin(radians(angle)) * scale
        return dict(x=x - (c * size[0] - s * size[1]) / 2, y=y - (s * size[0] + c * size[1]) / 2, rotation=angle, scale=scale)

    for slot, (x, y, angle) in zip(design.slots, [(490, 338, -7), (535, 335, 5.5), (498, 340, -3.5), (526, 336, 3), (512, 338, -1.5)]):
        side = 1 if angle > 0 else -1
        lands = lambda size: dict(at=corner(x, y, angle, size), came=corner(x + 110 * side, y + 20, angle + 4 * side, size))
        layers = [design.entering(slot, "print", **lands(paper), symbol="print"), design.entering(slot, f"imagePlaceholder{slot}", **lands((width, height)))]
        for layer in layers:  # opaque long before it lands, so that the pile doesn't shine through
            first, last = layer
            half = {name: float(layer.get(name)) * .2 + float(last.get(name)) * .8 for name in ("x", "y", "rotation")}
            first.set("ease", "Linear.easeNone")
            layer.insert(1, node("key", frame=design.start(slot) + 6, alpha=1, ease=OUT, **half))
        design.part(f"imagePlaceholderMC{slot}", *layers)

        design.label(slot, "subTitle", dict(x=122, y=662), (780, 84), came=(0, 16), wait=7)
        design.picture(width, height)

    rule = design.shape("rule", 120, 5, 2)
    design.part("overlayMC", node("layer", name="color1_rule", symbol=rule, x=452, y=760))
    design.motion = dict(Intermediate=",".join(str(design.start(slot) + 1) for slot in design.slots), ImageZorder="0,1,2,3")
    return design.write()


def wipe():
    """A slot for each picture that a stack may hold, so that it needs no loop."""
    design = Design("ImageStack3", "Wipe", 10, step=24, singleColorTheme="Disable")
    height = 660
    design.shape("window", WIDTH, height)
    design.shape("sheet", WIDTH, height)
    design.shape("edge", 14, height)
    for slot, picture in zip(design.slots, ["lake", "rain", "tower", "falls", "well", "tap", "glass", "garden", "boat", "drop"]):
        begin, end = design.start(slot), slot * design.step
        sweep = lambda **shown: node("layer", node("key", frame=begin, ease=SOFT), node("key", frame=end, x=shown.pop("to")), **shown)
        mask = design.clip(f"wipe{slot}", sweep(name="sheet", symbol="sheet", x=-WIDTH, to=0), frames=design.frames)
        edge = design.clip(f"edge{slot}", sweep(name=f"animationShape_color{slot}", symbol="edge", x=-15, to=WIDTH + 1), frames=design.frames)
        covered = [node("key", frame=end + design.step, visible="false"), node("key", frame=design.frames, visible="true")] if slot < 9 else []
        design.part(f"imagePlaceholderMC{slot}", node("layer", name="wipe_mask", clip=mask),
                    node("layer", node("key", frame=begin + 1, visible="true"), *covered, name=f"imagePlaceholder{slot}", mask="wipe_mask", visible="false"),
                    node("layer", name="window", symbol="window"),
                    node("layer", node("key", frame=begin + 1, visible="true"), node("key", frame=end, visible="false"),
                         name="animationShape", clip=edge, mask="window", visible="false"))
        design.label(slot, "highlight", dict(x=0, y=height + 18), (WIDTH, 84), came=(-24, 0), wait=10)
        design.picture(WIDTH, height, placeHolderPath=f"pictures/{picture}.jpg")
    return design.write()


def lines(name="TextStack1", count=4, **more):
    design = Design(name, "List", count, loop=1, **more)
    pitch, left = 720 // count, 140
    design.shape("rule", WIDTH - left, 2, alpha=.25)
    for slot in design.slots:
        y = 24 + (slot - 1) * pitch
        rule = design.clip(f"rule{slot}", node("layer", name="rule_color1", symbol="rule"))
        above = [design.entering(slot, "rule", dict(x=left, y=y, scaleX=1), dict(x=left, y=y, scaleX=.2), clip=rule)] if slot > 1 else []
        design.part(f"textMC{slot}", *above, design.entering(slot, f"text{slot}", dict(x=left, y=y + 14), (50, 0), wait=2))
        design.text("body", WIDTH - left, pitch - 22, 46)
    for slot in design.slots:
        design.number(slot, dict(x=4, y=24 + (slot - 1) * pitch + pitch // 2 - 50), 100, came=(0, 24))
    return design.write()


def headlines():
    design = Design("TextStack2", "Headlines", 3, loop=2, step=18)
    design.shape("bar", 12, 150, 6)
    for slot in design.slots:
        y = 40 + (slot - 1) * 240
        bar = design.clip(f"bar{slot}", node("layer", name=f"bar_color{slot}", symbol="bar"))
        design.part(f"textMC{slot}", design.entering(slot, "bar", dict(x=0, y=y + 14, scaleY=1), dict(x=0, y=y + 89, scaleY=0), clip=bar),
                    design.entering(slot, f"text{slot}", dict(x=44, y=y + 40), (0, 40), wait=3))
        design.text("title", WIDTH - 44, 190, 74, valign="top")
    design.motion = dict(Intermediate=",".join(str(design.start(slot) + 1) for slot in design.slots))
    return design.write()


def tiles():
    """Three cards take their text's colour from a key. The fourth is dark in every theme, with the designer's own."""
    design = Design("TextStack3", "Cards", 4, loop=1, step=16)
    width, height, gap, inset = 496, 356, 32, 36
    design.shape("card", width, height, 22)
    design.shape("night", width, height, 22, color="#2B3541")
    design.shape("dot", 14, 14, 7)
    design.shape("dash", 64, 6, 3)
    design.shape("ring", 28, 28, 14)
    for slot in design.slots:
        x, y = (slot - 1) % 2 * (width + gap), 12 + (slot - 1) // 2 * (height + gap)
        if slot < 4:
            face = [node("layer", name=f"card_color{slot}", symbol="card")]
            item = node("layer", name=f"item_color{slot}_1")
        else:
            face = [node("layer", name="night", symbol="night")]
            item = node("layer", name="sample", clip=design.clip("sample", node("layer", text="Text", color="#FFFFFF", width=100, height=40)))
        card = design.clip(f"card{slot}", *face, node("layer", name="card_bgColor", symbol="dash", x=width // 2 - 32, y=34, alpha=.55))
        design.part(f"textMC{slot}", design.entering(slot, "card", dict(x=x, y=y), (0, 50), clip=card),
                    design.entering(slot, f"text{slot}", dict(x=x + inset, y=y + 58), (0, 50), clip=design.clip(f"item{slot}", item)))
        design.text("subTitle", width - 2 * inset, height - 100, 46, "center", color=f"color{slot}", onHolder="true")
    middle = lambda size: dict(x=(WIDTH - size) // 2, y=(HEIGHT - size) // 2)
    design.parts += [node("layer", name="color1_shape", symbol="ring", **middle(28)), node("layer", name="bgColor", symbol="dot", **middle(14))]
    return design.write()


def menu(kind, designs, corporate=False):
    items = (node("item", name=design.name, displayName=design.title, path=f"/xml/{design.name}.xml") for design in designs)
    write(ENGINE / f"{kind}StackResources" / ("corporate" if corporate else "") / f"{kind}Stackmenu.xml", node("menu", *items))


menu("image", [cards(), pile(), wipe()])
menu("text", [lines(), headlines(), tiles()])
menu("image", [cards("WaterworksImageStack", 3, 1, corporate=True)], corporate=True)
menu("text", [lines("WaterworksTextStack", 3, corporate=True)], corporate=True)
