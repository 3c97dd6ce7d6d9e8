/*
 * Lays a text field between a magnifier and two buttons, on a frame with round ends, and reports
 * by dispatching Search and ClearSearch. The handlers first set which parts are visible and then
 * call resize(), which gives the text the room that these parts leave. A minimal field starts
 * folded: _originalWidth holds the full width until the magnifier is clicked, and NaN there means
 * that the field is open. createChildren() makes the parts before addEvents() connects them, so
 * methods that can be called earlier test _text for null.
 */
#include "ui/controls/vx_search_field.h"

#include "runtime/asset/artwork_library.h"
#include "ui/controls/vx_button.h"
#include "ui/controls/vx_text_field.h"
#include "ui/model/vx_css.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

VXSearchField::VXSearchField()
{
    setName(u"searchField"_s);
    backgroundAlpha = 0;
}

void VXSearchField::createChildren()
{
    VXComponent::createChildren();
    _text = addChild(make<VXTextField>());
    _text->setTextFieldStyleName(textFieldStyleName);
    _text->setMaxChar(99);
    _text->setPrompt(_prompt);

    _magnifier = addChild(make<Sprite>());
    _magnifier->setChildrenAcceptPointer(false);
    const DisplayObject* icon = _magnifier->addChild(artwork::create(u"ic_popup_search"_s));
    _magnifier->graphics().beginFill(0, 0); // its glass takes the pointer too
    _magnifier->graphics().drawRect(0, 0, icon->width(), icon->height());

    const auto addButton = [this](const QString& label, const QString& style, const QString& toolTip) {
        const Ref<VXButton> button = VXStyleUtils::createVXButton(label, {}, style, 40);
        button->setVisible(false);
        button->setToolTip(toolTip);
        button->autoSize = false;
        return addChild(button);
    };
    _clear = addButton(u"Clear"_s, VXCss::transparent_grey800_default_rect, u"Clear current search"_s);
    _search = addButton(u"Search"_s, VXCss::transparent_grey500_default_rect, u"Search Now"_s);

    if (minimal) {
        // The full width has to be kept before the field is narrowed. A magnifier 16 wide folds
        // the field to 22.
        _originalWidth = width();
        setWidth(_magnifier->width() + 6);
        _text->setVisible(false);
    }
    VXStyleUtils::addToOBoardingCache(name(), this);
    addEvents();
}

// --- Text

QString VXSearchField::text() const
{
    return _text ? _text->text() : QString();
}

void VXSearchField::setPrompt(const QString& prompt)
{
    _prompt = prompt;
    if (_text)
        _text->setPrompt(prompt);
}

void VXSearchField::setFocusInSearchField()
{
    if (_text)
        _text->setSelection();
}

void VXSearchField::addSearchText(const QString& text)
{
    if (!_text)
        return;
    _text->setText(text);
    _clear->setVisible(true);
    _magnifier->setVisible(false);
    resize();
}

// --- Events

void VXSearchField::addEvents()
{
    // A press that takes the focus from the text runs left(), which hides this button. Reacting to
    // the press does not depend on the button still being there for a click.
    _clear->addEventListener(PointerEvent::Down, { this, &VXSearchField::clear });
    _search->addEventListener(PointerEvent::Click, { this, &VXSearchField::search });
    _text->addEventListener(KeyEvent::Down, { this, &VXSearchField::keyPressed });
    // The buttons are decided anew when the user has emptied the text, and on a click in the
    // field, not at each letter.
    _text->addEventListener(VXTextField::PromptVisible, { this, &VXSearchField::showButtons });
    _text->addEventListener(FocusEvent::In, { this, &VXSearchField::repaint });
    _text->addEventListener(FocusEvent::Out, { this, &VXSearchField::left });
    addEventListener(PointerEvent::RollOver, { this, [this](Event&) { hover(true); } });
    addEventListener(PointerEvent::RollOut, { this, [this](Event&) { hover(false); } });
    addEventListener(PointerEvent::Click, { this, &VXSearchField::clicked });
    if (minimal)
        _magnifier->addEventListener(PointerEvent::Click, { this, &VXSearchField::open });
}

void VXSearchField::search()
{
    // Reached from the button and from the keyboard alike. The text is not tested, so Return in an
    // empty field dispatches Search too.
    _clear->setVisible(true);
    _magnifier->setVisible(true);
    resize();
    dispatch(Search);
}

void VXSearchField::clear()
{
    // The text is emptied before the event goes out, so a listener that asks for text() already
    // gets "".
    _text->setText({});
    _clear->setVisible(false);
    _magnifier->setVisible(true);
    resize();
    dispatch(ClearSearch);
}

void VXSearchField::clicked()
{
    _magnifier->setVisible(true);
    showButtons();
}

// Until somebody comes back, a text stands alone.
void VXSearchField::left()
{
    _clear->setVisible(false);
    _magnifier->setVisible(text().isEmpty());
    resize();
    repaint();
}

void VXSearchField::keyPressed(KeyEvent& event)
{
    if (event.key == Qt::Key_Return || event.key == Qt::Key_Enter)
        search();
}

void VXSearchField::showButtons()
{
    // text() is "" also while the text equals the prompt, so such a text brings no buttons.
    const bool hasText = !text().isEmpty();
    _clear->setVisible(hasText);
    _search->setVisible(hasText);
    resize();
}

void VXSearchField::open()
{
    // NaN means that the field is open already, so later clicks on the magnifier change nothing
    // here.
    if (std::isnan(_originalWidth))
        return;
    // std::exchange() puts NaN into _originalWidth before setWidth() runs, so a layout caused by
    // the new width already treats the field as open.
    setWidth(std::exchange(_originalWidth, notANumber));
    _text->setVisible(true);
    _text->setFocus();
}

void VXSearchField::hover(bool over)
{
    _hovered = over;
    drawBG();
}

// --- Looks

void VXSearchField::resize()
{
    static constexpr double fromEnd = 10;
    static constexpr double betweenButtons = 2;
    const bool isFolded = !std::isnan(_originalWidth);
    _magnifier->setX(isFolded ? 3 : 20);
    // The buttons are placed from the right, visible or not. In a field 300 wide with buttons of
    // 60, Search is at 230 and Clear at 168.
    _search->setX(width() - _search->width() - fromEnd);
    _clear->setX(_search->x() - _clear->width() - betweenButtons);
    for (DisplayObject* part : std::initializer_list<DisplayObject*> { _magnifier, _clear, _search })
        VXStyleUtils::alignCenterV(part, this);

    // The magnifier's room is kept while it is hidden, so the text does not jump sideways when it
    // comes and goes.
    const double start = _magnifier->x() + _magnifier->width();
    // Clear lies left of Search and is asked first. With the numbers above the text ends at 168
    // with Clear, at 230 with Search alone and at 290 with neither.
    const double end = _clear->isVisible() ? _clear->x() : _search->isVisible() ? _search->x() : width() - fromEnd;
    _text->setX(start);
    // A folded field has no room left: 22 wide, with a magnifier of 16 at x 3, it ends at 12 but
    // starts at 19. The width is then 0, not -7.
    _text->setWidth(std::max(0.0, end - start));
    _text->setHeight(height());
}

void VXSearchField::drawBG()
{
    graphics().clear();
    // Without a border the method ends here, so there is no background either and the magnifier is
    // not tinted.
    if (!borderVisible)
        return;
    // Typing beats hovering. The null tests here and at the magnifier allow drawing before
    // createChildren() has run.
    const bool isTyping = _text && _text->inFocus();
    const Value look = VXStyleUtils::getButtonStyle(searchFieldBgStyle)
                           ->get(isTyping     ? u"downState"_s
                                   : _hovered ? u"hoverState"_s
                                              : u"normalState"_s);
    const auto begin = [&](const QString& part) {
        graphics().beginFill(VXStyleUtils::getColor(look[part + u"Color"_s].toText()), look[part + u"Alpha"_s].toNumber());
    };
    // Half the height makes the ends round: a height of 41 gives a radius of 20.
    const double radius = std::trunc(height() / 2);
    begin(u"stroke"_s);
    graphics().drawRoundRect(0, 0, width(), height(), radius);
    // A second shape within the same fill cuts a hole into the first, which leaves a ring one
    // pixel wide. The background then fills the hole.
    graphics().drawRoundRect(1, 1, width() - 2, height() - 2, radius - 0.5);
    graphics().endFill();
    begin(u"bg"_s);
    graphics().drawRoundRect(1, 1, width() - 2, height() - 2, radius - 0.5);
    graphics().endFill();

    if (_magnifier)
        applyIconColor(_magnifier, VXStyleUtils::getColor(isTyping || _hovered ? u"blue"_s : u"coolGrey"_s));
}

} // namespace rillex::ui
