#pragma once

#include "app/screens/common/device_screen.h"
#include "runtime/time/timer.h"

#include <optional>

namespace rillex {
class Clip;
class PointerEvent;
class TextField;
} // namespace rillex

namespace rillex::custom {
class IconButtonSprite;
}

namespace rillex::app {

class CategoryItemButton;
class SidePanel;

// What a signed-in user sees first: the level of one tank after another in a drop of water, the ways to the other screens,
// and a side panel with everything else. It sends SELECT_DEVICE_TEM with the label of the chosen tile as "device".
class DashBoardScreen : public DeviceScreen {
public:
    DashBoardScreen();
    ~DashBoardScreen() override;

    void resize() override;
    void removeAllItems() override;

    inline static const QString SELECT_DEVICE_TEM = u"selectDeviceItemEvent"_s;

protected:
    void createChildren() override;
    void readAnew() override;

private:
    void createCard();
    void createTiles();
    void createHeader();

    // What the service knows
    void askForUser();
    void userCame(const Ref<List>& users);
    void askForTanks();
    void tanksCame(const Ref<List>& tanks);

    // One tank after another
    void showCurrentTank();
    void showNextTank();
    bool isSeen() const;
    void showLevel(std::optional<double> percentage, const QString& name);
    void moveWater(int frame);
    void stirWaves();

    void arrangeCard(double width, double height);
    void arrangeTexts();
    void arrangeTiles(const QRectF& area);

    void tileClicked(Event& event);
    void openSidePanel();
    void closeSidePanel(PointerEvent& event);
    void fitSidePanel();
    void moveSidePanel(double x);
    void sidePanelArrived();

    QString userName;
    QString userMobile;
    QString _shownName; // below the drop
    Ref<List> arrData; // the tanks
    int intCurrentDevice = 0;
    Timer _nextTank;
    DeviceReading _userReading;

    // Children
    CustomSprite* spBaseScreen = nullptr;
    Sprite* _card = nullptr; // its shadow is worked out once, not with every wave
    Ref<Clip> _drop;
    Weak<Clip> _level; // its frames are the level, 5 % each
    Ref<DisplayObject> _logo;
    TextField* _percentage = nullptr;
    TextField* _name = nullptr;
    QList<CategoryItemButton*> _tiles;
    CustomSprite* spHeader = nullptr;
    custom::IconButtonSprite* btnMore = nullptr;
    Ref<SidePanel> uiSidePanel; // from its first opening on
    bool _isSidePanelOpen = false;
};

} // namespace rillex::app
