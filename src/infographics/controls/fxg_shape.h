#pragma once

#include "fxg/elements/display_element.h"
#include "infographics/controls/draw_fxg.h"

namespace rillex::infographics {

// Artwork that fills its control: scaled as a whole, or in nine parts, whose corners keep their size while edges and centre stretch.
class FXGShape : public DrawFXG {
public:
    void setXmlData(const Xml& node) override;
    void reDrawShape() override { layOutLater(); }
    void updateCenterDimensions(); // places the nine parts

    fxg::FXGPlacedElement* part(const QString& id) const { return _parts.value(id).element.get(); } // of artwork in nine parts

protected:
    void propertyChanged(const QString& name) override;
    virtual void artworkDrawn(); // for the first time
    virtual void setShapeColor();

    bool isNineSlice() const { return _node.flag(PROP_SCALE9GRID); }
    QList<fxg::FXGPlacedElement*> renderedParts() const; // what the artwork's groups hold
    void setScale1(); // fits the artwork to the node's size
    void measureScale();
    std::optional<QSizeF> storedScale() const;
    void storeScale(QSizeF scale);
    QSizeF growth() const; // of the node since its size was last noted
    void noteSize() { _oldSize = sizeOf(_node); }

    // A holder is drawn once both its frame and its content are.
    void frameDrawn();
    void contentDrawn();

    static constexpr double layoutDelay = 20;
    QSizeF _borderScale { 1, 1 }; // of the corners, and across the edges

private:
    struct Part {
        Weak<fxg::FXGPlacedElement> element;
        QRectF designed;
    };
    void scanParts(const std::optional<QSizeF>& scale);
    void layOutLater();
    void reportWhenWhole();

    QHash<QString, Part> _parts;
    QSizeF _oldSize;
    bool _isFrameDrawn = false;
    bool _isContentDrawn = false;
};

} // namespace rillex::infographics
