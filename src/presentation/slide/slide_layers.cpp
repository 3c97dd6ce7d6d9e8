// How a slide stacks and places what it has drawn, and what it paints behind it.
#include "presentation/elements/annotations/slide_annotations.h"
#include "presentation/elements/icons/graphic_place_holder.h"
#include "presentation/elements/pictures/image_sprite.h"
#include "presentation/elements/text/sprite_text_field.h"
#include "presentation/layouts/free_room.h"
#include "presentation/layouts/i_slide_layout.h"
#include "presentation/layouts/layout_manager.h"
#include "presentation/layouts/layout_utils.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide_utils.h"
#include "presentation/themes/jq_utils.h"
#include "presentation/themes/theme_utils.h"
#include "runtime/display/stage.h"
#include "runtime/display/text_field.h"

namespace rillex::presentation {

using namespace Constants;
using SlideUtils::getTextBox;

// --- Stacking

void Slide::bringToTop(DisplayObject* layer)
{
    // The last index is the top. A layer that is null or has no parent is left as it is.
    if (layer && layer->parent())
        layer->parent()->setChildIndex(layer, layer->parent()->childCount() - 1);
}

// Each call lifts its layer over those before, so the order of the lines is the stacking. Without
// a page it is band, title, subtitle; with one it is band, subtitle, title, page. The annotations
// come last and lie over everything. A master ignores the page.
void Slide::bringTextsOnTop()
{
    SlideElement* title = getSlideElement(STR_NODE_TITLE_TEXT);
    SlideElement* subtitle = getSlideElement(STR_NODE_SUB_TITLE_TEXT);
    SlideElement* page = _mode == MODE_MASTER ? nullptr : getSlideElement(STR_NODE_ZAVADOV);
    bringToTop(_spTextBackground);
    bringToTop(page ? subtitle : title);
    bringToTop(page ? title : subtitle);
    bringToTop(page);
    stackGrounds();
    bringToTop(_spAnnotations);
}

// Or it would cover what the slide shows.
void Slide::takeGroundOf(const Slide& master)
{
    // The list holds references, so a layer lives on while it moves from one parent to the other.
    // The master still finds both through its own members, which is how stackGrounds() reaches
    // them.
    for (const Ref<DisplayObject>& layer :
        { Ref<DisplayObject>(master.getSlideElement(STR_NODE_BACKGROUND)), Ref<DisplayObject>(master._slideBGSprite) }) {
        if (layer)
            content().addChildAt(layer, 0);
    }
    stackGrounds();
}

// From the top: the slide's picture lies over the master's ground, and so does a ground that it names itself.
void Slide::stackGrounds()
{
    QList<DisplayObject*> layers { getSlideElement(STR_NODE_BACKGROUND) };
    if (_masterSlide)
        layers += { _masterSlide->getSlideElement(STR_NODE_BACKGROUND), _masterSlide->getInternalBackground() };
    // A slide with its own ground has the order picture, own ground, master's picture, master's
    // ground. Otherwise its ground goes to the very bottom, beneath the master's layers.
    layers.insert(ThemeUtils::hasOwnGround(_data) ? 1 : layers.size(), _slideBGSprite.get());
    // Each layer is put at index 0 and pushes up the ones before, so the first in the list ends
    // highest. Layers that lie in another parent are skipped.
    for (DisplayObject* layer : std::as_const(layers)) {
        if (layer && layer->parent() == &content())
            content().setChildIndex(layer, 0);
    }
}

// --- Layout

void Slide::validateDisplayList()
{
    bringTextsOnTop();
    if (!_layout)
        return;
    // May exchange _layout, so it has to run before the reference below is taken.
    replaceUnknownLayout();
    const Ref<ISlideLayout> layout = _layout; // an element may give the slide another one on the way
    // Added before the layout starts, so that a Complete sent from inside layoutItems() isn't
    // missed.
    layout->addEventListener(Event::Complete, { this, &Slide::layoutCompleted });
    layout->layoutItems(QList(_elements));
    // The bands follow the rectangles of the texts, which are right only after the layout.
    drawTextBackgrund();
    if (_masterSlide && _isThemed)
        _masterSlide->applyTheme(); // a picture may have come or gone behind its texts
    if (SlideElement* footer = getSlideElement(STR_NODE_FOOTER))
        footer->setY(_height - footer->elementHeight());

    const Ref<LayoutVO> item = layout->getTextElementLayoutObjtect(STR_NODE_PLACEHOLDER);
    if (!_spSlideContentBase)
        return;
    if (!item) {
        // The exchange also empties the member, so the next showPlaceHolder() makes a new one.
        _spSlideContentBase->removeChild(std::exchange(_spGrahicPlaceHolder, nullptr)); // of the layout before
        return;
    }
    // The slide's own placeholder goes before the layout's. The one built here from the layout's
    // item isn't added to _data, so merely showing it leaves the document unchanged.
    Xml placeholder = _data.child(STR_NODE_PLACEHOLDER);
    if (!placeholder) {
        placeholder = Xml::element(STR_NODE_PLACEHOLDER);
        placeholder.setAttribute(u"shape"_s, item->shape);
        placeholder.setAttribute(u"iconImagePath"_s, item->defaultIcon);
        placeholder.setAttribute(u"type"_s, item->type);
        placeholder.setAttribute(u"shapeStyle"_s, item->shapeStyle);
    }
    showPlaceHolder(placeholder);
}

// Beside a graphic, only the layouts of the table hold, with or without their texts: a flipped one gives way.
void Slide::replaceUnknownLayout()
{
    const QString name = _layout->name();
    const bool hidesSubtitle = name.endsWith(LayoutNames::HiddenSubtitle);
    const QString shown = hidesSubtitle ? name.chopped(LayoutNames::HiddenSubtitle.size()) : name;
    const SlideElement* graphic = graphicsElement();
    if (!graphic || !graphic->data() || LayoutNames::isEmpty(shown) || JQModel::instance().arrSlideLayouts.contains(shown))
        return;
    const auto supported = SlideUtils::getSupportedLayouts(graphic->data());
    // The suffix is cut off for the lookup and put back here, so a slide that hides its subtitle
    // goes on hiding it in the new layout.
    if (!supported.isEmpty())
        setLayout(LayoutManager::getLayout(supported.first()->name + (hidesSubtitle ? LayoutNames::HiddenSubtitle : QString())));
}

// The shorter pass for a change in the texts: it places only them and their band, and leaves the
// graphic, the footer and the placeholder as they are.
void Slide::layoutTextFields()
{
    bringTextsOnTop();
    const Ref<ISlideLayout> layout = _layout;
    if (!layout)
        return;
    layout->addEventListener(Event::Complete, { this, &Slide::layoutCompleted });
    layout->layoutTextFields(QList(_elements));
    drawTextBackgrund();
}

void Slide::layoutCompleted(Event& event)
{
    // Taken from the event and not from _layout, which may be another layout by now.
    event.currentTargetAs<EventDispatcher>()->removeEventListener(Event::Complete, { this, &Slide::layoutCompleted });
    updateSlideThumbnail();
}

// Unlike the placeholder that validateDisplayList() makes up, this one is written into the slide's
// data: four attributes are copied into an existing node, or the whole node is appended.
void Slide::updatePlaceHolderData(const Xml& placeholder)
{
    Xml own = _data.child(STR_NODE_PLACEHOLDER);
    if (own) {
        for (const QString& attribute : { u"shape"_s, u"iconImagePath"_s, u"type"_s, u"shapeStyle"_s })
            own.setAttribute(attribute, placeholder.attribute(attribute));
    } else {
        own = _data.append(placeholder);
    }
    showPlaceHolder(own);
}

void Slide::showPlaceHolder(const Xml& placeholder)
{
    // The size that remains when there is no layout to place it.
    constexpr double unplacedSize = 100;
    if (!_spGrahicPlaceHolder)
        _spGrahicPlaceHolder = content().addChild(make<GraphicPlaceHolder>());
    _spGrahicPlaceHolder->setPlaceholderColor(toColor(ThemeUtils::accentOf(_data)));
    _spGrahicPlaceHolder->setData(placeholder);
    _spGrahicPlaceHolder->setHeight(unplacedSize);
    _spGrahicPlaceHolder->setWidth(unplacedSize);
    if (_layout)
        _layout->layoutGraphicPlaceHolder(_spGrahicPlaceHolder);
}

// --- Backgrounds

void Slide::drawTextBackgrund()
{
    if (_mode == MODE_MASTER || !_spTextBackground)
        return;
    const SolidPaint paint = SlideUtils::bandOfTexts(*this);
    _spTextBackground->graphics().redraw([&](Graphics& graphics) {
        // Put as a negation so that an alpha of NaN draws nothing either.
        if (!(paint.alpha > 0))
            return;
        for (const QRectF& band : SlideUtils::getTextFieldRects(*this)) {
            graphics.beginFill(paint.color, paint.alpha);
            graphics.drawRect(band.x(), band.y(), band.width(), band.height());
            graphics.endFill();
        }
    });
}

void Slide::showTextBackground(bool show)
{
    if (_spTextBackground)
        _spTextBackground->setVisible(show);
}

void Slide::showSlideBackground(bool show)
{
    if (_slideBGSprite)
        _slideBGSprite->setVisible(show);
}

DisplayObject* Slide::getInternalBackground() const
{
    return _slideBGSprite;
}

void Slide::drawBackground()
{
    // Comes before the test for a host, since texts have their band even on a slide without a
    // background element.
    drawTextBackgrund();
    SlideElement* host = getSlideElement(STR_NODE_BACKGROUND);
    if (!host || !_slideBGSprite)
        return;
    stackGrounds();
    _slideBGSprite->setWidth(_width);
    _slideBGSprite->setHeight(_height);
    _slideBGSprite->drawBackground(host);
    // Goes over the fill just drawn. The host has to have its background record by now, as it is
    // dereferenced here.
    drawBackdrop(*host->background());
}

// The picture and the pattern over the fill.
void Slide::drawBackdrop(const SlideBackground& record)
{
    const double opacity = ImageSprite::opacityOf(record.bgAlpha);
    _slideBGSprite->clear();
    if (record.bmpd.isNull() && record.bmpdPattern.isNull())
        return _slideBGSprite->clearBitmap();

    if (!record.bmpd.isNull()) {
        _slideBGSprite->createElements();
        _slideBGSprite->setScaleTypeIndex(SlideUtils::getImageScaleFor(record.bgScaleType, record.bmpd));
        // A bitmap alone isn't enough: without a path of more than three characters the picture
        // isn't drawn, though its element exists.
        if (record.bgImagePath.size() > 3) {
            _slideBGSprite->setImageClip(record.imageClip);
            _slideBGSprite->drawImageBg(record.bmpd, opacity);
        }
    }
    // Cleared whether or not a new one follows; otherwise a slide that has lost its pattern but
    // kept its picture would still show the old one.
    _slideBGSprite->clearPatternElemnt();
    if (!record.bmpdPattern.isNull()) {
        _slideBGSprite->createPatternElement();
        _slideBGSprite->drawPatternBg(record.bmpdPattern, opacity);
    }
    updateSlideThumbnail();
}

// --- The room that texts have

namespace {

// One of the two texts. One that the slide lacks is hidden, and takes no room.
struct Text {
    // Looks everything up once, and holds the host and the box as plain pointers, so a Text is
    // meant for one calculation and not for keeping.
    Text(const Slide& slide, const QString& kind)
        : host(slide.getSlideElement(kind)),
          box(getTextBox(slide, kind)),
          item(slide.layout() ? slide.layout()->getTextElementLayoutObjtect(kind) : nullptr),
          growth(slide.growth())
    {
    }

    bool isVisible() const { return host && host->isVisible(); }
    double height() const { return host ? host->elementHeight() : 0; }
    // The layout's paddings grow with the slide, while those of the box are taken as they are.
    // Paddings of 10 and 5 at a growth of 2 make 30.
    double itemPadding() const { return item ? (toInteger(item->paddingTop) + toInteger(item->paddingBottom)) * growth : 0; }
    double boxPadding() const { return box ? box->paddingTop() + box->paddingBottom() : 0; }

    // A height that the layout gives holds over the room; where there is too little, the text stays as it is.
    double limit(double room, double least, double slideHeight) const
    {
        // A percentage is taken of the slide's height, and anything else is read as a number. One
        // that can't be read leaves the room as it was. The least still applies afterwards: a
        // given height of 40 with a least of 55 returns the text's present height.
        if (item && item->height != u"auto") {
            const double given = item->height.endsWith(u'%') ? JQUtils::getPercentageAsNumber(item->height) * slideHeight : toNumber(item->height);
            room = std::isfinite(given) ? given : room;
        }
        return room < least ? height() : room;
    }

    const SlideElement* host;
    const SpriteTextField* box;
    const Ref<LayoutVO> item;
    const double growth;
};

// Above or below a graphic, both texts share a quarter of the slide, and the second has at least half of that.
double shareOfQuarter(double room, double taken, double slideHeight)
{
    // With a slide of 800 and ample room the quarter is 200. If 80 are taken, 120 remain; if 150
    // are taken, the 50 left are raised to an eighth, 100.
    return std::max(std::min(room, slideHeight / 4) - taken, slideHeight / 8);
}

// One stands above the graphic and one below it, or both beside it.
bool standsAlone(const Text& one, const Text& other)
{
    if (!one.item || !other.item)
        return false;
    // Only the first text's band is looked at, so the order of the arguments matters; both callers
    // pass the title first. If the layout has no item for one of them, they count as standing
    // together.
    return one.item->vAlign != other.item->vAlign || (one.item->vAlign == u"middle"_s && one.item->textBackground != STR_YES);
}

bool isAdaptive(const Slide& slide)
{
    return slide.layout() && LayoutNames::isAdaptive(slide.layout()->name());
}

bool showsGraphic(const Slide& slide)
{
    const SlideElement* graphic = slide.graphicsElement();
    // graphicsElement() may hand back the background, which takes no room from the texts.
    return graphic && graphic->type() != STR_NODE_BACKGROUND;
}

} // namespace

double Slide::getMaxHeight(const QString& text, bool userResize) const
{
    return text == STR_NODE_TITLE_TEXT ? maxTitleHeight(userResize) : maxSubtitleHeight(userResize);
}

double Slide::maxTitleHeight(bool userResize) const
{
    constexpr double least = 55;
    const Text title(*this, STR_NODE_TITLE_TEXT);
    const Text subtitle(*this, STR_NODE_SUB_TITLE_TEXT);
    if (!subtitle.isVisible()) {
        const bool isMapped = _layout && !_layout->structure()->mapping.isEmpty();
        // A title alone gets a quarter of the slide when a graphic needs the rest. A layout with a
        // mapping, or a resize by the user, lifts this limit, but not for an adaptive layout.
        const bool leavesRoom = isAdaptive(*this) || (showsGraphic(*this) && !isMapped && !userResize);
        return title.limit(leavesRoom ? _height / 4 : _height - title.itemPadding(), least, _height);
    }
    const double free = _height - title.itemPadding() - subtitle.itemPadding() - subtitle.boxPadding();
    // A subtitle higher than the free space isn't subtracted, as the room would fall below zero:
    // with 600 free and a subtitle of 650, the title has 600.
    double room = free > subtitle.height() ? free - subtitle.height() : free;
    if (isAdaptive(*this) && !userResize)
        room = shareOfQuarter(room, standsAlone(title, subtitle) ? 0 : subtitle.height(), _height);
    else if (!userResize && makeRoomAtTop(*this)) {
        // Both texts are to stay in the upper half. On a slide of 800, a subtitle of 100 leaves
        // the title 300 at most; one of 360 would leave 40, less than the least, so a quarter,
        // 200, is used instead.
        const double rest = _height / 2 - subtitle.height(); // a subtitle of many lines may leave none
        room = std::max(least, std::min(room, rest < least ? _height / 4 : rest));
    }
    return title.limit(room, least, _height);
}

double Slide::maxSubtitleHeight(bool userResize) const
{
    constexpr double least = 45;
    const Text title(*this, STR_NODE_TITLE_TEXT);
    const Text subtitle(*this, STR_NODE_SUB_TITLE_TEXT);
    // May fall below zero under a high title; limit() then returns the subtitle's present height.
    double room = _height - title.height() - title.itemPadding() - subtitle.itemPadding() - title.boxPadding();
    // Texts that stand apart don't share the quarter. In an adaptive layout the share holds even
    // while the user resizes, unlike for the title.
    if (!standsAlone(title, subtitle) && (isAdaptive(*this) || (showsGraphic(*this) && !userResize)))
        room = shareOfQuarter(room, title.height(), _height);
    return subtitle.limit(room, least, _height);
}

int Slide::getMaxWidth(const QString& text) const
{
    const SlideElement* host = text == STR_NODE_TITLE_TEXT || text == STR_NODE_SUB_TITLE_TEXT ? getSlideElement(text) : nullptr;
    // The width from the text's left edge to the right edge of the slide, cut to an integer. Other
    // names, and a text that the slide lacks, give 0.
    return host ? toInteger(_width - host->x()) : 0;
}

void Slide::hidePrompts()
{
    // Empty texts keep their prompts while the slide is being edited and lose them only in the
    // presentation.
    if (JQModel::instance().main().getActiveView() != u"presentationView")
        return;
    for (const QString& kind : { STR_NODE_TITLE_TEXT, STR_NODE_SUB_TITLE_TEXT }) {
        SpriteTextField* box = getTextBox(*this, kind);
        if (box && box->text().isEmpty())
            box->hideText(true);
    }
}

void Slide::makeSlideTextFieldsEditable(bool editable)
{
    for (const QString& kind : { STR_NODE_TITLE_TEXT, STR_NODE_SUB_TITLE_TEXT }) {
        SpriteTextField* box = getTextBox(*this, kind);
        // A text whose host is hidden is passed over and keeps its former state, also when editing
        // is switched off.
        if (box && box->parent()->isVisible())
            box->setEditable(editable);
    }
    // A field that has the focus would go on holding it after editing ends. This applies to
    // whichever text field of the stage has it, not just to the two texts here.
    if (!editable && stage() && as<TextField>(stage()->focus()))
        stage()->setFocus(nullptr);
}

} // namespace rillex::presentation
