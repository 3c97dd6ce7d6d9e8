// How a slide takes a mood and gives it back: its first element goes first, and its report counts as the slide's.
#include "presentation/layouts/i_slide_layout.h"
#include "presentation/layouts/layout_manager.h"
#include "presentation/layouts/layout_utils.h"
#include "presentation/model/document_constants.h"
#include "presentation/moods/doc_moods.h"
#include "presentation/slide/slide_utils.h"

namespace rillex::presentation {

using namespace Constants;

DocMoods* Slide::moodsModel() const
{
    return _moodsModel;
}

// The mood's settings are for kinds of graphics.
static QString moodAssetOf(const SlideElement& graphic)
{
    // Kinds missing here give an empty name, which firstHostTookMood takes to mean that the mood
    // leaves the graphic alone. A diagram goes by its category instead, read from its data at the
    // time of the call.
    static const QHash<QString, QString> assetNames {
        { STR_NODE_BACKGROUND, u"image"_s },
        { STR_NODE_ICON, u"icon"_s },
        { STR_NODE_CHART, u"chart"_s },
        { STR_NODE_IMAGESTACK, u"imageStack"_s },
        { STR_NODE_TEXTSTACK, u"textStack"_s },
        { STR_NODE_TABLE, u"table"_s },
    };
    return graphic.type() == STR_NODE_DIAGRAM ? SlideUtils::getDiagramCategoryName(graphic.data()) : assetNames.value(graphic.type());
}

void Slide::applyMoods(const Ref<DocMoods>& mood)
{
    // Stored before any element is asked, because the handlers that follow read the mood from
    // here. A slide that is not drawn or has no elements just keeps it and reports at once.
    _moodsModel = mood;
    if (!_drawn || _elements.isEmpty() || !mood) {
        dispatch(DocMoods::MoodsChanged, Bubbles::Yes, Cancelable::Yes);
        return;
    }
    const Ref<SlideElement> first = _elements.first();
    // Listening starts before the call, so that a report made during applyMood is not missed.
    first->addEventListener(DocMoods::MoodsChanged, { this, &Slide::firstHostTookMood });
    first->applyMood(*mood);
}

void Slide::firstHostTookMood(Event& event)
{
    event.currentTargetAs<EventDispatcher>()->removeEventListener(DocMoods::MoodsChanged, { this, &Slide::firstHostTookMood });
    const Ref<SlideElement> graphic = graphicsElement();
    const Ref<DocMoods> mood = _moodsModel;
    if (!graphic || !mood)
        return;

    const QString& kind = graphic->type();
    const QString assetName = moodAssetOf(*graphic);
    // The order differs by kind. A background or icon only changes the slide's layout; a diagram
    // takes the mood first, since its layout depends on the category it ends up with; the others
    // are laid out first and then take the mood.
    if (kind == STR_NODE_BACKGROUND || kind == STR_NODE_ICON) {
        const auto* asset = mood->getMoodsAssetProperty(assetName);
        if (asset && !asset->layoutName.isEmpty())
            layOutAs(hidingSameTexts(asset->layoutName));
    } else if (kind == STR_NODE_DIAGRAM) {
        graphic->addEventListener(DocMoods::MoodsChanged, { this, &Slide::diagramTookMood });
        graphic->applyMood(*mood);
    } else if (!assetName.isEmpty()) {
        layOutByMood(assetName);
        graphic->applyMood(*mood);
    }
}

// The mood may have made it a diagram of another category.
void Slide::diagramTookMood(Event& event)
{
    auto* diagram = event.currentTargetAs<SlideElement>();
    diagram->removeEventListener(DocMoods::MoodsChanged, { this, &Slide::diagramTookMood });
    if (!_moodsModel)
        return;
    // Three tries, in this order: the current layout if it is made for the diagram, then the
    // mood's layout for the diagram's present category, then what getSlideLayoutForAsset picks,
    // which is set only if its name differs from the current one.
    if (LayoutUtils::isMadeFor(_layout->name(), *diagram))
        return layOutAs(_layout->name());
    if (layOutByMood(SlideUtils::getDiagramCategoryName(diagram->data())))
        return;
    const QString suited = LayoutUtils::getSlideLayoutForAsset(this, diagram->type(), _layout->name());
    if (suited != _layout->name())
        layOutAs(hidingSameTexts(suited));
}

// False when the mood has no layout for the asset.
bool Slide::layOutByMood(const QString& assetName)
{
    const auto* asset = _moodsModel->getMoodsAssetProperty(assetName);
    if (!asset || asset->layoutName.isEmpty())
        return false;
    layOutAs(hidingSameTexts(asset->layoutName));
    return true;
}

// A text that the slide's own layout hides stays hidden under a mood.
QString Slide::hidingSameTexts(const QString& layoutName) const
{
    // This is the layout named in the slide's data, not the one now shown. If its base is an empty
    // layout, it wins over the mood's. Otherwise the hidden-subtitle mark is appended only where
    // the mood's name lacks it, so it is not added twice.
    const QString own = _data.attribute(STR_ATTRIBUTE_LAYOUT);
    if (LayoutNames::isEmpty(LayoutNames::base(own)))
        return own;
    const bool isHidden = own.contains(LayoutNames::HiddenSubtitle) && !layoutName.contains(LayoutNames::HiddenSubtitle);
    return isHidden ? layoutName + LayoutNames::HiddenSubtitle : layoutName;
}

void Slide::layOutAs(const QString& layoutName)
{
    setLayout(LayoutManager::getLayout(layoutName));
    validateDisplayList();
}

void Slide::removeMoods()
{
    // With no element there is nobody to report, so the second half runs directly.
    if (_elements.isEmpty())
        return restoreOwnLayout();
    const Ref<SlideElement> first = _elements.first();
    first->addEventListener(DocMoods::MoodsChanged, { this, &Slide::firstHostLostMood });
    first->removeMoods();
}

void Slide::firstHostLostMood(Event& event)
{
    event.currentTargetAs<EventDispatcher>()->removeEventListener(DocMoods::MoodsChanged, { this, &Slide::firstHostLostMood });
    restoreOwnLayout();
}

void Slide::restoreOwnLayout()
{
    static const QSet<QString> restyled { STR_NODE_DIAGRAM, STR_NODE_CHART, STR_NODE_IMAGESTACK, STR_NODE_TEXTSTACK, STR_NODE_TABLE, STR_NODE_GANTT };
    // Cleared before the graphic gives its mood back, so that a diagramTookMood still waiting for
    // a report finds no mood and leaves the layout alone.
    _moodsModel = nullptr;
    const Ref<SlideElement> graphic = graphicsElement();
    const QString kind = graphic ? graphic->type() : QString();
    // A slide without a graphic has an empty kind and ends here too: no graphic has to be
    // restored, so the slide reports for itself.
    if (kind != STR_NODE_BACKGROUND && kind != STR_NODE_ICON && !restyled.contains(kind)) {
        if (_elements.isEmpty()) // it may have been cleared under the mood
            setLayout(SlideUtils::getSlideLayout(*this));
        dispatch(DocMoods::MoodsChanged, Bubbles::Yes, Cancelable::Yes);
        return;
    }
    layOutAs(_data.attribute(STR_ATTRIBUTE_LAYOUT));
    if (restyled.contains(kind))
        graphic->removeMoods();
}

} // namespace rillex::presentation
