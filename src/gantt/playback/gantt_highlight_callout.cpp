/*
 * Fills a callout with one task in steps that build on one another: first the texts, then their
 * sizes and places, then the whole centred in the box's body by the height that the layout found.
 * A new task is stored and reported to the base by contentChanged(). Captions and values are kept
 * in pairs, and a hidden caption takes its pair out of the layout.
 */
#include "gantt/playback/gantt_highlight_callout.h"

#include "custom/utils/editor_util.h"

#include <QLocale>

namespace rillex::gantt {

using custom::EditorUtil;

GanttHighlightCallout::GanttHighlightCallout() : CalloutBox(250)
{
    const auto addField = [this](const QString& text) { return _contents->addChild(EditorUtil::createTextField(text)); };
    _name = addField({});
    _name->setWraps(true);
    // updateText() pairs its values with these captions by index, so both lists must keep the same
    // order.
    for (const QString& caption : { u"Start Date :- "_s, u"End Date :- "_s, u"Complete % :- "_s, u"Comments :- "_s })
        _lines.append(Line { addField(caption), addField({}) });
    _lines.last().value->setWraps(true);
}

void GanttHighlightCallout::setVoData(const std::optional<VOGanttItem>& task)
{
    _task = task;
    contentChanged();
}

void GanttHighlightCallout::updateText()
{
    // Without a task the old texts stay in their fields, while isValidLabel() says that there is
    // nothing to show.
    if (!_task)
        return;
    const auto textOf = [](QDate date) { return QLocale::c().toString(date, u"ddd MMM d yyyy"); };
    _name->setText(_task->taskName);
    _name->setVisible(!_task->taskName.isEmpty());
    EditorUtil::applyTextFormat(_name, _voStyle.voFontHeader);

    const QStringList values { textOf(_task->startDate), textOf(_task->endDate), toText(_task->percentageComplete), _task->comments };
    for (qsizetype i = 0; i < values.size(); ++i) {
        _lines[i].value->setText(values[i]);
        EditorUtil::applyTextFormat(_lines[i].caption, _voStyle.voFontSubHeader);
        EditorUtil::applyTextFormat(_lines[i].value, _voStyle.voFontValues);
    }
    _lines.last().caption->setVisible(!_task->comments.isEmpty());
    _lines.last().value->setVisible(!_task->comments.isEmpty());
}

int GanttHighlightCallout::layOutContent()
{
    const int captionWidth = scaled(100), gap = scaled(10);
    int y = inset();
    const auto place = [&](TextField& field, int x, double width) {
        field.setWidth(width);
        field.setHeight(toInteger(field.textHeight() + scaled(5)));
        field.move(x, y);
        return toInteger(field.height());
    };
    if (_name->isVisible())
        y += place(*_name, inset(), width() - 2 * inset()) + gap;
    for (const Line& line : std::as_const(_lines)) {
        if (!line.caption->isVisible())
            continue;
        const int captionHeight = place(*line.caption, inset(), captionWidth);
        const int valueHeight = place(*line.value, captionWidth, width() - captionWidth - inset());
        // An empty value counts with its caption's height. With an inset and a gap of 10, no name
        // and three lines of 20, y goes 10, 40, 70, 100.
        y += (line.value->text().isEmpty() ? captionHeight : valueHeight) + gap;
    }
    // Takes back the gap after the last line: 100 - 10 + 10 = 100.
    return _contentHeight = y - gap + inset();
}

void GanttHighlightCallout::placeContent(const QRectF& body)
{
    _contents->setY(toInteger(body.top() + (body.height() - _contentHeight) / 2));
}

} // namespace rillex::gantt
