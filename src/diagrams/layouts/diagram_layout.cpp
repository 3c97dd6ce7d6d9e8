/*
 * Shares out a node between holders and texts, looks up default properties, sizes text boxes,
 * decides what is shown and splits the diagram's area between picture and nodes. The shares come
 * from the item counts in the settings alone. splitOffImage() records the size of the picture's
 * band, which imageCorner() and the width and height getters then read, so it has to run before
 * them.
 */
#include "diagrams/layouts/diagram_layout.h"

#include "diagrams/catalogue/menus.h"
#include "diagrams/data/items.h"
#include "diagrams/elements/text_element.h"
#include "diagrams/layouts/layout_geometry.h"
#include "diagrams/layouts/shape_fit.h"
#include "diagrams/model/diagram_data_model.h"

namespace rillex::diagrams {

double DiagramLayout::getPlaceHolderPercentage() const
{
    const int holders = _settings.noOfPlaceHolderItems;
    if (holders > 2)
        return divided(1, _settings.noOfItems);
    if (holders == 2)
        return 0.35;
    if (holders == 0 || _settings.noOfItems == 1)
        return 1;
    // A single holder among more than three items gives way to the texts by 5 points each, down to
    // 35: three texts leave it 45 percent, four 40, five or more 35.
    return _settings.noOfItems > 3 ? std::max(50 - 5 * (_settings.noOfTextItems - 2), 35) / 100.0 : 0.5;
}

double DiagramLayout::getTextHolderPercentage() const
{
    if (_settings.noOfPlaceHolderItems > 2)
        return divided(1, _settings.noOfItems);
    const double left = 1 - getPlaceHolderPercentage() * _settings.noOfPlaceHolderItems;
    // A holder that is the only item takes everything, which leaves 0; the 1 then keeps a text's
    // share from being 0. Otherwise one holder at 45 percent leaves three texts 0.55 / 3, about
    // 0.18 each.
    return divided(left == 0 ? 1 : left, _settings.noOfTextItems);
}

Xml DiagramLayout::defaultPropertiesOf(const Xml& item) const
{
    return defaultPropertiesOf(item, item.attribute(PROP_NAME));
}

Xml DiagramLayout::defaultPropertiesOf(const Xml& item, const QString& name) const
{
    const Assets assets = assetsOf(item);
    // The comparison gives index 0 or 1, so the same name in the two sets of assets can't be mixed
    // up.
    QHash<QString, Xml>& known = _entries[assets == Assets::Corporate];
    if (const auto found = known.constFind(name); found != known.cend())
        return *found;
    // Whatever the search gives is kept, an empty entry included, so each name is searched once in
    // the life of the layout.
    return known[name] = name.isEmpty() ? Xml() : catalogueItem(DiagramDataModel::instance().xmlDefaultproperties.of(assets), name);
}

void DiagramLayout::setTextBox(TextElement& text, Xml item, QSizeF box)
{
    resize(text, box);
    item.setAttribute(u"textWidth"_s, box.width());
    item.setAttribute(u"textHeight"_s, box.height());
}

void DiagramLayout::setTextBoxWithHeight(TextElement& text, const Xml& item, QSizeF box)
{
    setTextBox(text, item, { box.width(), box.height() == 0 ? INT_DEFAULT_TEXT_HEIGHT : box.height() });
}

bool DiagramLayout::isShown(const LayoutItem& item) const
{
    // Without room for a picture a custom image is hidden; with it, animating from the last step
    // shows the image even during playback. The remaining case follows the rules below.
    if (item.isCustomImage && (_settings.boolAnimateFromLast || !_settings.isImagePlaceHolder))
        return _settings.isImagePlaceHolder;
    const bool waitsForPlayback = _settings.isAnimationPlaying && item.xml.attribute(PROP_ANIMATE) != u"false";
    return !waitsForPlayback && item.xml.attribute(PROP_SUB_TYPE) != STR_CALL_OUT;
}

double DiagramLayout::imageShareOf(const Xml& metadata)
{
    return placeHolderShareOf(metadata.childWith(PROP_NAME, STR_CUSTOM_IMAGE), 60);
}

QRectF DiagramLayout::splitOffImage(const Xml& metadata)
{
    const QRectF box(0, 0, _settings.width, _settings.height);
    if (!_settings.isImagePlaceHolder)
        return box;
    // With a width of 1000 and a share of 0.5 the band is 400 wide and the nodes keep 600.
    const double share = 0.8 * imageShareOf(metadata);
    const QString& side = _settings.imagePlacement;
    if (side == STR_LEFT || side == STR_RIGHT) {
        // Set before the return, which reads the band's size back through the getter.
        _imagePlaceHolder = { box.width() * share, box.height() };
        return { side == STR_LEFT ? imagePlaceHolderWidth() : 0, 0, box.width() - imagePlaceHolderWidth(), box.height() };
    }
    _imagePlaceHolder = { box.width(), box.height() * share };
    // Any placement other than left, right or bottom puts the band at the top.
    return { 0, side == STR_BOTTOM ? 0 : imagePlaceHolderHeight(), box.width(), box.height() - imagePlaceHolderHeight() };
}

QPointF DiagramLayout::imageCorner() const
{
    return { _settings.imagePlacement == STR_RIGHT ? _settings.width - imagePlaceHolderWidth() : 0,
        _settings.imagePlacement == STR_BOTTOM ? _settings.height - imagePlaceHolderHeight() : 0 };
}

} // namespace rillex::diagrams
