#pragma once

#include "infographics/controls/control.h"
#include "runtime/display/fade_group.h"
#include "runtime/display/shape.h"

namespace rillex::infographics {

// A control whose node begins with vector artwork.
class DrawFXG : public Control {
public:
    DrawFXG();

    void setXmlData(const Xml& node) override;
    void setThemeStyle() override; // notes the artwork's colours in the node
    void drawDropThumbnail(double width, double height, const QImage& preview);

    FadeGroup& spFXG() const { return *_spFXG; }
    Shape& spImage() const { return *_spImage; }
    double numScaleX = 1; // of the artwork, without the application's scale
    double numScaleY = 1;
    Xml xmlSelectedTheme; // an editor's styles for texts

protected:
    void propertyChanged(const QString& name) override;

    Xml xmlFXG() const { return _node.elements().value(0); }
    // The parts stand when it returns, and are drawn with the next frame. That is reported also where there is no artwork.
    void renderFxg(const Xml& artwork, Sprite& container, const Callback<>& drawn = {});

private:
    void renderCompleted(const Callback<>& drawn);

    const Ref<FadeGroup> _spFXG = make<FadeGroup>();
    const Ref<Shape> _spImage = make<Shape>();
};

} // namespace rillex::infographics
