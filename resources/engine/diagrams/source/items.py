"""The items of a node. They say nothing yet of which node they are in: an id is a prefix, and the colour is the node's.

An id that ends like a usual one ("aicp", "aic", "abt") takes that one's motion."""
from .markup import Element


def text(kind, prefix, words, size, **more):
    return Element("text", type=kind, text=words, animateId=prefix, fontSize=size, **more)


def title(words, size=24, **more):
    return text("title", "tt", words, size, **more)


def body(words, size=20, **more):
    return text("body", "bt", words, size, **more)


def aside(words, size=20, **more):
    """A second body, in the muted ink."""
    return text("secondaryBody", "abt", words, size, **more)


def label(words, size=24, **more):
    """A number or a year on a holder."""
    return text("placeholderText", "nt", words, size, **more)


def number(value, suffix="", size=56, **more):
    """In the theme's first colour: the pale ones are no colours for type."""
    return text("number", "nt", value, size, suffix=suffix or None, color="color1", **more)


def caption():
    return text("highlight", "ht", "", 24)


def icon(name, prefix="ic", **more):
    return Element("fxg", type="Icons", name=name, animateId=prefix, **more)


def icon_holder(name, shape="Circle", prefix="", **more):
    return Element("fxg", icon(name, prefix + "ic"), type="IconPlaceholders", name=shape, animateId=prefix + "icp", **{"onHolder": True, **more})


def text_holder(held, shape="Circle", prefix="", **more):
    return Element("fxg", held, type="TextPlaceholders", name=shape, animateId=prefix + "tp", onHolder=True, **more)


def portrait(person, shape="Circle", **more):
    return Element("fxg", type="ImagePlaceholder", name=shape, animateId="imp", placeHolderPath=f"placeholderimages/portrait{person}.png",
                   onHolder=True, **more)


def multiple_holder(shape, *held, **more):
    children = (child.but(itemId=place, onHolder=True) for place, child in enumerate(held, 1))
    return Element("fxg", *children, type="MultipleHolders", name=shape, animateId="mh", onHolder=True, **more)


def micro_chart(form, percent, **more):
    chart = Element("fxg", type="MicroChart", name=form, animateId="ic", data=percent, suffix="%")
    return Element("fxg", chart, type="IconPlaceholders", name="Circle", holdType="MicroChart", animateId="icp", **more)


def shape(name, prefix="sh", **more):
    return Element("fxg", type="Shapes", name=name, animateId=prefix, **more)


def connector(kind, name, **more):
    """In a faint shade of the ink."""
    return Element("swf", type="Swf", animateElement=kind, name=name, animateId="swf", **{"color": "color1", "alpha": 0.55, **more})


def item_clip(name, node, **more):
    return Element("swf", type="ItemSwf", name=name, animateId="iswf", itemSwfType="Horizontal", itemColor=f"color{node}", **more)


def side_picture(**more):
    return Element("fxg", type="ImagePlaceholder", name="customImage", animateId="cimp", placeHolderPath="placeholderimages/placeholder.png", **more)


def slots(*items):
    """Numbers them for an item order. Those in a list share their number."""
    return [item.but(nodeItemId=slot) for slot, group in enumerate(items, 1) for item in (group if isinstance(group, list) else [group])]


def in_node(item, node, color=None):
    own = item.attributes.get("color", color or f"color{node}")
    placed = item.but(animateId=f"{item['animateId']}{node}", belongTo=f"node{node}", color=own)
    placed.children = [in_node(child, node, own) for child in item.children]
    return placed
