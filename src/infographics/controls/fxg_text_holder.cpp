/*
 * Lays an editable field over the artwork for each "text" of the node and styles it from the
 * format stored there. setXmlData() makes the fields, layOutWithFonts() replaces unknown fonts and
 * loads missing ones, and setAll() then sets texts, styles and scales. A text property is written
 * into the node first, and the fields are styled from the node afterwards. Field N belongs to text
 * N throughout, so both lists have to keep their order. Resizing builds on the base class, which
 * notes the new size at the end of its own propertyChanged().
 */
#include "infographics/controls/fxg_text_holder.h"

#include "infographics/loading/font_loader.h"
#include "infographics/model/zavadov_data_model.h"
#include "runtime/display/filter_description.h"
#include "runtime/text/fonts.h"

namespace rillex::infographics {

namespace {

const QString fallbackFont = u"ArchivoNarrow"_s;
const QString fallbackThemeFont = u"ArchivoNarrowBold"_s;

bool isTextProperty(const QString& name)
{
    // The shown size is not in this list, so callers can't read or set it by itself;
    // setTextProperty() sets it along with the chosen size.
    static const QStringList all { PROP_TEXT_ALL_CAPS, PROP_TEXT_ALIGN, PROP_TEXT_COLOR, PROP_TEXT_BOLD, PROP_TEXT_ITALIC, PROP_TEXT_UNDERLINE,
        PROP_TEXT_SIZE, PROP_TEXT_FONT };
    return all.contains(name);
}

QList<Filter> shadowsOf(const Xml& node)
{
    Xml description = Xml::element(u"filters"_s);
    for (const Xml& filters : node.elements(u"filters"_s)) {
        // The node marks an inner shadow by a flag, the description by the element's name. Each
        // shadow is copied first, so that the new name doesn't get into the node.
        for (const Xml& shadow : filters.elements(u"dropShadow"_s))
            description.append(shadow.copy()).setName(shadow.flag(u"inner"_s) ? u"innerShadow"_s : u"dropShadow"_s);
    }
    return filtersFrom(description);
}

} // namespace

FXGTextHolder::FXGTextHolder()
{
    setAcceptsDoubleClick(true);
    addEventListener(PointerEvent::Click, { this, &FXGTextHolder::clicked });
    addEventListener(PointerEvent::DoubleClick, { this, &FXGTextHolder::doubleClicked });
    addEventListener(KeyEvent::Down, { this, &FXGTextHolder::keyPressed });
    addEventListener(FocusEvent::Out, { this, &FXGTextHolder::focusLeft }); // its fields', and its own after Return
}

void FXGTextHolder::setXmlData(const Xml& node)
{
    FXGShape::setXmlData(node);
    if (const QString type = _node.attribute(PROP_TYPE); type == STR_TEXT || isThemeText(type))
        reportDrawn();
    // Stops at the first index that has no text, so a node without texts gets no fields.
    for (int index = 0; textAt(index); ++index)
        addField(index);
    layOutWithFonts(fallbackFont, Refit::Yes);
}

void FXGTextHolder::addField(int index)
{
    TextField* field = addChild(make<TextField>());
    _fields.append(field);
    // A text that is scaled, or that widens its box, stays on one line. Wrapping would break it
    // instead.
    const bool isOneLine = _node.flag(PROP_SCALE_TEXT) || _node.flag(PROP_HAUTOSIZE);
    field->setName(u"txt:%1"_s.arg(index));
    field->setEditable(true);
    field->setMultiline(!isOneLine);
    field->setWraps(!isOneLine);
    // Height goes before width: with both flags set, the field gets AutoSize::Center.
    field->setAutoSize(_node.flag(PROP_VAUTOSIZE) ? AutoSize::Center : _node.flag(PROP_HAUTOSIZE) ? AutoSize::Left : AutoSize::None);
    field->setVisible(bmpThumbnail.isNull());
    field->setFilters(shadowsOf(_node));
    field->setAlpha(opacity());
    field->addEventListener(Event::Change, { this, [this, index](Event&) { textChangeFunction(index); } });
    // The shown size is what styleField() uses, while the chosen size stays beside it. A node that
    // has no shown size yet starts with the chosen one.
    if (Xml format = formatAt(index); format.attribute(PROP_TEXT_SHOWN_SIZE).isEmpty())
        format.setAttribute(PROP_TEXT_SHOWN_SIZE, format.attribute(PROP_TEXT_SIZE));
}

void FXGTextHolder::artworkDrawn()
{
    FXGShape::artworkDrawn();
    for (const Ref<TextField>& field : std::as_const(_fields))
        field->setVisible(true);
    // The fields count as the content, ready as soon as the artwork is. A text holder in nine
    // parts therefore reports after its first layout, when the frame is done too.
    contentDrawn();
}

void FXGTextHolder::setThemeStyle()
{
    const QString name = _node.attribute(PROP_NAME);
    if (!isThemeText(name))
        return FXGShape::setThemeStyle();
    const Xml style = xmlSelectedTheme.child(name);
    if (!style)
        return;
    // The font size is taken twice, so that a theme replaces the size shown for the former style
    // as well as the chosen one.
    static const std::pair<QString, QString> taken[] { { u"fontFamily"_s, PROP_TEXT_FONT }, { u"fontSize"_s, PROP_TEXT_SIZE },
        { u"fontSize"_s, PROP_TEXT_SHOWN_SIZE }, { u"bold"_s, PROP_TEXT_BOLD }, { u"italic"_s, PROP_TEXT_ITALIC },
        { u"textAlign"_s, PROP_TEXT_ALIGN } };
    const QStringList colors = style.attribute(PROP_TEXT_COLOR).split(u',');
    for (int index = 0; index < _fields.size(); ++index) {
        Xml format = formatAt(index);
        for (const auto& [from, to] : taken)
            format.setAttribute(to, style.attribute(from));
        // Texts beyond the list take its last colour: "red,blue" gives three texts red, blue and
        // blue.
        format.setAttribute(PROP_TEXT_COLOR, colors.value(index, colors.last()));
    }
    layOutWithFonts(fallbackThemeFont, Refit::Yes);
}

void FXGTextHolder::reDrawShape()
{
    FXGShape::reDrawShape();
    reDrawText();
}

void FXGTextHolder::reDrawText()
{
    layOutWithFonts(fallbackFont, Refit::No);
}

// --- Changes

void FXGTextHolder::updateText(const QString& text, int index)
{
    // An index without a field, such as -1, gives null here and changes nothing.
    if (!_fields.value(index))
        return;
    _fields[index]->setText(inCaseOf(index, text));
    setTextStyle();
    textChangeFunction(index);
    if (isNineSlice())
        updateShapeToMinWidthHeight();
}

QString FXGTextHolder::getTextProperty(const QString& name, int index) const
{
    return isTextProperty(name) ? formatAt(index).attribute(name) : QString();
}

void FXGTextHolder::setTextProperty(const QString& name, const QString& value, int index)
{
    if (!isTextProperty(name) || !_fields.value(index))
        return;
    formatAt(index).setAttribute(name, value);
    // A newly chosen size starts out as the shown size too, so that a size fitted for the former
    // choice doesn't stay.
    if (name == PROP_TEXT_SIZE)
        formatAt(index).setAttribute(PROP_TEXT_SHOWN_SIZE, value);
    setTextStyle();
    if (name == PROP_TEXT_SIZE || name == PROP_TEXT_ALL_CAPS)
        growWithText(0);
    setScaleProperty();
    // focusOutText() takes no index, so the edited one has to be set before the call.
    _editedIndex = index;
    if (name == PROP_TEXT_ALL_CAPS)
        focusOutText();
}

void FXGTextHolder::propertyChanged(const QString& name)
{
    // The extents and the growth are taken before the base call. That call notes the new size at
    // its end, after which growth() would give 1 and the former extents might be lost.
    QList<QSizeF> extents;
    for (const Ref<TextField>& field : std::as_const(_fields)) {
        extents.append({ field->textWidth(), field->textHeight() });
        field->setAlpha(opacity());
    }
    const QSizeF by = growth();
    FXGShape::propertyChanged(name);
    if (isResize(name)) {
        // The base call skips the fitting for some nodes, so it is done here. The new size has
        // been noted by now, so growth() is 1 and the border is not scaled a second time.
        setScale1();
        setScaleProperty();
        cutToBox();
    }
    if (name == severalProperties && (_node.flag(PROP_HAUTOSIZE) || _node.flag(PROP_VAUTOSIZE)))
        followResize(extents, by);
}

// --- Texts and their fonts

QString FXGTextHolder::inCaseOf(int index, const QString& text) const
{
    return formatAt(index).flag(PROP_TEXT_ALL_CAPS) ? text.toUpper() : text;
}

void FXGTextHolder::layOutWithFonts(const QString& fallback, Refit refit)
{
    QStringList missing;
    for (int index = 0; index < _fields.size(); ++index) {
        Xml format = formatAt(index);
        // The fallback is written into the node itself, so a font that the model doesn't list is
        // gone from the node from then on.
        if (!ZavadovDataModel::instance().arrAllFonts.contains(format.attribute(PROP_TEXT_FONT)))
            format.setAttribute(PROP_TEXT_FONT, fallback);
        // A text without a format asks for no font, and a font that several texts share is loaded
        // once.
        if (const QString font = format.attribute(PROP_TEXT_FONT); format && !fonts::isRegistered(font) && !missing.contains(font))
            missing.append(font);
    }
    // With all fonts at hand the layout is still put off by layoutDelay, so the fields have no
    // text yet when setXmlData() returns.
    if (missing.isEmpty())
        return callLater(layoutDelay, { this, [this, refit] { setAll(refit); } });
    const auto loader = make<FontLoader>();
    // Once fonts had to be loaded, the artwork is fitted as well, even where Refit::No was asked
    // for.
    loader->addEventListener(EVENT_FONT_LOAD_COMPLETE, { this, [this](Event&) { setAll(Refit::Yes); } });
    loader->loadFonts(missing);
}

void FXGTextHolder::setAll(Refit refit)
{
    for (int index = 0; index < _fields.size(); ++index) {
        // The field being edited keeps what is in it. The node may not have that text yet, and
        // setting the stored one would undo the typing.
        if (!_isTextEdit || index != _editedIndex) // somebody types there already
            _fields[index]->setText(inCaseOf(index, formatAt(index).text()));
    }
    // Texts and styles come first, so that the scaling and shrinking below work on fields that
    // have their final text and font.
    setTextStyle();
    if (refit == Refit::Yes)
        setScale1();
    setScaleProperty();
    shrinkIntoBox();
    cutToBox();
}

void FXGTextHolder::setTextStyle()
{
    for (int index = 0; index < _fields.size(); ++index)
        styleField(index);
}

void FXGTextHolder::styleField(int index)
{
    const Xml stored = formatAt(index);
    // A format without a shown size takes the standard one.
    const TextFormat format {
        .family = stored.attribute(PROP_TEXT_FONT),
        .size = numberOf(stored, PROP_TEXT_SHOWN_SIZE, *TextFormat::standard().size),
        .color = toColor(stored.attribute(PROP_TEXT_COLOR)),
        .bold = stored.flag(PROP_TEXT_BOLD),
        .italic = stored.flag(PROP_TEXT_ITALIC),
        .underline = stored.flag(PROP_TEXT_UNDERLINE),
        .align = textAlign(stored.attribute(PROP_TEXT_ALIGN)),
    };
    // The default format is for text entered later, the other for the text already there, so a new
    // text has to be set before its field is styled.
    _fields[index]->setDefaultFormat(format);
    _fields[index]->setFormat(format);
}

} // namespace rillex::infographics
