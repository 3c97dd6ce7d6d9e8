#pragma once

#include "custom/view/controls/custom_sprite.h"
#include "grid/model/cell_model.h"
#include "grid/model/vo_grid_cell.h"
#include "runtime/display/fitted_text.h"
#include "runtime/event/input_events.h"
#include "table/table_constants.h"
#include "table/theme/vo_grid_theme.h"

namespace rillex::custom {
class CheckBoxSpriteIcon;
class DateChangedEvent;
class DateChooserWrapper;
} // namespace rillex::custom

namespace rillex::table {

class CellGraphic;

// The view of one cell. It shows its node by its data type, and lets people edit it, but never writes: what they did leaves it
// as an event.
class GridCell : public custom::CustomSprite {
public:
    inline static const QString CELL_EDITOR = u"TableGridCellTextEditor"_s; // the name of its text field
    // They bubble. The first two have "rowIndex" and "columnIndex".
    inline static const QString CELL_EDIT_COMPLETE = u"TableCellEditComplete"_s; // "boolTextEdit", "cellText", "boolFocusNextItem"
    inline static const QString CELL_TOGGLE_COMPLETE = u"TableCellToggleComplete"_s; // "toggle"
    inline static const QString CELL_MOUSE_OVER = u"CellMouseOverEvent"_s; // "row", "column", "dataProvider", "cellInstance"

    GridCell(CellModel& table, CellPosition position);
    ~GridCell() override;

    CellPosition position() const { return _position; }
    const Xml& dataProvider() const { return _voCell.dataProvider; } // a copy of its node, as it was read last
    const QString& dataType() const { return _voCell.dataType; }
    QString fxgIconName() const; // "" unless it is an icon cell
    const TextField& textDisplay() const { return *_text; }
    QString shownText() const { return showsText() ? _voCell.displayValue : QString(); } // all of it, also where it has no room

    void refreshData(const VOGridTheme& theme, const VOGridStyle& style); // reads its node again

    void setEditable(bool editable); // switching off ends an edit
    bool isEditing() const { return _isEditing; }
    void beginEdit(const std::optional<QString>& typed); // with the character that is about to come, the old text goes
    void edit(const std::optional<QString>& typed = {}); // also goes on with an edit that a save has ended
    bool leadsOn(int arrow); // to the next cell, behind what was typed over this one, or while its text is merely selected
    // Whoever types over a formula is given its "=", which is taken off again where no formula follows. What interrupts people,
    // such as a save, ends the edit and begins another one, which has to be told of it.
    bool hasGivenEqualsSign() const { return _hasGivenEqualsSign; }
    void expectGivenEqualsSign() { _hasGivenEqualsSign = _voCell.formula.isEmpty() || _voCell.formula == _lastTyped; }
    enum class FocusNext { No, Yes };
    void editComplete(FocusNext focusNext = FocusNext::No); // there is no cancel: it reports the text as it is
    void requestImage();
    void requestIcon();

    bool isTight() const { return _isTight; } // its text is cut, breaks a word, or is smaller than it should be
    // The size of its text, which the others should share. Any, for one that has a size of its own, and for a sentence.
    double sizeToShare() const;
    bool hasHyphens() const; // which nobody has written
    void share(double size, Hyphens hyphens); // it gets no larger
    // How wide it should be for five aims, the most urgent first: whole words; all of a label, then all of a sentence, in the smallest
    // letters; and the same two in the usual ones.
    using Widths = std::array<int, 5>;
    Widths widthsForText() const; // 0 without a text
    static constexpr double anySize = std::numeric_limits<double>::infinity();
    int heightFromRounding = 0; // of the last row: its texts are no larger for it
    void resize() override;
    void removeAllItems() override;

private:
    bool hasGraphic() const;
    bool hasUsualSize() const;
    bool showsText() const;
    void updateIconSet();
    void updateGraphic();
    void updateCheckBox();
    void showText(const QString& text);
    void placeText(const QRectF& box);
    void placeTextVertically(const QRectF& box);
    void fitText(const QRectF& box);
    double roomForText(const QRectF& box) const;
    bool showFittedText();
    double largestSize() const;
    double smallestSize() const;
    bool isOneWord() const;
    bool isSentence() const;
    void tellOfCutText();
    QRectF dataBarOf(const VOConditionalFormatCell& format) const;
    void placeTextAtDataBar(const VOConditionalFormatCell& format);
    void drawBG();
    void drawDataBar(const VOConditionalFormatCell& format);

    // In grid_cell_editing.cpp
    void beginTyping(const std::optional<QString>& typed);
    QString typedText() const;
    void textComes();
    void textChanged();
    void stopTyping();
    void applyTypingLimits();
    void keyPressed(KeyEvent& event);
    void focusLeaves(FocusEvent& event);
    void rolledOver();
    void openDateChooser();
    void placeDateChooser();
    void datePicked(custom::DateChangedEvent& event);
    void closeDateChooser();
    void report(const QString& type, const Ref<Record>& data);

    const Weak<CellModel> _table;
    const CellPosition _position;
    VOGridCell _voCell;
    QList<SolidPaint> _layers;
    TextFormat _font;
    double _sharedSize = anySize;
    Hyphens _hyphens = Hyphens::AtNeed;
    double _smallestSize = 0;
    int _border = 1;
    bool _isEditable = false;
    bool _isEditing = false;
    bool _isTextCut = false; // or a word broken, or a number too small to be read
    bool _isTight = false;
    double _roomForText = 0; // its height
    bool _hasGivenEqualsSign = false; // nobody has typed it
    QString _lastTyped; // with the last edit
    enum class Typing { None, Within, Over }; // the old text; who goes back in what was typed over it is within a text again
    Typing _typing = Typing::None;

    const Ref<TextField> _text;
    Ref<DisplayObject> _iconSetIcon;
    Ref<CellGraphic> _graphic;
    Ref<custom::CheckBoxSpriteIcon> _checkBox;
    Ref<custom::DateChooserWrapper> _dateChooser;
};

} // namespace rillex::table
