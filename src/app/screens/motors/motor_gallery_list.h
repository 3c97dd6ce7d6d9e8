#pragma once

#include "custom/view/scroller/sprite_scroller.h"

namespace rillex::app {

class MotorGalleryListItem;

// The rows of the motor list, one below another.
class MotorGalleryList : public custom::SpriteScroller {
public:
    MotorGalleryList();
    ~MotorGalleryList() override;

    int rowCount() const { return int(_rows.size()); }
    MotorGalleryListItem* addSlideBitmap(const Value& motor, int position); // the new row; null while the list isn't shown
    void askForStates(); // anew

    void resize() override;
    void removeAllItems() override;

protected:
    void createChildren() override;

private:
    QList<Ref<MotorGalleryListItem>> _rows;
};

} // namespace rillex::app
