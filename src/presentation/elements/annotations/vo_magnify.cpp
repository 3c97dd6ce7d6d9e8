/*
 * Reads a magnifier node into plain fields, clamping its numbers so that later arithmetic on them
 * stays in range.
 */
#include "presentation/elements/annotations/vo_magnify.h"

#include "custom/model/editor_model.h"

namespace rillex::presentation {

static constexpr int usualSize = 200;
static constexpr double usualZoom = 2;
static constexpr double largestZoom = 1000;
static constexpr double farthest = 1e6;

void VOMagnify::setDataProvider(const Xml& node)
{
    const auto within = [&](const QString& attribute, double missing, double least, double most) {
        return std::max(least, std::min(node.number(attribute, missing), most));
    };
    // A node without a zoom gets 2, a null node 1. It is at least 1, as VXMagnifier divides by it.
    zoom = within(u"zoom"_s, node ? usualZoom : 1, 1, largestZoom);
    // intMinSize counts here, so it has to be set before this call; a size of 5000 becomes 4096.
    size = int(within(u"size"_s, custom::EditorModel::instance().scaled(usualSize), intMinSize, largestSize));
    position = { int(within(u"positionX"_s, 0, -farthest, farthest)), int(within(u"positionY"_s, 0, -farthest, farthest)) };
    shape = node.attribute(u"shape"_s);
    imagePath = node.attribute(u"imagePath"_s);
    comments = node.child(u"notes"_s).text();
}

void VOMagnify::checkMaxPositionValues(int maxX, int maxY)
{
    position = { std::min(position.x(), maxX), std::min(position.y(), maxY) };
}

} // namespace rillex::presentation
