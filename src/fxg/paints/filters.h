#pragma once

#include "fxg/paints/gradient.h"
#include "runtime/paint/filter.h"

namespace rillex::fxg {

// An element that filters the one it lies in.
class FXGFilter : public Object, public IFXGElement {
public:
    virtual Filter getFilter() const = 0; // throws an Error for what can't be read

    Object& object() override { return *this; }
    void attachTo(IFXGElement& outer) override { outer.takeFilter(this); }
};

class BlurFilter : public FXGFilter {
public:
    double blurX = notANumber;
    double blurY = notANumber;
    double quality = 2;

    Filter getFilter() const override;
    const PropertyTable& properties() const override;

protected:
    // Fills in what all filters that blur have in common.
    template <typename Kind> Kind blurred(Kind filter) const;
};

class FXGStandardFilterBase : public BlurFilter {
public:
    double angle = notANumber;
    double distance = notANumber;
    double strength = notANumber;
    bool knockout = false;
    QString type; // "inner", "outer" or "full"

    const PropertyTable& properties() const override;

protected:
    template <typename Kind> Kind standard(Kind filter) const;
    FilterSide side(FilterSide missing) const;
};

class DropShadowFilter : public FXGStandardFilterBase {
public:
    quint32 color = 0;
    double alpha = 1;
    bool inner = false;
    bool hideObject = false;

    Filter getFilter() const override;
    const PropertyTable& properties() const override;
};

class BevelFilter : public FXGStandardFilterBase {
public:
    quint32 highlightColor = 0xffffff;
    double highlightAlpha = 0.5;
    quint32 shadowColor = 0;
    double shadowAlpha = 0.5;

    Filter getFilter() const override;
    const PropertyTable& properties() const override;
};

class GradientBevelFilter : public FXGStandardFilterBase {
public:
    GradientEntries entries;

    Filter getFilter() const override;
    void takeEntry(GradientEntry* entry) override { entries.append(entry); }
};

class GradientGlowFilter : public FXGStandardFilterBase {
public:
    GradientEntries entries;

    Filter getFilter() const override;
    void takeEntry(GradientEntry* entry) override { entries.append(entry); }
};

class ColorMatrixFilter : public FXGFilter {
public:
    QString matrix; // 20 numbers with commas between them

    Filter getFilter() const override;
    const PropertyTable& properties() const override;
};

} // namespace rillex::fxg
