#pragma once

#include "infographics/controls/fxg_shape.h"
#include "runtime/event/input_events.h"
#include "runtime/object/join.h"

namespace rillex::infographics {

// A frame that holds an icon, or pictures: picture N lies in "imageboundsN", masked by the artwork's part "placeholderN".
// A double click asks an editor to edit or replace what it holds.
class FXGMultipleImagePlaceholder : public FXGShape {
public:
    FXGMultipleImagePlaceholder();

    void setXmlData(const Xml& node) override;
    void updateImage(int index); // the node names another picture or icon
    void reDrawShape() override;
    void refresh() override;

    int imageIndex() const { return _imageIndex; }
    const QList<Ref<Shape>>& arrImages() const { return _images; }
    Sprite* spIcon() const { return _icon; }

protected:
    void propertyChanged(const QString& name) override;
    void artworkDrawn() override;

private:
    bool holdsPictures() const;
    bool holdsIcon() const;
    QString slotAttribute(const QString& name, int index) const { return _node.attribute(name + QString::number(index + 1)); }
    void showContent();
    void removeContent();
    void doubleClicked(PointerEvent& event);

    void scanMasks();
    void showPictures();
    void fillSlot(int index, const QImage& picture);

    void requestIcon();
    void showIcon(const Xml& artwork);
    void colorIcon(const Xml& artwork);
    void placeIcon();

    QList<Ref<Shape>> _images;
    QHash<QString, Weak<fxg::FXGPlacedElement>> _masks;
    Ref<Sprite> _icon;
    Join _content;
    int _imageIndex = 0;
};

} // namespace rillex::infographics
