/*
 * Declares the layout that a slide's elements are arranged by. It remembers only a name, a slide
 * and the latest results, while the records themselves come from LayoutUtils by that name.
 */
#pragma once

#include "presentation/layouts/i_slide_layout.h"
#include "presentation/layouts/layout_utils.h"
#include "runtime/time/timer.h"

namespace rillex::presentation {

class SlideLayout : public ISlideLayout {
public:
    Slide* viewPort() const override;
    void setViewPort(Slide* slide) override;
    const QString& name() const override { return _name; }
    // Only stores the name; the records change with the next call of structure().
    void setName(const QString& name) override { _name = name; }
    Ref<LayoutStructure> structure() override;
    void setStructure(const Ref<LayoutStructure>& structure) override { _structure = structure; }
    LayoutVO* getTextElementLayoutObjtect(const QString& itemName) const override;

    void layoutItems(const QList<Ref<SlideElement>>& elements) override;
    void layoutTextFields(const QList<Ref<SlideElement>>& elements) override;
    void layoutGraphicPlaceHolder(DisplayObject* placeholder) override;
    const Placement& layoutAsObject() const override { return _placement; }

private:
    void announceCompletion();

    QString _name;
    Ref<LayoutStructure> _structure;
    // Held weakly, so the layout doesn't keep its slide alive; users check it before placing
    // anything.
    Weak<Slide> _viewPort;
    Placement _placement;
    Timer _completion;
};

} // namespace rillex::presentation
