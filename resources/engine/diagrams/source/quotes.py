"""Free designs: each item has its box on a slide of 1024 by 768."""
from .items import aside, body, caption, in_node, portrait, shape, text_holder, title
from .markup import Element, save


def at(x, y, width, height):
    return dict(x=x, y=y, width=width, height=height)


class Quote:
    group = category = "Quotes"
    fewest = usual = 1

    def __init__(self, name, shown_as, sub_category, items, call_out=()):
        self.name, self.shown_as, self.sub_category = name, shown_as, sub_category
        self.items = [in_node(item, 1) for item in items]
        self.call_out = call_out  # the ids that its highlight step shows

    def menu_item(self):
        return Element("item", name=self.name, displayName=self.shown_as, diagramType="NonLinear", path=f"/templates/{self.name}.xml",
                       defaultNode="1 Node")

    def metadata(self):
        return Element("metadata", *self.items, animationTypes="allAtOnce")

    def write(self):
        entrance, call_out = (f"animations/{self.name}/{file}.xml" for file in ("entrance", "highlight1"))
        steps = [Element("step", Element("AnimationPath", path=call_out), highlightAnimateId="")] * bool(self.call_out)
        node = Element("node", self.metadata(), Element("AnimationMotion", Element("AnimationPath", path=entrance)),
                       Element("AnimationSequence", *steps),
                       node="1 Node", width=1024, height=768)
        save(f"templates/{self.name}.xml", Element("diagram", node, diagramName=self.name, diagramType="NonLinear", diagramSubCategory=self.sub_category,
                                                   defaultNode="1 Node", defaultStyle="Solid", styleList="Solid"), f"{self.shown_as}.")
        entering = [item["animateId"] for item in self.items if item["animateId"] not in self.call_out]
        save(entrance, Element("motions", *(rising(each, 5 * place) for place, each in enumerate(entering))), "One after the other.")
        if self.call_out:
            save(call_out, Element("motions", *map(rising, self.call_out)), "How the call-out comes, and how it goes.")


def rising(animate_id, delay=0):
    show = Element("Motion", Element("Keyframe", index=delay, y=16, alpha=0, ease="Quad.easeOut"), Element("Keyframe", index=delay + 15),
                   duration=delay + 15)
    hide = Element("Motion", Element("Keyframe", index=0), Element("Keyframe", index=8, alpha=0), duration=8)
    return Element("motion", show, hide, animateId=animate_id)


def words(said, size, box, across):
    return body(said, size, subType="content", autoGrow=True, isMove=True, textHAlign=across, textVAlign="middle", **box)


def author(name, box, across):
    return aside(name, 26, subType="author", autoGrow=True, isMove=True, textHAlign=across, textVAlign="top", **box)


ALL = [
    Quote("Quotes1STModel", "Quote", "Shape", [
        shape("QuoteMark", isMove=True, **at(462, 90, 100, 77)),
        words("When the well is dry, we know the worth of water.", 60, at(112, 200, 800, 320), "center"),
        shape("Rule", "ash", isMove=True, **at(452, 556, 120, 6)),
        author("Benjamin Franklin, 1746", at(112, 592, 800, 80), "center"),
    ]),
    Quote("Quotes2NDModel", "Quote with a Portrait", "Picture", [
        portrait(3, **at(64, 234, 320, 320)),
        shape("QuoteMark", isMove=True, **at(440, 120, 72, 55)),
        words("In thirty years of keeping our books, this is the first summer that the tower never ran low.", 42, at(436, 198, 524, 360), "left"),
        author("Ilse Brandt, treasurer", at(436, 582, 524, 70), "left"),
        text_holder(title("A member since 1995", 22, subType="callOut"), "SpeechBubble", subType="callOut", flipX=True, **at(52, 104, 280, 122)),
        caption().but(text="The last shortage was in August 2022", highlighted=True, textHAlign="center", textVAlign="top", **at(64, 574, 320, 90)),
    ], call_out=["tp1", "tt1", "ht1"]),
]


def write():
    for quote in ALL:
        quote.write()
