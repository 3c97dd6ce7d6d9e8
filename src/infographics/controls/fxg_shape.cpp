/*
 * Renders a node's artwork and fits it to the node's size, with one scale for the whole or by
 * placing nine named parts. setXmlData() starts the rendering, and artworkDrawn() then scans the
 * parts and fits them; later changes come in through propertyChanged(). Nine parts are placed
 * after a delay by updateCenterDimensions(). Their border scale is kept in _borderScale and in the
 * node, and grows by the ratio of the node's size to the size noted last, so noteSize() has to
 * follow a fitting. Holders of images, icons or texts report only when both frame and content are
 * drawn.
 */
#include "infographics/controls/fxg_shape.h"

namespace rillex::infographics {

namespace {

// Start and End pin a part to one side and keep its scale. Stretch fills what the border leaves
// between them.
enum class Along { Start, Stretch, End };

struct Slice {
    QString id;
    Along x;
    Along y;
};

const Slice slices[] {
    { u"topLeft"_s, Along::Start, Along::Start },
    { u"top"_s, Along::Stretch, Along::Start },
    { u"topRight"_s, Along::End, Along::Start },
    { u"left"_s, Along::Start, Along::Stretch },
    { u"center"_s, Along::Stretch, Along::Stretch },
    { u"right"_s, Along::End, Along::Stretch },
    { u"bottomLeft"_s, Along::Start, Along::End },
    { u"bottom"_s, Along::Stretch, Along::End },
    { u"bottomRight"_s, Along::End, Along::End },
};

// One direction of a part
struct Span {
    // Start and length are as designed, in the artwork's units. Shown and scale are what the part
    // has on display now.
    double start;
    double length;
    double whole; // the artwork's
    double shown;
    double scale;

    // Its place and its scale
    std::pair<double, double> within(double room, Along along, double border) const
    {
        // A part at the end is set back from the far side by its shown size, or by its designed
        // size times its scale where the shown one isn't known.
        if (along != Along::Stretch)
            return { along == Along::Start ? 0 : room - fxg::valueOr(shown, length * scale), scale };
        // With whole 100, start 10, length 80, border 1.5 and room 300, the part starts at 15 and
        // is scaled by (300 - 20 * 1.5) / 80 = 3.375. It is then 270 long and leaves 15 at the
        // end. A length of 0 keeps its scale, as there is nothing to divide by.
        return { start * border, length == 0 ? scale : (room - (whole - length) * border) / length };
    }
};

// Which of the colours a path of that number takes; -1 for none.
qsizetype colorIndexFor(int number, qsizetype colors, bool hasFirstPath)
{
    // A single colour goes to each named path, even one without a number.
    if (colors == 1)
        return 0;
    if (number < 1 || number > colorablePaths || colors > colorablePaths)
        return -1;
    // Path 3 takes the second colour, and so does path 2 if there is a path 1. Artwork with paths
    // 1 and 2 and artwork with paths 2 and 3 thus both show two colours.
    if (colors == 2)
        return number == 3 || (number == 2 && hasFirstPath) ? 1 : 0;
    return number - 1;
}

} // namespace

void FXGShape::setXmlData(const Xml& node)
{
    // Cleared before the rendering starts, so that what the former node had finished doesn't count
    // for this one.
    _isFrameDrawn = _isContentDrawn = false;
    DrawFXG::setXmlData(node);
    // With the size noted here, growth() is 1 in artworkDrawn() unless the node is resized
    // meanwhile, and the stored border scale stays as it is.
    noteSize();
    renderFxg(xmlFXG(), spFXG(), { this, &FXGShape::artworkDrawn });
}

void FXGShape::artworkDrawn()
{
    spFXG().setFadesAsOne(isNineSlice()); // its parts overlap, so that they leave no gaps
    if (isNineSlice())
        scanParts(storedScale());
    setScale1();
    // Nine parts report from updateCenterDimensions(), once they have their places.
    if (!isNineSlice())
        frameDrawn();
}

void FXGShape::propertyChanged(const QString& name)
{
    DrawFXG::propertyChanged(name);
    if (name == PROP_SHAPE_COLOR)
        setShapeColor();

    const bool isWhole = name == severalProperties;
    const bool isRepeated = _node.flag(PROP_FXG_REPEAT);
    if (isNineSlice() && isWhole) {
        // For nine parts setScale1() doesn't measure the whole's scale, so that is done here.
        measureScale();
        setScale1();
    } else if (isNineSlice()) {
        // A change of one side alone only places and stretches the parts again. The border keeps
        // its scale, as setScale1() is not called.
        if (!isRepeated && ((name == PROP_W && _node.flag(PROP_HSCALE)) || (name == PROP_H && _node.flag(PROP_VSCALE))))
            updateCenterDimensions();
    } else if (!isRepeated && (isWhole || (isResize(name) && _node.flag(PROP_HSCALE) && _node.flag(PROP_VSCALE)))) {
        setScale1();
    }
    // Has to be last: setScale1() above needs the size from before the change.
    noteSize();
}

void FXGShape::setShapeColor()
{
    const QStringList colors = _node.attribute(PROP_SHAPE_COLOR).split(u',');
    const bool hasFirstPath = !pathsNumbered(xmlFXG(), 1).isEmpty();
    for (const Xml& path : pathsOf(xmlFXG())) {
        const QString name = path.attribute(PROP_NAME);
        // The number is what follows STR_PATH in the name, up to a second STR_PATH if there is
        // one.
        const qsizetype index = colorIndexFor(toInteger(name.section(STR_PATH, 1, 1)), colors.size(), hasFirstPath);
        if (!name.isEmpty() && index >= 0)
            solidFillOf(path).setAttribute(u"color"_s, colors[index]);
    }
    // This rendering doesn't call artworkDrawn(), so the new parts are scanned here and given the
    // stored scale.
    renderFxg(xmlFXG(), spFXG());
    if (isNineSlice())
        scanParts(storedScale());
    layOutLater();
}

// --- Fitting

void FXGShape::measureScale()
{
    numScaleX = ratio(sizeOf(_node).width(), actualSizeOf(_node).width());
    numScaleY = ratio(sizeOf(_node).height(), actualSizeOf(_node).height());
}

QSizeF FXGShape::growth() const
{
    return { ratio(sizeOf(_node).width(), _oldSize.width()), ratio(sizeOf(_node).height(), _oldSize.height()) };
}

std::optional<QSizeF> FXGShape::storedScale() const
{
    // Both directions have to be stored. Having none differs from a scale of 1, because callers
    // then keep _borderScale.
    if (_node.attribute(PROP_ASPECT_RATIO_X).isEmpty() || _node.attribute(PROP_ASPECT_RATIO_Y).isEmpty())
        return {};
    return QSizeF(numberOf(_node, PROP_ASPECT_RATIO_X, 1), numberOf(_node, PROP_ASPECT_RATIO_Y, 1));
}

void FXGShape::storeScale(QSizeF scale)
{
    _node.setAttribute(PROP_ASPECT_RATIO_X, scale.width());
    _node.setAttribute(PROP_ASPECT_RATIO_Y, scale.height());
}

void FXGShape::setScale1()
{
    spFXG().move(0, 0);
    if (!isNineSlice()) {
        measureScale();
        spFXG().setScaleX(numScaleX * appScale());
        spFXG().setScaleY(numScaleY * appScale());
        return;
    }
    // Measured against the size noted last, so a second call before noteSize() would multiply the
    // border by the same growth again.
    const QSizeF by = growth();
    for (const Part& part : std::as_const(_parts)) {
        if (!part.element) // a line renders its artwork anew with each width
            continue;
        part.element->setScaleX(part.element->scaleX() * by.width());
        part.element->setScaleY(part.element->scaleY() * by.height());
    }
    const QSizeF former = storedScale().value_or(_borderScale); // the parts may not have been scanned yet
    // A border at 2 in a node that grows from 200 to 300 goes to 2 * 1.5 = 3. It is stored in the
    // node so that the next scan starts from it.
    _borderScale = { former.width() * by.width(), former.height() * by.height() };
    storeScale(_borderScale);
    layOutLater();
}

// --- Nine parts

QList<fxg::FXGPlacedElement*> FXGShape::renderedParts() const
{
    QList<DisplayObject*> level { &spFXG() };
    // Each pass replaces the level by its children, so the list ends up with what lies exactly
    // three levels below the artwork's sprite. Parts higher or deeper are not found.
    for (int depth = 0; depth < 3; ++depth) {
        for (DisplayObject* object : std::exchange(level, {})) {
            if (const auto* parent = as<Sprite>(object))
                std::copy(parent->children().cbegin(), parent->children().cend(), std::back_inserter(level));
        }
    }
    QList<fxg::FXGPlacedElement*> parts;
    for (DisplayObject* object : std::as_const(level)) {
        if (auto* part = as<fxg::FXGPlacedElement>(object))
            parts.append(part);
    }
    return parts;
}

void FXGShape::scanParts(const std::optional<QSizeF>& scale)
{
    using fxg::valueOr;
    // Has to follow a rendering and not a layout: the place a part has now is taken for its
    // designed one, and updateCenterDimensions() moves the parts.
    _parts.clear();
    _borderScale = scale.value_or(_borderScale);
    for (fxg::FXGPlacedElement* part : renderedParts()) {
        _parts.insert(part->id, { part, { valueOr(part->x(), 0), valueOr(part->y(), 0), valueOr(part->w, 0), valueOr(part->h, 0) } });
        if (scale) {
            part->setScaleX(scale->width());
            part->setScaleY(scale->height());
        }
    }
}

// A part knows its size only once it has been drawn.
void FXGShape::layOutLater()
{
    if (!isNineSlice())
        return;
    setAwaitsLayout(true);
    callLater(layoutDelay, { this, &FXGShape::updateCenterDimensions });
}

void FXGShape::updateCenterDimensions()
{
    // The node may have changed during the delay, so the wait is ended before the check for nine
    // parts is made again.
    setAwaitsLayout(false);
    if (!isNineSlice())
        return;
    const QSizeF room = sizeOf(_node) * appScale();
    const QSizeF whole = actualSizeOf(_node);
    for (const Slice& slice : slices) {
        const auto [part, designed] = _parts.value(slice.id);
        if (!part)
            continue;
        // Both spans are taken before the part is moved or scaled, as they read its present size
        // and scale.
        const Span across { designed.x(), designed.width(), whole.width(), part->width(), part->scaleX() };
        const Span down { designed.y(), designed.height(), whole.height(), part->height(), part->scaleY() };
        const auto [x, scaleX] = across.within(room.width(), slice.x, _borderScale.width());
        const auto [y, scaleY] = down.within(room.height(), slice.y, _borderScale.height());
        part->move(x, y);
        part->setScaleX(scaleX);
        part->setScaleY(scaleY);
    }
    frameDrawn();
}

// --- The report

void FXGShape::frameDrawn()
{
    const QString type = _node.attribute(PROP_TYPE);
    if (type != STR_IMAGEHOLDER && type != STR_ICONHOLDER && type != STR_TEXTHOLDER)
        return reportDrawn();
    _isFrameDrawn = true;
    reportWhenWhole();
}

void FXGShape::contentDrawn()
{
    _isContentDrawn = true;
    reportWhenWhole();
}

void FXGShape::reportWhenWhole()
{
    // Frame and content may come in either order; the later one reports. Clearing the flags makes
    // the next report wait for both again.
    if (!_isFrameDrawn || !_isContentDrawn)
        return;
    _isFrameDrawn = _isContentDrawn = false;
    reportDrawn();
}

} // namespace rillex::infographics
