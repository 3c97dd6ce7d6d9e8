/*
 * Draws a slider's thumb and turns pointer events on it into begin, move and complete events of a
 * drag. Two shapes share the origin and exactly one is visible: the small circle at rest, or the
 * disc with the label while the thumb is hovered, pressed or selected. During a drag it listens on
 * the stage, and the selected flag keeps the disc showing. It does not move itself; it only
 * reports, and its owner sets its place and label.
 */
#include "custom/view/controls/hslider/h_slider_thumb_sprite.h"

#include "custom/events/editor_event.h"
#include "custom/model/editor_style_model.h"
#include "custom/utils/editor_util.h"
#include "runtime/display/stage.h"
#include "runtime/display/text_field.h"

namespace rillex::custom {

HSliderThumbSprite::HSliderThumbSprite() : intRadius(scaled(8)), intExpandRadius(scaled(14))
{
    _voStyle = EditorStyleModel::instance().style(EditorStyle::voSliderThumb);
    _selectable = true;
    intBorder = scaled(2);
    unscaledWidth = unscaledHeight = 2 * intExpandRadius;
}

void HSliderThumbSprite::createButtonItems()
{
    shCircle = addChild(make<CustomShape>());
    shCircle->setSize(2 * intRadius, 2 * intRadius);
    // Shifted by its radius, so that the circle is centred on the origin; the disc below likewise.
    // Both then grow and shrink around the same point.
    shCircle->move(-intRadius, -intRadius);
    spDisc = addChild(make<CustomSprite>());
    spDisc->setSize(2 * intExpandRadius, 2 * intExpandRadius);
    spDisc->move(-intExpandRadius, -intExpandRadius);
    spDisc->setVisible(false);
    textDisplay = spDisc->addChild(EditorUtil::createTextField(_label, {}, {}, _voStyle));
    textDisplay->setHeight(scaled(16));
}

void HSliderThumbSprite::updateData()
{
    // The label may be set before the children exist; createButtonItems then takes it from _label.
    if (textDisplay)
        textDisplay->setText(_label);
    ButtonBaseSprite::updateData();
}

void HSliderThumbSprite::resizeChildren()
{
    ButtonBaseSprite::resizeChildren();
    if (!textDisplay)
        return;
    const double textWidth = std::ceil(textDisplay->textWidth() + 2 * TextField::margin); // long numbers reach over the disc
    textDisplay->setWidth(std::max(spDisc->width(), textWidth));
    // A text wider than the disc gets a negative x and sticks out evenly: 40 on a disc of 28
    // starts at -6.
    textDisplay->move((spDisc->width() - textDisplay->width()) * 0.5, EditorUtil::getCenteredTextY(*textDisplay, spDisc->height()));
}

void HSliderThumbSprite::doUserInteraction()
{
    ButtonBaseSprite::doUserInteraction();
    if (!spDisc)
        return;
    spDisc->setVisible(isGrown());
    shCircle->setVisible(!isGrown());
}

// Only what is seen takes the pointer.
void HSliderThumbSprite::drawBG()
{
    if (!spDisc || !isValidSize())
        return;
    // The circle needs no state colours, as it is hidden in every state but rest.
    shCircle->graphics().redraw([this](Graphics& g) {
        g.beginFill(_voStyle.bgColor);
        g.drawCircle(intRadius, intRadius, intRadius);
        g.beginFill(_voStyle.borderColor);
        g.drawFrame(0, 0, 2 * intRadius, 2 * intRadius, intBorder, CornerRadii::all(intRadius));
        g.endFill();
    });
    // A drag counts as pressed even when the pointer has left the thumb, because _selected stays
    // set until the release.
    const ControlState state = _isMouseDown || _selected ? ControlState::MouseDown : voState().shown();
    spDisc->graphics().redraw([this, state](Graphics& g) {
        g.beginFill(_voStyle.bgColorIn(state));
        g.drawCircle(intExpandRadius, intExpandRadius, intExpandRadius);
        g.endFill();
    });
}

// --- The drag

void HSliderThumbSprite::addMouseReleaseEvents()
{
    // Remembered so that the listeners are later taken off the same stage, even if the thumb has
    // left it by then. The weak reference does not keep the stage alive.
    _dragStage = stage();
    EditorUtil::addMouseReleaseEvents(stage(), { this, &HSliderThumbSprite::mouseUpHandler });
    EditorUtil::addMouseMoveEvent(stage(), { this, &HSliderThumbSprite::mouseMoveHandler });
}

void HSliderThumbSprite::removeMouseReleaseEvents()
{
    EditorUtil::removeMouseReleaseEvents(_dragStage.get(), { this, &HSliderThumbSprite::mouseUpHandler });
    EditorUtil::removeMouseMoveEvent(_dragStage.get(), { this, &HSliderThumbSprite::mouseMoveHandler });
    _dragStage = nullptr;
}

void HSliderThumbSprite::mouseDownHandler(Event& event)
{
    ButtonBaseSprite::mouseDownHandler(event);
    // Set before the event goes out, so that listeners already find the thumb in its dragging
    // state.
    setSelected(true); // it stays grown wherever the pointer goes
    dispatch<EditorEvent>(THUMB_DRAG_BEGIN);
}

void HSliderThumbSprite::mouseMoveHandler(PointerEvent& event)
{
    EditorUtil::stopEventPropagation(event);
    dispatch<EditorEvent>(THUMB_DRAGGING);
    // Asked for after the dispatch, so that the update can show what the listeners changed.
    event.requestUpdate();
}

void HSliderThumbSprite::mouseUpHandler(Event& event)
{
    ButtonBaseSprite::mouseUpHandler(event);
    // Ends the selection that mouseDownHandler began. Without it the disc would stay open after
    // the release.
    setSelected(false);
    dispatch<EditorEvent>(THUMB_DRAG_COMPLETE);
}

void HSliderThumbSprite::removeAllItems()
{
    ButtonBaseSprite::removeAllItems();
    // The other methods test spDisc or textDisplay for null, so the references must go together
    // with the children.
    shCircle = nullptr;
    spDisc = nullptr;
    textDisplay = nullptr;
}

} // namespace rillex::custom
