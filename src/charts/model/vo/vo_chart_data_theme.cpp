// Colours, fonts, the style and the animation.
#include "charts/model/vo/vo_chart_data.h"

#include "charts/model/chart_model.h"
#include "charts/model/xml_constants.h"
#include "charts/utils/charts_util.h"
#include "runtime/paint/contrast.h"
#include "runtime/xml/author_log.h"

namespace rillex::charts {

using namespace XMLConstants;
using ChartsUtil::findEntry;

namespace {

// Turns the theme, the fonts, the style and the chosen animation into the colours, letters and
// timings that the views draw with. applyTheme() comes first: it fits the theme's colours to the
// slide's ground and keeps the value label part, from which storeStylesData() later takes the
// label colours. Both look at the length of the rows, so the values must have been read.
// readTexts() and readAnimationMenus() take the captions, units and menus from the data and the
// model. The animation setters and storeStylesData() all end in chooseAnimation(), which builds
// animationData from the current settings.
QList<quint32> colorsIn(const Xml& element, const QString& attribute, quint32 ofEmpty = 0)
{
    QList<quint32> colors;
    // Empty parts are kept, so "a,,b" gives three colours, the middle one ofEmpty. A missing
    // attribute still gives one colour, never an empty list.
    for (const QString& text : element.attribute(attribute).split(u','))
        colors.append(text.isEmpty() ? ofEmpty : toColor(text));
    return colors;
}

// A slide may have another ground than the one that the theme is made for, and a gradient is one of several colours.
quint32 visibleOn(const QList<quint32>& ground, quint32 color)
{
    quint32 best = color;
    for (const quint32 behind : ground) {
        // Each shade is derived from the original colour for one part of the ground, but judged
        // against the whole of it. It is taken only while the best so far is too faint and the
        // shade improves on it; with no ground the colour is returned unchanged.
        const quint32 shade = shadeThatStandsOut(color, behind, contrastForShapes);
        if (contrastOf(best, ground) < contrastForShapes && contrastOf(shade, ground) > contrastOf(best, ground))
            best = shade;
    }
    return best;
}

// Where muted letters are too faint, they have the ink of the others.
quint32 mutedOn(const QList<quint32>& ground, quint32 color, quint32 ink)
{
    const double contrast = contrastOf(color, ground);
    // The ink must also be the better of the two, or the muted colour stays.
    return contrast < contrastForTexts && contrastOf(ink, ground) > contrast ? ink : color;
}

QList<AnimationChoice> choicesOf(const XmlList& entries)
{
    QList<AnimationChoice> choices;
    for (const Xml& entry : entries)
        choices.append({ entry.attribute(attrName), entry.attribute(u"displayName"_s) });
    return choices;
}

// A prefix or a suffix. A longer one is cut, in the data too.
QString affixOf(Xml charts, const QString& attribute)
{
    constexpr int longest = 4;
    // With a limit of 4, "euros" becomes "euro". The old text is held for the message, and the
    // attribute is read again at the end so that the cut form is returned. A single space counts
    // as no affix.
    const QString text = charts.attribute(attribute);
    if (text.size() > longest) {
        charts.setAttribute(attribute, text.first(longest));
        tellAuthor(charts, u"the %1 \"%2\" is cut to \"%3\""_s.arg(attribute, text, text.first(longest)));
    }
    return text == u" " ? QString() : charts.attribute(attribute);
}

} // namespace

// Needs the data, ground and intSeriesItemsLength. Without a theme it still empties seriesColors
// and the value label part, so nothing of an earlier theme lingers in them.
void VOChartData::applyTheme()
{
    if (!_dataProvider)
        return;
    const Xml& theme = xmlChartTheme;
    seriesColors.clear();
    voThemes.isSingleSeriesChart = voProperties.isSingleSeriesChart;
    voThemes.setThemeName(theme.attribute(attrName));
    _valueLabelTheme = theme.child(nodeThemeValueLabel);
    if (!theme)
        return;
    voThemes.storeBGColor(theme.child(nodeBackGround));
    voThemes.storeHighlightProperty(theme);
    // Has to precede the legends and the grid, which borrow this colour as their ink where their
    // own is too faint.
    voThemes.fontColorAxisTitle = toColor(theme.child(nodeThemeAxisTitle).attribute(attrColor));
    voThemes.sourceTextColor = toColor(theme.child(nodeThemeSourceText).attribute(attrColor));
    voThemes.fontColorLegends = mutedOn(ground, toColor(theme.child(nodeThemeLegends).attribute(attrColor)), voThemes.fontColorAxisTitle);
    voThemes.gridColor = mutedOn(ground, toColor(theme.child(nodeThemeGrid).attribute(attrColor)), voThemes.fontColorAxisTitle);
    applyFonts();
    if (const Xml items = theme.child(nodeItems)) {
        voThemes.fontColorItemHighlight = toColor(items.attribute(attrHighlightItemColor));
        seriesColors = colorsIn(items, attrColor, 0xffffff);
        for (quint32& color : seriesColors)
            color = visibleOn(ground, color);
        // Rows of one value each make up a single line, so its points all share the first colour.
        if (isLineOrArea() && intSeriesItemsLength < 2)
            seriesColors.fill(seriesColors.value(0));
    }
}

// It goes with the item's own colour, which is that of its place where a row has several values.
quint32 VOChartData::innerValueColor(int series, int item) const
{
    // With three values in a row, item 2 of series 1 takes colour 2; with one value in a row,
    // series 1 takes colour 1.
    return ChartsUtil::cyclic(voThemes.innerColorValueLabels, intSeriesItemsLength > 1 ? item : series);
}

quint32 VOChartData::outerValueColor(int series) const
{
    return ChartsUtil::cyclic(voThemes.outerColorValueLabels, series);
}

bool VOChartData::isLegibleOnGround(quint32 color) const
{
    // No ground means that the style brings its own, so the theme's solid colour is measured
    // instead.
    return contrastOf(color, ground.isEmpty() ? QList { voThemes.voColor.solidColor } : ground) >= contrastForLargeTexts;
}

// "bold" and "italic" add to the current style, so "italic" on bold letters gives both.
// "boldItalic" sets both, and any other word, or none, clears both.
FontStyle VOChartData::setFontStyle(const QString& style, FontStyle current)
{
    if (style == u"italic")
        return { .bold = current.bold, .italic = true };
    if (style == u"bold")
        return { .bold = true, .italic = current.italic };
    return { .bold = style == u"boldItalic", .italic = style == u"boldItalic" };
}

// Accepts null as well: the label colours are then still set, from what applyTheme() kept. The
// type's properties are passed on to the style before its layout is asked about the grid values.
void VOChartData::storeStylesData(const Ref<VOChartStyle>& style)
{
    voStyles = style;
    if (style) {
        style->setHasGridPrpoerty(voProperties.hasGrid);
        style->setHasAxisPrpoerty(voProperties.hasAxis);
        style->setHasAxisLinePrpoerty(voProperties.hasAxisLines);
        style->setItemMerged(itemMerged);
        style->setMaxAllowedSeries(maxAllowedSeries);
        // This can only switch the cut off. A later style that does show grid values does not
        // bring it back.
        limitCut = limitCut && style->voLayout.showGridValue(); // nothing else tells that the scale is cut
    }
    if (const Xml& labels = _valueLabelTheme) {
        voThemes.innerColorValueLabels = colorsIn(labels, attrValueInnerColor);
        voThemes.outerColorValueLabels = colorsIn(labels, attrValueOuterColor);
        voThemes.valueLabelCalloutBgAlpha = labels.number(attrAlpha);
        voThemes.valueLabelCalloutBgColor = toColor(labels.attribute(attrCalloutFillColor));
        voThemes.valueLabelStrockColor = toColor(labels.attribute(attrCalloutStrokeColor));
        // An outlined item has no filled shape behind its text, so the outer colours serve even
        // where the value stands inside.
        const bool standsInside = voProperties.InnerValue && appearanceType != u"Outline";
        voThemes.fontColorValueLabels = standsInside ? voThemes.innerColorValueLabels : voThemes.outerColorValueLabels;
        if (isLineOrArea() && intSeriesItemsLength < 2) // a lone line has the first colour throughout
            voThemes.innerColorValueLabels.fill(voThemes.innerColorValueLabels.value(0));
        // Replaces the choice made above: lines and areas use one text colour, repeated for as
        // many series as the type allows.
        if (isLineOrArea())
            voThemes.fontColorValueLabels.fill(toColor(labels.attribute(attrTextColor)), maxAllowedSeries);
    }
    // Done last, as the duration factor counts only once there is a style.
    chooseAnimation();
}

void VOChartData::setAnimation(const QString& name)
{
    // The animation that belongs to the pack overrules the name asked for, so readAnimationMenus()
    // must have run before.
    _animation = _uniqueAnimation.isEmpty() ? name : _uniqueAnimation;
    chooseAnimation();
}

void VOChartData::setBoolAnimation(bool animates)
{
    _boolAnimation = animates;
    chooseAnimation();
}

void VOChartData::setAnimationDurationPercentage(double factor)
{
    _animationDurationPercentage = factor;
    chooseAnimation();
}

// Fills in family and style for three roles and registers each font in arrFont and in the model.
// Without font properties in the model the theme's fonts stay as they are.
void VOChartData::applyFonts()
{
    ChartModel& model = ChartModel::instance();
    if (!model.xmlFontProperty)
        return;
    const auto use = [&](const Xml& role, QString& family, FontStyle& style) {
        // A role without a family keeps the one it has, and its style builds on the current one.
        if (const QString named = role.attribute(attrFontFamily); !named.isEmpty())
            family = named;
        style = setFontStyle(role.attribute(u"fontStyle"_s), style);
        arrFont.append({ family, style });
        // The second name is the family without its spaces: "Open Sans" is entered as "OpenSans".
        model.arrAllFonts.insert(family, { family, family.simplified().remove(u' '), style });
    };
    const Xml defaults = model.xmlDefaultFontProperty();
    use(defaults.child(u"graphicsSecondaryBody"_s), voThemes.fontFamilyAxisLabels, voThemes.styleAxisLabels);
    use(defaults.child(u"graphicsBody"_s), voThemes.fontFamilyValueLabels, voThemes.styleValueLabels);
    use(model.xmlFontProperty.child(nodeSubtitleText), voThemes.fontFamilyHighlightLabel, voThemes.styleHighlightLabels);
    // Copied after the axis labels have been settled, or the common font would be the previous
    // one.
    voThemes.fontFamilyCommon = voThemes.fontFamilyAxisLabels;
    voThemes.styleCommonLabels = voThemes.styleAxisLabels;
}

void VOChartData::readTexts()
{
    // For a chart type that the model does not know, the affixes and axis titles are left alone;
    // the font sizes are read all the same.
    if (ChartModel::instance().chartType(chartId)) {
        voThemes.labelItemValuesPrefix = affixOf(_dataProvider, attrLabelValuePrefix);
        voThemes.labelItemValuesSuffix = affixOf(_dataProvider, attrLabelValueSuffix);
        reconcileUnits();
        voThemes.xAxisTitle = _dataProvider.attribute(attrXAxisTitle);
        voThemes.yAxisTitle = _dataProvider.attribute(attrYAxisTitle);
    }
    const auto fixedSize = [this](const QString& attribute, bool& isFixed) {
        const QString size = _dataProvider.attribute(attribute);
        // The word "null" in the data means no fixed size, like an empty attribute. The flag is
        // then lowered while the old number stays, so the flag must be asked first.
        isFixed = !size.isEmpty() && size != u"null";
        return isFixed ? std::optional(toInteger(size)) : std::nullopt;
    };
    if (const auto size = fixedSize(u"fontSizeLabels"_s, voThemes.blnAxisLabelFixedFontSize))
        voThemes.fixedFontSizeAxisLabels = *size;
    if (const auto size = fixedSize(u"fontSizeValues"_s, voThemes.blnValueFixedFontSize))
        voThemes.fixedFontSizeChartItemValues = *size;
    if (const auto size = fixedSize(u"fontSizeAxisTitle"_s, voThemes.blnAxisTitleFixedFontSize))
        voThemes.fixedFontSizeAxisTitle = *size;
    if (const auto size = fixedSize(u"fontSizeSource"_s, voThemes.blnSourceFixedFontSize))
        voThemes.setFixedFontSizeSource(*size);
}

// A value has one unit; a "~" before it is none. Of more icons than are drawn, the percentage is shown.
void VOChartData::reconcileUnits()
{
    const auto isOfUnit = [](QChar character) { return character.isLetter() || character.category() == QChar::Symbol_Currency; };
    const bool hasUnit = !voThemes.labelItemValuesSuffix.isEmpty() || std::ranges::any_of(voThemes.labelItemValuesPrefix, isOfUnit);
    // With a prefix "$" and the suffix "%", a grid of 50 icons drops the "%" and shows "$"; one of
    // 150 drops the prefix and suffix of the values and keeps "%". Any suffix counts as a unit,
    // but a prefix only if it holds a letter or a currency sign.
    if (!hasUnit || percentageSuffix != u"%")
        return;
    if (totalIconCount > 100)
        voThemes.labelItemValuesPrefix = voThemes.labelItemValuesSuffix = QString();
    else
        percentageSuffix.clear();
}

void VOChartData::readAnimationMenus()
{
    const ChartModel& model = ChartModel::instance();
    const XmlList packs = ChartsUtil::findElement(model.xmlAnimationsPackList, chartId).elements();
    animationType = _dataProvider.attribute(attrAnimationType);
    // A single group offers no choice, so the menu stays empty.
    animationVariationList = choicesOf(model.xmlChartAnimationList.size() > 1 ? model.xmlChartAnimationList : XmlList());
    animationTypeList = choicesOf(packs);
    // Empty without a pack or when the type does not list it; setAnimation() then follows the name
    // it is given.
    _uniqueAnimation = animationPack.isEmpty() ? QString() : findEntry(packs, attrName, animationPack).attribute(u"animationName"_s);
}

// Falls back in steps: no group name means "default", and an unknown animation means the first of
// its group. If the group itself is not found, the former animationData stays.
void VOChartData::chooseAnimation()
{
    if (animationType.isEmpty())
        animationType = u"default"_s;
    const XmlList& groups = ChartModel::instance().xmlChartAnimationList;
    const Xml group = findEntry(groups, attrName, animationType);
    if (!group)
        return;
    const Xml named = group.childWith(attrName, _animation);
    // The copy keeps the model's times untouched. Each call also starts from them again, so
    // setting a factor of 2 twice gives twice the time, not four times.
    animationData = (named ? named : group.elements().value(0)).copy();
    // Switching off is a duration of 0 and takes precedence over the factor.
    if (!_boolAnimation)
        ChartsUtil::changeAnimationDuration(animationData, 0);
    else if (voStyles && _animationDurationPercentage != 1)
        ChartsUtil::changeAnimationDuration(animationData, _animationDurationPercentage);
}

} // namespace rillex::charts
