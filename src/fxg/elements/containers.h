#pragma once

#include "fxg/elements/display_element.h"

namespace rillex::fxg {

// The root of an artwork. Whoever shows it scales it by the size of its view.
class Graphic : public FXGDisplayElement {
public:
    double viewWidth = notANumber;
    double viewHeight = notANumber;
    bool animate = false;

    QString pictureRoot; // where the pictures of the artwork lie

    void joinArtwork(ArtworkProgress& progress, const FXGDisplayElement* outer) override;
    const PropertyTable& properties() const override;
};

class Group : public FXGPlacedElement {
public:
    void joinArtwork(ArtworkProgress& progress, const FXGDisplayElement* outer) override;
};

} // namespace rillex::fxg
