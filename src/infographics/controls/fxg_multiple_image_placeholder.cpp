/*
 * Fills an artwork's frame with pictures or with one icon, as the node's flags and hold type say.
 * Changes of content go through showContent(), which drops the old layers, opens a join that ends
 * in contentDrawn(), sends the requests and closes the join. A slot is known by one index, which
 * finds its attributes in the node, its layer in _images and its mask in _masks. The masks are
 * parts of the rendered artwork, so they have to be scanned again after a new rendering and before
 * the layers are built. _imageIndex is the slot that editing refers to, and the loading loops
 * change it too.
 */
#include "infographics/controls/fxg_multiple_image_placeholder.h"

#include "infographics/controls/picture_fit.h"
#include "infographics/loading/page_assets_loader.h"
#include "infographics/loading/page_picture.h"
#include "infographics/model/zavadov_data_model.h"
#include "runtime/paint/picture_fit.h"

namespace rillex::infographics {

static const QString imageBounds = u"imagebounds"_s;

FXGMultipleImagePlaceholder::FXGMultipleImagePlaceholder()
{
    setAcceptsDoubleClick(true);
    addEventListener(PointerEvent::DoubleClick, { this, &FXGMultipleImagePlaceholder::doubleClicked });
}

void FXGMultipleImagePlaceholder::setXmlData(const Xml& node)
{
    FXGShape::setXmlData(node);
    // Each layer takes its mask from _masks when it is made, so the scan has to come before
    // showContent().
    scanMasks();
    showContent();
}

void FXGMultipleImagePlaceholder::updateImage(int index)
{
    showContent();
    // showPictures() runs _imageIndex through the slots and leaves it on the last, so the index
    // asked for is set only now. For an icon it stays at the 0 that requestIcon() has set.
    if (holdsPictures())
        _imageIndex = index;
}

void FXGMultipleImagePlaceholder::reDrawShape()
{
    FXGShape::reDrawShape();
    showContent();
}

void FXGMultipleImagePlaceholder::refresh()
{
    if (holdsPictures())
        showContent();
}

void FXGMultipleImagePlaceholder::propertyChanged(const QString& name)
{
    FXGShape::propertyChanged(name);
    if (name == PROP_SHAPE_COLOR) {
        // The base call has rendered the artwork anew by now. The masks in the table belong to the
        // former rendering, so they are looked up again and the layers rebuilt.
        scanMasks();
        showContent();
    } else if (name == PROP_ICON_COLOR && _icon) {
        // A colour goes into the sprite's transform or into a copy of the artwork, so a change
        // starts again with a new sprite and a new copy.
        showContent();
    } else if (name == PROP_IMAGE_CLIP) {
        // Only the current slot is drawn again, in the layer it has.
        fillSlot(_imageIndex, pictureAtHand(slotAttribute(PROP_ICON_IMAGE_NAME, _imageIndex)));
    } else if (isResize(name)) {
        // Pictures lie inside the artwork and scale with it. The icon is a child of the control
        // itself, so it has to be placed by hand.
        placeIcon();
    }
}

void FXGMultipleImagePlaceholder::artworkDrawn()
{
    FXGShape::artworkDrawn();
    // Comes after the base call, because setScale1() measures the scales that placeIcon() reads.
    placeIcon();
}

// --- What it holds

bool FXGMultipleImagePlaceholder::holdsPictures() const
{
    return _node.flag(u"holdImage"_s) && _node.attribute(PROP_HOLD_TYPE) == STR_IMAGE;
}

bool FXGMultipleImagePlaceholder::holdsIcon() const
{
    return _node.flag(u"holdIcon"_s) && _node.attribute(PROP_HOLD_TYPE) == STR_ICON;
}

void FXGMultipleImagePlaceholder::showContent()
{
    removeContent();
    // The join is opened before a part is taken from it and closed only after the last request is
    // sent, so a picture that comes at once can't end it while other slots are still to be asked
    // for.
    _content.begin({ this, &FXGMultipleImagePlaceholder::contentDrawn });
    if (holdsPictures())
        showPictures();
    else if (holdsIcon())
        requestIcon();
    _content.close();
}

void FXGMultipleImagePlaceholder::removeContent()
{
    // The list is emptied before the loop. The mask is released from its layer but not removed, as
    // it belongs to the artwork.
    for (const Ref<Shape>& image : std::exchange(_images, {})) {
        image->setMask(nullptr);
        image->removeFromParent();
    }
    removeChild(std::exchange(_icon, nullptr));
}

// Makes the slot under the pointer the current one; a point outside the slots keeps the former
// index. A slot whose picture the model has is sent for editing, one without is sent for
// replacement.
void FXGMultipleImagePlaceholder::doubleClicked(PointerEvent& event)
{
    event.stopImmediatePropagation();
    if (_node.attribute(PROP_TYPE) == STR_ICONHOLDER) {
        dispatch(EVENT_EDIT_ICON, Bubbles::Yes, Cancelable::Yes);
        return;
    }
    const QPointF point = spFXG().fromStage(event.stagePosition); // the slots are scaled with the artwork
    for (int index = 0; index < _images.size(); ++index) {
        const QRectF slot = rectangleIn(slotAttribute(imageBounds, index)).value_or(QRectF());
        // contains() counts the right and bottom edges as inside, so they are excluded here. With
        // slots from 0 to 100 and from 100 to 200, x = 100 belongs to the second only. A slot
        // without bounds becomes an empty rectangle and is not hit.
        if (slot.contains(point) && point.x() < slot.right() && point.y() < slot.bottom()) {
            _imageIndex = index;
            break;
        }
    }
    const QImage picture = ZavadovDataModel::instance().image(slotAttribute(PROP_ICON_IMAGE_NAME, _imageIndex));
    if (picture.isNull()) {
        dispatch<UIEvent>(EVENT_REPLACE_IMAGE, record({ { u"index"_s, _imageIndex } }), Bubbles::Yes, Cancelable::Yes);
        return;
    }
    const QString bounds = slotAttribute(imageBounds, _imageIndex);
    const Ref<Record> data = imageEditData(_node, picture, rectangleIn(bounds).value_or(QRectF()).size(), _imageIndex);
    data->set(u"scaleX"_s, numScaleX);
    data->set(u"scaleY"_s, numScaleY);
    data->set(PROP_ROTATION, _node.attribute(PROP_ROTATION));
    data->set(u"bounds"_s, bounds);
    data->set(u"pathdata"_s, xmlFXG().descendantWith(PROP_ID, STR_PLACEHOLDER + u'1').attribute(u"data"_s));
    dispatch<UIEvent>(EVENT_EDIT_IMAGE, data, Bubbles::Yes, Cancelable::Yes);
}

// --- Pictures

void FXGMultipleImagePlaceholder::scanMasks()
{
    _masks.clear();
    for (fxg::FXGPlacedElement* part : renderedParts()) {
        part->setRotation(0);
        if (part->id.contains(STR_PLACEHOLDER))
            _masks.insert(part->id, part);
    }
}

void FXGMultipleImagePlaceholder::showPictures()
{
    constexpr int mostSlots = 1000;
    const auto* graphic = as<Sprite>(spFXG().childAt(0));
    auto* group = graphic ? as<Sprite>(graphic->childAt(graphic->childCount() - 1)) : nullptr;
    // Without a group to hold the layers the count is 0 and nothing is requested. The upper limit
    // bounds what a node can ask for.
    const int count = group ? std::min(_node.integer(u"imagecount"_s), mostSlots) : 0;
    for (int index = 0; index < count; ++index) {
        DisplayObject* mask = _masks.value(STR_PLACEHOLDER + QString::number(index + 1)).get();
        const int above = group->childIndex(mask);
        // Slots count from 0 and masks from 1. A layer goes right above its mask: children a, m1,
        // m2 become a, m1, layer, m2 and then a, m1, layer, m2, layer. Where the group lacks the
        // mask, the layer goes on top.
        _images.append(group->addChildAt(make<Shape>(), above < 0 ? group->childCount() : above + 1));
        _images.last()->setMask(mask);
    }
    // A second loop, because fillSlot() decides by the size of _images whether the clip is
    // written. If a picture came before all layers were made, the first of several would pass for
    // a single one.
    for (int index = 0; index < count; ++index) {
        _imageIndex = index;
        // The layer is held weakly. When a rebuild has dropped it, a late picture is not drawn
        // into the new layer of the same index, but its part of the join is still ended.
        const auto arrived = [this, index, layer = Weak(_images[index].get()), filled = _content.part()](const PagePicture& picture) {
            if (layer)
                fillSlot(index, picture.asset.picture);
            filled();
            if (picture.wasFetched())
                dispatch<UIEvent>(EVENT_IMAGE_LOAD_COMPLETE, picture.report());
        };
        requestPicture(slotAttribute(PROP_ICON_IMAGE_NAME, index), { this, arrived });
    }
}

// The node has one clip for all its slots, so only a single picture writes it.
void FXGMultipleImagePlaceholder::fillSlot(int index, const QImage& picture)
{
    const auto slot = rectangleIn(slotAttribute(imageBounds, index));
    // value() gives null for an index beyond the list, so an index without a layer is skipped.
    if (!slot || picture.isNull() || !_images.value(index))
        return;
    const auto writeClip = _images.size() == 1 ? PictureFit::WriteClip::Yes : PictureFit::WriteClip::No;
    PictureFit::of(_node, ownSize(picture), slot->size(), box(), writeClip).draw(*_images[index], picture, slot->topLeft());
}

// --- The icon

void FXGMultipleImagePlaceholder::requestIcon()
{
    _imageIndex = 0;
    const QString name = slotAttribute(PROP_ICON_IMAGE_NAME, 0);
    if (name.isEmpty())
        return;
    _icon = addChild(make<Sprite>());
    // Coloured as a copy, because colorIcon() writes into the fills and the stored icon has to
    // keep its own.
    if (const Xml cached = ZavadovDataModel::instance().arrAllIcons.value(name))
        return showIcon(cached.copy());

    // This part keeps the join open while the icon loads. showIcon() takes another for the drawing
    // before ended() is called, so the join can't finish between the two.
    const Callback<> ended = _content.part();
    const auto arrived = [this, name, ended](Event& event) {
        ZavadovDataModel& model = ZavadovDataModel::instance();
        model.storeIcon(name, static_cast<UIEvent&>(event).data[u"data"_s].toXml());
        showIcon(model.arrAllIcons.value(name).copy());
        ended();
    };
    const auto loader = make<PageAssetsLoader>();
    // Tied to this sprite and not to the control, since after a rebuild _icon is another sprite.
    loader->addEventListener(PageAssetsLoader::EVENT_ASSET_LOAD_COMPLETE, { _icon.get(), arrived });
    loader->loadAsset(name, {}, PageAssetsLoader::STR_ASSET_TYPE_ICON, ended);
}

void FXGMultipleImagePlaceholder::showIcon(const Xml& artwork)
{
    // An invisible rectangle gives the sprite the size of the icon's view, so that placeIcon() has
    // something to measure before the paths are drawn.
    _icon->graphics().beginFill(0xffffff, 0);
    _icon->graphics().drawRect(0, 0, numberOf(artwork, u"viewWidth"_s), numberOf(artwork, u"viewHeight"_s));
    _icon->graphics().endFill();
    _icon->setVisible(bmpThumbnail.isNull());
    // The colours have to be in the artwork before it is rendered. The icon is placed now and once
    // more when its paths are there, as they may change its bounds.
    colorIcon(artwork);
    placeIcon();
    renderFxg(artwork, *_icon, { _icon.get(), [this, drawn = _content.part()] {
                                    _icon->setVisible(true);
                                    placeIcon();
                                    drawn();
                                } });
}

// One colour tints all of it. A list has a colour for each path that the icon has; the catalogue has one for each number.
void FXGMultipleImagePlaceholder::colorIcon(const Xml& artwork)
{
    const QString own = _node.attribute(PROP_ICON_COLOR);
    if (!own.isEmpty() && !own.contains(u','))
        return _icon->setColorTransform(ColorTransform::solid(toColor(own)));

    const QString defaults = ZavadovDataModel::instance().getDefaultProperty(_node.attribute(PROP_NAME), _node.attribute(PROP_TYPE), PROP_ICON_COLOR);
    const QStringList colors = (own.isEmpty() ? defaults : own).split(u',');
    QStringList used;
    for (int number = 1; number <= colorablePaths; ++number) {
        const XmlList paths = pathsNumbered(artwork, number);
        // Take an icon with paths 1 and 3. From the defaults "a,b,c" they get a and c, by number,
        // and "a,c" is stored in the node. Read back as the node's own list, it is taken in order:
        // path 3 gets entry 1, which is c again.
        const QString color = colors.value(own.isEmpty() ? number - 1 : used.size());
        if (paths.isEmpty() || color.isEmpty())
            continue;
        for (const Xml& path : paths)
            solidFillOf(path).setAttribute(u"color"_s, color);
        used.append(color);
    }
    if (own.isEmpty())
        _node.setAttribute(PROP_ICON_COLOR, used.join(u','));
}

void FXGMultipleImagePlaceholder::placeIcon()
{
    if (!_icon || isNineSlice())
        return;
    const QSizeF size = _icon->bounds().size();
    const QTransform frame = QTransform::fromScale(numScaleX * appScale(), numScaleY * appScale());
    const auto bounds = rectangleIn(slotAttribute(u"iconbounds"_s, _imageIndex));
    // The smaller ratio fits the icon both ways and keeps its proportions: 50 by 100 in bounds of
    // 100 by 100 gives min(2, 1) = 1. The artwork's own scales come on top, so uneven ones stretch
    // the icon too.
    const double scale = bounds ? std::min(ratio(bounds->width(), size.width()), ratio(bounds->height(), size.height())) : 1;
    _icon->setScaleX(scale * frame.m11());
    _icon->setScaleY(scale * frame.m22());
    const QPointF middle = bounds ? frame.map(bounds->center()) : QRectF({}, sizeOf(_node)).center();
    // Width and height are read after the scales are set, so that the size as shown is centred.
    _icon->move(middle.x() - _icon->width() / 2, middle.y() - _icon->height() / 2);
}

} // namespace rillex::infographics
