#pragma once

#include "presentation/slide/image_record.h"
#include "runtime/display/sprite.h"
#include "runtime/xml/xml.h"

namespace rillex::presentation {

class DocMoods;
class ISlideLayout;
class SlideElement;

// The view of one slide, as documents, layouts, themes, moods and elements see it. Slide is the engine's own.
class ISlide : public Sprite {
public:
    inline static const QString MODE_HIGHLIGHT = u"highlight"_s;
    inline static const QString MODE_MASTER = u"master"_s;

    virtual QString id() const = 0; // that of its node
    virtual const Xml& data() const = 0;
    virtual void setData(const Xml& slide) = 0;
    virtual bool isSaved() const = 0; // its pictures are the document's, not a template's
    virtual void setIsSaved(bool saved) = 0; // after the data
    virtual bool fontLoaded() const = 0;
    virtual void setFontLoaded(bool loaded) = 0;
    virtual const QString& type() const = 0;
    virtual void setType(const QString& type) = 0;
    virtual const QString& mode() const = 0; // "" for a main slide
    virtual void setMode(const QString& mode) = 0;
    virtual int index() const = 0; // -1 when it is not among the document's slides
    virtual void setIndex(int index) = 0; // of a highlight slide
    virtual ISlideLayout* layout() const = 0;
    virtual void setLayout(const Ref<ISlideLayout>& layout) = 0;

    virtual void draw() = 0;
    virtual bool isDrawn() const = 0;
    virtual void resize() = 0;
    virtual void validateDisplayList() = 0;
    virtual void applyTheme() = 0;
    virtual void applyMoods(const Ref<DocMoods>& mood) = 0;
    virtual void removeMoods() = 0;

    // Elements go by the names of their nodes.
    virtual const QList<Ref<SlideElement>>& elements() const = 0;
    virtual SlideElement* graphicsElement() const = 0;
    virtual SlideElement* getSlideElement(const QString& name) const = 0;
    virtual Xml getSlideElementXML(const QString& name) const = 0;
    virtual void addSlideElement(const QString& name) = 0;
    virtual void deleteSlideElement(const QString& name) = 0;
    virtual void hideSlideElement(const QString& name) = 0;
    virtual void showSlideElement(const QString& name) = 0;
    virtual DisplayObject* getInternalBackground() const = 0;
    virtual QList<ImageRecord> getAnnotationImageAssets() const = 0;
};

} // namespace rillex::presentation
