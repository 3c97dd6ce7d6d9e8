/*
 * Resolves layout names against the table in the engine's model and answers questions about them
 * from the structure found. A name is cut to its base and looked up; where that fails, its
 * successor is tried, and then a built-in structure. What the table holds is shared, so resolving
 * a name also rewrites the order of the texts and the subtitle's visibility for other holders of
 * the same structure. It has to be resolved again before it is used under another suffix.
 */
#include "presentation/layouts/layout_utils.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/element_engine.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide_element.h"

namespace rillex::presentation {

using namespace Constants;

static LayoutTable& table()
{
    return JQModel::instance().arrSlideLayouts;
}

static Ref<LayoutStructure> builtInLayout(bool isAdaptive, const QStringList& graphics)
{
    const auto layout = make<LayoutStructure>();
    layout->name = isAdaptive ? LayoutNames::EmptyAdaptive : LayoutNames::Empty;
    // The two texts come first, as placing expects, and are hidden; the graphics fill the slide.
    for (const QString& kind : QStringList { STR_NODE_TITLE_TEXT, STR_NODE_SUB_TITLE_TEXT } + graphics) {
        const auto record = make<LayoutVO>();
        record->isPartial = true;
        record->name = kind;
        record->width = u"100%"_s;
        record->height = record->isText() ? u"auto"_s : u"100%"_s;
        record->visible = !record->isText();
        record->vAlign = u"middle"_s;
        record->hAlign = u"center"_s;
        record->paddingLeft = record->paddingRight = record->paddingTop = record->paddingBottom = u"0"_s;
        layout->add(record);
    }
    return layout;
}

Ref<LayoutStructure> LayoutUtils::getEmptyLayout(bool isAdaptive)
{
    return builtInLayout(isAdaptive, { STR_NODE_DIAGRAM, STR_NODE_IMAGESTACK, STR_NODE_TEXTSTACK, STR_NODE_CHART, STR_NODE_ICON, STR_NODE_VIDEO });
}

static Ref<LayoutStructure> fallbackLayout(bool isAdaptive)
{
    return builtInLayout(isAdaptive,
        { STR_NODE_DIAGRAM, STR_NODE_IMAGESTACK, STR_NODE_TEXTSTACK, STR_NODE_CHART, STR_NODE_ICON, STR_NODE_TABLE, STR_NODE_GANTT, STR_NODE_MAP,
            STR_NODE_VIDEO });
}

// The copy shares the records of its original.
static Ref<LayoutStructure> withoutSubtitle(const QString& baseName)
{
    const QString name = baseName + LayoutNames::HiddenSubtitle;
    const Ref<LayoutStructure> original = table().value(baseName);
    // An earlier copy is used again. Without an original the result is null, and the caller goes
    // on to the successor.
    if (table().contains(name) || !original)
        return table().value(name);

    const auto copy = make<LayoutStructure>();
    copy->name = name;
    copy->mapping = original->mapping;
    copy->ground = original->ground;
    copy->boundAssets = original->boundAssets;
    for (const Ref<LayoutVO>& item : original->items())
        copy->add(item);
    // The last lookup may have left the original flipped; the copy starts with the title first.
    copy->flipTextFields(STR_NODE_SUB_TITLE_TEXT);
    table().insert(name, copy);
    return copy;
}

Ref<LayoutStructure> LayoutUtils::getLayoutStructure(const QString& name)
{
    const bool isHidden = name.contains(LayoutNames::HiddenSubtitle);
    const auto find = [isHidden](const QString& baseName) { return isHidden ? withoutSubtitle(baseName) : table().value(baseName); };

    QString baseName = LayoutNames::base(name);
    Ref<LayoutStructure> layout = find(baseName);
    if (layout) {
        // The list keeps the order of the last lookup, so both directions are needed: a flipped
        // name moves a leading title to second place, any other name a leading subtitle.
        layout->flipTextFields(name.contains(LayoutNames::Flipped) ? STR_NODE_TITLE_TEXT : STR_NODE_SUB_TITLE_TEXT);
    } else {
        baseName = getOldMapping(baseName);
        layout = find(baseName);
    }
    // Reached when the successor is not listed either. This structure is new and does not go into
    // the table.
    if (!layout)
        layout = fallbackLayout(LayoutNames::isAdaptive(baseName));

    if (LayoutVO* subtitle = layout->getItemByName(STR_NODE_SUB_TITLE_TEXT)) {
        // This also shows the subtitle again after a lookup that hid it, since the copy for "::"
        // holds the same record.
        subtitle->visible = !isHidden && !LayoutNames::isEmpty(baseName);
        layout->updateSubtitleStatus(subtitle->visible);
    }
    return layout;
}

QString LayoutUtils::getOldMapping(const QString& name)
{
    const Xml mapping = JQModel::instance().xmlOldMapping.childWith(u"oldName"_s, name);
    return mapping ? mapping.attribute(u"newName"_s) : LayoutNames::Empty;
}

// Resolving changes the shared records, so questions about a name that is listed do without.
static Ref<LayoutStructure> listedOrResolved(const QString& name)
{
    const Ref<LayoutStructure> listed = table().value(name);
    return listed ? listed : LayoutUtils::getLayoutStructure(name);
}

bool LayoutUtils::isFlippable(const QString& name)
{
    return listedOrResolved(name)->isFlippable();
}

bool LayoutUtils::isFlippedLayout(const QString& name)
{
    // The longer flips begin with the plain one and are found at the same position. In
    // "textTop_flippedVertical" both searches give 7, so the flip is not a plain one.
    const qsizetype flip = name.indexOf(LayoutNames::Flipped);
    return flip >= 0 && flip != name.indexOf(LayoutNames::FlippedVertical) && flip != name.indexOf(LayoutNames::FlippedHorizontal);
}

bool LayoutUtils::isHorizontalFlippable(const QString& name)
{
    // The name has to be listed exactly as given; for any other the answer is false, and nothing
    // is resolved.
    const Ref<LayoutStructure> layout = table().value(name);
    return layout && layout->isHorizontalFlippable;
}

bool LayoutUtils::isVerticalFlippable(const QString& name)
{
    const Ref<LayoutStructure> layout = table().value(name);
    return layout && layout->isVerticalFlippable;
}

bool LayoutUtils::isLayoutSupported(const QString& name, const QString& asset)
{
    static const QHash<QString, QString> groups {
        { STR_NODE_BACKGROUND, u"image"_s },
        { STR_NODE_CHART, u"chart"_s },
        { STR_NODE_DIAGRAM, u"diagram"_s },
        { STR_NODE_IMAGESTACK, u"diagram"_s },
        { STR_NODE_TEXTSTACK, u"diagram"_s },
    };
    // The table lists base names, so cutting off a flip mostly finds the structure without
    // resolving it.
    const Ref<LayoutStructure> layout = listedOrResolved(name.contains(LayoutNames::Flipped) ? LayoutNames::base(name) : name);
    // A kind without a group, or the name of a design, stands for itself.
    const QString group = groups.value(asset, asset);
    return layout->boundAssets.contains(group) || layout->mapping.contains(group);
}

bool LayoutUtils::isMadeFor(const QString& name, const SlideElement& graphic)
{
    const QString design = ElementEngine::of(graphic.type()).layoutMappingName(graphic.data());
    // Every string contains the empty one, so a graphic without a design name would otherwise pass
    // as supported by any layout.
    return !design.isEmpty() && isLayoutSupported(name, design);
}

} // namespace rillex::presentation
