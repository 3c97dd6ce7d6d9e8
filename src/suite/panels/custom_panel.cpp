/*
 * Builds a framed window from parts that enter or leave the display list as features are switched,
 * so that list itself records what is on. The constructor makes the fixed parts but adds only drag
 * strip, title and close icon; show() does the later changes. updateDisplayList places the parts
 * and then paints the frame, both by _border and headerHeight. Dragging and sizing listen from
 * construction on, while keys and the two icons wait for addEvents.
 */
#include "suite/panels/custom_panel.h"

#include "runtime/asset/artwork_library.h"
#include "runtime/display/bitmap.h"
#include "runtime/display/stage.h"
#include "runtime/paint/drawing.h"
#include "suite/constants/jw_event_constants.h"
#include "suite/model/manage_model.h"
#include "suite/panels/custom_icon.h"
#include "suite/panels/jw_style_factory.h"
#include "suite/panels/label.h"

#include <numbers>

namespace rillex::suite {

static const ManageModel::Theme& theme()
{
    return ManageModel::instance().objTheme;
}

CustomPanel::CustomPanel() : titleLabel(make<Label>(Label::Lines::One)), _closeIcon(make<CustomIcon>()), _helpIcon(make<CustomIcon>())
{
    setTakesTab(true);
    titleLabel->setStyleName(JWStyleFactory::STYLE_NORMAL_TITLE);
    titleLabel->setStyle(u"color"_s, theme().headerFontColor);
    _closeIcon->setIcon(artwork::create(u"close"_s));
    _helpIcon->setIcon(artwork::create(u"help_icon"_s));
    _grip->addChild(artwork::create(u"resizepopup"_s))->setColorTransform(ColorTransform::solid(theme().headerColor));
    // An unseen square from -5 to 35 both ways lets the pointer catch the grip a little beyond its
    // picture.
    _grip->graphics().beginFill(0, 0);
    _grip->graphics().drawRect(-5, -5, 40, 40);
    _grip->graphics().endFill();
    _grip->addEventListener(PointerEvent::Down, { this, &CustomPanel::beginResize });
    _dragStrip->addEventListener(PointerEvent::Down, { this, [this](Event&) { startDrag(); } });
    addChild(_dragStrip);
    addChild(titleLabel);
    addChild(_closeIcon);
}

CustomPanel::~CustomPanel() = default;

// --- What it has

const QString& CustomPanel::title() const
{
    return titleLabel->text();
}

void CustomPanel::setTitle(const QString& title)
{
    titleLabel->setText(title);
}

// An empty text leaves a shown icon in place; helpClicked looks at the text again and then stays
// silent.
void CustomPanel::setHelp(const QString& help)
{
    _help = help;
    if (!help.isEmpty())
        show(_helpIcon, true);
}

void CustomPanel::setHeaderIcon(const QImage& picture)
{
    // The former picture has to leave before the field is replaced, or it would stay on the panel
    // with nothing here pointing to it.
    removeChild(_headerIcon);
    _headerIcon = make<Bitmap>(picture);
    show(_headerIcon, true);
}

void CustomPanel::setRadius(int radius)
{
    _radius = radius;
    invalidateDisplayList();
}

void CustomPanel::setIsDrag(bool isDrag)
{
    show(_dragStrip, isDrag);
}

void CustomPanel::setIsResizeable(bool isResizeable)
{
    // A resize under way listens on the stage, not on the grip, so it would go on after the grip
    // has left.
    endResize();
    show(_grip, isResizeable);
}

bool CustomPanel::isClose() const
{
    return contains(_closeIcon);
}

void CustomPanel::setIsClose(bool isClose)
{
    show(_closeIcon, isClose);
}

void CustomPanel::setIsHeader(bool isHeader)
{
    headerHeight = isHeader ? JWConstants::INT_PANEL_HEADER_HEIGHT : 0;
    show(titleLabel, isHeader);
}

void CustomPanel::setHasShadow(bool hasShadow)
{
    // At 0, draw() puts an outline where the shadow was, and padding() shrinks by the same amount.
    _border = hasShadow ? JWConstants::INT_PANEL_BORDER_SIZE : 0;
    invalidateDisplayList();
}

// The drag strip goes in at the bottom, so that it doesn't cover the title and the icons; other
// parts go on top. A part already there keeps its place in the order. Each call asks for a new
// layout, even if nothing came or went.
void CustomPanel::show(DisplayObject* part, bool isShown)
{
    if (!isShown)
        removeChild(part);
    else if (!contains(part))
        addChildAt(part, part == _dragStrip.get() ? 0 : childCount());
    invalidateDisplayList();
}

void CustomPanel::createChildren()
{
    Component::createChildren();
    // The panel may be on the stage already or get there later, so this runs both at once and on
    // AddedToStage. Without a stage it does nothing.
    const auto takeKeyboard = [this] {
        if (stage())
            stage()->setFocus(this);
    };
    addEventListener(Event::AddedToStage, { this, [takeKeyboard](Event&) { takeKeyboard(); } });
    takeKeyboard();
}

void CustomPanel::removeAllItems()
{
    // Listeners go first, while the parts they hang on are still in place. This also ends a
    // resize.
    removeEvents();
    releaseChildren(this);
}

// --- Looks

void CustomPanel::updateDisplayList(double width, double height)
{
    Component::updateDisplayList(width, height);
    // Centres a part in the header: with a headerHeight of 30, a part 20 high stands 5 below the
    // border.
    const auto inHeader = [this](DisplayObject* part, double x) { part->move(x, _border + (headerHeight - part->height()) / 2); };
    double x = padding();
    if (_headerIcon) {
        inHeader(_headerIcon, x);
        x += _headerIcon->width() + 5;
    }
    // The title gets what is left, less 10 at the right. With x at 15, a width of 100 leaves 75,
    // and a width of 20 would leave -5, which becomes 0.
    titleLabel->setWidth(std::max(0.0, width - x - 10));
    titleLabel->setHeight(headerHeight);
    inHeader(titleLabel, x);
    inHeader(_helpIcon, width - _border - 50);
    inHeader(_closeIcon, width - _border - 25);
    // The picture is measured and not the grip, whose unseen square reaches beyond it.
    _grip->move(width - _border - _grip->childAt(0)->width(), height - _border - _grip->childAt(0)->height());
    draw(width, height);
}

void CustomPanel::draw(double width, double height)
{
    constexpr SolidPaint shadow { 0x777474, 0.4 };
    const QRectF header(_border, _border, width - 2 * _border, headerHeight);
    const auto fillHeader = [&](Graphics& g, const Paint& paint) {
        g.beginFill(paint);
        g.drawRoundRect(header.x(), header.y(), header.width(), header.height(), { .topLeft = double(_radius), .topRight = double(_radius) });
        g.endFill();
    };
    graphics().redraw([&](Graphics& g) {
        // The shadow is a larger shape beneath the body, which is inset by _border and so leaves a
        // rim of it in view.
        if (_border > 0) {
            g.beginFill(shadow);
            g.drawRoundRect(0, 0, width, height, _radius + 2);
            g.endFill();
        } else {
            g.setLine({ .width = 2, .paint = shadow });
        }
        g.beginFill(theme().bgColor);
        g.drawRoundRect(_border, _border, header.width(), height - 2 * _border, _radius);
        g.endFill();
        // The outline set above would otherwise be drawn around the header too.
        g.setNoLine();
        if (headerHeight > 0)
            fillHeader(g,
                GradientPaint {
                    .stops = { { 0x4d4d4d, 1, 0 }, { theme().headerColor, 1, 1 } }, .matrix = GradientPaint::fit(header, std::numbers::pi / 2) });
    });
    // The strip has the header's shape at alpha 0, so it follows each change of size or header
    // height without being seen.
    _dragStrip->graphics().redraw([&](Graphics& g) { fillHeader(g, SolidPaint { 0, 0 }); });
}

// --- What people do

void CustomPanel::addEvents()
{
    addEventListener(KeyEvent::Down, { this, &CustomPanel::keyDownHandler });
    _closeIcon->addEventListener(PointerEvent::Click, { this, &CustomPanel::closeClicked });
    _helpIcon->addEventListener(PointerEvent::Click, { this, &CustomPanel::helpClicked });
}

void CustomPanel::removeEvents()
{
    // Each removal mirrors one line of addEvents; a listener added there needs its partner here.
    removeEventListener(KeyEvent::Down, { this, &CustomPanel::keyDownHandler });
    _closeIcon->removeEventListener(PointerEvent::Click, { this, &CustomPanel::closeClicked });
    _helpIcon->removeEventListener(PointerEvent::Click, { this, &CustomPanel::helpClicked });
    endResize();
}

void CustomPanel::keyDownHandler(KeyEvent& event)
{
    // Escape works only while the close icon is shown, so setIsClose(false) turns off both.
    if (event.key == Qt::Key_Escape && isClose())
        closeClicked();
    else if ((event.key == Qt::Key_Return || event.key == Qt::Key_Enter) && defaultButton)
        defaultButton->dispatch<PointerEvent>(PointerEvent::Click, defaultButton->toStage({}));
}

void CustomPanel::closeClicked()
{
    dispatch(JWEventConstants::EVENT_CLOSE);
}

void CustomPanel::helpClicked()
{
    if (!_help.isEmpty())
        dispatch(JWEventConstants::EVENT_SHOW_HELP);
}

void CustomPanel::beginResize()
{
    if (!stage())
        return;
    // The stage's listeners belong to this object. Letting go of it in endResize drops all three,
    // and a second press replaces them instead of adding more.
    _resizing = make<Object>();
    // A panel of 300 by 200 caught at 295, 190 gives -5, -10; with the pointer at 325, 220 the
    // size becomes 330 by 230, so the corner doesn't jump to the pointer.
    _grabbed = pointerPosition() - QPointF(width(), height());
    stage()->addEventListener(PointerEvent::Move, { _resizing.get(), [this](Event&) { followResize(); } }, Capture::Yes);
    for (const QString& type : { PointerEvent::Up, PointerEvent::UpOutside })
        stage()->addEventListener(type, { _resizing.get(), [this](Event&) { endResize(); } }, Capture::Yes);
}

void CustomPanel::followResize()
{
    const QPointF corner = pointerPosition() - _grabbed;
    // Each side is judged alone and is not clamped: with the default minimums, a corner at 280,
    // 220 leaves the width as it was and sets the height to 220.
    if (corner.x() > minResizeWidth)
        setWidth(corner.x());
    if (corner.y() > minResizeHeight)
        setHeight(corner.y());
}

void CustomPanel::endResize()
{
    _resizing = nullptr;
}

} // namespace rillex::suite
