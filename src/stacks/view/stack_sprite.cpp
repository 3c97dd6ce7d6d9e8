// How the element draws its node, and takes themes and moods.
#include "stacks/view/stack_sprite.h"

#include "custom/events/editor_event.h"
#include "diagrams/host/chart_sprite.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/element_engine.h"
#include "presentation/model/jq_events_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/moods/doc_moods.h"
#include "presentation/slide/slide.h"
#include "presentation/themes/component_theme_loader.h"
#include "presentation/themes/theme_utils.h"
#include "stacks/data/stack_change.h"

namespace rillex::stacks {

using presentation::ComponentThemeLoader;
using presentation::ElementEngine;
using presentation::Slide;
using presentation::SlideElement;
using presentation::ThemeUtils;

static ElementEngine& diagramEngine()
{
    return ElementEngine::of(presentation::Constants::STR_NODE_DIAGRAM);
}

StackSprite::StackSprite(StackModel& model) : CustomSprite(custom::Input::On, custom::Input::Off), _model(model)
{
    setAcceptsDoubleClick(true);
    // The first pointer move over the element turns editing on again after it was turned off.
    addEventListener(PointerEvent::Move, { this, [this](Event&) {
                                              if (!_editable)
                                                  setEditable(true);
                                          } });
}

Slide* StackSprite::slideInEditor()
{
    const presentation::HostEditor* editor = presentation::JQModel::instance().main().editorInstance();
    return editor ? as<Slide>(editor->getCurentSlide()) : nullptr;
}

SlideElement* StackSprite::slideElement() const
{
    // A parent that is no slide element gives null; the look at the editor's current slide is for
    // a sprite without a parent.
    if (parent())
        return as<SlideElement>(parent());
    return slideInEditor() ? slideInEditor()->getSlideElement(_model.family.nodeName) : nullptr;
}

Slide* StackSprite::ownerSlide() const
{
    // The test of parent() shuts out the current slide's element, which slideElement() can answer
    // for a sprite that has no parent.
    return parent() && slideElement() ? slideElement()->owner() : nullptr;
}

Assets StackSprite::assets() const
{
    const auto* host = as<SlideElement>(parent());
    return (host && host->hasCorporateAssets) || _node.flag(PROP_CORPORATE) ? Assets::Corporate : Assets::Standard;
}

// --- Drawing

void StackSprite::draw(const Xml& node)
{
    _node = node;
    // The node is kept even so: designLoaded() and update() read _node, so the newest content is
    // the one drawn.
    if (_stack || _isLoading)
        return;
    if (!isValidSize())
        return reportCompletion();
    _isLoading = true;
    StackAssetsLoader(_model).prepareDesign(designNameOf(node, _model.family), assets(), { this, &StackSprite::designLoaded });
}

void StackSprite::designLoaded(const Xml& design)
{
    // clear() resets the flag, so a design that arrives afterwards is dropped.
    if (!std::exchange(_isLoading, false))
        return;
    if (!design)
        return reportCompletion();
    // The converted node replaces the old one in the host too, so that the sprite and its slide
    // element hold the same data.
    if (isLegacyImageStack(_node)) {
        _node = generateCurrentImageStackData(_node, design);
        if (auto* host = as<SlideElement>(parent()))
            host->setData(_node);
    }
    addStack();
    update();
}

void StackSprite::addStack()
{
    using namespace StackEventConstant;
    _stack = addChild(createStack());
    _stack->assets = _node.flag(PROP_CORPORATE) ? Assets::Corporate : Assets::Standard;
    // Comes before the theme is chosen: it answers the colour set, whose theme name counts where
    // the node stores none, and sets the group that update() tests the name against.
    const Xml colors = takeSlideLook();
    const QString stored = _node.attribute(PROP_THEME_NAME);
    takeThemeName(stored.isEmpty() ? colors.attribute(PROP_THEME_NAME) : stored);

    _stack->addEventListener(Event::Complete, { this, &StackSprite::stackCompleted });
    _stack->addEventListener(_model.family.themeEvent, { this, &StackSprite::registerTheme });
    _stack->addEventListener(EVENT_SELECTOR, { this, &StackSprite::selectionChanged });
    _stack->addEventListener(EVENT_EDITABLE, { this, [this](Event&) { setEditable(true); } });
    _stack->addEventListener(EVENT_UPDATE, { this, [this](Event&) {
                                                if (SlideElement* host = slideElement())
                                                    host->update();
                                            } });
}

// Answers the slide's colour set.
Xml StackSprite::takeSlideLook()
{
    const Xml theme = ThemeUtils::getCurrentDocThemeData();
    const Xml slide = ownerSlide() ? ownerSlide()->data() : Xml();
    const Xml colors = ThemeUtils::getColorSet(theme, slide);
    const QString ground = ThemeUtils::groundOf(theme, slide).attribute(presentation::Constants::STR_ATTRIBUTE_BG_COLOR, u"0xFFFFFF"_s);
    // The ground may list several colours, of which the first counts: "0x112233,0x445566" gives
    // 0x112233.
    _stack->look.slideGround = toColor(ground.section(u',', 0, 0));
    _stack->themeGroup = colors.attribute(u"themeGroup"_s);
    _stack->look.xmlFontStyle = theme.child(u"textProperties"_s);
    return colors;
}

void StackSprite::takeThemeName(const QString& name)
{
    _stack->themeName = name;
    _node.setAttribute(PROP_THEME_NAME, name);
}

QStringList StackSprite::themesOfOwnDesign() const
{
    return _model.themeList(_stack->themeGroup, _node.attribute(_model.family.nameAttribute));
}

Xml StackSprite::drawingDataIn(const Xml& design, const Xml& content) const
{
    Xml data = drawingData(design, content);
    // For a mood's content too, this option is that of the sprite's own node.
    data.setAttribute(PROP_NUMBER_DATA_OPTION, _node.attribute(PROP_NUMBER_DATA_OPTION));
    return data;
}

Xml StackSprite::ownDrawingData() const
{
    return drawingDataIn(_model.designs.value(_node.attribute(_model.family.nameAttribute)), _node);
}

void StackSprite::update()
{
    // With "A" and "B" suited, "C" becomes "A" in the stack and in the node; an empty list leaves
    // the name as it is.
    if (const QStringList suited = themesOfOwnDesign(); !suited.isEmpty() && !suited.contains(_stack->themeName))
        takeThemeName(suited.first());
    // Set first, since a stack may complete within drawStack().
    _awaitsCompletion = true;
    _stack->setData(ownDrawingData());
    Ref(_stack)->drawStack();
}

void StackSprite::stackCompleted()
{
    // The stack also completes when a jump or a playback builds it anew; what is passed on is the
    // drawing that update() ordered.
    if (!std::exchange(_awaitsCompletion, false))
        return;
    const Ref<StackSprite> alive = this;
    dispatch(_model.family.showEditorEvent, Bubbles::Yes, Cancelable::Yes);
    reportDrawn();
}

void StackSprite::updateSidePanel()
{
    dispatch<custom::EditorEvent>(diagrams::ChartSprite::UPDATE_SIDE_PANEL, Value(), Bubbles::Yes);
}

void StackSprite::reportCompletion()
{
    const Ref<StackSprite> alive = this;
    updateSidePanel();
    if (const Ref<SlideElement> host = slideElement())
        host->dispatch(Event::Complete);
    // Asked after the dispatch, whose listeners may have taken the sprite off its slide.
    if (Slide* slide = ownerSlide())
        slide->updateSlideThumbnail();
}

void StackSprite::updateElementDimensions()
{
    if (!_stack)
        return;
    const Xml& sized = _node.hasAttribute(PROP_W) && _node.hasAttribute(PROP_H) ? _node : _stack->data(); // its author may leave them out
    const QSizeF design(sized.number(PROP_W), sized.number(PROP_H));
    // A side of 0 would break the division below.
    if (design.isEmpty())
        return;
    // The smaller scale fits both ways: 400 by 300 around a design of 200 by 100 gives min(2, 3) =
    // 2, with the stack at left 0 and top (300 - 200) / 2 = 50.
    const double scale = std::min(width() / design.width(), height() / design.height());
    _stack->setScale(scale);
    _stack->move((width() - design.width() * scale) / 2, (height() - design.height() * scale) / 2);
}

void StackSprite::resize()
{
    if (!_stack)
        return;
    _stack->setScale(1);
    _stack->move(0, 0);
}

void StackSprite::clear()
{
    _isLoading = false;
    _moodUnderWay = nullptr;
    if (const Ref<Stack> stack = std::exchange(_stack, nullptr)) {
        // Clearing comes before the listeners go, so that selectionChanged() still hears of a
        // selection that ends, though _stack is already null.
        stack->clear();
        stack->removeEventListenersOf(this);
        removeChild(stack);
    }
}

void StackSprite::removeAllItems()
{
    clear();
    CustomSprite::removeAllItems();
}

// --- Themes

void StackSprite::setThemeGroup(const QString& group)
{
    if (_stack)
        _stack->themeGroup = group;
}

QStringList StackSprite::themeList() const
{
    return _stack ? _stack->themeList() : QStringList();
}

static void shareTheme(const QString& name, const Xml& theme)
{
    // A theme that the diagrams already hold under this name is not replaced.
    if (!diagramEngine().theme(name))
        diagramEngine().storeTheme(name, theme);
    ComponentThemeLoader::markLoaded(name);
}

void StackSprite::registerTheme(const DataEvent& event)
{
    shareTheme(event.data[PROP_THEME_NAME].toText(), event.data[u"themeData"_s].toXml());
}

void StackSprite::applyTheme(const QString& themeName, const QString& path)
{
    if (!_stack)
        return;
    // Renews the theme group, which themesOfOwnDesign() reads next.
    takeSlideLook();
    const QStringList suited = themesOfOwnDesign();
    // A design that refuses single colours gets its first suited theme when the asked one is not
    // among them, or the asked one after all if none is suited.
    const bool isRefused = refusesSingleColors(_model.designs.value(_node.attribute(_model.family.nameAttribute))) && !suited.contains(themeName);
    const QString name = isRefused ? suited.value(0, themeName) : themeName;
    takeThemeName(name);

    // The given path belongs to the asked name, so a replaced name takes the model's path.
    const QString file = name == themeName && !path.isEmpty() ? path : _model.themePath(name);
    _model.themes.request(name, diagramEngine().themesPath(), file, { this, [this, name](const Xml& theme) {
                                                                         if (theme)
                                                                             shareTheme(name, theme);
                                                                         // Another theme may have been asked for meanwhile,
                                                                         // or the stack cleared; the theme is then shared but
                                                                         // not shown.
                                                                         if (theme && _stack && _stack->themeName == name)
                                                                             showTheme(theme);
                                                                     } });
}

void StackSprite::showTheme(const Xml& theme)
{
    _stack->look.theme = theme;
    Ref(_stack)->applyTheme();
    updateSidePanel();
    dispatch(presentation::JQEventsConstants::EVENT_STYLE_THEME_CHANGE, Bubbles::Yes, Cancelable::Yes);
    dispatch(_model.family.themeEvent);
}

// --- Moods

// The slide waits for the answer. Where nothing is drawn anew, no completion would bring it.
void StackSprite::applyMood(presentation::DocMoods& mood)
{
    const presentation::MoodsAssetPropertiesVO* settings = mood.getMoodsAssetProperty(_model.family.moodKind);
    _holdsMood = !_node.flag(PROP_CORPORATE);
    // An empty design takes away a former mood and answers the slide at once.
    if (!_holdsMood || !_stack || !settings || settings->assetName.isEmpty())
        return showMoodDesign({});

    // The callback is tied to this object and not to the sprite, so clear(), removeMoods() or a
    // newer request can drop it by letting go of the object.
    _moodUnderWay = make<Object>();
    StackAssetsLoader(_model).initLoadStackData(
        settings->assetName, assets(), { _moodUnderWay, [this](const Xml& design) { showMoodDesign(design); } });
}

void StackSprite::showMoodDesign(const Xml& design)
{
    const Ref<StackSprite> alive = this;
    _moodUnderWay = nullptr;
    // With a design the answer comes later, from reportDrawn(), once update() has led to a
    // finished drawing.
    if (design) {
        _stack->setMoodsData(drawingDataIn(design, getMoodsStackData(_node, design, _model.family)));
        return update();
    }
    if (_stack && _stack->moodsData())
        _stack->removeMoods();
    tellMoodsChanged();
}

void StackSprite::removeMoods()
{
    // With this false, reportDrawn() does not answer the next drawing with MoodsChanged.
    _holdsMood = false;
    _moodUnderWay = nullptr;
    if (const Ref<Stack> stack = _stack)
        stack->removeMoods();
}

void StackSprite::tellMoodsChanged()
{
    dispatch(presentation::DocMoods::MoodsChanged, Bubbles::Yes, Cancelable::Yes);
}

// --- The two of them

void ImageStackSprite::reportDrawn()
{
    const bool hadMood = holdsMood(); // one that is applied inside the report is answered by its own drawing
    reportCompletion();
    if (hadMood)
        tellMoodsChanged();
}

void TextStackSprite::reportDrawn()
{
    // The completion is put off here while a mood is answered at once; an ImageStackSprite does it
    // in the other order.
    callLater(500, { this, [this] { reportCompletion(); } });
    if (holdsMood())
        tellMoodsChanged();
}

} // namespace rillex::stacks
