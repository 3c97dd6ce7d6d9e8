/*
 * Lays out a master slide's header or footer: texts at the left, centre or right, a faint ground
 * and, in a header, a logo. setData() builds the texts from the node, and applyTheme() later
 * chooses their ink from the slide that shows the master, sizes them and keeps them from running
 * into each other. The ground is drawn last, as the plates behind the texts need their final
 * boxes. A logo loads on its own and is placed when its picture arrives.
 */
#include "presentation/slide/master_slide_band.h"

#include "presentation/elements/pictures/slide_image.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_events_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/moods/moods_controller.h"
#include "presentation/slide/slide.h"
#include "presentation/slide/slide_image_loader.h"
#include "presentation/slide/slide_utils.h"
#include "presentation/themes/theme_utils.h"

namespace rillex::presentation {

using namespace Constants;

void MasterSlideBand::setWidth(double width)
{
    if (width == 0 || width == _size.width())
        return;
    _size.setWidth(width);
    resize();
}

void MasterSlideBand::setHeight(double height)
{
    if (height == 0 || height == _size.height())
        return;
    _size.setHeight(height);
    resize();
}

void MasterSlideBand::resize()
{
    // Width and height are set one after the other, so nothing is drawn until both are above zero.
    if (!_size.isEmpty())
        drawGround();
}

void MasterSlideBand::drawGround()
{
    graphics().redraw([this](Graphics& graphics) {
        graphics.beginFill(0xcccccc, groundOpacity());
        graphics.drawRect(0, 0, width(), height());
        graphics.endFill();
        // An alpha of 0 means that the texts need no plates; applyTheme() sets another paint when
        // they lie on a picture.
        if (_behindTexts.alpha == 0)
            return;
        graphics.beginFill(_behindTexts);
        for (const Ref<MasterTextPlaceholder>& text : std::as_const(_placeHolders))
            graphics.drawRect(text->x(), text->y(), text->width(), text->height());
        graphics.endFill();
    });
}

void MasterSlideBand::setData(const Xml& band)
{
    _data = band;
    // Texts of the former node go first, so that setting data again doesn't double them.
    removeAllTextPlaceHolders();
    for (const Xml& node : band.elements()) {
        if (node.localName() == u"logo")
            takeLogo(node);
        if (node.localName() != u"text")
            continue;
        const auto text = make<MasterTextPlaceholder>();
        text->setName(u"textPlaceHolder_%1"_s.arg(node.index()));
        text->setSize(100, 30);
        addChild(text);
        text->setData(node);
        _placeHolders.append(text);
        // Only now are the alignment and the measured size known, both of which come from the
        // text's data.
        align(*text);
    }
}

// In a band 960 wide, a text 100 wide goes to 852 at the right (960 - 100 - 8) and to 430 in the
// centre. A text with another alignment keeps its x. The vertical place is always the middle of
// the band, whatever place the text's own layout gave it.
void MasterSlideBand::align(MasterTextPlaceholder& text) const
{
    if (text.hAlign == STR_ATTRIBUTE_TEXT_ALIGN_LEFT)
        text.setX(margin);
    else if (text.hAlign == STR_ATTRIBUTE_TEXT_ALIGN_RIGHT)
        text.setX(toInteger(width() - text.width() - margin));
    else if (text.hAlign == STR_ATTRIBUTE_TEXT_ALIGN_CENTER)
        text.setX(toInteger(width() - text.width()) / 2.0);
    text.setY(toInteger((height() - text.height()) / 2));
}

// As behind the slide's own texts. Where these have no band, some of the ground for which the ink is chosen.
static SolidPaint plateOn(const Xml& slide)
{
    const SolidPaint band = ThemeUtils::bandOf(slide);
    return band.alpha > 0 ? band : SolidPaint { ThemeUtils::groundColorsOf(slide).first(), 0.9 };
}

void MasterSlideBand::applyTheme(const QString&, const QString&)
{
    // A band that isn't on a slide yet has no colours to take and stays as it is.
    const Slide* slide = MasterTextPlaceholder::showingSlide(*this);
    if (!slide)
        return;
    const Xml& node = slide->data();
    const MoodsController* moods = MoodsController::current();
    const QString ground = SlideUtils::groundOfDesign(*slide);
    QString color = ground.isEmpty() ? ThemeUtils::colorOn(node, STR_ATTRIBUTE_ALT_FONT_COLOR)
                                     : ThemeUtils::colorOnBand(node, STR_ATTRIBUTE_ALT_FONT_COLOR, ground);
    // A picture outranks the other cases: the texts get plates, and their ink is chosen for these
    // instead of for the ground of the design.
    const bool isOnPicture = liesOnPictureOf(*slide) || ThemeUtils::strengthOfPhoto(node) > 0;
    _behindTexts = isOnPicture ? plateOn(node) : SolidPaint { .alpha = 0 };
    if (isOnPicture)
        color = ThemeUtils::colorOnBand(node, STR_ATTRIBUTE_ALT_FONT_COLOR);
    else if (moods && moods->getDocMoodsModel()) // its artwork may lie behind, for which the muted ink is too faint
        color = ThemeUtils::strongestInkOn(node);
    // Applying the styles brings back the full text at its usual size, which undoes earlier
    // shrinking and cutting. So keepApart() starts afresh each time, and resize() draws the plates
    // around the result.
    for (const Ref<MasterTextPlaceholder>& text : std::as_const(_placeHolders)) {
        text->applyTextStyles(toColor(color));
        align(*text);
    }
    keepApart();
    resize();
}

static constexpr double gap = 16; // between texts

static bool meet(const MasterTextPlaceholder& text, const MasterTextPlaceholder& other)
{
    if (&text == &other || text.isEmpty() || other.isEmpty())
        return false;
    // Only the horizontal extent counts, since all texts share the middle of the band. A text from
    // 0 to 100 meets one that starts at 110, but not one that starts at 116.
    return text.x() < other.x() + other.width() + gap && other.x() < text.x() + text.width() + gap;
}

// Where texts meet, all get smaller. If that isn't enough, the longer of two is cut, and where both are long, the other one too.
void MasterSlideBand::keepApart()
{
    constexpr double smallestPart = 0.75; // of their usual size
    constexpr double step = 0.05;
    constexpr qsizetype mostTexts = 36; // that are compared with each other; nobody reads so many
    if (_placeHolders.size() > mostTexts)
        return;

    const auto anyMeet = [this] {
        return std::ranges::any_of(_placeHolders, [this](const Ref<MasterTextPlaceholder>& text) {
            return std::ranges::any_of(_placeHolders, [&](const Ref<MasterTextPlaceholder>& other) { return meet(*text, *other); });
        });
    };
    // The parts tried are 0.95, 0.9, 0.85, 0.8 and 0.75, until no texts meet. Half a step of
    // tolerance keeps rounding errors from dropping the last one.
    for (double part = 1 - step; part > smallestPart - step / 2 && anyMeet(); part -= step) {
        for (const Ref<MasterTextPlaceholder>& text : std::as_const(_placeHolders)) {
            text->shrinkTo(part);
            align(*text);
        }
    }
    // In the first round the wider text of a pair is cut. If they still meet, the other one may be
    // the wider by then, and the second round gets to it.
    for (int round = 0; round < 2; ++round) {
        for (const Ref<MasterTextPlaceholder>& text : std::as_const(_placeHolders)) {
            for (const Ref<MasterTextPlaceholder>& other : std::as_const(_placeHolders)) {
                if (text->width() < other->width() || !meet(*text, *other))
                    continue;
                // The room can be small or even negative, so a text keeps at least a quarter of
                // the band. Aligning again afterwards holds it at its edge or in the centre.
                text->cutTo(std::max(roomBeside(*text, *other), width() / 4));
                align(*text);
            }
        }
    }
}

double MasterSlideBand::roomBeside(const MasterTextPlaceholder& text, const MasterTextPlaceholder& other) const
{
    const double otherRight = other.x() + other.width();
    if (text.hAlign == STR_ATTRIBUTE_TEXT_ALIGN_LEFT)
        return other.x() - text.x() - gap;
    if (text.hAlign == STR_ATTRIBUTE_TEXT_ALIGN_RIGHT)
        return text.x() + text.width() - otherRight - gap;
    const double middle = width() / 2;
    // A centred text grows to both sides, so the room on the side of the other text counts twice.
    // With the middle at 480 and the other text ending at 208, it is 2 * (272 - 16) = 512, from
    // 224 to 736.
    return 2 * ((other.x() < middle ? middle - otherRight : other.x() - middle) - gap);
}

bool MasterSlideBand::liesOnPictureOf(const Slide& slide) const
{
    const SlideElement* host = slide.getSlideElement(STR_NODE_BACKGROUND);
    const DisplayObject* picture = host && host->background()->hasPicture() ? host->element() : nullptr;
    if (!picture)
        return false;
    const QRectF shown(picture->mapTo(this, {}), QSizeF(picture->width(), picture->height())); // it may be larger, and cut
    // The centre of a text decides, so a picture that only touches its edge doesn't count.
    const auto isCovered = [&](const auto& text) { return shown.contains(text->x() + text->width() / 2, text->y() + text->height() / 2); };
    return std::ranges::any_of(_placeHolders, isCovered);
}

void MasterSlideBand::removeAllTextPlaceHolders()
{
    for (const Ref<MasterTextPlaceholder>& text : std::exchange(_placeHolders, {}))
        removeChild(text);
}

// --- The header

MasterSlideHeader::MasterSlideHeader() = default;
MasterSlideHeader::~MasterSlideHeader() = default;

SlideImage* MasterSlideHeader::logo() const
{
    return _logo;
}

void MasterSlideHeader::takeLogo(const Xml& logo)
{
    // The image is made once and reused for later data. It starts as a square as high as the band,
    // so the band's height should be set before its data.
    if (!_logo) {
        _logo = make<SlideImage>();
        _logo->setWidth(height());
        _logo->setHeight(height());
        addChild(_logo);
    }
    const auto record = make<SlideBackground>(XmlList { logo });
    _logoPosition = logo.attribute(u"position"_s);
    _logo->setDataProvider(logo);
    _logo->setScaleTypeIndex(toInteger(record->imageScaleType));
    _logo->setImageClip(record->imageClip);

    const QString path = logo.attribute(STR_ATTRIBUTE_PATH);
    if (path.isEmpty())
        return;
    _loader = make<SlideImageLoader>();
    _loader->addEventListener(JQEventsConstants::EVENT_SLIDE_IMAGE_LOADED, { this, &MasterSlideHeader::logoLoaded });
    _loader->loadBGImage(path, true, {}, {});
}

void MasterSlideHeader::logoLoaded(Event& event)
{
    const auto& image = static_cast<SlideImageEvent&>(event);
    // When there is no picture, the image stays without one and isn't moved.
    if (image.bmd.isNull())
        return;
    JQModel::instance().storeImage(image.path, image.bmd, u"local"_s, image.baImage);
    _logo->setBmpdSource(image.bmd);
    _logo->redrawChildren();
    // The place depends on the width that the image has after its children are redrawn. Positions
    // other than these two leave it where it is.
    if (_logoPosition == u"lt")
        _logo->move(margin, margin);
    else if (_logoPosition == u"rt")
        _logo->move(toInteger(width() - _logo->width() - margin), margin);
}

} // namespace rillex::presentation
