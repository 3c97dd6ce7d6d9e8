/*
 * Keeps a formatted text and shows it in a box that can fit itself to the text, wrap, scroll and
 * be typed into. New text passes through setContent(), and changes that alter what shows call
 * contentWillChange() before they touch a member. The layout and the frame are made when first
 * read and kept, so a setter has to drop whichever its change makes stale; contentChanged() does
 * this for the layout, then fits the box and limits the scrolling. The editor is made on demand,
 * takes over caret, keys and pointer, and adds what is being composed to the shown text. Indexes
 * into the shown text therefore have to be converted to reach the field's own text.
 */
#include "runtime/display/text_field.h"

#include "runtime/display/text_editor.h"
#include "runtime/object/properties.h"
#include "runtime/paint/paint_list.h"
#include "runtime/paint/pixels.h"
#include "runtime/text/html.h"
#include "runtime/text/text_layouter.h"

namespace rillex {

static constexpr quint32 standardPromptColor = 0x999999;
static constexpr double linesPerNotch = 3;

TextField::TextField() : TextField(QString()) {}

// Reads _defaultFormat, so that member has to be declared ahead of _content.
TextField::TextField(const QString& text) : _content(FormattedText::of(text, _defaultFormat)) {}

// Defined here because destroying the editor needs the complete TextEditor type.
TextField::~TextField() = default;

// --- Text and format

void TextField::setText(const QString& text)
{
    setContent(FormattedText::of(text, _defaultFormat));
}

void TextField::setHtml(const QString& html)
{
    const FormattedText parsed = parseHtml(html, _defaultFormat);
    // Markup without text leaves an empty content in the default format, so no format from the
    // markup lingers for what is typed next.
    setContent(parsed.text.isEmpty() ? FormattedText::of({}, _defaultFormat) : parsed);
}

void TextField::setMarkedText(const QString& text, const QString& marker, const TextFormat& highlight)
{
    setContent(FormattedText::ofMarked(text, marker, _defaultFormat, _defaultFormat.with(highlight)));
}

void TextField::replaceText(qsizetype begin, qsizetype end, const QString& text)
{
    begin = std::clamp<qsizetype>(begin, 0, _content.text.size());
    // The limit below is the begin just clamped, so a reversed range becomes an empty one: from 5
    // to 2 turns into an insertion at 5. The new text takes the format that belongs to that place
    // before the change.
    end = std::clamp<qsizetype>(end, begin, _content.text.size());
    FormattedText content = _content;
    content.replace(begin, end, FormattedText::of(text, _content.formatFor(begin)));
    setContent(content);
}

void TextField::setDefaultFormat(const TextFormat& format)
{
    _defaultFormat = _defaultFormat.with(format);
    // Text that is already there keeps its formats. An empty field has nothing to keep and takes
    // the new default at once.
    if (_content.text.isEmpty())
        setContent(FormattedText::of({}, _defaultFormat));
}

void TextField::setFormat(const TextFormat& format, qsizetype begin, qsizetype end)
{
    const qsizetype size = _content.text.size();
    FormattedText content = _content;
    begin = std::clamp<qsizetype>(begin, 0, size);
    // A negative end means the end of the text. Other ends are held between begin and the size.
    content.applyFormat(format, begin, end < 0 ? size : std::clamp(end, begin, size));
    if (content == _content)
        return;
    contentWillChange();
    _content = content;
    contentChanged();
}

TextFormat TextField::format(qsizetype begin, qsizetype end) const
{
    const qsizetype size = _content.text.size();
    begin = std::clamp<qsizetype>(begin, 0, size);
    return _content.commonFormat(begin, end < 0 ? size : std::clamp(end, begin, size));
}

void TextField::setContent(const FormattedText& content)
{
    if (content == _content)
        return;
    contentWillChange();
    const QString former = std::exchange(_content, content).text;
    // A change of format alone leaves the caret in peace. The editor has to hear of new text
    // before contentChanged(), because measuring asks it for the text with the composition.
    if (_editor && former != _content.text)
        _editor->textReplaced(former.size());
    contentChanged();
}

void TextField::contentChanged()
{
    // The old layout must go first, since fitting and scrolling both measure the new one.
    _layout.reset();
    fitToText();
    // Shorter text can put the old offsets out of range, and scrollTo() brings them back. Offsets
    // of 0 fit any text.
    if (_scrollX != 0 || _scrollY != 0)
        scrollTo(_scrollX, _scrollY);
}

// --- The box

void TextField::setWidth(double width)
{
    width = std::max(width, 0.0);
    // The finite check also stops a NaN, which passes through the limit above. A field that sizes
    // itself without wrapping takes its width from the text, so a width from outside is ignored.
    if (width == _boxWidth || !std::isfinite(width) || (_autoSize != AutoSize::None && !_wraps))
        return;
    contentWillChange();
    _boxWidth = width;
    _frame.reset();
    contentChanged();
}

void TextField::setHeight(double height)
{
    height = std::max(height, 0.0);
    // The layout does not depend on the height and is kept; only the frame and the vertical scroll
    // limit do. With any automatic size the text decides the height.
    if (height == _boxHeight || !std::isfinite(height) || _autoSize != AutoSize::None)
        return;
    contentWillChange();
    _boxHeight = height;
    _frame.reset();
    if (_scrollY != 0)
        scrollTo(_scrollX, _scrollY);
}

void TextField::setAutoSize(AutoSize autoSize)
{
    if (autoSize == _autoSize)
        return;
    contentWillChange();
    _autoSize = autoSize;
    contentChanged();
}

void TextField::setWraps(bool wraps)
{
    if (wraps == _wraps)
        return;
    contentWillChange();
    _wraps = wraps;
    contentChanged();
}

void TextField::setMultiline(bool multiline)
{
    // Only what is typed from now on is concerned; breaks already in the text stay.
    _multiline = multiline;
}

void TextField::fitToText()
{
    if (_autoSize == AutoSize::None)
        return;
    // With wrapping the width is given and only the height follows the text. Without it the layout
    // is made for no particular width, so in neither case does the new box make the layout stale.
    const double width = _wraps ? _boxWidth : textWidth() + 2 * margin;
    const double height = textHeight() + 2 * margin;
    const double gone = _boxWidth - width;
    if (gone == 0 && height == _boxHeight)
        return;
    _boxWidth = width;
    _boxHeight = height;
    _frame.reset();
    // Keeps the right edge or the centre in place. When the width goes from 100 to 60, a
    // right-aligned box moves by 40 and a centred one by 20; when it grows, the shift is negative.
    const double shift = _autoSize == AutoSize::Right ? gone : _autoSize == AutoSize::Center ? gone / 2 : 0;
    // The shift is along the field's own axis, so it goes through the matrix to stay right when
    // the field is turned or scaled.
    const QPointF place = matrix().map(QPointF(shift, 0));
    move(place.x(), place.y());
}

void TextField::setBackground(const std::optional<quint32>& color)
{
    if (color == _background)
        return;
    contentWillChange();
    _background = color;
    _frame.reset();
}

void TextField::setBorder(const std::optional<quint32>& color)
{
    if (color == _border)
        return;
    contentWillChange();
    _border = color;
    _frame.reset();
}

const Drawing& TextField::frame() const
{
    if (!_frame) {
        const QRectF box = ownBounds();
        QList<Figure> figures;
        QPainterPath whole;
        whole.addRect(box);
        if (_background)
            figures.append(Figure::fill(whole, SolidPaint { *_background }));
        if (_border) {
            // Under the path's odd-even filling the second rectangle cuts out the inside and
            // leaves a rim one unit wide. It must be added after the background has used the path,
            // which needs the full box.
            whole.addRect(box.adjusted(1, 1, -1, -1));
            figures.append(Figure::fill(whole, SolidPaint { *_border }));
        }
        _frame = std::make_unique<Drawing>(Drawing::of(figures));
    }
    return *_frame;
}

// --- Typing

void TextField::setEditable(bool editable)
{
    if (editable == _editable)
        return;
    _editable = editable;
    // An editable field is selectable as well. Taking editing away leaves selecting as it is.
    _selectable |= editable;
    setTakesTab(editable);
    // How much gets laid out depends on whether the field is being edited, see layout().
    _layout.reset();
    if (_editor)
        _editor->showCaret();
}

void TextField::setSelectable(bool selectable)
{
    _selectable = selectable;
}

void TextField::setPassword(bool password)
{
    if (password == _password)
        return;
    // Dots and letters differ in width, so the text is measured and fitted again.
    contentWillChange();
    _password = password;
    contentChanged();
}

void TextField::setPrompt(const QString& prompt, const std::optional<quint32>& color)
{
    if (prompt == _prompt && color == _promptColor)
        return;
    // Behind text the prompt is not seen, so changing it then needs neither a redraw nor a new
    // layout.
    const bool shows = _content.text.isEmpty();
    if (shows)
        contentWillChange();
    _prompt = prompt;
    _promptColor = color;
    if (shows)
        contentChanged();
}

// --- Selection

TextEditor& TextField::editor()
{
    if (!_editor)
        _editor = std::make_unique<TextEditor>(*this);
    return *_editor;
}

qsizetype TextField::selectionBegin() const
{
    // Asking does not make an editor. Without one the selection is empty and lies at the end of
    // the text.
    return _editor ? _editor->selectionBegin() : caret();
}

qsizetype TextField::selectionEnd() const
{
    return _editor ? _editor->selectionEnd() : caret();
}

qsizetype TextField::caret() const
{
    return _editor ? _editor->caret() : _content.text.size();
}

void TextField::select(qsizetype begin, qsizetype end)
{
    editor().select(begin, end);
}

// --- What shows

bool TextField::showsPrompt() const
{
    // The prompt gives way with the first composed letter, although the text itself is still
    // empty.
    return _content.text.isEmpty() && !_prompt.isEmpty() && !(_editor && _editor->isComposing());
}

FormattedText TextField::shownContent() const
{
    if (showsPrompt())
        return FormattedText::of(_prompt, _content.formatAt(0).with({ .color = shownColor() }));
    FormattedText shown = _editor ? _editor->withComposition(_content) : _content;
    // Comes after the composition is added, so composed letters are hidden too. Filling keeps the
    // length, and indexes and formats still fit.
    if (_password)
        shown.text.fill(u'•');
    return shown;
}

QString TextField::shownText() const
{
    return shownContent().text;
}

quint32 TextField::shownColor() const
{
    return showsPrompt() ? _promptColor.value_or(standardPromptColor) : _content.formatAt(0).color.value_or(0);
}

const TextLayout& TextField::layout() const
{
    if (!_layout) {
        const FormattedText shown = shownContent();
        // A box that follows an unwrapped text cannot limit it, so the width passed on is 0.
        // Otherwise the text gets the box without its margins.
        const bool fits = _autoSize != AutoSize::None && !_wraps;
        const bool isEdited = _editable && _editor && _editor->isAwake();
        const TextSource source { shown.text, shown.formats, fits ? 0 : std::max(0.0, _boxWidth - 2 * margin), _wraps };
        // While someone edits, the whole text is laid out, because the caret can go anywhere in
        // it. The result is kept, so a change to anything read above has to reset _layout.
        _layout = TextLayouter::layOut(source, isEdited ? TextLayouter::Extent::Whole : TextLayouter::Extent::ReadablePart);
    }
    return *_layout;
}

// --- Measures

double TextField::textWidth() const
{
    return layout().width();
}

double TextField::textHeight() const
{
    return layout().height();
}

int TextField::lineCount() const
{
    return int(layout().lines().size());
}

bool TextField::breaksWord() const
{
    return rillex::breaksWord(layout(), shownText());
}

int TextField::lineOf(qsizetype index) const
{
    // Gives -1 for an index outside the text, the place behind the last character included. Others
    // are shifted past what is being composed, which the layout counts too.
    return index < 0 || index >= _content.text.size() ? -1 : layout().lineOf(_editor ? _editor->shownIndex(index) : index);
}

LineMetrics TextField::lineMetrics(int line) const
{
    const QList<TextLine>& lines = layout().lines();
    return line >= 0 && line < lines.size() ? lines.at(line).metrics : LineMetrics();
}

QRectF TextField::characterBox(qsizetype index) const
{
    if (index < 0 || index >= _content.text.size())
        return {};
    return layout().characterBox(_editor ? _editor->shownIndex(index) : index).translated(textOrigin());
}

qsizetype TextField::characterAt(QPointF point) const
{
    // The layout may hold the prompt here, whose characters are not the field's.
    if (_content.text.isEmpty())
        return -1;
    const qsizetype index = layout().characterAt(point - textOrigin());
    return _editor ? _editor->textIndex(index) : index;
}

// --- Scrolling

double TextField::maxScrollX() const
{
    return _wraps ? 0 : std::max(0.0, textWidth() - (_boxWidth - 2 * margin));
}

// A single line never moves up and down, also where the box is a little too low for it.
double TextField::maxScrollY() const
{
    return lineCount() > 1 ? std::max(0.0, textHeight() - (_boxHeight - 2 * margin)) : 0;
}

void TextField::scrollTo(double x, double y)
{
    // Any value can be asked for; the limits come from the current layout. If nothing moves after
    // clamping, no event is sent.
    x = std::clamp(x, 0.0, maxScrollX());
    y = std::clamp(y, 0.0, maxScrollY());
    if (x == _scrollX && y == _scrollY)
        return;
    contentWillChange();
    _scrollX = x;
    _scrollY = y;
    // Sent last, so that listeners already read the new offsets.
    dispatch(Event::Scroll);
}

// --- Input

void TextField::handlePointer(PointerEvent& event)
{
    if (!takesFocusOnPress())
        return;
    if (event.type() == PointerEvent::Wheel) {
        scrollTo(_scrollX, _scrollY - event.delta * linesPerNotch * lineMetrics(0).height);
    } else if (hasFocus()) {
        if (event.type() == PointerEvent::Down)
            editor().press(event);
        else if (event.type() == PointerEvent::Move && event.buttonDown)
            editor().dragTo(fromStage(event.stagePosition));
    }
}

void TextField::handleKey(KeyEvent& event)
{
    if (event.type() == KeyEvent::Down && takesFocusOnPress())
        editor().handleKey(event);
}

void TextField::keyboardArrived(FocusCause cause)
{
    editor().wake(cause);
}

void TextField::keyboardLeaving()
{
    editor().sleep();
}

// --- Drawing

bool TextField::coversItself(QPointF point) const
{
    return ownBounds().contains(point);
}

QRectF TextField::ownBounds() const
{
    return { 0, 0, _boxWidth, _boxHeight };
}

// How far accents, tails and slanted letters can reach beyond their lines.
double TextField::letterReach() const
{
    // Half the largest font size: a size of 40 gives a reach of 20. Formats without a size count
    // as 0.
    constexpr double mostOfSize = 0.5;
    double largest = 0;
    for (const FormatRange& range : _content.formats)
        largest = std::max(largest, range.format.size.value_or(0));
    return mostOfSize * largest;
}

QRectF TextField::ownPaintedArea() const
{
    const QRectF box = ownBounds();
    // An empty box shows no letters, so nothing is added around it.
    const double reach = box.isEmpty() ? 0 : letterReach();
    return box.adjusted(-reach, -reach, reach, reach);
}

// The letters are whole on each side of the box where no more than a little of a line lies beyond it.
QRectF TextField::lettersArea() const
{
    const double reach = letterReach();
    const double slack = lineMetrics(0).height / 4;
    const QRectF text(textOrigin(), QSizeF(textWidth(), textHeight()));
    QRectF area = ownBounds();
    if (text.top() + slack >= area.top())
        area.adjust(0, -reach, 0, 0);
    if (text.bottom() - slack <= _boxHeight)
        area.adjust(0, 0, 0, reach);
    // Left and right go together: if the text runs out on one side, both are cut at the box.
    if (text.left() + slack >= 0 && text.right() - slack <= _boxWidth)
        area.adjust(-reach, 0, reach, 0);
    return area;
}

QPainterPath TextField::ownOutline() const
{
    // With a background the outline is the inherited one; without it, only the letters count.
    if (_background)
        return InteractiveObject::ownOutline();
    QPainterPath letters;
    // Letters can overlap, and odd-even filling would leave holes there.
    letters.setFillRule(Qt::WindingFill);
    for (const GlyphRun& run : layout().runs())
        letters.addPath(run.outline());
    return letters.translated(textOrigin());
}

void TextField::paintItself(PaintList& list, const QTransform& toDevice, const ColorTransform& colors, const QRect& clip) const
{
    if (_background || _border)
        list.add(frame(), toDevice, colors, clip);
    const QRect inside = clip & pixelsOf(toDevice.mapRect(ownBounds()));
    // Letters may reach beyond the box, but highlight and caret stay inside it, hence two clips.
    // The order matters: frame, highlight, letters, and the caret on top.
    const QRect letters = clip & pixelsOf(toDevice.mapRect(lettersArea()));
    if (_editor)
        list.add(_editor->highlight(), toDevice, colors, inside);
    const QPointF origin = textOrigin();
    // Qt applies the left matrix first, so the runs move to the text's origin in the field and
    // then go to the device.
    list.add(layout().runs(), QTransform::fromTranslate(origin.x(), origin.y()) * toDevice, colors, letters);
    if (_editor)
        list.add(_editor->caretMark(), toDevice, colors, inside);
}

const PropertyTable& TextField::properties() const
{
    // Built at the first call and shared by all text fields, on top of the inherited table.
    // Writing a property runs the ordinary setter with its checks.
    static const PropertyTable table(InteractiveObject::properties(),
        {
            accessor<&TextField::text, &TextField::setText>(u"text"_s),
            accessor<&TextField::isEditable, &TextField::setEditable>(u"editable"_s),
            accessor<&TextField::isSelectable, &TextField::setSelectable>(u"selectable"_s),
            accessor<&TextField::isPassword, &TextField::setPassword>(u"password"_s),
            accessor<&TextField::maxLength, &TextField::setMaxLength>(u"maxLength"_s),
            accessor<&TextField::isMultiline, &TextField::setMultiline>(u"multiline"_s),
            accessor<&TextField::wraps, &TextField::setWraps>(u"wraps"_s),
        });
    return table;
}

} // namespace rillex
