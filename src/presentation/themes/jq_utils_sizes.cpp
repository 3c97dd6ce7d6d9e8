/*
 * Works out sizes, scales and positions: of an object over its reference area, of a picture in a
 * box, and of the slide on the editor's stage. Most of it is plain arithmetic on the arguments;
 * resizeAssetsToRefrenceBG() also moves its object, and calculateEditorDimensions() reads the
 * current stage. Empty sizes are caught before a division by them.
 */
#include "presentation/model/constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/themes/jq_utils.h"
#include "presentation/themes/vx_core_utils.h"
#include "runtime/object/log.h"
#include "runtime/time/tween.h"

namespace rillex::presentation {

using namespace Constants;

void JQUtils::resizeAssetsToRefrenceBG(DisplayObject* object, QSizeF reference, QSizeF box, double bottom, Animate animate, const QString& chartKind)
{
    constexpr double seconds = 0.5;
    if (reference.isEmpty())
        return;
    const QPointF filling(box.width() / reference.width(), box.height() / reference.height());
    QPointF scale = chartKind == CHART_TYPE_NORMAL ? QPointF(1, 1) : QPointF(object->scaleX(), object->scaleY());
    // This kind is scaled by the height alone, so its shape is kept. The others keep their scale
    // until they are as wide as the box, and then fill it in both directions.
    if (chartKind == CHART_TYPE_NON_DATA)
        scale = { filling.y(), filling.y() };
    else if (reference.width() * scale.x() >= box.width())
        scale = filling;

    const double x = (box.width() - reference.width() * scale.x()) / 2;
    // The bottom is the lower edge of the box, so its top lies at bottom - box.height(). With a
    // box 300 high, a bottom of 350 and a scaled height of 100, y is 100 + 50 = 150.
    const double y = (box.height() - reference.height() * scale.y()) / 2 + bottom - box.height();
    tween(object, animate == Animate::Yes ? seconds : 0, { { u"x"_s, x }, { u"y"_s, y }, { u"scaleX"_s, scale.x() }, { u"scaleY"_s, scale.y() } });
}

double JQUtils::fitWithAspectRatio(QSizeF size, QSizeF box)
{
    constexpr double wide = 1.33;
    if (size.isEmpty())
        return 1;
    // Only the shape of the size decides which side is matched, not that of the box: 200 by 100 in
    // a box of 100 by 100 gets the factor 1 and is wider than the box.
    return size.width() / size.height() >= wide ? box.height() / size.height() : box.width() / size.width();
}

// Of a size that is wider than high, and of the first guess at its fit
static QSizeF keepingWideShape(QSizeF size, QSizeF guess, QSizeF box)
{
    const double ratio = size.height() / size.width();
    // The width of the guess is tried first; where the height that goes with it reaches the box's,
    // the height of the guess decides instead.
    if (guess.width() * ratio < box.height())
        return { guess.width(), guess.width() * ratio };
    return { guess.height() * size.width() / size.height(), guess.height() };
}

QSizeF JQUtils::calculateAspectRatio(QSizeF size, QSizeF box)
{
    // Only a size that is smaller in both directions is left alone.
    if (size.isEmpty() || (size.width() < box.width() && size.height() < box.height()))
        return size;
    if (box.isEmpty())
        return { 0, 0 };
    const auto bounded = [](double length, double limit) { return length > limit ? limit : length * length / limit; };
    // For 300 by 200 in a box of 400 by 100 the guess is 225 by 100. A width of 225 would need a
    // height of 150, so the result is 150 by 100.
    const QSizeF guess(bounded(size.width(), box.width()), bounded(size.height(), box.height()));
    if (size.width() > size.height())
        return keepingWideShape(size, guess, box);
    // A high shape is a wide one with its axes swapped, and is swapped back at the end.
    if (size.height() > size.width())
        return keepingWideShape(size.transposed(), guess.transposed(), box.transposed()).transposed();
    return guess;
}

int JQUtils::getOptimizedSizedImage(const QList<QSize>& offered)
{
    const int last = int(offered.size()) - 1;
    for (int position = last; position > 0; --position) {
        const QSize size = offered[position];
        // One side within its limit is enough.
        if (size.width() <= INT_MAX_IMAGE_WIDTH || size.height() <= INT_MAX_IMAGE_HEIGHT)
            return position;
        log(u"Skipping Image with %1*%2"_s.arg(size.width()).arg(size.height()));
    }
    // For an empty list this is -1, which a caller must not use as a position.
    return last;
}

JQUtils::EditorDimensions JQUtils::calculateEditorDimensions()
{
    const QSizeF slide(1024, 768);
    const DisplayObject* stage = JQModel::instance().main().appStage();
    if (!stage)
        return { slide, 1, {} };
    const double width = stage->width() - EDITOR_LEFT_PADDING - INT_APP_BUTTON_SIZE;
    const double height = stage->height() - INT_FOOTER_HEIGHT - INT_APP_BUTTON_SIZE - INT_PAD_40;
    // The smaller ratio lets the slide fit both ways. In a free area of 1280 by 768 it is 1, which
    // leaves 128 on the left and on the right.
    const double scale = std::min(width / slide.width(), height / slide.height());
    return { slide, scale, { (width - slide.width() * scale) / 2, INT_APP_BUTTON_SIZE + INT_PAD_20 + (height - slide.height() * scale) / 2 } };
}

void JQUtils::alignCenterV(DisplayObject* object, const DisplayObject* container)
{
    VXCoreUtils::alcv(object, container);
}

void JQUtils::alignCenterH(DisplayObject* object, const DisplayObject* container)
{
    VXCoreUtils::alch(object, container);
}

} // namespace rillex::presentation
