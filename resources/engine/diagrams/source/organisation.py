"""A small organisation's own catalogues, with one design in the shape of its emblem."""
from . import catalogues, shapes, topics
from .design import Design
from .designs import ABOVE, icon_title_body
from .markup import Element, save
from .outlines import polygon

FOLDER = "corporate/"
SHIELD = shapes.holder("Shield", polygon([(0, 0), (200, 0), (200, 160), (100, 230), (0, 160)], 20), (200, 230), middle=(100, 100))
DESIGN = Design("Waterworks1STModel", "Waterworks Shields", ("Stack", "Horizontal"),
                icon_title_body(topics.SUPPLY, "Shield", hasCorporateAssets=True), ["Shield"], orders={"IconFirst": ABOVE}, diagramSubType="Horizontal",
                hasCorporateAssets=True)


def write():
    shapes.write([SHIELD], [], FOLDER)
    catalogues.write([DESIGN], FOLDER, menus="", grids=(), node_layouts=())
    save(FOLDER + "diagramLinearAnimationList.xml", Element("animations", Element("LinearAnimationList")), "It has no motions of its own.")
