"""Where the nodes of a grid stand, and their items in them. Boxes are left, top, width and height in percent."""
from itertools import groupby

from .markup import Element


def tree(boxes):
    """From boxes, each with the attributes of its cell."""
    rows = []
    for (top, height), row in groupby(boxes, lambda each: (each[0][1], each[0][3])):
        cells = (Element("item", percentLeft=float(box[0]), percentWidth=float(box[2]), **more) for box, more in row)
        rows.append(Element("columns", *cells, percentTop=float(top), percentHeight=float(height)))
    return Element("rows", *rows)


def caption_side(left, top, width, height):
    """Where there is most room."""
    if abs(left + width / 2 - 50) < 1 and width > 36:
        return "bottom" if top + height / 2 <= 50 else "top"
    return "right" if left + width / 2 <= 50.5 else "left"


def in_rows(counts, width, height, gap):
    """All cells alike, as large as they may be, and centred."""
    width = min(width, (100 - gap[0] * (max(counts) - 1)) / max(counts))
    height = min(height, (100 - gap[1] * (len(counts) - 1)) / len(counts))
    start = lambda count, length, space: (100 - count * (length + space) + space) / 2
    return [(start(count, width, gap[0]) + column * (width + gap[0]), start(len(counts), height, gap[1]) + row * (height + gap[1]), width, height)
            for row, count in enumerate(counts) for column in range(count)]


def grid(name, rows_by_count, width, height, gap):
    variants = []
    for count, counts in enumerate(rows_by_count, 1):
        boxes = [(box, dict(highlight=caption_side(*box))) for box in in_rows(counts, width, height, gap)]
        if count == 1:  # a second cell holds the caption
            boxes.append(((10, 86, 80, 14), dict(highlight="bottom")))
        variants.append(Element("variant", tree(boxes), node=f"node{count}"))
    return Element("layout", *variants, name=name)


BLOCKS = [[1], [2], [3], [2, 2], [3, 2], [3, 3]]
TWO_COLUMNS = [[1], [1, 1], [1, 1, 1], [2, 2], [2, 2, 1], [2, 2, 2]]
ROWS = [[1] * count for count in range(1, 7)]
GRIDS = [
    grid("Matrix", BLOCKS, 49, 60, (1.8, 3.2)),
    grid("Blocks", BLOCKS, 40, 62, (3, 6)),
    grid("TwoColumns", TWO_COLUMNS, 62, 30, (4, 5)),
    grid("Rows", ROWS, 100, 22, (0, 0)),
    grid("Tiers", ROWS, 100, 72, (0, 0)),
]


def node_layout(name, *places):
    """A place for each item, in their order: its box and its two alignments."""
    return Element("layout", tree([(box, dict(itemHAlign=across, itemVAlign=down)) for box, across, down in places]), name=name)


def tier(count, node):
    """The texts follow the pyramid's slope."""
    left = 31 + 28 * (node - (0.25 if count < 3 else 0)) / count
    return node_layout(f"Tier{count}NodeOrder{node}", ((0, 0, 57, 100), "center", "middle"), ((left, 0, 100 - left, 50), "left", "bottom"),
                       ((left, 50, 100 - left, 50), "left", "top"))


NODE_LAYOUTS = [
    node_layout("SingleNodeElement", ((0, 0, 100, 100), "center", "middle")),
    node_layout("IconPlaceholdersLayoutOrder1", ((0, 0, 24, 100), "center", "middle"), ((28, 0, 72, 100), "left", "middle")),
    node_layout("IconPlaceholdersAndShapeLayoutOrder1", ((0, 0, 100, 46), "center", "bottom"), ((38, 47, 24, 8), "center", "middle"),
                ((0, 56, 100, 17), "center", "middle"), ((0, 73, 100, 27), "center", "top")),
    node_layout("NumbersLayoutOrder1", ((0, 0, 46, 100), "right", "middle"), ((50, 0, 50, 100), "left", "middle")),
    node_layout("NumbersWithIconLayoutOrder1", ((0, 0, 26, 100), "center", "middle"), ((30, 0, 70, 60), "left", "bottom"),
                ((30, 60, 70, 40), "left", "top")),
    node_layout("FigureAboveText", ((8, 18, 84, 40), "center", "bottom"), ((0, 61, 100, 39), "center", "top")),
    node_layout("ChartAboveText", ((0, 0, 100, 72), "center", "middle"), ((0, 75, 100, 25), "center", "top")),
    node_layout("TextBesideIcons", ((0, 0, 30, 100), "left", "middle"), ((31, 10, 57, 80), "center", "middle"), ((88, 0, 12, 100), "right", "middle")),
    node_layout("ArrowAboveCard", ((8, 0, 84, 72), "center", "middle"), ((12.3, -28, 2.3, 28), "center", "middle")),
    *(tier(count, node) for count in range(1, 7) for node in range(1, count + 1)),
]
