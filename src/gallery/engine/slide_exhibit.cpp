/*
 * Gives gallery pages a document to add slides to and cards to show them on. addSlide() turns a
 * Content into slide XML, styles it by colour set, theme and layout, and adds it through the
 * document's controller. show() then takes the returned slide, scales it into a card and has it
 * drawn. The document starts from DataHelper's main XML and refuses to be saved.
 */
#include "gallery/engine/slide_exhibit.h"

#include "custom/utils/editor_util.h"
#include "custom/view/controls/button_sprite.h"
#include "gallery/exhibit.h"
#include "presentation/document/data_helper.h"
#include "presentation/layouts/layout_manager.h"
#include "presentation/model/document_constants.h"
#include "presentation/slide/slide_utils.h"
#include "presentation/themes/theme_utils.h"
#include "runtime/display/stage.h"

namespace rillex::gallery {

using namespace presentation;
using namespace presentation::Constants;

namespace {

constexpr QSizeF slideSize(1024, 768);

class BlankStore : public viewer::DocumentStore {
public:
    QString name() const override { return u"Gallery"_s; }
    viewer::DocumentParts open(const Folder&) override { return { DataHelper::instance().getMainDocXml() }; }
    void save(const viewer::DocumentParts&, const QList<ImageRecord>&) override { throw Error(u"The gallery's slides are not kept"_s); }
};

} // namespace

SlideExhibit* SlideExhibit::open(Stage& stage, const QString& title)
{
    return stage.addChild(make<SlideExhibit>(openExhibit(stage, title)));
}

SlideExhibit::SlideExhibit(Sheet* sheet) : _sheet(sheet), _document(viewer::OpenDocument::open(make<BlankStore>())) {}

Slide* SlideExhibit::addSlide(const Content& content)
{
    Xml slide = DataHelper::instance().getNewSlideXml();
    slide.setAttribute(STR_ATTRIBUTE_LAYOUT, content.layout);
    slide.child(STR_NODE_TITLE_TEXT).setText(content.title);
    slide.child(STR_NODE_SUB_TITLE_TEXT).setText(content.subtitle);
    DataHelper::instance().applyStyleToSlide(slide, ThemeUtils::getSlideStyleXML(content.colorSet), STR_NODE_BACKGROUND, toText(content.colorSet));
    ThemeUtils::applyThemeToSlide(ThemeUtils::getCurrentDocThemeData(), slide);

    Xml background = slide.child(STR_NODE_BACKGROUND);
    // An empty icon or picture adds nothing to the slide, so a page can leave either out of its
    // Content.
    if (!content.icon.isEmpty())
        slide.append(STR_NODE_ICON).setAttribute(STR_ATTRIBUTE_PATH, content.icon);
    if (!content.picture.isEmpty()) {
        background.setAttribute(STR_ATTRIBUTE_HAS_IMAGE_BG, STR_YES);
        background.child(STR_NODE_IMAGE).setAttribute(STR_ATTRIBUTE_PATH, content.picture);
        background.child(STR_NODE_IMAGE).setAttribute(STR_ATTRIBUTE_SCALE_OPTIONS, 0);
        slide.insert(0, background); // only slides that begin with their picture keep a flipped layout
    }

    // As an editor does when a layout is chosen
    const Ref<LayoutStructure> layout = LayoutManager::getLayout(content.layout)->structure();
    for (const Ref<LayoutVO>& item : layout->items()) {
        // A text item's name is also the name of the slide's child node, which is how the layout's
        // font size and text properties reach the right text.
        if (!item->isText())
            continue;
        slide.child(item->name).setAttribute(STR_ATTRIBUTE_FONT_SIZE, item->fontSize);
        SlideUtils::upTextPropertiesFromLayout(*item, slide.child(item->name));
    }
    // The index -1 has to mean the end of the document, since the next line takes the last slide
    // for the new one.
    _document->appController()->addSlide(slide, -1, AppController::Origin::New);
    return _document->slides().last();
}

void SlideExhibit::show(Slide* slide, Sprite& card, double x, double width)
{
    slide->setWidth(slideSize.width());
    slide->setHeight(slideSize.height());
    // The slide keeps its full size of 1024 by 768 and is only scaled: a width of 512 gives a
    // scale of 0.5 and a height of 384.
    slide->setScale(width / slideSize.width());
    slide->setEditable(false);
    card.addChild(slide)->setX(x);
    card.graphics().beginFill(colors::line);
    // One unit larger on each side than the scaled slide, so an edge shows around it: for a width
    // of 512 the rectangle is 514 by 386.
    card.graphics().drawRect(x - 1, -1, width + 2, slideSize.height() * slide->scaleY() + 2);
    card.graphics().endFill();

    // On a ready document Complete may already have gone by, so waiting for it could leave the
    // slide undrawn.
    if (_document->isReady())
        slide->draw();
    else
        _document->addEventListener(Event::Complete, { slide, &Slide::draw });
}

void SlideExhibit::addButtons(const QString& caption, const QList<std::pair<QString, Callback<>>>& buttons)
{
    constexpr double width = 140;
    constexpr double height = 40;
    Sprite* card = _sheet->addPixelCard(caption, std::max(3, Sheet::columnsOn(*stage())), height);
    for (const auto& [name, pressed] : buttons) {
        const auto button = custom::EditorUtil::createSpriteButton({}, name);
        // The callback is copied into the listener, as the list belongs to the caller.
        button->addEventListener(PointerEvent::Click, [call = pressed](Event&) { call(); });
        // The child count is read before the button is added and serves as its index: on a card
        // that starts empty, the buttons sit at 0, 152 and 304, in a single row.
        exhibit(*card, button, card->childCount() * (width + 12), 0, width, height);
    }
}

} // namespace rillex::gallery
