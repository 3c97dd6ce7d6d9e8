"""A design that a layout places: what its menu says of it, and the items of its six nodes."""
from xml.etree import ElementTree

from .items import caption, in_node
from .markup import ROOT, Element
from .shapes import STYLES

ANIMATIONS = [style.get("name") for style in ElementTree.parse(ROOT / "diagramLinearAnimationList.xml").find("LinearAnimationList")]
SELECTIONS = {"IconPlaceholders": "IconPlaceHolder", "ImagePlaceholder": "ImagePlaceHolder", "TextPlaceholders": "TextPlaceHolder",
              "MultipleHolders": "MultipleHolder"}
CATEGORIES = {"List": "List", "Numbers": "Numbers", "Quotes": "Quotes"}  # of the groups that have a menu of their own


def node_count(count):
    return "1 Node" if count == 1 else f"{count} Nodes"


class Design:
    """
    place     its group and its sub category
    nodes     the items of each node
    shapes    those that people may choose; the first is the one that the items name
    orders    the item orders of a linear design, by their names
    areas     for each count of nodes, the shares of width and height that it takes
    settings  further attributes of its item in the menu
    """

    def __init__(self, name, shown_as, place, nodes, shapes=(), styles=STYLES, orders=None, areas=None, entry=None, usual=4, **settings):
        self.name, self.shown_as, self.orders, self.areas, self.usual = name, shown_as, orders or {}, areas, usual
        self.group, self.sub_category = place
        self.category = CATEGORIES.get(self.group, "Diagrams")
        self.entry = entry or shown_as.title().replace(" ", "").replace(",", "").replace("-", "")
        self.nodes = [[in_node(item, node) for item in items + [caption()]] for node, items in enumerate(nodes, 1)]
        if settings.get("AnimateElementEdges"):  # the connector that trails behind the sixth
            self.nodes.append([in_node(item, 7) for item in nodes[-1] if item["type"] == "Swf"])
        self.settings = {
            "diagramType": "Linear", "metadataTypeName": self.entry, "nodeLayoutOptions": self.entry if orders else None, "defaultStyle": "Solid",
            "styleList": styles, "supportedShapes": shapes or None, "selectedShape": shapes[0] if shapes else None, "supportedAnimationList": ANIMATIONS,
            "graphicArea": True if areas else None, "animateElement": True if self.has("type", "Swf") else None, **settings,
        }
        self.fewest = 2 if self.settings["diagramType"] == "Circular" else 1
        for item in self.nodes[1]:
            if shapes and item["name"] == shapes[0] and item["type"] in SELECTIONS:
                self.settings["selected" + SELECTIONS[item["type"]]] = shapes[0]

    def has(self, attribute, value):
        return any(item[attribute] == value for items in self.nodes for item in items)

    def menu_item(self):
        counts = [node_count(count) for count in range(self.fewest, 7)]
        return Element("item", name=self.name, displayName=self.shown_as, defaultNode=node_count(self.usual), **self.settings, supportedNodes=counts)

    def metadata(self, items):
        return Element("metadata", *items, animationTypes="allAtOnce,oneAtTime")

    def template(self):
        metadata = self.metadata([item for items in self.nodes for item in items])
        return Element("entry", Element("diagram", Element("nodes", metadata), primarySecondaryType=self.has("primaryType", True) or None),
                       name=self.entry)
