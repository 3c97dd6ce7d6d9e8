// The pictures of a slide, in whichever cache they lie.
#include "custom/model/editor_xml_constants.h"
#include "presentation/document/data_helper.h"
#include "presentation/layouts/layout_utils.h"
#include "presentation/model/constants.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/element_engine.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide_utils.h"
#include "runtime/asset/asset_loader.h"
#include "runtime/paint/picture_fit.h"
#include "suite/requests/document_resource.h"

namespace rillex::presentation::SlideUtils {

using namespace Constants;
using Scale = custom::EditorXMLConstants;

namespace {

const QString imagePath = u"imagePath"_s;

// Gives a list of one record or none, so that callers can simply add results together without
// testing for a miss.
QList<ImageRecord> keptBy(const QString& engineKind, const QString& path)
{
    const auto picture = ElementEngine::of(engineKind).picture(path);
    return picture ? QList<ImageRecord> { { path, picture->bmpd, picture->byteArrayImage } } : QList<ImageRecord>();
}

// From the document's cache, else from the first of these engines that has it.
QList<ImageRecord> lookUp(const QString& path, const QStringList& engineKinds)
{
    QList<ImageRecord> found = getImage(path);
    // The loop stops at the first hit, so the order of the kinds decides whose copy is used.
    for (auto kind = engineKinds.cbegin(); found.isEmpty() && kind != engineKinds.cend(); ++kind)
        found = keptBy(*kind, path);
    return found;
}

// Filters its own copy of the list. A node whose attribute is present but empty stays in.
XmlList having(const QString& attribute, XmlList nodes)
{
    nodes.removeIf([&attribute](const Xml& node) { return !node.hasAttribute(attribute); });
    return nodes;
}

// Gives an empty node when there are no elements, which lets the calls in getSlideImages be nested
// without checks.
Xml firstElementOf(const Xml& node)
{
    return node.elements().value(0);
}

// A slide without such an element gives an empty node, so the searches built on it find nothing.
Xml nodeOf(const ISlide& slide, const QString& kind)
{
    const SlideElement* host = slide.getSlideElement(kind);
    return host ? host->data() : Xml();
}

bool showsPicture(const Xml& chartRow)
{
    return chartRow.attribute(u"graphicType"_s) == u"image" && !chartRow.attribute(u"icon"_s).isEmpty();
}

// In the chart's middle, beside it and in its hole
QList<ImageRecord> imagesInPlaceholders(const Xml& charts)
{
    QList<ImageRecord> images;
    for (const QString& place : { u"chartPlaceholder"_s, u"outerPlaceholder"_s, u"identityPlaceholder"_s }) {
        // Each place has two attributes: "chartPlaceholderType" says what lies there, and
        // "chartPlaceholder" holds the path if that is an image.
        if (charts.attribute(place + u"Type"_s) == u"image")
            images += lookUp(charts.attribute(place), { STR_NODE_CHART });
    }
    return images;
}

QList<ImageRecord> imagesOfPage(const Xml& page)
{
    // Only the first slot is read, so a control that has just later slots contributes nothing.
    const QString firstSlot = u"iconImageName1"_s;
    XmlList gridItems;
    for (const Xml& control : page.elements()) {
        if (control.attribute(u"type"_s) == u"grid")
            gridItems += having(imagePath, control.descendants(u"item"_s));
    }
    // Repeated paths are dropped within each of the two calls, not between them, so a picture used
    // both in a slot and in a grid appears twice.
    return getZavadovImages(having(firstSlot, page.elements()), firstSlot) + getZavadovImages(gridItems, imagePath);
}

} // namespace

// Gathers the records source by source, in a fixed order. The lists are only joined, so a picture
// used by two elements is listed twice, and one found in no cache is left out.
QList<ImageRecord> getSlideImages(const ISlide& slide)
{
    QList<ImageRecord> images = getDiagramImages(having(imagePath, firstElementOf(nodeOf(slide, STR_NODE_DIAGRAM)).descendants(u"fxg"_s)));
    const Xml charts = firstElementOf(nodeOf(slide, STR_NODE_CHART));
    for (const Xml& row : charts.elements()) {
        // Asks the chart engine alone, while getChartImages looks in the document's cache first.
        if (showsPicture(row))
            images += keptBy(STR_NODE_CHART, row.attribute(u"icon"_s));
    }
    images += imagesInPlaceholders(charts);
    images += imagesOfPage(nodeOf(slide, STR_NODE_ZAVADOV));
    images += getBackgroundImages(slide);
    // The lists lie two levels below the image stack's node, and the pictures are their direct
    // children.
    for (const Xml& list : firstElementOf(firstElementOf(nodeOf(slide, STR_NODE_IMAGESTACK))).elements())
        images += getDiagramImages(having(imagePath, list.elements()));
    if (SlideElement* table = slide.getSlideElement(STR_NODE_TABLE))
        images += table->getImageAssets();
    return images + slide.getAnnotationImageAssets();
}

QList<ImageRecord> getBackgroundImages(const ISlide& slide)
{
    const SlideElement* host = slide.getSlideElement(STR_NODE_BACKGROUND);
    if (!host)
        return {};
    // The second picture counts only while the slide has an internal background.
    return getImage(host->background()->imagePath) + getImage(slide.getInternalBackground() ? host->background()->bgImagePath : QString());
}

// Searches the document's cache only; lookUp is the one that goes on to the engines.
QList<ImageRecord> getImage(const QString& path)
{
    const SyncBmd* stored = JQModel::instance().getSroredImage(path);
    return stored ? QList<ImageRecord> { { path, stored->bmpd, stored->baImage } } : QList<ImageRecord>();
}

QList<ImageRecord> getZavadovImages(const XmlList& nodes, const QString& attribute)
{
    QStringList paths;
    for (const Xml& node : nodes)
        paths.append(node.attribute(attribute));
    // One picture may serve many controls. The first occurrence keeps its place, so the order of
    // the nodes survives.
    paths.removeDuplicates();
    QList<ImageRecord> images;
    for (const QString& path : std::as_const(paths))
        images += lookUp(path, { STR_NODE_ZAVADOV });
    return images;
}

// Repeated paths are kept here, unlike in getZavadovImages: two nodes with the same picture give
// two records.
QList<ImageRecord> getDiagramImages(const XmlList& nodes)
{
    QList<ImageRecord> images;
    for (const Xml& node : nodes)
        images += lookUp(node.attribute(imagePath), { STR_NODE_DIAGRAM, STR_NODE_IMAGESTACK });
    return images;
}

QList<ImageRecord> getChartImages(const Xml& charts)
{
    QList<ImageRecord> images;
    for (const Xml& row : charts.elements()) {
        if (showsPicture(row))
            images += lookUp(row.attribute(u"icon"_s), { STR_NODE_CHART });
    }
    return images + imagesInPlaceholders(charts);
}

// Hands the picture to every engine as well as to the document's cache, because the lookups above
// search both. The manifest entry comes last, after the picture itself is stored.
void storeImage(const QString& path, const QImage& picture)
{
    // Leaves before anything is touched, so no manifest entry arises for a picture that does not
    // exist.
    if (path.isEmpty() || picture.isNull())
        return;
    for (const Ref<ElementEngine>& engine : ElementEngine::all())
        engine->storePicture(path, picture);
    JQModel::instance().storeImage(path, picture);
    DataHelper::instance().addManifestEntry(STR_MANIFEST_IMAGE, path, STR_MANIFEST_TYPE_EXTERNAL);
}

DocImage getDocImageForTable(const QString& path)
{
    // If the picture is not in the document's cache, its data is that of a default record, but the
    // address is filled in all the same.
    return { getImage(path).value(0).data, getDocResourceAddress() };
}

QString getDocResourceAddress()
{
    const JQModel& model = JQModel::instance();
    return suite::documentResourceRoot(joinedPath(model.strBaseURL, {}), model.strDocId);
}

// --- How they fill their boxes

int getImageScaleFor(const QString& scaleType, const QImage& picture)
{
    // These two types leave the scale to be worked out from the picture's own size; every other
    // value is read as a number.
    if (scaleType == u"fitWithAspectRatio" || scaleType == u"none")
        return LayoutUtils::getOptimalImageSlideLayout(ownSize(picture)).scale;
    return toInteger(scaleType);
}

int getImageScaleTypeAsIndex(const QString& scaleType)
{
    // The position in this list is the result, so its order must not change: "none" gives 0 and
    // "fitWithAspectRatio" gives 2.
    static const QStringList names { u"none"_s, STR_ATTRIBUTE_SCALE_WIDTH_HEIGHT, u"fitWithAspectRatio"_s, STR_ATTRIBUTE_SCALE_WIDTH,
        STR_ATTRIBUTE_SCALE_HEIGHT };
    if (names.contains(scaleType))
        return int(names.indexOf(scaleType));
    // Values already written as numbers pass through, so "3" stays 3; text that is neither a name
    // nor a number falls back to stretching.
    return std::isnan(toNumber(scaleType)) ? Scale::valueImageScaleStretch : toInteger(scaleType);
}

int getOptimalBGScaleType(const QImage& image)
{
    constexpr int large = 800;
    const QSize picture = ownSize(image);
    const QSizeF slide = DataHelper::instance().getSlideDimensions();
    // On a slide of 1024 by 768, a picture of 640 by 480 is stretched and one of 1600 by 600 is
    // fitted to the height. A low picture exactly as wide as the slide goes on to the test of its
    // shape.
    if (picture.height() < slide.height() && picture.width() != slide.width())
        return picture.width() < slide.width() ? Scale::valueImageScaleStretch : Scale::valueImageScaleFitToHeight;
    const double ratio = double(picture.width()) / picture.height();
    // 1000 by 1000 has a ratio of 1 and is fitted to the width. 1200 by 1000 has 1.2, just too
    // wide, and is fitted to the height; so is 800 by 1000, since 0.8 itself is excluded.
    const bool isLargeSquare = std::max(picture.width(), picture.height()) > large && ratio > 0.8 && ratio <= 1.19;
    return isLargeSquare ? Scale::valueImageScaleFitToWidth : Scale::valueImageScaleFitToHeight;
}

int getDefaultOptimalImageScale(int width, int height)
{
    const QSizeF slide = DataHelper::instance().getSlideDimensions();
    // Both sides must be smaller than the slide's; one that reaches the slide's size is enough to
    // go on to the ratio.
    if (width < toInteger(slide.width()) && height < toInteger(slide.height()))
        return Scale::valueImageScaleStretch;
    // The cast prevents a whole-number division. 1600 by 1200 is about 1.333 and is fitted to the
    // height, 1280 by 1024 is 1.25 and is fitted to the width.
    return double(width) / height >= 1.33 ? Scale::valueImageScaleFitToHeight : Scale::valueImageScaleFitToWidth;
}

} // namespace rillex::presentation::SlideUtils
