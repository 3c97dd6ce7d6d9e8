/*
 * Renders vector artwork into mcObject(), fits it to the box and tells when it is drawn.
 * renderFxg() starts a render; its completion leads to artworkRendered(), which reads the nine
 * slices, stretches them, distorts and mirrors the result and, after a recolouring, fills the
 * picture again. The artwork's own size must be set before the artwork, since setXmlFXG() takes it
 * over. A render that a newer one has overtaken does not run artworkRendered().
 */
#include "diagrams/elements/draw_shape.h"

#include "diagrams/data/items.h"
#include "diagrams/data/texts.h"
#include "diagrams/theme/theme_colors.h"
#include "fxg/elements/display_element.h"
#include "fxg/fxg_renderer.h"

namespace rillex::diagrams {

DrawShape::DrawShape() = default;
DrawShape::~DrawShape() = default;

void DrawShape::setXmlFXG(const Xml& artwork)
{
    _xmlFXG = artwork;
    _artworkSize = { actualWidth, actualHeight };
}

void DrawShape::reDrawShape()
{
    // Nothing is rendered on this path, so the event is sent from here.
    if (isCustomImage(data())) {
        applyGlobalFilters();
        dispatch(EVENT_SHAPE_DRAWN);
        return;
    }
    _isRedrawPending = true;
    renderFxg();
}

// --- Rendering

void DrawShape::renderFxg()
{
    constexpr double settling = 20; // milliseconds

    // Renders that begin while one is still waiting share the same join, so listeners get one
    // event for them together.
    if (!_drawn.isWaiting())
        _drawn.begin({ this, [this] { dispatch(EVENT_SHAPE_DRAWN); } });
    const auto renderer = make<fxg::FXGRenderer>();
    // The listener is added before rendering starts, so a completion inside renderElement() is
    // heard. It answers its part even when a newer render has raised _renders, as the join would
    // otherwise keep waiting for it.
    renderer->addEventListener(fxg::FXGRenderer::EVENT_DRAW_COMPLETE, { this, [this, render = ++_renders, settled = _drawn.part()](Event&) {
                                                                           callLater(settling, settled);
                                                                           if (render == _renders)
                                                                               artworkRendered();
                                                                       } });
    _drawn.close();

    mcObject()->removeChildren();
    _slices.clear();
    arrMask.clear();
    renderer->setPictureRoot(resourcesPath(assetsOf(data())));
    renderer->renderElement(_xmlFXG, mcObject());
    applyGlobalFilters();
}

void DrawShape::artworkRendered()
{
    if (data().flag(PROP_SCALE9GRID))
        readSlices();
    mcObject()->setFadesAsOne(!_slices.isEmpty()); // they overlap, so that they leave no gaps
    // Sliced artwork fades here as a group; loadImage() checks this alpha, so that the picture is
    // not faded twice.
    mcObject()->setAlpha(_slices.isEmpty() ? 1 : data().number(PROP_ALPHA, 1));
    updateCenterDimensions();
    // setFlip() adds to the place and negates the scale, so a repeated drawing has to start from
    // the plain state.
    resetPlace(*mcObject());
    showDistortion();
    setFlip(mcObject(), width(), height());
    if (std::exchange(_isRedrawPending, false))
        refillImage();
    dispatch(ArtworkRendered);
}

QList<fxg::FXGPlacedElement*> DrawShape::artworkParts() const
{
    const auto within = [](const QList<DisplayObject*>& parents) {
        QList<DisplayObject*> children;
        for (DisplayObject* parent : parents) {
            if (const auto* container = as<Sprite>(parent))
                children += QList<DisplayObject*>(container->children().cbegin(), container->children().cend());
        }
        return children;
    };
    QList<fxg::FXGPlacedElement*> parts;
    // The placed elements lie three levels down from mcObject(); other objects there are passed
    // over.
    for (DisplayObject* part : within(within(within({ mcObject() })))) {
        if (auto* placed = as<fxg::FXGPlacedElement>(part))
            parts.append(placed);
    }
    return parts;
}

void DrawShape::addHitArea()
{
    Graphics& graphics = mcObject()->graphics();
    graphics.clear();
    if (width() <= 0 || height() <= 0)
        return;
    graphics.beginFill(0xFFFFFF, 0);
    graphics.drawRect(0, 0, width(), height());
    graphics.endFill();
}

void DrawShape::applyIconColor()
{
    if (const QString color = data().attribute(PROP_ICON_COLOR); !color.isEmpty())
        setColorTransform(ColorTransform::solid(toColor(color)));
}

void DrawShape::applyGlobalFilters()
{
    mcObject()->setFilters(themeFilters(DiagramUtils::getTextType(data()), applyFilter));
}

// --- Nine slices

void DrawShape::readSlices()
{
    // Unless both sizes are positive, the margins keep their scale. A wanted width of 150 for
    // artwork 100 wide gives 1.5.
    const auto factor = [](double wanted, double designed) { return wanted > 0 && designed > 0 ? wanted / designed : 1; };
    _marginScale = { factor(aspectRatioWidth, _artworkSize.width()), factor(aspectRatioHeight, _artworkSize.height()) };
    for (fxg::FXGPlacedElement* part : artworkParts()) {
        const QRectF design(fxg::valueOr(part->x(), 0), fxg::valueOr(part->y(), 0), fxg::valueOr(part->w, 0), fxg::valueOr(part->h, 0));
        _slices.insert(part->id, { part, design });
    }
    for (const Slice& slice : std::as_const(_slices)) {
        slice.part->setScaleX(slice.part->scaleX() * _marginScale.width());
        slice.part->setScaleY(slice.part->scaleY() * _marginScale.height());
    }
}

void DrawShape::updateCenterDimensions()
{
    enum Side { Near, Between, Far };
    struct Role {
        QString id;
        Side across;
        Side down;
    };
    static const QList<Role> roles {
        { u"topLeft"_s, Near, Near },
        { TOP, Between, Near },
        { u"topRight"_s, Far, Near },
        { LEFT, Near, Between },
        { CENTER, Between, Between },
        { RIGHT, Far, Between },
        { u"bottomLeft"_s, Near, Far },
        { BOTTOM, Between, Far },
        { u"bottomRight"_s, Far, Far },
    };

    for (const Role& role : roles) {
        const auto [slice, design] = _slices.value(role.id);
        DisplayObject* part = slice.get();
        if (!part)
            continue;
        // Artwork 100 wide with a centre of 60 has margins of 40. At a margin scale of 1.5 they
        // take 60, so a box of 200 leaves 140 and the centre's scale becomes 140 / 60. That scale
        // is set rather than multiplied, so the method can run again for a new box size. A box
        // narrower than the margins gives 0.
        const QSizeF margins(_artworkSize.width() - design.width(), _artworkSize.height() - design.height());
        if (role.across == Between)
            part->setScaleX(std::max(width() - margins.width() * _marginScale.width(), 0.0) / design.width());
        if (role.down == Between)
            part->setScaleY(std::max(height() - margins.height() * _marginScale.height(), 0.0) / design.height());
        // The entries stand in the order of Near, Between and Far, whose values index these
        // arrays.
        const std::array xs { 0.0, design.left() * _marginScale.width(), width() - part->measuredWidth() };
        const std::array ys { 0.0, design.top() * _marginScale.height(), height() - part->measuredHeight() };
        part->move(xs[role.across], ys[role.down]);
    }
}

} // namespace rillex::diagrams
