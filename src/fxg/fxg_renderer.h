#pragma once

#include "runtime/event/event_dispatcher.h"
#include "runtime/xml/xml.h"

namespace rillex {
class Sprite;
}

namespace rillex::fxg {

class ArtworkProgress;
class Graphic;

// Turns vector artwork, an XML document, into a tree of display objects that mirrors it: its elements by their order, their
// "name" and their "id". The tree stands when renderElement() returns; it is drawn in the next frame.
//
//     renderer->addEventListener(FXGRenderer::EVENT_DRAW_COMPLETE, { this, &IconView::iconDrawn });
//     renderer->renderElement(icon, host);
//     host->setScale(48 / renderer->graphic()->viewWidth);
//
// A renderer may render one artwork after another; each is reported drawn once, also an empty one.
class FXGRenderer : public EventDispatcher {
public:
    // The namespace of the artwork's elements: an address, or how it ends.
    explicit FXGRenderer(const QString& documentNS = u"fxg/2008"_s);
    ~FXGRenderer() override;

    inline static const QString EVENT_DRAW_COMPLETE = u"fxgShapeDrawn"_s;

    void renderElement(const Xml& node, Sprite* parent = nullptr);
    Graphic* graphic() const { return _graphic.get(); } // the last one

    const QString& documentNS() const { return _documentNS; }
    // Where the artwork's pictures lie, for loadPicture(): nothing else is loaded.
    void setPictureRoot(const QString& root) { _pictureRoot = root; }

private:
    class Builder;

    QString _documentNS;
    QString _pictureRoot;
    Ref<Graphic> _graphic;
};

} // namespace rillex::fxg
