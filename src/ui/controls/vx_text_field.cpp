/*
 * Lays two text lines over each other: txtLabel takes the typing, and txtPrompt shows the hint
 * while the label is empty. Changes of text, size or format go through resize(), which places both
 * lines and ends in drawBG(); that picks the look by focus, pointer and editability. Since
 * drawBG() also colours the texts, a colour set through the format gives way to that of the style
 * at once. The size is what owners set in _width and _height, and the lines are fitted into it.
 */
#include "ui/controls/vx_text_field.h"

#include "runtime/display/stage.h"
#include "runtime/object/properties.h"
#include "ui/model/vx_elements_model.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

static constexpr double beside = 5; // of the text line

VXTextField::VXTextField() : VXTextField(Setup()) {}

VXTextField::VXTextField(const Setup& setup)
    : txtPrompt(addChild(VXStyleUtils::createTextFeild(0, 0))), txtLabel(addChild(VXStyleUtils::createTextFeild(0, 0)))
{
    txtPrompt->setSelectable(false);
    txtPrompt->setAcceptsPointer(false);
    for (TextField* line : { txtPrompt, txtLabel })
        line->setX(beside);
    // A default that owners can change; VXSearchField sets 99.
    setMaxChar(40);
    setMultiLine(setup.multiLine);
    setWordWrap(setup.wordWrap);
    // Set directly, since setEditable() would also draw and move the keyboard focus.
    _editable = setup.edit;
    txtLabel->setEditable(setup.edit);

    const Ref<Record> style = VXStyleUtils::getTextStyle(entry()->get(u"textStyle"_s).toText(), FontForm::Plain);
    // A format from the setup is taken as it is: if it names no size or family, those of the style
    // are not filled in.
    setDefaultTextFormat(setup.format.value_or(TextFormat { .family = style->get(u"fontFamily"_s).toText(), .size = 14 }));

    txtLabel->addEventListener(Event::Change, { this, &VXTextField::textChanged });
    // Nothing moves when the focus changes, but resize() ends in drawBG(), which asks inFocus()
    // and so switches the look.
    for (const QString& type : { FocusEvent::In, FocusEvent::Out })
        txtLabel->addEventListener(type, { this, &VXTextField::resize });
    txtLabel->addEventListener(PointerEvent::RollOver, { this, [this](Event&) { hover(true); } });
    txtLabel->addEventListener(PointerEvent::RollOut, { this, [this](Event&) { hover(false); } });
    // Focus events of the label pass through here as well, hence the test of the target. Only a
    // focus on the field itself is handed on to the label.
    addEventListener(FocusEvent::In, { this, [this](Event& event) {
                                          if (event.target() == this)
                                              setFocus();
                                      } });
}

// --- Text

QString VXTextField::text() const
{
    return txtLabel->text() == _prompt ? QString() : txtLabel->text();
}

void VXTextField::setText(const QString& text)
{
    txtLabel->setText(text);
    showPrompt();
    resize();
}

void VXTextField::setPrompt(const QString& prompt)
{
    _prompt = prompt;
    showPrompt();
    resize();
}

void VXTextField::showPrompt()
{
    // Asks the label and not text(), which is "" also when the label holds the same words as the
    // prompt. With text() both lines would then show them, one over the other.
    txtPrompt->setText(txtLabel->text().isEmpty() ? _prompt : QString());
}

void VXTextField::textChanged()
{
    // The prompt is back in place before PromptVisible goes out, so listeners meet the field in
    // its final state.
    showPrompt();
    resize();
    if (txtLabel->text().isEmpty())
        dispatch(PromptVisible);
}

void VXTextField::setEditable(bool editable)
{
    _editable = editable;
    txtLabel->setEditable(editable);
    txtLabel->setSelectable(editable);
    txtLabel->setAcceptsPointer(editable);
    // A field that is not on a stage leaves the focus alone. Turning editing off leaves the stage
    // with no focused object.
    if (stage())
        stage()->setFocus(editable ? txtLabel.get() : nullptr);
    drawBG();
}

// --- Layout

void VXTextField::setWidth(double width)
{
    _width = width;
    resize();
}

void VXTextField::setHeight(double height)
{
    _height = height;
    resize();
}

void VXTextField::setWordWrap(bool wraps)
{
    // Keeps what was asked for, even while a single line cannot follow it; wordWrap() returns this
    // value.
    _wordWrap = wraps;
    for (TextField* line : { txtPrompt, txtLabel })
        line->setWraps(wraps && multiLine()); // a single line scrolls
}

void VXTextField::setMultiLine(bool several)
{
    txtLabel->setMultiline(several);
    // Wrapping depends on multiLine(), so the stored wish has to be applied again after each
    // change.
    setWordWrap(_wordWrap);
}

void VXTextField::updateTextWidth()
{
    // An empty field, or one whose text equals the prompt, keeps its size.
    if (text().isEmpty())
        return;
    // The width goes first, because with wrapping it decides the text height that is read next. A
    // text of 60 by 17 gives a field of 80 by 22.
    setWidth(textWidth() + 20);
    setHeight(textHeight() + 5);
}

void VXTextField::resize()
{
    const double lineHeight = txtLabel->textHeight() + 2 * TextField::margin;
    // Replaces a height set from outside, and must come before the loop, which places the lines by
    // it.
    if (textHeightChange)
        _height = txtLabel->textHeight() + 20;
    for (TextField* line : { txtPrompt, txtLabel }) {
        line->setWidth(_width - 2 * beside);
        // With a line height of 21, a field 30 high puts the line at 4.5, rounded up to 5. In a
        // field 15 high the line is cut to 15 and stays at 0.
        line->setHeight(std::min(lineHeight, std::max(_height, 0.0)));
        line->setY(std::max(0.0, roundHalfUp((_height - lineHeight) / 2)));
    }
    // While the constructor runs, this call reaches the drawBG() of this class and not an
    // override, as C++ does for virtual calls.
    drawBG();
}

// --- Looks

Ref<Record> VXTextField::entry() const
{
    return VXStyleUtils::getButtonStyle(_styleName);
}

void VXTextField::setTextFieldStyleName(const QString& name)
{
    _styleName = name;
    // Brings back the lines that clear() took away. The prompt is added first, so the label lies
    // in front of it again.
    for (TextField* line : { txtPrompt, txtLabel }) {
        if (!line->parent())
            addChild(line);
    }
    resize();
}

void VXTextField::clear()
{
    // The lines live on without a parent, as the field holds references to them. _prompt is kept
    // too, and the next showPrompt() writes it again.
    for (TextField* line : { txtPrompt, txtLabel }) {
        line->setText({});
        line->removeFromParent();
    }
}

void VXTextField::setDefaultTextFormat(const TextFormat& format)
{
    // Merges into what was set before: after a family and size 14, setBold(true) changes neither.
    _format = _format.with(format);
    for (TextField* line : { txtPrompt, txtLabel }) {
        // The default format is for text still to come, setFormat() for the text that is there
        // already; both are needed for a uniform look.
        line->setDefaultFormat(_format);
        line->setFormat(_format);
    }
    resize();
}

void VXTextField::setFontStyle(const QString& style)
{
    // Sets both flags each time, so "bold" ends italic and the reverse. Any other word, such as
    // "regular", turns both off.
    setDefaultTextFormat({ .bold = style == u"bold"_s, .italic = style == u"italic"_s });
}

void VXTextField::hover(bool over)
{
    _hovered = over;
    drawBG();
}

void VXTextField::drawBG()
{
    const Ref<Record> style = entry();
    // Focus beats the pointer: a field that is typed in keeps its look when the pointer enters or
    // leaves.
    const Value look = style->get(inFocus() ? u"downState"_s : _hovered ? u"hoverState"_s : u"normalState"_s);
    const Value promptLook = style->get(u"promptText"_s);
    const auto color = [](const Value& values, const QString& key) { return VXStyleUtils::getColor(values[key].toText()); };
    const auto alpha = [](const Value& values, const QString& key, double missing) {
        const double value = values[key].toNumber();
        // Only a value that is no number takes the default; an alpha of 0 in the style stays 0.
        return std::isnan(value) ? missing : value;
    };

    const auto paintText = [](TextField* line, quint32 textColor) {
        // Sets nothing but the colour, and leaves _format alone, so color() still returns what the
        // owner has set.
        line->setDefaultFormat({ .color = textColor });
        line->setFormat({ .color = textColor });
    };
    paintText(txtLabel, color(look, u"contentColor"_s));
    paintText(txtPrompt, color(promptLook, u"contentColor"_s));
    txtPrompt->setAlpha(alpha(promptLook, u"alpha"_s, 0.5));
    // Dims the whole field, texts included, when it cannot be edited.
    setAlpha(_editable ? 1 : alpha(style->get(u"disabledState"_s), u"alpha"_s, 0.5));
    setClipRect(QRectF(0, 0, _width, _height));

    graphics().clear();
    // A field that cannot be edited shows its text without a frame. At a size of 2 or less the
    // inner rectangle, 2 smaller each way, would have nothing left.
    if (!_editable || _width <= 2 || _height <= 2)
        return;
    static constexpr double radius = 3;
    graphics().beginFill(color(look, u"bgColor"_s), alpha(look, u"bgAlpha"_s, 1));
    graphics().drawRoundRect(1, 1, _width - 2, _height - 2, radius);
    graphics().endFill();
    // The border comes after the background, and its inner rectangle cuts a hole into the outer
    // one. Only a ring one pixel wide is painted, so the background stays visible.
    graphics().beginFill(color(look, u"strokeColor"_s), alpha(look, u"strokeAlpha"_s, 1));
    graphics().drawRoundRect(0, 0, _width, _height, radius);
    graphics().drawRoundRect(1, 1, _width - 2, _height - 2, radius - 0.5);
    graphics().endFill();
}

// --- Keyboard

void VXTextField::setFocus()
{
    if (stage())
        stage()->setFocus(txtLabel);
}

void VXTextField::setSelection()
{
    setFocus();
    // Equal ends select nothing and only place the caret: "abc" gives 3 and 3, behind the last
    // letter.
    const qsizetype end = txtLabel->text().size();
    txtLabel->select(end, end);
}

const PropertyTable& VXTextField::properties() const
{
    // Built at the first call and then shared by all fields, which works because the entries name
    // member functions and hold no field of their own.
    static const PropertyTable table(Sprite::properties(),
        {
            accessor<&VXTextField::text, &VXTextField::setText>(u"text"_s),
            accessor<&VXTextField::prompt, &VXTextField::setPrompt>(u"prompt"_s),
            accessor<&VXTextField::isEditable, &VXTextField::setEditable>(u"editable"_s),
            accessor<&VXTextField::textFieldStyleName, &VXTextField::setTextFieldStyleName>(u"textFieldStyleName"_s),
            accessor<&VXTextField::wordWrap, &VXTextField::setWordWrap>(u"wordWrap"_s),
            accessor<&VXTextField::multiLine, &VXTextField::setMultiLine>(u"multiLine"_s),
            accessor<&VXTextField::fontFamily, &VXTextField::setFontFamily>(u"fontFamily"_s),
            accessor<&VXTextField::fontSize, &VXTextField::setFontSize>(u"fontSize"_s),
            accessor<&VXTextField::color, &VXTextField::setColor>(u"color"_s),
            accessor<&VXTextField::isBold, &VXTextField::setBold>(u"bold"_s),
            accessor<&VXTextField::maxChar, &VXTextField::setMaxChar>(u"maxChar"_s),
            accessor<&VXTextField::restrict, &VXTextField::setRestrict>(u"restrict"_s),
            accessor<&VXTextField::dispAsPassword, &VXTextField::setDispAsPassword>(u"dispAsPassword"_s),
        });
    return table;
}

} // namespace rillex::ui
