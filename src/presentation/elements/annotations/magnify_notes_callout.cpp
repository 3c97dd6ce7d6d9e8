/*
 * Sizes and draws a text bubble with an optional pointer. A new label is laid out at once in the
 * colours at hand, and laid out again when the theme has loaded. Everything that affects the size
 * passes through layOut, while resize places the text and redraws the shape within the size
 * already set.
 */
#include "presentation/elements/annotations/magnify_notes_callout.h"

#include "custom/events/editor_event.h"
#include "custom/utils/editor_util.h"
#include "presentation/model/document_constants.h"
#include "presentation/slide/slide.h"
#include "presentation/themes/component_theme_loader.h"
#include "presentation/themes/theme_utils.h"

namespace rillex::presentation {

static constexpr int fontSize = 22;
static constexpr int cornerRadius = 20;
static constexpr int padding = 15;
static constexpr int pointerHeight = 10;
static constexpr int pointerWidth = 22;
static constexpr int textAllowance = 4; // not scaled

MagnifyNotesCallout::MagnifyNotesCallout()
{
    _style.setCommonBGColor(0x000000);
    _style.setCommonFontColor(0xffffff);
    _textField = addChild(custom::EditorUtil::createTextField({}, {}, {}, _style));
    layOut();
}

void MagnifyNotesCallout::setOwner(ISlide* slide)
{
    _owner = slide;
}

void MagnifyNotesCallout::setLabel(const QString& label)
{
    _textField->setText(label);
    updateLabel();
}

void MagnifyNotesCallout::setMaxWidth(int width)
{
    if (std::exchange(_maxWidth, width) != width)
        layOut();
}

void MagnifyNotesCallout::setArrowDetails(bool arrowUp, std::optional<int> arrowX)
{
    _arrowUp = arrowUp;
    _arrowX = arrowX;
    // The height includes the pointer's strip in either direction, so turning the arrow needs no
    // new layout.
    resize();
}

// --- The theme

void MagnifyNotesCallout::updateLabel()
{
    layOut();
    if (const QString name = componentThemeName(); !name.isEmpty())
        ComponentThemeLoader::instance().loadThemes({ name }, { this, &MagnifyNotesCallout::takeTheme });
}

QString MagnifyNotesCallout::componentThemeName() const
{
    // Without a slide, a text or a background node there is no name, hence nothing is loaded and
    // the present colours stay.
    if (!_owner || _textField->text().isEmpty() || !_owner->data().child(Constants::STR_NODE_BACKGROUND))
        return {};
    return ThemeUtils::getColorSet(ThemeUtils::getCurrentDocThemeData(), _owner->data()).attribute(u"themeName"_s);
}

// A highlight the other way round
void MagnifyNotesCallout::takeTheme()
{
    // The name is worked out again here, because the slide or its theme may have changed while the
    // load was under way.
    if (const Xml highlight = ComponentThemeLoader::instance().theme(componentThemeName()).child(u"highlight"_s)) {
        _style.setCommonBGColor(toColor(highlight.attribute(u"textColor"_s)));
        _style.setCommonFontColor(toColor(highlight.attribute(u"bgColor"_s)));
    }
    if (const Xml font = ThemeUtils::getCurrentDocThemeData().child(Constants::STR_NODE_TEXT_PROPERTIES).child(u"graphicsHighlight"_s))
        _style.setFontFamily(font.attribute(Constants::STR_ATTRIBUTE_FONT_FAMILY));
    layOut();
}

// --- Its shape

// On a large slide it grows with the texts.
int MagnifyNotesCallout::onSlide(int length) const
{
    const auto* slide = as<Slide>(_owner.get());
    // An owner that isn't a Slide counts with a growth of 1.
    return toInteger(scaled(length) * (slide ? slide->growth() : 1));
}

void MagnifyNotesCallout::layOut()
{
    _style.setFontSize(onSlide(fontSize));
    custom::EditorUtil::applyTextFormat(_textField, _style);
    _textField->setAutoSize(AutoSize::None);
    // The text is first measured on unbroken lines, with the font already applied, to learn
    // whether it fits.
    _textField->setWraps(false);
    const int around = 2 * onSlide(padding);
    const int lineWidth = toInteger(_textField->textWidth() + textAllowance);
    // With a padding of 15 and a limit of 300, text 200 wide gives a field of 204 and a bubble of
    // 234. Text 280 wide would need 314, so it wraps in a field of 270.
    const bool wraps = lineWidth + around > _maxWidth;
    _textField->setWidth(wraps ? _maxWidth - around : lineWidth);
    _textField->setWraps(wraps);
    // Read only after width and wrapping are set, as both decide the number of lines.
    _textField->setHeight(toInteger(_textField->textHeight() + textAllowance));

    const QSizeF former = rectBounds().size();
    // Forced, because a theme may change the colours and leave the size as it was, and they show
    // only once the shape is redrawn.
    setSize(_textField->width() + around, _textField->height() + around + onSlide(pointerHeight), custom::Force::Yes);
    if (rectBounds().size() != former)
        dispatch<custom::EditorEvent>(DIMENSIONS_CHANGE);
}

void MagnifyNotesCallout::resize()
{
    _textField->move(onSlide(padding), onSlide(padding) + (_arrowUp ? onSlide(pointerHeight) : 0));
    graphics().redraw([this](Graphics& g) { drawBubble(g); });
}

void MagnifyNotesCallout::drawBubble(Graphics& g) const
{
    const int radius = onSlide(cornerRadius);
    const int pointer = onSlide(pointerHeight);
    g.beginFill(_style.bgColor);
    // The body leaves a strip free for the pointer, above or below. The strip stays even when no
    // pointer is drawn.
    g.drawRoundRect(0, _arrowUp ? pointer : 0, unscaledWidth, unscaledHeight - pointer, radius);
    if (_arrowX) {
        const int half = onSlide(pointerWidth) / 2;
        // Keeps the pointer off the rounded corners. With a radius of 20 and a half width of 11, a
        // bubble 234 wide allows 31 to 203, so 10 becomes 31 and 220 becomes 203.
        const double x = std::min<double>(std::max(*_arrowX, radius + half), unscaledWidth - radius - half);
        const double base = _arrowUp ? pointer : unscaledHeight - pointer;
        g.moveTo(x, _arrowUp ? 0 : unscaledHeight);
        g.lineTo(x - half, base);
        g.lineTo(x + half, base);
    }
    g.endFill();
}

} // namespace rillex::presentation
