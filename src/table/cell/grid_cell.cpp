/*
 * Shows one cell of a table. refreshData reads the cell's node into _voCell, takes colours, font
 * and border from the theme, rebuilds the icon, the graphic and the check box, and ends in resize,
 * which places them, fits the text and paints the background. Until that first refresh there are
 * no layers, and resize sets nothing but the clip. Fitting leaves behind the room, the size and
 * whether the text was cut; sizeToShare and widthsForText answer from these, so they need a
 * finished layout. share hands a common size back in and lays the cell out again.
 */
#include "table/cell/grid_cell.h"

#include "custom/utils/editor_util.h"
#include "custom/view/controls/check_box_sprite.h"
#include "custom/view/controls/datechooser/date_chooser_wrapper.h"
#include "grid/format/data_type_constants.h"
#include "grid/format/data_type_model.h"
#include "grid/format/formula_util.h"
#include "grid/model/cell_address.h"
#include "grid/model/cell_validator.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/object/log.h"
#include "runtime/text/fitting_size.h"
#include "runtime/time/timer.h"
#include "runtime/xml/author_log.h"
#include "table/cell/cell_graphic.h"

#include <QRegularExpression>

namespace rillex::table {

using namespace DataTypeConstants;

namespace {

constexpr int textPadding = 2; // above, below and to the right
constexpr int extraWidth = 6; // a field is that much larger than its text
constexpr int extraHeight = 4;
constexpr int iconSetPadding = 10;
constexpr int checkBoxSize = 20;
constexpr int dataBarHeight = 30;
constexpr int dataBarMargin = 2;

// The results of one type that can be shown, from the lowest order up.
QList<VOConditionalFormatCell> shownFormats(const VOGridCell& cell, QStringView type)
{
    QList<VOConditionalFormatCell> formats;
    for (const CellConditionalFormats::Entry& entry : cell.arrConFormats) {
        // A negative percentage is left out, while 0 stays in: dataBarOf still gives it a short
        // bar.
        if (entry.vo.type == type && entry.vo.isValidValue && entry.vo.percentageValue >= 0)
            formats.append(entry.vo);
    }
    return formats;
}

} // namespace

// The text field lives as long as the cell. Icons and graphics come and go at child index 0, so
// they lie beneath it.
GridCell::GridCell(CellModel& table, CellPosition position)
    : CustomSprite(custom::Input::On), _table(&table), _position(position), _text(addChild(make<TextField>()))
{
    _text->setName(CELL_EDITOR);
    _text->setWraps(true);
    _text->setSelectable(false);
    _text->setVisible(false);
    addEventListener(PointerEvent::RollOver, { this, &GridCell::rolledOver });
}

GridCell::~GridCell()
{
    // The calendar hangs among the pop-ups of the root, not among the cell's children, so it would
    // stay on the screen without its cell.
    closeDateChooser();
}

bool GridCell::hasGraphic() const
{
    return dataType() == TYPE_IMAGE || dataType() == TYPE_ICON;
}

bool GridCell::hasUsualSize() const
{
    // A font size equal to the default counts as none of its own, also where somebody chose it:
    // such a cell takes the style's usual size and joins in the shared one.
    return _voCell.voFont.size == GridConstants::DEFAULT_CELL_FONT_SIZE;
}

bool GridCell::showsText() const
{
    // A picture or an icon leaves place for a text only in a layout other than the default one.
    return dataType() != TYPE_CHECK_BOX && !(hasGraphic() && _voCell.voGraphic.layout == GridConstants::DEFAULT_CELL_GRAPHIC_LAYOUT);
}

QString GridCell::fxgIconName() const
{
    return dataType() == TYPE_ICON ? CellGraphic::iconNameOf(_voCell.voGraphic) : QString();
}

// --- What it shows

void GridCell::refreshData(const VOGridTheme& theme, const VOGridStyle& style)
{
    const Ref<CellModel> table = _table.lock();
    if (!table)
        return;
    const Xml stored = table->cells().getCellXML(_position.row, _position.column);
    // Where the cell has no node, one is resolved with Append::No, since a view that merely shows
    // a cell must not add to the table.
    _voCell = CellValidator::getCellVO(table, stored ? stored : table->cells().resolveCellNode(_position.row, _position.column, Append::No));
    _enabled = _voCell.enabled;
    setAcceptsPointer(_enabled);

    const CellLooks looks = theme.looksOf(_position, table->rowCount(), table->columnCount(), style);
    const VOFontCell& font = _voCell.voFont;
    // A background of the cell's own replaces the theme's layers altogether, it isn't laid over
    // them.
    _layers = _voCell.isBGColorSet ? QList<SolidPaint> { { _voCell.colorBG, 1 } } : looks.layers;
    _font = { .family = custom::EditorUtil::validateFontFamily(looks.fontFamily),
        .size = hasUsualSize() ? style.usualFontSize : font.size,
        .color = font.isFontColorSet ? font.color : looks.fontColor,
        .align = textAlign(_voCell.hAlign) };
    // With 10 as the style's smallest size, a text of 16 may shrink to 10, while one written in 8
    // keeps 8 as its limit.
    _smallestSize = std::min(*_font.size, style.smallestFontSize); // unless the author asks for less
    _border = theme.borderThickness;

    updateIconSet();
    updateGraphic();
    updateCheckBox();
    _text->setVisible(showsText());
    // A refresh can come in the middle of an edit, and must not replace what people have typed so
    // far.
    if (!_isEditing)
        showText(shownText());
    resize();
}

void GridCell::updateIconSet()
{
    // The old icon goes before the new name is known, so a format that no longer gives an icon, or
    // names one without artwork, leaves none behind.
    removeChild(std::exchange(_iconSetIcon, {}));
    const QString name = _voCell.voConFormatIconSet ? _voCell.voConFormatIconSet->iconInstanceName : QString();
    if (name.isEmpty())
        return;
    if (artwork::has(name))
        _iconSetIcon = addChildAt(artwork::create(name), 0);
    else
        log(u"Table Con format icon --- "_s + name + u" not found"_s);
}

void GridCell::updateGraphic()
{
    removeChild(std::exchange(_graphic, {}));
    if (!hasGraphic())
        return;
    // The order counts: fetch needs a parent, and the listener has to be there before something
    // arrives, or the cell would not be laid out for the real size of the picture.
    _graphic = addChildAt(make<CellGraphic>(dataType() == TYPE_ICON ? CellGraphic::Kind::Icon : CellGraphic::Kind::Image, _voCell.voGraphic), 0);
    _graphic->addEventListener(Event::Change, { this, &GridCell::resize });
    _graphic->fetch();
}

void GridCell::updateCheckBox()
{
    // Unlike the icon and the graphic, the check box is kept from one refresh to the next, and
    // only its state is set.
    if (dataType() != TYPE_CHECK_BOX) {
        rillex::release(_checkBox);
        return removeChild(std::exchange(_checkBox, {}));
    }
    if (!_checkBox)
        _checkBox = addChild(make<custom::CheckBoxSpriteIcon>());
    _checkBox->setSelected(_voCell.boolToggled);
}

void GridCell::showText(const QString& text)
{
    // Fitting may have left a smaller size in the field, so the cell's full font is put back
    // before the text.
    _text->setDefaultFormat(_font);
    _text->setText(text);
}

// --- Where it shows it

void GridCell::resize()
{
    // drawBG paints one pixel beyond the edges and counts on this clip.
    setClipRect(QRectF(0, 0, width(), height()));
    if (!isValidSize() || _layers.isEmpty())
        return;
    // The room for the text. Left and top have their paddings from the start, the icon and then
    // the graphic move its edges, and right and bottom lose padding and border at the end: at
    // scale 1 with a border of 1, a cell 100 wide ends it at 100 - 2 - 1 = 97.
    QRectF box(QPointF(scaled(_voCell.paddingLeft), scaled(textPadding)), QPointF(width(), height()));
    if (_checkBox) {
        const int side = scaled(checkBoxSize);
        _checkBox->setSize(side, side);
        _checkBox->move(toInteger((width() - side) / 2), toInteger((height() - side) / 2));
    }
    if (_iconSetIcon) {
        _iconSetIcon->move(scaled(iconSetPadding), toInteger((height() - _iconSetIcon->height()) / 2));
        // This takes the place of the left padding: an icon 16 wide at scale 1, with a border of
        // 1, lets the text begin at 20 + 16 + 1 = 37.
        box.setLeft(toInteger(2 * scaled(iconSetPadding) + _iconSetIcon->width() + _border));
    }
    if (_graphic)
        _graphic->layOut({ width(), height() }, _border, box);
    if (_text->isVisible())
        placeText(box.adjusted(0, 0, -scaled(textPadding) - _border, -scaled(textPadding) - _border));
    placeDateChooser();
    drawBG();
}

void GridCell::placeText(const QRectF& box)
{
    _text->setX(box.x());
    _text->setWidth(std::max(box.width(), 0.0));
    // During an edit the field fills the box and isn't fitted, as fitText would put the stored
    // text in place of the typed one.
    if (_isEditing) {
        _text->setY(box.y());
        return _text->setHeight(std::max(box.height(), 0.0));
    }
    // The width is set by now, and decides where lines break; the height of the fitted lines then
    // decides the vertical place. A data bar comes last, since it narrows the field to its text.
    fitText(box);
    placeTextVertically(box);
    if (const auto bars = shownFormats(_voCell, u"dataBar"); !bars.isEmpty())
        placeTextAtDataBar(bars.first());
}

void GridCell::placeTextVertically(const QRectF& box)
{
    const double textHeight = std::ceil(_text->textHeight());
    if (const double whole = textHeight + 2 * TextField::margin; box.height() > 0 && whole > box.height()) { // a low row has no room for paddings
        _text->setHeight(whole);
        // What is too high sticks out above and below alike: 22 in a row of 20 with a border of 1
        // gives floor(-1.5) = -2.
        return _text->setY(std::floor((height() - _border - whole) / 2));
    }
    // The field gets a little more than its text, up to the height of the box. In the middle it is
    // the text that is centred, not the field: 18 high in a box 46 high from y = 2, with a border
    // of 1, it comes to 2 + 14 - 1 = 15.
    const double wanted = std::max(textHeight, *_font.size) + scaled(extraHeight);
    const double fieldHeight = box.height() > 0 ? std::min(wanted, box.height()) : wanted;
    _text->setHeight(fieldHeight);
    if (_voCell.vAlign == u"top")
        _text->setY(box.y());
    else if (_voCell.vAlign == u"bottom")
        _text->setY(toInteger(box.bottom() - fieldHeight));
    else
        _text->setY(std::max<double>(box.y(), toInteger(box.y() + (box.height() - textHeight) / 2 - _border)));
}

void GridCell::fitText(const QRectF& box)
{
    // Begins with the whole text at its largest size, because roomForText measures the height of a
    // line in this state.
    _text->setDefaultFormat(_font);
    _text->setDefaultFormat({ .size = largestSize() });
    _text->setText(_voCell.displayValue);
    _roomForText = roomForText(box);
    // Without any room the text counts as whole, so a cell that has no proper size yet raises no
    // message.
    const bool isWhole = _roomForText <= 0 || showFittedText();
    const bool isAsWritten = _text->text() == _voCell.displayValue; // neither cut nor with hyphens
    // A shared size below the usual one makes the cell tight as well, even if its own text would
    // have fitted.
    _isTight = _roomForText > 0 && (!isAsWritten || _text->breaksWord() || *_text->defaultFormat().size < *_font.size);
    // Told only when a whole text becomes a cut one, not again at each layout while it stays cut.
    if (!std::exchange(_isTextCut, !isWhole) && _isTextCut)
        callLater(0, { this, &GridCell::tellOfCutText }); // the table may still find its size
}

// In a low row, a line takes the place of the paddings before it gets smaller.
double GridCell::roomForText(const QRectF& box) const
{
    const double withPaddings = box.height() - heightFromRounding - 2 * TextField::margin;
    const double ofLine = 0.82 * (height() - heightFromRounding);
    return std::max(withPaddings, std::min(ofLine, _text->textHeight() / std::max(1, _text->lineCount())));
}

// An amount or a date stays in one line, at nearly any size: half of a number would be read as another one. Before it gets too small, its
// currency takes a line of its own.
bool GridCell::showFittedText()
{
    const QString& words = _voCell.displayValue;
    const bool hasCurrencyApart = words.count(u' ') == 1 && DataTypeModel::isCurrencyText(words);
    // For one line just the line count matters; the height is checked where a second line is
    // allowed. Each trial leaves its size in the field, so the chosen one has to be set again
    // after a search.
    const auto isWholeIn = [&](int lines) {
        return [this, &words, lines](double size) {
            _text->setDefaultFormat({ .size = size });
            _text->setText(words);
            return _text->lineCount() <= 1 || (_text->lineCount() <= lines && !_text->breaksWord() && _text->textHeight() <= _roomForText);
        };
    };
    const auto isOneLine = isWholeIn(1), keepsDigits = isWholeIn(hasCurrencyApart ? 2 : 1);
    if (!isOneWord() || isOneLine(largestSize()))
        return showFitted(*_text, words, _roomForText, smallestSize(), _hyphens) && !_text->breaksWord();

    // With 14 as the largest size and 10 as the smallest, one line is tried from 14 to 10, then
    // from 10 to 5 or less, where the currency may drop to a second line. If the digits still
    // don't fit, it goes back to 10 and the text is cut there.
    const double least = std::min(smallestSize(), _smallestSize / 2);
    double size = fittingSize(largestSize(), _smallestSize, isOneLine);
    if (!isOneLine(size))
        size = fittingSize(_smallestSize, least, keepsDigits);
    if (!keepsDigits(size))
        size = _smallestSize;
    _text->setDefaultFormat({ .size = size });
    // An amount below the smallest size shows its digits, yet returns false, so that the author is
    // told the cell is too narrow.
    return showFitted(*_text, words, _roomForText, std::min(size, smallestSize()), _hyphens) && size >= smallestSize() && !_text->breaksWord();
}

double GridCell::largestSize() const
{
    // _sharedSize is infinite until somebody calls share, so the cell's own size wins at first.
    return hasUsualSize() ? std::min(*_font.size, _sharedSize) : *_font.size;
}

double GridCell::smallestSize() const
{
    return _voCell.voFont.fitText ? GridConstants::MINIMUM_CELL_FONT_SIZE : _smallestSize;
}

double GridCell::sizeToShare() const
{
    const bool isLabel = showsText() && !_voCell.displayValue.isEmpty() && !isSentence();
    const bool isLikeOthers = hasUsualSize() && !_voCell.voFont.fitText;
    // A text that is cut or breaks a word offers anySize, so one hopeless cell doesn't pull down
    // the size of the others.
    return isLabel && isLikeOthers && !_isTextCut && !_text->breaksWord() ? *_text->defaultFormat().size : anySize;
}

bool GridCell::hasHyphens() const
{
    return _text->text().contains(QChar::SoftHyphen) && !_voCell.displayValue.contains(QChar::SoftHyphen);
}

void GridCell::share(double size, Hyphens hyphens)
{
    // resize fits the text all over again, so the same size and hyphens must not set off another
    // layout.
    if (size == _sharedSize && hyphens == _hyphens)
        return;
    _sharedSize = size;
    _hyphens = hyphens;
    resize();
}

// An amount, a date or the like
bool GridCell::isOneWord() const
{
    return bool(FormulaUtil::getOnlyValueFromObject(_voCell.displayValue));
}

bool GridCell::isSentence() const
{
    constexpr int longestLabel = 40;
    return _voCell.displayValue.size() > longestLabel;
}

GridCell::Widths GridCell::widthsForText() const
{
    constexpr double raggedEdge = 1.15;
    static const QRegularExpression gap(u" |(?<=\\p{L}{3}-)(?=\\p{L}{3})"_s); // also in a double name, but not in "e-mail"
    if (!showsText())
        return {};
    // Measured in a field of its own, which leaves the shown one as it is.
    const auto text = make<TextField>();
    text->setDefaultFormat(_font);
    const auto widthOf = [&](const QString& shown) {
        text->setText(shown);
        return text->textWidth();
    };
    // With a line for each word, the width of the text is that of its longest word:
    // "Hamburg-Altona Nord" becomes "Hamburg-", "Altona" and "Nord". An amount is not taken apart.
    const QString words = isOneWord() ? _voCell.displayValue : _voCell.displayValue.simplified().replace(gap, u"\n"_s);
    // What the cell needs beside its text: paddings, border, icon and graphic, as the last layout
    // left them. A cell of 100 with a field of 93 and a margin of 2 gives 7 + 4 + 1 = 12.
    const double around = width() - _text->width() + 2 * TextField::margin + 1;
    const auto widthsIn = [&](double size) { // of its longest word, and about that of all of it
        text->setDefaultFormat({ .size = size });
        // The text as written is measured second, since textHeight below has to be its height and
        // not that of the separate words. With room for 2 lines, a line of 200 needs about 1.15 *
        // 200 / 2 = 115, but no less than the longest word.
        const double word = widthOf(words), line = widthOf(_voCell.displayValue);
        const double lines = isOneWord() ? 1 : std::max(1.0, std::floor(_roomForText / text->textHeight()));
        const double whole = std::max(word, lines > 1 ? raggedEdge * line / lines : line);
        return std::pair(toInteger(std::ceil(word + around)), toInteger(std::ceil(whole + around)));
    };
    const auto [word, least] = widthsIn(smallestSize());
    const int usual = widthsIn(*_font.size).second;
    // At an aim meant for the other kind of text, the cell repeats the width it had already
    // reached, so it asks for nothing more there.
    return isSentence() ? Widths { word, word, least, least, usual } : Widths { word, least, least, usual, usual };
}

void GridCell::tellOfCutText()
{
    // This runs later: by now another layout may have made room, or the table may be gone.
    if (!_isTextCut || !_table)
        return;
    const QString name = getCellLocationID(_position.row + 1, _position.column + 1);
    const Xml node = _table->cells().getCellXML(_position.row, _position.column);
    const auto withoutHyphens = [](QString text) { return text.remove(QChar::SoftHyphen); };
    // The same letters mean that nothing is missing, but a word is broken or the text too small.
    // Otherwise the author gets to see what is left of it.
    if (withoutHyphens(_text->text()) == withoutHyphens(_voCell.displayValue))
        tellAuthor(node, u"the cell %1 is too narrow for \"%2\""_s.arg(name, _voCell.displayValue));
    else
        tellAuthorOfReplacement(node, u"the cell %1 has no room for its whole text"_s.arg(name), _text->text());
}

QRectF GridCell::dataBarOf(const VOConditionalFormatCell& format) const
{
    // At scale 1 with a border of 1, a cell 100 wide has 100 - 4 - 1 = 95 for the longest bar, and
    // 40 percent make 38. More than 100 percent stops at 95, and 0 still shows a bar 2 wide.
    const int longest = toInteger(width() - 2 * scaled(dataBarMargin) - _border);
    const int length = std::min(toInteger(longest * format.percentageValue / 100), longest);
    const double thickness = std::min<double>(height(), scaled(dataBarHeight));
    return QRectF(scaled(dataBarMargin), toInteger((height() - thickness) / 2), length > 0 ? length : 2, thickness);
}

void GridCell::placeTextAtDataBar(const VOConditionalFormatCell& format)
{
    const QRectF bar = dataBarOf(format);
    const int fieldWidth = toInteger(_text->textWidth() + scaled(extraWidth));
    const double atLeft = bar.left() + scaled(_voCell.paddingLeft);
    // "right" begins just behind the bar, other values than "left" centre on it. For a bar from 2
    // to 40 and a field of 36, that is 42 or 21 - 18 = 3. A text too wide for its bar starts at
    // the left, and none begins so far right that it would leave the cell.
    const double wanted = format.textAlign == u"left" ? atLeft
        : format.textAlign == u"right"                ? bar.right() + bar.left()
                                                      : bar.center().x() - fieldWidth / 2.0;
    _text->setWidth(fieldWidth);
    _text->setX(toInteger(wanted < 0 ? atLeft : std::min(wanted, width() - scaled(textPadding) - fieldWidth)));
}

// Also a layer that can't be seen takes the pointer.
void GridCell::drawBG()
{
    const auto scales = shownFormats(_voCell, u"colorScale");
    graphics().clear();
    // A colour scale hides the layers of the theme and of the cell, and of several scales the last
    // one counts.
    for (const SolidPaint& layer : scales.isEmpty() ? _layers : QList<SolidPaint> { { scales.last().color, 1 } }) {
        graphics().beginFill(layer);
        graphics().drawRect(-1, -1, width() + 2, height() + 2); // the clip ends it on whole pixels, so no seam shows at any scale
        graphics().endFill();
    }
    if (const auto bars = shownFormats(_voCell, u"dataBar"); !bars.isEmpty())
        drawDataBar(bars.last());
}

void GridCell::drawDataBar(const VOConditionalFormatCell& format)
{
    const QRectF bar = dataBarOf(format);
    Graphics& g = graphics();
    if (format.isGradient)
        g.beginFill(GradientPaint {
            .stops = { { format.color, 1, 0 }, { format.color, 0.1, 1 } }, .matrix = GradientPaint::fit(bar.translated(-bar.x(), 0)) });
    else
        g.beginFill(format.color);
    g.drawRect(bar.x(), bar.y(), bar.width(), bar.height());
    g.endFill();
    if (!format.isGradient)
        return;
    g.beginFill(format.color);
    g.drawRect(bar.x(), bar.y(), bar.width(), bar.height());
    // The inner rectangle is left out of the same fill, which makes a frame one pixel wide around
    // the gradient. In a bar 2 wide nothing is left inside.
    g.drawRect(bar.x() + 1, bar.y() + 1, std::max(bar.width() - 2, 0.0), std::max(bar.height() - 2, 0.0));
    g.endFill();
}

void GridCell::removeAllItems()
{
    // Unlike editComplete, this drops what was typed without a report. It comes before the
    // children go, as the field still has to give up its listeners and the focus.
    stopTyping();
    closeDateChooser();
    _graphic = nullptr;
    CustomSprite::removeAllItems();
}

} // namespace rillex::table
