#pragma once

#include "presentation/slide/i_slide.h"
#include "presentation/slide/slide_element.h"

namespace rillex::presentation {

class GraphicPlaceHolder;
class ImageSprite;
class PreviewScreen;
class SlideAnnotations;
class SlideRun;
struct VOMagnify;

// A change from one slide to the next, for a host that wants to note it.
struct SlideActivity {
    QString previousSlideId;
    QString nextSlideId;
    int nextSlideIndex = 0;
};

// The view of one slide. It gives each element of its node a host and draws them one after another; then it lays them out,
// adds its master, and tells Event::Complete. Those of its elements bubble through it: check the target.
//
//     slide->setData(node);
//     slide->setWidth(1024);
//     slide->setHeight(768);
//     slide->draw();
class Slide : public ISlide {
public:
    // An element's SLIDE_ELEMENT_DATA_UPDATE_EVENT goes on as this.
    inline static const QString SLIDE_ELEMENT_PROPERTY_UPDATE = u"SlideElementPropertyUpdateEvent"_s;

    Slide();
    ~Slide() override;

    QString id() const override;
    const Xml& data() const override { return _data; }
    void setData(const Xml& slide) override; // chooses the layout
    bool isSaved() const override { return _isSaved; }
    void setIsSaved(bool saved) override;
    bool fontLoaded() const override { return _fontLoaded; }
    void setFontLoaded(bool loaded) override { _fontLoaded = loaded; }
    const QString& type() const override { return _type; }
    void setType(const QString& type) override { _type = type; }
    const QString& mode() const override { return _mode; }
    void setMode(const QString& mode) override { _mode = mode; }
    int index() const override;
    void setIndex(int index) override { _index = index; }
    ISlideLayout* layout() const override;
    void setLayout(const Ref<ISlideLayout>& layout) override;
    Object* owner() const { return _owner.get(); } // of a master: the slide that shows it
    void setOwner(Object* owner) { _owner = owner; }
    Slide* getMasterSlide() const { return _masterSlide; }
    bool isEditable() const { return acceptsPointer(); }
    void setEditable(bool editable);

    QString templateDocID; // where the pictures of a slide from a user's template lie
    QString selectedTextFieldType; // the text that is being edited
    bool animationPlaying = false; // the host's own

    // The size that it was designed for; 0 is ignored.
    double width() const override { return _width; }
    double height() const override { return _height; }
    void setWidth(double width) override;
    void setHeight(double height) override;
    void resize() override;
    double growth() const; // see growthOn()

    // Drawing
    void draw() override; // once; later calls only fit the annotations
    bool isDrawn() const override { return _drawn; }
    bool isDrawing() const { return _isDrawing; }
    void forcedClear(); // the next draw() builds everything again
    void applyTheme() override; // to its bands and its master's; ThemeUtils does the rest
    void updateSlideThumbnail(bool replace = false);

    // Elements
    const QList<Ref<SlideElement>>& elements() const override { return _elements; }
    SlideElement* graphicsElement() const override;
    SlideElement* steppingElement() const; // a picture or an icon can stand before the graphic whose highlights people step through
    SlideElement* getSlideElement(const QString& name) const override;
    Xml getSlideElementXML(const QString& name) const override { return _data.child(name); }
    void addSlideElement(const QString& name) override; // in the place of the one that has the name
    void deleteSlideElement(const QString& name) override;
    void hideSlideElement(const QString& name) override;
    void showSlideElement(const QString& name) override;
    void swapLayer(const QString& command); // "bringZavadovDown", "bringTextTop" or "bringZavadovTop"
    void updateAnimationOrder();
    bool isChartPresent() const; // or any other graphic that an engine draws
    bool isBackgroundImagePresent() const;
    bool hasBgImage() const; // a background of any kind
    double imageActualWidth() const { return imageActualSize().width(); }
    double imageActualHeight() const { return imageActualSize().height(); }
    QString diagramType() const;

    // Layout and backgrounds
    void validateDisplayList() override;
    void layoutTextFields();
    void updatePlaceHolderData(const Xml& placeholder);
    void drawTextBackgrund();
    void showTextBackground(bool show);
    void showSlideBackground(bool show);
    DisplayObject* getInternalBackground() const override;
    double getMaxHeight(const QString& text, bool userResize) const; // "titletext" or "subtitletext"
    int getMaxWidth(const QString& text) const;
    void makeSlideTextFieldsEditable(bool editable);
    void hidePrompts(); // of empty texts, while the host presents

    // Moods; both calls end with "moodsChangedEvent"
    void applyMoods(const Ref<DocMoods>& mood) override;
    void removeMoods() override;
    DocMoods* moodsModel() const;

    // Annotations
    void addSlideAnnotation(const QString& id); // or shows the one that has the id as it is now
    void deleteSlideAnnotation(const QString& id);
    void deleteAllSlideAnnotations();
    SlideAnnotations* annotationOverlay() const; // null before the first draw
    QList<Ref<DisplayObject>> annotations() const;
    QList<ImageRecord> getAnnotationImageAssets() const override;
    bool hasMagnifier() const;
    VOMagnify voMagnify() const;
    void applyMagnifierImage(const QString& path, const QImage& picture);

    // Playing. A run brings the elements in one after another; without "start" it only hides them. Its end is told to the
    // PreviewScreen that shows the slide, and with EVENT_SLIDE_ELEMENT_ANIMATION_SEQUENCE_OVER in auto-play or elsewhere.
    void resetText(bool start = false, bool autoPlay = false, bool animated = true, bool fromBehind = false, bool announceEnd = true);
    void fadeOutElements();
    void unhideAllElements(); // ends the run, with everything at rest
    void playTextBGAnimation(double delay, bool animated = true);
    void onFinishTweenMiddle(bool slideIn);
    bool isAnimating() const { return _isAnimating; }
    bool hasGraphicStarted() const; // in the latest run
    void setIsAnimating(bool animating) { _isAnimating = animating; }
    bool isAutoPlaying() const { return _isAutoPlaying; }
    bool highlightAnimationOn() const { return _highlightAnimationOn; }
    bool textAnimationPlaying() const { return _textAnimationPlaying; }
    void setAnimationSpeed(double factor);
    const std::optional<SlideActivity>& slideActivity() const { return _slideActivity; }
    bool isInPresentationMode() const;
    bool isCurrentSlideInPresentationMode() const;

    // Between presenting and editing; all but the first and the last abandon a run
    void activate();
    void deactivate();
    void deactivateSlide();
    void resetAnimationFlags();
    void activateAnnotations();

private:
    friend class SlideRun;

    Sprite& content();
    void refitContent();
    void createSlideElemnts();
    SlideElement* createSlideElement(const QString& name);
    void initProgressiveAssetDraw();
    void hostCompleted(Event& event);
    void createMasterSlide();
    void commitSlideDraw();
    void dispatchEventABitLater();
    void doDraw(SlideElement& host);
    void addedHostCompleted(Event& event);
    void elementDataUpdated(Event& event);
    void doubleClicked(PointerEvent& event);
    void refreshThumbnail() { updateSlideThumbnail(); }
    void handOverThumbnail();
    void refreshMagnifierSource();
    QSizeF imageActualSize() const;

    void bringTextsOnTop();
    void takeGroundOf(const Slide& master);
    void stackGrounds();
    void bringToTop(DisplayObject* layer);
    void replaceUnknownLayout();
    void layoutCompleted(Event& event);
    void showPlaceHolder(const Xml& placeholder);
    void drawBackground();
    void drawBackdrop(const SlideBackground& record);
    double maxTitleHeight(bool userResize) const;
    double maxSubtitleHeight(bool userResize) const;

    void firstHostTookMood(Event& event);
    void diagramTookMood(Event& event);
    void firstHostLostMood(Event& event);
    void restoreOwnLayout();
    void layOutAs(const QString& layoutName);
    bool layOutByMood(const QString& assetName);
    QString hidingSameTexts(const QString& layoutName) const;

    void abandonRun();
    void dispatchAllAnimationCompleteEvent(bool autoPlay);
    PreviewScreen* presentingScreen() const;

    Xml _data;
    QString _type;
    QString _mode;
    int _index = 0;
    double _width = 0;
    double _height = 0;
    bool _isSaved = false;
    bool _fontLoaded = false;
    Weak<Object> _owner;
    Ref<ISlideLayout> _layout;
    Ref<DocMoods> _moodsModel;

    QList<Ref<SlideElement>> _elements; // in the order of their nodes, however they are stacked
    QList<Weak<SlideElement>> _undrawn; // what the first draw has still to do
    Ref<Sprite> _spSlideContentBase;
    Ref<Sprite> _spTextBackground;
    Ref<ImageSprite> _slideBGSprite;
    Ref<GraphicPlaceHolder> _spGrahicPlaceHolder;
    Ref<SlideAnnotations> _spAnnotations;
    Ref<Slide> _masterSlide;
    Ref<Object> _drawing; // owns the callbacks of one drawing, so that forcedClear() ends them
    bool _drawn = false;
    bool _isDrawing = false;
    bool _isThemed = false;
    std::optional<bool> _thumbnailDue; // and whether it replaces the former one

    Ref<SlideRun> _run;
    std::optional<SlideActivity> _slideActivity;
    double _animationSpeed = 1;
    bool _isAnimating = false;
    bool _isAutoPlaying = false;
    bool _highlightAnimationOn = true;
    bool _isPlayingFromBehind = false;
    bool _textAnimationPlaying = false;
};

} // namespace rillex::presentation
