#!/usr/bin/env python3
"""Writes content.xml."""
from pathlib import Path
from xml.sax.saxutils import escape, quoteattr

HERE = Path(__file__).parent


def tag(name, content="", **attributes):
    text = "".join(f" {key}={quoteattr(str(value))}" for key, value in attributes.items())
    return f"<{name}{text}>{content}</{name}>" if content else f"<{name}{text}/>"


def cell(value="", kind="text", code="", graphic=None, **settings):
    return {"value": str(value), "format": {"type": kind, "value": code, **settings}, "graphic": graphic}


def name(text): return cell(text, halign="left", padleft=14)
def number(value, code="0,1,2"): return cell(value, "number", code)
def money(value): return cell(value, "currency", "$")
def date(value): return cell(value, "date", "MMM DD, YYYY")
def box(ticked): return cell("", "checkbox", str(ticked).lower())
def icon(path, text="", layout="notext", size=100, **more): return cell(text, "icon", graphic=dict(path=path, layout=layout, size=size), **more)
def picture(path, text="", layout="notext", size=100, scale=6): return cell(text, "image", graphic=dict(path=path, layout=layout, size=size, scale=scale))


def covers(area, row, column):
    first, last = area.split(":")
    return first[0] <= chr(65 + column) <= last[0] and int(first[1:]) <= row + 1 <= int(last[1:])


def cell_node(row, column, content, formats):
    content = content if isinstance(content, dict) else cell(content)
    value = content["value"]
    inside = tag("v") + tag("f", escape(value)) if value.startswith("=") else tag("v", escape(value))
    inside += tag("format", **content["format"])
    if content["graphic"]:
        inside += tag("graphic", **content["graphic"])
    links = "".join(tag("cfTarget", id=f"format{n}") for n, each in enumerate(formats) if covers(each["range"], row, column))
    place = f"{chr(65 + column)}{row + 1}"
    return tag("cell", inside + (tag("cfDeps", links) if links else ""), id=f"cell{place}", r=row, c=column, loc=place)


def group(name, nodes):
    return f"            <{name}>\n" + "".join(f"                {node}\n" for node in nodes) + f"            </{name}>\n" if nodes else ""


def slide(id, title, subtitle, theme, rows, widths={}, heights={}, formats=(), highlights=()):
    parts = (group("columns", [tag("column", id=f"column{n}", index=n, per=per) for n, per in widths.items()])
        + group("rows", [tag("row", id=f"row{n}", index=n, per=per) for n, per in heights.items()])
        + group("cells", [cell_node(r, c, content, formats) for r, row in enumerate(rows) for c, content in enumerate(row)])
        + group("conditionalFormats", [tag("cf", id=f"format{n}", order=n, **each) for n, each in enumerate(formats)])
        + group("highlights", [tag("highlight", id=f"step{n}", range=area, desc=text) for n, (area, text) in enumerate(highlights)]))
    grid = tag("grid", f"\n{parts}        ", aOrder=2, rows=len(rows), columns=len(rows[0]), theme=theme, percentW=100, percentH=94, percentY=6)
    return f"""    <slide id="{id}" layout="textTop">
        <background bgColor="0xFFFFFF" bgStyleIndex="0"/>
        {grid}
        <titletext aOrder="0" fontFamily="Raleway" fontStyle="bold" fontSize="42" fontColor="0x1F2933" textAlign="left">{title}</titletext>
        <subtitletext aOrder="1" fontFamily="Raleway" fontSize="24" alternateColor="0x5B6875" textAlign="left">{subtitle}</subtitletext>
    </slide>
"""


USES = [("Shower", "Shower", 140), ("Toilet", "Toilet", 100), ("Laundry", "Laundry", 60), ("Kettle", "Kitchen", 40), ("Flower", "Garden", 20)]
STREETS = [("Mill Lane", 310, 365, 480, 340), ("Orchard Row", 270, 330, 445, 300), ("Quay Street", 220, 245, 310, 230),
    ("Hill View", 180, 235, 360, 205), ("Church Walk", 150, 170, 215, 160)]
SEASONS = [[name("Street"), "Winter", "Spring", "Summer", "Autumn"]] + [[name(street), *map(number, values)] for street, *values in STREETS]
PLACES = ["left", "top", "notext", "bottom", "right"]

slides = [
    slide("budget", "Showers take two fifths of our water bill", "A table with formulas", "theme13",
        [[cell("Use", halign="left", padleft=47), "Litres a day", "m³ a year", "Price of 1 m³", "Cost a year"]]
        + [[icon(path, text, "left", 150, halign="left"), number(litres), number(f"=B{n}*365/1000", "1,1,2"), money("3.30"), money(f"=D{n}*C{n}")]
            for n, (path, text, litres) in enumerate(USES, 2)]
        + [[cell("Household", halign="left", padleft=47), number("=SUM(B2:B6)"), number("=SUM(C2:C6)", "1,1,2"), "", money("=SUM(E2:E6)")]], widths={0: 24}),
    slide("repairs", "Three of five repairs are done", "Every kind of cell: text, icon, date, amount, number, box and picture", "theme17",
        [[name("Repair"), "Part", "Due", "Cost", "Litres saved", "Done", "Fed by"]]
        + [[name(text), icon(path, size=62), date(day), money(cost), number(saved), box(done), picture(source, size=84, scale=0)] for text, path, day, cost, saved, done, source in [
            ("Dripping tap", "Tap", "01/13/2025", 12, 5400, True, "tower.jpg"), ("Cistern valve", "Toilet", "02/03/2025", 28, 21000, True, "tower.jpg"),
            ("Shower head", "Shower", "03/07/2025", 45, 14600, True, "tower.jpg"), ("Garden pipe", "Pipe", "04/21/2025", 160, 9000, False, "lake.jpg"),
            ("Rain barrel", "Barrel", "05/12/2025", 89, 4200, False, "lake.jpg")]], widths={0: 18, 1: 9, 2: 18, 5: 9}),
    slide("sources", "Our water comes a long way", "Pictures and icons: left, above, alone, below and right", "theme1",
        [[picture(path, text, place) for (path, text), place in zip(
            [("tower.jpg", "Water tower"), ("lake.jpg", "Mill Lake"), ("lake.jpg", ""), ("lake.jpg", "The intake"), ("tower.jpg", "One day in store")], PLACES)],
            [icon(path, text, place, 85) for (path, text), place in zip(
                [("Rain", "Rain"), ("Filter", "Filter"), ("Ecology6THIcon", ""), ("Pump", "Pump"), ("Tap", "Tap")], PLACES)]]),
    slide("seasons", "Every street peaks in summer", "A colour scale, in cubic metres", "theme11", SEASONS, widths={0: 24},
        formats=[dict(type="colorScale", range="B2:E6", csmin="0xF3F8FD", csmax="0x6FAEE5")]),
    slide("savings", "Mill Lane loses most, Hill View saves most", "Data bars, plain and with a gradient, in cubic metres", "theme11",
        [[name("Street"), "Lost to leaks", "Saved since last year"]]
        + [[name(street), number(lost), number(saved)] for (street, *_), lost, saved in zip(STREETS, [148, 96, 61, 35, 0], [64, 38, 0, 131, 92])],
        widths={0: 24},
        formats=[dict(type="dataBar", range="B2:B6", colordbar="0x8FC4E8", gradient=0, textAlign="right"),
            dict(type="dataBar", range="C2:C6", colordbar="0x5BBFB5", gradient=1, textAlign="right")]),
    slide("scores", "Quay Street has the best water", "The seven icon sets, on scores out of 100", "theme11",
        [[name("Street"), "Flow", "Taste", "Purity", "Pipes", "Trend", "Store", "Signal"]]
        + [[name(street), *map(number, scores)] for (street, *_), scores in zip(STREETS, [
            (58, 51, 55, 42, 50, 45, 60), (74, 76, 78, 66, 64, 60, 20), (92, 95, 99, 88, 83, 90, 95), (41, 88, 97, 79, 77, 75, 80), (69, 42, 46, 55, 38, 30, 42)])],
        widths={0: 19}, formats=[dict(type="iconSet", range=f"{column}2:{column}6", iconsetid=n) for n, column in enumerate("BCDEFGH", 1)]),
    slide("walk", "Three things stand out in the year", "Highlights, which zoom in one by one", "theme20", SEASONS, widths={0: 24},
        highlights=[("A2:B2", "Mill Lane uses most, even in winter"), ("D1:D3", "Gardens drive the summer peak"), ("A6:C6", "Church Walk has had meters longest")]),
]
(HERE / "content.xml").write_text('<slides theme="com.orvane.blue">\n' + "".join(slides) + "</slides>\n")
