#pragma once

#include "runtime/asset/svg_values.h"
#include "runtime/paint/drawing.h"

namespace rillex {

// What becomes one display object: a named group, a group that is faded or clipped as a whole, or what lies between such.
struct SvgPart {
    QString name {};
    QTransform matrix {};
    double opacity = 1;
    bool fadesAsOne = false;                   // its figures overlap, and must not show through each other
    std::shared_ptr<const Drawing> drawing {}; // what lies behind the parts
    std::shared_ptr<const Drawing> clip {};
    std::vector<SvgPart> parts {};
};

} // namespace rillex

namespace rillex::svg {

// Reads one picture.
class Reader {
public:
    Reader(const Xml& svg, QSizeF size);

    SvgPart read();
    QStringList ignored() const; // what the picture asks for and doesn't get

private:
    // Where elements draw to, and what they inherit.
    struct Canvas {
        SvgPart part {};
        QList<Figure> figures {};
        QRectF box {}; // of the geometry, without lines

        void add(SvgPart inner);
        void closeDrawing();
    };
    struct Context {
        Properties style {};
        QTransform matrix {};
        int depth = 0;
        bool isClip = false; // only geometry counts
    };

    void readElement(const Xml& element, Context context, Canvas& canvas);
    void readApart(const Xml& element, const Properties& own, const Context& context, Canvas& canvas);
    void readContent(const Xml& element, Context context, Canvas& canvas);
    void readUse(const Xml& use, Context context, Canvas& canvas);
    std::shared_ptr<const Drawing> readClip(const Xml& clipPath, const QRectF& box, int depth);

    QPainterPath outline(const Xml& element) const;
    void addFigures(QPainterPath path, const Context& context, Canvas& canvas);
    std::optional<Paint> paint(const QString& role, const Context& context, const QRectF& box);
    GradientPaint gradient(const Xml& element, const Context& context, const QRectF& box, double opacity) const;
    Xml target(const Xml& element) const; // of its href

    Xml _svg;
    QSizeF _size;
    QSizeF _view; // what per cents are of
    QHash<QString, Xml> _byId;
    StyleSheet _sheet;
    QSet<QString> _ignored;
    int _elementsLeft = 100'000;
    qint64 _pointsLeft = 2'000'000; // of all outlines, and what else takes as long to read
    int _partsLeft = 2000;
};

} // namespace rillex::svg
