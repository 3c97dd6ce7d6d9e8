/*
 * Turns the XML list of layouts into a table from layout names to their records. processLayouts
 * first hands two side branches of the XML to the shared JQModel, then has readLayout build one
 * structure per layout element. Each item in it goes through readItem, which picks a reader by the
 * item's name. Texts and placeholders start from the box that readBox gives and add their own
 * fields. The items' order in the XML is the order of the records, and the layouting of texts
 * later relies on it.
 */
#include "presentation/layouts/layout_utils.h"
#include "presentation/model/constants.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"

namespace rillex::presentation {

using namespace Constants;

static Ref<LayoutVO> readBox(const Xml& item, const QString& name)
{
    const auto record = make<LayoutVO>();
    record->name = name;
    record->width = item.attribute(u"width"_s);
    record->height = item.attribute(u"height"_s);
    record->visible = item.flag(u"visible"_s);
    record->vAlign = item.attribute(u"vAlign"_s);
    record->hAlign = item.attribute(u"hAlign"_s);
    record->paddingLeft = item.attribute(u"paddingLeft"_s);
    record->paddingRight = item.attribute(u"paddingRight"_s);
    record->paddingTop = item.attribute(u"paddingTop"_s);
    record->paddingBottom = item.attribute(u"paddingBottom"_s);
    record->identifier = item.attribute(u"identifier"_s);
    return record;
}

// Leaves the default of LayoutVO in place when the attribute is empty or only spaces. The test
// trims but the assignment doesn't, so " left " is stored with its spaces.
static void takeUnlessBlank(QString& field, const QString& value)
{
    if (!value.trimmed().isEmpty())
        field = value;
}

static Ref<LayoutVO> readText(const Xml& item, const QString& name, bool isAdaptive)
{
    const Ref<LayoutVO> record = readBox(item, name);
    // An adaptive layout drops the vertical paddings even if the XML gives them. In other layouts
    // a missing one becomes "0", so an empty padding marks the adaptive case.
    for (QString* padding : { &record->paddingTop, &record->paddingBottom }) {
        if (isAdaptive)
            padding->clear();
        else if (padding->isEmpty())
            *padding = u"0"_s;
    }
    takeUnlessBlank(record->textAlign, item.attribute(STR_ATTRIBUTE_TEXT_ALIGN));
    // Differs from STR_ATTRIBUTE_TEXT_VALIGN, "textVAlign", in one capital, so the two can't be
    // exchanged.
    takeUnlessBlank(record->textValign, item.attribute(u"textValign"_s));
    takeUnlessBlank(record->textBackground, item.attribute(STR_ATTRIBUTE_TEXT_BG));
    record->textBgContrast = item.attribute(STR_ATTRIBUTE_TEXT_BG_COLOR_CONTRAST_ON);
    // Assigned even when empty, unlike the three fields above: the default "-1" doesn't survive,
    // and users must take "" for no limit too.
    record->maxNoOfLines = item.attribute(STR_ATTRIBUTE_MAX_LINE_COUNT);
    record->maxHeight = item.attribute(STR_ATTRIBUTE_MAXHEIGHT);
    record->textBackgroundWrapsText = item.flag(STR_ATTRIBUTE_TEXT_BG_WRAPS_TEXT);
    record->fontSize = item.attribute(STR_ATTRIBUTE_FONT_SIZE);
    // Without a size of its own a title gets 55 and a subtitle 40.
    if (record->fontSize.isEmpty() || record->fontSize == u"-1"_s)
        record->fontSize = toText(name == STR_NODE_TITLE_TEXT ? DEFAULT_TITLE_FONT_SIZE : DEFAULT_SUBTITLE_FONT_SIZE);
    return record;
}

static Ref<LayoutVO> readPlaceholder(const Xml& item)
{
    const Ref<LayoutVO> record = readBox(item, STR_NODE_PLACEHOLDER);
    record->maxSize = item.attribute(u"maxSize"_s);
    record->type = item.attribute(u"type"_s);
    record->defaultIcon = item.attribute(u"defaultIcon"_s);
    record->shape = item.attribute(u"shape"_s);
    record->shapeStyle = item.attribute(u"shapeStyle"_s);
    record->assetPath = item.attribute(u"assetPath"_s);
    return record;
}

static void readItem(const Xml& item, LayoutStructure& layout)
{
    const QString name = item.attribute(u"name"_s);
    if (name == STR_NODE_TITLE_TEXT || name == STR_NODE_SUB_TITLE_TEXT) {
        // The layout's name decides here, so it must be set before the first item is read.
        layout.add(readText(item, name, LayoutNames::isAdaptive(layout.name)));
    } else if (name == STR_NODE_PLACEHOLDER) {
        layout.add(readPlaceholder(item));
    } else if (name == u"graphic"_s) {
        // One "graphic" item gives ten records with the same box, one for each kind, so that a
        // lookup by the element's kind finds it. Each is an object of its own: changing the
        // chart's box leaves the table's alone.
        for (const QString& kind : { STR_NODE_BACKGROUND, STR_NODE_DIAGRAM, STR_NODE_IMAGESTACK, STR_NODE_TEXTSTACK, STR_NODE_CHART, STR_NODE_ICON,
                 STR_NODE_TABLE, STR_NODE_GANTT, STR_NODE_MAP, STR_NODE_VIDEO })
            layout.add(readBox(item, kind));
    }
}

static Ref<LayoutStructure> readLayout(const Xml& element)
{
    const auto layout = make<LayoutStructure>();
    layout->name = element.attribute(u"name"_s);
    layout->id = toNumber(element.attribute(STR_ATTRIBUTE_ID));
    layout->boundAssets = element.attribute(u"appliesto"_s);
    layout->mapping = element.attribute(u"mappedTo"_s);
    layout->ground = element.attribute(u"ground"_s);
    layout->isHorizontalFlippable = element.flag(u"isHorizontalFlippable"_s);
    layout->isVerticalFlippable = element.flag(u"isVerticalFlippable"_s);
    for (const Xml& item : element.elements())
        readItem(item, *layout);
    return layout;
}

LayoutTable LayoutUtils::processLayouts(const Xml& layouts)
{
    JQModel& model = JQModel::instance();
    model.setXmlDefaultLayouts(layouts.child(u"defaults"_s));
    model.xmlOldMapping = layouts.child(u"oldNameMapping"_s);

    LayoutTable table;
    for (const Xml& element : layouts.elements(STR_ATTRIBUTE_LAYOUT)) {
        // A layout without items gets no entry in the table.
        if (element.hasElements())
            table.insert(element.attribute(u"name"_s), readLayout(element));
    }
    return table;
}

} // namespace rillex::presentation
