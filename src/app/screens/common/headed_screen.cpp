/*
 * Gives a screen a header with a back button, border lines and an optional note in the middle. A
 * subclass calls createHeader() first, since addContent() puts content below spHeader in the child
 * order, and showNote() relies on that too. resize() then sizes and draws everything, and
 * removeAllItems() forgets the children so that they can be built again.
 */
#include "app/screens/common/headed_screen.h"

#include "app/screens/common/looks/slide_properties_style_model.h"
#include "custom/events/editor_event.h"
#include "custom/events/editor_event_constants.h"
#include "custom/utils/editor_util.h"
#include "custom/view/controls/icon_button_sprite.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/display/text_field.h"
#include "ui/utils/vx.h"

namespace rillex::app {

using namespace custom;

void HeadedScreen::createHeader(const VOComponentStyle& buttonStyle)
{
    spHeader = addChild(make<CustomSprite>(Input::On, Input::On));
    btnBack = spHeader->addChild(EditorUtil::createIconSpriteButton(artwork::create(u"ic_sidepanel_backto"_s), false, buttonStyle, true, false));
    btnBack->setCornerRadius(0);
    btnBack->setToolTip(ui::VX::gtTlp(u"btnBack"_s, u"slidelist"_s));
    btnBack->addEventListener(EditorEventConstants::BUTTON_CLICK, { this, &HeadedScreen::goBack });
    shBorder = addChild(make<CustomShape>());
}

void HeadedScreen::goBack(Event& event)
{
    // The button's own click ends here, and listeners outside get BACK_CLICK_EVENT in its place.
    EditorUtil::stopEventPropagation(event);
    dispatch<EditorEvent>(BACK_CLICK_EVENT);
}

void HeadedScreen::showNote(const QString& text)
{
    // One text field serves all notes: the first call creates it, later ones just change its text.
    if (!_note) {
        VOComponentStyle style = SlidePropertiesStyleModel::instance().style(SlideStyle::voSubListItem);
        style.hAlignText = u"center"_s;
        _note = addContent(EditorUtil::createTextField({}, {}, {}, style));
        _note->setWraps(true);
        _note->setAcceptsPointer(false);
    }
    _note->setText(text);
    placeNote();
}

void HeadedScreen::noteFailure()
{
    showNote(DeviceReading::FAILED_NOTE);
}

void HeadedScreen::placeNote()
{
    // Without a valid size the note waits, as resize() places it again.
    if (!_note || !isValidSize())
        return;
    const int margin = scaled(20);
    // The width comes first, because the text wraps to it and textHeight() depends on the
    // wrapping.
    _note->setWidth(std::max(0.0, unscaledWidth - 2 * margin));
    _note->setHeight(_note->textHeight() + 2 * TextField::margin);
    // Centred in the room below the header: with a height of 648, a header of 48 and a note of 20,
    // y is 338.
    _note->move(margin, toInteger((unscaledHeight + headerHeight() - _note->height()) / 2));
}

void HeadedScreen::resize()
{
    if (!spHeader || !isValidSize())
        return;
    const double width = unscaledWidth;
    const double height = unscaledHeight;
    const int header = headerHeight();
    graphics().redraw([&](Graphics& g) {
        g.beginFill(0xffffff);
        g.drawRect(0, 0, width, height);
        g.endFill();
    });
    spHeader->setSize(width, header);
    spHeader->graphics().redraw([&](Graphics& g) {
        g.beginFill(0xffffff);
        g.drawRect(0, 0, width, header);
        g.endFill();
    });
    btnBack->setSize(scaled(30), header);

    placeNote();

    const int line = hairline();
    shBorder->graphics().redraw([&](Graphics& g) {
        g.beginFill(SlidePropertiesStyleModel::instance().style(SlideStyle::voSlideGallery).borderColor);
        g.drawRect(width - line, 0, line, height);
        // Stops short of the line at the right edge, so that the two don't overlap.
        g.drawRect(0, header - line, width - line, line);
        g.endFill();
    });
}

void HeadedScreen::removeAllItems()
{
    // The pointers don't own the children. Cleared, they make resize() return early and showNote()
    // create a new field.
    DeviceScreen::removeAllItems();
    spHeader = nullptr;
    btnBack = nullptr;
    shBorder = nullptr;
    _note = nullptr;
}

} // namespace rillex::app
