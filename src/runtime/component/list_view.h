#pragma once

#include "runtime/component/item_renderer.h"
#include "runtime/component/scroller.h"

namespace rillex {

// A list of any length: only the rows that can be seen exist, unless each has to keep a state of its own. Event::Change comes
// when the user selects another row.
class ListView : public Component {
public:
    using RowFactory = std::function<Ref<ItemRenderer>()>;

    ListView();

    List* dataProvider() const { return _items.get(); }
    void setDataProvider(const Ref<List>& items); // set it again after a change inside it
    const QString& labelField() const { return _labelField; }
    void setLabelField(const QString& field);
    void setRowFactory(const RowFactory& create);
    double rowHeight() const;
    void setRowHeight(double height);
    // Rows follow each other in its direction and with its gap; side by side, rowHeight() is their width.
    void setLayout(const LineLayout& layout);
    void setKeepsRows(bool keeps); // one for each item, for as long as the items stay

    int selectedIndex() const { return _selectedIndex; }
    void setSelectedIndex(int index); // -1: none
    Value selectedItem() const;
    void scrollToIndex(int index);

    ItemRenderer* rowAt(int index) const; // null while it can't be seen
    Scroller* scroller() const { return _scroller; }
    QString labelOf(const Value& item) const;

protected:
    void createChildren() override;
    void measure() override;
    void updateDisplayList(double width, double height) override;

private:
    class Rows;
    double pitch() const { return rowHeight() + _gap; }
    // All is reckoned as if the rows lay one below another. Where they lie side by side, this swaps x and y, there and back.
    QPointF turned(QPointF point) const { return _isAcross ? point.transposed() : point; }
    QSizeF turned(QSizeF size) const { return _isAcross ? size.transposed() : size; }
    void allowScrolling();
    void selectByUser(int index);
    void keyPressed(KeyEvent& event);

    Ref<List> _items;
    QString _labelField = u"label"_s;
    RowFactory _create;
    double _rowHeight = 0; // 0: what a row measures
    double _gap = 0;
    bool _isAcross = false;
    int _selectedIndex = -1;
    bool _keepsRows = false;
    Scroller* _scroller = nullptr; // a child
    Ref<Rows> _rows;
};

} // namespace rillex
