/*
 * Keeps a magnifier's glass, rings, handle and notes in step with its node, its phase and the
 * slide's size. New data and changes of state lead to refresh, which decides what shows and calls
 * resize; that ends in setGlass, which lays out the parts from one rectangle. The entrance goes
 * from Growing to ShowingNotes, if there are comments, and then to Resting. It is driven by two
 * sets of tweens, one on this object and one on the notes, so ending it means stopping both.
 * _glass is the rectangle as drawn now, _voMagnify the place and size at rest.
 */
#include "presentation/elements/annotations/vx_magnifier.h"

#include "custom/events/editor_event.h"
#include "custom/events/editor_event_constants.h"
#include "custom/model/editor_style_model.h"
#include "presentation/elements/annotations/magnify_icon_button.h"
#include "presentation/elements/annotations/magnify_notes_callout.h"
#include "presentation/layouts/free_room.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/time/tween.h"

#include <numbers>

namespace rillex::presentation {

using custom::EditorEvent;
using custom::Input;

static constexpr int handleSize = 32;
static constexpr double handleOnRim = 0.6; // how far across the handle a round glass's rim passes
static constexpr int ringWidth = 2;
static constexpr double outerRingAlpha = 0.8;
static constexpr int smallestGlass = 100;
static constexpr int notesEdgeGap = 5;
static constexpr int notesGlassGap = 1;
static constexpr double notesShareOfWidth = 0.3;
static constexpr int notesTravel = 25;
static constexpr double growSeconds = 0.6;
static constexpr double notesSeconds = 0.4;

VXMagnifier::VXMagnifier()
    : CustomSprite(Input::Off, Input::On),
      _editable(JQModel::instance().main().editorInstance()),
      _notes(addChild(make<MagnifyNotesCallout>())),
      _lens(addChild(make<custom::CustomShape>())),
      _frame(addChild(make<CustomSprite>(Input::On, Input::On))),
      _handle(_frame->addChild(make<MagnifyIconButton>()))
{
    // Has to come before the first setDataProvider, which takes it as the least size.
    _voMagnify.intMinSize = scaled(smallestGlass);
    _notes->setVisible(false);
    _notes->addEventListener(MagnifyNotesCallout::DIMENSIONS_CHANGE, { this, &VXMagnifier::placeNotes });
    _frame->setName(MAGNIFY_EDITOR);
    _frame->addEventListener(PointerEvent::Down, { this, &VXMagnifier::beginMove });
    _handle->setName(MAGNIFY_RESIZER);
    _handle->setSize(scaled(handleSize), scaled(handleSize));
    _handle->setDraggable(true);
    _handle->setVisible(false);
    _handle->setIcon(artwork::create(u"ic_magnifier_resize"_s));
    _handle->addEventListener(custom::EditorEventConstants::BUTTON_MOUSE_DOWN, { this, &VXMagnifier::beginResize });
    // The scale of a capture depends on the stage, so gaining or losing one makes it stale.
    addEventListener(Event::AddedToStage, { this, &VXMagnifier::captureAgain });
    addEventListener(Event::RemovedFromStage, { this, &VXMagnifier::captureAgain });
}

VXMagnifier::~VXMagnifier() = default;

void VXMagnifier::removeAllItems()
{
    // Tweens and stage listeners end first, since their callbacks would go on moving the parts
    // after the clean-up.
    stopTweens(this);
    stopTweens(_notes);
    stopFollowingPointer();
    _source = nullptr;
    _picture = {};
    _picturePath.clear();
    CustomSprite::removeAllItems();
}

void VXMagnifier::setDataProvider(const Xml& node)
{
    // A null node is replaced by the default one, so that resize, which gives up without data, can
    // go on.
    _data = node ? node.copy() : parseXml(DEFAULT_MAGNIFIER_XML);
    const double formerZoom = _voMagnify.zoom;
    _voMagnify.setDataProvider(_data);
    // Adds to the flag rather than setting it: a capture that was stale already stays so when the
    // zoom is the same.
    _isCaptureStale |= _voMagnify.zoom != formerZoom;
    takeCustomPicture();
    refresh();
    dispatch<EditorEvent>(custom::EditorEventConstants::REFRESH_FLOATER_PROPERTIES, Value(), Bubbles::Yes);
}

void VXMagnifier::setOwner(ISlide* slide)
{
    _owner = slide;
    _notes->setOwner(slide);
}

void VXMagnifier::setSource(DisplayObject* content)
{
    // The same object may come in with new content, so the capture counts as stale even if the
    // source is unchanged.
    _source = content;
    captureAgain();
    if (_notes->isVisible())
        _notes->updateLabel(); // the theme may be what changed
    placeNotes(); // or the texts that they leave alone
}

// --- States

void VXMagnifier::setEditable(bool editable)
{
    _editable = editable;
    if (!editable)
        stopFollowingPointer();
    refresh();
}

void VXMagnifier::activate()
{
    setChildrenAcceptPointer(true);
    _editable = true;
    // Its refresh reads _editable, which therefore has to be set first.
    stopAnimation();
}

void VXMagnifier::deactivate()
{
    stopTweens(this);
    stopTweens(_notes);
    setChildrenAcceptPointer(false);
    // Set before setEditable, whose refresh then shrinks the glass to nothing and hides the notes.
    _phase = Phase::Collapsed;
    setEditable(false);
}

void VXMagnifier::refresh()
{
    const bool showsNotes = !_editable && _voMagnify.isValidComments() && (_phase == Phase::Resting || _phase == Phase::ShowingNotes);
    _frame->setAcceptsPointer(_editable);
    _handle->setVisible(_editable);
    _notes->setVisible(showsNotes);
    if (showsNotes)
        _notes->setLabel(_voMagnify.comments);
    // Comes last, because placeNotes skips hidden notes and measures them with the label they have
    // by then.
    resize();
}

void VXMagnifier::playAnimation()
{
    stopTweens(_notes);
    _phase = Phase::Growing;
    refresh();
    // While growing, resize leaves _glass as it was, so the start is set here, after refresh may
    // have lowered the position.
    setGlass(collapsedGlass());
    // The middle stays put while the glass grows. With the position (100, 50) and a size of 200 it
    // starts empty at (200, 150); halfway it is 100 wide at (150, 100), still centred on (200,
    // 150).
    const auto grow = [this](double part) {
        const QPointF place = QPointF(collapsedGlass().topLeft()) * (1 - part) + QPointF(_voMagnify.position) * part;
        const int size = toInteger(_voMagnify.size * part);
        setGlass({ toInteger(place.x()), toInteger(place.y()), size, size });
    };
    tweenSteps(this, u"glass"_s, growSeconds, { this, grow },
        { .ease = ease::named(u"Quad.easeInOut"_s), .onComplete = { this, &VXMagnifier::glassGrown } });
}

void VXMagnifier::glassGrown()
{
    if (!_voMagnify.isValidComments())
        return endEntrance();
    _phase = Phase::ShowingNotes;
    // Made transparent before refresh shows them, or the notes would appear in full before the
    // first step of the tween.
    _notes->setAlpha(0);
    refresh();
    const auto slideIn = [this](double part) {
        _notes->setAlpha(part);
        placeNotes();
    };
    tweenSteps(_notes, u"entrance"_s, notesSeconds, { this, slideIn }, { .onComplete = { this, &VXMagnifier::endEntrance } });
}

void VXMagnifier::endEntrance()
{
    // Comes before the event, so that listeners find the glass at rest with its notes in place.
    stopAnimation();
    dispatch<EditorEvent>(ANIIMATION_COMPLETE, Value(), Bubbles::Yes);
}

// Sends no event of its own; only endEntrance reports the end. The alpha is restored because a
// tween stopped midway leaves the notes half transparent and short of their place.
void VXMagnifier::stopAnimation()
{
    stopTweens(this);
    stopTweens(_notes);
    _phase = Phase::Resting;
    _notes->setAlpha(1);
    refresh();
}

// --- The glass

void VXMagnifier::resize()
{
    if (!isValidSize() || !_data)
        return;
    const int half = _voMagnify.size / 2;
    // Lets up to half the glass hang over the right and bottom edges: on a slide 1000 wide, a
    // glass of 200 gets an x of at most 900, which puts its middle on the edge.
    _voMagnify.checkMaxPositionValues(toInteger(unscaledWidth - half), toInteger(unscaledHeight - half));
    const QRect whole(_voMagnify.position, QSize(_voMagnify.size, _voMagnify.size));
    setGlass(_phase == Phase::Collapsed ? collapsedGlass() : _phase == Phase::Growing ? _glass : whole);
}

QRect VXMagnifier::collapsedGlass() const
{
    const int half = _voMagnify.size / 2;
    return { _voMagnify.position + QPoint(half, half), QSize(0, 0) };
}

void VXMagnifier::setGlass(const QRect& glass)
{
    // Stored first, since the handle, the notes and the picture are all laid out from it.
    _glass = glass;
    _lens->move(glass.x(), glass.y());
    _frame->move(glass.x(), glass.y());
    _frame->setVisible(!glass.isEmpty());
    _frame->graphics().redraw([this](Graphics& g) { drawFrame(g); });
    placeHandle();
    placeNotes();
    drawPicture();
}

void VXMagnifier::drawOutline(Graphics& g, int inset) const
{
    // Keeps the radius from going negative in a tiny glass: one 6 wide has a radius of 3, so an
    // inset of 4 is cut to 3.
    inset = std::min(inset, radius());
    if (_voMagnify.shape == u"square")
        g.drawRect(inset, inset, _glass.width() - 2 * inset, _glass.width() - 2 * inset);
    else
        g.drawCircle(radius(), radius(), radius() - inset);
}

void VXMagnifier::drawFrame(Graphics& g) const
{
    const custom::VOComponentStyle style = custom::EditorStyleModel::instance().style(custom::EditorStyle::voMagnifierBorder);
    // Both outlines go into one fill, so that the inner one cuts a hole and only a band is
    // painted.
    const auto drawRing = [&](int inset, quint32 color, double alpha) {
        g.beginFill(color, alpha);
        drawOutline(g, inset);
        drawOutline(g, inset + scaled(ringWidth));
        g.endFill();
    };
    // Invisible, but it gives the frame, which takes the presses, a body as large as the glass.
    g.beginFill(0, 0);
    g.drawRect(0, 0, _glass.width(), _glass.height());
    g.endFill();
    drawRing(0, style.extraColor, outerRingAlpha);
    drawRing(scaled(ringWidth), style.borderColor, 1);
}

void VXMagnifier::placeHandle()
{
    const bool isOnRim = _voMagnify.shape.isEmpty() || _voMagnify.shape == u"circle";
    // On a round glass the handle sits where the rim crosses the lower right diagonal. With a
    // radius of 100 and a handle of 32 the rim is at 170.7 and the handle starts 19 before it, at
    // 151.7. Otherwise it is centred on the corner: 200 - 16 = 184.
    const double place
        = isOnRim ? radius() - toInteger(_handle->width() * handleOnRim) + radius() / std::numbers::sqrt2 : _glass.width() - _handle->width() / 2;
    _handle->move(toInteger(place), toInteger(place));
}

// Below the glass where there is room, else above or beside it. While the notes fade in they are still on their way from the glass.
void VXMagnifier::placeNotes()
{
    if (!_notes->isVisible() || !isValidSize())
        return;
    // Set before the bounds are read, as the notes' size may depend on it.
    _notes->setMaxWidth(toInteger(unscaledWidth * notesShareOfWidth));
    const auto* slide = as<Slide>(_owner.get());
    const QRectF ground(0, 0, unscaledWidth, unscaledHeight);
    const QRectF room = slide ? freeRoom(*slide, ground) : ground;
    const QSizeF size = _notes->rectBounds().size();
    const int gap = scaled(notesGlassGap);
    const double below = _glass.y() + _glass.height() + gap, above = _glass.y() - gap - size.height();
    const bool hasRoomBelow = below + size.height() <= room.bottom();
    if (!hasRoomBelow && above < room.top() && placeNotesBeside(room))
        return;
    // Reached with no free room below when there is room above or none beside. Say the slide is
    // 600 high, the free room ends at 300, the glass spans 40 to 240 and the notes are 120 high:
    // above would be -81, off the slide, while below ends at 361, so below is taken.
    const bool isBelow = hasRoomBelow || (above < 0 && below + size.height() <= unscaledHeight); // on a text rather than off the slide

    // At alpha 0.6 and a scale of 1 the notes have 10 of their 25 left to go; at alpha 1 they have
    // arrived.
    const double travel = scaled(notesTravel) * (1 - _notes->alpha());
    double x = std::trunc(_glass.x() + (_glass.width() - size.width()) / 2);
    if (x < 0)
        x = scaled(notesEdgeGap);
    else if (x + size.width() > unscaledWidth)
        x = unscaledWidth - size.width() - scaled(notesEdgeGap);
    _notes->move(x, isBelow ? below - travel : above + travel);
    // The arrow is measured from the notes' left edge. Notes 300 wide under a glass of 200 at x 0
    // would start at -50 and are moved to 5, so the arrow goes to 95.
    _notes->setArrowDetails(isBelow, toInteger(_glass.x() + _glass.width() / 2.0 - x));
}

// Prefers the right side, and moves the notes only if it returns true, so the caller can still
// place them itself.
bool VXMagnifier::placeNotesBeside(const QRectF& room)
{
    const QSizeF size = _notes->rectBounds().size();
    const double right = _glass.x() + _glass.width() + scaled(notesGlassGap), left = _glass.x() - scaled(notesGlassGap) - size.width();
    const bool isRight = right + size.width() <= room.right();
    // The height has to fit before the clamp below, which needs its lower bound to be no greater
    // than its upper one.
    if (size.height() > room.height() || (!isRight && left < room.left()))
        return false;
    const double middle = std::trunc(_glass.y() + (_glass.height() - size.height()) / 2);
    _notes->move(isRight ? right : left, std::clamp(middle, room.top(), room.bottom() - size.height()));
    _notes->setArrowDetails(true, {});
    return true;
}

} // namespace rillex::presentation
