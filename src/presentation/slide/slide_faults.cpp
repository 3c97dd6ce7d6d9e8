/*
 * Checks a slide's XML against what a slide can show, and tells its author what is left out,
 * replaced or laid over something else. tellOfFaults() goes through the children in order,
 * remembers the names and the latest graphic, and hands each element to tellOfElement(), which
 * looks at its attributes, colours and values. The allowed values stand in one table, so a new
 * rule is usually a new row there. isTooMuch() works apart from this: it weighs an element,
 * together with its earlier siblings, against a budget of letters.
 */
#include "presentation/slide/slide_faults.h"

#include "grid/model/grid_constants.h"
#include "presentation/elements/text/sprite_text_field.h"
#include "presentation/model/constants.h"
#include "presentation/model/document_constants.h"
#include "presentation/slide/attribute_names.h"
#include "runtime/object/budget.h"
#include "runtime/xml/author_log.h"
#include "runtime/xml/xml_walk.h"

namespace rillex::presentation {

using namespace Constants;

namespace {

// What stands in a slide besides its texts and background, and would lie on another one
const QSet<QString>& graphicNames()
{
    static const QSet<QString> names { STR_NODE_VIDEO, STR_NODE_IMAGESTACK, STR_NODE_TEXTSTACK, STR_NODE_DIAGRAM, STR_NODE_CHART, STR_NODE_TABLE,
        STR_NODE_GANTT };
    return names;
}

// What a slide keeps besides its elements
bool isKnown(const QString& name)
{
    // Names that make a host are known through makesHost(), so these are only the ones that don't.
    // A new kind of child has to enter one of the sets, or its author is told that it doesn't
    // exist.
    static const QSet<QString> names { STR_NODE_ANNOTATIONS, STR_NODE_PLACEHOLDER, STR_NODE_FILTERS, STR_NODE_BORDERS, u"index"_s, u"note"_s };
    return makesHost(name) || names.contains(name);
}

// Both ends belong to the range.
struct Numbers {
    double least;
    double most;
};

// One rule: the attribute of any of these elements has to be one of the words or lie within the
// numbers. With both given, either will do, so scale options may be "none" as well as 3.
struct WrittenValue {
    QStringList elements;
    QString attribute;
    QStringList words;
    std::optional<Numbers> numbers; // that it may be besides the words
    QString otherwise; // what takes the place of any other, where that can be said in a word
    // Concerns the words alone: "Bold" passes as a font style, while "Left" doesn't pass as an
    // alignment.
    Qt::CaseSensitivity letters = Qt::CaseSensitive;
    // The value is then split at its commas and each part has to be in range: with 0 to 1, "0.5,2"
    // fails because of the 2.
    bool isList = false;
};

const QList<WrittenValue>& writtenValues()
{
    static const QStringList texts { STR_NODE_TITLE_TEXT, STR_NODE_SUB_TITLE_TEXT };
    static const QStringList fontStyles { u"regular"_s, u"normal"_s, u"bold"_s, u"italic"_s, u"bolditalic"_s };
    static const QStringList sides { STR_ATTRIBUTE_TEXT_ALIGN_LEFT, STR_ATTRIBUTE_TEXT_ALIGN_CENTER, STR_ATTRIBUTE_TEXT_ALIGN_RIGHT };
    static const Numbers fontSizes { 1, SpriteTextField::largestFontSize };
    static const Numbers cellFontSizes { grid::GridConstants::MINIMUM_CELL_FONT_SIZE, grid::GridConstants::MAXIMUM_CELL_FONT_SIZE };
    // Fields left out at the end of a row keep their defaults, a case-sensitive comparison and a
    // single value. An empty replacement means that the message names none.
    static const QList<WrittenValue> values {
        { texts, STR_ATTRIBUTE_FONT_SIZE, {}, fontSizes, {} },
        { texts, STR_ATTRIBUTE_FONT_STYLE, fontStyles, {}, u"\"regular\""_s, Qt::CaseInsensitive },
        { texts, STR_ATTRIBUTE_HIGHLIGHT_FONT_STYLE, fontStyles, {}, u"\"regular\""_s, Qt::CaseInsensitive },
        { texts, STR_ATTRIBUTE_TEXT_ALIGN, sides, {}, u"\"left\""_s },
        { { STR_NODE_BACKGROUND }, STR_ATTRIBUTE_HAS_IMAGE_BG, { STR_YES, STR_NO }, {}, u"\"no\""_s },
        { { STR_NODE_BACKGROUND }, STR_ATTRIBUTE_BG_STYLE_INDEX, {}, Numbers { 0, 5 }, u"0"_s },
        { { STR_NODE_BACKGROUND }, STR_ATTRIBUTE_TEXT_BG_ALPHA, {}, Numbers { 0, 1 }, {}, Qt::CaseSensitive, true },
        { { STR_NODE_IMAGE }, STR_ATTRIBUTE_SCALE_OPTIONS,
            { u"none"_s, u"fitWithAspectRatio"_s, STR_ATTRIBUTE_SCALE_WIDTH_HEIGHT, STR_ATTRIBUTE_SCALE_WIDTH, STR_ATTRIBUTE_SCALE_HEIGHT },
            Numbers { -1, 6 }, u"0"_s },
        { { u"charts"_s }, u"rangeType"_s, { u"nearby"_s, u"custom"_s }, {}, u"nothing"_s },
        { { u"charts"_s }, u"valueShowFormat"_s, { u"none"_s, u"F"_s, u"L"_s, u"F,L"_s }, {}, u"nothing"_s },
        { { u"chart"_s }, u"highlight"_s, { u"true"_s, u"false"_s }, {}, u"\"false\""_s },
        { { u"item"_s }, u"isMileStone"_s, { u"1"_s, u"0"_s }, {}, u"\"0\""_s },
        { { u"item"_s }, u"completePercentage"_s, {}, Numbers { 0, 100 }, {} },
        { { STR_NODE_GANTT }, u"columnSectionType"_s, { u"0"_s, u"1"_s, u"2"_s, u"3"_s }, {}, u"0"_s },
        { { u"column"_s }, u"per"_s, {}, Numbers { 1, 100 }, {} },
        { { u"font"_s }, u"s"_s, {}, cellFontSizes, {} },
        { { u"format"_s }, u"halign"_s, { u"left"_s, u"center"_s, u"right"_s }, {}, u"\"center\""_s },
        { { u"format"_s }, u"valign"_s, { u"top"_s, u"middle"_s, u"bottom"_s }, {}, u"\"middle\""_s },
    };
    return values;
}

// Reports at most one fault for each matching row. A missing or empty attribute passes in silence,
// just as a row for other elements does.
void tellOfValues(const Xml& element)
{
    const QString name = element.localName();
    for (const WrittenValue& value : writtenValues()) {
        const QString written = value.elements.contains(name) ? element.attribute(value.attribute) : QString();
        if (written.isEmpty() || value.words.contains(written, value.letters))
            continue;
        // May run only when the row has numbers, which the condition below tests first. Text that
        // isn't a number becomes NaN, fails both comparisons and so counts as out of range.
        const auto isInRange
            = [&value](const QString& number) { return toNumber(number) >= value.numbers->least && toNumber(number) <= value.numbers->most; };
        if (value.numbers && std::ranges::all_of(value.isList ? written.split(u',') : QStringList(written), isInRange))
            continue;
        // A row with numbers speaks only of these, even if it has words too. A halign of "justify"
        // is told as: the halign "justify" is none of "left", "center", "right"; "center" takes
        // its place.
        const QString expected = value.numbers ? u"no number from %1 to %2"_s.arg(value.numbers->least).arg(value.numbers->most)
                                               : u"none of \"%1\""_s.arg(value.words.join(u"\", \""_s));
        const QString rest = value.otherwise.isEmpty() ? QString() : u"; %1 takes its place"_s.arg(value.otherwise);
        tellAuthor(element, u"the %1 \"%2\" is %3"_s.arg(value.attribute, written, expected) + rest);
    }
}

// Takes in each attribute whose name ends in "color", in upper or lower case, and reports the bad
// entries of a comma list one by one. A leading # is read as 0x, so "#2263B8" and "0x2263B8" are
// both colours.
void tellOfColors(const Xml& element)
{
    for (const auto& [name, value] : element.attributes()) {
        for (const QString& color : name.endsWith(u"color", Qt::CaseInsensitive) ? value.split(u',') : QStringList()) {
            if (std::isnan(toNumber(QString(color).replace(u'#', u"0x"_s))))
                tellAuthorOfReplacement(element, u"the %1 \"%2\" is no colour such as \"0x2263B8\""_s.arg(name, color), u"0x000000"_s);
        }
    }
}

void tellOfPicture(const Xml& background)
{
    const Xml image = background.child(STR_NODE_IMAGE);
    // The path and hasImageBg have to agree. A path together with hasImageBg="no" is left alone,
    // as the author has then said that the image isn't to be shown.
    const bool hasPath = !image.attribute(STR_ATTRIBUTE_PATH).isEmpty();
    if (hasPath && !background.hasAttribute(STR_ATTRIBUTE_HAS_IMAGE_BG))
        tellAuthor(background, u"the background's image is shown only with hasImageBg=\"yes\""_s);
    else if (!hasPath && background.attribute(STR_ATTRIBUTE_HAS_IMAGE_BG) == STR_YES)
        tellAuthorOfReplacement(background, u"the background needs an <image> with a path"_s, {});
}

void tellOfElement(const Xml& element)
{
    const QString name = element.localName();
    if (name == STR_NODE_BACKGROUND)
        tellOfPicture(element);
    else if (name == STR_NODE_ICON && element.attribute(STR_ATTRIBUTE_PATH).isEmpty())
        tellAuthorOfReplacement(element, u"<icon> needs a path"_s, {});
    else if ((name == STR_NODE_TITLE_TEXT || name == STR_NODE_SUB_TITLE_TEXT) && element.hasElements())
        tellAuthor(element, u"<%1> shows the words of its <%2> like the others"_s.arg(name, element.elements().first().localName()));
    tellOfUnknownAttributes(element);
    tellOfColors(element);
    tellOfValues(element);
    // Many rows of the table concern nested elements, such as column, font or format, so the
    // values are checked all the way down. Colours and unknown attributes are checked here on the
    // element alone.
    std::ranges::for_each(element.descendants(), tellOfValues);
}

} // namespace

bool makesHost(const QString& name)
{
    static const QSet<QString> others { STR_NODE_BACKGROUND, STR_NODE_HEADER, STR_NODE_FOOTER, STR_NODE_ICON, STR_NODE_TITLE_TEXT,
        STR_NODE_SUB_TITLE_TEXT, STR_NODE_ZAVADOV, STR_NODE_CANVAS, STR_NODE_MAP };
    return others.contains(name) || graphicNames().contains(name);
}

// Each letter of a text that isn't short is laid out and painted by itself.
static qint64 lettersOf(const QString& text)
{
    constexpr int shortText = 100;
    constexpr int lettersOfGlyph = 8;
    // The weight jumps at the limit: 100 letters count as 100, but 101 count as 808.
    return text.size() > shortText ? lettersOfGlyph * text.size() : text.size();
}

// A table passes over the rows and columns that it has no place for, however much their cells hold.
static bool hasNoPlace(const Xml& cell)
{
    using namespace grid::GridConstants;
    return cell.integer(ATTRIBUTE_ROW_INDEX) >= intMaxRowColumnCount || cell.integer(ATTRIBUTE_COLUMN_INDEX) >= intMaxRowColumnCount;
}

// What it takes to read and show an element, counted no further than the most.
static qint64 lettersOf(const Xml& element, qint64 most)
{
    constexpr int lettersOfNode = 20; // as many as take the time of a node
    // Stays null for other elements, which turns off the skipping of cells in the loop.
    const Xml cells = element.localName() == STR_NODE_TABLE ? element.child(grid::GridConstants::NODE_CELLS) : Xml();
    qint64 letters = 0;
    for (XmlNode* node = element.node(); node && letters <= most;) {
        letters += lettersOfNode;
        // Such a cell still costs its 20 letters, so that millions of them add up, but the walk
        // goes on behind it without counting what it holds.
        if (cells && node->parent == cells.node() && hasNoPlace(Xml(node))) {
            node = nextAfter(node, element.node());
            continue;
        }
        letters += node->kind == XmlNode::Kind::Element ? 0 : lettersOf(node->content);
        // An attribute weighs as much as a node plus its value: one with a value of 5 letters adds
        // 25.
        for (const XmlAttribute& attribute : std::as_const(node->attributes))
            letters += lettersOfNode + attribute.value.size();
        node = nextInDocument(node, element.node());
    }
    return letters;
}

// Starts a fresh budget on each call and spends it on the slide's children from the first up to
// this element. The answer therefore depends on the order: the same element may fit at the front
// and be too much behind a large one.
bool isTooMuch(const Xml& element)
{
    const Xml slide = element.parent();
    Budget letters(Charge::SlideLetters);
    for (int i = 0; i < slide.childCount(); ++i) {
        const Xml other = slide.childAt(i);
        // The count gets only what is left as its limit, so a huge element isn't walked to its end
        // just to learn that it doesn't fit.
        const bool fits = letters.spend(lettersOf(other, letters.left()));
        if (other == element)
            return !fits;
    }
    return false;
}

void tellOfFaults(const Xml& slide)
{
    QSet<QString> names;
    QString graphic;
    tellOfUnknownAttributes(slide);
    for (const Xml& node : slide.children()) {
        if (!node.isElement()) {
            if (!node.text().trimmed().isEmpty())
                tellAuthorOfReplacement(slide, u"words need an element, such as <titletext>"_s, {});
            continue;
        }
        const QString name = node.localName();
        // The first match decides, so a second <chart> is told as a repetition and not as lying on
        // the first.
        if (!isKnown(name))
            tellAuthorOfReplacement(node, u"there is no element <%1>"_s.arg(name), {});
        else if (names.contains(name))
            tellAuthor(node, u"only its first <%1> is shown"_s.arg(name));
        else if (graphicNames().contains(name) && !graphic.isEmpty())
            tellAuthor(node, u"<%1> and <%2> lie on one another, since a slide has one place for a graphic"_s.arg(graphic, name));
        names.insert(name);
        // Holds the latest graphic: with a video, a chart and a table, the chart is reported
        // against the video and the table against the chart.
        if (graphicNames().contains(name))
            graphic = name;
        tellOfElement(node);
    }
}

} // namespace rillex::presentation
