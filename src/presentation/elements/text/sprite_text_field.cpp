/*
 * Draws a title or subtitle from its node, and plays, stops and hides it. setData is the full
 * drawing: it reads text and format, sizes the box, adds icon and border, has the slide redraw its
 * band, and then tells the host. setText and applyMood take shorter ways through the same steps.
 * What is typed but not committed lies in _displayText, and wins over the node until it is reset.
 * The slide is found through the parent, so the layout counts only once the text has been added to
 * its host.
 */
#include "presentation/elements/text/sprite_text_field.h"

#include "presentation/elements/icons/graphic_place_holder.h"
#include "presentation/elements/text/text_border.h"
#include "presentation/layouts/free_room.h"
#include "presentation/layouts/i_slide_layout.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_events_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/moods/doc_moods.h"
#include "presentation/slide/slide.h"
#include "presentation/slide/slide_utils.h"
#include "presentation/themes/theme_utils.h"
#include "runtime/display/stage.h"
#include "runtime/event/property_change_event.h"
#include "runtime/time/tween.h"

namespace rillex::presentation {

static constexpr int mostCharacters = 1000;

SpriteTextField::SpriteTextField(bool multiline) : _field(addChild(createTextFeild(0, 0)))
{
    setAcceptsDoubleClick(true);
    _field->move(paddingLeft(), paddingTop());
    _field->setMaxLength(mostCharacters);
    _field->setWraps(multiline);
    _field->setMultiline(multiline);
    _field->setAutoSize(AutoSize::Left);
    _field->setDefaultFormat({ .family = u"ProximaRegular"_s, .size = 18, .color = 0x3a3a3a, .align = TextAlign::Center });
    listenForEdits();
}

SpriteTextField::~SpriteTextField() = default;

Ref<TextField> SpriteTextField::createTextFeild(double width, double height)
{
    auto field = make<TextField>();
    field->setWidth(width);
    field->setHeight(height);
    field->setWraps(true);
    field->setMultiline(true);
    return field;
}

// The listeners and the fade call back into this object, so they go before the children are
// released. The border and the icon are forgotten afterwards, while _field stays set.
void SpriteTextField::removeAllItems()
{
    _field->removeEventListenersOf(this);
    removeEventListenersOf(this);
    stopTweens(_field);
    setUserResizable(false);
    releaseChildren(this);
    _textBorder = nullptr;
    _placeHolder = nullptr;
}

// --- Its surroundings

Slide* SpriteTextField::slide() const
{
    // Null while the parent is no SlideElement, so each use of the slide is tested first.
    const auto* host = as<SlideElement>(parent());
    return host ? host->owner() : nullptr;
}

LayoutVO* SpriteTextField::layoutItem(const QString& nodeName) const
{
    return slide() && slide()->layout() ? slide()->layout()->getTextElementLayoutObjtect(nodeName) : nullptr;
}

bool SpriteTextField::isTitle() const
{
    return _type == Constants::STR_NODE_TITLE_TEXT;
}

SpriteTextField* SpriteTextField::otherText() const
{
    return slide() ? SlideUtils::getTextBox(*slide(), isTitle() ? Constants::STR_NODE_SUB_TITLE_TEXT : Constants::STR_NODE_TITLE_TEXT) : nullptr;
}

// Goes by the order in the layout's structure: this text must be the first entry, and the second
// must be visible. With fewer than two entries the answer is false.
bool SpriteTextField::isTop() const
{
    const Ref<LayoutStructure> items = slide() && slide()->layout() ? slide()->layout()->structure() : nullptr;
    return items && items->length() > 1 && items->getItemAt(0)->name == _type && items->getItemAt(1)->visible;
}

void SpriteTextField::setX(double x)
{
    Sprite::setX(x);
    announce(u"x"_s, x);
}

void SpriteTextField::setY(double y)
{
    Sprite::setY(y);
    announce(u"y"_s, y);
}

void SpriteTextField::announce(const QString& property, double value)
{
    // The event carries the new value twice, so a listener can't learn from it how far the text
    // has moved.
    dispatch<PropertyChangeEvent>(property, value, value, Bubbles::Yes, Cancelable::Yes);
}

// --- Drawing

void SpriteTextField::setData(const Xml& node)
{
    // A null node is kept too, but then nothing is drawn and the host hears nothing.
    _data = node;
    if (!node)
        return;
    // Keeps this object until the end, even if a listener that is called on the way lets go of it.
    const Ref<SpriteTextField> alive = this;
    const bool takesEdits = JQModel::instance().main().editorInstance(); // nobody else would store them
    _field->setEditable(takesEdits);
    _field->setSelectable(takesEdits);
    const bool isFocused = std::exchange(_isFocused, false); // it has the size of the text at rest, which shows no markers
    const qsizetype selectionBegin = _field->selectionBegin(), selectionEnd = _field->selectionEnd();
    readText();
    applyTextStyle();

    // The box is measured without its border; a new icon takes its height from the box, and then its room from the text.
    removeTextBorders();
    resizeTextFieldOnTextSet();
    drawGraphicPlaceHolder();
    if (_placeHolder)
        resizeTextFieldOnTextSet();
    // A limit such as "40%" is cut to 40 and gives the text a handle; "0%", or a type that the
    // layout doesn't have, gives none.
    const LayoutVO* item = layoutItem(_type);
    setUserResizable(item && toNumber(item->maxHeight.section(u'%', 0, 0)) > 0);
    resize();
    showText(); // its anchors, at the size and the width that it has now
    // The flag was set to false above, so the two differ only if the text had the focus. The
    // markers come back first, because the saved selection was counted with them.
    if (std::exchange(_isFocused, isFocused) != isFocused) {
        showText();
        _field->select(selectionBegin, selectionEnd);
    }
    drawTextBorders();

    if (slide())
        slide()->drawTextBackgrund();
    if (parent())
        parent()->dispatch(Event::Complete);
}

// What a film, an icon or a photo under the text shows can be of any colour.
std::optional<quint32> SpriteTextField::groundOfPicture() const
{
    using namespace Constants;
    // A ground that the design names wins over whatever lies behind the text.
    if (const QString design = slide() ? SlideUtils::groundOfDesign(*slide()) : QString(); !design.isEmpty())
        return toColor(design);
    const Xml data = _data.parent();
    const auto liesUnderText = [&](const QString& kind) {
        const Xml graphic = data.child(kind);
        const bool isShown = graphic && (kind != STR_NODE_BACKGROUND || graphic.attribute(STR_ATTRIBUTE_HAS_IMAGE_BG) == STR_YES);
        // layoutItem gives null without a slide, so the slide is there wherever it is dereferenced
        // below.
        const LayoutVO* place = isShown ? layoutItem(kind) : nullptr;
        return place && liesUnderTexts(*slide(), *place);
    };
    if (ThemeUtils::strengthOfPhoto(data) > 0
        || std::ranges::any_of(QStringList { STR_NODE_BACKGROUND, STR_NODE_ICON, STR_NODE_VIDEO }, liesUnderText))
        return ThemeUtils::groundColorsOf(data).first();
    return {};
}

void SpriteTextField::readText()
{
    _text = _displayText.value_or(_data.text());
    const TextFormat format = getUpdatedTextFormatFromData();
    // The format comes first, because the filters depend on its ink; getUpdatedTextFormatFromData
    // always sets a color, which the dereference needs.
    _field->setFilters(ThemeUtils::getTextFilters(_data, *format.color, groundOfPicture()));
    // This ends in showText, so _text has to be set by now.
    setDefaultTextFormat(format);
}

// The node is left as it is, so the next setData or applyMood shows the node's text again. Typing
// that was not committed is dropped.
void SpriteTextField::setText(const QString& text)
{
    _text = text;
    _displayText.reset();
    showText();
    resizeTextFieldOnTextSet();
}

void SpriteTextField::applyMood(DocMoods&)
{
    // The mood itself is not asked: font and colors are read again through the node. Border and
    // icon are not rebuilt here, as they are in setData.
    readText();
    resizeTextFieldOnTextSet();
    dispatch(DocMoods::MoodsChanged, Bubbles::Yes, Cancelable::Yes);
}

// --- Playing

void SpriteTextField::playBorderAnimation(bool animate)
{
    _field->setAlpha(0);
    if (_textBorder) {
        _textBorder->setVisible(!_text.isEmpty());
        if (!_text.isEmpty())
            _textBorder->playAnimation(animate);
    }
    // The border leads by 0.5 seconds and the fade takes 0.6, so the text is fully there, and its
    // event sent, after 1.1 seconds. Without animation both happen within this call.
    if (animate)
        return fadeIn(borderLeadSeconds);
    stopTweens(_field);
    _field->setAlpha(1);
    tellTextShown();
}

void SpriteTextField::fadeIn(double delay)
{
    // An earlier fade must not go on changing the same alpha. The new one starts from the alpha
    // that the field has, which is why playBorderAnimation sets it to 0 beforehand.
    stopTweens(_field);
    tween(_field, fadeSeconds, { { u"alpha"_s, 1 } }, { .delay = delay, .onComplete = { this, &SpriteTextField::tellTextShown } });
}

void SpriteTextField::tellTextShown()
{
    dispatch(JQEventsConstants::EVENT_TEXT_ANIMATION_COMPLETE, Bubbles::Yes);
}

void SpriteTextField::stopAnimation()
{
    // Jumps to the final look; this method sends no completion event of its own.
    stopTweens(_field);
    _field->setAlpha(1);
    if (_textBorder)
        _textBorder->stopAnimation();
}

void SpriteTextField::playTextBGAnimation(double delay, bool animate)
{
    // The first alpha tells whether there is a band; value(0) gives an empty text, not a failure,
    // where the list is empty.
    if (slide() && !_text.isEmpty() && toNumber(_arrTextBgAlpha.value(0)) > 0)
        slide()->playTextBGAnimation(delay, animate);
}

void SpriteTextField::hideText(bool hide)
{
    _field->setVisible(!hide);
    // An icon keeps the whole sprite visible, and then only the field is hidden.
    setAlpha(hide && !graphicPlaceHolder() ? 0 : 1); // with the border, which would stand around nothing
    if (slide())
        slide()->drawTextBackgrund();
    if (!hide)
        drawTextBorders();
    if (_textBorder)
        _textBorder->setVisible(true);
}

} // namespace rillex::presentation
