"""What the catalogues list of the designs that make_showpieces.py draws."""
from .markup import Element


class Listed:
    category = "Diagrams"

    def __init__(self, place, **attributes):
        self.group, self.sub_category = place
        self.attributes = attributes

    def menu_item(self):
        return Element("item", **self.attributes)


def screen(name, width, height):
    return Element("item", name="Screen" + name, fxg=f"/screens/{name}.xml", holdImage=True, imagebounds1=(0, 0, width, height))


DESIGNS = []
SHAPES = [screen("PhonePortrait", 312, 660), screen("PhoneLandscape", 572, 270), screen("TabletPortrait", 480, 640), screen("TabletLandscape", 572, 429)]
