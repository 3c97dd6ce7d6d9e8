/*
 * Turns a mood's motion data into answers for a player: which background a slide's position takes,
 * which frames it runs and which parts of the clip belong to it. Frame lists are kept as text and
 * split on each question. Positions count from 0 and backgrounds from 1, and positions beyond the
 * last entry fall back to the loop entry. The methods that play, stop, rewind or tint work on the
 * clip they are handed, not on the stored one.
 */
#include "presentation/moods/moods_presentation_style.h"

#include "presentation/model/document_constants.h"
#include "presentation/model/element_engine.h"
#include "presentation/slide/slide.h"
#include "presentation/themes/component_theme_loader.h"
#include "presentation/themes/theme_utils.h"
#include "runtime/object/log.h"

namespace rillex::presentation {

using namespace Constants;

MoodsPresentationStyle::MoodsPresentationStyle(const Xml& presentationSwf)
    : type(presentationSwf.attribute(u"type"_s)), path(presentationSwf.attribute(STR_ATTRIBUTE_PATH))
{
    const Xml motion = presentationSwf.child(u"motion"_s);
    visibleSlides = presentationSwf.integer(u"visibleSlides"_s, visibleSlides);
    loop = motion.integer(u"loop"_s);
    // Semicolons part the backgrounds and commas the frames of one, so "1,20;21,30,40" describes
    // two backgrounds. The end values have commas only.
    setArrStartValue(motion.attribute(u"start"_s).split(u';'));
    setArrEndValues(motion.attribute(u"end"_s).split(u','));
    // Splitting an empty text would give one empty entry; leaving the list empty lets
    // getInterMediateFrame() answer -1.
    if (const QString swaps = motion.attribute(u"intermediate"_s); !swaps.isEmpty())
        arrSwapFrames = swaps.split(u',');
}

void MoodsPresentationStyle::setArrStartValue(const QStringList& entries)
{
    if (entries.isEmpty())
        log(u"Error setting @start values"_s);
    _arrStartValue = entries;
    // The count follows the entries, as looped() relies on it to tell which positions have one of
    // their own.
    _maxBgCount = int(entries.size());
}

void MoodsPresentationStyle::setArrEndValues(const QStringList& entries)
{
    if (entries.isEmpty())
        log(u"Error setting @end values"_s);
    _arrEndValues = entries;
}

// Parts

// At any depth of clips, but not inside each other.
static QList<DisplayObject*> partsOf(const Clip* clip, const std::function<bool(const QString& name)>& isWanted)
{
    QList<DisplayObject*> parts;
    // A child that is no clip arrives here as null from the recursion and adds nothing.
    if (!clip)
        return parts;
    for (const Ref<DisplayObject>& child : clip->children()) {
        // A match ends the descent, so a wanted part inside another wanted part is not listed.
        if (isWanted(child->name()))
            parts.append(child);
        else
            parts += partsOf(as<Clip>(child.get()), isWanted);
    }
    return parts;
}

static const QString swappedPart = u"referenceBgMC"_s;

static Clip* childClip(const Clip* clip, const QString& name, int number)
{
    return clip ? as<Clip>(clip->childNamed(name + QString::number(number))) : nullptr;
}

Clip* MoodsPresentationStyle::getRootMovieClip(Clip* clip, int background) const
{
    return type == Swap ? childClip(clip, swappedPart, background) : clip;
}

Clip* MoodsPresentationStyle::getSlideBaseMovieClip(int background, Clip* clip) const
{
    // For background 3 this is "referenceBg3", looked up inside "referenceBgMC3" with the type
    // "swap" and directly in the clip otherwise.
    return childClip(getRootMovieClip(clip, background), u"referenceBg"_s, background);
}

QList<Clip*> MoodsPresentationStyle::associatedParts(Clip* clip) const
{
    QList<Clip*> clips;
    // With any other type the list is empty, and the methods that play, stop and rewind parts do
    // nothing.
    if (type != Mask && type != Swap)
        return clips;
    const QString word = type == Mask ? u"_mask"_s : swappedPart;
    for (DisplayObject* part : partsOf(clip, [&word](const QString& name) { return name.contains(word); })) {
        if (auto* playable = as<Clip>(part))
            clips.append(playable);
    }
    return clips;
}

void MoodsPresentationStyle::playAssosciatedMovieClipsFrame(Clip* clip, int frame, const QStringList& fromTheirStart) const
{
    // Masks start at frame 1 whatever frame is asked for; clips that take turns do so only when
    // they are named in the list.
    for (Clip* part : associatedParts(clip))
        part->goToAndPlay(type == Mask || fromTheirStart.contains(part->name()) ? 1 : frame);
}

void MoodsPresentationStyle::playAssosciatedMovieClips(Clip* clip) const
{
    // Clips that take turns go on from where they stand, while masks begin again.
    for (Clip* part : associatedParts(clip))
        part->goToAndPlay(type == Mask ? 1 : part->currentFrame());
}

void MoodsPresentationStyle::stopAssosciatedMovieClips(Clip* clip) const
{
    for (Clip* part : associatedParts(clip))
        part->stop();
}

void MoodsPresentationStyle::resetAssociatedMovieClipTimeLine(Clip* clip) const
{
    for (Clip* part : associatedParts(clip))
        part->goToAndStop(1);
}

static QStringList itemColorsOfGraphic(const Slide& slide)
{
    const SlideElement* graphic = slide.graphicsElement();
    if (!graphic)
        return {};
    const QString& kind = graphic->type();
    const Xml node = graphic->data();
    // A chart keeps its theme's name on its "charts" element, other graphics on their own node. A
    // graphic without data takes the name from the slide's colour set.
    QString name = kind == STR_NODE_CHART ? node.child(u"charts"_s).attribute(STR_ATTRIBUTE_THEME) : node.attribute(u"themeName"_s);
    if (!node)
        name = ThemeUtils::getColorSet(ThemeUtils::getCurrentDocThemeData(), slide.data()).attribute(u"themeName"_s);

    // A background used as the graphic is looked up among the themes for diagrams.
    const Xml theme = ElementEngine::of(kind == STR_NODE_BACKGROUND ? STR_NODE_DIAGRAM : kind).theme(name);
    return theme.child(u"items"_s) ? ComponentThemeLoader::itemColorsOf(theme) : QStringList();
}

void MoodsPresentationStyle::applySlideColors(Clip* clip, int background, Slide* slide) const
{
    const auto tint = [=](const QString& target, quint32 color) {
        // Parts are matched by their full name: background 2 and "Color1" give "slide2Color1".
        // Several parts of that name are all tinted, each with its own alpha.
        const QString wanted = u"slide%1%2"_s.arg(background).arg(target);
        for (DisplayObject* part : partsOf(clip, [&wanted](const QString& name) { return name == wanted; }))
            part->setColorTransform(ColorTransform::tint(color, part->alpha()));
    };
    const SlideElement* host = slide ? slide->getSlideElement(STR_NODE_BACKGROUND) : nullptr;
    const SlideBackground* fill = host ? host->background() : nullptr;
    const bool isPainted = fill && !fill->bgColor.isNull();
    tint(u"BgColor"_s, isPainted ? toColor(fill->bgColor.section(u',', 0, 0)) : 0xffffff);
    if (!slide)
        return;

    const QStringList own = itemColorsOfGraphic(*slide);
    int number = 0;
    // Colours are numbered from 1 in list order, and only the text before the first "|" counts.
    // The graphic's own list replaces the mood's as a whole; the two are not mixed.
    for (const QString& color : own.isEmpty() ? componentThemeItemColors : own)
        tint(u"Color%1"_s.arg(++number), toColor(color.section(u'|', 0, 0)));
}

// Frames

// With the type "swap", the position right behind the last background still takes the last one's frames.
QStringList MoodsPresentationStyle::framesOf(int position) const
{
    // With 4 entries and a loop of 1, position 4 takes entry 3 with the type "swap" and entry 1
    // otherwise; position 5 takes entry 1 with both.
    return _arrStartValue.value(type == Swap && position == _maxBgCount ? _maxBgCount - 1 : looped(position)).split(u',');
}

int MoodsPresentationStyle::getSlideAnimationStartFrame(int position) const
{
    const QStringList frames = _arrStartValue.value(looped(position)).split(u',');
    // Only an entry of three has an animation frame: "1,10,20" gives 10, "1,20" gives -1.
    return frames.size() == 3 ? toInteger(frames[1]) : -1;
}

int MoodsPresentationStyle::getInterMediateFrame(int position) const
{
    return toInteger(arrSwapFrames.value(looped(position), u"-1"_s));
}

int MoodsPresentationStyle::gertMovieClipEndFrame() const
{
    return toInteger(_arrEndValues.value(0).section(u',', 0, 0));
}

int MoodsPresentationStyle::getMovieClipStartFrame(int position) const
{
    // A split gives at least one piece even of an empty text, so there is a first and a last frame
    // to read.
    return toInteger(framesOf(position).constFirst());
}

int MoodsPresentationStyle::getMovieClipEndFrame(int position) const
{
    return toInteger(framesOf(position).constLast());
}

int MoodsPresentationStyle::getLoopingFrame() const
{
    return toInteger(_arrStartValue.value(loop).section(u',', 0, 0));
}

int MoodsPresentationStyle::getReferenceBGIndex(int position)
{
    const int backgrounds = type == Swap ? visibleSlides : _maxBgCount;
    // With the type "swap", 2 visible slides and a loop of 0, positions 0, 1, 2 and 3 give 1, 2, 1
    // and 1. The answer is also kept for intReferenceBGIndex().
    _referenceIndex = (position < backgrounds ? position : loop) + 1;
    return _referenceIndex;
}

} // namespace rillex::presentation
