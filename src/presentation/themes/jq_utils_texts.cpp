/*
 * Handles text sizes and the wording shown to people. Sizes are converted to percentages of the
 * theme's default for the kind of text, stepped there and converted back, so they follow the
 * theme. Names and help come from fixed tables, from the data of a slide element or from the help
 * XML; what isn't found there gives an empty result.
 */
#include "presentation/document/data_helper.h"
#include "presentation/model/document_constants.h"
#include "presentation/slide/slide_element.h"
#include "presentation/themes/jq_utils.h"
#include "presentation/themes/theme_utils.h"
#include "presentation/themes/vx_core_utils.h"
#include "runtime/display/text_field.h"

namespace rillex::presentation {

using namespace Constants;

int JQUtils::getUpdatedTextSize(int size, const QString& kind, bool increase)
{
    constexpr int step = 10; // all in percent
    constexpr int smallest = 30;
    constexpr int largestThatGrows = 250;
    const int percent = gtCurrentFontSizePercent(size, kind);
    // The limit is tested before the step, so 250 percent still grows to 260, and only then does
    // growth end.
    if (increase && percent > largestThatGrows)
        return size;
    // With a default of 20, a size of 25 is 125 percent. One step up is 135 percent, which is 27;
    // one step down is 115 percent, which is 23. Going down ends at 30 percent.
    return toInteger(double(increase ? percent + step : std::max(smallest, percent - step)) * ThemeUtils::getThemeDefaultTextSize(kind) / 100);
}

int JQUtils::gtCurrentFontSizePercent(int size, const QString& kind)
{
    // The default is already scaled by ThemeUtils, so the size must be given on that same scale.
    return toInteger(100.0 * size / ThemeUtils::getThemeDefaultTextSize(kind));
}

void JQUtils::truncate(const QString& text, TextField* field, int longest)
{
    // The dots come on top of the longest length. A text that is short enough isn't written at
    // all, so the field must already hold it.
    if (field && text.size() > longest)
        field->setText(text.left(longest) + u"..."_s);
}

QString JQUtils::getCamelCase(const QString& text)
{
    return VXCoreUtils::getCamelCase(text);
}

// Names for people

std::optional<JQUtils::Help> JQUtils::getHelp(const QString& component, const QString& screen)
{
    const Xml help = DataHelper::xmlHelp.child(screen).child(component);
    // No value means that there is no help for this component, which differs from help with empty
    // texts.
    if (!help)
        return {};
    return Help { help.attribute(u"title"_s), help.child(u"body"_s).text() };
}

QString JQUtils::getAssetName(const QString& kind, const SlideElement* element)
{
    struct Names {
        QString ofKind;
        QString attribute {}; // that names one element of the kind
    };
    static const QHash<QString, Names> names {
        { STR_NODE_CHART, { u"CHART"_s } },
        { STR_NODE_DIAGRAM, { u"DIAGRAM"_s, u"diagramName"_s } },
        { STR_NODE_BACKGROUND, { u"IMAGE"_s } },
        { STR_NODE_ICON, { u"ICON"_s, u"name"_s } },
        { STR_NODE_IMAGESTACK, { u"IMAGE STACK"_s, u"imageStackName"_s } },
        { STR_NODE_TEXTSTACK, { u"TEXT STACK"_s, u"textStackName"_s } },
        { STR_NODE_TITLE_TEXT, { u"TEXT"_s } },
        { STR_NODE_SUB_TITLE_TEXT, { u"TEXT"_s } },
        { STR_NODE_TABLE, { u"TABLE"_s } },
        { STR_NODE_GANTT, { u"GANTT CHART"_s } },
        { STR_NODE_MAP, { u"MAP"_s } },
        { STR_NODE_VIDEO, { u"VIDEO"_s } },
    };
    // Charts and backgrounds have no naming attribute in the table, so with an element they are
    // answered before it is read.
    if (element && kind == STR_NODE_CHART)
        return u"Chart Animation"_s;
    // A long path is told apart best by its end: the last ten characters follow the dots. An
    // element without a background gives the dots alone.
    if (element && kind == STR_NODE_BACKGROUND)
        return u"..."_s + (element->background() ? element->background()->imagePath.right(10) : QString());
    const Names found = names.value(kind);
    // Without an element the kind itself is named. An element whose attribute is missing doesn't
    // fall back to that name.
    return element && !found.attribute.isEmpty() ? element->data().attribute(found.attribute) : found.ofKind;
}

QString JQUtils::getDiagramShapesDisplayName(const QString& shape)
{
    // Names can't be turned back into shapes, as two of them are shown as Cell. A shape that isn't
    // listed gives an empty text.
    static const QHash<QString, QString> names {
        { u"Circle"_s, u"Circle"_s },
        { u"HorizontalHexagon"_s, u"Cell"_s },
        { u"RoundedEdgeHorizontalHexagon"_s, u"Rounded Cell"_s },
        { u"VerticalHexagon"_s, u"Hexagon"_s },
        { u"RoundedEdgeVerticalHexagon"_s, u"Rounded Hexagon"_s },
        { u"Rhombus"_s, u"Rhombus"_s },
        { u"RoundedEdgeRhombus"_s, u"Rounded Rhombus"_s },
        { u"Square"_s, u"Square"_s },
        { u"RoundedEdgeSquare"_s, u"Rounded Square"_s },
        { u"RoundedEdgeTriangle"_s, u"Triangle"_s },
        { u"RoundedRectangle"_s, u"Rounded Rectangle"_s },
        { u"Hexagon"_s, u"Cell"_s },
        { u"Rectangle"_s, u"Rectangle"_s },
    };
    return names.value(shape);
}

} // namespace rillex::presentation
