/*
 * Puts diagrams into an editor, with buttons that change a single element: its shape, content,
 * icon, picture, chart value or connector. Each such action first looks for its subject with
 * subjectOf() or holderOf(), which prefer the element the user has picked. It then writes the new
 * choice into that item's XML and calls the sprite's method for this kind of change. The remaining
 * buttons act on the whole diagram or move the slide show on.
 */
#include "custom/model/vo/vo_paste_clipboard.h"
#include "diagrams/catalogue/templates.h"
#include "diagrams/component/diagram.h"
#include "diagrams/data/items.h"
#include "diagrams/data/node_content.h"
#include "gallery/engine/editing_bench.h"
#include "gallery/exhibit.h"
#include "gallery/pages.h"
#include "runtime/asset/resource_set.h"

namespace rillex::gallery {

using namespace diagrams;

namespace {

// The picked item or its holder where that is of the kind, else the first one that is.
Xml subjectOf(const ChartSprite& sprite, const std::function<bool(const Xml&)>& isOfKind)
{
    const Diagram& diagram = *sprite.diagram();
    // Without a selected element this is an empty Xml, and the search below has to find its item
    // among the descendants.
    const Xml picked = diagram.selectedElement() ? diagram.selectedElement()->data() : Xml();
    // The order sets the preference: the picked item, then its holder, then the diagram's items in
    // document order. An item without an element on the diagram is passed over, even if it is of
    // the right kind.
    for (const Xml& item : XmlList { picked, picked.parent() } + diagram.xmlMetadata().descendants()) {
        if (diagram.elementOf(item) && isOfKind(item))
            return item;
    }
    // An empty Xml tells the caller that no item fits.
    return {};
}

Xml holderOf(const ChartSprite& sprite, const QString& kind)
{
    // Compares through holdTypeOf(), so the kind is the holder's content, such as an icon or an
    // image, and not its shape.
    return subjectOf(sprite, [&](const Xml& item) { return holdTypeOf(item) == kind; });
}

QImage photo(const QString& name)
{
    const QString path = u"projectResources/orvanes/templates/BLANK_assets/"_s + name;
    // A file that can't be read becomes an empty byte array, and QImage makes a null image of
    // that.
    return QImage::fromData(resourceFolderWith(path).read(path).value_or(QByteArray()));
}

class DiagramBench : public EditingBench {
public:
    DiagramBench() : EditingBench(u"diagram-edits.xml"_s) {}

    void fill(Sheet& sheet)
    {
        // Next diagram is the one action that needs the bench, for its slide show; there the
        // remainder leads from the last slide back to the first. The other actions capture
        // nothing.
        exhibitOn(sheet, u"Pick an element, or type into a text"_s,
            {
                { u"Next diagram"_s,
                    [this](ChartSprite&) { _show->show((_show->position() + 1) % _show->count(), viewer::SlideShow::Entry::Still); } },
                { u"Next shape"_s, nextShape },
                { u"Next content"_s, nextContent },
                { u"Next icon"_s, nextIcon },
                { u"Next picture"_s, nextPicture },
                { u"Mirror the picture"_s, mirrorPicture },
                { u"Raise the micro chart"_s, raiseMicroChart },
                { u"Next content of a card"_s, nextChild },
                { u"Next connector"_s, nextConnector },
                { u"Paste four texts"_s, paste },
                { u"Next theme"_s, [](ChartSprite& sprite) { sprite.applyTheme(after(sprite.themeList(), sprite.diagramThemeName())); } },
                { u"Ripples on or off"_s, [](ChartSprite&) { toggleMood(u"ripples"_s); } },
                { u"Tide on or off"_s, [](ChartSprite&) { toggleMood(u"tide"_s); } },
                { u"Play or stop"_s, [](ChartSprite& sprite) { sprite.isAnimationPlaying() ? sprite.stopAnimation() : sprite.playAnimation(); } },
            });
    }

private:
    static void nextShape(ChartSprite& sprite)
    {
        Xml holder = subjectOf(sprite, isSingleHolder);
        // The shapes on offer come from the design's template, as one text with commas between the
        // names, and not from the edited diagram.
        const QStringList shapes = DiagramUtils::templateOf(sprite.diagram()->data()).attribute(PROP_SUPPORTED_SHAPES).split(u',');
        holder.setAttribute(PROP_NAME, after(shapes, holder.attribute(PROP_NAME)));
        // subjectOf() returns an item only if elementOf() finds its element, which is what the
        // dereference below relies on.
        if (holder)
            sprite.diagramShapeChange(holder.attribute(PROP_NAME), *sprite.diagram()->elementOf(holder));
    }

    static void nextContent(ChartSprite& sprite)
    {
        const Xml holder = subjectOf(sprite, isSingleHolder);
        // The holder's current type is read to find the next one, then the holder gets the
        // defaults of that new type.
        DiagramUtils::updateDefaultHolderProperties(holder, after({ STR_ICON, STR_TEXT, STR_MICRO_CHART, STR_IMAGE }, holdTypeOf(holder)));
        // An icon and a photo are both passed, whichever of the four contents comes next.
        sprite.changeToIconImage(icons.first(), holder, photos.first(), photo(photos.first()));
    }

    static void nextIcon(ChartSprite& sprite)
    {
        Xml holder = holderOf(sprite, STR_ICON);
        holder.setAttribute(PROP_HOLD_TYPE, STR_ICON);
        // The icon's name is on the holder's first child, while the holder's own name is its
        // shape.
        sprite.changeToIconImage(after(icons, holder.elements().value(0).attribute(PROP_NAME)), holder);
    }

    static void nextPicture(ChartSprite& sprite)
    {
        Xml holder = subjectOf(sprite, isSingleHolder);
        const QString name = after(photos, holder.attribute(PROP_IMAGE_PATH));
        // The clip was made for the former picture, so it goes before the new one is added.
        holder.removeAttribute(PROP_IMAGE_CLIP);
        sprite.addImage(name, photo(name), holder);
    }

    static void mirrorPicture(ChartSprite& sprite)
    {
        Xml holder = holderOf(sprite, STR_IMAGE);
        // A holder that isn't flipped yet becomes so, and the next click turns it back.
        holder.setAttribute(PROP_FLIP_X, !holder.flag(PROP_FLIP_X));
        sprite.updateImageProperties(holder);
    }

    static void raiseMicroChart(ChartSprite& sprite)
    {
        const QString value = u"data"_s;
        const Xml holder = holderOf(sprite, STR_MICRO_CHART);
        Xml chart = holder.elements().value(0);
        // The remainder brings the value round again: 60 becomes 75, and 90 becomes 105 and so 5.
        chart.setAttribute(value, (chart.integer(value) + 15) % 100);
        sprite.updateMicroChartText(holder);
    }

    static void nextChild(ChartSprite& sprite)
    {
        const Xml holder = subjectOf(sprite, holdsSeveral);
        Xml child = holder.elements().value(0);
        // Decided before the type is overwritten, because the name below depends on it too. An
        // icon turns into a micro chart, and anything else into the first icon.
        const bool becomesChart = child.attribute(PROP_TYPE) == STR_ICONS;
        child.setAttribute(PROP_TYPE, becomesChart ? STR_MICRO_CHART : STR_ICONS);
        child.setAttribute(PROP_NAME, becomesChart ? u"Microchart2"_s : icons.first());
        // Written in both directions, so a child that becomes a chart starts at 60.
        child.setAttribute(u"data"_s, 60);
        sprite.onChangeMultiHolderChildren(holder, child);
    }

    static void nextConnector(ChartSprite& sprite)
    {
        // Connectors are recognised by the type of the item, not by a holder's content, so this
        // brings its own test.
        Xml clip = subjectOf(sprite, [](const Xml& item) { return item.attribute(PROP_TYPE) == STR_SWF; });
        clip.setAttribute(PROP_NAME, after({ u"arrow"_s, u"line"_s, u"link"_s }, clip.attribute(PROP_NAME)));
        sprite.onChangeAnimateElement(clip);
    }

    static void paste(ChartSprite& sprite)
    {
        custom::VOPasteClipboard clipboard;
        // Two rows of two cells make the four texts that the button promises.
        clipboard.arrTableRowData = { { u"Well"_s, u"Forty metres deep"_s }, { u"Tower"_s, u"Holds two days' water"_s } };
        sprite.pasteClipboardData(clipboard);
    }

    inline static const QStringList icons { u"Drop"_s, u"Bath"_s, u"Pool"_s, u"Sun"_s };
    // photo() reads these names from the template's asset folder, so a new entry needs a file
    // there.
    inline static const QStringList photos { u"lake.jpg"_s, u"tower.jpg"_s };
};

} // namespace

void fillDiagramEditsPage(Stage& stage)
{
    Sheet* sheet = openExhibit(stage, u"Editing diagrams"_s);
    make<DiagramBench>()->fill(*sheet);
}

} // namespace rillex::gallery
