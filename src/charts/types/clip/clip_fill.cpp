/*
 * Fits a clip's children to an item and then shows a value by scaling or moving some of them. The
 * constructor stretches first and collects afterwards, so the scales it records are those of a
 * full item; setLength can then be called repeatedly, as it works from these and not from the
 * current state.
 */
#include "charts/types/clip/clip_fill.h"

#include "charts/model/chart_constants.h"
#include "charts/types/clip/sliced_group.h"

namespace rillex::charts {

using namespace ChartConstants;

ClipFill::ClipFill(Clip& clip, const VOMcAssetsProperties& asset, QSizeF area, Qt::Orientation axis)
    : _axis(axis), _area(area), _moves(asset.assetAnimationType.endsWith(u"Move")), _isMultiSize(asset.multiSizeAsset)
{
    const QSizeF designed = clip.bounds().size();
    // Avoids dividing by zero below. No parts are collected then, so setLength does nothing.
    if (designed.isEmpty() || area.isEmpty())
        return;
    clip.move(isUpright() ? area.width() / 2 : 0, isUpright() ? area.height() : area.height() / 2);
    constexpr double intoGaps = 1.2;
    const QSizeF scales(area.width() / designed.width(), area.height() / designed.height());
    const double alongValues = isUpright() ? scales.height() : scales.width();
    for (DisplayObject* child : clip.children()) {
        if (_isMultiSize) { // only slimmer where it would lie on its neighbours
            // For a design of 100 by 200 in a column of 60 by 300, the scales are 0.6 and 1.5.
            // Across, 1.2 * 0.6 = 0.72 is used; along, 1.8 is held down to 1.5.
            child->setScaleX(std::min(intoGaps * scales.width(), alongValues));
            child->setScaleY(std::min(intoGaps * scales.height(), alongValues));
        } else {
            stretch(*child, designed);
        }
    }
    collect(clip, asset.assetAnimationType);
}

void ClipFill::stretch(DisplayObject& child, QSizeF designed) const
{
    const QStringList words = child.name().split(u'_');
    // The child's share of the design is kept: 50 out of 100 wide becomes 30 in an area 60 wide.
    const double shareX = child.measuredWidth() / designed.width(), shareY = child.measuredHeight() / designed.height();
    if (words.size() < 3) {
        if (child.name().isEmpty() || child.name().contains(u"instance"))
            return;
        child.setMeasuredWidth(shareX * _area.width());
        child.setMeasuredHeight(shareY * _area.height());
        return child.move(child.x() * shareX, child.y() * shareY);
    }

    const auto* group = words[2] == u"H" || words[2] == u"V" ? as<Sprite>(&child) : nullptr;
    // Shares are capped at 1, so a group that sticks out of the design is still laid out within
    // the area.
    if (group)
        layOutSlices(*group, { std::trunc(std::min(shareX, 1.0) * _area.width()), std::trunc(std::min(shareY, 1.0) * _area.height()) }, _axis);
    if (!isUpright())
        child.setY(-child.measuredHeight() / 2);
    else if (group)
        child.move(child.x() * shareX - child.measuredWidth() / 2, child.y() * shareY - child.measuredHeight());
}

// In a bar, the additional children are scaled along but not moved.
void ClipFill::collect(const Clip& clip, const QString& key)
{
    static const QHash<QString, QString> roleByKey { { u"itemScale"_s, STR_COLOR_OBJ }, { u"itemMove"_s, STR_COLOR_OBJ },
        { u"maskScale"_s, STR_ITEM_MASK }, { u"maskMove"_s, STR_ITEM_MASK } };
    const QStringList roles { STR_COLOR_OBJ, STR_ITEM_MASK, STR_ADDITIONAL_OBJ, STR_ITEM_BG };
    for (DisplayObject* child : clip.children()) {
        // The order of the roles decides for a name that contains several of these words: the
        // first in the list wins.
        const auto role = std::ranges::find_if(roles, [child](const QString& word) { return child->name().contains(word); });
        if (role == roles.end())
            continue;
        if (*role == STR_ITEM_BG)
            _background = child;
        else if (roleByKey.contains(key) && (*role == roleByKey[key] || (*role == STR_ADDITIONAL_OBJ && (isUpright() || !_moves))))
            _parts.append({ child, isUpright() ? child->scaleY() : child->scaleX() });
    }
}

void ClipFill::setLength(double length) const
{
    const double range = isUpright() ? _area.height() : _area.width();
    for (const auto& [object, fullScale] : _parts) {
        // The reference is weak, so a child that is gone is passed over.
        if (!object)
            continue;
        if (!_moves && isUpright())
            object->setScaleY(length / range * fullScale);
        else if (!_moves)
            object->setScaleX(length / range * fullScale);
        else if (isUpright())
            object->setY(std::trunc(_isMultiSize ? range - length : -length * fullScale));
        else
            object->setX(std::trunc(length - range));
    }
}

} // namespace rillex::charts
