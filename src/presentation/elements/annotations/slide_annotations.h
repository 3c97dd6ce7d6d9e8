#pragma once

#include "custom/view/controls/custom_sprite.h"
#include "presentation/elements/annotations/vo_magnify.h"
#include "presentation/slide/image_record.h"

namespace rillex::presentation {

class ISlide;
class VXMagnifier;

// The layer above a slide's content that holds its annotations: a magnifier for each such child of the "annotations" node.
// Where only one can answer or play, it is the first in the document.
class SlideAnnotations : public custom::CustomSprite {
public:
    SlideAnnotations();
    ~SlideAnnotations() override;

    const Xml& dataProvider() const { return _data; }
    void setDataProvider(const Xml& annotations);
    bool isValidDataProvider() const { return bool(_data); }
    void setOwner(ISlide* slide);
    void setMagnifySource(DisplayObject* content); // again whenever the content has changed; that costs next to nothing

    void addSlideAnnotation(const QString& id); // or shows the one that has the id as it is now
    void deleteSlideAnnotation(const QString& id);
    void deleteAllSlideAnnotations();
    QList<Ref<DisplayObject>> annotationElements() const;

    bool hasMagnifier() const { return !_items.isEmpty(); }
    VOMagnify voMagnify() const;
    QList<ImageRecord> getImageAssets() const;
    void applyMagnifierImage(const QString& path, const QImage& picture); // by way of the editor

    // The entrance ends with "allAnimationComplete", an EditorEvent with { boolAutoPlay }; one that is stopped does not end.
    void playAnimations(bool autoPlay);
    void stopAnimations();
    bool isAnimationPlaying() const { return _isPlaying; }
    bool isAnimationCompleted() const { return _isCompleted; }

    void activate(); // for editing
    void deactivate(); // until they are played

    void setVisible(bool visible) override;
    void resize() override;
    void removeAllItems() override;

private:
    void showItem(const Xml& node);
    VXMagnifier* item(const QString& id) const;
    void entranceEnded(Event& event);
    void complete();

    Xml _data;
    Weak<ISlide> _owner;
    Weak<DisplayObject> _source;
    QList<Ref<VXMagnifier>> _items;
    QHash<QString, VXMagnifier*> _itemsById;
    bool _autoPlay = false;
    bool _isPlaying = false;
    bool _isAwaited = false; // it plays, and has not been stopped
    bool _isCompleted = false;
};

} // namespace rillex::presentation
