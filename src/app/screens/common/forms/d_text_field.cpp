/*
 * Draws a white rounded box around an EntryField, which holds both the prompt and the typed text;
 * calls about either are passed on to it. The constructor settles whether one line or many can be
 * typed. Changes of prompt or label end in resize(), since they can change the height of the text,
 * from which the field's height and _contentH are worked out.
 */
#include "app/screens/common/forms/d_text_field.h"

#include "app/screens/common/forms/entry_field.h"
#include "app/screens/common/looks/slide_properties_style_model.h"
#include "app/screens/common/looks/style_table.h"
#include "custom/utils/editor_util.h"
#include "runtime/display/stage.h"
#include "ui/utils/vx.h"

namespace rillex::app {

using custom::Input;
using custom::VOComponentStyle;

static VOComponentStyle promptStyle()
{
    VOComponentStyle style = SlidePropertiesStyleModel::instance().style(SlideStyle::voNotesEditor);
    style.setCommonFontColor(ui::VX::gtClr(u"grey700"_s));
    style.italic = true;
    return style;
}

DTextField::DTextField(Lines lines)
    : CustomSprite(Input::On, Input::On),
      textEditor(make<EntryField>(styleOf({ .size = 14, .text = u"grey800" }), promptStyle())),
      intPadding(SlidePropertiesStyleModel::instance().intPadding16),
      intTextOffsetH(scaled(8)),
      _voStyle(SlidePropertiesStyleModel::instance().style(SlideStyle::voNotesEditor))
{
    const bool isLong = lines == Lines::Many;
    textEditor->setMultiline(isLong);
    textEditor->setWraps(isLong);
    textEditor->setMaxLength(isLong ? 1400 : 300);
    // The leading ^ turns the list round: these characters are refused and others accepted.
    textEditor->setAllowedCharacters(u"^<>$&%#"_s);
    textEditor->setPromptMail(ui::VX::gtLbl(u"lbpSpeakerNotesPrompt"_s, u"sidepanel"_s));
    addChild(textEditor);
    addEventListener(PointerEvent::Click, { this, &DTextField::clicked });
}

QString DTextField::enteredText() const
{
    return textEditor->enteredText();
}

const QString& DTextField::promptMail() const
{
    return textEditor->promptMail();
}

void DTextField::setPromptMail(const QString& prompt)
{
    textEditor->setPromptMail(prompt);
    resize();
}

void DTextField::setLabel(const QString& html)
{
    _label = html;
    if (html.isEmpty()) {
        textEditor->clear();
    } else {
        // The field may still carry the grey italic look of the prompt, so the format for real
        // text is applied before the text comes in.
        custom::EditorUtil::applyTextFormat(textEditor, _voStyle);
        textEditor->setHtml(html);
    }
    resize();
}

void DTextField::resize()
{
    graphics().redraw([this](Graphics& g) {
        g.beginFill(0xffffff);
        g.drawRoundRect(0, 0, unscaledWidth, unscaledHeight, intCornerRadius);
        g.endFill();
    });
    if (!isValidSize())
        return;
    textEditor->move(intPadding, intPadding);
    textEditor->setWidth(toInteger(unscaledWidth - 2 * intPadding));
    const int available = toInteger(unscaledHeight - 2 * intPadding);
    const double textHeight = textEditor->textHeight();
    // With a padding of 16, an offset of 8 and a box 200 high, 168 are available. A text 40 high
    // needs 80, so the field takes all 168. One 150 high needs 190: the field becomes 158 high and
    // _contentH 190, more than the box, which tells the owner how much to grow.
    const bool hasRoom = toInteger(intPadding + textHeight + intTextOffsetH + intPadding) < available;
    textEditor->setHeight(hasRoom ? available : toInteger(textHeight + intTextOffsetH));
    _contentH = hasRoom ? available : toInteger(intPadding + textEditor->height() + intPadding);
}

// The whole box is there to be typed in, not only the line of text in its middle.
void DTextField::clicked(Event& event)
{
    // Clicks on the text itself bubble up to here with another target and are left alone.
    if (event.target() == this)
        stage()->setFocus(textEditor);
}

} // namespace rillex::app
