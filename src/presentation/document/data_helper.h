#pragma once

#include "presentation/slide/image_record.h"
#include "runtime/event/event_dispatcher.h"
#include "runtime/paint/color_transform.h"
#include "runtime/text/text_format.h"
#include "runtime/xml/xml.h"

#include <QImage>

namespace rillex {
class DisplayObject;
}

namespace rillex::presentation {

class Slide;
class SlideElement;

// What an editor does with the document of the engine's model. Each group has a source of its own, data_helper_slides.cpp and so on.
class DataHelper : public EventDispatcher {
public:
    static DataHelper& instance();

    // Templates: new nodes each time
    Xml getMainDocXml() const;
    Xml getSlideXml(const QString& type = u"content"_s) const;
    Xml getDocContentTemplate() const;
    Xml getNewSlideXml() const;
    Xml getNewSlideXmlWithContent() const;
    Xml getNewSlideTitleXml() const;
    Xml getNewSlideWithImageXml() const;
    Xml getCreditSlideXml() const;
    Xml getNewSubTitle() const;
    Xml getXmlCharts() const; // a row of a chart
    Xml getTableHeaderXml() const;
    XmlList getEmptyTableXmlList() const; // 4 by 4 cells, the last one first
    XmlList getTableXmlList() const;
    const Xml& xmlNewAsset() const; // a shape for infographics; all share this one

    // Slides, without their views
    Xml getDocumentSlides() const;
    int getSlideCount() const;
    Xml getSlideByOrder(int position) const;
    Xml getSlideById(const QString& id) const;
    int getSlideNumber(const Xml& slide) const;
    enum class KeepStyle { No, Yes };
    void addSlide(const Xml& slide, int position = -1, KeepStyle keepStyle = KeepStyle::No);
    void deleteSlide(int position); // and its view
    void reOrderSlides(int from, int to, const QString& where);
    void applyStyleToSlide(const Xml& slide, const Xml& style, const QString& nodeName, const QString& styleIndex);
    void mergeSlideStyleToActualSlide(const Xml& target, const Xml& source);
    void applyLayoutToAllSlides(const QString& layoutName); // a name that begins with "i" is for slides with graphics

    // Their views
    void addSlideInstance(Slide* view, int position);
    Slide* getSlideInstance(int position) const;
    void removeSlideInstance(int position);
    void resizeAllSlide();
    QSizeF getSlideDimensions() const; // 10 by 10 without a host

    // Their theme and their titles
    QString getCurrentDocTheme() const;
    QString getCurrentDocThemeName() const;
    Xml getXmlCurrentDocTheme() const;
    struct SlideTitle {
        QString label;
        int index;
        bool operator==(const SlideTitle&) const = default;
    };
    QList<SlideTitle> getSlideTitlesArray() const;
    Xml getSplittedSlideTitle() const; // a "tag" for each word of the current slide's title

    // The manifest of the document's package; the host's controller holds it
    static const QString strTemplateManifest;
    static const QString strDefaultManifest; // a blank entry
    static const QString strTemplateMeta;
    Xml getDocManifextTempate() const;
    QString defaultManifest() const { return strDefaultManifest; }
    void addManifestEntry(const QString& type, const QString& path, const QString& mediaType, const QString& commonPath = {});
    void deleteManifestEntry(const QString& path);
    // The cached pictures that the package still lacks; nothing when none is marked so.
    enum class ClearMarks { No, Yes };
    std::optional<QList<ImageRecord>> processManifestData(ClearMarks clearMarks = ClearMarks::Yes);

    // Pictures
    QImage getSlideThumbnailBitmapData(DisplayObject* slide, double width = 0, double height = 0) const; // null when it can't be made
    QString getImageScaleType(const QImage& picture, double width, double height) const;
    void updateImageProportions(Slide* slide, const QString& scaleType, double x, double y);
    struct PhotoCredit {
        QString slideNo;
        QString ownerName;
        QString photoURL;
        QString ownerURL;
        QString licenseURL;
    };
    QList<PhotoCredit> getPptxFlickrDetails() const;
    QList<ColorTransform> getPieChartColorTranformValue() const; // four steps towards white
    void loadImageData(const QString& mode);

    // Texts
    inline static Xml xmlHelp; // by screens and components
    TextFormat getHighLightTextFormat(const TextFormat& format, quint32 color) const;
    const QStringList& getBadWords();
    QString cleanseChatText(QString text);

    // The display tree
    bool isBelongs(const DisplayObject* object, const DisplayObject* ancestor) const;
    bool isBelongsByClassName(const DisplayObject* object, const QString& className) const;
    SlideElement* getParentSlideElement(DisplayObject* object) const; // the object itself counts

    // Only the helper itself has a lock to construct with; without one an Error is thrown.
    class SingletonLock;
    explicit DataHelper(const SingletonLock* lock);

private:
    std::optional<QStringList> _badWords;
};

} // namespace rillex::presentation
