#pragma once

#include "custom/model/vo/vo_component_style.h"

#include <QHash>

namespace rillex::app {

// The looks of the small panels that float above a screen.
enum class FloaterStyle {
    voIconButton, // the toolkit's
    voIconDropDownButton,
    voDropDownList,
    voDropDownListItem,
    voMoreOptionsButtonBarItem,
    voMoreOptionEditor,
    voPanel,
};

// Keeps them, as SlidePropertiesStyleModel keeps those of the screens.
class FloaterPropertiesStyleModel {
public:
    static const FloaterPropertiesStyleModel& instance();

    custom::VOComponentStyle style(FloaterStyle name) const { return _styles.value(name); }

    int intPaddingH;
    int intIconPadding;
    double numOverlayTileMouseOverAlpha = 0.05;
    double numOverlayTileMouseDownAlpha = 0.08;
    quint32 colorOverlayTile = 0x000000;

    // Only the model itself has a lock to construct with; without one an Error is thrown.
    class SingletonLock;
    explicit FloaterPropertiesStyleModel(const SingletonLock* lock);

private:
    QHash<FloaterStyle, custom::VOComponentStyle> _styles;
};

} // namespace rillex::app
