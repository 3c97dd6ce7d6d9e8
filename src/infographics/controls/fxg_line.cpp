/*
 * Repeats the first element of the artwork's group across the width and clips what sticks out. The
 * number of copies depends on the total scale, which each growth multiplies and which is stored
 * again. Copies have to be in the node before it is rendered.
 */
#include "infographics/controls/fxg_line.h"

namespace rillex::infographics {

void FXGLine::setXmlData(const Xml& node)
{
    _node = node;
    // The scale must be known before segments are counted; without a stored one the present scale
    // stays.
    _totalScale = storedScale().value_or(_totalScale);
    repeatSegment(node);
    FXGShape::setXmlData(node);
    cutToBox();
}

void FXGLine::artworkDrawn()
{
    scaleBy(growth());
    reportDrawn();
}

void FXGLine::setShapeColor()
{
    FXGShape::setShapeColor();
    scaleBy(growth());
}

void FXGLine::propertyChanged(const QString& name)
{
    const QSizeF by = growth();
    FXGShape::propertyChanged(name);
    if (name == severalProperties && _node.flag(PROP_FXG_REPEAT)) {
        measureScale();
        scaleBy(by);
    } else if (name == PROP_W) {
        // A new width changes the number of segments, not their scale.
        repeatSegment(_node);
        renderFxg(xmlFXG(), spFXG());
    }
    cutToBox();
}

void FXGLine::repeatSegment(const Xml& node) const
{
    constexpr double mostSegments = 2000;
    Xml group = node.elements().value(0).child(u"Group"_s);
    const Xml segment = group.elements().value(0);
    if (!segment)
        return;
    const double step = std::max(0.0, numberOf(node, u"fxgwidth"_s));
    const double shownStep = step * _totalScale.width();
    // Rounding up fills the width: a step of 20 at scale 1.5 shows as 30, so a width of 100 takes
    // 4. A step of 0 gives one.
    const double needed = shownStep > 0 ? std::ceil(withoutNoise(sizeOf(node).width() / shownStep)) : 1;
    group.removeChildren();
    for (int i = 0; i < std::clamp(needed, 1.0, mostSegments); ++i) // the last one is the model for later ones
        group.append(segment.copy()).setAttribute(PROP_X, step * i);
}

void FXGLine::scaleBy(QSizeF growth)
{
    _totalScale = { _totalScale.width() * growth.width(), _totalScale.height() * growth.height() };
    spFXG().setScaleX(_totalScale.width());
    spFXG().setScaleY(_totalScale.height());
    storeScale(_totalScale);
    cutToBox();
}

void FXGLine::cutToBox()
{
    setClipRect(QRectF({}, box()));
}

} // namespace rillex::infographics
