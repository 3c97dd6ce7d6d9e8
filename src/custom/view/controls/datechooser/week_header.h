#pragma once

#include "custom/view/controls/custom_sprite.h"

namespace rillex {
class TextField;
}

namespace rillex::custom {

// The letters of the weekdays, above a month's days.
class WeekHeader : public CustomSprite {
public:
    WeekHeader();
    ~WeekHeader() override;

    void resize() override;
    void removeAllItems() override;

protected:
    void createChildren() override;

private:
    QList<Ref<TextField>> arrItems;
};

} // namespace rillex::custom
