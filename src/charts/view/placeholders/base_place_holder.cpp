/*
 * Stores what a placeholder is given, draws it again on a resize and scales artwork into the slot.
 * Subclasses draw in drawElement() and report through drawComplete(), which sets the drawn flag
 * before it dispatches, so that listeners find it set.
 */
#include "charts/view/placeholders/base_place_holder.h"

#include "charts/model/tavro_event.h"

namespace rillex::charts {

void BasePlaceHolder::updateDisplay(int index, const PlaceholderData&, const QString& path, std::optional<quint32> color)
{
    _index = index;
    _path = path;
    if (color)
        _color = color;
}

void BasePlaceHolder::resize()
{
    CustomSprite::resize();
    _drawn = false;
    drawElement();
}

void BasePlaceHolder::drawComplete()
{
    _drawn = true;
    dispatch<TavroEvent>(ITEM_UPDATED);
}

void BasePlaceHolder::fit(DisplayObject& artwork, QSizeF view) const
{
    view = QSize(toInteger(view.width()), toInteger(view.height()));
    if (!isValidSize() || view.isEmpty())
        return;
    // A slot of 100 by 60 with a share of 0.1 and a view of 40 by 40 gives a pad of 6 and a scale
    // of 1.35, the smaller of 2.35 and 1.35; the artwork lands at (23, 3).
    const int pad = toInteger(std::min(unscaledWidth, unscaledHeight) * _padPercentage);
    const double scale = std::min((unscaledWidth - pad) / view.width(), (unscaledHeight - pad) / view.height());
    artwork.setScale(scale);
    artwork.move(roundHalfUp((unscaledWidth - view.width() * scale) / 2), roundHalfUp((unscaledHeight - view.height() * scale) / 2));
}

} // namespace rillex::charts
