/*
 * Shows one clip at a time, made from the model's library or from a loaded movie, and plays it
 * between frames. setData chooses the source; either way ends in install, which replaces the clip,
 * rests it on a frame and tints it, and then in announce. Playback goes through run, which leads
 * the nested clips along with the main one and finishes in restAt. The end frame is shared by the
 * playing methods, so it has to be set before they are called.
 */
#include "diagrams/elements/swf_loader.h"

#include "diagrams/catalogue/styles.h"
#include "diagrams/data/items.h"
#include "diagrams/loading/diagram_assets_loader.h"
#include "diagrams/model/diagram_data_model.h"
#include "diagrams/theme/theme_colors.h"
#include "runtime/display/eraser.h"
#include "runtime/time/tween.h"

namespace rillex::diagrams {

static void forEachClipIn(const Sprite& container, const std::function<void(Clip&, int depth)>& visit, int depth = 1)
{
    // A clip is visited before the clips inside it, and direct children have a depth of 1. The
    // search goes down through clips only, so one inside a plain sprite is not reached.
    for (const Ref<DisplayObject>& child : container.children()) {
        if (auto* clip = as<Clip>(child.get())) {
            visit(*clip, depth);
            forEachClipIn(*clip, visit, depth + 1);
        }
    }
}

SWFLoader::SWFLoader()
{
    setAcceptsDoubleClick(true);
    addEventListener(PointerEvent::DoubleClick, { this, [this](Event&) {
                                                     if (editable)
                                                         dispatch(EVENT_ADD_SWF);
                                                 } });
}

SWFLoader::~SWFLoader() = default;

bool SWFLoader::isFree() const
{
    return isFreeType(diagramType);
}

// --- Loading

void SWFLoader::setData(const Xml& item)
{
    Control::setData(item);
    // Dropping the owner of the pending callback silences an earlier request, whose late answer
    // would otherwise replace the new item's clip.
    _movieRequest = nullptr;
    if (isFree() || backgroundSWF)
        loadMovie();
    else
        updateSWF();
}

void SWFLoader::updateSWF()
{
    const ArtworkLibrary* library = DiagramDataModel::instance().animateElement();
    const Ref<Clip> clip = library ? library->createClip(data().attribute(PROP_NAME)) : nullptr;
    if (!clip)
        log(u"There is no clip named "_s + data().attribute(PROP_NAME));
    // A missing clip is installed and announced as well: install puts an empty one in its place,
    // and listeners can go on.
    install(clip);
    announce();
}

QString SWFLoader::moviePath() const
{
    const Xml style = DiagramUtils::getDiagramStyleXml(diagramName, selectedDevice, selectedOrientation).childWith(PROP_NAME, defaultStyle);
    const QString ofStyle = style.attribute(u"swf"_s);
    // A style with the movie name "ab" and a default node of 4 nodes gives "/swf/ab4Node.swf";
    // without such a name the item's own path is used.
    return ofStyle.isEmpty() ? u'/' + data().attribute(PROP_PATH) : u"/swf/%1%2Node.swf"_s.arg(ofStyle, QString::number(nodeCountOf(defaultNode)));
}

void SWFLoader::loadMovie()
{
    const QString path = moviePath();
    _movieRequest = make<Object>();
    const Callback<> arrived(_movieRequest.get(), [this, path] {
        _movie = DiagramDataModel::instance().arrLoadedSWF.value(path);
        if (_movie && !_movie->has(_movie->name()))
            log(u"The movie %1 has no clip of its own name"_s.arg(path));
        installMovie();
        // Playback may have been asked for before the movie was there; startFrame has kept its
        // frame, so the run can begin now.
        if (isAnimationPlaying && isFree())
            runForward();
        announce();
    });
    if (data().attribute(u"url"_s).isEmpty())
        return DiagramAssetsLoader::instance().initLoadSWF(path, hasCorporateAssets ? Assets::Corporate : Assets::Standard, arrived);
    log(u"A movie is not loaded from an address: "_s + data().attribute(PROP_ANIMATE_ID));
    _movie = nullptr;
    installMovie();
    announce();
}

void SWFLoader::installMovie()
{
    const Ref<Clip> clip = _movie ? _movie->createRoot() : nullptr;
    if (clip && DiagramDataModel::instance().arrLoadedDiagramData.value(diagramName).flag(PROP_IS_AUDIO))
        forEachClipIn(*clip, [](Clip& nested, int) { nested.stop(); });
    install(clip);
}

void SWFLoader::install(const Ref<Clip>& clip)
{
    // The cut-outs and the mask belong to the old clip and go with it, except for a ring's. The
    // old clip is stopped before it is removed, and the new one goes to index 0, below the other
    // children.
    if (!_isRing)
        erase({});
    removeChild(std::exchange(_boxMask, nullptr));
    if (_clip)
        _clip->stop();
    removeChild(_clip);
    _clip = addChildAt(clip ? clip : make<Clip>(std::make_shared<ClipDefinition>()), 0);
    restAt(diagramType == STR_NON_LINEAR || backgroundSWF ? data().integer(u"frameNumber"_s) : 1);
    applyTint();
}

void SWFLoader::announce()
{
    // A listener may release the last reference to this loader during the first event; this one
    // keeps it alive for the second.
    const Ref<SWFLoader> alive = this;
    dispatch(EVENT_UPDATE_SWF);
    dispatch(EVENT_UPDATE_BACKGROUND_SWF);
}

// --- Colours

void SWFLoader::applyTint()
{
    // The alpha is set even without a clip or a theme, and before the tint below, which reads it.
    setAlpha(data().number(PROP_ALPHA, 1));
    if (!_clip || !xmlDiagramTheme.hasElements())
        return;
    const QString color = data().attribute(PROP_COLOR);
    const QString itemColor = data().attribute(PROP_ITEM_COLOR);
    if (color.isEmpty() && itemColor.isEmpty())
        return tintParts(*_clip);

    const bool isOnHolder = data().flag(PROP_ON_HOLDER);
    // A holder comes before the item's own colour, and that before the body colours. The
    // background's name overrides the choice of list in each case.
    const bool isOfItem = !isOnHolder && !itemColor.isEmpty();
    const ThemeList& numbered = isOnHolder ? ThemeLists::onHolder : isOfItem ? ThemeLists::items : ThemeLists::body;
    const ThemeList& list = color == STR_BG_COLOR ? ThemeLists::background : numbered;
    _clip->setColorTransform(ColorTransform::tint(list.color(xmlDiagramTheme, colorNumberOf(isOfItem ? itemColor : color)), alpha()));
}

// By their names: "bgColor", "color2", and "color2_1" for what lies on a holder of that colour.
void SWFLoader::tintParts(const Sprite& clip)
{
    for (const Ref<DisplayObject>& part : clip.children()) {
        const QString& name = part->name();
        if (name == STR_BG_COLOR || name.contains(PROP_COLOR)) {
            // For "color2_1" the second part chooses the list and "color2" gives the number. A
            // part that is tinted is not searched further.
            const ThemeList& list = name == STR_BG_COLOR ? ThemeLists::background
                : partOf(name, 1) == u"1"                ? ThemeLists::onHolder
                                                         : ThemeLists::items;
            part->setColorTransform(ColorTransform::tint(list.color(xmlDiagramTheme, colorNumberOf(partOf(name, 0))), part->alpha()));
        } else if (const auto* inner = as<Sprite>(part.get())) {
            tintParts(*inner);
        }
    }
}

int SWFLoader::getObjectSequence(QPointF point) const
{
    const QString hitArea = u"hitArea"_s;
    for (const Ref<DisplayObject>& part : _clip ? _clip->children() : QList<Ref<DisplayObject>>()) {
        // The first matching area wins where two overlap, and "hitArea3" gives 2.
        if (part->name().contains(hitArea) && QRectF(part->x(), part->y(), part->measuredWidth(), part->measuredHeight()).contains(point))
            return toInteger(part->name().section(hitArea, 1, 1)) - 1;
    }
    return -1;
}

// --- Frames

// A movie's own parts keep its frame. So do the parts of any clip, however deep, that are as long as it is: those that are
// stretched can only move inside.
bool SWFLoader::keepsFrame(const Clip& nested, int depth) const
{
    return (isFree() && depth == 1) || (_clip->totalFrames() > 1 && nested.totalFrames() == _clip->totalFrames());
}

void SWFLoader::showInParts(int frame)
{
    forEachClipIn(*_clip, [&](Clip& nested, int depth) {
        if (keepsFrame(nested, depth))
            nested.goToAndStop(frame);
    });
}

// Outside playback nothing inside moves on.
void SWFLoader::restAt(int frame)
{
    if (!_clip)
        return;
    _clip->goToAndStop(frame);
    if (!isAnimationPlaying)
        forEachClipIn(*_clip, [&](Clip& nested, int) { nested.goToAndStop(isFree() ? frame : 1); });
    // This has to follow the reset above, which sends the parts of a clip that isn't free to frame
    // 1, including those that must show the same frame as the clip.
    showInParts(frame);
}

void SWFLoader::run(int from, int to, const Callback<int>& onFrame, const Callback<>& onArrival)
{
    const double speed = DiagramDataModel::instance().speed();
    _clip->goToAndStop(from);
    showInParts(from);
    _clip->playTo(to,
        {
            .onFrame = { this,
                [this, onFrame](int frame) {
                    showInParts(frame);
                    onFrame(frame);
                } },
            .onArrival = { this,
                [this, to, onArrival] {
                    // The clip is at rest before the caller hears of it, so a listener that starts
                    // another run isn't undone by this step.
                    restAt(to);
                    onArrival();
                } },
            .framesPerBeat = to > from && speed > 1 ? 1 + int(speed) : 1,
        });
}

void SWFLoader::runForward()
{
    // The start is held to the end frame, so this never runs backwards: 30 with an end of 20
    // starts at 20.
    run(std::min(_startFrame, _endFrame), _endFrame, {}, { this, [this] { dispatch(EVENT_SWF_ANIMATION_COMPLETE); } });
}

void SWFLoader::startFrame(int frame)
{
    _startFrame = frame;
    if (!_clip)
        return stopFrame();
    // The flag is only touched for a free diagram, whose first start builds the movie anew; later
    // starts reuse it.
    if (!isFree() || std::exchange(_isReloaded, true))
        return runForward();

    // Inside the still movie everything was stopped; a fresh one plays.
    const QTransform place = _clip->matrix();
    installMovie();
    _clip->setMatrix(place);
    runForward();
    announce();
}

void SWFLoader::prevFrame()
{
    if (_clip)
        run(std::max(_clip->currentFrame() - 1, _endFrame), _endFrame, {}, {});
}

void SWFLoader::startBackgrounSWF(int frame, Animated animated)
{
    // Several places may call this, but the flag lets only the first one tell the event. Arrival
    // is among them, so the diagram starts even if its start frame lies beyond the end.
    const Callback<> begin(this, [this] {
        if (std::exchange(_holdsDiagramBack, false))
            dispatch(EVENT_START_DIAGRAM_ANIMATION);
    });
    _holdsDiagramBack = true;
    if (_clip) {
        run(std::min(frame, _endFrame), _endFrame,
            { this,
                [this, begin](int shown) {
                    if (shown >= _diagramStartFrame)
                        begin();
                } },
            begin);
    }
    // Without a clip nothing would ever call back, and without animation the diagram doesn't wait,
    // though the clip still runs.
    if (!_clip || animated == Animated::No)
        begin();
}

void SWFLoader::stopFrame()
{
    stopAnimation();
    // This is told even when there is no clip, so that whoever waits for the end can go on.
    dispatch(EVENT_SWF_ANIMATION_COMPLETE);
}

void SWFLoader::stopAnimation()
{
    restAt(_endFrame);
}

// --- Fades

void SWFLoader::fade(double alpha, double seconds, const Callback<>& then)
{
    constexpr double withoutAnimation = 0.02;
    setVisible(true);
    // Without animation a very short tween still runs, so the follow-up is called in the same way.
    // Otherwise the time is divided by the speed: 0.6 seconds take 0.3 at a speed of 2.
    tween(this, boolAnimation ? seconds / DiagramDataModel::instance().speed() : withoutAnimation, { { u"alpha"_s, alpha } }, { .onComplete = then });
}

void SWFLoader::showSWF()
{
    fade(0, 0.6, { this, [this] { fade(data().number(PROP_ALPHA, 1), 1); } });
}

void SWFLoader::hideSWF()
{
    // The loader ends with an alpha of 0 but stays set to visible.
    fade(0, 0.6);
}

} // namespace rillex::diagrams
