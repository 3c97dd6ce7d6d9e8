/*
 * Builds the dashboard, with a card in the upper half and four tiles in the lower, and keeps it
 * filled from the service. A list of tanks arrives in tanksCame(); a timer then steps through it,
 * and after the last tank the list is asked for again. Each step goes through showLevel(), which
 * moves the water and sets the texts. Layout starts in resize() and needs the children to exist.
 * The side panel is made at its first opening and afterwards only slides and hides, with
 * _isSidePanelOpen deciding where it belongs.
 */
#include "app/screens/dashboard/dash_board_screen.h"

#include "app/app_model.h"
#include "app/device_measuring_utils.h"
#include "app/screens/common/fitted_text.h"
#include "app/screens/common/looks/slide_properties_style_model.h"
#include "app/screens/dashboard/category_item_button.h"
#include "app/screens/dashboard/side_panel.h"
#include "custom/events/editor_event.h"
#include "custom/model/editor_constants.h"
#include "custom/utils/editor_util.h"
#include "custom/view/controls/icon_button_sprite.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/display/stage.h"
#include "runtime/display/text_field.h"
#include "runtime/event/input_events.h"
#include "runtime/time/tween.h"
#include "ui/utils/vx.h"

namespace rillex::app {

using namespace custom;
using ui::VX;

static constexpr quint32 colorBG = 0xfe7f2d;
static constexpr double tankMilliseconds = 6000; // for each of them
static constexpr double slideSeconds = 0.23;
static constexpr double riseSeconds = 0.7;

DashBoardScreen::DashBoardScreen() = default;
DashBoardScreen::~DashBoardScreen() = default;

// --- Children

void DashBoardScreen::createChildren()
{
    DeviceScreen::createChildren();
    createCard();
    createTiles();
    createHeader();
    // Needs the card's drop and text fields, so it follows createCard(). Until the service
    // answers, "..." stands in place of a percentage.
    showLevel({}, {});
    resize();
    // The requests come last, so that their answers find the children in place.
    askForUser();
    askForTanks();
}

void DashBoardScreen::createCard()
{
    const auto addText = [this](const QString& family, double size) {
        VOComponentStyle style;
        style.setFontStyles(family, scaled(size), VX::gtClr(u"grey800"_s), u"center"_s);
        return spBaseScreen->addChild(EditorUtil::createTextField({}, {}, {}, style));
    };
    spBaseScreen = addChild(make<CustomSprite>());
    _card = spBaseScreen->addChild(make<Sprite>());
    _card->setFilters({ ShadowFilter { .distance = 5, .alpha = 0.4, .blurX = 6, .blurY = 6 } });
    _drop = spBaseScreen->addChild(artwork::createClip(u"mc_water_drop"_s));
    _level = as<Clip>(_drop->descendantNamed(u"water_drop_anim"_s));
    // The waves stand still until stirWaves() moves them by hand.
    for (const Ref<DisplayObject>& wave : _level->children())
        as<Clip>(wave.get())->stop();
    _logo = spBaseScreen->addChild(artwork::create(u"loginLogo"_s));
    _percentage = addText(EditorConstants::fontFamilyApp().regular, 40);
    _name = addText(EditorConstants::fontFamilyApp().medium, 20);
}

void DashBoardScreen::createTiles()
{
    VOComponentStyle style;
    style.setFontStyles(EditorConstants::fontFamilyApp().bold, scaled(12), 0, u"center"_s, true);
    style.setCommonFontColor(VX::gtClr(u"white"_s));
    const std::pair<QString, QString> kinds[] {
        { u"TANK"_s, u"ic_tank_icon"_s },
        { u"MOTOR"_s, u"ic_timer_icon"_s },
        { u"ADD DEVICE"_s, u"ic_sump_icon"_s },
        { u"USAGE"_s, u"ic_usage_icon"_s },
    };
    // The order here is the order in the grid, row by row. Each label is also what tileClicked()
    // sends out as "device", so changing the wording changes what listeners receive.
    for (const auto& [label, icon] : kinds) {
        auto* tile = addChild(make<CategoryItemButton>());
        tile->setVoStyle(style);
        tile->setLabel(label);
        // The picture is created twice because the tile holds its normal and its selected icon as
        // separate objects.
        tile->setIconInstances(artwork::create(icon), artwork::create(icon));
        tile->setSize(scaled(130), scaled(130));
        tile->addEventListener(PointerEvent::Click, { this, &DashBoardScreen::tileClicked });
        _tiles.append(tile);
    }
}

void DashBoardScreen::createHeader()
{
    spHeader = addChild(make<CustomSprite>(Input::On, Input::On));
    spHeader->graphics().beginFill(0xffffff, 0); // a finger needs more room than the button
    spHeader->graphics().drawRect(0, 0, scaled(48), scaled(48));
    spHeader->graphics().endFill();
    // The listener sits on the header rather than on the button, so the clear area around the
    // button opens the panel too.
    spHeader->addEventListener(PointerEvent::Click, { this, &DashBoardScreen::openSidePanel });
    const VOComponentStyle style = SlidePropertiesStyleModel::instance().style(SlideStyle::voSGAddSlideButton);
    btnMore = spHeader->addChild(EditorUtil::createIconSpriteButton(artwork::create(u"ic_more_icon"_s), false, style, true, false));
    btnMore->setCornerRadius(0);
    btnMore->setToolTip(VX::gtTlp(u"btnMore"_s, u"slidelist"_s));
}

void DashBoardScreen::removeAllItems()
{
    // The timer and the user request stop before the children go, as their callbacks work on this
    // screen. Clearing spBaseScreen below also makes resize() return early until the children are
    // created again.
    _nextTank.stop();
    _userReading.stop();
    removeEventListenersOf(this);
    DeviceScreen::removeAllItems();
    spBaseScreen = spHeader = nullptr;
    _percentage = _name = nullptr;
    _card = nullptr;
    btnMore = nullptr;
    _tiles.clear();
    _drop = nullptr;
    _logo = nullptr;
    uiSidePanel = nullptr;
}

// --- What the service knows

void DashBoardScreen::askForUser()
{
    const QString command = AppModel::instance().isCommunityApp ? u"getLoggedCommunityDetails.php"_s : u"getLoggedInUserDetails.php"_s;
    _userReading.start(this, command, { { u"userID"_s, userId() } }, { this, &DashBoardScreen::userCame });
}

void DashBoardScreen::userCame(const Ref<List>& users)
{
    const Value user = users->at(0);
    // Kept in members because the panel may not exist yet; openSidePanel() hands them over when it
    // creates one.
    userName = user[u"USER_NAME"_s].toText();
    userMobile = user[u"MOBILE_PHONE"_s].toText();
    if (uiSidePanel)
        uiSidePanel->updateData(userName, userMobile);
}

// What is shown grows stale until the service answers again.
void DashBoardScreen::askForTanks()
{
    _reading.start(this, u"getDevices.php"_s, { { u"deviceType"_s, u"tank"_s }, { u"userID"_s, userId() } }, { this, &DashBoardScreen::tanksCame });
}

void DashBoardScreen::readAnew()
{
    // Without this the timer could step on through the old list while the new one is on its way.
    // The index returns to 0 because the new list may be shorter.
    _nextTank.stop();
    intCurrentDevice = 0;
    askForTanks();
}

void DashBoardScreen::tanksCame(const Ref<List>& tanks)
{
    arrData = tanks;
    if (!tanks->isEmpty())
        return showCurrentTank();
    showLevel({}, {});
    // showLevel() has just written "...", which stands for a tank of unknown level. With no tank
    // at all the field is emptied, so this must come after it.
    _percentage->setText({});
    _reading.askAgain(); // there may be one soon
}

// --- One tank after another

void DashBoardScreen::showCurrentTank()
{
    const Value tank = arrData->at(intCurrentDevice);
    const TankCapacity capacity = DeviceMeasuringUtils::getTankCapacity(tank);
    // A measured tank without a percentage counts as 0 %, while one that is not measured passes no
    // value and shows "...".
    showLevel(capacity.isMeasured ? std::optional(capacity.percentage.value_or(0)) : std::nullopt, tank[u"ALIAS"_s].toText());
    _nextTank.start(tankMilliseconds, { this, &DashBoardScreen::showNextTank });
}

// While nobody looks, nothing is asked or drawn.
bool DashBoardScreen::isSeen() const
{
    // A screen that is on no stage counts as seen, so its timer keeps stepping.
    return !stage() || !stage()->isHidden;
}

void DashBoardScreen::showNextTank()
{
    // The index stays as it is, so the same tank is still there when people return, and the check
    // is repeated after another six seconds.
    if (!isSeen())
        return _nextTank.start(tankMilliseconds, { this, &DashBoardScreen::showNextTank });
    // Three tanks take 3 * 6 = 18 seconds, then the index reaches 3 and the list is read anew. The
    // last tank stays on show until the answer comes.
    if (++intCurrentDevice < arrData->size())
        return showCurrentTank();
    readAnew();
}

// Without a percentage nobody knows how full it is.
void DashBoardScreen::showLevel(std::optional<double> percentage, const QString& name)
{
    // One frame covers 5 %, so 65 % gives 0.2 * 65 = frame 13. An unknown level moves the water as
    // 0 % does.
    moveWater(toInteger(withoutNoise(20.0 / 100 * percentage.value_or(0))));
    _percentage->setText(percentage ? u"%1%"_s.arg(toInteger(*percentage)) : u"..."_s);
    // Kept in full because arrangeTexts() runs again at each layout and breaks the name into lines
    // for the width of that moment.
    _shownName = name;
    arrangeTexts();
}

// The water rises or falls to its new frame from where it stood.
void DashBoardScreen::moveWater(int frame)
{
    if (!_level)
        return;
    // The height at which the water stands within the clip; it depends on the frame, so it is read
    // again after the jump.
    const auto surface = [this] {
        const DisplayObject* water = _level->childAt(0);
        return water ? water->y() : 0;
    };
    // The clip's own offset is included, so a move that starts while the last one is still running
    // goes on from where the water is seen.
    const double before = _level->y() + surface();
    _level->goToAndStop(frame);
    if (before == _level->y() + surface())
        return;
    if (!stage() || stage()->isHidden)
        return _level->setY(0);
    // Shifts the clip so that the new frame's water appears at the old height. With the surface
    // going from 80 to 50 the clip starts at y = 30, since 30 + 50 = 80, and sliding it to 0 lets
    // the water rise by 30.
    _level->setY(before - surface());
    tween(_level.get(), riseSeconds, { { u"y"_s, 0 } }, { .ease = ease::named(u"Sine.easeInOut"_s) });
    stirWaves();
}

// They run with the level and come to rest with it: water that never rests drains a phone's battery.
void DashBoardScreen::stirWaves()
{
    constexpr int frames = 24;
    for (const Ref<DisplayObject>& child : _level->children()) {
        auto* wave = as<Clip>(child.get());
        // The starting frame is captured once, counted from 0, because currentFrame() changes with
        // each step. In a clip of 48 frames that stands at 40, half way gives (39 + 12) % 48 + 1 =
        // 4, so the wave runs on past its last frame without a jump out of range.
        tweenSteps(wave, u"frame"_s, riseSeconds,
            [wave, from = wave->currentFrame() - 1](double part) { wave->goToAndStop((from + toInteger(part * frames)) % wave->totalFrames() + 1); });
    }
}

// --- Layout

void DashBoardScreen::resize()
{
    // A size may be set before the children exist; createChildren() calls this again once they do.
    if (!isValidSize() || !spBaseScreen)
        return;
    const double width = unscaledWidth;
    const double half = unscaledHeight / 2;
    graphics().redraw([&](Graphics& g) {
        g.beginFill(colorBG);
        g.drawRect(0, 0, width, unscaledHeight);
        g.endFill();
    });
    spHeader->setSize(width, scaled(48));
    btnMore->move(scaled(10), scaled(10));
    arrangeCard(width, half);
    arrangeTiles({ 0, half, width, half });
    if (uiSidePanel)
        fitSidePanel();
}

void DashBoardScreen::arrangeCard(double width, double height)
{
    spBaseScreen->setSize(width, height);
    _card->graphics().redraw([&](Graphics& g) {
        g.beginFill(0xffffff);
        g.drawRect(0, 0, width, height);
        g.endFill();
    });
    // The icons are scaled before they are measured, since the fit below is worked out from their
    // widths and heights.
    EditorUtil::scaleIcon(_logo);
    EditorUtil::scaleIcon(_drop);
    const double margin = scaled(12);
    // Three margins are left, right and between the two pictures. At width 400 with a drop of 150
    // and a logo of 250 this is (400 - 36) / 400 = 0.91. A height that is too low shrinks only the
    // drop, and neither grows beyond its normal scale.
    const double fitWidth = (width - 3 * margin) / (_drop->width() + _logo->width());
    const double fitHeight = (height - 2 * margin) / _drop->height();
    _drop->setScale(appScaleFactor * std::clamp(std::min(fitWidth, fitHeight), 0.0, 1.0)); // on a narrow or a low screen
    _logo->setScale(appScaleFactor * std::clamp(fitWidth, 0.0, 1.0));
    // On a wide card the gap is half of what the logo leaves free in half the width: at width 800
    // with a logo of 200 it is 100. With a drop of 150 the group then starts at (800 - 150 - 100 -
    // 200) / 2 = 175.
    const double gap = std::max(margin, (width / 2 - _logo->width()) / 2);
    _drop->move(toInteger((width - _drop->width() - gap - _logo->width()) / 2), toInteger((height - _drop->height()) / 2));
    _logo->move(_drop->x() + _drop->width() + gap, toInteger((height - _logo->height()) / 2));
    // The anchors lie inside the drop, so the texts can be placed only after it has its scale and
    // position.
    arrangeTexts();
}

// Each in the middle of its anchor, as far as the screen's edge allows.
void DashBoardScreen::arrangeTexts()
{
    const std::tuple<TextField*, QString, int> places[] { { _percentage, u"mc_text_base"_s, 0 }, { _name, u"mc_text_base2"_s, scaled(2) } };
    showInLines(_name, _shownName, spBaseScreen->width() - 2 * scaled(8));
    // Both texts are fitted before the loop measures them.
    shrinkToFit(_percentage, 0.75 * _drop->width());
    for (const auto& [text, anchorName, lower] : places) {
        const DisplayObject* anchor = _drop->childNamed(anchorName);
        if (!anchor)
            continue;
        text->setWidth(toInteger(text->textWidth() + 2 * TextField::margin));
        text->setHeight(text->textHeight() + 2 * TextField::margin);
        const QPointF middle = anchor->mapTo(spBaseScreen, {});
        // A text 120 wide around a middle of 60 would start at 0, so it is held at scaled(8)
        // instead.
        text->move(std::max(scaled(8), toInteger(middle.x() - text->width() * text->scaleX() / 2)), toInteger(middle.y()) + lower);
    }
}

// Two rows of two, or all in one row where the screen is too low for that. They are smaller where neither has room.
void DashBoardScreen::arrangeTiles(const QRectF& area)
{
    const double fullSide = _tiles.first()->width();
    const int gap = scaled(40);
    const double mostInOneRow = std::min(area.width() / 4, area.height());
    const double mostInTwoRows = std::min(area.width(), area.height()) / 2;
    // With tiles of 130 and a gap of 40, a height under 340 is low. An area of 700 by 200 allows
    // 175 in one row but only 100 in two, so it takes one row of 130. An area of 300 by 300 allows
    // just 75 in one row and stays with two.
    const bool isInOneRow = area.height() < 2 * fullSide + 2 * gap && mostInOneRow >= std::min(fullSide, mostInTwoRows);
    const double side = std::min(fullSide, isInOneRow ? mostInOneRow : mostInTwoRows);
    const int columns = isInOneRow ? 4 : 2;
    // The free width is shared among the spaces between the columns and at both sides: 360 wide
    // with two tiles of 130 gives 100 / 3, about 33. The upper bound keeps the tiles together on a
    // wide screen, and the rest goes to the margins.
    const double columnGap = std::clamp((area.width() - columns * side) / (columns + 1), 0.0, isInOneRow ? gap : 2.0 * gap);
    const double rowGap = std::min<double>(gap, std::max(0.0, area.height() - 2 * side));
    const double gridHeight = isInOneRow ? side : 2 * side + rowGap;
    const double left = toInteger((area.width() - columns * side - (columns - 1) * columnGap) / 2);
    const double top = area.y() + toInteger((area.height() - gridHeight) / 2);
    for (int i = 0; i < _tiles.size(); ++i) {
        _tiles.at(i)->setScale(side / fullSide);
        _tiles.at(i)->move(left + (i % columns) * (side + columnGap), top + (i / columns) * (side + rowGap));
    }
}

// --- Choices

void DashBoardScreen::tileClicked(Event& event)
{
    // The current target is the tile that the listener was added to, even if the press hit its
    // icon or label.
    if (const auto* tile = event.currentTargetAs<CategoryItemButton>())
        dispatch<EditorEvent>(SELECT_DEVICE_TEM, record({ { u"device"_s, tile->label() } }));
}

void DashBoardScreen::openSidePanel()
{
    // Set before anything moves, because fitSidePanel() and sidePanelArrived() read it. The first
    // opening puts the panel at x = 0 at once; later ones slide.
    _isSidePanelOpen = true;
    if (uiSidePanel)
        return moveSidePanel(0);
    uiSidePanel = addChild(make<SidePanel>());
    uiSidePanel->updateData(userName, userMobile);
    fitSidePanel();
    // Added together with the panel, which is made once, so reopening does not add a second
    // listener.
    addEventListener(PointerEvent::Down, { this, &DashBoardScreen::closeSidePanel });
}

void DashBoardScreen::fitSidePanel()
{
    uiSidePanel->setSize(toInteger(unscaledWidth / 2), unscaledHeight);
    // A running slide would still head for a position from the old width. It is stopped, the panel
    // is put at its end position, and sidePanelArrived() is called directly in its place.
    stopTweens(uiSidePanel);
    uiSidePanel->setX(_isSidePanelOpen ? 0 : -uiSidePanel->width());
    sidePanelArrived();
}

void DashBoardScreen::closeSidePanel(PointerEvent& event)
{
    if (!_isSidePanelOpen || VX::isBelongs(event.targetAs<DisplayObject>(), uiSidePanel))
        return;
    // Cleared before the slide starts, so that sidePanelArrived() hides the panel at its end.
    _isSidePanelOpen = false;
    moveSidePanel(-uiSidePanel->width());
}

void DashBoardScreen::moveSidePanel(double x)
{
    // A closed panel is hidden, so it must show before it can be seen sliding in.
    uiSidePanel->setVisible(true);
    tween(uiSidePanel, slideSeconds, { { u"x"_s, x } }, { .onComplete = { this, &DashBoardScreen::sidePanelArrived } });
}

// The shadow of a closed one would still fall on the screen.
void DashBoardScreen::sidePanelArrived()
{
    if (uiSidePanel)
        uiSidePanel->setVisible(_isSidePanelOpen);
}

} // namespace rillex::app
