"""All designs that a layout places. The first of a group is the one that old documents of that group get."""
from . import topics
from .design import Design
from .items import (aside, body, connector, icon, icon_holder, item_clip, label, micro_chart, multiple_holder, number, portrait, shape, side_picture,
                    slots, text_holder, title)
from .markup import Element
from .shapes import PLAIN

SOLID = ["Solid"]
ABOVE = "1_center_middle,2_center_top,3_center_top"
MARKED = "1_center_middle,2_center_top_primary,3_center_top_secondary"
ANY_ORDER = {"IconFirst": ABOVE, "TitleFirst": "2_center_bottom,1_center_middle,3_center_top",
             "IconLast": "2_center_bottom,3_center_top,1_center_middle"}
ACROSS = dict(diagramSubType="Horizontal", supportedDiagramAlignment="Horizontal")
DOWN = dict(diagramSubType="Vertical", supportedDiagramAlignment="Vertical")
BOTH_TEXTS = dict(primaryType=True, secondaryType=True)

# Few nodes stay together, and don't grow out of proportion.
ROW = [(40, 90), (60, 90), (84, 95), (100, 100), (100, 100), (100, 100)]
NARROW_ROW = [(28, 100), (54, 100), (80, 100), (100, 100), (100, 100), (100, 100)]  # where sizes have to follow the width
WIDE_ROW = [(38, 100), (72, 100), (100, 100), (100, 100), (100, 100), (100, 100)]
COLUMN = [(100, 34), (100, 48), (100, 68), (100, 86), (100, 100), (100, 100)]


def starting_with(first, but=()):
    return [first] + [each.name for each in PLAIN if each.name not in (first, *but)]


def filled(first):
    return starting_with(first, but=["Empty"])


def numbered(topic):
    return [(node, *words) for node, words in enumerate(topic, 1)]


def icon_title_body(topic, holder="Circle", sizes=(26, 20), joined_by=None, **more):
    return [slots([icon_holder(picture, holder, **more)] + [joined_by] * bool(joined_by), title(head, sizes[0]), body(words, sizes[1]))
            for picture, head, words in topic]


# --- Rows and columns

STACKS = [
    Design("StackHorizontal1STModel", "Icons in a Row", ("Stack", "Horizontal"), icon_title_body(topics.RAIN, sizes=(28, 20)), starting_with("Circle"),
           orders=ANY_ORDER, entry="IconTitleBody", usual=3, diagramSubType="Horizontal"),
    Design("StackMatrix1STModel", "Matrix of Cards", ("Stack", "Grid"),
           [[multiple_holder("IconCard", icon(picture), title(head, 28), body(words, 22), placeHolderSize=100)] for picture, head,
            words in topics.PARTNERS],
           ["IconCard"], diagramLayout="Matrix", nodeLayout="SingleNodeElement"),
    Design("StackMatrix2NDModel", "Icons in Blocks", ("Stack", "Grid"),
           [[icon_holder(picture, "RoundedEdgeVerticalHexagon", placeHolderSize=100), shape("Rule"), title(head), body(words)]
            for picture, head, words in topics.HABITS],
           starting_with("RoundedEdgeVerticalHexagon"), usual=6, diagramLayout="Blocks", nodeLayout="IconPlaceholdersAndShapeLayoutOrder1"),
    Design("StackPyramid1STModel", "Pyramid", ("Stack", "Pyramid"),
           [[icon_holder(picture, f"Pyramid6NodeElement{node}", placeHolderSize=100), title(head, 26), body(words, 22)]
            for node, picture, head, words in numbered(topics.NEEDS)],
           ["Pyramid_NodeElement"], SOLID, selectedIconPlaceHolder="Pyramid_NodeElement", diagramLayout="Tiers", nodeLayout="Tier_NodeOrder"),
]

FLOWS = [
    Design("FlowLinear1STModel", "Process", ("Flow", "Linear"),
           icon_title_body(topics.REPAIR, "RoundedEdgeSquare", joined_by=connector("Join", "arrow"), placeHolderSize=90), filled("RoundedEdgeSquare"),
           orders=ANY_ORDER, areas=ROW, diagramSubType="Horizontal", controlPercent=30,
           supportedDiagramAlignment="Horizontal,Vertical,Horizontal_Alternative,DiagonalBottomToTop"),
    Design("FlowLinear2NDModel", "Numbered Steps", ("Flow", "Linear"),
           [slots([text_holder(label(str(node), 36)), connector("Individual", "chevron")], title(head, primaryType=True),
                  body(words, secondaryType=True))
            for node, _, head, words in numbered(topics.REPAIR)],
           filled("Circle"), orders={"NumberFirst": MARKED}, areas=ROW, defaultStyle="Gradient", **ACROSS, **BOTH_TEXTS),
    Design("FlowLinear3RDModel", "Steps Down", ("Flow", "Linear"),
           [[multiple_holder("RowCard", icon(picture), title(head, 26), body(words, 24), placeHolderSize=100), connector("Join", "arrow_Vertical")]
            for picture, head, words in topics.RAIN],
           ["RowCard"], diagramLayout="Rows", nodeLayout="ArrowAboveCard"),
    Design("FlowLinear4THModel", "Process from Edge to Edge", ("Flow", "Linear"),
           icon_title_body(topics.SUPPLY, sizes=(26, 22), joined_by=connector("Join", "arrow"), placeHolderSize=94), filled("Circle"),
           orders={"IconFirst": ABOVE}, areas=[(100, 66)] * 6, AnimateElementEdges="true", **ACROSS),
]

JOINS = [
    Design("JoinHook3RDModel", "Chain", ("Join", "Hook"),
           icon_title_body(topics.SUPPLY, "Ring", joined_by=connector("Overlay", "link", overlayPercentage=19, alpha=None, color=None), onHolder=False,
                           placeHolderSize=115),
           ["Ring"], SOLID, orders={"IconFirst": ABOVE}, areas=[(24, 90), (44, 90), (68, 90), (86, 90), (96, 90), (98, 90)], usual=5, **ACROSS),
]

DISTRIBUTIONS = [
    Design("Distribution4THModel", "Funnel", ("Distribution", "Funnel"),
           [slots(text_holder(title(head), "Funnel"), body(words, 22)) for head, words in topics.CAMPAIGN], ["Funnel"], SOLID,
           orders={"FunnelFirst": "1_center_middle,2_center_top"}, areas=[(100, 40), (100, 66), (100, 88), (100, 100), (100, 100), (100, 100)],
           diagramSubType="Vertical", diagramAlignment="DescendingOrder", supportedDiagramAlignment="Vertical_DescendingOrder"),
]

RELATIONSHIPS = [
    Design("Relationship8THModel", "Overlapping Discs", ("Relationship", "Overlap"), icon_title_body(topics.PARTNERS, alpha=0.88), filled("Circle"),
           ["Solid", "Gradient"], orders=ANY_ORDER, usual=3, diagramSubType="Horizontal", diagramAlignment="Overlapping", controlPercent=12,
           supportedDiagramAlignment="Horizontal_Overlapping,Vertical_Overlapping"),
    Design("RelationshipCompare1STModel", "Comparison Across", ("Relationship", "Compare"),
           [slots(title(head), icon_holder(picture, "RoundedEdgeSquare"), aside(before, 22), body(after, 22)) for picture, head, before,
            after in topics.SAVINGS],
           starting_with("RoundedEdgeSquare"), orders={"TitleFirst": "1_center_bottom,2_center_middle_distribute,3_center_top,4_center_top"},
           areas=ROW, **ACROSS),
    Design("RelationshipCompare2NDModel", "Comparison Down", ("Relationship", "Compare"),
           [slots(aside(before, 28), icon_holder(picture, color="color1"), body(after, 28)) for picture, before, after in topics.CHANGES],
           starting_with("Circle"), orders={"IconBetween": "1_center_bottom,2_center_middle_distribute,3_center_top"}, areas=COLUMN,
           defaultStyle="Outline",
           **DOWN),
]

ALTERNATING = "2_center_bottom,3_center_bottom,1_center_middle_{0};1_center_middle_{0},2_center_top,3_center_top"
EVOLUTIONS = [
    Design("Evolution1STModel", "Stairs Up", ("Evolution", "Stairs"),
           [slots(icon_holder(picture, "RoundedEdgeSquare", placeHolderSize=66), shape("Tread", placeHolderSize=98), title(head), body(words))
            for picture, head, words in topics.GOALS],
           starting_with("RoundedEdgeSquare"), orders={"IconFirst": ABOVE + ",4_center_top"}, usual=5, diagramSubType="DiagonalBottomToTop",
           areas=[(28, 100), (54, 84), (76, 96), (100, 100), (100, 100), (100, 100)], controlPercent=66,
           supportedDiagramAlignment="DiagonalBottomToTop"),
    Design("Evolution2NDModel", "Stairs Down", ("Evolution", "Stairs"), icon_title_body(topics.SUPPLY, "RoundedEdgeRectangle", (26, 22),
                                                                                        placeHolderSize=92),
           starting_with("RoundedEdgeRectangle"), orders={"IconFirst": ABOVE}, usual=5, diagramSubType="DiagonalTopToBottom", controlPercent=56,
           areas=[(100, 34), (88, 46), (92, 66), (100, 86), (100, 100), (100, 100)],
                     supportedDiagramAlignment="DiagonalTopToBottom"),
    Design("Evolution3RDModel", "Hill", ("Evolution", "Hill"),
           [[Element("shape", type="customShape", animateId="sh", nodeItemId=1, color="color1")] * (node == 1)
            + slots(icon_holder(picture, color="color2", placeHolderSize=62), title(head, color="color1"), body(words, color="color1"))
            for node, picture, head, words in numbered(topics.GOALS)],
           filled("Circle"), ["Solid", "Gradient"], orders={"IconFirst": "1_center_middle,2_center_top_1,3_center_top_1"},
           diagramSubType="DiagonalBottomToTop",
           customShape="true_Bottom", controlPercent=50, supportedDiagramAlignment="DiagonalBottomToTop,Horizontal,Horizontal_Alternative"),
    Design("EvolutionTimeline1STModel", "Timeline", ("Evolution", "Timeline"),
           [slots([text_holder(label(year, 26), placeHolderSize=100), connector("Join", "pipe")], title(head, 26, width=210, primaryType=True),
                  body(words, width=210, secondaryType=True))
            for year, head, words in topics.HISTORY],
           filled("Circle"), orders={"Alternating": ALTERNATING.format("alternative")}, usual=5, alternativeNodeItemOrder=True,
           areas=[(30, 100), (44, 90), (64, 90), (80, 90), (90, 90), (91, 90)], **ACROSS, **BOTH_TEXTS),
    Design("EvolutionTimeline2NDModel", "Timeline Down", ("Evolution", "Timeline"),
           [slots([text_holder(label(year, 22), "RoundedEdgeRectangle", placeHolderSize=100), connector("Join", "line")], title(head, 22, height=34),
                  body(words, height=44)) for year, head, words in topics.HISTORY],
           filled("RoundedEdgeRectangle"), orders={"Alternating": ALTERNATING.format("alternative_distribute")}, areas=COLUMN, usual=5,
           alternativeNodeItemOrder=True, AnimateElementEdges="false", **DOWN),
]

LISTS = [
    Design("List64THModel", "Agenda", ("List", "Text"),
           [slots(text_holder(label(str(node), 30), color="color1"), title(head, 28), aside(words, 22)) for node, head,
            words in numbered(topics.AGENDA)],
           starting_with("Circle"), orders={"NumberFirst": ABOVE}, areas=[(100, 26), (100, 40), (100, 58), (100, 76), (100, 90), (100, 96)], usual=5,
           isList=True, **DOWN),
    Design("List65THModel", "Icon List", ("List", "Icon"), icon_title_body(topics.HABITS, sizes=(26, 22), placeHolderSize=86), starting_with("Circle"),
           orders={"IconFirst": "1_center_middle_distribute,2_center_top,3_center_top"}, areas=COLUMN, **DOWN),
    Design("List66THModel", "Two Columns", ("List", "Icon"),
           [[icon_holder(picture, "Drop", placeHolderSize=86), body(words, 26)] for picture, _, words in topics.HABITS], starting_with("Drop"), usual=6,
           diagramLayout="TwoColumns", nodeLayout="IconPlaceholdersLayoutOrder1"),
    Design("List67THModel", "Statements", ("List", "Text"), [slots(text_holder(body(words, 28), "Card",
                                                                               placeHolderSize=86)) for words in topics.PROMISES],
           ["Card"], orders={"Card": "1_center_middle"}, areas=COLUMN, **DOWN),
]


# --- Teams

def team(name, shown_as, sub_category, holders, shapes, order=MARKED, also=None, **more):
    """`holders` answers what stands in the first slot of a node; `also` is an item for all of them."""
    def items(node, picture, person, role):
        own = slots(holders(node, picture), title(person, 26, primaryType=True), aside(role, 22, secondaryType=True))
        return [also.but(nodeItemId=9)] + own if also and node == 1 else own
    order += ",9_center_middle" * bool(also)
    return Design(name, shown_as, ("Team", sub_category), [items(*member) for member in numbered(topics.TEAM)], shapes, orders={"PictureFirst": order},
                  **{"diagramSubType": "Horizontal", "supportedDiagramAlignment": "Horizontal,Horizontal_Alternative", **BOTH_TEXTS, **more})


def paired(name, shown_as, holder, kind, sizes, second=None, **more):
    def holders(node, picture):
        additional = second(node) if second else icon_holder(picture, holder, "a")
        return [portrait(node, holder, placeHolderSize=sizes[0]), additional.but(additionalHolder=True, placeHolderSize=sizes[1])]
    kinds = ["Divided", "Overlap"] if kind in ("Divided", "Overlap") else ["RightBottom", "RightTop", "LeftTop", "LeftBottom"]
    return team(name, shown_as, "Picture and Icon", holders, filled(holder), additionalHolder="true_" + kind,
                areas=WIDE_ROW if kind == "Divided" else NARROW_ROW,
                supportedAdditionalHolder=[kind] + [other for other in kinds if other != kind], **more)


TEAMS = [
    Design("StackHorizontal2NDModel", "Portraits", ("Team", "Picture"),
           [slots(portrait(node, placeHolderSize=88), title(person, 26, primaryType=True), item_clip("underline", node, placeHolderSize=70),
                  aside(role, 22, secondaryType=True)) for node, _, person, role in numbered(topics.TEAM)],
           starting_with("Circle"), orders={"PictureFirst": "1_center_middle,2_center_top_primary,3_center_middle,4_center_top_secondary"},
           areas=NARROW_ROW, **ACROSS, **BOTH_TEXTS),
    paired("StackHorizontal3RDModel", "Portraits with Badges", "Circle", "RightBottom", (108, 100)),
    paired("StackHorizontal4THModel", "Portraits beside Icons", "RoundedEdgeSquare", "Divided", (90, 90)),
    paired("StackHorizontal5THModel", "Portraits and Icons", "Circle", "Overlap", (104, 62)),
    paired("StackHorizontal6THModel", "Numbered Portraits", "RoundedEdgeSquare", "LeftTop", (104, 100),
           lambda node: text_holder(label(str(node), 18), prefix="a"), order="2_center_bottom_primary,3_center_bottom_secondary,1_center_middle"),
    team("StackHorizontal7THModel", "Team beside a Picture", "With a Picture", lambda node, _: portrait(node, placeHolderSize=86),
         starting_with("Circle"),
         also=side_picture(), imagePlaceHolder="true_Left", **DOWN),
    team("StackHorizontal8THModel", "Team under a Picture", "With a Picture", lambda node, _: portrait(node), starting_with("Circle"),
         also=side_picture(placeHolderSize=56), imagePlaceHolder="true_Top", **ACROSS),
    Design("StackHorizontal9THModel", "Name Cards", ("Team", "Picture"),
           [slots(multiple_holder("NameCard", portrait(node).but(type="Image", name=None), title(person), aside(role), placeHolderSize=92))
            for node, _, person, role in numbered(topics.TEAM)],
           ["NameCard"], orders={"Card": "1_center_middle"}, areas=NARROW_ROW, gridInNarrowPlace="Matrix,SingleNodeElement", **ACROSS),
    team("StackHorizontal10THModel", "Snapshots", "Picture",
         lambda node, _: portrait(node, "InstantPhoto", placeHolderSize=96, rotation=[356, 3, 358, 4, 357, 2][node - 1]), ["InstantPhoto"],
         styles=SOLID, areas=ROW),
    team("StackHorizontal11THModel", "Team on the Water", "Picture", lambda node, _: portrait(node, "RoundedEdgeVerticalHexagon", placeHolderSize=86),
         starting_with("RoundedEdgeVerticalHexagon"), CustomHolder=True,
         also=Element("fxg", type="CustomHolder", name="Waves", animateId="sh", color="color1", alpha=0.1, placeHolderSize=100, editable=False)),
    paired("Team12THModel", "Hexagons with Badges", "RoundedEdgeVerticalHexagon", "RightTop", (104, 96)),
    paired("Team13THModel", "Drops with Badges", "Drop", "LeftBottom", (104, 80)),
    team("Team14THModel", "Team before a Picture", "With a Picture", lambda node, _: portrait(node, "RoundedEdgeSquare", placeHolderSize=86),
         starting_with("RoundedEdgeSquare"), also=side_picture(), imagePlaceHolder="true_Right", **DOWN),
    team("Team15THModel", "Team above a Picture", "With a Picture", lambda node, _: portrait(node), starting_with("Circle"),
         also=side_picture(placeHolderSize=56), imagePlaceHolder="true_Bottom", **ACROSS),
]


# --- Circles

def circle(name, shown_as, place, form, nodes, shapes, heights, alignment="CircularAlign2", **more):
    """A circle takes half of its box, and leaves the rest to texts. Where none stands above or below, the box may be higher than the slide gives."""
    return Design(name, shown_as, place, nodes, shapes, areas=[(100, height) for height in (100, *heights)], diagramType="Circular", diagramSubType=form,
                  diagramAlignment=alignment, **more)


def two_texts(head, words):
    return [title(head, primaryType=True), body(words, secondaryType=True)]


def one_text(head, _):
    return [title(head, 26)]


def around(topic, joined_by, size, middle=None, texts=two_texts):
    return [[middle] * (bool(middle) and node == 1) + [icon_holder(picture, placeHolderSize=size), joined_by, *texts(head, words)]
            for node, picture, head, words in numbered(topic)]


def hub(picture, size):
    return icon_holder(picture, prefix="c", isCommon=True, color="color7", placeHolderSize=size)


SPOKE = connector("Individual", "line")  # from middle to middle, behind the shapes, whatever their outline
CIRCLES = [
    circle("NetworkRing2NDModel", "Ring", ("Network", "Ring"), "Ring",
           [[connector("Individual", "ring", alpha=0.8)] * (node == 1) + [icon_holder(picture, placeHolderSize=62), title(head, 28)]
            for node, picture, head, _ in numbered(topics.PARTNERS)], starting_with("Circle"), (136, 124, 124, 128, 156), usual=6),
    circle("NetworkHub1STModel", "Hub", ("Network", "Hub"), "Hub", around(topics.USES, SPOKE, 62, hub("HomeWater", 100)), filled("Circle"),
           (160, 116, 160, 120, 160), "CircularAlign3", usual=6, isCommon=True, **BOTH_TEXTS),
    circle("NetworkSpokes1STModel", "Spokes", ("Network", "Hub"), "Spokes", around(topics.PARTNERS, SPOKE, 76), filled("Circle"),
           (130, 112, 150, 114, 140), "CircularAlign3", usual=6, **BOTH_TEXTS),
    circle("NetworkFlare4THModel", "Fan to the Side", ("Network", "Flare"), "Flare", around(topics.PARTNERS, SPOKE, 60, hub("Tank", 70), one_text),
           filled("Circle"), (124, 122, 110, 114, 114), "Vertical", usual=5, isCommon=True),
    circle("NetworkFlare5THModel", "Fan Upward", ("Network", "Flare"), "Flare", around(topics.USES, SPOKE, 60, hub("Tank", 70)), filled("Circle"),
           (120, 124, 124, 124, 124), "Horizontal", usual=5, isCommon=True, **BOTH_TEXTS),
    circle("SegmentWheel1STModel", "Wheel", ("Segment", "Wheel"), "Segment",
           [[icon_holder(picture, f"Wheel6NodeElement{node}"), *two_texts(head, words)] for node, picture, head, words in numbered(topics.CARE)],
           ["Wheel_NodeElement"], (170, 150, 150, 150, 170), styles=SOLID, usual=6, selectedNodesIconPlaceHolder="Wheel_NodeElement", **BOTH_TEXTS),
    circle("SegmentArrows1STModel", "Round of Arrows", ("Segment", "Wheel"), "Segment",
           [[shape("Segment6Node"), *two_texts(head, words)] for _, head, words in topics.SEASON],
           ["Segment_Node"], (170, 150, 150, 150, 170), styles=["Solid", "Gradient"], usual=6, selectedNodesShape="Segment_Node", **BOTH_TEXTS),
    circle("FlowLoop1STModel", "Cycle", ("Flow", "Loop"), "Flow", around(topics.CYCLE, connector("Individual", "course"), 68), filled("Circle"),
           (130, 112, 112, 116, 150), usual=6, **BOTH_TEXTS),
]


# --- Key figures

def figures(name, shown_as, sub_category, nodes, grid, node_layout, shapes=(), styles=SOLID, **more):
    return Design(name, shown_as, ("Numbers", sub_category), nodes, shapes, styles, diagramLayout=grid, nodeLayout=node_layout, **more)


def charts(name, shown_as, form, topic):
    return figures(name, shown_as, "Shares", [[micro_chart(form, share, placeHolderSize=92), body(words, 24)] for share, words in topic], "Blocks",
                   "ChartAboveText", usual=3)


def ten_icons(picture, count):
    """The rest are dots, not faint copies: when nodes change places, only the icons' names go with them."""
    icons = (icon(picture if place <= count else "Dot", letter + "ic", itemId=place) for place, letter in enumerate("abdefghjkl", 1))
    return Element("grid", *icons, type="Grid", name="TenIcons", animateId="grd", color="color1")


NUMBERS = [
    figures("Numbers1STModel", "Key Figures", "Figures", [[number(value, suffix, 68), body(words, 26)] for _, value, suffix, words in topics.FIGURES],
            "TwoColumns", "NumbersLayoutOrder1"),
    figures("Numbers2NDModel", "Key Figures with Icons", "Figures",
            [[icon_holder(picture, placeHolderSize=92), number(value, suffix), body(words, 22)] for picture, value, suffix, words in topics.FIGURES],
            "TwoColumns", "NumbersWithIconLayoutOrder1", starting_with("Circle"), ["Solid", "Outline", "Gradient"], usual=6),
    figures("Numbers3RDModel", "Rising Digits", "Digits", [[number(str(share), "%", numberAnimation="Rise"), body(words, 26)] for share,
                                                           words in topics.SHARES],
            "Blocks", "FigureAboveText", usual=3),
    figures("Numbers4THModel", "Meter Digits", "Digits", [[number(value, numberAnimation="Meter"), body(words, 26)] for value, words in topics.READINGS],
            "Blocks", "FigureAboveText"),
    charts("Numbers5THModel", "Levels", "Microchart1", topics.LEVELS),
    charts("Numbers6THModel", "Arcs", "Microchart2", topics.SHARES),
    charts("Numbers7THModel", "Pies", "Microchart3", topics.SHARES),
    figures("Numbers8THModel", "Out of Ten", "Shares",
            [[body(words, 24), ten_icons(picture, count), number(str(count * 10), "%", 36)] for picture, count, words in topics.TENTHS], "Rows",
            "TextBesideIcons"),
]

ALL = STACKS + FLOWS + JOINS + DISTRIBUTIONS + RELATIONSHIPS + EVOLUTIONS + LISTS + TEAMS + CIRCLES + NUMBERS
