// From the slide's node to a diagram in its box.
#include "diagrams/host/hosted_diagram.h"

#include "diagrams/carry/default_diagram_data.h"
#include "diagrams/carry/moods_diagram_data.h"
#include "diagrams/catalogue/menus.h"
#include "diagrams/catalogue/styles.h"
#include "diagrams/data/items.h"
#include "diagrams/host/chart_sprite.h"
#include "diagrams/loading/diagram_loader.h"
#include "presentation/layouts/free_room.h"
#include "presentation/layouts/i_slide_layout.h"
#include "presentation/layouts/placed_text.h"
#include "presentation/model/constants.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide_utils.h"
#include "presentation/themes/jq_utils.h"

namespace rillex::diagrams {

using namespace presentation;

static constexpr QSizeF widestScene(1366, 768); // so far do the pictures of unique styles reach beyond the usual slide

// The largest scale at which the whole of size still fits the box, its proportions kept: 1000 by
// 500 in a box of 500 by 500 gives the smaller of 0.5 and 1, so 0.5. Neither side of size may be
// zero.
static double scaleInto(QSizeF box, QSizeF size)
{
    return std::min(box.width() / size.width(), box.height() / size.height());
}

bool HostedDiagram::isDiagram(const Xml& node)
{
    return node.attribute(PROP_CHART_TYPE) == Constants::CHART_TYPE_NON_DATA;
}

HostedDiagram::HostedDiagram(ChartSprite& host) : HostedGraphic(host)
{
    _diagram->addEventListener(Event::Complete, { this, &HostedDiagram::onDiagramCreationComplete });
    _diagram->addEventListener(
        EVENT_UPDATE_COMPONENT_THEME, { this, [](Event& event) {
                                           // An event that carries no theme data is passed over,
                                           // so an empty theme is not handed to the element
                                           // engines.
                                           if (const Value& loaded = static_cast<DataEvent&>(event).data; loaded[u"themeData"_s].toXml())
                                               shareComponentTheme(loaded[u"themeName"_s].toText(), loaded[u"themeData"_s].toXml());
                                       } });
    listenForEdits();
}

HostedDiagram::~HostedDiagram() = default;

QString HostedDiagram::chartType() const
{
    return Constants::CHART_TYPE_NON_DATA;
}

QString HostedDiagram::originalName() const
{
    const Xml node = host()->data();
    return DiagramUtils::getDiagramDisplayName(node.attribute(PROP_DIAGRAM_NAME), node.attribute(PROP_DIAGRAM_CATEGORY));
}

// Either the slide's element or the sprite's node may say so. The element can be null, and then
// the node alone decides.
bool HostedDiagram::hasCorporateAssets() const
{
    const SlideElement* element = host()->slideElement();
    return (element && element->hasCorporateAssets) || host()->data().flag(PROP_HAS_CORPORATE_ASSET);
}

// Dropping the builders and the theme load lets go of work still under way. The listeners on the
// diagram are added in the constructor and not in draw(), so a cleared object hears nothing more
// from its diagram.
void HostedDiagram::clear()
{
    _defaultDiagramData = nullptr;
    _moodsDiagramData = nullptr;
    _themeLoad = nullptr;
    _diagram->clear();
    _diagram->removeEventListenersOf(this);
    _diagram->removeFromParent();
}

// --- What the diagram needs first

void HostedDiagram::draw()
{
    const Ref<ChartSprite> sprite = host();
    sprite->addChild(_diagram);
    // The local reference keeps the builder alive until getDiagramData() returns, even if its
    // answer leads to clear(), which empties the member. The listener is added before the call so
    // that an answer given during it is heard.
    const Ref<DefaultDiagramData> upgrade = _defaultDiagramData = make<DefaultDiagramData>();
    upgrade->addEventListener(EVENT_GET_DIAGRAM_DATA, { this, &HostedDiagram::onGetDiagramData });
    upgrade->oldDiagramData = sprite->data();
    upgrade->hasCorporateAssets = hasCorporateAssets();
    upgrade->getDiagramData();
}

// The styles say which themes the diagram may take.
void HostedDiagram::onGetDiagramData(DataEvent& event)
{
    const Ref<ChartSprite> sprite = host();
    const Xml node = event.data.toXml();
    // The answer can come after the sprite is gone, and then there is nothing left to draw into.
    if (!sprite)
        return;
    if (node != sprite->data())
        sprite->replaceData(node);
    // A unique style needs the diagram's style list, which createNonDataChart() searches for the
    // style's themes. So the styles are loaded first and the drawing goes on from their answer;
    // without such a style it goes on at once.
    if (!DiagramUtils::namesUniqueStyle(node.attribute(PROP_DEFAULT_UNIQUE_STYLE)))
        return createNonDataChart();
    loadDiagramStyle(
        node.attribute(PROP_DIAGRAM_NAME), node.attribute(PROP_DIAGRAM_CATEGORY), assetsOf(node), { this, &HostedDiagram::createNonDataChart });
}

void HostedDiagram::createNonDataChart()
{
    const Ref<ChartSprite> sprite = host();
    // A style load may answer after clear(), which has taken the diagram out of its sprite. The
    // missing parent shows this and keeps the diagram from being drawn.
    if (!sprite || !_diagram->parent())
        return;
    const Xml node = sprite->data();
    DiagramDataModel::instance().fnGetSlideById = linkableSlide;
    _diagram->hasCorporateAssets = node.flag(PROP_HAS_CORPORATE_ASSET);
    _diagram->slideId = sprite->ownerSlide() ? sprite->ownerSlide()->id() : QString();
    _diagram->setEditable(sprite->editable());
    takeSlideLook();
    // The node's own theme name goes before that of the slide's colors, and the one chosen is
    // written back to the node.
    setThemeName(attributeOr(node, PROP_THEME_NAME, sprite->colorSet().attribute(PROP_THEME_NAME)));

    const Xml styles = DiagramDataModel::instance().arrDiagramStyle.value(node.attribute(PROP_DIAGRAM_NAME));
    const QString style = node.attribute(PROP_DEFAULT_UNIQUE_STYLE);
    // The style's own theme replaces the name on the diagram, but is not written into the node at
    // this point.
    if (const QString own = entryOf(styles.childWith(PROP_NAME, style).attribute(u"themeList"_s));
        DiagramUtils::namesUniqueStyle(style) && !own.isEmpty())
        _diagram->themeName = own;
    // createDiagram() does nothing for a diagram without data, so the node is set here first
    // although it is set again there.
    _diagram->setData(node);
    createDiagram();
}

// --- Drawing

void HostedDiagram::createDiagram()
{
    if (!_diagram->data())
        return;
    _diagram->setData(host()->data());
    takeAllowedTheme();
    updateElementWidthAndHeight();
    // Set before the drawing starts, so that its completion is reported even if it comes before
    // drawInBox() returns.
    _awaitsCompletion = true;
    drawInBox();
}

void HostedDiagram::updateElementWidthAndHeight()
{
    const Ref<ChartSprite> sprite = host();
    Slide* slide = sprite->ownerSlide();
    if (!slide || !slide->layout())
        return;
    _diagram->liesAboveFooter = footerReach(*slide) > 0;
    const QString kind = sprite->slideElement()->type();
    const Ref<LayoutVO> item = slide->layout()->getTextElementLayoutObjtect(kind);
    // The sprite keeps its size unless the layout has a whole place for this kind of element, and
    // the diagram is linear or the kind takes its layout on insertion.
    if (!item || item->isPartial || !(DiagramUtils::isLinearDiagram(_diagram->data()) || SlideUtils::applyLayoutOnInsertion(kind)))
        return;
    const VOElementBox box = JQUtils::getAssetDimensionsForLayout(slide->layout()->name(), slide, *item);
    sprite->setWidth(box.elementWidth);
    sprite->setHeight(box.elementHeight);
}

void HostedDiagram::drawInBox()
{
    // Keeps this object until the drawing call returns, should a listener let go of it meanwhile.
    const Ref<HostedDiagram> alive = this;
    // While this is set, updateElementDimensions() starts no second drawing. The completion
    // handler clears it and checks the fit then.
    _isDraw = true;
    takeDrawnSize();
    resize();
    // Kept on the diagram so that misfitsBox() can later tell whether the titles have moved to
    // another side since this drawing.
    _diagram->edgeAtTitle = edgeAtTitle();
    _diagram->drawDiagram();
}

// Only a circle has texts in the middle of its edges. A title at the left stands far from them.
std::optional<Qt::Edge> HostedDiagram::edgeAtTitle() const
{
    const Ref<ChartSprite> sprite = host();
    const Slide* slide = sprite->ownerSlide();
    const SlideElement* element = sprite->slideElement();
    if (!slide || !slide->layout() || !element || _diagram->data().attribute(PROP_DIAGRAM_TYPE) != STR_CIRCULAR)
        return {};
    bool isAbove = false;
    bool isBelow = false;
    for (const QString& kind : { Constants::STR_NODE_TITLE_TEXT, Constants::STR_NODE_SUB_TITLE_TEXT }) {
        const LayoutVO* item = slide->layout()->getTextElementLayoutObjtect(kind);
        const PlacedText title { slide->getSlideElement(kind) };
        if (!item || !item->visible || !title.host || title.host->data().attribute(Constants::STR_ATTRIBUTE_TEXT_ALIGN) == LEFT)
            continue;
        // One unit of overlap is allowed. For an element at y 100 that is 300 high, a title ending
        // at 100.5 is above it, and one starting at 399.5 is below it.
        isAbove |= title.bottom() < element->y() + 1;
        isBelow |= title.top() > element->y() + sprite->height() - 1;
    }
    // With titles on both sides, or on neither, no edge is singled out.
    return isAbove == isBelow ? std::nullopt : std::optional(isAbove ? Qt::TopEdge : Qt::BottomEdge);
}

// Only a linear diagram has to be drawn anew for another box or title edge; for the others
// resize() is enough.
bool HostedDiagram::misfitsBox() const
{
    return DiagramUtils::isLinearDiagram(_diagram->data())
        && (QSizeF(_diagram->width(), _diagram->height()) != drawnSize() || _diagram->edgeAtTitle != edgeAtTitle());
}

void HostedDiagram::onDiagramCreationComplete()
{
    const Ref<ChartSprite> sprite = host();
    if (!sprite)
        return;
    // The flag is cleared whether or not the diagram fits. On a misfit _awaitsCompletion stays
    // set, so the report waits for the second drawing.
    if (std::exchange(_isDraw, false) && misfitsBox()) // the box has changed meanwhile
        return drawInBox();
    if (!std::exchange(_awaitsCompletion, false))
        return;
    sprite->dispatch(u"onDiagramNodeChangeCompleted"_s, Bubbles::Yes, Cancelable::Yes);
    sprite->reportCompletion();
}

// --- The box

QSizeF HostedDiagram::drawnSize() const
{
    const Xml node = _diagram->data();
    const QSizeF slide(Constants::INT_SLIDE_DEFAULT_WIDTH, Constants::INT_SLIDE_DEFAULT_HEIGHT);
    // The box is measured in units of the usual slide. If the default slide were half as large as
    // that, the scale would be 0.5 and a box 300 wide would count as 600.
    const QSizeF box = QSizeF(host()->width(), host()->height()) / scaleInto(slide, Constants::usualSlide);
    QSizeF size(0, 0);
    if (DiagramUtils::isLaidOutForBox(node)) {
        size = box;
    } else if (!DiagramUtils::isUniqueStyle(node)) {
        size = { node.number(PROP_W), node.number(PROP_H) };
    } else if (DiagramUtils::isLinearDiagram(node)) { // a row in a scene, of which it takes the whole width
        // The row may be wider than the scene, up to the widest scene that covers it, but not
        // wider than the box. For a scene of 400 by 300 that limit is about 534: a box 600 wide
        // gives 534, one 500 wide gives 500.
        const QSizeF scene = Constants::usualSlide.scaled(box, Qt::KeepAspectRatio);
        size = { std::min(box.width(), widestScene.scaled(scene, Qt::KeepAspectRatioByExpanding).width()), scene.height() };
    }
    // A node without a usable size, or a unique style that is neither linear nor laid out for the
    // box, ends here with the usual slide. This also keeps scaleInto() from dividing by zero.
    return size.isEmpty() ? Constants::usualSlide : size;
}

void HostedDiagram::takeDrawnSize()
{
    const QSizeF size = drawnSize();
    _diagram->setWidth(size.width());
    _diagram->setHeight(size.height());
}

void HostedDiagram::resize()
{
    if (!_diagram->data())
        return;
    const QSizeF box(host()->width(), host()->height());
    const QSizeF size = drawnSize();
    const double scale = scaleInto(box, size);
    // Centers the diagram in what the scale leaves over. A size of 800 by 600 in a box of 400 by
    // 400 is scaled by 0.5 to 400 by 300, which gives margins of 0 and 50.
    const QSizeF margins = (box - size * scale) / 2;
    _diagram->setScale(scale);
    _diagram->move(margins.width(), margins.height());
    host()->setClipRect(DiagramUtils::isScene(_diagram->data()) ? std::optional(QRectF({}, box))
                                                                : std::nullopt); // its picture reaches beyond a slide of the usual shape
}

void HostedDiagram::updateElementDimensions()
{
    resize();
    // The new scale is enough unless a linear diagram misfits. During a drawing nothing more is
    // started, since its completion checks the fit itself.
    if (_isDraw || !misfitsBox())
        return;
    _awaitsCompletion = true;
    drawInBox();
}

// --- Playing

void HostedDiagram::stopAnimation()
{
    const Ref<HostedDiagram> alive = this;
    // Set before the stop, so that a completion event which the stop brings about is reported to
    // the sprite.
    _awaitsCompletion = true;
    _diagram->stopAnimation();
}

void HostedDiagram::gotoAnimateNext()
{
    // The delay has to be set before the step that uses it, and is set each time because a preview
    // may have begun or ended since the last one.
    _diagram->numDelayDuration = JQModel::instance().isPreviewPlaying ? 1 : 0;
    _diagram->gotoAnimateNext();
}

} // namespace rillex::diagrams
