// How the host of an element makes its view.
#include "custom/model/editor_model.h"
#include "presentation/document/app_model.h"
#include "presentation/elements/pictures/slide_image.h"
#include "presentation/elements/text/sprite_text_field.h"
#include "presentation/elements/video/vx_video_model.h"
#include "presentation/layouts/i_slide_layout.h"
#include "presentation/layouts/layout_structure.h"
#include "presentation/model/constants.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/element_engine.h"
#include "presentation/model/jq_events_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/moods/doc_moods.h"
#include "presentation/slide/master_slide_band.h"
#include "presentation/slide/slide_image_loader.h"
#include "presentation/slide/slide_utils.h"
#include "presentation/themes/jq_utils.h"
#include "presentation/themes/theme_utils.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/asset/asset_loader.h"
#include "runtime/object/attempt.h"

namespace rillex::presentation {

using namespace Constants;

static const QString progressBarName = u"progressBar"_s;

// Complete can come before this returns: a band, a type without a drawable view and a background
// without pictures send it inside the call, so whoever waits for it must listen beforehand.
void SlideElement::draw()
{
    const Ref<SlideElement> alive = this; // the slide goes on inside the call, and may replace it
    setResourceBases();
    drawSheet();
    if (_type == STR_NODE_BACKGROUND)
        drawBackground();
    else if (_type == STR_NODE_TITLE_TEXT || _type == STR_NODE_SUB_TITLE_TEXT)
        drawText();
    else if (_type == STR_NODE_HEADER || _type == STR_NODE_FOOTER)
        drawBand();
    else
        drawRegistered();
}

// Where all engines look for the pictures that a slide names: the host that was drawn last decides.
void SlideElement::setResourceBases() const
{
    // A template, or a slide not yet saved, takes its pictures from the assets of its type: for
    // type "abc" the base ends in orvanes/templates/abc_assets/. STR_APP_URL then stays as it was;
    // the other two cases set it.
    const JQModel& model = JQModel::instance();
    const AppModel* document = model.main().appModel();
    QString base;
    if ((document && document->isTemplate) || (_owner && !_owner->isSaved())) {
        base = model.getProjectResourcePath() + u"orvanes/templates/"_s + (_owner ? _owner->type() : QString()) + u"_assets/"_s;
    } else if (model.isWebEnabled) {
        base = SlideUtils::getDocResourceAddress();
        VXVideoModel::STR_APP_URL = joinedPath(model.strS3BaseUrl, u"videos/"_s) + model.strDocId + u'/';
        carrySessionBelow(VXVideoModel::STR_APP_URL);
    } else {
        base = model.getRootPath() + u"nivraTemp/"_s;
        VXVideoModel::STR_APP_URL = base + u"videos/"_s;
    }
    custom::EditorModel::instance().appResourceURL = base;
    for (const Ref<ElementEngine>& engine : ElementEngine::all())
        engine->setAssetBase(base);
}

// For words on a photo. A table or a plan has one of its own, and a chart takes the pointer everywhere in its box.
void SlideElement::drawSheet()
{
    // On the first draw there is no view yet, so the element's own data decides. When MoodsChanged
    // brings a registered element back here, the view's mood data goes first.
    const auto* view = elementAs<MoodView>();
    const Xml ofMood = view ? view->moodsData() : Xml();
    const bool hasBareWords = ElementEngine::of(_type).hasBareWords(ofMood ? ofMood : _data);
    const SolidPaint sheet = hasBareWords ? ThemeUtils::sheetOnPhotoOf(_xmlSlide) : SolidPaint { .alpha = 0 };
    // A chart gets a rectangle even at alpha 0, so that its whole box is hit. For other types the
    // clearing also removes a sheet left by an earlier call.
    if (_type != STR_NODE_CHART && !(sheet.alpha > 0))
        return graphics().clear();
    graphics().redraw([&](Graphics& graphics) {
        graphics.beginFill(sheet);
        graphics.drawRect(0, 0, width(), height());
        graphics.endFill();
    });
}

void SlideElement::drawText()
{
    const auto box = SlideUtils::createTextSprite();
    _element = box;
    // Must come before setVisible(false), because defaultAnimationOrder() gives 0 for a hidden
    // host. With a background picture, a subtitle without aOrder gets 1 + 1 = 2 here; once hidden
    // it would get 0.
    _animationOrder = storedOrDefaultOrder();
    setVisible(false); // until the layout has placed it
    box->setType(_type);
    box->setPrompt(_type == STR_NODE_TITLE_TEXT ? u"Click to edit title"_s : u"Click to edit subtitle"_s);
    box->setWidth(width());
    box->setHeight(height());
    addChild(box);
    box->setData(_data);
}

void SlideElement::drawBand()
{
    const Ref<MasterSlideBand> band = _type == STR_NODE_HEADER ? Ref<MasterSlideBand>(make<MasterSlideHeader>()) : make<MasterSlideFooter>();
    _element = band;
    band->setWidth(width());
    band->setHeight(toInteger(height() / 10));
    addChild(band);
    band->setData(_data);
    dispatch(Event::Complete, Bubbles::No, Cancelable::Yes);
}

void SlideElement::drawRegistered()
{
    const Ref<DisplayObject> view = SlideUtils::getSlideElement(_type);
    auto* drawable = dynamic_cast<ElementView*>(view.get());
    if (!drawable) {
        // A type without a drawable view still reports Complete, so that the slide need not wait
        // for it. completed() is not attached yet, so no mood is applied on this path.
        dispatch(Event::Complete, Bubbles::No, Cancelable::Yes);
        return;
    }
    createProgressbar();
    // Both listeners, and the controller's below, have to be in place before drawable->draw(),
    // because a view may complete inside that call.
    addEventListener(Event::Complete, { this, &SlideElement::completed });
    addEventListener(DocMoods::MoodsChanged, { this, &SlideElement::drawSheet });
    const QSizeF size = sizeForView();
    _element = view;
    view->setWidth(size.width());
    view->setHeight(size.height());
    addChild(view);
    if ((_controller = SlideUtils::getSlideElementController(_type))) {
        _controller->setXmlSlide(_xmlSlide);
        _controller->setSlideElement(this);
    }
    // After a failed drawing the host sends Complete itself; completed() then takes the bar away
    // and a waiting controller gets its init().
    if (!attempt(u"the drawing of "_s + _type, [&] { drawable->draw(_data); }))
        dispatch(Event::Complete, Bubbles::No, Cancelable::Yes);
    const bool isUniqueDiagram = _type == STR_NODE_DIAGRAM && ElementEngine::of(_type).isUniqueStyle(_data);
    _animationOrder = isUniqueDiagram ? defaultAnimationOrder() : storedOrDefaultOrder();
}

QSizeF SlideElement::sizeForView() const
{
    // The layout's box is used only for Linear and Circular diagrams and for types that
    // applyLayoutOnInsertion() accepts. Without an owner, a layout or an item, or with a partial
    // item, the view keeps the host's size.
    const QString diagramType = _data.attribute(u"diagramType"_s);
    const bool takesBox = diagramType == u"Linear" || diagramType == u"Circular" || SlideUtils::applyLayoutOnInsertion(_type);
    const Ref<LayoutVO> item = takesBox && _owner && _owner->layout() ? _owner->layout()->getTextElementLayoutObjtect(_type) : nullptr;
    if (!item || item->isPartial)
        return { width(), height() };
    const VOElementBox box = JQUtils::getAssetDimensionsForLayout(_owner->layout()->name(), _owner.get(), *item);
    return QSizeF(box.elementWidth, box.elementHeight);
}

void SlideElement::completed()
{
    // Detached first, so that it runs once for a draw even if applying the mood leads to another
    // Complete.
    removeEventListener(Event::Complete, { this, &SlideElement::completed });
    removeProgressBar();
    if (const Ref<DocMoods> mood = _owner ? _owner->moodsModel() : nullptr)
        applyMood(*mood);
    if (_owner && _owner->isCurrentSlideInPresentationMode())
        _owner->resetText(true, _owner->isAutoPlaying(), _owner->highlightAnimationOn());
}

// --- Its turn in the slide's run

int SlideElement::storedOrDefaultOrder()
{
    // Only a missing or empty aOrder falls back to the default; a stored 0 stays 0.
    const QString stored = _data.attribute(u"aOrder"_s);
    return stored.isEmpty() ? defaultAnimationOrder() : toInteger(stored);
}

int SlideElement::defaultAnimationOrder()
{
    if (!_owner || !isVisible())
        return 0;
    const SlideElement* background = _owner->getSlideElement(STR_NODE_BACKGROUND);
    // A background picture moves the texts one place back: title 0 and subtitle 1 become 1 and 2.
    const int picture = background && background->background()->hasPicture() ? 1 : 0;
    if (_type == STR_NODE_TITLE_TEXT || _type == STR_NODE_SUB_TITLE_TEXT)
        return picture + (_type == STR_NODE_SUB_TITLE_TEXT ? 1 : 0);

    const bool isFirst = isFirstElementToAnimate();
    ISlideLayout* layout = _owner->layout();
    if (layout)
        layout->structure(); // its records are shared: this makes them say what holds for this slide
    int texts = 0;
    for (const auto& [kind, orderBehind] : { std::pair(STR_NODE_TITLE_TEXT, 1), std::pair(STR_NODE_SUB_TITLE_TEXT, 2) }) {
        // When this element goes first, the title gets 1 and the subtitle 2, over any order they
        // had. This changes the other hosts in memory, not the document.
        SlideElement* text = _owner->getSlideElement(kind);
        if (text && isFirst)
            text->setAnimationOrder(orderBehind);
        const LayoutVO* item = text && layout ? layout->getTextElementLayoutObjtect(kind) : nullptr;
        texts += item && item->visible ? 1 : 0; // the hosts are hidden until they have been placed
    }
    // For the first element the result is just picture, 0 or 1. Otherwise each visible text adds
    // one: a picture, title and subtitle give 1 - 1 + 2 = 2, a title alone gives 0 - 1 + 1 = 0.
    return picture - 1 + (isFirst ? 1 : texts);
}

// --- The background

void SlideElement::drawBackground()
{
    // The loading steps below read _background without a check, so an element that was given none
    // gets an empty one.
    if (!_background)
        _background = make<SlideBackground>();
    addEventListener(Event::Complete, { this, &SlideElement::completed });
    _animationOrder = _background->animationOrder;
    if (_background->hasPicture()) {
        const auto picture = SlideUtils::createTavroImageSprite();
        _element = picture;
        picture->setName(STR_IMAGE_ELEMENT);
        picture->setWidth(width());
        picture->setHeight(height());
        addChildAt(picture, 0);
        picture->redrawChildren();
    }

    // A pattern without a patternPath uses the picture at bgImagePath, which loadBackdrop() then
    // loads again for bmpd. With both paths empty there is no backdrop either, so the chain goes
    // straight to the own picture.
    if (_background->drawPattern != STR_YES)
        loadBackdrop();
    else if (!_background->patternPath.isEmpty())
        Ref(&newLoader(&SlideElement::patternLoaded))->loadPattenImage(_background->patternPath);
    else if (!_background->bgImagePath.isEmpty())
        loadPicture(_background->bgImagePath, &SlideElement::patternLoaded);
    else
        loadOwnPicture();
}

SlideImageLoader& SlideElement::newLoader(Loaded loaded)
{
    _loader = make<SlideImageLoader>();
    // A null picture is not stored, but the next step still runs; otherwise one picture that did
    // not load would hold back Complete.
    _loader->addEventListener(JQEventsConstants::EVENT_SLIDE_IMAGE_LOADED, { this, [this, loaded](Event& event) {
                                                                                const auto& image = static_cast<SlideImageEvent&>(event);
                                                                                removeProgressBar();
                                                                                if (!image.bmd.isNull())
                                                                                    JQModel::instance().storeImage(
                                                                                        image.path, image.bmd, u"local"_s, image.baImage);
                                                                                (this->*loaded)(image.path, image.bmd, image.baImage);
                                                                            } });
    _loader->addEventListener(AssetLoader::Progress, { this, [this](Event&) {
                                                          if (_owner && !_owner->childNamed(progressBarName))
                                                              createProgressbar();
                                                      } });
    return *_loader;
}

void SlideElement::loadPicture(const QString& path, Loaded loaded)
{
    const ISlide* slide = _owner ? _owner.get() : _ownerStack.get();
    // If the picture arrives inside the call, the next step replaces or drops _loader; this Ref
    // keeps the working loader alive until the call returns.
    Ref(&newLoader(loaded))
        ->loadBGImage(path, !slide || slide->isSaved(), slide ? slide->type() : QString(), _owner ? _owner->templateDocID : QString());
}

void SlideElement::patternLoaded(const QString&, const QImage& picture, const QByteArray&)
{
    _background->bmpdPattern = picture;
    loadBackdrop();
}

void SlideElement::loadBackdrop()
{
    if (_background->bgImagePath.isEmpty())
        loadOwnPicture();
    else
        loadPicture(_background->bgImagePath, &SlideElement::backdropLoaded);
}

void SlideElement::backdropLoaded(const QString&, const QImage& picture, const QByteArray&)
{
    _background->bmpd = picture;
    loadOwnPicture();
}

void SlideElement::loadOwnPicture()
{
    // The paths of the chain meet here. Without a view there is nothing to take the picture, so
    // the load is skipped and Complete follows at once.
    if (!_element || _background->imagePath.isEmpty())
        finishBackground();
    else
        loadPicture(_background->imagePath, &SlideElement::ownPictureLoaded);
}

void SlideElement::ownPictureLoaded(const QString& path, const QImage& picture, const QByteArray& bytes)
{
    auto* view = elementAs<SlideImage>();
    if (view && !picture.isNull()) {
        // The scale type is worked out from the stored one and the picture, then written back, so
        // that data and view hold the same index. With a null picture the stored path and scale
        // type stay as they were.
        const int scale = SlideUtils::getImageScaleFor(_background->imageScaleType, picture);
        _background->imagePath = path;
        _background->imageScaleType = QString::number(scale);
        if (_background->isGif)
            view->setGifByteArray(bytes);
        view->setScaleTypeIndex(scale);
        view->setImageClip(_background->imageClip);
        view->setFilterType(_background->filter);
        view->setDataProvider(_xmlSlide.child(STR_NODE_BACKGROUND).child(STR_NODE_IMAGE));
        view->setBmpdSource(picture);
    }
    finishBackground();
}

void SlideElement::finishBackground()
{
    // Released before the dispatch, because a listener that draws again makes a new loader, which
    // a later reset would drop. This Complete bubbles, unlike those of drawBand() and
    // drawRegistered().
    _loader = nullptr;
    dispatch(Event::Complete, Bubbles::Yes, Cancelable::Yes);
}

// --- While it loads

void SlideElement::createProgressbar()
{
    // The clip is centred in a slide of 1024 by 768, not in the host: one of 64 by 48 goes to
    // (480, 360).
    constexpr QSizeF designSlide(1024, 768);
    removeProgressBar();
    const Ref<DisplayObject> clip = _owner ? artwork::create(u"mc_loader_anim"_s) : nullptr;
    if (!clip)
        return;
    _owner->removeChild(_owner->childNamed(progressBarName));
    clip->setName(progressBarName);
    clip->move(toInteger((designSlide.width() - clip->width()) / 2), toInteger((designSlide.height() - clip->height()) / 2));
    _progressBar = _owner->addChild(clip);
}

void SlideElement::removeProgressBar()
{
    // Emptying the field first makes a second call do nothing. Just the bar that this host put up
    // is removed, not one that another host made.
    if (const Ref<DisplayObject> clip = std::exchange(_progressBar, nullptr).lock())
        clip->removeFromParent();
}

} // namespace rillex::presentation
