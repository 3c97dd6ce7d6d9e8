#pragma once

#include "presentation/slide/element_view.h"
#include "presentation/slide/i_slide_element.h"
#include "presentation/slide/slide_background.h"
#include "presentation/slide/slide_element_controller.h"
#include "presentation/slide/slide_element_event_constants.h"

namespace rillex::presentation {

class ISlide;
class Slide;
class SlideImageLoader;

// The host of one element of a slide: it makes the view for the element's node, and is its parent. Layouts, themes, moods,
// playback and editors reach the element through it alone. It is drawn once, and then tells Event::Complete.
class SlideElement : public ISlideElement {
public:
    // Views that edit their data in place send it, bubbling, with their properties.
    inline static const QString SLIDE_ELEMENT_DATA_UPDATE_EVENT = u"SlideElementDataUpdateEvent"_s;

    SlideElement();
    ~SlideElement() override;

    const QString& type() const override { return _type; }
    void setType(const QString& type) override { _type = type; }
    Xml data() const override; // empty for a background; under a mood, what a diagram shows
    void setData(const Xml& node) override { _data = node; }
    SlideBackground* background() const { return _background; } // the data of a background
    void setBackground(const Ref<SlideBackground>& background) { _background = background; }

    Slide* owner() const;
    void setOwner(Slide* slide);
    ISlide* ownerStack() const; // an owner that is an editor's own kind of slide
    void setOwnerStack(ISlide* slide);
    ISlide* elementBase() const; // the one of both that was set last
    const QString& slideID() const { return _slideId; }
    const Xml& xmlSlide() const { return _xmlSlide; }
    void setXmlSlide(const Xml& slide);
    bool hasCorporateAssets = false;

    DisplayObject* element() const { return _element; } // the view
    template <typename T> T* elementAs() const { return dynamic_cast<T*>(_element.get()); }
    ISlideElementController* slideElementController() const { return _controller; }

    // Its place is in whole pixels, and its view takes its size.
    void setX(double x) override;
    void setY(double y) override;
    void move(double x, double y) override;
    void setWidth(double width) override;
    void setHeight(double height) override;
    double elementWidth() const;
    double elementHeight() const; // 0 while the view is hidden
    void updateElementDimensions();

    void draw() override;
    void update(); // a text reads its node again; the thumbnail is renewed
    void show(); // a diagram fades in
    void setFocus();
    void removeImageElement();
    void clear() override;
    void removeAllItems() override;
    void createProgressbar();
    void removeProgressBar();

    QString elementOriginalName() const override;
    QList<Ref<LayoutStructure>> supportedLayouts() const override;
    QString defaultLayout() const override;
    bool isImageSupportingGraphic() const;
    bool isGraphicEditing() const;

    // Playing
    int animationOrder() const { return _animationOrder; }
    void setAnimationOrder(int order) { _animationOrder = order; }
    void writeAnimationOrder(int order); // into the document too
    bool isFirstElementToAnimate() const override;
    double nextSlideElementAnimationStartTime() const override;
    void setAnimationSpeed(double factor);
    void startAnimation(bool autoPlay = false, bool animated = true, bool fromLast = false);
    void stopAnimation();
    void playNextSlideElementAnimation();
    void startSlideShow();
    void endSlideShow();
    void activateSlide();
    void deactivateSlide();

    // Themes and moods; both calls for moods end with "moodsChangedEvent"
    void applyTheme(const QString& themeName, const QString& path = {}) override;
    void applyDocTheme();
    void applyMood(DocMoods& mood) override;
    void removeMoods() override;
    bool isMoodActive() const override { return _moodActive; }

    // What an editor does
    void applyStyleTheme(const QString& themeName, const QString& style = {});
    void applyChartStyle(const QString& style);
    void applyChartAppearance(const QString& appearance);
    void applyChartLayoutMap(const QString& layoutMap);
    void changeChart(const Value& settings);
    void changeChartFontSize(const Value& settings);
    void doPropertyChangeOperation(const custom::VOFloaterProperty& change) override;
    void applyImage(const QString& path, const QImage& picture);
    void applyIcon(const QString& name);
    QList<ImageRecord> getImageAssets();
    void pasteClipboardData(const custom::VOPasteClipboard& data);
    void pasteLocalClipboardGraphicElementInternalData(const custom::VOCopyClipboard& data);
    std::shared_ptr<custom::VOCopyClipboard> copyToClipboard();
    void undoRedoTableData(const QString& xml);
    void undoRedoGanttData(const QString& xml);

private:
    void adopt(ISlide* slide);
    void announcePlace(const QString& property, double value);
    void setResourceBases() const;
    void drawText();
    void drawBand();
    void drawRegistered();
    QSizeF sizeForView() const;
    void drawSheet();
    void completed();
    int storedOrDefaultOrder();
    int defaultAnimationOrder();
    void dispatchChartUpdateEvent();
    void tellMoodsChanged();

    // The background loads its pattern, the picture behind everything and its own picture, in this order.
    using Loaded = void (SlideElement::*)(const QString& path, const QImage& picture, const QByteArray& bytes);
    void drawBackground();
    SlideImageLoader& newLoader(Loaded loaded);
    void loadPicture(const QString& path, Loaded loaded);
    void loadBackdrop();
    void loadOwnPicture();
    void patternLoaded(const QString& path, const QImage& picture, const QByteArray& bytes);
    void backdropLoaded(const QString& path, const QImage& picture, const QByteArray& bytes);
    void ownPictureLoaded(const QString& path, const QImage& picture, const QByteArray& bytes);
    void finishBackground();

    QString _type;
    Xml _data;
    Ref<SlideBackground> _background;
    Weak<Slide> _owner;
    Weak<ISlide> _ownerStack;
    Weak<ISlide> _elementBase;
    QString _slideId;
    Xml _xmlSlide;
    Ref<DisplayObject> _element;
    Ref<ISlideElementController> _controller;
    Ref<SlideImageLoader> _loader;
    Weak<DisplayObject> _progressBar;
    int _animationOrder = 0;
    bool _moodActive = false;
};

} // namespace rillex::presentation
