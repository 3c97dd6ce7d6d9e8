#pragma once

#include "runtime/display/shape.h"
#include "runtime/xml/xml.h"

namespace rillex::infographics {

// How a picture lies in its area, a placeholder's slot or a grid's cell.
struct PictureFit {
    QPointF offset {}; // from the area's corner
    double scaleX = 1;
    double scaleY = 1;
    QSizeF size {};

    static PictureFit at(const QTransform& place, QSizeF picture);
    static PictureFit byRule(int rule, QSizeF picture, QSizeF area, QSizeF control); // an ImageScale; in whole pixels

    // By the node's rule. To cover, that is by its "imageClip"; where it has none, the one that covers the area may be written.
    enum class WriteClip { No, Yes };
    static PictureFit of(Xml node, QSizeF picture, QSizeF area, QSizeF control, WriteClip writeClip);

    void draw(Shape& layer, const QImage& picture, QPointF corner) const;
};

// What an editor of pictures is told of the one in an area: the data of EVENT_EDIT_IMAGE, as far as slots and cells agree.
Ref<Record> imageEditData(const Xml& node, const QImage& picture, QSizeF area, int index);

} // namespace rillex::infographics
