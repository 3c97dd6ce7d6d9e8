#pragma once

#include "custom/events/editor_event.h"
#include "custom/view/controls/custom_sprite.h"

namespace rillex::custom {

class CustomColorPaletteItem;

// The toolkit's palette, two rows of greys above three of hues. Its height follows from that.
class CustomColorPaletteGallery : public CustomSprite {
public:
    CustomColorPaletteGallery();
    ~CustomColorPaletteGallery() override;

    CustomColorPaletteItem* getItemAt(int index) const; // null outside the palette

    void resize() override;
    void removeAllItems() override;

    inline static const QString COLOR_SELECTED = u"CustomColorPaletteGallerySelectEvent"_s; // bubbles; the data's "color"

protected:
    void createChildren() override;

private:
    void raiseItem(EditorEvent& event);
    void colorSelected(EditorEvent& event);

    QList<Ref<CustomColorPaletteItem>> arrItems;
    int intPaddingV;
    int intColorItemSize;
    int intColorItemGap;
};

} // namespace rillex::custom
