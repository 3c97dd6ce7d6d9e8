/*
 * Answers from one entry of the model's number animations which clip a character gets, how large
 * it is and where it rests. Each character is first sorted as a digit, a separator or anything
 * else, and that kind supplies the names by which its properties, stops and container are looked
 * up. Styling walks through a created clip, tells the parts' roles by their names, and replaces or
 * tints their texts. The object holds only the entry, so every change goes to the clip that is
 * passed in.
 */
#include "diagrams/elements/number_design.h"

#include "diagrams/data/items.h"
#include "diagrams/model/diagram_data_model.h"
#include "diagrams/theme/theme_colors.h"
#include "runtime/display/text_field.h"

namespace rillex::diagrams {

namespace {

// The names for one kind of character: its properties and its stop list in the entry, and the
// beginning of the name that its created clip gets.
struct CharacterKind {
    QString properties;
    QString stop;
    QString clipName;
    QString container; // behind the name of its clip's class
};

bool isSeparator(QChar sign)
{
    return sign == u',' || sign == u'.';
}

const CharacterKind& kindOf(QChar sign)
{
    static const CharacterKind digit { u"numberProperties"_s, u"NumberStop"_s, u"numberMC"_s, u"_number"_s };
    static const CharacterKind separator { u"specialCharProperties"_s, u"SpecialCharStop"_s, u"spclCharMC"_s, u"_SpecialCharacter"_s };
    static const CharacterKind other { u"prefixSuffixProperties"_s, u"PrefixSuffixStop"_s, u"prefixSuffixMC"_s, u"_PrefixSuffix"_s };
    return NumberDesign::isDigit(sign) ? digit : isSeparator(sign) ? separator : other;
}

const QString movieClip = u"movieClip"_s;
const QString shapeColorSupport = u"shapeColorSupport"_s;

// Passes over a null part, so callers can hand on what childNamed found without a check.
void paint(DisplayObject* part, quint32 color)
{
    if (part)
        part->setColorTransform(ColorTransform::solid(color));
}

Ref<TextField> fieldIn(const Xml& box, const QString& text, const TextFormat& format)
{
    const auto field = make<TextField>();
    field->setDefaultFormat(format.with({ .size = box.number(PROP_FONT_SIZE, 12), .align = TextAlign::Center }));
    field->setText(text);
    field->move(box.number(PROP_X), box.number(PROP_Y));
    field->setWidth(box.number(PROP_W));
    field->setHeight(box.number(PROP_H));
    return field;
}

// Fonts differ in how high their digits stand in a line.
void centreDigitsIn(double height, TextField& field)
{
    constexpr double digitHeight = 0.7; // of a font's size, in most fonts

    const double size = field.defaultFormat().size.value_or(0);
    // The baseline goes to (height + digit height) / 2. In a height of 60 with font size 40,
    // digits count as 28 high and the baseline lies at 44, which leaves 16 above and below. The
    // field needs its text before this, as the ascent is read from its first line.
    field.setY((height + digitHeight * size) / 2 - field.lineMetrics(0).ascent - TextField::margin);
}

} // namespace

NumberDesign::NumberDesign(const QString& numberName)
    : _entry(DiagramDataModel::instance().xmlNumberAnimation().childWith(u"numberName"_s, numberName))
{
}

Xml NumberDesign::propertiesOf(QChar sign) const
{
    return _entry.child(kindOf(sign).properties);
}

QString NumberDesign::classOf(QChar sign) const
{
    return propertiesOf(sign).child(movieClip).attribute(PROP_NAME);
}

int NumberDesign::frameCount() const
{
    // At least 1, because NumberText divides by it for the delay between ticks.
    return std::max(1, propertiesOf(u'0').child(movieClip).integer(u"frameCount"_s));
}

QSizeF NumberDesign::sizeOf(QChar sign) const
{
    const Xml clip = propertiesOf(sign).child(movieClip);
    return { clip.number(PROP_W), clip.number(PROP_H) };
}

double NumberDesign::emptySideOf(const Sprite& clip, QChar sign) const
{
    const bool isUnit = !isDigit(sign) && !isSeparator(sign);
    // Measures the text that styleText has put in as the container's first child, so the clip must
    // be styled before. A letter 24 wide in a clip of 40 leaves 8 on each side; a letter wider
    // than its clip gives 0, as do digits, separators and a clip without such a field.
    const auto* container = isUnit ? as<Sprite>(clip.childNamed(classOf(sign) + kindOf(sign).container)) : nullptr;
    const auto* field = container && container->childCount() > 0 ? as<TextField>(container->childAt(0)) : nullptr;
    return field ? std::max(0.0, (sizeOf(sign).width() - field->characterBox(0).width()) / 2) : 0;
}

int NumberDesign::stopFrameOf(QChar sign) const
{
    const QString stops = _entry.child(u"AnimationMotion"_s).child(u"motion"_s).attribute(kindOf(sign).stop);
    // A digit's value is its place in the list, so 7 takes entry 7. Separators and units take
    // entry 0.
    return toInteger(entryOf(stops, isDigit(sign) ? sign.digitValue() : 0));
}

Ref<Clip> NumberDesign::createClip(QChar sign, int index) const
{
    const ArtworkLibrary* library = DiagramDataModel::instance().numberAssets;
    const Ref<Clip> clip = library ? library->createClip(classOf(sign)) : nullptr;
    if (clip)
        clip->setName(u"%1::%2"_s.arg(kindOf(sign).clipName).arg(index));
    return clip;
}

Clip* NumberDesign::playedPartOf(Clip& clip, QChar sign) const
{
    auto* own = isSimple() && isDigit(sign) ? as<Clip>(clip.childNamed(classOf(sign) + u"_numberMC"_s + sign)) : nullptr;
    // Falls back to the whole clip, so the result is never null.
    return own ? own : &clip;
}

DisplayObject* NumberDesign::tintedPartOf(Clip& clip, QChar sign) const
{
    DisplayObject* ground = isDigit(sign) ? playedPartOf(clip, sign)->childNamed(classOf(sign) + kindOf(sign).container + u"Shape"_s) : nullptr;
    return ground ? ground : &clip;
}

void NumberDesign::style(const Sprite& clip, QChar sign, const Xml& textFormat, const Xml& theme) const
{
    if (isDigit(sign))
        styleDigit(clip, sign, textFormat, theme, 0);
    else if (auto* container = as<Sprite>(clip.childNamed(classOf(sign) + kindOf(sign).container)))
        styleText(*container, sign, textFormat, theme);
}

void NumberDesign::styleDigit(const Sprite& clip, QChar sign, const Xml& textFormat, const Xml& theme, int depth) const
{
    const QString prefix = classOf(sign) + kindOf(sign).container;
    for (const Ref<DisplayObject>& child : clip.children()) {
        auto* part = as<Sprite>(child.get());
        if (!part)
            continue;
        // What follows the prefix is the role: with the class "Roll", "Roll_numberMC7" gives "MC7"
        // and "Roll_numberShape" gives "Shape". A name without the prefix gives an empty role.
        const QString role = part->name().section(prefix, 1);
        if (role == u"Shape") {
            if (propertiesOf(sign).child(movieClip).flag(shapeColorSupport))
                paint(part->childNamed(prefix + u"ShapeColor"_s), firstColorOf(textFormat.attribute(PROP_TEXT_COLOR)));
        } else if (auto* digit = isSimple() && role.startsWith("MC"_L1) ? as<Clip>(part) : nullptr) {
            // Of the digits' own clips only the one for this sign shows and is styled. The others
            // are stopped as well as hidden.
            digit->setVisible(role.endsWith(sign));
            if (digit->isVisible())
                styleDigit(*digit, sign, textFormat, theme, depth);
            else
                digit->stop();
        } else if (part->name().contains(prefix)) {
            styleText(*part, sign, textFormat, theme);
        } else if (depth == 0) {
            // A part with a foreign name is taken as a wrapper and opened once. The digit's clip
            // above passes the depth on unchanged, so one wrapper is the limit on each way down.
            styleDigit(*part, sign, textFormat, theme, depth + 1);
        }
    }
}

void NumberDesign::styleText(Sprite& container, QChar sign, const Xml& textFormat, const Xml& theme) const
{
    const Xml box = propertiesOf(sign).child(PROP_TEXT);
    const bool isOnHolder = textFormat.flag(PROP_ON_HOLDER);
    const bool hasOwnGround = isDigit(sign) && propertiesOf(sign).child(movieClip).flag(shapeColorSupport);
    // A digit's ground is painted in the text colour, so for such a digit the entry's own text box
    // decides whether the text needs the inner colour. Everywhere else the text format decides.
    const bool takesInnerColor = hasOwnGround ? box.flag(PROP_ON_HOLDER) : isOnHolder;
    const quint32 color = firstColorOf(textFormat.attribute(takesInnerColor ? u"onHolderColor"_s : PROP_TEXT_COLOR));
    const bool takesColor = !isDigit(sign) || box.flag(u"colorSupport"_s);

    if (!isDigit(sign) || box.flag(u"fontSupport"_s)) {
        // A digit's text comes from its container's name and not from the sign, since a rolling
        // clip holds the texts of other digits too: "Roll_number7" stays a 7 whatever number is
        // shown.
        const QString text = isDigit(sign) ? container.name().section(classOf(sign) + kindOf(sign).container, 1) : QString(sign);
        container.removeChild(container.childAt(0));
        // Goes in at place 0, where emptySideOf and the painting below look for the text.
        const Ref<TextField> field
            = container.addChildAt(fieldIn(box, text, { .family = textFormat.attribute(PROP_TEXT_FONT), .color = takesColor ? color : 0 }), 0);
        if (propertiesOf(u'0').child(movieClip).flag(shapeColorSupport)) // its digits stand on tiles, and all else beside them
            centreDigitsIn(sizeOf(sign).height(), *field);
    }
    if (isDigit(sign) && takesColor) {
        // Without a part of its own for the colour, the first child is painted instead.
        DisplayObject* colored = container.childNamed(container.name() + u"Color"_s);
        paint(colored ? colored : container.childAt(0), color);
        const ThemeList& highlights = isOnHolder ? ThemeLists::onHolderHighlights : ThemeLists::itemHighlights;
        paint(container.childNamed(container.name() + u"HighlightColor"_s), highlights.color(theme, 1));
    }
}

} // namespace rillex::diagrams
