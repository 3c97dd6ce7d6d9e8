/*
 * Stacks motor rows in a vertical scroller and keeps its own references to them in _rows. The
 * order of _rows is the order on screen: addSlideBitmap inserts there, and resize derives each
 * row's place and the scroll range from it.
 */
#include "app/screens/motors/motor_gallery_list.h"

#include "app/screens/common/looks/slide_properties_style_model.h"
#include "app/screens/motors/motor_gallery_list_item.h"
#include "presentation/model/constants.h"

namespace rillex::app {

MotorGalleryList::MotorGalleryList()
{
    setCanScrollHorizontally(false);
    _boolShowScrollOnHover = true;
}

MotorGalleryList::~MotorGalleryList() = default;

void MotorGalleryList::createChildren()
{
    SpriteScroller::createChildren();
    createScrollBars();
    enableScroll();
    resize();
}

MotorGalleryListItem* MotorGalleryList::addSlideBitmap(const Value& motor, int position)
{
    if (!initialized)
        return nullptr;
    const auto row = make<MotorGalleryListItem>();
    row->setDataProvider(motor);
    row->setWidth(unscaledWidth);
    addElement(row);
    // A position out of range goes to the nearer end: among 3 rows, 9 becomes 3 and -1 becomes 0.
    _rows.insert(std::clamp(position, 0, rowCount()), row);
    resize();
    return row;
}

void MotorGalleryList::askForStates()
{
    // Each row gets a copy of its data, as dataProvider() refers to the very member that
    // setDataProvider assigns.
    for (const Ref<MotorGalleryListItem>& row : std::as_const(_rows))
        row->setDataProvider(Value(row->dataProvider()));
}

void MotorGalleryList::resize()
{
    SpriteScroller::resize();
    const SlidePropertiesStyleModel& metrics = SlidePropertiesStyleModel::instance();
    const double contentWidth = unscaledWidth - 2 * metrics.intPadding16;
    // Height follows width: content half as wide as INT_SLIDE_DEFAULT_WIDTH gives 100 plus
    // scaled(8).
    const double rowHeight = toInteger(contentWidth / presentation::Constants::INT_SLIDE_DEFAULT_WIDTH * 200) + scaled(8);
    double y = metrics.intListItemBGPaddingH;
    for (const Ref<MotorGalleryListItem>& row : std::as_const(_rows)) {
        row->setSize(unscaledWidth, rowHeight);
        row->move(0, y);
        y += rowHeight;
    }
    if (!_rows.isEmpty())
        y += metrics.intSectionPaddingBottom;
    // Rows that end at 900 in a view 600 high can scroll by 300.
    setMaxVerticalScrollPosition(y - unscaledHeight);
}

void MotorGalleryList::removeAllItems()
{
    _rows.clear();
    SpriteScroller::removeAllItems();
}

} // namespace rillex::app
