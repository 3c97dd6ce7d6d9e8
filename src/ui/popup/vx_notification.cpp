/*
 * Measures a title, a message and an optional icon, makes the panel fit them and places it on the
 * stage. setData() stores what to show, and updateData() puts it into the text fields once
 * createChildren() has made them, so either may come first. Both end in resize(), which goes from
 * left to right: icon, texts, right margin; then it positions and draws the panel. Design sizes
 * pass through scaled(), with a factor that is fixed at construction.
 */
#include "ui/popup/vx_notification.h"

#include "custom/model/editor_constants.h"
#include "custom/model/editor_model.h"
#include "custom/utils/editor_util.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

using custom::EditorUtil;

static constexpr double besideContent = 20;
static constexpr double aroundPanel = 20;
static constexpr double lowestHeight = 60;

VXNotification::VXNotification() : _scale(custom::EditorModel::instance().appScaleFactor())
{
    setStyle(u"modalTransparency"_s, 0);
    setStyle(u"modalTransparencyBlur"_s, 0);
    setHeight(scaled(lowestHeight));
}

void VXNotification::createChildren()
{
    Component::createChildren();
    _textTitle = addChild(EditorUtil::createTextField());
    _textMessage = addChild(EditorUtil::createTextField());
    _textMessage->setAlpha(0.6);
    // Shows what setData() stored before the fields existed.
    updateData();
}

void VXNotification::setData(
    DisplayObject* appStage, const Ref<DisplayObject>& icon, const QString& title, const QString& message, const Value& refData)
{
    // The old icon must go while _icon still points to it; afterwards nothing here could remove
    // it.
    if (_icon)
        removeChild(_icon);
    _appStage = appStage;
    _icon = icon;
    _title = title;
    _message = message;
    _refData = refData;
    updateData();
}

void VXNotification::updateData()
{
    if (!_textTitle)
        return;
    // The icon's name alone makes a warning; without an icon the panel is grey.
    const bool isWarning = _icon && _icon->name() == u"ic_toast_warning"_s;
    const quint32 white = VXStyleUtils::getColor(u"white"_s);
    _style.setBasicComponentStyles(
        isWarning ? 0xff4d4d : VXStyleUtils::getColor(u"grey800"_s), custom::EditorConstants::fontFamilyApp().medium, scaled(13), white);
    custom::VOComponentStyle messageStyle;
    messageStyle.setFontStyles(custom::EditorConstants::fontFamilyApp().italic, scaled(12), white);

    EditorUtil::applyTextFormat(_textTitle, _style);
    EditorUtil::applyTextFormat(_textMessage, messageStyle);
    _textTitle->setText(_title);
    _textMessage->setText(_message);
    // At the bottom of the child order, so the texts lie above the icon.
    if (_icon)
        addChildAt(_icon, 0);
    resize();
}

// --- Layout

void VXNotification::updateDisplayList(double, double)
{
    resize();
}

void VXNotification::resize()
{
    if (_textTitle) {
        double x = scaled(besideContent);
        if (_icon) {
            EditorUtil::scaleIcon(_icon);
            _icon->move(x, toInteger((height() - _icon->height()) * 0.5));
            x += toInteger(_icon->width() + scaled(10));
        }
        setWidth(toInteger(placeTexts(x) + scaled(besideContent)));
        // After the size is set, because both alignments reckon with the panel's width or height.
        positionPopup();
    }
    drawPanel();
}

double VXNotification::placeTexts(double x)
{
    double end = x;
    // What a text may take while the panel keeps its distance from the stage's sides. At scale 1,
    // with a stage 400 wide and no icon, x is 20 and the room 400 - 20 - 20 - 40 = 320; the panel
    // is then at most 360 wide. Without a stage there is no limit.
    const double room = _appStage ? _appStage->width() - x - scaled(besideContent) - 2 * scaled(aroundPanel) : std::numeric_limits<double>::max();
    for (TextField* text : { _textTitle.get(), _textMessage.get() }) {
        // Measured unwrapped first: the full width tells whether the text must wrap at all. A text
        // width of 300 needs 306 and stays on one line in a room of 320.
        text->setWraps(false);
        const double whole = std::ceil(text->textWidth() + scaled(6));
        text->setWraps(whole > room);
        text->setX(x);
        text->setWidth(std::min(whole, room));
        // After wrapping and width, which decide the number of lines.
        text->setHeight(toInteger(text->textHeight() + scaled(4)));
        // An empty message does not widen the panel; the title's field counts even when empty.
        if (!text->text().isEmpty() || text == _textTitle)
            end = std::max(end, x + text->width());
    }
    const double gap = scaled(5);
    const double block = _textTitle->textHeight() + (_message.isEmpty() ? 0 : gap + _textMessage->textHeight());
    // At scale 1, a title 16 high and a message 15 high make a block of 16 + 5 + 15 = 36. With 20
    // added that is 56, so the lowest height of 60 holds, and the title starts at 12 - 1 = 11. A
    // message wrapped to 45 makes the block 66 and the panel 86.
    setHeight(std::max(scaled(lowestHeight), toInteger(block + 2 * scaled(10)))); // more on a narrow screen
    _textTitle->setY(toInteger((height() - block) * 0.5 - scaled(1)));
    _textMessage->setY(toInteger(_textTitle->y() + _textTitle->height() + gap));
    return end;
}

void VXNotification::positionPopup()
{
    const DisplayObject* root = _appStage.get();
    if (!root)
        return;
    const int fromEdges = scaled(aroundPanel);
    // Any value but "C" means the bottom left corner: a panel 60 high on a stage of 600 stands at
    // y 520.
    if (_strAlign == u"C"_s)
        move(toInteger((root->width() - width()) * 0.5), toInteger((root->height() - height()) * 0.5));
    else
        move(fromEdges, toInteger(root->height() - height() - fromEdges));
}

void VXNotification::drawPanel()
{
    const double shadow = scaled(4);
    const double radius = scaled(3);
    graphics().clear();
    // The shadow comes first, so that the panel lies over it and leaves a strip at the right and
    // below.
    graphics().beginFill(0x000000, 0.1);
    graphics().drawRoundRect(shadow, shadow, width(), height(), radius);
    graphics().endFill();
    graphics().beginFill(_style.bgColor, 0.9);
    graphics().drawRoundRect(0, 0, width(), height(), radius);
    graphics().endFill();
}

void VXNotification::removeAllItems()
{
    EditorUtil::removeAllItems(this);
    // With these null, updateData() returns at once and resize() only redraws the panel.
    _textTitle = _textMessage = nullptr;
    _icon = nullptr;
}

} // namespace rillex::ui
