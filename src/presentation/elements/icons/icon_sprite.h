#pragma once

#include "presentation/elements/icons/icon_view.h"

namespace rillex::presentation {

// The view of a slide's "icon", in the highlight colour of the slide's title.
class IconSprite : public IconView, public ElementView {
public:
    void draw(const Xml& node) override { setData(node); }

protected:
    quint32 colorOfSurroundings() const override;
    Xml exportedArtwork(const QString& path) const override;
};

} // namespace rillex::presentation
