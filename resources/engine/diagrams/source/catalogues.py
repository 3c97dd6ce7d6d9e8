"""The menus, and the catalogues that their designs name."""
from . import cells
from .design import Design
from .markup import Element, save

MENUS = {"Diagrams": "diagramsmenu.xml", "List": "listmenu.xml", "Numbers": "numbersmenu.xml", "Quotes": "quotesmenu.xml"}


def grouped(designs, key):
    groups = {}
    for design in designs:
        groups.setdefault(key(design), []).append(design)
    return groups.items()


def menu(designs):
    def group(name, members):
        sub_categories = grouped(members, lambda design: design.sub_category)
        return Element("group", *(Element("subCategory", *(each.menu_item() for each in own), name=sub) for sub, own in sub_categories), name=name)
    return Element("menu", *(group(*each) for each in grouped(designs, lambda design: design.group)))


def item_orders(design):
    def option(name, order):
        return Element("option", name=name, nodeItemOrder=order.split(";")[0], alternativeNodeItemOrder=order if ";" in order else None)
    return Element("group", *(option(*each) for each in design.orders.items()), name=design.entry)


def graphic_area(design):
    area = ";".join(f"{width},{height}" for width, height in design.areas)
    return Element("diagram", Element("subType", name=design.settings["diagramSubType"], area=area), name=design.name)


def write(designs, folder="", menus="menus/", grids=cells.GRIDS, node_layouts=cells.NODE_LAYOUTS):
    for category, members in grouped(designs, lambda design: design.category):
        save(folder + menus + MENUS[category], menu(members),
             '''Groups, their sub categories, and the designs in these. The item of a linear or circular design names its entry of
             diagramLinearMetadata.xml and gives that its choices; the item of a free one has the "path" of its template.''')
    laid_out = [design for design in designs if isinstance(design, Design)]
    save(folder + "diagramLinearMetadata.xml", Element("metadataList", *(design.template() for design in laid_out)),
         '''The items of linear and circular designs, for all the nodes that they offer. A diagram takes those of its nodes, and the connector of the
         next one to trail behind them.''')
    orders = Element("layout", *(item_orders(design) for design in laid_out if design.orders), name="NodeAlignment")
    save(folder + "nodelayout.xml", Element("nodeLayouts", orders, *node_layouts),
         '''How the items of a node stand. "NodeAlignment" has the item orders of linear designs: each entry is an item's "nodeItemId" and its two
         alignments, as they are in a row. Any other entry cuts the cell of a grid into "rows" and "columns" of slots.''')
    areas = Element("layout", *(graphic_area(design) for design in laid_out if design.areas), name="LinearGraphicArea")
    save(folder + "diagramlayout.xml", Element("diagramLayouts", areas, *grids),
         '''"LinearGraphicArea" has the shares of width and height that a design with a "graphicArea" takes, for 1 node and on. The other entries are
         the grids that designs name as their "diagramLayout", with a tree of cells for each count of nodes.''')
