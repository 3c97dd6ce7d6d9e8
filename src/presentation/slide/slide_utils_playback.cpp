// The order of a slide's run, its start from outside, and pictures of it.
#include "presentation/elements/text/sprite_text_field.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide_run.h"
#include "runtime/display/renderer.h"

namespace rillex::presentation::SlideUtils {

using namespace Constants;

QList<AnimationEntry> getDefaultSlideElemntsAnimationOrder(const ISlide& slide)
{
    QList<AnimationEntry> sequence;
    for (const Ref<SlideElement>& host : slide.elements()) {
        // Elements that have no background data pass the second test at once; those that have it
        // need a picture, so a plain background takes no step in the run.
        if (host->isVisible() && (!host->background() || host->background()->hasPicture()))
            sequence.append({ host->type(), host->animationOrder() });
    }
    // Elements with equal orders keep their order on the slide, which a plain sort would not
    // promise.
    std::stable_sort(
        sequence.begin(), sequence.end(), [](const AnimationEntry& one, const AnimationEntry& other) { return one.aOrder < other.aOrder; });
    return sequence;
}

Xml getElementAnimationOrder(const QString& kindOrGroup)
{
    static const QHash<QString, QString> groups {
        { STR_NODE_TITLE_TEXT, u"title"_s },
        { STR_NODE_SUB_TITLE_TEXT, u"subtitle"_s },
        { STR_NODE_CHART, u"graphic"_s },
        { STR_NODE_DIAGRAM, u"graphic"_s },
        { STR_NODE_ICON, u"graphic"_s },
        { STR_NODE_IMAGESTACK, u"graphic"_s },
        { STR_NODE_TEXTSTACK, u"graphic"_s },
        { STR_NODE_ZAVADOV, u"zavadov"_s },
    };
    // Takes a kind or the name of a group: a chart's kind is turned into "graphic", while
    // "graphic" is not in the table and is used as it stands.
    return JQModel::instance().xmlDefaultSlideElementAnimationOrder.child(groups.value(kindOrGroup, kindOrGroup));
}

int getAnimationOrderOfElement(const ISlide& slide, const QString& kind)
{
    const SlideElement* host = slide.getSlideElement(kind);
    // -1 stands for an element that is not on the slide; modifyAnimationOrder leaves entries with
    // that order unshifted.
    return host ? host->animationOrder() : -1;
}

// Resets the entry of the given kind, moves the others back by one, sorts again and gives the
// delay to whatever now follows the reset entry.
void modifyAnimationOrder(const QString& kind, QList<AnimationEntry>& sequence, double delay)
{
    for (AnimationEntry& entry : sequence) {
        // The entry is built anew from its kind alone, so its former order and delay are lost.
        if (entry.type == kind)
            entry = { kind };
        else if (entry.aOrder != -1)
            entry.aOrder = toInteger(entry.aOrder + 1.0);
    }
    const auto asText = [](const AnimationEntry& entry) { return QString::number(entry.aOrder); }; // so 10 comes before 2
    // Orders 2, 9 and -1 have become 3, 10 and -1 and are now sorted as "-1", "10", "3".
    std::stable_sort(
        sequence.begin(), sequence.end(), [&](const AnimationEntry& one, const AnimationEntry& other) { return asText(one) < asText(other); });
    const auto moved = std::find_if(sequence.begin(), sequence.end(), [&kind](const AnimationEntry& entry) { return entry.type == kind; });
    // The distance is 0 if the kind was not found and 1 if it is last; in both cases there is no
    // following entry to write to.
    if (sequence.end() - moved > 1)
        std::next(moved)->delay = delay;
}

void playSlideElementAnimation(Slide& slide, bool autoPlay, bool capture)
{
    // Set before the slide is touched, so that the setting is in place for whatever the text reset
    // brings about.
    SlideRun::setCapture(capture);
    slide.deactivate();
    slide.unhideAllElements();
    slide.resetText(true, autoPlay);
}

void bringNextSlide(Slide& slide, bool autoPlay)
{
    // The Ref holds the run until the call is over, even if the step makes its other holders let
    // go of it.
    Ref(&SlideRun::of(slide))->bringNextStep(autoPlay);
}

QImage getSlideAsImage(DisplayObject& slide)
{
    // The size is fixed and each axis is scaled on its own, so other proportions are distorted: a
    // slide of 960 by 540 is enlarged about 1.07 times across and 1.42 times down.
    QImage picture(1024, 768, QImage::Format_ARGB32_Premultiplied);
    // A new QImage has undefined pixels, so it must be cleared before anything is drawn over it.
    picture.fill(Qt::transparent);
    // Guards the divisions below; a slide without an extent gives a fully transparent picture.
    if (slide.width() > 0 && slide.height() > 0)
        drawInto(picture, slide, QTransform::fromScale(picture.width() / slide.width(), picture.height() / slide.height()));
    return picture;
}

// Stores the picture under its file name and describes it in the widget manifest. The source need
// not be a slide: other objects get empty texts and a fixed id.
void addSlideImageToDocument(const QString& name, const QImage& picture, const Object& source, bool isMainSlide)
{
    const auto* slide = as<ISlide>(&source);
    const auto textOf = [slide](const QString& kind) {
        const SpriteTextField* box = slide ? getTextBox(*slide, kind) : nullptr;
        return box ? box->text() : QString();
    };
    // An object that is not a slide may still tell its type through a property; if no type is
    // found, the entry says "BLANK".
    const QString type = slide ? slide->type() : source.hasProperty(u"type"_s) ? source.property(u"type"_s).toText() : QString();
    const QString fileName = name + u".jpg"_s;

    JQModel& model = JQModel::instance();
    model.arrSharedImages.insert(fileName, picture);
    Xml entry = Xml::element(STR_NODE_SLIDE);
    // The same file name is the key of the stored picture, so the two must stay equal for the
    // entry to lead to it.
    entry.setAttribute(u"name"_s, fileName);
    entry.setAttribute(u"mainslide"_s, isMainSlide);
    entry.setAttribute(u"type"_s, type.isEmpty() ? u"BLANK"_s : type);
    entry.setAttribute(STR_ATTRIBUTE_ID, slide ? slide->id() : u"splashslide"_s);
    entry.setAttribute(u"titleText"_s, textOf(STR_NODE_TITLE_TEXT));
    entry.setAttribute(u"subTitleText"_s, textOf(STR_NODE_SUB_TITLE_TEXT));
    entry.setAttribute(u"notes"_s, QString());
    model.xmlWidgetManifest.append(entry); // nothing without a manifest
}

} // namespace rillex::presentation::SlideUtils
