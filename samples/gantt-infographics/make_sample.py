#!/usr/bin/env python3
"""Writes content.xml: four schedules, and two posters with the artwork of resources/engine/infographics."""

import re
from datetime import date, timedelta
from itertools import count
from pathlib import Path

HERE = Path(__file__).parent
ARTWORK = HERE / "../../resources/engine/infographics/artwork"
INK, MUTED, BLUE, WHITE = "0x1F2933", "0x5B6875", "0x2263B8", "0xFFFFFF"


def attributes(**named):
    return "".join(f' {name}="{str(value).lower() if isinstance(value, bool) else value}"' for name, value in named.items() if value is not None)


def element(tag, children=(), /, **named):
    inside = "".join("    " + line + "\n" for child in children for line in child.splitlines())
    return f"<{tag}{attributes(**named)}>\n{inside}</{tag}>" if inside else f"<{tag}{attributes(**named)}/>"


# --- Schedules. A task has its name, its start or its link (the row that it follows, and how), its days, the share done and a comment.

def schedule(id, title, subtitle, zoom, shape, tasks):
    spans, items = [], []
    for name, start, days, done, *comment in tasks:
        row = kind = None
        if isinstance(start, tuple):
            row, kind = start
            first, last = spans[row - 1]
            start = {"FS": last + timedelta(1), "SS": first, "FF": last - timedelta(days), "SF": first - timedelta(days + 1)}[kind]
        spans.append((start, start + timedelta(days)))
        items.append(element("item", id=f"{id}{len(spans)}", taskName=name.rstrip("*"), startDate=f"{start:%m/%d/%Y}", duration=days,
                             endDate=f"{spans[-1][1]:%m/%d/%Y}", completePercentage=done, predecessor=row, predecessorType=kind,
                             comments=comment[0] if comment else None, isMileStone=1 if name.endswith("*") else None))
    chart = element("gantt", [element("data", items)], aOrder=2, shapeType=shape, columnSectionType=zoom, showHGridLines=1, showVGridLines=1)
    return element("slide", [
        '<background bgColor="0xFFFFFF" bgStyleIndex="0"/>',
        f'<titletext aOrder="0" fontFamily="Raleway" fontStyle="bold" fontSize="42" fontColor="{INK}" textAlign="left">{title}</titletext>',
        f'<subtitletext aOrder="1" fontFamily="Raleway" fontSize="24" alternateColor="{MUTED}" textAlign="left">{subtitle}</subtitletext>',
        chart], id=id, layout="textTop")


SCHEDULES = [
    schedule("days", "The rainwater tank goes in within four weeks", "Gantt chart by days, with round bars", 0, 1, [
        ("Mark out", date(2024, 3, 4), 1, 100, "Two metres clear of the hall's wall."),
        ("Dig the pit", (1, "FS"), 3, 100, "The digger is hired for four days."),
        ("Cart away soil", (2, "SS"), 4, 80),
        ("Pour the base", (2, "FS"), 2, 60, "It must cure before the tank stands on it."),
        ("Set the tank*", (4, "FS"), 1, 0, "Mill Lane is closed for the crane."),
        ("Deliver tank", (5, "SF"), 2, 30),
        ("Lay the pipes", (5, "FS"), 5, 0),
        ("Fit the pump", (7, "FF"), 2, 0),
        ("Fill in the pit", (7, "FS"), 3, 0),
        ("First water*", (9, "FS"), 1, 0, "Everybody is invited."),
        ("Sow the lawn", (10, "SS"), 3, 0)]),
    schedule("weeks", "Permit and order take longer than the digging", "Gantt chart by weeks, with plain bars", 1, 0, [
        ("Survey roofs", date(2024, 1, 3), 11, 100, "420 square metres drain to the yard."),
        ("Draw the plan", (1, "FS"), 9, 100),
        ("Get a permit", (2, "FS"), 24, 75, "The council meets on 15 February."),
        ("Ask for quotes", (3, "SS"), 13, 100),
        ("Place order*", (4, "FS"), 2, 100),
        ("Tank is made", (5, "FS"), 27, 40),
        ("Clear the yard", (6, "FF"), 8, 0),
        ("Earthworks", date(2024, 3, 4), 8, 0),
        ("Hire a digger", (8, "SF"), 5, 0),
        ("Set the tank*", (8, "FS"), 2, 0),
        ("Pipes, pump", (10, "FS"), 3, 0, "The plumber gives his weekend.")]),
    schedule("months", "From the idea to the first harvest in nine months", "Gantt chart by months, with arrows", 2, 2, [
        ("Ask the street", date(2023, 10, 4), 30, 100, "58 of 64 households are in favour."),
        ("Raise funds", (1, "FS"), 58, 100),
        ("Win the grant*", (2, "FF"), 14, 100),
        ("Plan and order", (2, "FS"), 60, 70),
        ("Build the tank", (4, "FS"), 23, 0),
        ("Test the water", (5, "FS"), 30, 0),
        ("Plant the beds", (6, "SS"), 44, 0),
        ("Fit the meter", (6, "FF"), 12, 0),
        ("Train helpers", (8, "FS"), 20, 0),
        ("Open day", (9, "FS"), 8, 0),
        ("Harvest*", (7, "FS"), 35, 0, "Lettuce and peas, grown on rain alone.")]),
    schedule("years", "Two more tanks follow by the end of 2025", "Gantt chart by years", 3, 1, [
        ("Hall tank", date(2024, 1, 15), 72, 100, "20,000 litres."),
        ("Meter a year", (1, "FS"), 364, 45),
        ("Raise funds", (2, "SS"), 200, 80),
        ("School tank", (3, "FS"), 120, 0, "30,000 litres, for the toilets."),
        ("Yearly report*", (2, "FS"), 30, 0),
        ("Quay tank", (5, "FS"), 150, 0),
        ("Link all three", (6, "FS"), 50, 0),
        ("New gutters", (6, "FF"), 90, 0),
        ("Train wardens", (8, "FS"), 60, 0),
        ("Write a guide", (9, "SS"), 80, 0),
        ("Hand over*", (7, "FS"), 40, 0)]),
]

# --- Posters

ids = count(1)
WITH, AFTER = "withPrevious", "afterPrevious"


def control(type, box, enters, artwork=None, children=(), colors=(), **named):
    """`enters` is the motion, and then perhaps how it starts and its delay."""
    motion, start, delay = (*enters, None, None)[:3]
    if artwork:
        text = (ARTWORK / f"{artwork}.fxg").read_text()
        for number, color in enumerate(colors, 1):
            text = re.sub(rf'(name="path{number}"[^>]*><fill><SolidColor color=")[^"]*', rf"\g<1>{color}", text)
        width, height = re.search(r'viewWidth="(\d+)" viewHeight="(\d+)"', text).groups()
        named |= {"fxgwidth": width, "fxgrepeat": True} if type == "line" else {"actualWidth": width, "actualHeight": height}
        if artwork.endswith("_nine"):
            named = {"scale9grid": True, "hscale": True, "vscale": True} | named
        children = [text, *children]
    return element("control", children, id=f"c{next(ids)}", type=type, **dict(zip(("x", "y", "width", "height"), box)),
                   animateId=motion, animationStart=start, animationDelay=delay, **named)


def text(words, bounds, size, color=INK, font="Raleway", align="center", **named):
    format = attributes(font=font, size=size, color=color, align=align, **named)
    return f'<text bounds="{",".join(map(str, bounds))}"><flashrichtext version="1"><textformat{format}>{words}</textformat></flashrichtext></text>'


def label(type, box, enters, words, *style, more=(), flags={}, **named):
    return control(type, box, enters, children=[text(words, (0, 0, *box[2:]), *style, **named), *more], **flags)


FITS = {"scaleText": True, "aspectratio": True, "hscale": False, "vscale": False}
GROWS = {"vAutoSize": True}
SHADOW = '<filters><dropShadow distance="2" angle="90" color="0x000000" alpha="0.35" blurX="6" blurY="6" strength="1" quality="2"/></filters>'


def card(x, delay, icon, litres, advice):
    return [
        control("shape", (x, 216, 290, 350), ("slideFromBottom", WITH if delay else AFTER, delay), "shape_nine"),
        control("iconplaceholder", (x + 85, 238, 120, 120), ("zoom", WITH, delay + 150), "frame_disc", name="disc", holdType="icon", holdIcon=True,
                iconImageName1="threeColours/" + icon, iconbounds1="21,20,58,58"),
        label("text", (x + 25, 366, 240, 76), ("fade", WITH, delay + 250), litres, 20, BLUE, "ArchivoNarrowBold", flags=FITS),
        control("line", (x + 43, 452, 204, 2), ("fade", WITH, delay + 250), "line_dashed"),
        label("body", (x + 20, 470, 250, 60), ("fade", WITH, delay + 300), advice, 21, flags=GROWS | {"name": "body"}),
    ]


def picture(box, enters, file, rule):
    return control("imageplaceholder", box, enters, "frame_one", holdType="Image", holdImage=True, imagecount=1,
                   iconImageName1="Pictures/" + file, imagebounds1="8,8,144,144", scaleTypeIndex=rule)


def cell(file, left, width, rule=None):
    return element("item", percentLeft=left, percentWidth=width, imagePath=file and "Pictures/" + file, scaleTypeIndex=rule)


def poster(id, ground, controls):
    return element("slide", [f'<background bgColor="{ground}" bgStyleIndex="0"/>', element("zavadovData", controls, x=0, y=0, aOrder=0)], id=id, layout="empty")


POSTERS = [
    poster("habits", "0xEEF2F5", [
        control("background", (0, 568, 1024, 200), ("fade",), "background"),
        control("framesNCorner", (0, 0, 90, 90), ("fade", WITH, 20), "framesNCorner"),
        label("title", (51, 52, 740, 70), ("slideFromLeft", WITH, 100), "Three habits save a bathful", 54, INK, "Raleway", "left", bold=True,
              fontName="Raleway", flags={"name": "title"}),
        label("subTitle", (51, 122, 740, 40), ("slideFromLeft", WITH, 200), "What one household can keep out of the drain every day", 24, MUTED,
              "Raleway", "left", flags={"name": "subTitle"}),
        control("line", (53, 170, 624, 16), ("fade", WITH, 300), "line_ornament"),
        *card(51, 0, "Shower", "70 litres", "Shower for four minutes instead of eight."),
        *card(367, 150, "Tap", "30 litres", "Turn off the tap while you brush your teeth."),
        *card(683, 300, "Butt", "50 litres", "Water the garden from a rain butt, not the hose."),
        control("sticker", (813, 36, 160, 160), ("turn", AFTER, 20), "sticker"),
        control("textholder", (813, 36, 160, 160), ("turn", WITH, 20), rotation=8, actualWidth=160, actualHeight=160, **FITS, children=[
            text("150 L", (14, 38, 132, 64), 20, "0x4A2600", "ArchivoNarrowBold"), text("a day", (35, 84, 90, 44), 30, "0x4A2600", "ArchivoNarrow")]),
        control("greeting", (272, 664, 480, 72), ("slideFromBottom", WITH, 100), "greeting"),
        label("text", (312, 676, 400, 40), ("slideFromBottom", WITH, 100), "Start with one today", 27, WHITE, "ArchivoNarrowBold", more=[SHADOW],
              allCaps=True, flags=GROWS),
    ]),
    poster("journey", "0x1B222B", [
        control("background", (0, 0, 1024, 768), ("fade",), "background_nine", colors=["#1B222B"]),
        label("title", (51, 44, 850, 66), ("slideFromTop", WITH, 100), "Every litre has come a long way", 50, WHITE, "Alike", "left", more=[SHADOW]),
        label("subTitle", (51, 112, 850, 36), ("slideFromTop", WITH, 200), "Eighteen kilometres from the lake to your tap: don't let it drip away", 24,
              "0xC7E1F3", "Raleway", "left"),
        control("shape", (919, 36, 54, 81), ("zoom", WITH, 300), "shape"),
        control("grid", (57, 180, 480, 420), ("slideFromLeft", AFTER, 20), children=[element("rows", [
            element("item", percentHeight=62.5, imagePath="Pictures/lake.jpg", scaleTypeIndex=3),
            element("columns", [cell("tower.jpg", 0, 37.5), cell("meter.png", 37.5, 31.25, 4), cell("badge.png", 68.75, 31.25, 1)],
                    percentTop=62.5, percentHeight=37.5)])]),
        control("framesNCorner", (51, 174, 492, 432), ("fade", WITH, 200), "framesNCorner_nine"),
        control("imageplaceholder", (578, 174, 395, 123), ("slideFromRight", WITH, 100), "frame_three", holdType="Image", holdImage=True, imagecount=3,
                **{f"iconImageName{i}": "Pictures/" + file for i, file in enumerate(("lake.jpg", "tower.jpg", "meter.png"), 1)},
                **{f"imagebounds{i + 1}": f"{5 + 124 * i},5,102,102" for i in range(3)}),
        control("textholder", (578, 302, 395, 32), ("fade", WITH, 300), children=[
            text(words, (136 * i, 0, 123, 32), 20, WHITE) for i, words in enumerate(("Lake", "Tower", "Meter"))]),
        picture((578, 350, 160, 160), ("zoom", WITH, 300), "tower.jpg", 2),
        control("arrow", (752, 414, 48, 32), ("slideFromLeft", WITH, 400), "arrow", colors=["#8FC4E8"]),
        picture((813, 350, 160, 160), ("zoom", WITH, 500), "meter.png", 0),
        control("textholder", (578, 530, 395, 76), ("slideFromRight", AFTER, 20), "greeting_nine", **GROWS, children=[
            text("One litre in eight is lost between the tower and your meter.", (16, 10, 88, 100), 21)]),
        control("textholder", (51, 648, 250, 56), ("slideFromLeft", WITH, 100), "arrow_nine", colors=["#2263B8"], hAutoSize=True, children=[
            text("Check for leaks", (36, 11, 66, 30), 28, WHITE, "ArchivoNarrowBold", "left")]),
        control("textholder", (330, 638, 643, 76), ("fade", WITH, 200), "sticker_nine", **GROWS, children=[
            text("Read your meter at bedtime and again at breakfast. If it has moved, something in the house is dripping.", (24, 10, 72, 100), 21,
                 "0x4A2600")]),
    ]),
]

(HERE / "content.xml").write_text(element("slides", SCHEDULES + POSTERS, theme="com.orvane.blue") + "\n")
