// A slide's elements and annotations.
#include "presentation/elements/annotations/slide_annotations.h"
#include "presentation/elements/annotations/vo_magnify.h"
#include "presentation/model/constants.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide_utils.h"

namespace rillex::presentation {

using namespace Constants;

SlideElement* Slide::graphicsElement() const
{
    return SlideUtils::getGraphicAsset(this);
}

// Picks the element that steps act on: the first in _elements whose view is a SteppedView. Hosts
// of type video are passed over even if their view is one. Without a match, graphicsElement()
// decides.
SlideElement* Slide::steppingElement() const
{
    const auto hasSteps = [](const Ref<SlideElement>& host) { return host->type() != STR_NODE_VIDEO && host->elementAs<SteppedView>(); };
    const auto found = std::find_if(_elements.cbegin(), _elements.cend(), hasSteps);
    return found == _elements.cend() ? graphicsElement() : found->get();
}

// Searches in the order of _elements, so the first of several with the same name wins. A missing
// name gives null, which callers here test before use.
SlideElement* Slide::getSlideElement(const QString& name) const
{
    const auto found = std::find_if(_elements.cbegin(), _elements.cend(), [&name](const Ref<SlideElement>& host) { return host->name() == name; });
    return found == _elements.cend() ? nullptr : found->get();
}

void Slide::deleteSlideElement(const QString& name)
{
    // Held by a Ref, not a bare pointer, because the host leaves _elements below and is still
    // cleaned up and compared with _undrawn after that.
    const Ref<SlideElement> host = getSlideElement(name);
    if (!host)
        return;
    _elements.removeOne(host);
    // The listeners go before clear(), so that nothing the host dispatches while it is being
    // emptied reaches this slide.
    host->removeEventListenersOf(this);
    host->clear();
    host->removeFromParent();
    JQModel::instance().main().forceClearGarbage();
    if (!_undrawn.isEmpty() && _undrawn.first() == host.get()) // the first draw was waiting for it
        callLater(0, { _drawing.get(), [this] { initProgressiveAssetDraw(); } });
}

void Slide::hideSlideElement(const QString& name)
{
    // Only the alpha changes: the host stays in _elements and keeps its place in the display list,
    // so showSlideElement() can bring it back without a new layout.
    if (SlideElement* host = getSlideElement(name))
        host->setAlpha(0);
}

void Slide::showSlideElement(const QString& name)
{
    if (SlideElement* host = getSlideElement(name))
        host->setAlpha(1);
}

// Without the page element no command has any effect, not even the one that concerns only the
// texts.
void Slide::swapLayer(const QString& command)
{
    const SlideElement* page = getSlideElement(STR_NODE_ZAVADOV);
    if (!page)
        return;
    if (command == u"bringZavadovDown") {
        // Taken once, since the page slides down as graphics move past it. With diagram 0, chart 1
        // and page 2, the diagram goes to 2 and the page drops to 1; the chart, now at 0, still
        // lies below it and goes to 2 as well. The page ends at 0, under both.
        const int place = content().childIndex(page);
        for (SlideElement* graphic : { getSlideElement(STR_NODE_DIAGRAM), getSlideElement(STR_NODE_CHART) }) {
            if (graphic && content().childIndex(graphic) < content().childIndex(page))
                content().setChildIndex(graphic, place);
        }
    } else if (command == u"bringTextTop") {
        // The order counts: the subtitle is raised last and so ends above the title.
        bringToTop(getSlideElement(STR_NODE_TITLE_TEXT));
        bringToTop(getSlideElement(STR_NODE_SUB_TITLE_TEXT));
    } else if (command == u"bringZavadovTop") {
        bringTextsOnTop();
    }
}

bool Slide::isChartPresent() const
{
    // Judged by name alone, whether or not the host has drawn anything. Videos and icons aren't in
    // the set and so don't count.
    static const QSet<QString> graphics { STR_NODE_TEXTSTACK, STR_NODE_IMAGESTACK, STR_NODE_ZAVADOV, STR_NODE_CANVAS, STR_NODE_DIAGRAM,
        STR_NODE_CHART, STR_NODE_MAP, STR_NODE_TABLE, STR_NODE_GANTT };
    return std::any_of(_elements.cbegin(), _elements.cend(), [](const Ref<SlideElement>& host) { return graphics.contains(host->name()); });
}

bool Slide::isBackgroundImagePresent() const
{
    const DisplayObject* view = SlideUtils::getBackgroundElement(*this);
    return view && view->name() == STR_IMAGE_ELEMENT;
}

bool Slide::hasBgImage() const
{
    // True as soon as there is a background host, whatever it shows; isBackgroundImagePresent() is
    // the one that looks at its view.
    return getSlideElement(STR_NODE_BACKGROUND) != nullptr;
}

QString Slide::diagramType() const
{
    const SlideElement* diagram = getSlideElement(STR_NODE_DIAGRAM);
    // The type is read only once the diagram has a view; before that the answer is empty, as for a
    // slide without a diagram.
    return diagram && diagram->element() ? diagram->data().attribute(u"diagramType"_s) : QString();
}

// Goes through the kinds in a fixed order and measures the first one found: diagram, chart, the
// four single hosts, then the stacks. A slide with both a chart and a table thus gives the chart's
// size, and one with none of them gives 0 by 0.
QSizeF Slide::imageActualSize() const
{
    const auto sizeOf = [](const DisplayObject& object) { return QSizeF(object.width(), object.height()); };
    if (const DisplayObject* diagram = SlideUtils::getDiagramElement(*this))
        return sizeOf(diagramType().isEmpty() || diagramType() == u"NonLinear" ? *diagram : *this);
    if (const DisplayObject* chart = SlideUtils::getChartElement(*this))
        return sizeOf(*chart);
    for (const QString& kind : { STR_NODE_MAP, STR_NODE_TABLE, STR_NODE_GANTT, STR_NODE_ICON }) {
        if (const SlideElement* host = getSlideElement(kind))
            return sizeOf(*host);
    }
    for (const QString& kind : { STR_NODE_IMAGESTACK, STR_NODE_TEXTSTACK }) {
        if (const DisplayObject* stack = SlideUtils::getElementView(*this, kind))
            return sizeOf(*stack);
    }
    return { 0, 0 };
}

// --- Annotations

static void refreshAnnotationMenu()
{
    if (HostEditorView* view = JQModel::instance().main().editorView())
        view->updateAnnotationsAssetFloatingMenu();
}

void Slide::addSlideAnnotation(const QString& id)
{
    if (_spAnnotations) {
        _spAnnotations->setVisible(true);
        // An overlay that already has its data gets just the one annotation. Otherwise it is sized
        // to the slide and then filled from the whole annotations node, and the id isn't needed.
        if (_spAnnotations->isValidDataProvider()) {
            _spAnnotations->addSlideAnnotation(id);
        } else {
            _spAnnotations->setSize(_width, _height);
            _spAnnotations->setDataProvider(_data.child(STR_NODE_ANNOTATIONS));
        }
        // Comes after both branches, since either may have put a magnifier on the overlay that has
        // no source yet.
        refreshMagnifierSource();
    }
    refreshAnnotationMenu();
}

void Slide::deleteSlideAnnotation(const QString& id)
{
    if (_spAnnotations)
        _spAnnotations->deleteSlideAnnotation(id);
    refreshAnnotationMenu();
}

void Slide::deleteAllSlideAnnotations()
{
    if (_spAnnotations) {
        _spAnnotations->deleteAllSlideAnnotations();
        _spAnnotations->setDataProvider({});
    }
    refreshAnnotationMenu();
}

SlideAnnotations* Slide::annotationOverlay() const
{
    return _spAnnotations;
}

QList<Ref<DisplayObject>> Slide::annotations() const
{
    return _spAnnotations ? _spAnnotations->annotationElements() : QList<Ref<DisplayObject>>();
}

QList<ImageRecord> Slide::getAnnotationImageAssets() const
{
    return _spAnnotations ? _spAnnotations->getImageAssets() : QList<ImageRecord>();
}

bool Slide::hasMagnifier() const
{
    return _spAnnotations && _spAnnotations->hasMagnifier();
}

VOMagnify Slide::voMagnify() const
{
    return _spAnnotations ? _spAnnotations->voMagnify() : VOMagnify();
}

void Slide::applyMagnifierImage(const QString& path, const QImage& picture)
{
    if (_spAnnotations)
        _spAnnotations->applyMagnifierImage(path, picture);
}

void Slide::refreshMagnifierSource()
{
    if (_spAnnotations)
        _spAnnotations->setMagnifySource(_spSlideContentBase);
}

} // namespace rillex::presentation
