/*
 * Fills a diagram's texts, keeps their font sizes and shows them in capitals. A text's type leads
 * to its kind, and that to the metadata attribute for its size, which texts of one font group
 * share. Sizes go round in a circle: getGroupFontSize() gives the size to start from,
 * getFontSize() shrinks the field's font from its present size until the text fits, and
 * storeFittedFontSize() records the result without losing the starting size.
 */
#include "diagrams/data/texts.h"

#include "diagrams/data/items.h"
#include "diagrams/model/diagram_data_model.h"
#include "runtime/display/text_field.h"
#include "runtime/object/written_number.h"
#include "runtime/text/fitting_size.h"

namespace rillex::diagrams::DiagramUtils {

namespace {

struct TextKind {
    QString elementKind;
    QString sizeAttribute;
    double size = 0;
};

TextKind textKindOf(const Xml& item)
{
    // A kind without a size attribute has no place in the metadata, so storeFittedFontSize() skips
    // it. A type that is not listed gets empty names and the size 0.
    static const QHash<QString, TextKind> kinds {
        { STR_TITLE, { u"titletext"_s, PROP_TITLE_FONT_SIZE, 30 } },
        { STR_SUB_TITLE, { u"subtitletext"_s, PROP_SUBTITLE_FONT_SIZE, 24 } },
        { STR_BODY, { u"graphicsBody"_s, PROP_BODY_FONT_SIZE, 28 } },
        { STR_NUMBER, { u"number"_s, PROP_NUMBER_FONT_SIZE, 30 } },
        { STR_HIGHLIGHT, { u"graphicsHighlight"_s, {}, 30 } },
        { STR_PLACEHOLDER_TEXT, { u"graphicsPlaceholderText"_s, PROP_PLACEHOLDER_TEXT_FONT_SIZE, 24 } },
        { STR_SECONDARY_TEXT, { u"graphicsSecondaryBody"_s, PROP_SECONDARY_BODY_FONT_SIZE, 22 } },
        { STR_TEXT, { {}, {}, 24 } },
    };
    return kinds.value(item.attribute(PROP_TYPE));
}

} // namespace

Xml getUpdatedMetaData(const Xml& diagramData, const QString& category, const QStringList& texts)
{
    qsizetype next = 0;
    for (Xml item : metadataOf(diagramData).elements(u"text"_s)) {
        const QString type = item.attribute(PROP_TYPE);
        const bool isOff = item.attribute(PROP_PRIMARY_TYPE) == u"false" || item.attribute(PROP_SECONDARY_TYPE) == u"false";
        if (isOff || type == STR_HIGHLIGHT || (category == STR_NUMBERS && type != STR_NUMBER))
            continue;
        // Only items that got this far use up a text. An empty text, or a number that is not above
        // 0, still takes its turn but leaves the item as it was, and so does a list that is too
        // short.
        const QString given = texts.value(next++);
        const QString text = type == STR_NUMBER ? readWrittenNumber(given).number : given;
        if (type == STR_NUMBER ? toNumber(text) > 0 : !text.isEmpty())
            item.setAttribute(PROP_TEXT, text);
    }
    return metadataOf(diagramData);
}

QString getTextType(const Xml& item)
{
    static const QStringList shapes { u"percentage"_s, STR_SHAPE, STR_IMAGEHOLDER, STR_ICONHOLDER, STR_TEXTHOLDER, STR_MULTIPLEHOLDER, STR_GRID };
    if (const QString kind = textKindOf(item).elementKind; !kind.isEmpty())
        return kind;
    if (isCustomImage(item))
        return u"customImagePlaceholder"_s;
    const QString type = item.attribute(PROP_TYPE);
    return shapes.contains(type) ? u"shapes"_s : type == STR_ICONS ? u"icons"_s : QString();
}

int getMaxChars(const Xml& item)
{
    const QString maxChars = u"maxChars"_s;
    const Xml ofType = DiagramDataModel::instance().xmlDiagramTextCharCount.child(item.attribute(PROP_TYPE));
    // The item's own limit goes before that of its type, and a negative one counts as 0, which is
    // no limit.
    return std::max(0, item.integer(maxChars, ofType.integer(maxChars)));
}

// --- Sizes

QString getFontSizeGroupId(const Xml& item)
{
    const QString attribute = textKindOf(item).sizeAttribute;
    const double group = item.number(PROP_FONT_GROUP_ID);
    return attribute.isEmpty() || group == 0 ? attribute : attribute + toText(group);
}

double getDefaultFontSize(const Xml& item)
{
    return item.number(PROP_FONT_SIZE, textKindOf(item).size);
}

static const QString fittedMark = u"Fitted"_s; // as in "bodyFontSize2Fitted"
static const QString givenMark = u"Given"_s;

double getGroupFontSize(const Xml& metadata, const Xml& item)
{
    const QString group = getFontSizeGroupId(item);
    // With 28 given and 18 fitted, the size and its "Fitted" mark both say 18, so the answer is
    // 28. Once somebody chooses 20, the two differ and 20 counts. Where nothing is stored both are
    // empty, and the default size is used.
    const bool isFitted = metadata.attribute(group) == metadata.attribute(group + fittedMark);
    return metadata.number(isFitted ? group + givenMark : group, getDefaultFontSize(item));
}

void storeFittedFontSize(Xml metadata, const Xml& item, double size)
{
    const QString group = getFontSizeGroupId(item);
    if (group.isEmpty())
        return;
    // The given size has to be written first, because it is worked out from the two attributes
    // that are overwritten next.
    metadata.setAttribute(group + givenMark, getGroupFontSize(metadata, item));
    metadata.setAttribute(group + fittedMark, size);
    metadata.setAttribute(group, size);
}

double getFontSize(TextField& field, double width, double height, const QString& type, double room)
{
    constexpr double smallestWhole = 9;

    const double given = field.format().size.value_or(field.defaultFormat().size.value_or(smallestFontSize));
    if (given < smallestFontSize)
        return smallestFontSize;
    // The inner std::max() keeps the upper bound from falling below the lower one, which
    // std::clamp() does not allow. A box 50 wide and 90 high gives 90, so a given size of 120 is
    // tried from 90 on.
    const double most
        = std::ceil(std::clamp(4 * width, smallestFontSize, std::max(height, smallestFontSize))); // no letter is narrower than a quarter
    const auto showAt = [&](double size) {
        field.setFormat({ .size = size });
        field.setDefaultFormat({ .size = size });
    };
    const auto isAcross = [&] { return field.textWidth() <= width - room; };
    const auto isWhole = [&] { return !field.breaksWord() && (type != STR_NUMBER || isAcross()); };
    const auto isInside = [&] { return field.textHeight() <= height - room && (type != STR_HIGHLIGHT || isAcross()); };
    // Down to 12 the text must fit the box and stay whole. From 12 on its height no longer
    // matters, and only a broken word or a number that is too wide makes the font smaller still.
    const double size = fittingSize(std::min(given, most), smallestWhole, [&](double tried) {
        showAt(tried);
        return (tried <= smallestFontSize || isInside()) && isWhole();
    });
    // The field still has the size that was tried last, which need not be the one that was found.
    showAt(size);
    return size;
}

int getUpdatedTextSize(double size, double baseSize, SizeStep step)
{
    constexpr int smallest = 22;
    const int percent = gtCurrentFontSizePercent(size, baseSize);
    if (step == SizeStep::Larger && percent > 250)
        return std::max(toInteger(size), smallest);
    // Size 24 on a base of 30 is 80 percent: a step up gives 90 percent, which is 27, and a step
    // down 70 percent, which is 21 and is raised to 22.
    const int stepped = step == SizeStep::Larger ? percent + 10 : percent > 40 ? percent - 10 : 30;
    return std::max(toInteger(stepped * baseSize / 100), smallest);
}

int gtCurrentFontSizePercent(double size, double baseSize)
{
    return toInteger(size * 100 / baseSize);
}

// --- Capitals

QString inCapitals(const QString& text)
{
    QString capitals = text;
    // Each character is changed on its own because QString::toUpper() can lengthen a text, as "ß"
    // becomes "SS". Places in the capitals would then no longer be places in the stored text.
    for (QChar& letter : capitals)
        letter = letter.toUpper();
    return capitals;
}

QString getUpdatedTextOnCaps(TextField& field, const QString& stored)
{
    const QString shown = field.text();
    const QString former = inCapitals(stored);
    qsizetype head = std::mismatch(shown.cbegin(), shown.cend(), former.cbegin(), former.cend()).first - shown.cbegin();
    qsizetype tail = std::mismatch(shown.crbegin(), shown.crend(), former.crbegin(), former.crend()).first - shown.crbegin();
    // Among equal letters only the caret tells which one came or went.
    if (const qsizetype kept = std::min(shown.size(), former.size()); head + tail > kept) {
        // Take "aAb", shown as "AAB", after one A was deleted: "AB" matches with a head of 1 and a
        // tail of 2, which overlap. With the caret at 0 the tail stays 2 and "Ab" is stored; with
        // the caret at 1 the tail becomes 1 and the result is "ab".
        tail = std::clamp(shown.size() - field.caret(), kept - head, tail);
        head = kept - tail;
    }
    const QString typed = shown.sliced(head, shown.size() - head - tail);
    if (const QString capitals = inCapitals(typed); capitals != typed) {
        // The capitals are as long as what was typed, so the caret's place is still right after
        // the replacement.
        const qsizetype caret = field.caret();
        field.replaceText(head, head + typed.size(), capitals);
        field.select(caret, caret);
    }
    return stored.left(head) + typed + stored.right(tail);
}

} // namespace rillex::diagrams::DiagramUtils
