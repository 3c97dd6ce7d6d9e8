/*
 * Builds the controls of a page from its XML, plays their entrances and passes their changes on to
 * an editor. setDataProvider makes a control for each child node and gathers their first drawings
 * in one Join; allDrawn then lets playAnimation through, which does nothing before that. Playing
 * goes group by group in animation order, and the Join of one group leads to the next. Both phases
 * keep their pending waits in _waits, one for each control, so that a control taken away early can
 * still be counted as done.
 */
#include "infographics/view/page.h"

#include "infographics/controls/fxg_line.h"
#include "infographics/controls/fxg_multiple_image_placeholder.h"
#include "infographics/controls/fxg_text_holder.h"
#include "infographics/controls/grid.h"
#include "infographics/loading/page_assets_loader.h"
#include "infographics/model/zavadov_data_model.h"
#include "infographics/view/zavadov_sprite.h"
#include "presentation/document/data_helper.h"
#include "presentation/model/jq_model.h"
#include "runtime/object/boxed.h"
#include "runtime/xml/author_log.h"
#include "ui/model/vx_elements_model.h"

namespace rillex::infographics {

namespace {

using presentation::HostEditor;
using presentation::JQModel;

// Gives the makers of different classes one signature, so that their addresses fit into the same
// table.
template <typename T>
Ref<Control> makeControl()
{
    return make<T>();
}

Ref<Control> controlOfType(const QString& type)
{
    static const QHash<QString, Ref<Control> (*)()> factory {
        { STR_TEXT, makeControl<FXGTextHolder> },
        { u"title"_s, makeControl<FXGTextHolder> },
        { u"subTitle"_s, makeControl<FXGTextHolder> },
        { u"body"_s, makeControl<FXGTextHolder> },
        { STR_TEXTHOLDER, makeControl<FXGTextHolder> },
        { STR_SHAPE, makeControl<FXGShape> },
        { u"framesNCorner"_s, makeControl<FXGShape> },
        { u"background"_s, makeControl<FXGShape> },
        { STR_ARROW, makeControl<FXGShape> },
        { STR_STICKER, makeControl<FXGShape> },
        { STR_GREETING, makeControl<FXGShape> },
        { STR_LINE, makeControl<FXGLine> },
        { STR_IMAGEHOLDER, makeControl<FXGMultipleImagePlaceholder> },
        { STR_ICONHOLDER, makeControl<FXGMultipleImagePlaceholder> },
        { STR_GRID, makeControl<Grid> },
    };
    // An unknown type gives a null pointer here, and the null control that follows makes
    // createControl report the node.
    const auto maker = factory.value(type);
    return maker ? maker() : nullptr;
}

// Unless somebody has chosen a font for one of its texts
void takeThemeFont(const Xml& node)
{
    const QString name = node.attribute(PROP_NAME);
    if (!isThemeText(name))
        return;
    // The theme lists its styles in lower case with "text" at the end, so "subTitle" is looked up
    // as "subtitletext".
    const Xml style = ui::VXElementsModel::instance().xmlCurrentTheme().child(u"textProperties"_s).child(name.toLower() + u"text"_s);
    const XmlList texts = node.elements(u"text"_s);
    // One chosen font is enough to keep all texts of the node as they are. The theme's own font
    // goes into another attribute, so it doesn't count as a choice and the next theme can replace
    // it.
    if (!style || std::any_of(texts.cbegin(), texts.cend(), [](const Xml& text) { return !formatOf(text).attribute(u"fontName"_s).isEmpty(); }))
        return;
    for (const Xml& text : texts)
        formatOf(text).setAttribute(PROP_TEXT_FONT, style.attribute(u"fontFamily"_s));
}

// The node gives the corner of the box before it is turned about its middle.
void place(Control& control, double scale)
{
    const Xml& node = control.xmlData();
    const double rotation = numberOf(node, PROP_ROTATION);
    const QPointF middle = QRectF({}, sizeOf(node)).center();
    // The turn moves the corner by the middle minus the turned middle. A box of 100 by 50 at 0,0,
    // turned by 90 degrees, has its middle 50,25 mapped to -25,50, so the corner goes to 75,-25.
    const QPointF corner = QPointF(numberOf(node, PROP_X), numberOf(node, PROP_Y)) + (middle - QTransform().rotate(rotation).map(middle));
    control.setRotation(rotation);
    control.move(corner.x() * scale, corner.y() * scale);
}

} // namespace

HostEditor* Page::editor()
{
    return JQModel::instance().main().editorInstance();
}

Page::Page()
{
    setAcceptsDoubleClick(true);
}

// --- Building

void Page::setDataProvider(const Xml& node)
{
    // Events sent during the build may lead a listener to let go of the page, so the call holds a
    // reference of its own.
    const Ref<Page> alive = this;
    removeAllItems();
    _node = node;
    // The fill has an alpha of 0: it can't be seen, but it gives the mouse something to hit
    // between the controls.
    graphics().redraw([this](Graphics& hitArea) {
        hitArea.beginFill(0xff0000, 0);
        hitArea.drawRect(0, 0, width(), height());
        hitArea.endFill();
    });
    _allShapesLoaded = false;
    // Opened before the loop and closed after it, so that controls which draw inside createControl
    // can't complete the set while others are still to be made.
    _drawing.begin({ this, &Page::allDrawn });
    for (const Xml& child : node.elements())
        createControl(child);
    _drawing.close();
}

void Page::createControl(const Xml& node, AddedBy addedBy, const QImage& bmpThumbnail)
{
    // Has to come before setXmlData, so that the control finds the theme's font in its node from
    // the start.
    takeThemeFont(node);
    const Ref<Control> control = controlOfType(node.attribute(PROP_TYPE));
    if (!control)
        return tellAuthorOfReplacement(node, u"there is no control of the type \"%1\""_s.arg(node.attribute(PROP_TYPE)), {});
    const double scale = ZavadovDataModel::instance().appScaleFactor;
    control->setName(node.attribute(PROP_ID));
    control->setWidth(sizeOf(node).width() * scale);
    control->setHeight(sizeOf(node).height() * scale);
    control->bmpThumbnail = bmpThumbnail;
    // All listeners are attached before setXmlData, since a picture that is at hand is answered
    // inside the call and its event would be missed. In a build the drawing counts towards
    // _drawing; otherwise it is announced as a drop.
    if (addedBy == AddedBy::Build)
        await(*control, EVENT_DRAW_THUMBNAIL, _drawing);
    else
        control->addEventListener(EVENT_DRAW_THUMBNAIL, { this, [this](Event&) { dispatch(EVENT_DRAW_THUMBNAIL_ON_DROP); } });
    control->addEventListener(EVENT_IMAGE_LOAD_COMPLETE, { this, &Page::imageLoaded });
    control->addEventListener(EVENT_TEXT_CHANGE, { this, &Page::textChanged });
    control->addEventListener(EVENT_UPDATE_PROPERTIES, { this, &Page::editingChanged });

    control->setXmlData(node);
    control->setThemeStyle();
    place(*control, scale);
    addComponent(control, addedBy);
}

void Page::addComponent(const Ref<Control>& control, AddedBy addedBy)
{
    Xml node = control->xmlData();
    if (addedBy == AddedBy::Operation) {
        // A node from elsewhere is appended first, because its index below must be its place
        // within this page.
        if (node.parent() != _node)
            _node.append(node);
        node.setAttribute(PROP_ACTUAL_X, numberOf(_node, PROP_X) + numberOf(node, PROP_X));
        node.setAttribute(PROP_ACTUAL_Y, numberOf(_node, PROP_Y) + numberOf(node, PROP_Y));
    }
    const int index = node.index();
    // An order that the document gives is kept; only an empty one is filled in.
    if (node.attribute(PROP_ANIMATION_ORDER).isEmpty())
        node.setAttribute(PROP_ANIMATION_ORDER, index);
    addChildAt(control, index);
    dispatch<UIEvent>(EVENT_PAGE_CHILDREN_CREATED, control);
    // A control added as the first node marks the page as drawn at once, without waiting for its
    // own drawing.
    if (addedBy == AddedBy::Operation && index == 0)
        allDrawn();
}

// Ties one part of the join to the next such event of the control. A control has one wait at a
// time: a new one replaces the former and takes its listener off, so a later event can't report an
// old part. The part is also stored by itself, for discard to call when the event won't come.
void Page::await(Control& control, const QString& event, Join& join)
{
    const Callback<> part = join.part();
    const Wait wait { event, [part](Event&) { part(); }, part };
    const Wait former = std::exchange(_waits[&control], wait);
    control.removeEventListener(former.event, former.listener);
    control.addEventListener(event, wait.listener);
}

void Page::allDrawn()
{
    // Set before the event, so that a listener can start playAnimation right away.
    _allShapesLoaded = true;
    dispatch<UIEvent>(EVENT_DRAW_THUMBNAIL);
}

void Page::applyDocTheme()
{
    if (!editor())
        return;
    for (Control* control : getAllChildren()) {
        if (auto* holder = as<FXGTextHolder>(control); holder && holder->getProperty(PROP_TYPE) != STR_TEXTHOLDER) {
            takeThemeFont(holder->xmlData());
            holder->reDrawText();
        }
    }
}

void Page::removeAllItems()
{
    // The joins are cancelled before the children go, so that a child on its way out can't finish
    // a drawing or start a group. The waits are keyed by address, and a stale one could be taken
    // for that of a new control at the same place.
    _drawing.cancel();
    _group.cancel();
    _waits.clear();
    _entering.clear();
    releaseChildren(this);
}

void Page::clear()
{
    removeAllItems();
    _node = {};
}

// --- Playing

void Page::playAnimation()
{
    if (!_allShapesLoaded)
        return;
    constexpr double longestDelay = 20'000; // longer ones would pass for a hang
    _hasPlayed = true;
    _delayLeft = longestDelay;
    _group.cancel();
    _entering.clear();
    for (Control* control : getAllAnimationChildren()) {
        // With animation off, nothing is queued, and playNextGroup reports the end at once.
        if (boolAnimation) {
            control->awaitEntrance();
            _entering.append(control);
        } else {
            control->stopAnimation();
        }
    }
    playNextGroup();
}

void Page::playNextGroup()
{
    // Between two groups a control may have been destroyed or taken off the page. Removing those
    // here is what allows the entries below to be used without a check.
    _entering.removeIf([this](const Weak<Control>& control) { return !control || control->parent() != this; });
    if (_entering.isEmpty()) {
        dispatch(EVENT_ALL_ANIMATION_COMPLETE, Bubbles::Yes, Cancelable::Yes);
        return;
    }
    QList<Ref<Control>> group { _entering.takeFirst().lock() };
    // The start of the first control isn't looked at, since it opens a group in any case. Starts
    // of "afterPrevious", "withPrevious", "afterPrevious" make a group of two and a group of one.
    while (!_entering.isEmpty() && _entering.first()->getProperty(PROP_ANIMATION_START) == STR_WITH_PREVIOUS)
        group.append(_entering.takeFirst().lock());
    double delay = 0;
    _group.begin({ this, &Page::playNextGroup });
    for (const Ref<Control>& control : std::as_const(group)) {
        // Listens before the entrance starts, in case it ends inside the call.
        await(*control, EVENT_END_ANIMATION, _group);
        control->playAnimation(_delayLeft);
        delay = std::max(delay, control->entranceDelay());
    }
    // The group's controls wait side by side, so only the longest delay is taken off: 3000 and
    // 5000 bring 20000 down to 15000. This comes before close(), from which the next group may
    // start with what is left.
    _delayLeft = std::max(0.0, _delayLeft - delay);
    _group.close();
}

void Page::stopAnimation()
{
    // A page that hasn't played, or was stopped already, is not redrawn.
    if (!std::exchange(_hasPlayed, false))
        return;
    // Cancelled first, or the end of a stopped entrance could set off the next group.
    _group.cancel();
    _entering.clear();
    for (Control* control : getAllChildren()) {
        control->stopAnimation();
        // An entrance may have been stopped midway, so full alpha and a new drawing bring back the
        // finished look.
        control->setAlpha(1);
        control->reDrawShape();
    }
}

// --- Lookups

QList<Control*> Page::getAllChildren() const
{
    QList<Control*> controls;
    for (const Ref<DisplayObject>& child : children()) {
        if (auto* control = as<Control>(child))
            controls.append(control);
    }
    return controls;
}

QList<Control*> Page::getAllAnimationChildren() const
{
    QList<Control*> controls = getAllChildren();
    // Controls with the same order keep their sequence on the page, and one without an order
    // counts as 0.
    std::stable_sort(controls.begin(), controls.end(), [](const Control* one, const Control* other) {
        return numberOf(one->xmlData(), PROP_ANIMATION_ORDER) < numberOf(other->xmlData(), PROP_ANIMATION_ORDER);
    });
    return controls;
}

QList<Page::Turn> Page::getAnimationOrder() const
{
    QList<Turn> turns;
    for (const Control* control : getAllAnimationChildren())
        turns.append({ u"control"_s, control->name(), control->getProperty(PROP_ANIMATION_ORDER) });
    return turns;
}

QList<Control*> Page::getChildrenByID(const QStringList& ids) const
{
    QList<Control*> found;
    for (const QString& id : ids) {
        // Ids without a control are left out, so the result may be shorter than the list of ids.
        if (Control* control = getControlInstance(id))
            found.append(control);
    }
    return found;
}

std::optional<QRectF> Page::getChildBounds(const QString& id) const
{
    const Control* control = getControlInstance(id);
    return control ? std::optional(control->boundsIn(this)) : std::nullopt;
}

QList<Page::ChildBounds> Page::getAllChildrenBounds(const QList<Control*>& without) const
{
    const DisplayObject* navigator = editor() ? editor()->slideNavigator() : nullptr;
    const QPointF shift = navigator ? QPointF(navigator->x(), navigator->y()) : QPointF();
    QList<ChildBounds> all;
    for (const Control* control : getAllChildren()) {
        // Compared by name, so a control that shares its id with an excluded one is left out as
        // well.
        if (std::none_of(without.cbegin(), without.cend(), [control](const Control* other) { return other->name() == control->name(); }))
            all.append({ control->name(), control->boundsIn(this).translated(shift) });
    }
    return all;
}

// --- Edits

void Page::updateControlLayering(int position, Control& control)
{
    const Control* other = getChildrenByIndex(position);
    if (!other || other == &control)
        return;
    Xml node = control.xmlData();
    // The side depends on the direction, so that the node ends at the other's former index. In A B
    // C D, moving D to B gives A D B C, and moving A to C gives B C A D.
    if (node.index() > other->xmlData().index())
        node.insertBefore(other->xmlData());
    else
        node.insertAfter(other->xmlData());
    setChildIndex(&control, position);
}

void Page::deleteControl(Control& control)
{
    // Takes the node out of the page's XML too; deleteShapeControl leaves it there.
    Xml(control.xmlData()).remove();
    discard(&control);
}

bool Page::deleteShapeControl(const QString& id)
{
    const Ref<Control> control = getControlInstance(id);
    if (control)
        discard(control);
    return bool(control);
}

void Page::discard(const Ref<Control>& control)
{
    control->stopAnimation();
    removeChild(control);
    // The control's event may never come now, so its part is reported here, or the join would wait
    // for ever. It is done last because it may start the next group, which tells removed controls
    // by their parent.
    _waits.take(control.get()).part();
}

// --- What goes on to an editor

void Page::imageLoaded(DataEvent& event)
{
    // Without an editor that shows a slide, there is no document to enter the picture in.
    if (!editor() || !editor()->getCurentSlide())
        return;
    const QString path = event.data[u"fileName"_s].toText();
    const bool isStored = event.data[u"sourceURL"_s].toText().contains(PageAssetsLoader::URL_GET_DOC_RESOURCE);
    JQModel::instance().storeImage(path, unboxed<QImage>(event.data[u"bd"_s]), u"local"_s, unboxed<QByteArray>(event.data[u"bytes"_s]));
    presentation::DataHelper::instance().addManifestEntry(STR_IMAGE_JPEG, path, isStored ? QString() : STR_EXTERNAL);
}

void Page::textChanged(DataEvent& event)
{
    if (!editor())
        return;
    // The editor takes over the change, so later listeners of this event don't get it.
    event.stopImmediatePropagation();
    editor()->changeCurrentSlideTextForZavadov(
        { event.targetAs<Control>()->name() }, event.data[u"text"_s].toText(), event.data[u"index"_s].toInteger());
}

void Page::editingChanged()
{
    if (auto* view = as<ZavadovSprite>(parent()))
        view->showPropertiesOfTargets();
}

} // namespace rillex::infographics
