/*
 * Lays out one row of a chart's legend: a colour swatch with the row's name, its first value, or
 * both. The arrangement wished at construction decides which texts are made; a resize with a valid
 * size then settles how they stand, fits the fonts if the room has changed, writes the name,
 * places the children and measures what they cover. Sizes are fitted to the longest texts of all
 * rows, not to the entry's own, and kept in one record that another entry can take over to skip
 * the fitting. A fit also writes both font sizes into the theme of the chart's data.
 */
#include "charts/parts/legend_series_item.h"

#include "charts/utils/charts_util.h"
#include "charts/utils/number_format_helper.h"
#include "charts/view/controls/color_shape.h"
#include "runtime/display/fitted_text.h"

namespace rillex::charts {

using namespace ChartConstants;
using enum LabelValueArrangement;

namespace {

// Taken off a room before a text is fitted into it and added to the measured size afterwards, so a
// box made from a fit is larger than its letters.
constexpr int textPad = 5;
constexpr int contentPad = 4;
constexpr int largestSwatch = 20;
// The first fit does not go below this size; smallestFont is the floor for a second try, when
// something has no room.
constexpr int usualSmallest = 16;
constexpr int smallestFont = 9;

// Fractions of the entry's width and height, from 0 to 1. The table below is indexed by the
// arrangement's number, so its rows must keep the order of that enum.
struct Shares {
    QSizeF value;
    QSizeF label;
};

// Of the entry's room, by arrangement.
constexpr Shares shares[] {
    { { 0, 0 }, { 1, 1 } },
    { { 1, 1 }, { 0, 0 } },
    { { 0.25, 1 }, { 0.75, 1 } },
    { { 0.25, 1 }, { 0.75, 1 } },
    { { 1, 0.5 }, { 1, 0.5 } },
    { { 1, 0.5 }, { 1, 0.5 } },
};

QSize paddedSizeOf(const FittedText& fit)
{
    return { toInteger(fit.w + textPad), toInteger(fit.h + textPad) };
}

// It need not be the one with most letters.
QString widestOf(const QStringList& texts, const QString& family, FontStyle style)
{
    // Widths are compared at one common size, whatever size is shown later. Of equally wide texts
    // the first wins.
    const TextFormat format = ChartsUtil::getTextDisplayFormat(family, 0, usualSmallest, style.bold);
    return texts.isEmpty() ? QString() : *std::ranges::max_element(texts, {}, [&](const QString& text) { return measureText(text, format).width(); });
}

QString textOf(const VOChartData& data, double value)
{
    // A percentage suffix switches the whole legend from abbreviated values to percentages, which
    // are capped at 100. The theme's prefix and suffix go around either.
    const QString& percent = data.percentageSuffix;
    const QString number = percent.isEmpty() ? NumberFormatHelper::abbreviated(value) : toText(std::min(data.percentageOf(value), 100.0)) + percent;
    return data.voThemes.labelItemValuesPrefix + number + data.voThemes.labelItemValuesSuffix;
}

QString longestValueOf(const VOChartData& data)
{
    // All values of all rows count here, though createValue shows just the first of its row.
    QStringList texts;
    for (const QList<double>& row : data.seriesValues) {
        for (const double value : row)
            texts.append(textOf(data, value));
    }
    return widestOf(texts, data.voThemes.fontFamilyValueLabels, data.voThemes.styleValueLabels);
}

QString longestNameOf(const VOChartData& data)
{
    // The prompt for an unnamed row competes too, so it has room even where all names are shorter,
    // and the list is never empty.
    return widestOf(data.seriesNames + QStringList { STR_LABEL_DEFULT_TXT }, data.voThemes.fontFamilyAxisLabels, data.voThemes.styleAxisLabels);
}

struct Widths {
    double name;
    double value;
};

// Both widths include textPad, so their sum is above zero even for empty texts and sharesOf can
// divide by it.
Widths widthsOfLongest(const VOChartData& data, int fontSize)
{
    const auto widthOf = [fontSize](const QString& text, const QString& family, FontStyle style) {
        return measureText(text, ChartsUtil::getTextDisplayFormat(family, 0, fontSize, style.bold)).width() + textPad;
    };
    const VOChartTheme& theme = data.voThemes;
    return { widthOf(longestNameOf(data), theme.fontFamilyAxisLabels, theme.styleAxisLabels),
        widthOf(longestValueOf(data), theme.fontFamilyValueLabels, theme.styleValueLabels) };
}

// In a row, long values have more than their usual share.
Shares sharesOf(const VOChartData& data, LabelValueArrangement arrangement)
{
    // With names 90 and values 60 wide, values get 60 / 150 = 0.4 of the room and names 0.6. Short
    // values keep the 0.25 of the table, and very long ones stop at 0.5.
    constexpr double mostOfValue = 0.5;
    Shares of = shares[int(arrangement)];
    if (data.maxAllowedSeries == 1 || (arrangement != ValueFirst && arrangement != LabelFirst))
        return of;
    const Widths widths = widthsOfLongest(data, usualSmallest);
    of.value.setWidth(std::clamp(widths.value / (widths.name + widths.value), of.value.width(), mostOfValue));
    of.label.setWidth(1 - of.value.width());
    return of;
}

} // namespace

double LegendSeriesItem::widthOfLongest(const VOChartData& data, int fontSize)
{
    // Takes the arrangement as wished, since no entry height is known here. With names 90 and
    // values 60 wide, a row needs 20 + 150 + 10 = 180, and a stack 20 + 90 + 10 = 120.
    const LabelValueArrangement arrangement = arrangementNamed(data.voStyles->voLayout.elmentsPosType);
    const Widths widths = widthsOfLongest(data, fontSize);
    const double texts = arrangement == LabelAlone ? widths.name
        : arrangement == ValueAlone                ? widths.value
        : charts::isStacked(arrangement)           ? std::max(widths.name, widths.value)
                                                   : widths.name + widths.value;
    return largestSwatch + texts + 2 * textPad;
}

LegendSeriesItem::LegendSeriesItem(VOChartData& data, int index)
    : _data(&data), _index(index), _arrangement(arrangementNamed(data.voStyles->voLayout.elmentsPosType))
{
}

LegendSeriesItem::~LegendSeriesItem() = default;

DisplayObject* LegendSeriesItem::itemIdentity() const
{
    // Null before the children are made. In a chart of one row the swatch exists but is hidden.
    return _swatch.get();
}

// --- Children

void LegendSeriesItem::createChildren()
{
    // Made for a lone entry as well, because resize does nothing without a swatch.
    createSwatch();
    if (_arrangement != LabelAlone)
        createValue();
    if (_arrangement != ValueAlone)
        createLabel();
}

void LegendSeriesItem::createSwatch()
{
    ColorShape* swatch = addInitiated(make<ColorShape>());
    _swatch = swatch;
    swatch->setVisible(!isAlone());
    swatch->type = u"circle"_s;
    swatch->identityType = _data->legendIdentity;
    const VOMcAssetsProperties& artwork = _data->voMcAssetsProperties;
    // Artwork replaces the plain shape only when the assets are ready and of this type. An index
    // outside the list gives a default item.
    if (_data->assetsValied && artwork.assetType == u"movieClip") {
        swatch->assetSource = artwork.assetSource;
        swatch->asset = artwork.mcItems.value(ChartsUtil::getFactorIndex(_index, int(_data->seriesColors.size())));
    }
    swatch->setColor(ChartsUtil::cyclic(_data->seriesColors, _index, 0xffffffu));
}

void LegendSeriesItem::createValue()
{
    const VOChartTheme& theme = _data->voThemes;
    // A missing row, or a row without values, counts as 0.
    const double value = _data->seriesValues.value(_index).value(0);
    // The default font size is a placeholder: resize sets the fitted one.
    const auto text = ChartsUtil::createSpriteTextField(textOf(*_data, value), fontSizeChartDefault, theme.fontFamilyValueLabels);
    _value = text;
    text->metadata(STR_VALUE, _index);
    text->allowNegativeValue = _data->voProperties.isNegativeChart;
    text->prefix = theme.labelItemValuesPrefix;
    text->suffix = theme.labelItemValuesSuffix;
    text->percentageSuffix = _data->percentageSuffix;
    // Percentages carry no denomination, so this suffix is set just for abbreviated values.
    text->valueDenominationSuffix = _data->percentageSuffix.isEmpty() ? NumberFormatHelper::denominationOf(value).suffix : QString();
    addInitiated(text)->setItemValue(toText(value));
}

void LegendSeriesItem::createLabel()
{
    // Empty for an index beyond the names; the prompt set below is meant for that case.
    const QString name = _data->seriesNames.value(_index);
    const auto text = ChartsUtil::createSpriteTextField(name, fontSizeChartDefault, _data->voThemes.fontFamilyAxisLabels);
    _label = text;
    text->metadata(STR_NAME, _index);
    text->setPrompt(STR_LABEL_DEFULT_TXT);
    text->setMultiLine(true);
    text->setWordWrap(true);
    addInitiated(text)->setItemValue(name);
}

// --- Fonts

void LegendSeriesItem::setFontLabelSize(int size)
{
    const VOChartTheme& theme = _data->voThemes;
    if (_label)
        _label->setTextFormat(size, theme.fontColorLegends, theme.fontFamilyAxisLabels, theme.styleAxisLabels);
}

void LegendSeriesItem::setFontValueSize(int size)
{
    // Values take their colour by row, while names share one legend colour.
    const VOChartTheme& theme = _data->voThemes;
    if (_value)
        _value->setTextFormat(size, ChartsUtil::cyclic(theme.outerColorValueLabels, _index), theme.fontFamilyValueLabels, theme.styleValueLabels);
}

// A value above or below its name needs a second line, and a gap that parts it from the next name: in a low entry it stands beside it.
LabelValueArrangement LegendSeriesItem::arrangementInHeight() const
{
    // If a line is 18 high at the usual smallest size, a stack needs 45. Below that the texts go
    // side by side in the same order: the upper one becomes the first. Both arrangements use both
    // texts, so the children already made still serve.
    constexpr double linesOfStack = 2.5;
    const LabelValueArrangement wished = arrangementNamed(_data->voStyles->voLayout.elmentsPosType);
    const VOChartTheme& theme = _data->voThemes;
    const TextFormat format = ChartsUtil::getTextDisplayFormat(theme.fontFamilyAxisLabels, 0, usualSmallest, theme.styleAxisLabels.bold);
    if (isAlone() || !isStacked(wished) || height() >= linesOfStack * measureText(STR_LABEL_DEFULT_TXT, format).height())
        return wished;
    return wished == ValueAbove ? ValueFirst : LabelFirst;
}

void LegendSeriesItem::fitFonts()
{
    // In an entry of 200 by 40 the swatch takes 20 and the pad 5. Shares of 0.4 and 0.6 then
    // divide the remaining 175 into 70 for values and 105 for names, and the extra name width is
    // added to the latter.
    const Shares share = sharesOf(*_data, _arrangement);
    const auto roomOf
        = [this](QSizeF part) { return QSize(toInteger((width() - afterSwatch()) * part.width()), toInteger(height() * part.height())); };
    // A new record, so nothing of an earlier fit survives. The entry's size and extra name width
    // are kept in it as the key by which resize knows whether the fit still holds.
    _fonts = { .entrySize = { width(), height() },
        .extraNameWidth = _extraNameWidth,
        .labelRoom = roomOf(share.label) + QSize(_extraNameWidth, 0),
        .valueRoom = roomOf(share.value) };
    const int largestValue = isAlone() ? 120 : 26;
    // Values are tried at the usual sizes first. If they do not fit, a row of both texts divides
    // its width anew; any other arrangement keeps its rooms and lets the values shrink down to
    // smallestFont.
    const bool valuesFit = fitValues(usualSmallest, largestValue);
    fitNames(isAlone() ? 28 : 22);
    if (!valuesFit && !isAlone() && (_arrangement == ValueFirst || _arrangement == LabelFirst))
        fitToOneSize();
    else if (!valuesFit)
        fitValues(smallestFont, largestValue);
    _data->voThemes.setFontSizeChartItemValues(_fonts.valueSize);
    _data->voThemes.setFontSizeAxisLabels(_fonts.labelSize);
}

// Names take all that the values beside them leave.
void LegendSeriesItem::fitToOneSize()
{
    // The two rooms are treated as one width. With 175 in all and values 80 wide at the tried
    // size, names get 95. The first size at which names need no smaller font and none is cut wins;
    // failing that, the results for smallestFont stay.
    const int room = _fonts.labelRoom.width() + _fonts.valueRoom.width();
    for (int size = usualSmallest; size >= smallestFont; --size) {
        // Equal bounds ask for exactly this size, so the narrowed value room of the turn before
        // does not decide it.
        fitValues(size, size);
        _fonts.valueRoom.setWidth(_fonts.value.width());
        _fonts.labelRoom.setWidth(std::max(0, room - _fonts.value.width()));
        fitNames(size);
        if (_fonts.labelSize == _fonts.valueSize && !_fonts.cutsNames)
            return;
    }
}

bool LegendSeriesItem::fitValues(int least, int largest)
{
    // The fit aims at the room less the padding, but the answer compares with the whole room: in a
    // room of 70 the aim is 65, and a text of 68 still passes. Without a value text the box is
    // empty, though the size is still recorded.
    const VOChartTheme& theme = _data->voThemes;
    const FittedText value = ChartsUtil::adjustFontSizeToFit(longestValueOf(*_data), _fonts.valueRoom.width() - textPad,
        _fonts.valueRoom.height() - textPad, theme.fontFamilyValueLabels, theme.styleValueLabels, least, largest);
    _fonts.valueSize = value.size;
    _fonts.value = _value ? paddedSizeOf(value) : QSize(0, 0);
    return value.w <= _fonts.valueRoom.width();
}

void LegendSeriesItem::fitNames(int largest)
{
    const VOChartTheme& theme = _data->voThemes;
    // Only what would break or wrap into the text below gets smaller than usual.
    const auto fitName = [&](const QString& name) {
        // Leaves the lower bound to the caller, so that one name can be fitted twice with the same
        // room and largest size.
        const auto fitFrom = [&](int least) {
            return ChartsUtil::getFixedTextFontSizeToFit(name, _fonts.labelRoom.width() - textPad, _fonts.labelRoom.height() - textPad,
                theme.fontFamilyAxisLabels, theme.styleAxisLabels, least, largest, 2);
        };
        // The bound must not exceed the largest size: when fitToOneSize asks for 12, the first try
        // is at 12 as well. A name that wraps or is turned gets a second try from smallestFont.
        const FittedText fit = fitFrom(std::min(usualSmallest, largest));
        return fit.multiline || fit.rotation != 0 ? fitFrom(smallestFont) : fit;
    };
    FittedText label = fitName(longestNameOf(*_data));
    QList<FittedText> fits; // a shorter name may have the longest word
    for (const QString& name : std::as_const(_data->seriesNames)) {
        // Unnamed rows show the prompt, which longestNameOf has already considered.
        if (!name.isEmpty())
            fits.append(fitName(name));
    }
    for (const FittedText& own : std::as_const(fits))
        label.size = std::min(label.size, own.size);
    // The common size must be final before the boxes are scaled to it, hence the second pass over
    // the fits.
    const double fullHeight = _fonts.labelRoom.height() - textPad;
    // Reset here because fitToOneSize fits the names several times. One name that is turned or
    // fills the whole height is enough to set it for all rows.
    _fonts.cutsNames = false;
    for (const FittedText& own : std::as_const(fits)) {
        _fonts.cutsNames |= own.rotation != 0 || (own.multiline && own.h >= fullHeight);
        // A name fitted at 20 and 100 wide is 80 wide at a common size of 16.
        const double shrunk = double(label.size) / own.size;
        label.w = std::max(label.w, own.w * shrunk);
        label.h = std::max(label.h, own.h * shrunk);
    }
    _fonts.labelSize = label.size;
    _fonts.label = _label ? paddedSizeOf(label) : QSize(0, 0);
}

// --- Layout

void LegendSeriesItem::setExtraNameWidth(int width)
{
    // The record still holds the former width, so this resize fits the fonts again. An unchanged
    // width costs nothing.
    if (std::exchange(_extraNameWidth, width) != width)
        resize();
}

int LegendSeriesItem::swatchSize() const
{
    // Half the entry's height up to the limit: 15 in an entry 30 high, 20 from a height of 40 on.
    return isAlone() ? 0 : std::min(largestSwatch, toInteger(height() / 2));
}

void LegendSeriesItem::resize()
{
    CustomSprite::resize();
    if (!isValidSize() || !_swatch)
        return;
    // Must come before the fit, whose shares depend on the arrangement.
    _arrangement = arrangementInHeight();
    if (_fonts.entrySize != QSizeF(width(), height()) || _fonts.extraNameWidth != _extraNameWidth)
        fitFonts();
    // An earlier layout may have shortened the text, so each one starts from the whole name.
    if (_label)
        _label->setText(_data->seriesNames.value(_index));
    setFontLabelSize(_fonts.labelSize);
    setFontValueSize(_fonts.valueSize);
    // Comes after the fonts are set and before arrange, which measures the name as it is then
    // written.
    if (_label && _fonts.cutsNames)
        shortenLabel();

    const Places places = arrange();
    _swatch->place(QRect(places.swatch, QSize(swatchSize(), swatchSize())));
    for (const auto& [text, place] : { std::pair(_label.get(), places.label), std::pair(_value.get(), places.value) }) {
        if (!text)
            continue;
        text->setAlign(place.align);
        text->setVAlign(place.vAlign);
        text->place(place.box);
    }
    // Reads the children's final places, so it has to be last.
    measureContent();
}

// Who types it begins with the whole name.
void LegendSeriesItem::shortenLabel()
{
    TextField& field = *_label->textField();
    // The field needs its fitted box before the name is tried in it. If the whole name does not
    // fit, what the field then shows becomes the label's text.
    _label->setSize(_fonts.label.width(), _fonts.label.height());
    if (!showFitted(field, _label->text(), _label->height(), _fonts.labelSize))
        _label->setText(QString(field.text()));
}

int LegendSeriesItem::ownLabelWidth() const
{
    if (!_label)
        return 0;
    // Const, but it resizes the label: the text must wrap in its full room to be measured. The box
    // set here is temporary, as resize places the label afterwards.
    _label->setSize(_fonts.labelRoom.width(), _fonts.labelRoom.height());
    return _label->textWidth() + textPad;
}

// Entries above or below the chart follow each other in rows, so each label is only as wide as its own name.
LegendSeriesItem::Places LegendSeriesItem::arrange() const
{
    // Texts lean towards the chart in a legend left of it, are centred in a lone entry above or
    // below it, and otherwise start at the left. Beside the chart, label boxes keep the width of
    // the longest name, so the entries line up.
    const QString& position = legendPosition();
    const bool isBeside = position == positionLeft || position == positionRight;
    const bool isCentered = isAlone() && (position == positionTop || position == positionBottom);
    const QString& align = position == positionLeft ? positionRight : isCentered ? positionCenter : positionLeft;
    Places places {
        .label = { { QPoint(), _fonts.label }, align, positionTop },
        .value = { { QPoint(), _fonts.value }, align, isAlone() ? positionMiddle : positionTop },
    };
    if (isAlone()) {
        arrangeAlone(places);
        return places;
    }
    if (!isBeside)
        places.label.box.setWidth(ownLabelWidth());
    if (isStacked(_arrangement))
        arrangeStacked(places);
    else
        arrangeInRow(places);
    return places;
}

// The swatch stands first, but in a legend left of the chart, where it is the nearest to it.
void LegendSeriesItem::arrangeInRow(Places& places) const
{
    // The references alias the boxes in places, so moving them writes the result. With one text
    // alone, the other box is empty and comes second, without a gap.
    const bool isValueFirst = _arrangement == ValueAlone || _arrangement == ValueFirst;
    const bool isSwatchLast = legendPosition() == positionLeft;
    QRect& first = isValueFirst ? places.value.box : places.label.box;
    QRect& second = isValueFirst ? places.label.box : places.value.box;
    const bool fillsHeight = isValueFirst && !isSwatchLast;
    const int rowHeight = fillsHeight ? toInteger(height()) : std::max(first.height(), second.height());
    // May be negative when the texts are wider than the entry. In the limited case the gap then
    // falls to 0; with 3 pixels to spare and a pad of 5 it is 3.
    const int spare = toInteger(width()) - afterSwatch() - first.width() - second.width();
    const bool isLimited = !isValueFirst && legendPosition() == positionRight; // there the names take all that the values leave
    const int gap = second.width() == 0 ? 0 : isLimited ? std::clamp(spare, 0, pad()) : pad();

    first.moveTo(isSwatchLast ? 0 : afterSwatch(), (rowHeight - first.height()) / 2);
    second.moveTo(first.x() + first.width() + gap, (rowHeight - second.height()) / 2);
    places.swatch = { isSwatchLast ? second.x() + second.width() + pad() : 0, (rowHeight - swatchSize()) / 2 };
    places.label.vAlign = places.value.vAlign = u"auto"_s;
}

void LegendSeriesItem::arrangeStacked(Places& places) const
{
    const bool isSwatchLast = legendPosition() == positionLeft;
    QRect& upper = _arrangement == ValueAbove ? places.value.box : places.label.box;
    QRect& lower = _arrangement == ValueAbove ? places.label.box : places.value.box;
    // Both boxes get the wider width and one left edge, so that aligned texts agree. The swatch is
    // centred on the taller box, not on the pair: for heights 30 and 20 a swatch of 20 starts at
    // 5.
    const int textWidth = std::max(upper.width(), lower.width());
    upper = { isSwatchLast ? 0 : afterSwatch(), 0, textWidth, upper.height() };
    lower = { upper.x(), upper.height(), textWidth, lower.height() };
    if (_arrangement == LabelAbove) // also where other names take two lines
        places.label.vAlign = positionBottom;
    places.swatch = { isSwatchLast ? textWidth + pad() : 0, (std::max(upper.height(), lower.height()) - swatchSize()) / 2 };
}

void LegendSeriesItem::arrangeAlone(Places& places) const
{
    // The swatch keeps its default place, as it has no size here. Stacked texts are pressed to
    // their shared edge, the upper one down and the lower one up; texts in a row share one height
    // and are centred in it.
    const bool isValueFirst = _arrangement == ValueAlone || _arrangement == ValueFirst || _arrangement == ValueAbove;
    Text& first = isValueFirst ? places.value : places.label;
    Text& second = isValueFirst ? places.label : places.value;
    if (isStacked(_arrangement)) {
        const int textWidth = std::max(first.box.width(), second.box.width());
        first.box.setWidth(textWidth);
        second.box.setWidth(textWidth);
        second.box.moveTop(first.box.height());
        first.vAlign = positionBottom;
        second.vAlign = positionTop;
        return;
    }
    const int rowHeight = std::max(first.box.height(), second.box.height());
    first.box.setHeight(rowHeight);
    second.box.setHeight(rowHeight);
    second.box.moveLeft(first.box.width() + (second.box.width() > 0 ? pad() : 0));
    first.vAlign = second.vAlign = positionMiddle;
}

void LegendSeriesItem::measureContent()
{
    _contentBounds = _swatch->rectBounds();
    for (const TextFieldSprite* text : { _value.get(), _label.get() }) {
        if (!text)
            continue;
        // Left-aligned text counts up to its last letter plus contentPad, but not beyond its box:
        // 60 in a box of 100 gives 64, and 98 gives 100. Other alignments may reach the right
        // edge, so their whole box counts.
        const bool endsWithText = text->align() == positionLeft;
        const double textWidth = endsWithText ? std::min<double>(text->textWidth() + contentPad, text->width()) : text->width();
        _contentBounds |= QRectF(text->x(), text->y(), textWidth, text->height());
    }
}

} // namespace rillex::charts
