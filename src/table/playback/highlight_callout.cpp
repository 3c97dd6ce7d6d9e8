/*
 * Shows one wrapped text in the callout's box: a new label is written in the header font, measured
 * at the box's inner width, and then centred in the body's height.
 */
#include "table/playback/highlight_callout.h"

#include "custom/utils/editor_util.h"

namespace rillex::table {

HighlightCallout::HighlightCallout() : CalloutBox(400), _text(addChild(custom::EditorUtil::createTextField()))
{
    _text->setWraps(true);
}

void HighlightCallout::setLabel(const QString& label)
{
    _label = label;
    contentChanged();
}

void HighlightCallout::updateText()
{
    _text->setText(_label);
    custom::EditorUtil::applyTextFormat(_text, _voStyle.voFontHeader);
}

int HighlightCallout::layOutContent()
{
    _text->setWidth(width() - 2 * inset());
    // The text wraps, so its height depends on the width, which has to be set first.
    _text->setHeight(toInteger(_text->textHeight() + scaled(5)));
    return toInteger(_text->height()) + 2 * inset();
}

void HighlightCallout::placeContent(const QRectF& body)
{
    _text->move(inset(), toInteger(body.y() + (body.height() - _text->textHeight()) / 2 - scaled(2)));
}

} // namespace rillex::table
