/*
 * Holds the bodies of the view template, with its two instantiations at the end. The constructor's
 * listener leads to firstShown(), which takes it off again before it calls createChildren(), so a
 * view that is removed and shown once more is not built twice.
 */
#include "custom/view/controls/custom_view.h"

#include "custom/model/editor_model.h"

namespace rillex::custom {

template <typename Base>
CustomView<Base>::CustomView() : appScaleFactor(EditorModel::instance().appScaleFactor())
{
    this->addEventListener(Event::AddedToStage, { this, &CustomView::firstShown });
}

// Views that were made before the start had chosen a scale factor learn of it here.
template <typename Base>
void CustomView<Base>::firstShown()
{
    this->removeEventListener(Event::AddedToStage, { this, &CustomView::firstShown });
    appScaleFactor = EditorModel::instance().appScaleFactor();
    createChildren();
}

template <typename Base>
bool CustomView<Base>::setSize(double width, double height, Force force)
{
    const bool changes = width != unscaledWidth || height != unscaledHeight;
    if (!changes && force == Force::No)
        return false;
    // Stored first, because resize() lays out by these fields.
    unscaledWidth = width;
    unscaledHeight = height;
    resize();
    return changes;
}

template <typename Base>
void CustomView<Base>::removeAllItems()
{
    // A view that was never shown still has this listener.
    this->removeEventListener(Event::AddedToStage, { this, &CustomView::firstShown });
    _styles.clear();
}

template class CustomView<Sprite>;
template class CustomView<Shape>;

} // namespace rillex::custom
