"""Slides with charts and diagrams that hold everyday content, and what drive tells of a slide."""
import itertools, math, re
import xml.etree.ElementTree as XML
from pathlib import Path
from types import SimpleNamespace

from checking import run

ENGINE = Path("resources/engine")
STAGES = [(1024, 768)] * 4 + [(1366, 768), (1920, 1080)]
TITLE, SUBTITLE = "How the year went", "Our own figures"
NAMES = [pool.split(",") for pool in (
    "Jan,Feb,Mar,Apr,May,Jun,Jul,Aug,Sep,Oct,Nov,Dec",
    "Rent,Salaries,Travel,Marketing,Insurance,Software,Training,Repairs,Energy,Legal,Postage,Other",
    "North,Customer support,Online shop,Human resources,Sales,Research and development,Logistics,United Kingdom,"
    "Public relations,Head office,Northern Territory,Repairs and maintenance")]
HEADINGS = "Plan,Research,Our customers,Design review,Communication,Launch,Quality control,Hire the team,Feedback,Annual budget".split(",")
PEOPLE = "Ann Lee,Priya Raghavan,Tom Baker,Christopher Miller,Maria Gonzalez,Wei Zhang,Olu Adeyemi".split(",")
ROLES = "Treasurer,Head of marketing,Software engineer,Chief financial officer,Sales,Customer support lead,Designer".split(",")
SENTENCES = ["Agree on the budget", "Ask twenty customers what they need", "Open two new shops", "Train everybody before the summer",
             "Compare three offers and choose the best one", "Costs fell for the third year running", "Report to the board every month",
             "Test the first version with a small group of regular users"]
CAPTIONS = "new customers,spent on repairs,orders shipped this year,saved since January,visitors a month,raised by our members".split(",")
DATES = "2019,March,Q3 2024,May 2021,2030,12 June,Week 6".split(",")
FIGURES = [("", "86", ""), ("$", "1,234,567", ""), ("", "7.5", "%"), ("", "2,400", ""), ("€", "48,500", ""), ("", "450", " litres"), ("$", "3.2", "M")]
SHARES = [0, 3, 7.5, 12, 25, 38, 50, 64, 72.5, 88, 99, 100]
UNITS = [("", "")] * 4 + [("$", ""), ("€", ""), ("", " kg"), ("", " hrs")]
SCALES = [lambda r: r.randint(3, 60), lambda r: r.randint(40, 900), lambda r: r.randint(2, 30) / 2, lambda r: r.randint(4, 48) * 100,
          lambda r: r.randint(900, 24000) * 100, lambda r: r.randint(1, 19) / 20] + [lambda r: round(10 ** r.uniform(1.5, 3.7))] * 2
SECOND_CHARTS = [{"comparisonChart": "barHorizontalInverseChart", "comparisonType": "type2"}] + [{f"{how}Chart": f"{kind}Chart"} for how, kinds in (
    ("combination", "line,area,barVertical"), ("comparison", "barVertical,barVerticalNegative,line,lineNegative,area,bubble")) for kind in kinds.split(",")]


# --- Slides

def designs():
    charts = ENGINE / "chartResources"
    types = {entry.get("id"): entry.attrib for entry in XML.parse(charts / "chartTypes.xml").iter("chart")}
    maps = {entry.get("id"): entry.attrib for entry in XML.parse(charts / "chartLayoutMapping.xml").iter("map")}
    offers = {entry.get("name"): entry.attrib for entry in XML.parse(charts / "chartDisplayList.xml").iter("chart")}
    found = []
    for entry in XML.parse(charts / "chartList.xml").iter("chart"):
        if offer := offers.get(entry.get("name")):
            layouts = offer["layoutList"].split(",")
            kind = {**types[entry.get("className")], "name": offer["name"], "layouts": layouts}
            for layout in [layouts[0], *layouts, *filter(None, offer.get("additionalLayoutList", "").split(","))]:
                styles = [maps[layout]["defaultStyle"].split(",")[0], *filter(None, maps[layout].get("stylesList", "").split(","))]
                found.append({**kind, "look": {"layoutMap": layout}, "styles": styles})
            found += [{**kind, "look": second, "styles": styles[:1]} for second in SECOND_CHARTS if offer["name"] == "barSimpleRectangle"]
    nodes = {item.get("name"): item.get("supportedNodes") for menu in (ENGINE / "diagrams/menus").glob("*.xml") for item in XML.parse(menu).iter("item")}
    for sample in "diagrams", "diagram-playback":
        for slide in XML.parse(f"samples/{sample}/content.xml").iter("slide"):
            diagram = slide.find("diagramData")
            if diagram is not None and diagram.get("diagramName") in nodes:
                name = diagram.get("diagramName")
                found.append({"name": name, "nodes": (nodes.pop(name) or diagram.get("defaultNode")).split(","), "slide": slide})
    return found


def document(r, layout, dark):
    width, height = r.choice(STAGES)
    theme = r.choice([theme.get("id") for theme in XML.parse(ENGINE / "themes.xml").iter("theme")])
    ground, index, ink = ("0x1B222B", 4, "0xFFFFFF") if dark else ("0xFFFFFF", 0, "0x1F2933")
    return XML.fromstring(f"""<slides theme="{theme}" slidewidth="{width}" slideheight="{height}"><slide id="own" layout="{layout}">
        <background bgColor="{ground}" bgStyleIndex="{index}"/>
        <titletext aOrder="0" fontFamily="Raleway" fontSize="42" fontColor="{ink}">{TITLE}</titletext>
        <subtitletext aOrder="1" fontFamily="Raleway" fontSize="24" alternateColor="{ink}">{SUBTITLE}</subtitletext></slide></slides>""")


def write_chart(r, design, path, root=None):
    """Adds the chart to the first slide of the root, or else of a new document."""
    is_dark = r.random() < 0.2  # also for a given root, so that what follows is the same
    root = document(r, "textTopAdaptive", is_dark) if root is None else root
    most, kind, look = int(design["maxAllowedSeries"]), design["id"], design["look"]
    count = min(most, r.choice([1, 2, 3, 4, 4, 5, 5, 6, 7, 8, 10, 12]))
    stacked = kind.startswith("stacked") and "maxAllowedSeriesItems" in design
    several = "maxAllowedSeriesItems" in design and (stacked or look.get("layoutMap") == design["layouts"][0] and r.random() < 0.3)
    width = r.randint(2, 4 if count < 7 else 3) if several else 1
    is_share = r.random() < (0.9 if most == 1 or kind.startswith("gauge") else 0.2)
    scale, (prefix, suffix) = ((lambda r: r.choice(SHARES)), ("", "%")) if is_share else (r.choice(SCALES), r.choice(UNITS))
    signs = [1, 1, -1] if design.get("negativeChart") else [1]
    rows = [[scale(r) * r.choice(signs) for _ in range(width)] for _ in range(count)]
    if count > 2 and r.random() < 0.15:
        r.choice(rows)[0] = 0
    if r.random() < 0.4:
        rows.sort(reverse=r.random() < 0.7)
    if not is_share and r.random() < 0.05:
        r.choice(rows)[0] *= 2000
    names = r.choice(NAMES)[:count]
    chart = XML.SubElement(XML.SubElement(root[0], "chartData", aOrder="2"), "charts", {
        "chartType": "normalChart", "chartName": design["name"], "prefix": prefix, "suffix": suffix, "style": r.choice(design["styles"]),
        "rangeType": r.choice(["", "nearby"]) * (not is_share), **look})
    for name, row in zip(names, rows):
        XML.SubElement(chart, "chart", name=name, value=",".join(f"{value:.10g}" for value in row))
    if "layoutMap" not in look:
        for row in chart:
            row.set("value2", f"{scale(r) * r.choice([1, 1, 1, -1]):.10g}")
    elif not several:
        add_steps(r, design, chart)
    XML.ElementTree(root).write(path, "utf-8")
    values = values_of(chart) + values_of(chart, "value2")
    derived = [sum(row) for row in rows] + [sum(values)] if stacked or "waterfall" in kind.lower() else []
    if "Percentage" in kind and stacked:
        derived += [100 * value / sum(row) for row in rows for value in row if value]
    return SimpleNamespace(root=root, words=names, values=values, derived=derived, units=(prefix, suffix), design=design,
                           label=f"{', '.join(look.values())}, {chart.get('style')}, {count}x{width}")


def values_of(chart, attribute="value"):
    return [float(value) for row in chart for value in row.get(attribute, "").split(",") if value]


def add_steps(r, design, chart):
    """One or two highlights, or a line across the chart."""
    values = values_of(chart)
    if design.get("baseLine") and r.random() < 0.3:
        chart.attrib.update(analyticLine=r.choice(["baseLine", "baseLine", "trendLine"]), baseLineCaption="Our target",
                            baseLineValue=f"{max(values) * r.choice([0.4, 0.7, 1.2]):.3g}")
    elif design["type"] == "line" and r.random() < 0.3 and len(values) > 3:
        chart.attrib.update(highlighType="area", areaHighlighItem=f"1,{len(values) - 2}", areaCaption=r.choice(SENTENCES))
    elif r.random() < 0.5:
        for row in r.sample(list(chart), min(2, len(chart))):
            row.attrib.update(highlight="true", caption=r.choice(SENTENCES))


def write_diagram(r, design, path, root=None):
    sample, nodes = design["slide"], r.choice(design["nodes"][1:] or design["nodes"])
    if root is None:
        root = document(r, sample.get("layout"), sample.find("background[@bgStyleIndex='0']") is None)
    kept = {key: sample.find("diagramData").get(key, "") for key in ("diagramName", "diagramCategory", "chartType", "defaultUniqueStyle")}
    bare = XML.SubElement(root[0], "diagramData", kept, aOrder="2", defaultNode=nodes)
    XML.ElementTree(root).write(path, "utf-8")
    diagram = XML.fromstring(run(path, ["slide 1", "document"], "--edit")[0][1]["xml"]).find(".//diagramData")
    root[0][list(root[0]).index(bare)] = diagram

    of_people, of_numbers = diagram.find(".//*[@type='ImagePlaceholder']") is not None and nodes != "1 Node", kept["diagramCategory"] == "Numbers"
    pools = {"title": PEOPLE if of_people else HEADINGS, "subTitle": HEADINGS, "body": CAPTIONS if of_numbers else SENTENCES,
             "secondaryBody": ROLES if of_people else SENTENCES, "placeholderText": DATES, "number": FIGURES, "MicroChart": SHARES}
    pools = {kind: itertools.cycle(r.sample(pool, len(pool))) for kind, pool in pools.items()}
    if diagram.find(".//*[@type='Grid']") is not None:  # its number goes with the count of its icons
        del pools["number"]
    words, values, typed = [], [], []
    for item in diagram.iter():
        kind, text = item.get("type"), item.get("text")
        if kind == "MicroChart":
            values.append(next(pools[kind]))
            item.set("data", str(values[-1]))
        if not text:
            continue
        if kind == "number" and kind in pools:
            prefix, text, suffix = next(pools[kind])
            item.attrib.update(prefix=prefix, suffix=suffix)
        elif kind in pools and not re.fullmatch(r"\d", text) and len(own := next(pools[kind])) <= int(item.get("maxChars", 200)):
            typed.append(text := own)
        item.set("text", text)
        for shown in item.findall("text/flashrichtext/textformat"):
            shown.text = text
        if not (kind == "highlight" or item.get("subType") == "callOut" or item.get("isMask") == "true" or item.get("numberAnimation")):
            words.append(item.get("prefix", "") + text + item.get("suffix", ""))
    XML.ElementTree(root).write(path, "utf-8")

    # A text shrinks to its box while it is typed. So type a blank into each, and keep the sizes that this stores.
    if typed:
        touch = ["key Ctrl+A", "key Right", "type  ", "key Tab"] * (2 * len(words))
        answers, _ = run(path, ["slide 1", "advance 600", "move 500 400", "move 512 410", "advance 100", f"tap {typed[0]}", *touch, "document"], "--edit")
        fitted = XML.fromstring(answers[-1]["xml"]).find(".//metadata").attrib
        diagram.find("metadata").attrib.update({key: size for key, size in fitted.items() if "FontSize" in key})
        XML.ElementTree(root).write(path, "utf-8")
    return SimpleNamespace(root=root, words=words, values=values, derived=[], units=("", ""), design=design, label=nodes)


# --- What a slide shows

def visible(node, path=""):
    if node.get("visible", True):
        yield SimpleNamespace(**node, is_leaf="children" not in node, path=(path := f"{path}/{node['class']}"))
        for child in node.get("children", []):
            yield from visible(child, path)


def shown_texts(texts, nodes):
    """Gives each text its field, and the fewest lines on which letters of 0.38 lines' width fill its box. Rolling digits are left out."""
    fields = [node for node in nodes if node.path.endswith("/TextField")]
    for text in [SimpleNamespace(**text) for text in texts]:
        text.text = " ".join(text.text.split())
        near = [f for f in fields if 0 < text.y - f.y < 6 and f.x < text.x + text.w / 2 + 1 and text.x < f.x + f.w]
        text.field = min(near, key=lambda f: beyond(text, f), default=None)
        text.path = text.field.path if text.field else ""
        text.lines = 1 if re.fullmatch(r"\S*\d\S*( \w+)?", text.text) else max(1, math.ceil(math.sqrt(0.38 * len(text.text) * text.h / max(text.w, 1)) - 0.25))
        text.line = text.h / text.lines
        if "NumberText" not in text.path:
            yield text


def beyond(text, box):
    return max(0, box.x - text.x, text.x + text.w - box.x - box.w, text.y + text.h - box.y - box.h)


def common(a, b, inset=0):
    """Width and height of what two boxes share, without the inset above and below."""
    return min(a.x + a.w, b.x + b.w) - max(a.x, b.x), min(a.y + a.h, b.y + b.h) - max(a.y, b.y) - inset
