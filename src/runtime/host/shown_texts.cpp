/*
 * Collects the texts that can be seen on a stage by visiting its tree from back to front. On the
 * way down, visit narrows the clip and combines the colors. A text field adds its text to the
 * list, and solid figures painted later take out the texts that they cover. So the list holds, at
 * each moment, what is still visible of what has been painted so far.
 */
#include "runtime/host/shown_texts.h"

#include "runtime/display/shape.h"
#include "runtime/display/stage.h"
#include "runtime/display/text_field.h"

namespace rillex {

namespace {

// Walks through the tree as painting does.
class TextFinder {
public:
    QList<ShownText> texts;

    void visit(const DisplayObject& object, const ColorTransform& outerColors, const QRectF& outerClip, bool masked)
    {
        // An object that serves as a mask is not painted itself.
        if (!object.isVisible() || object.alpha() <= 0 || object.maskedObject())
            return;
        QRectF clip = outerClip;
        if (object.clipRect())
            clip &= object.worldMatrix().mapRect(*object.clipRect());
        if (const DisplayObject* mask = object.mask()) {
            // Only the mask's bounding box cuts texts. Its true outline may be smaller, so figures
            // below a mask are not trusted to cover anything.
            clip &= mask->worldMatrix().mapRect(mask->bounds());
            masked = true;
        }
        const ColorTransform colors = object.colorTransform().within(ColorTransform::fade(object.alpha()).within(outerColors));
        // Opaque black tells whether the transforms leave any opacity; if not, the children can't
        // show either.
        if (clip.isEmpty() || colors.apply(Qt::black).alpha() == 0)
            return;

        if (const auto* shape = as<Shape>(&object)) {
            if (!masked)
                cover(*shape->graphics().drawing(), object, colors, clip);
        } else if (const auto* field = as<TextField>(&object)) {
            add(*field, colors, clip);
        } else if (const auto* sprite = as<Sprite>(&object)) {
            // Before the children, since a sprite's own graphics lie beneath them and must not
            // remove their texts.
            if (!masked)
                cover(*sprite->graphics().drawing(), object, colors, clip);
            for (const Ref<DisplayObject>& child : sprite->children())
                visit(*child, colors, clip, masked);
        }
    }

private:
    void add(const TextField& field, const ColorTransform& colors, const QRectF& clip)
    {
        const QString text = field.shownText().remove(QChar::SoftHyphen);
        if (text.trimmed().isEmpty())
            return;
        QRectF box;
        // Lines that are scrolled out above get a negative y. They still count for the box, and
        // the field's own rectangle cuts them from the shown part.
        double y = TextField::margin - field.scrollY();
        for (int line = 0; line < field.lineCount(); ++line) {
            const LineMetrics metrics = field.lineMetrics(line);
            box |= QRectF(TextField::margin - field.scrollX() + metrics.x, y, metrics.width, metrics.height);
            y += metrics.height;
        }
        const QTransform& toStage = field.worldMatrix();
        const QRectF stageBox = toStage.mapRect(box);
        const QRectF shown = stageBox & clip & toStage.mapRect(QRectF(0, 0, field.width(), field.height()));
        if (!shown.isEmpty())
            texts.append({ text, stageBox, shown, colors.apply(QColor(field.shownColor())).rgb() & 0xffffff });
    }

    void cover(const Drawing& drawing, const DisplayObject& object, const ColorTransform& colors, const QRectF& clip)
    {
        // A matrix that flattens the object has no inverse, and such an object covers no area.
        if (texts.isEmpty() || !object.worldMatrix().isInvertible())
            return;
        const QTransform fromStage = object.worldMatrix().inverted();
        for (const Figure& figure : drawing.figures) {
            const auto* paint = std::get_if<SolidPaint>(&figure.paint);
            // Only a filled, fully opaque figure hides a text: a paint with alpha 0.5 lets it
            // shine through.
            if (figure.line || !paint || colors.apply(QColor::fromRgbF(0, 0, 0, float(paint->alpha))).alpha() < 255)
                continue;
            texts.removeIf([&](const ShownText& text) {
                // In the figure's own coordinates. If it is rotated, this upright box is larger
                // than the text, so in doubt the text stays.
                const QRectF box = fromStage.mapRect(text.shown);
                // One figure must cover the whole shown part; two that hide half each leave the
                // text in the list. The comparison of bounds spares most paths the costlier test.
                return clip.contains(text.shown) && figure.bounds.contains(box) && figure.path.contains(box);
            });
        }
    }
};

} // namespace

QList<ShownText> shownTexts(const Stage& stage)
{
    TextFinder finder;
    finder.visit(stage, {}, QRectF(QPointF(), stage.size()), false);
    return finder.texts;
}

} // namespace rillex
