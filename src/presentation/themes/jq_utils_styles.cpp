/*
 * Supplies chart colours, slide filters and the theme that charts are styled with. The theme
 * depends on one preview state, shared by all callers: while a preview is on, getStyleXml() reads
 * it in place of the document's theme, and a theme without elements gives way to the built-in
 * default.
 */
#include "presentation/document/data_helper.h"
#include "presentation/themes/jq_utils.h"
#include "presentation/themes/vx_core_utils.h"
#include "runtime/display/filter_description.h"
#include "runtime/object/random.h"

namespace rillex::presentation {

// Colours

QList<quint32> JQUtils::getChartColorValue()
{
    return { 0x1ABC9C, 0x2ECC71, 0x3498DB, 0x9B59B6, 0xF1C40F, 0xE67E22, 0xE74C3C, 0xF39C12 };
}

QString JQUtils::fnGetRandomColour(double leastLuminance, double mostLuminance)
{
    constexpr int mostDraws = 20;
    QString text;
    // The number of draws is limited, since a narrow or empty range might never be hit. After the
    // last draw its colour is returned even if it lies outside the range.
    for (int draw = 0; draw < mostDraws; ++draw) {
        // Short numbers are filled up to six digits with f: 1a2b becomes 0xff1a2b.
        text = u"0x"_s + QString::number(int(randomNumber() * 0xffffff), 16).rightJustified(6, u'f');
        const QRgb color = toColor(text);
        // Luminance runs from 0 to 255 here, and so do the two limits.
        const double luminance = 0.2126 * qRed(color) + 0.7152 * qGreen(color) + 0.0722 * qBlue(color);
        if (luminance > leastLuminance && luminance < mostLuminance)
            break;
    }
    return text;
}

DisplayObject* JQUtils::getColoredIcon(DisplayObject* icon, quint32 color)
{
    return VXCoreUtils::getColoredIcon(icon, color);
}

// Styles

namespace {

struct ThemePreview {
    bool isOn = false;
    Xml theme;
} preview;

} // namespace

QList<Filter> JQUtils::getSlideFilters(const Xml& filters)
{
    return filtersFrom(filters);
}

bool JQUtils::isThemePreview()
{
    return preview.isOn;
}

void JQUtils::applyThemePreviewToChart(const Xml& theme)
{
    preview = { true, theme };
}

void JQUtils::removeThemePreviewToChart(const Xml& theme)
{
    // The theme is stored but not read while the preview is off; getStyleXml() goes back to the
    // document's.
    preview = { false, theme };
}

Xml JQUtils::getStyleXml()
{
    const Xml theme = preview.isOn ? preview.theme : DataHelper::instance().getXmlCurrentDocTheme();
    return theme.hasElements() ? theme : getStyleDefaultXML();
}

Xml JQUtils::getStyleDefaultXML()
{
    return parseXml(uR"(<theme verticalAlign="middle" horizontalAlign="center">
        <sequences><sequence1 width="953" height="447" normalColor="0x333333" highLightColor="0xA1A1A1"/></sequences>
    </theme>)"_s);
}

XmlList JQUtils::getEmptyTableXmlList()
{
    return DataHelper::instance().getEmptyTableXmlList();
}

} // namespace rillex::presentation
