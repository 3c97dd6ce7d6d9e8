#pragma once

#include "runtime/component/component.h"

namespace rillex::ui {
class VXDropDownList;
class VXTextField;
} // namespace rillex::ui

namespace rillex::suite {

// A line to type into, with a list of ready answers at its end. Event::Change comes with what people type or choose.
class ComboBox : public Component {
public:
    ComboBox();

    void setDataProvider(const Ref<List>& items); // records with a "label"
    QString text() const;
    void setText(const QString& text);

protected:
    void updateDisplayList(double width, double height) override;

private:
    void chosen(Event& event);

    ui::VXTextField* _field; // children
    ui::VXDropDownList* _list;
};

} // namespace rillex::suite
