/*
 * Connects an edited view on a slide with the document, the host and the theme. Attaching an
 * element runs init, which asks for the theme, gives the view its callbacks and attaches the
 * listeners. A finished step then goes from the view through storeOperation to the host, while
 * undone or redone XML comes back through the kind's route to restore, which swaps the node in the
 * slide and hands it to the view. The listeners are on while the slide is edited and off during a
 * show or once the slide is left.
 */
#include "table/element/element_controller.h"

#include "presentation/document/app_controller.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/engine_host.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide.h"
#include "presentation/slide/slide_element.h"
#include "presentation/themes/component_theme_loader.h"
#include "presentation/themes/theme_utils.h"
#include "runtime/object/log.h"

namespace rillex::table {

using namespace presentation;

namespace {

EngineHost& host()
{
    return JQModel::instance().main();
}

std::optional<QString> fontOf(const QString& textKind)
{
    const Xml properties = ThemeUtils::getCurrentDocThemeData().child(u"textProperties"_s).child(textKind);
    return properties ? std::optional(properties.attribute(u"fontFamily"_s)) : std::nullopt;
}

custom::VOCalloutSlideshow calloutStyleOf(const ElementLooks& looks)
{
    custom::VOCalloutSlideshow style;
    // The highlight is inverted: its text colour fills the callout and its background colour
    // becomes the colour of the fonts. Each colour's own default goes in as the fallback, so it
    // survives a theme without that attribute.
    style.colorBG = looks.firstColor(u"highlight"_s, u"textColor"_s, style.colorBG);
    for (custom::VOComponentStyle* font : { &style.voFontValues, &style.voFontHeader, &style.voFontSubHeader })
        font->setCommonFontColor(looks.firstColor(u"highlight"_s, u"bgColor"_s, font->fontColor));
    return style;
}

} // namespace

quint32 ElementLooks::firstColor(const QString& child, const QString& attribute, quint32 missing) const
{
    const QString colors = componentTheme.child(child).attribute(attribute);
    return colors.isEmpty() ? missing : toColor(colors.section(u',', 0, 0));
}

void ElementController::setSlideElement(SlideElement* element)
{
    SlideElementController::setSlideElement(element);
    stopWaiting();
    if (element)
        init();
}

void ElementController::init()
{
    applyTheme();
    EditedView* view = editedView();
    if (!view)
        return;
    // Captures the function by value and not this: a step in the history can outlive this
    // controller, and the route looks up the one in charge by slide id.
    view->setFnUndoRedoDataUpdate([route = _kind.undoRedo](const QString& slideId, const Xml& node) { route(slideId, node.toString()); });
    view->setFnChangeSlideView({ this, &ElementController::ensureSlideVisible });
    if (!host().editorInstance())
        view->setEditInline(false);
    setListening(true);
    // Until the slide has finished drawing, storeOperation drops steps; only the slide's own
    // Complete lifts that.
    _isSlideDrawing = owner() && owner()->isDrawing();
    if (_isSlideDrawing)
        owner()->addEventListener(Event::Complete, { this, &ElementController::completed });
}

void ElementController::completed(Event& event)
{
    if (event.target() == owner())
        _isSlideDrawing = false;
}

void ElementController::removeAllItems()
{
    SlideElementController::removeAllItems();
    // Comes before the release, so that events of a view being taken down don't arrive here.
    setListening(false);
    if (editedView())
        rillex::release(slideElement()->element());
}

EditedView* ElementController::editedView() const
{
    return slideElement() ? slideElement()->elementAs<EditedView>() : nullptr;
}

// --- The theme

QString ElementController::componentThemeName() const
{
    const Xml theme = ThemeUtils::getCurrentDocThemeData();
    const Xml colors = _kind.ground ? ThemeUtils::getColorSetOn({ *_kind.ground }, theme, xmlSlide()) : ThemeUtils::getColorSet(theme, xmlSlide());
    return colors.attribute(u"themeName"_s);
}

void ElementController::applyTheme()
{
    if (const QString name = componentThemeName(); !name.isEmpty())
        ComponentThemeLoader::instance().loadThemes({ name }, { this, &ElementController::themeLoaded });
}

void ElementController::themeLoaded()
{
    // The name is worked out again, not carried over from applyTheme: if the theme changed during
    // loading, the current one counts.
    const ElementLooks looks { ComponentThemeLoader::instance().theme(componentThemeName()), fontOf(u"graphicsBody"_s),
        fontOf(u"graphicsSecondaryBody"_s) };
    if (!editedView() || (_hasLooks && !looks.componentTheme)) // a missing theme leaves the looks of the one before
        return;
    // The first call gets here even without a theme, so the view starts with default looks; from
    // then on such a call returns above.
    _hasLooks = true;
    editedView()->setVoSlideshowCallout(calloutStyleOf(looks));
    applyLooks(looks);
    updateSlideThumbnail();
}

// --- Editing, and the show

void ElementController::activateSlide()
{
    if (EditedView* view = editedView())
        view->activate();
    // Does the rest of the activation too: it sets inline editing by whether the host has an
    // editor, and attaches the listeners that deactivateSlide took off.
    endSlideShow();
}

// The view goes first: what is still being typed becomes a step.
void ElementController::deactivateSlide()
{
    if (EditedView* view = editedView())
        view->deactivate();
    setListening(false);
}

void ElementController::startSlideShow()
{
    if (EditedView* view = editedView()) {
        view->activate(); // the slide may have been left before, and a gantt's header follows its bars only while active
        view->setEditInline(false);
    }
    setListening(false);
}

void ElementController::endSlideShow()
{
    if (EditedView* view = editedView())
        view->setEditInline(host().editorInstance() != nullptr);
    setListening(true);
}

void ElementController::doPropertyChangeOperation(const custom::VOFloaterProperty& change)
{
    if (EditedView* view = editedView())
        view->doPropertyChangeOperation(change);
}

void ElementController::setListening(bool listening)
{
    if (!editedView())
        return;
    // Removing first keeps repeated calls from doubling the listeners, as when activateSlide
    // follows init. It takes off everything this controller has on the view, so further listeners
    // belong in addViewListeners.
    slideElement()->element()->removeEventListenersOf(this);
    if (listening)
        addViewListeners(*slideElement()->element());
}

void ElementController::addViewListeners(DisplayObject& view)
{
    view.addEventListener(_kind.updateEvent, { this, &ElementController::viewUpdated });
    view.addEventListener(_kind.storeEvent, { this, &ElementController::storeOperation });
}

void ElementController::viewUpdated(Event& event)
{
    event.stopImmediatePropagation();
    updateSlideThumbnail();
}

void ElementController::updateSlideThumbnail()
{
    if (Slide* slide = owner())
        slide->updateSlideThumbnail();
}

// --- Steps

void ElementController::storeOperation(DataEvent& event)
{
    event.stopImmediatePropagation();
    const Ref<UndoableStep> step = event.data[u"op"_s].as<UndoableStep>();
    if (!step || !slideElement() || _isSlideDrawing)
        return;
    step->setSlideID(slideElement()->slideID());
    step->setElementKind(_kind.node);
    ensureSlideVisible();
    host().storeOperation(step);
}

void ElementController::ensureSlideVisible(const QString& slideId)
{
    HostEditor* editor = host().editorInstance();
    if (!slideElement() || !editor || !host().appController() || _isSlideDrawing)
        return;
    const bool isOwn = slideId.isEmpty() || slideId == slideElement()->slideID(); // other slides may have the same id
    const Slide* slide = isOwn ? owner() : host().appController()->getSlideVOById(slideId);
    if (!slide)
        return;
    if (slide->mode() == ISlide::MODE_HIGHLIGHT)
        editor->updateControls();
    else
        editor->ensureSlideVisibleAtIndex(slide->index());
}

void ElementController::restore(const QString& xml)
{
    if (!editedView() || xml.isEmpty())
        return;
    Xml node;
    try {
        // Parsing comes before any change: XML that can't be read is logged, and slide and view
        // keep what they have.
        node = parseXml(xml);
    } catch (const XmlError& error) {
        return log(_kind.complaint + error.message());
    }
    // A former node is replaced where it stands; only a slide without one gets the new node at its
    // end.
    if (Xml slide = xmlSlide()) {
        if (Xml former = slide.child(_kind.node)) // the order of a slide's nodes decides its layout the next time it is opened
            former.replaceWith(node);
        else
            slide.append(node);
        // Element and view both have to change over to the new node, because the former is no
        // longer part of the slide and later edits in it would be lost.
        slideElement()->setData(node);
        editedView()->setDataProvider(node);
    }
    updateSlideThumbnail();
}

} // namespace rillex::table
