#pragma once

#include "runtime/paint/paint_list.h"

// What a drawing looks like on white.
inline QImage pictureOf(const rillex::Drawing& drawing, QSize size, const QTransform& transform = {}, const rillex::ColorTransform& colors = {})
{
    QImage image(size, QImage::Format_RGB32);
    rillex::PaintList list(image.rect());
    list.add(drawing, transform, colors, image.rect());
    rillex::paint(list, image, { image.rect() }, 0xffffffff);
    return image;
}

// How much black (0 to 255) lies on the pixels of a row or a column.
inline std::vector<int> inkOfRow(const QImage& image, int y)
{
    std::vector<int> ink;
    for (int x = 0; x < image.width(); ++x)
        ink.push_back(255 - qRed(image.pixel(x, y)));
    return ink;
}

inline std::vector<int> inkOfColumn(const QImage& image, int x)
{
    return inkOfRow(image.transformed(QTransform(0, 1, 1, 0, 0, 0)), x);
}
