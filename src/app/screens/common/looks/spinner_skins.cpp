/*
 * Draws the wheels of a spinner and picks their line widths and band height by the pixel density
 * of the screen. installSpinnerSkins() registers one skin for a single wheel and one for the
 * container around the wheels. The wheel's skin creates the rows, whose least height comes from
 * the container's sizes, so that rows and band agree. Rows only note the name of their colour when
 * data or selection change and look up the colour itself at the next layout.
 */
#include "app/screens/common/looks/spinner_skins.h"

#include "runtime/component/style_manager.h"
#include "runtime/component/styled_text.h"
#include "runtime/display/device.h"
#include "runtime/display/shape.h"

namespace rillex::app {

enum class Density { Normal, High, Highest };

static Density screenDensity()
{
    // The limits belong to the denser class: 199 is Normal, 200 is High and 280 is Highest.
    const double dpi = Device::current().dpi;
    return dpi < 200 ? Density::Normal : dpi < 280 ? Density::High : Density::Highest;
}

template <typename T>
static void install(const QString& selector)
{
    const auto looks = make<StyleDeclaration>();
    // Stores a factory rather than a skin, so that a new T can be made for each component that
    // asks for one.
    looks->set(u"skinClass"_s, make<SkinFactory>([] { return make<T>(); }));
    StyleManager::instance().setDeclaration(selector, looks);
}

void installSpinnerSkins()
{
    install<CustomSpinnerListSkin>(u"SpinnerList"_s);
    install<CustomSpinnerContainerSkin>(u"SpinnerContainer"_s);
}

// --- A row

// The selected row fills the band that marks it.
CustomSpinnerListItemRenderer::CustomSpinnerListItemRenderer()
{
    setMinHeight(CustomSpinnerContainerSkin::sizesForScreen().selectionIndicatorHeight);
}

void CustomSpinnerListItemRenderer::setData(const Value& data)
{
    SpinnerItemRenderer::setData(data);
    // An emphasized row shows the accent colour without being selected.
    setColorName(data[u"emphasized"_s].toFlag() ? u"accentColor"_s : u"color"_s);
}

void CustomSpinnerListItemRenderer::setSelected(bool selected)
{
    // Acts on a real change only: telling an unselected, emphasized row again that it is
    // unselected would otherwise take its accent colour away. The comparison has to come before
    // the base class takes over the new value.
    if (selected != isSelected())
        setColorName(selected ? u"accentColor"_s : u"color"_s);
    SpinnerItemRenderer::setSelected(selected);
}

void CustomSpinnerListItemRenderer::setColorName(const QString& style)
{
    _colorName = style;
    // Without this the new name would have no effect until something else caused a layout, as only
    // layoutContents() reads it.
    invalidateDisplayList();
}

void CustomSpinnerListItemRenderer::layoutContents(double width, double height)
{
    SpinnerItemRenderer::layoutContents(width, height);
    // Only an explicit false disables the row; data without this field counts as enabled.
    const bool isEnabled = data()[u"enabled"_s] != Value(false);
    const Value color = style(_colorName);
    labelDisplay()->setStyle(u"color"_s, color.isNone() ? Value(0x000000) : color); // without any, it would keep the former
    labelDisplay()->setAlpha(isEnabled ? 1 : 0.5);
}

// --- One wheel

CustomSpinnerListSkin::CustomSpinnerListSkin()
    : borderThickness(screenDensity() == Density::Highest ? 2 : 1), dataGroup(addChild(make<SpinnerRows>()))
{
    dataGroup->setRowFactory([] { return make<CustomSpinnerListItemRenderer>(); });
    dataGroup->setRequestedRowCount(5);
    setMinWidth(16);
}

DisplayObject* CustomSpinnerListSkin::part(const QString& name) const
{
    return name == u"dataGroup" ? dataGroup : nullptr;
}

void CustomSpinnerListSkin::commitCurrentState()
{
    // Searches within the name, so combined states that contain "disabled" are dimmed as well.
    setAlpha(currentState().contains(u"disabled") ? 0.5 : 1);
}

void CustomSpinnerListSkin::measure()
{
    // Leaves room for the line on both sides, though only the left one is drawn. At a thickness of
    // 1 and a width of 100, layoutContents() gives the rows 98, starting at 1.
    setMeasuredSize(dataGroup->preferredWidth() + 2 * borderThickness, dataGroup->preferredHeight());
}

void CustomSpinnerListSkin::layoutContents(double width, double height)
{
    dataGroup->setActualSize(width - 2 * borderThickness, height);
    dataGroup->move(borderThickness, 0);
}

void CustomSpinnerListSkin::drawBackground(double, double height)
{
    graphics().beginFill(0xe2eef3);
    graphics().drawRect(0, 0, borderThickness, height);
    graphics().endFill();
}

// --- All wheels

CustomSpinnerContainerSkin::Sizes CustomSpinnerContainerSkin::sizesForScreen()
{
    switch (screenDensity()) {
    case Density::Highest:
        return { .cornerRadius = 10, .borderThickness = 2, .selectionIndicatorHeight = 96 };
    case Density::High:
        return { .cornerRadius = 8, .borderThickness = 1, .selectionIndicatorHeight = 72 };
    case Density::Normal:
        break;
    }
    return { .cornerRadius = 5, .borderThickness = 1, .selectionIndicatorHeight = 48 };
}

CustomSpinnerContainerSkin::CustomSpinnerContainerSkin() : _sizes(sizesForScreen())
{
    const auto row = make<LineLayout>(LineLayout::Direction::Horizontal, 0);
    row->align = row->alignAlong = 0.5;
    contentGroup = addChild(make<Group>(row));
    // Added after the wheels, so the band lies above them.
    selectionIndicator = addChild(make<Shape>());
    contentGroupMask = addChild(make<Shape>());
    contentGroup->setMask(contentGroupMask);
    setMinWidth(30);
    setAcceptsPointer(false); // a finger on the band turns the wheel beneath it
}

DisplayObject* CustomSpinnerContainerSkin::part(const QString& name) const
{
    return name == u"contentGroup" ? contentGroup : nullptr;
}

void CustomSpinnerContainerSkin::measure()
{
    const int border = _sizes.borderThickness;
    const double width = contentGroup->preferredWidth() + 2 * border;
    // The band plus two line widths above and below it: 48 + 4 * 1 = 52 at normal density, 96 + 4
    // * 2 = 104 at the highest.
    const double leastHeight = _sizes.selectionIndicatorHeight + 4 * border;
    setMeasuredSize(width, contentGroup->preferredHeight() + 2 * border);
    setMeasuredMinimum(width, leastHeight);
    setMinHeight(leastHeight);
}

void CustomSpinnerContainerSkin::layoutContents(double width, double height)
{
    const int border = _sizes.borderThickness;
    const int bandHeight = _sizes.selectionIndicatorHeight;
    // The height passed in may still be below the minimum, and the band would then stick out of
    // the frame.
    height = std::max<double>(height, bandHeight + 4 * border);
    contentGroup->setActualSize(width - 2 * border, height - 2 * border);
    contentGroup->move(border, border);

    // Rounded down to a whole pixel: a height of 241 with a band of 48 gives 96.5, hence 96.
    selectionIndicator->move(0, std::floor((height - bandHeight) / 2));
    selectionIndicator->graphics().redraw([&](Graphics& g) {
        constexpr quint32 band = 0x76aec7;
        g.beginFill(band, 0.12);
        g.drawRect(0, 0, width, bandHeight);
        g.endFill();
        g.beginFill(band, 0.6);
        g.drawRect(0, 0, width, border);
        g.drawRect(0, bandHeight - border, width, border);
        g.endFill();
    });
    contentGroupMask->graphics().redraw([&](Graphics& g) {
        g.beginFill(0x00ff00);
        // Starts one line width further in than the wheels, which hides the left line of a wheel
        // that begins at the very edge of the group.
        g.drawRoundRectByDiameters(2 * border, border, width - 4 * border, height - 2 * border, _sizes.cornerRadius, _sizes.cornerRadius);
        g.endFill();
    });
}

} // namespace rillex::app
