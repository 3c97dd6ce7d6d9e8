#pragma once

#include "custom/view/controls/custom_sprite.h"
#include "runtime/xml/xml.h"

namespace rillex::custom {
struct VOFloaterProperty;
}

namespace rillex::presentation {

class DocMoods;
class LayoutStructure;

// The host of one element of a slide, as an editor sees it. SlideElement is the engine's own.
class ISlideElement : public custom::CustomSprite {
public:
    ISlideElement() : CustomSprite(custom::Input::On, custom::Input::On) {}

    virtual const QString& type() const = 0; // the name of its node
    virtual void setType(const QString& type) = 0;
    virtual Xml data() const = 0; // its node
    virtual void setData(const Xml& node) = 0;

    virtual void draw() = 0;
    virtual void clear() = 0;
    virtual void applyTheme(const QString& themeName, const QString& path = {}) = 0;
    virtual void doPropertyChangeOperation(const custom::VOFloaterProperty& change) = 0;
    virtual void applyMood(DocMoods& mood) = 0;
    virtual void removeMoods() = 0;
    virtual bool isMoodActive() const = 0;

    virtual bool isFirstElementToAnimate() const = 0;
    virtual double nextSlideElementAnimationStartTime() const = 0;
    virtual QString elementOriginalName() const = 0;
    virtual QList<Ref<LayoutStructure>> supportedLayouts() const = 0;
    virtual QString defaultLayout() const = 0;
};

} // namespace rillex::presentation
