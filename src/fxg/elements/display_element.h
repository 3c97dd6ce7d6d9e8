#pragma once

#include "fxg/elements/element.h"
#include "runtime/display/sprite.h"
#include "runtime/object/budget.h"

namespace rillex::fxg {

class ArtworkProgress;

// An element that is shown. However much of it changes, it draws itself once, in the next frame.
class FXGDisplayElement : public Sprite, public IFXGElement {
public:
    Object& object() override { return *this; }
    FXGDisplayElement* display() override { return this; }

    bool hasRoom() const { return bool(_held); } // else it must be left out
    void invalidateDisplayList();

    // Takes its part in saying when the artwork is drawn. "outer" is the element around it, or null.
    virtual void joinArtwork(ArtworkProgress&, const FXGDisplayElement* /*outer*/) {}

protected:
    virtual void updateDisplayList() {}

private:
    const Held _held { Charge::HeldArtwork, 1 };
    bool _displayListInvalid = false;
};

// An element that an artwork places: it has an identity, filters, and a position that may be left open.
class FXGPlacedElement : public FXGDisplayElement {
public:
    FXGPlacedElement();
    ~FXGPlacedElement() override;

    // As the artwork says: not a number where it says nothing, and the element sits at 0. Moving it changes neither.
    double x() const { return _x; }
    double y() const { return _y; }
    void setX(double x) override;
    void setY(double y) override;

    QString id;
    // The size that a part of stretchable artwork is designed for.
    double w = notANumber;
    double h = notANumber;

    void takeFilter(FXGFilter* filter) override;
    const PropertyTable& properties() const override;

protected:
    void updateDisplayList() override;

private:
    double _x = notANumber;
    double _y = notANumber;
    QList<Ref<FXGFilter>> _filterElements;
    bool _filtersInvalid = false;
};

} // namespace rillex::fxg
