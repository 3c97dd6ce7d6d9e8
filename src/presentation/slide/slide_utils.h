#pragma once

#include "presentation/slide/slide.h"

namespace rillex {
class TextField;
}

namespace rillex::presentation {

struct LayoutVO;
class SlideImage;
class SpriteTextField;

// One element's turn in the run of its slide.
struct AnimationEntry {
    QString type;
    int aOrder = 0;
    double delay = 0; // seconds
};

// A document's picture for a cell of a table.
struct DocImage {
    QImage bmpd; // null when it is not in the cache
    QString imageURL; // the picture's path belongs behind it
};

} // namespace rillex::presentation

// What the slide engine looks up and does across slides and elements. There is a source for each topic.
namespace rillex::presentation::SlideUtils {

// The registry of elements, by the names of their nodes
bool isSlideElement(const QString& kind);
Xml getSlideElementXML(const QString& kind);
Ref<DisplayObject> getSlideElement(const QString& kind); // a new view; null when its class is unknown
Ref<ISlideElementController> getSlideElementController(const QString& kind); // null when the kind has none
bool applyLayoutOnInsertion(const QString& kind);

// New views of the built-in kinds. Those of engines above come from the registry: null without their engine.
Ref<ImageSprite> createImageSprite();
Ref<SlideImage> createTavroImageSprite();
Ref<SpriteTextField> createTextSprite();
inline Ref<DisplayObject> createDiagramSprite()
{
    return getSlideElement(u"diagramData"_s);
}
inline Ref<DisplayObject> createImageStackSprite()
{
    return getSlideElement(u"imagestackData"_s);
}
inline Ref<DisplayObject> createTextStackSprite()
{
    return getSlideElement(u"textstackData"_s);
}
inline Ref<DisplayObject> createZavadovSprite()
{
    return getSlideElement(u"zavadovData"_s);
}
inline Ref<DisplayObject> createIconSprite()
{
    return getSlideElement(u"icon"_s);
}
inline Ref<DisplayObject> createCanvasSprite()
{
    return make<Sprite>();
}

// The elements of a slide
SlideElement* getGraphicAsset(const ISlide* slide);
QList<SlideElement*> getAllSlideElements(const ISlide* slide); // its visible texts, its graphic and its infographic page
DisplayObject* getElementView(const ISlide& slide, const QString& kind); // null without that element
inline DisplayObject* getDiagramElement(const ISlide& slide)
{
    return getElementView(slide, u"diagramData"_s);
}
inline DisplayObject* getChartElement(const ISlide& slide)
{
    return getElementView(slide, u"chartData"_s);
}
inline DisplayObject* getZavadovElement(const ISlide& slide)
{
    return getElementView(slide, u"zavadovData"_s);
}
inline DisplayObject* getCanvasElement(const ISlide& slide)
{
    return getElementView(slide, u"canvasData"_s);
}
inline DisplayObject* getBackgroundElement(const ISlide& slide)
{
    return getElementView(slide, u"background"_s);
}
inline DisplayObject* getMapElement(const ISlide& slide)
{
    return getElementView(slide, u"tavroMap"_s);
}
inline DisplayObject* getTableElement(const ISlide& slide)
{
    return getElementView(slide, u"grid"_s);
}
inline DisplayObject* getGanttElement(const ISlide& slide)
{
    return getElementView(slide, u"gantt"_s);
}
inline DisplayObject* getIconElement(const ISlide& slide)
{
    return getElementView(slide, u"icon"_s);
}
inline DisplayObject* getImageStackElement(const ISlide& slide)
{
    return getElementView(slide, u"imagestackData"_s);
}
inline DisplayObject* getTextStackElement(const ISlide& slide)
{
    return getElementView(slide, u"textstackData"_s);
}
bool isAssetInSlide(const QString& kind, const Xml& slide);
QString getDiagramCategoryName(const Xml& diagram); // under which a mood describes it
bool isDefaultText(const SlideElement& host); // it still shows its prompt
void updateSlideElementData(const Xml& element, const ISlide& slide); // it goes to the end, in the place of the first of its name

// The document's slides
int getSlideIndex(const Xml& slide); // -1 when it is none of them
Xml getMasterSlideData(const QString& id);
ISlide* getMasterSlide(); // the first one
void forceRedrawSlides();
void ensureSlideVisible(const QString& slideId);
void undoRedoTableData(const QString& slideId, const QString& xml);
void undoRedoGanttData(const QString& slideId, const QString& xml);

// Which layout a slide takes. An element is a node; of a background, the node too.
QList<Ref<LayoutStructure>> getSupportedLayouts(const Xml& element); // by their ids
QString getDefaultLayout(const QString& assetKey, const Xml& element, const QString& previousLayout = {});
QString getDefaultLayoutFromList(const Xml& element, const QString& previousLayout = {});
Ref<ISlideLayout> getSlideLayout(const ISlide& slide);
QString getLayoutOriginalName(const QString& layoutName); // without its flip and "::"
QString updateLayoutNameBasedOnUserSetting(const ISlide& slide, const QString& layoutName); // its hidden texts stay hidden
void upTextPropertiesFromLayout(const LayoutVO& item, Xml text);

// Texts
SpriteTextField* getTextBox(const ISlide& slide, const QString& kind); // null without it
int getLargestWidth(const TextField& field);
int getLeftMostTextXPos(const TextField& field);
QList<QRectF> getTextFieldRects(const Slide& slide); // where the band behind them lies
bool isOnlyPrompt(const Xml& node); // an empty text, which shows nothing while the slide is presented
QString groundOfDesign(const Slide& slide); // the colour that a design paints behind the texts; empty where they stand on the slide's own
SolidPaint bandOfTexts(const Slide& slide); // transparent where none is shown

// Pictures. Nothing is loaded: what no cache holds is left out.
QList<ImageRecord> getSlideImages(const ISlide& slide);
QList<ImageRecord> getBackgroundImages(const ISlide& slide);
QList<ImageRecord> getImage(const QString& path);
QList<ImageRecord> getZavadovImages(const XmlList& nodes, const QString& attribute);
QList<ImageRecord> getDiagramImages(const XmlList& nodes);
QList<ImageRecord> getChartImages(const Xml& charts);
void storeImage(const QString& path, const QImage& picture); // for all engines, and in the manifest
DocImage getDocImageForTable(const QString& path);
QString getDocResourceAddress(); // of the document's pictures on the server; a path belongs behind it
int getImageScaleFor(const QString& scaleType, const QImage& picture); // "fitWithAspectRatio" and "none" go by its size
int getImageScaleTypeAsIndex(const QString& scaleType);
int getOptimalBGScaleType(const QImage& picture);
int getDefaultOptimalImageScale(int width, int height);

// The order in which elements come in
QList<AnimationEntry> getDefaultSlideElemntsAnimationOrder(const ISlide& slide);
Xml getElementAnimationOrder(const QString& kindOrGroup); // its timing
int getAnimationOrderOfElement(const ISlide& slide, const QString& kind);
void modifyAnimationOrder(const QString& kind, QList<AnimationEntry>& sequence, double delay); // that element comes first

// Playing. With capture, each step of an auto-play leaves a picture among JQModel's shared images.
void playSlideElementAnimation(Slide& slide, bool autoPlay = false, bool capture = false);
void bringNextSlide(Slide& slide, bool autoPlay = false); // in auto-play, walks the graphic through its steps
QImage getSlideAsImage(DisplayObject& slide);
void addSlideImageToDocument(const QString& name, const QImage& picture, const Object& source, bool isMainSlide = true);

} // namespace rillex::presentation::SlideUtils
