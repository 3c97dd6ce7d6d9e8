#pragma once

#include "presentation/slide/element_view.h"

namespace rillex::presentation {
class Slide;
}

namespace rillex::diagrams {

class ChartSprite;

// For links between slides: the one in view goes first, since it may have no id, or share it. Null without such a slide.
presentation::Slide* linkableSlide(const QString& id);

// What a ChartSprite shows, as the sprite sees it: all that differs between a chart and a diagram. It adds its own view to the
// sprite, and calls the sprite's reportCompletion() whenever that view is drawn.
class HostedGraphic : public Object, public presentation::AnimatedView, public presentation::SteppedView {
public:
    explicit HostedGraphic(ChartSprite& host);
    ~HostedGraphic() override;

    virtual QString chartType() const = 0; // "normalChart" or "nonDataChart"
    virtual QString originalName() const = 0;
    virtual void draw() = 0; // once; it reports also when something can't be loaded
    virtual void clear() = 0;

    virtual void resize() = 0; // the sprite has another size
    virtual void updateElementDimensions() { resize(); } // the slide has been laid out

    virtual bool mayBecomeEditable() const { return true; }
    virtual void setEditable(bool editable) = 0;
    virtual void paste(const custom::VOPasteClipboard& clipboard) = 0;

    virtual void applyTheme(const QString& themeName, const QString& path) = 0;
    virtual bool applyMood(const presentation::DocMoods& mood) = 0; // false: it stays as it is, and doesn't report
    virtual void removeMoods() = 0;
    virtual Xml moodsData() const { return {}; }

protected:
    Ref<ChartSprite> host() const; // null once the sprite has gone
    static void shareComponentTheme(const QString& name, const Xml& theme); // with all engines, unless they have it

private:
    Weak<ChartSprite> _host;
};

} // namespace rillex::diagrams
